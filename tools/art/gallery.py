#!/usr/bin/env python3
"""Paints the cards of the house (content/art/gallery), what the calendar hangs in the taproom, and the title's owl."""
import math

from evenings import owl
from inn import LIGHT
from paint import Light, Picture, Room, number, smooth
from things import candle, herbs

BACK_WALL = -262  # where a nail is driven into its beam


def wall():
    """As wide as two pages are apart; its ends meet."""
    left, width = -1192, 2384
    p = Picture(left, -600, width, 1200, 81, bake=1)
    p.shape(p.whole(), p.linear(0, -600, 0, 260, (0, "#8a5a5a"), (1, "#7a4c50")))
    # A paper of small leaves.
    leaves = ""
    for row in range(14):
        for column in range(32):
            x = left + (column + (0.5 if row % 2 else 0)) * width / 32
            y = -570 + row * 62
            leaves += f"M{number(x)} {y}c-9 -14 -3 -26 8 -30c5 12 2 24 -8 30M{number(x)} {y}c9 -4 20 -2 24 7c-10 5 -20 2 -24 -7"
    p.shape(leaves, "#a8746a", 0.42)
    # Panelling below, a rail above it.
    p.shape(f"M{left} 300h{width}v300h{-width}Z", p.linear(0, 300, 0, 600, (0, "#7d4d3f"), (1, "#54302e")))
    for k in range(16):
        x = left + k * width / 16
        p.shape(
            p.box_of(x + 14, 344, width / 16 - 28, 240, 1), p.linear(0, 344, 0, 584, (0, "#6a4036"), (1, "#8a5846"))
        )
        p.line(f"M{number(x)} 320V600", "#3f2530", 3, 0.7)
    p.shape(f"M{left} 292h{width}v26h{-width}Z", "#96614b")
    p.line(f"M{left} 294h{width}", "#e0a878", 3, 0.7)
    p.line(f"M{left} 319h{width}", "#2a1722", 5, 0.5)
    p.light(Room("#75607c", Light(0, -120, 1200, "#ffc890", 0.8, 0.8), Light(0, -260, 560, "#ffe0b0", 0.5)))
    p.save("gallery/wall")


def line():
    """The string on which the cards of one page hang."""
    p = Picture(-1010, -20, 2020, 70, 82, bake=1)
    p.line("M-1000 -6Q-500 26 0 18T1000 -6", "#1a0f1c", 5, 0.45, p.blur(3))
    p.line("M-1000 -12Q-500 20 0 12T1000 -12", "#d9b98a", 3.5)
    for x in (-1000, 1000):
        p.ellipse(x, -10, 7, 7, "#e0b070")
    p.save("gallery/line")


def peg():
    p = Picture(-16, -34, 32, 70, 83, bake=2)
    p.shape(
        "M-9 -28H9L11 30H2L0 8L-2 30H-11Z", p.linear(-10, 0, 10, 0, (0, "#ffffff"), (0.6, "#e6dcd0"), (1, "#a89a94"))
    )
    p.line("M-11 -6H11", "#6a5a60", 4)
    p.save("gallery/peg")


def mount():
    """Dusk, for whatever stands on a card."""
    p = Picture(-150, -125, 300, 250, 84, bake=1.5)
    p.shape(p.box_of(-146, -121, 292, 242, 2), p.radial(0, 60, 250, (0, "#b0705a"), (0.55, "#6a4460"), (1, "#2f264c")))
    p.line("M-140 -115H140V115H-140Z", "#d9a45a", 2, 0.55)
    p.save("gallery/mount")


def on_the_cards():
    """What the house's own pictures show too small, or without what makes it theirs."""
    dusk = Room("#a898bc", Light(-110, 70, 360, "#ffd0a0", 0.9))

    def board(p, y, way, fill, arrow):
        """An arm whose point is at one end; its arrow need not agree."""
        points = [(-62, y - 19), (58, y - 21), (84, y - 1), (58, y + 18), (-62, y + 17)]
        p.shape(p.cut([(x * way, py) for x, py in points], 2), p.linear(0, y - 20, 0, y + 18, (0, fill), (1, "#7d5038")))
        p.line(f"M{-58 * way} {y - 18}L{56 * way} {y - 20}", "#f0f0ff", 4.5, 0.85)
        p.line(f"M{-40 * way} {y + 6}L{10 * way} {y + 5}", "#7d4e36", 1.8, 0.6)
        for x in (-9, 9):
            p.ellipse(x, y - 1, 2.6, 2.6, "#33202c")
        p.line(f"M{-46 * way} {y - 2}H{-22 * way}M{26 * way} {y - 2}H{50 * way}" + arrow, "#fff6e0", 4)

    p = Picture(-131, -109, 262, 218, 91, bake=2)
    p.shape(smooth([(-112, 99), (-60, 84), (0, 80), (60, 85), (112, 99), (40, 105), (-50, 105)]), "#c4bce4")
    p.shape(p.cut([(-8, -98), (8, -98), (10, 88), (-10, 88)], 1.5), p.linear(-9, 0, 9, 0, (0, "#b07a54"), (1, "#5b3a2e")))
    p.shape("M-12 -96Q0 -112 12 -96Q0 -92 -12 -96Z", "#f0f0ff")
    board(p, -66, 1, "#d9a26a", "M40 -77L51 -68L40 -59")
    board(p, -20, -1, "#c98f5a", "M-40 -31L-51 -22L-40 -13")
    board(p, 26, 1, "#d39a66", "M-36 15L-47 24L-36 33")
    p.shape(smooth([(-40, 92), (-14, 76), (6, 80), (36, 92), (4, 97)]), "#f0f0ff")
    p.light(dusk)
    p.save("gallery/signpost")

    p = Picture(-131, -109, 262, 218, 92, bake=2)
    p.shape(smooth([(-128, 97), (-80, 80), (0, 84), (78, 78), (128, 96), (50, 105), (-50, 105)]), "#c4bce4")
    for y in (-8, 38):
        p.shape(p.cut([(-122, y), (122, y - 5), (122, y + 9), (-122, y + 13)], 2), "#7a5240")
        p.line(f"M-119 {y + 1}L119 {y - 4}", "#f0f0ff", 4, 0.8)
    for x, top in ((-104, -38), (-52, -34), (0, -40), (52, -32), (104, -37)):
        wood = p.linear(x - 11, 0, x + 11, 0, (0, "#b07a54"), (1, "#5b3a2e"))
        p.shape(p.cut([(x - 11, top + 8), (x, top - 4), (x + 11, top + 8), (x + 10, 88), (x - 10, 88)], 2), wood)
        p.shape(f"M{x - 14} {top + 9}Q{x} {top - 16} {x + 14} {top + 9}Q{x} {top + 2} {x - 14} {top + 9}Z", "#f0f0ff")
        p.ellipse(x, 88, 20, 6, "#f0f0ff")
    p.light(dusk)
    p.save("gallery/fence")

    p = Picture(-131, -109, 262, 218, 93, bake=2)
    p.glow(0, -22, 86, "#ffce73", 0.9)
    p.shadow(0, 84, 170, 30, 0.6)
    with p.group(transform="translate(0 84) scale(1.7)"):
        candle(p, 0, 0, 22, 52)
        p.line("M22 -6q16 -4 12 -14q-5 -8 -12 0", "#c08a45", 4)
        p.shape(
            "M0 -85C4 -75 9 -70 9 -62C9 -56 5 -53 0 -53C-5 -53 -9 -56 -9 -62C-9 -70 -2 -75 0 -85Z",
            p.radial(0, -61, 25, (0, "#fffbe8"), (0.4, "#ffe49a"), (1, "#ff9a3c")),
        )
    p.save("gallery/candle")


def beside_the_cards():
    p = Picture(-60, -10, 120, 240, 85, bake=1.5)
    herbs(p, 0, 0, 210, "#8f86b8")
    p.save("gallery/lavender")

    p = Picture(-60, -10, 120, 240, 86, bake=1.5)
    p.line("M0 0V96", "#d9b98a", 3)
    points = [
        (
            math.sin(k * math.pi / 5) * (48 if k % 2 == 0 else 20),
            140 - math.cos(k * math.pi / 5) * (48 if k % 2 == 0 else 20),
        )
        for k in range(10)
    ]
    p.shape(p.cut(points, 1), p.linear(-40, 100, 40, 180, (0, "#ffe6a8"), (0.5, "#d9a45a"), (1, "#8a5a3c")))
    p.line(
        f"M0 94L0 140L{number(points[2][0])} {number(points[2][1])}M0 140L{number(points[8][0])} {number(points[8][1])}",
        "#8a5a3c",
        2,
        0.5,
    )
    p.save("gallery/star")

    p = Picture(-60, -10, 120, 240, 87, bake=1.5)
    p.line("M0 0V78", "#d9b98a", 3)
    p.add('<ellipse cx="0" cy="104" rx="23" ry="25" fill="none" stroke="#c9a878" stroke-width="10"/>')
    p.line("M0 130V216M0 190H22M0 212H26", "#c9a878", 10)
    p.line("M-3 132V214", "#f0d9a8", 2.5, 0.8)
    p.save("gallery/key")


def swag(p, a, b, sag):
    """Fir twigs on a string between two nails."""
    (ax, ay), (bx, by) = a, b
    point = lambda t: (ax + (bx - ax) * t, ay + (by - ay) * t + sag * 4 * t * (1 - t))
    count = int(math.dist(a, b) / 5)
    for pass_, paint in enumerate(("#3a5648", "#5f8560", "#86a870")):
        path = ""
        for k in range(count):
            x, y = point((k + p.hand.random()) / count)
            angle = p.hand.uniform(0, 2 * math.pi)
            reach = (15 - pass_ * 3) * p.hand.uniform(0.6, 1)
            path += f"M{number(x)} {number(y)}l{number(math.cos(angle) * reach)} {number(math.sin(angle) * reach * 0.8 + 2)}"
        p.line(path, paint, 3 - pass_ * 0.6)
    return point


def midwinter():
    """Hangs on the far wall of the taproom, in its coordinates."""
    p = Picture(-240, -300, 1000, 130, 88, bake=1.6)
    for a, b, sag, things in (
        ((-206, BACK_WALL), (302, BACK_WALL), 34, 5),
        ((302, BACK_WALL), (706, BACK_WALL), 24, 4),
    ):
        point = swag(p, a, b, sag)
        for k in range(things):
            x, y = point((k + 0.5) / things)
            if k % 2:
                p.ellipse(x, y + 13, 6.5, 6.5, "#c9463c")
                p.ellipse(x - 2, y + 11, 2, 2, "#ffd0b0")
            else:
                p.line(f"M{number(x)} {number(y)}v12", "#e0c08a", 1.5)
                star = [
                    (
                        x + math.sin(i * math.pi / 5) * (11 if i % 2 == 0 else 4.6),
                        y + 22 - math.cos(i * math.pi / 5) * (11 if i % 2 == 0 else 4.6),
                    )
                    for i in range(10)
                ]
                p.shape(p.cut(star, 0.4), "#ffe6a8")
    for x in (-206, 302, 706):
        p.shape(
            f"M{x} {BACK_WALL}l-17 -7v15ZM{x} {BACK_WALL}l17 -7v15ZM{x} {BACK_WALL}l-9 26h7ZM{x} {BACK_WALL}l9 26h-7Z",
            "#c9463c",
        )
    p.light(LIGHT)
    p.save("inn/garland")


def title_owl():
    for name, awake in (("awake", True), ("asleep", False)):
        p = Picture(-44, -112, 88, 118, 89, bake=2)
        owl(p, 0, 0, 0.95, -0.6)
        if not awake:
            for x in (-12.4, 12.4):
                p.ellipse(x, -70, 12.6, 12.6, "#7a647c")
                p.line(f"M{x - 8} -68q8 7 16 0", "#2f2444", 2.6)
        p.light(Room("#8478b0", Light(-40, 30, 150, "#ffcf90", 0.55)))
        p.save(f"title/owl-{name}")


if __name__ == "__main__":
    wall()
    line()
    peg()
    mount()
    on_the_cards()
    beside_the_cards()
    midwinter()
    title_owl()
