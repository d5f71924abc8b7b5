"""Weather, hills and what stands about outside the inn."""
import math
import re

from paint import ART, mix, number, smooth


def sky(p, *stops):
    x, y, w, h = p.box
    p.shape(p.whole(), p.linear(0, y, 0, y + h, *stops))


def stars(p, count, low):
    x, y, w, _ = p.box
    for _ in range(count):
        size = p.hand.choice([0.9, 1.2, 1.2, 1.7, 2.3])
        p.ellipse(p.hand.uniform(x, x + w), p.hand.uniform(y, low), size, size, "#f6e7c1", p.hand.uniform(0.35, 0.95))


def moon(p, x, y, size):
    p.ellipse(
        x,
        y,
        size * 6,
        size * 6,
        p.radial(x, y, size * 6, (0, "#d0d2ff", 0.5), (0.2, "#a5a0e0", 0.3), (1, "#a5a0e0", 0)),
    )
    p.ellipse(x, y, size, size, "#f6e7c1")
    for dx, dy, r in ((-0.35, -0.2, 0.2), (0.25, 0.35, 0.27), (0.35, -0.38, 0.13), (-0.2, 0.45, 0.1)):
        p.ellipse(x + dx * size, y + dy * size, r * size, r * size, "#dcc99f", 0.7)


def ridge(p, y, swing, fill, length=420, shift=0.0):
    left, top, width, height = p.box
    count = int(width / length) + 4
    points = [
        (left - length + i * length, y + swing * math.sin(i * 1.9 + shift) + p.hand.uniform(-swing, swing) * 0.3)
        for i in range(count)
    ]
    p.shape(smooth(points, False) + f"V{top + height + 10}H{left - length}Z", fill)


def fir(p, x, y, size, fill, snow=None):
    levels = 5
    points = [(x, y - size)]
    for i in range(1, levels + 1):
        wide = size * 0.062 * (i + 0.7)
        level = y - size + size * 0.18 * i
        points += [(x + wide, level), (x + wide * 0.5, level - size * 0.012)]
    left = [(2 * x - px, py) for px, py in reversed(points[1:])]
    p.shape(p.cut(points + [(x + size * 0.02, y), (x - size * 0.02, y)] + left, size * 0.01), fill)
    if snow:
        for i in range(1, levels):
            wide, level = size * 0.062 * (i + 0.2), y - size + size * 0.18 * i
            p.line(
                f"M{number(x)} {number(level - size * .07)}L{number(x + wide)} {number(level - 2)}",
                snow,
                max(1.5, size * 0.014),
                0.7,
            )


def firs(p, left, right, y, size, fill, step=None, snow=None):
    x = left
    while x < right:
        fir(p, x, y + p.hand.uniform(-8, 8), size * p.hand.uniform(0.7, 1.15), fill, snow)
        x += (step or size * 0.34) * p.hand.uniform(0.7, 1.4)


def signpost(p, x, y, size, fill, lit=None):
    s = size / 100
    p.shape(p.box_of(x - 3 * s, y - 100 * s, 6 * s, 100 * s, s * 0.6), fill)
    arm = lambda dy, way: p.cut(
        [
            (x - way * 20 * s, y + (dy - 7) * s),
            (x + way * 26 * s, y + (dy - 8) * s),
            (x + way * 36 * s, y + dy * s),
            (x + way * 26 * s, y + (dy + 8) * s),
            (x - way * 20 * s, y + (dy + 6) * s),
        ],
        s,
    )
    for dy, way in ((-88, 1), (-68, -1), (-49, 1)):
        p.shape(arm(dy, way), fill)
        if lit:
            p.line(
                f"M{number(x - way * 18 * s)} {number(y + (dy - 7) * s)}L{number(x + way * 26 * s)} {number(y + (dy - 8) * s)}",
                lit,
                s * 1.6,
                0.7,
            )


def cottage(p, x, y, size, lights=True, snow=True):
    """The inn from far away: gable, long roof, chimney. x is the middle of its foot."""
    s = size / 100
    at = lambda *points: [(x + px * s, y + py * s) for px, py in points]
    wall, timber, roof = ("#553648", "#1f1530", "#8a83b4") if snow else ("#503848", "#1d1630", "#4a3c5c")

    def path(text):
        """Numbers of a path in hundredths of the house."""
        numbers, out = 0, []
        for word in text.split():
            if word[0].isalpha():
                out.append(word)
            else:
                value = float(word) * s + (y if numbers % 2 else x)
                out.append(number(value))
                numbers += 1
        return " ".join(out)

    def beam(text, width=2.6):
        p.line(path(text), timber, width * s)

    # Smoke, chimney, the long side.
    if lights:
        p.line(
            path("M 68 -98 C 60 -112 78 -120 70 -134 C 64 -146 84 -152 80 -168"),
            "#c9b4d0",
            7 * s,
            0.16,
            p.blur(round(3 * s, 1)),
        )
    p.shape(
        p.cut(at((62, -98), (74, -98), (74, -66), (62, -66)), s),
        p.linear(x + 62 * s, 0, x + 74 * s, 0, (0, "#6a4450"), (1, "#3a2430")),
    )
    p.shape(p.cut(at((60, -101), (76, -101), (76, -96), (60, -96)), s * 0.5), roof)
    p.shape(
        p.cut(at((-8, -44), (92, -44), (92, 0), (-8, 0)), s),
        p.linear(0, y - 44 * s, 0, y, (0, "#2e2036"), (0.6, wall), (1, "#33233c")),
    )
    beam("M 42 -42 L 42 0")
    beam("M 90 -42 L 90 -1")
    beam("M -4 -10 L 90 -10", 1.8)
    p.shape(
        path(
            "M -14 -41 C -4 -62 2 -76 10 -85 C 34 -81 60 -82 84 -86 C 90 -72 98 -54 103 -41 C 70 -37 30 -44 -14 -41 Z"
        ),
        p.linear(
            0, y - 86 * s, 0, y - 40 * s, (0, mix(roof, "#ffffff", 0.14)), (0.6, roof), (1, mix(roof, "#141a33", 0.4))
        ),
    )
    for row in range(3):
        p.line(
            path(
                f"M {6 - row * 5} {-74 + row * 10} C 34 {-71 + row * 10} 64 {-74 + row * 10} {90 + row * 3.5} {-75 + row * 10}"
            ),
            mix(roof, "#141a33", 0.4),
            1.1 * s,
            0.5,
        )
    # The gable.
    p.shape(
        p.cut(at((-64, 0), (-64, -50), (-34, -104), (-4, -50), (-4, 0)), s),
        p.linear(0, y - 100 * s, 0, y, (0, "#3a2a48"), (0.7, wall), (1, "#33233c")),
    )
    beam("M -64 -50 L -4 -50", 3.2)
    beam("M -34 -58 L -34 -98 M -58 -52 L -46 -78 M -10 -52 L -22 -78")
    beam("M -62 -2 L -62 -50 M -6 -2 L -6 -50", 3.2)
    p.line(path("M -71 -43 L -34 -108 L 3 -43"), mix(roof, "#141a33", 0.5), 8.5 * s)
    p.line(path("M -71 -45 L -34 -110 L 3 -45"), mix(roof, "#ffffff", 0.12), 5.6 * s)

    for px, py, w, h in ((-42, -78, 16, 16), (-57, -34, 13, 16), (6, -33, 30, 18), (48, -33, 30, 18)):
        p.shape(
            p.cut(
                at(
                    (px - 1.8, py - 1.8),
                    (px + w + 1.8, py - 1.8),
                    (px + w + 1.8, py + h + 1.8),
                    (px - 1.8, py + h + 1.8),
                ),
                s * 0.4,
            ),
            timber,
        )
        p.shape(
            p.cut(at((px, py), (px + w, py), (px + w, py + h), (px, py + h)), s * 0.4),
            p.radial(x + (px + w / 2) * s, y + (py + h) * s, w * s, (0, "#ffe6a8"), (1, "#f0a050"))
            if lights
            else "#2b2f58",
        )
        panes = 3 if w > 20 else 2
        for k in range(1, panes):
            beam(f"M {px + w * k / panes} {py} L {px + w * k / panes} {py + h}", 1.4)
        beam(f"M {px} {py + h / 2} L {px + w} {py + h / 2}", 1.4)
        p.line(path(f"M {px - 3} {py + h + 2.5} L {px + w + 3} {py + h + 2.5}"), mix(roof, "#ffffff", 0.1), 2.2 * s)
    p.shape(path("M -33 0 L -33 -26 C -33 -40 -11 -40 -11 -26 L -11 0 Z"), timber)
    p.shape(
        path("M -30 0 L -30 -25 C -30 -36 -14 -36 -14 -25 L -14 0 Z"),
        p.linear(x - 30 * s, 0, x - 14 * s, 0, (0, "#c9743f"), (1, "#8f4a30")) if lights else "#33233c",
    )
    beam("M -25 -32 L -25 0 M -19 -32 L -19 0", 0.7)
    if lights:
        p.ellipse(x - 7 * s, y - 27 * s, 2.4 * s, 3.2 * s, "#fff0c0")
        p.glow(x - 7 * s, y - 26 * s, 60 * s, "#ffc46a", 0.6)
        p.glow(x + 42 * s, y - 18 * s, 100 * s, "#ffa94c", 0.4, 0.8)


def title_inn(p, x, y, scale):
    """The house of the title, so that nobody thinks there are two. (x, y) is the foot of its door."""
    with p.group(transform=f"translate({x} {y}) scale({scale}) translate(-1348 -985)"):
        for name in ("inn-room", "inn"):
            text = (ART / "title" / f"{name}.svg").read_text()
            body = text[text.index(">") + 1 : text.rindex("</svg>")]
            for own in set(re.findall(r'id="([^"]+)"', body)):
                body = body.replace(f'id="{own}"', f'id="{name}-{own}"').replace(f"url(#{own})", f"url(#{name}-{own})")
            p.add(body.strip())


def fog(p, y, height, tint, strength):
    left, _, width, _ = p.box
    p.shape(
        f"M{left} {y}h{width}v{height}h{-width}Z",
        p.linear(0, y, 0, y + height, (0, tint, 0), (0.5, tint, strength), (1, tint, 0)),
    )


def snowfall(p, count, size=1.0):
    x, y, w, h = p.box
    for _ in range(count):
        r = size * p.hand.choice([1.4, 1.8, 2.2, 2.2, 3, 4.2])
        p.ellipse(p.hand.uniform(x, x + w), p.hand.uniform(y, y + h), r, r, "#f2eeff", p.hand.uniform(0.35, 0.9))


def rain(p, count, slant=0.42, tint="#b8c0ec"):
    x, y, w, h = p.box
    path = ["", ""]
    for k in range(count):
        length = p.hand.uniform(30, 90)
        path[
            k % 2
        ] += f"M{number(p.hand.uniform(x, x + w))} {number(p.hand.uniform(y, y + h))}l{number(-length)} {number(length * slant)}"
    p.line(path[0], tint, 1.6, 0.3)
    p.line(path[1], tint, 2.4, 0.2)
