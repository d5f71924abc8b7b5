"""Weather, hills and what stands about outside the inn."""
import math
import re

from paint import ART, number, smooth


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


# Only in winter: icicles, company at the window, and the caps of chimney, porch, logs and barrel.
ICICLE, COMPANY = 'fill="#b9aecb" opacity="0.8"', ("M1668 964", "M1676 893", "M1782 964")
CAPS = ("M1956 401.6", "M1360 842.8", "M1528 940.2", "M2078 931.2")
# What is white on the house of the title, and what lies below it.
THATCH = {
    "#9a92bf": "#8a6c62",
    "#7d75a8": "#6e5352",
    "#585083": "#4a3844",
    "#5c5486": "#5a464a",
    "#b9aecb": "#8f7066",
    "#8c84b2": "#6a5050",
    "#d8b9a6": "#8a5c48",
    "#c9aeb2": "#85583f",
    "#3a3060": "#33263a",
}


def placed(p, name, edit=lambda drawing: drawing):
    """Another drawing of the game within this one, at its own coordinates."""
    text = (ART / f"{name}.svg").read_text()
    body = edit(text[text.index(">") + 1 : text.rindex("</svg>")])
    prefix = name.replace("/", "-")
    for own in set(re.findall(r'id="([^"]+)"', body)):
        body = body.replace(f'id="{own}"', f'id="{prefix}-{own}"').replace(f"url(#{own})", f"url(#{prefix}-{own})")
        body = body.replace(f'href="#{own}"', f'href="#{prefix}-{own}"')
    p.add(body.strip())


def without(drawing, *marks):
    return "\n".join(line for line in drawing.splitlines() if not any(mark in line for mark in marks))


def title_inn(p, x, y, scale, snow=True, lights=True):
    """The house of the title, so that nobody thinks there are two. (x, y) is the foot of its door."""

    def tonight(drawing):
        if not lights:
            drawing = without(drawing, "url(#lamp)", "url(#spill")
        if not snow:
            drawing = without(drawing, ICICLE, *COMPANY, *CAPS)
            for white, dry in THATCH.items():
                drawing = drawing.replace(white, dry)
        return drawing

    dark = None if lights else p.dim(0.5, 0.52, 0.72)
    with p.group(transform=f"translate({x} {y}) scale({scale}) translate(-1348 -985)", blur=dark):
        if lights:
            placed(p, "title/inn-room", tonight)
        else:
            p.shape("M1290 590H1892V720H2066V962H1290Z", "#232747")
        placed(p, "title/inn", tonight)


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
