"""Small things that stand about in every room. x is the middle, y the foot."""
import math

from paint import mix, number, smooth

GLASS = ["#b0563f", "#c98f3a", "#6f8f5a", "#4c7f9a", "#8a689f", "#7f5c34", "#5c6a7a"]


def bottle(p, x, y, width, height, fill, label=True):
    w, neck = width / 2, width * 0.17
    shoulder, top = y - height * 0.62, y - height
    body = (
        f"M{number(x - w)} {number(y - 3)}V{number(shoulder)}C{number(x - w)} {number(shoulder - height * .13)} "
        f"{number(x - neck)} {number(shoulder - height * .1)} {number(x - neck)} {number(shoulder - height * .22)}V{number(top)}"
        f"H{number(x + neck)}V{number(shoulder - height * .22)}C{number(x + neck)} {number(shoulder - height * .1)} "
        f"{number(x + w)} {number(shoulder - height * .13)} {number(x + w)} {number(shoulder)}V{number(y - 3)}"
        f"Q{number(x)} {number(y + 1)} {number(x - w)} {number(y - 3)}Z"
    )
    p.shape(
        body,
        p.linear(x - w, 0, x + w, 0, (0, mix(fill, "#ffe0a0", 0.35)), (0.35, fill), (1, mix(fill, "#2a1722", 0.45))),
    )
    p.shape(p.box_of(x - neck - 1, top - 3, neck * 2 + 2, height * 0.09, 0.6), "#b98a5a")
    if label:
        p.shape(p.box_of(x - w * 0.72, y - height * 0.44, w * 1.44, height * 0.22, 0.8), "#e8d6ac", 0.85)
    p.line(
        f"M{number(x - w * .62)} {number(y - height * .1)}V{number(shoulder + 2)}",
        "#fff3cf",
        max(1.2, width * 0.07),
        0.5,
    )


def jar(p, x, y, width, height, fill):
    """A lidded jar, filled to the shoulder."""
    w = width / 2
    p.shape(
        p.box_of(x - w, y - height * 0.8, width, height * 0.8, 1),
        p.linear(x - w, 0, x + w, 0, (0, mix(fill, "#ffe0a0", 0.4)), (1, mix(fill, "#2a1722", 0.4))),
    )
    p.shape(p.box_of(x - w * 0.9, y - height * 0.8, width * 0.9, height * 0.14, 0.8), "#e6d3b4", 0.4)
    p.shape(p.box_of(x - w * 0.86, y - height, width * 0.86, height * 0.22, 1), "#9a6a48")
    p.line(
        f"M{number(x - w * .6)} {number(y - height * .15)}V{number(y - height * .62)}",
        "#fff3cf",
        max(1.2, width * 0.06),
        0.45,
    )


def mug(p, x, y, width, height, fill):
    w = width / 2
    p.line(
        f"M{number(x + w - 2)} {number(y - height * .8)}C{number(x + w + width * .4)} {number(y - height * .85)} "
        f"{number(x + w + width * .4)} {number(y - height * .2)} {number(x + w - 2)} {number(y - height * .25)}",
        mix(fill, "#2a1722", 0.25),
        width * 0.13,
    )
    p.shape(
        p.cut([(x - w, y - height), (x + w, y - height), (x + w * 0.9, y), (x - w * 0.9, y)], 1),
        p.linear(x - w, 0, x + w, 0, (0, mix(fill, "#ffe0a0", 0.35)), (0.4, fill), (1, mix(fill, "#2a1722", 0.35))),
    )


def plate(p, x, y, size, fill):
    """Standing on its edge."""
    r = size / 2
    p.ellipse(x, y - r, r, r, fill)
    p.ellipse(x, y - r, r * 0.68, r * 0.68, mix(fill, "#2a1722", 0.16))
    p.ellipse(x + 1, y - r + 1, r * 0.62, r * 0.62, mix(fill, "#fff3cf", 0.18))


def books(p, x, y, count, height, width=9):
    for _ in range(count):
        w, h = width * p.hand.uniform(0.7, 1.4), height * p.hand.uniform(0.75, 1)
        fill = p.hand.choice(["#8a4a4a", "#5f7f6a", "#7a5a8a", "#a8744a", "#4f6a8a", "#b89a6a"])
        p.shape(p.box_of(x, y - h, w, h, 0.7), fill)
        p.line(f"M{number(x + 2)} {number(y - h * .82)}h{number(w - 4)}", "#ffd98a", 1.4, 0.7)
        x += w + 0.6
    return x


def candle(p, x, y, width, height, dish=True):
    """Without its flame, which moves."""
    w = width / 2
    if dish:
        p.ellipse(x, y - 2, width * 1.25, width * 0.34, "#5a3430")
        p.ellipse(x, y - 4, width * 1.2, width * 0.3, "#c08a45")
        p.ellipse(x, y - 5, width * 0.85, width * 0.18, "#7a4f2e")
    p.shape(
        p.cut([(x - w, y - height), (x + w, y - height + 1), (x + w * 1.06, y - 4), (x - w * 1.06, y - 4)], 0.8),
        p.linear(0, y - height, 0, y, (0, "#fff0c4"), (0.35, "#f0cf94"), (1, "#b98a68")),
    )
    p.shape(
        smooth(
            [
                (x + w * 0.2, y - height + 1),
                (x + w * 0.7, y - height * 0.55),
                (x + w, y - height * 0.6),
                (x + w, y - height + 2),
            ]
        ),
        "#fff6dc",
        0.8,
    )
    p.line(f"M{number(x)} {number(y - height)}v{number(-width * .25)}", "#33202c", max(1.4, width * 0.09))


def herbs(p, x, y, length, fill):
    """A bunch hung up by its stalks; y is the string."""
    tied = y + length * 0.2
    p.line(f"M{number(x)} {number(y)}V{number(tied)}", "#c9a878", 1.6)
    for i in range(9):
        lean = (i - 4) / 4 * 0.42 + p.hand.uniform(-0.04, 0.04)
        reach = length * (0.82 - abs(lean) * 0.45) * p.hand.uniform(0.9, 1.05)
        stalk = lambda part: (x + math.sin(lean * part) * reach * part, tied + math.cos(lean * part) * reach * part)
        end = stalk(1)
        p.line(
            f"M{number(x)} {number(tied)}Q{number(stalk(.5)[0])} {number(stalk(.5)[1])} {number(end[0])} {number(end[1])}",
            mix(fill, "#2a1722", 0.35),
            1.6,
        )
        leaf = mix(fill, "#ffd98a", p.hand.uniform(0, 0.3))
        path = ""
        for k in range(7):
            lx, ly = stalk(0.4 + k * 0.1)
            angle = lean + (0.75 if k % 2 else -0.75)
            size = length * 0.12 * (1 - k * 0.05)
            tx, ty = lx + math.sin(angle) * size, ly + math.cos(angle) * size
            nx, ny = math.cos(angle) * size * 0.3, -math.sin(angle) * size * 0.3
            mx, my = (lx + tx) / 2, (ly + ty) / 2
            path += (
                f"M{number(lx)} {number(ly)}Q{number(mx + nx)} {number(my + ny)} {number(tx)} {number(ty)}"
                f"Q{number(mx - nx)} {number(my - ny)} {number(lx)} {number(ly)}Z"
            )
        p.shape(path, leaf)
    p.shape(p.box_of(x - 5, tied - 3, 10, length * 0.06, 0.6), "#c2683f")
