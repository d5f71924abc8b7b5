#!/usr/bin/env python3
"""Paints how the chapter ends (content/art/endings): breakfast seen from above, with seven cups.

Who sits where is all that differs. One cup is Pilwick's, who is asleep; one is yours.
"""
import math

from paint import Light, Picture, Room, mix, number, smooth

MORNING = Room("#b0a2b8", Light(560, -460, 1900, "#fff0d8", 1), Light(100, -100, 1100, "#fff0d0", 0.7))


def floor(p):
    p.shape(p.whole(), "#a8745a")
    for k in range(-11, 12):
        y = k * 92
        p.shape(p.box_of(-1010, y, 2020, 88, 1), p.hand.choice(["#a8745a", "#b37e62", "#9e6a52"]))
        p.line(f"M-1010 {y}H1010", "#6a4444", 3, 0.6)
        p.line(f"M{p.hand.randint(-900, 900)} {y}v90", "#6a4444", 3, 0.5)


def snow_light(p):
    """The window, lying on the floor."""
    soft = p.blur(7)
    for row in range(2):
        for col in range(3):
            x, y = 250 + col * 190 - row * 90, -530 + row * 290
            p.shape(f"M{x} {y}h164l-80 262h-164Z", "#fff6e4", 0.2, soft)


def table(p, x, y, width, height, turn=0):
    with p.group(transform=f"translate({x} {y}) rotate({turn})"):
        w, h = width / 2, height / 2
        p.shape(p.box_of(-w + 16, -h + 26, width, height, 3), "#2a1830", 0.45, p.blur(14))
        p.shape(p.box_of(-w, -h, width, height, 4), "#7a4a3a")
        boards = max(3, round(height / 66))
        for k in range(boards):
            p.shape(
                p.box_of(-w + 5, -h + 5 + k * (height - 10) / boards, width - 10, (height - 10) / boards - 2, 1.5),
                p.hand.choice(["#d09a6c", "#c88f62", "#d8a476"]),
            )
            for _ in range(int(width / 150)):
                gx, gy = p.hand.uniform(-w + 20, w - 140), -h + 16 + p.hand.uniform(k, k + 0.7) * (height - 10) / boards
                p.line(
                    f"M{number(gx)} {number(gy)}q40 {number(p.hand.uniform(-4, 4))} {number(p.hand.uniform(70, 120))} 0",
                    "#96644a",
                    2,
                    0.5,
                )
        p.line(f"M{-w + 4} {-h + 3}H{w - 4}", "#fff0d0", 3, 0.6)


def cup(p, x, y, glaze, saucer=False):
    p.ellipse(x + 7, y + 10, 34, 31, "#2a1830", 0.35)
    p.line(f"M{number(x + 24)} {number(y + 6)}q20 8 10 22q-10 8 -22 -8", mix(glaze, "#2a1830", 0.15), 8)
    p.ellipse(x, y, 30, 29, glaze)
    p.ellipse(x, y, 24, 23, mix(glaze, "#2a1830", 0.25))
    if saucer:  # keeps it warm for somebody
        p.ellipse(x, y, 34, 33, mix(glaze, "#ffffff", 0.25))
        p.ellipse(x, y, 20, 19, mix(glaze, "#2a1830", 0.1))
        return
    p.ellipse(x + 1, y + 1, 22, 21, "#e8b04c")
    p.line(f"M{number(x - 14)} {number(y - 6)}q6 -10 18 -10", "#fff6d8", 3.5, 0.8)


def sitter(p, x, y, turn, who):
    """From above, facing up before it is turned: shoulders, arms on the table, head or hat, a cup."""
    coat, hair, broad, skin = {
        "ottoline": ("#8f7fc9", "#3a3058", 72, "#c99a84"),
        "bram": ("#c4693a", "#5a3a34", 104, "#c08a6a"),
        "marrow": ("#e6cf9a", "#8a5a3c", 92, "#d9a488"),
        "maud": ("#d3547a", "#4a2a3c", 70, "#b88468"),
        "senna": ("#6fb3c9", "#2f3a5c", 66, "#c99a84"),
        "you": ("#5b6a8c", "#4a342c", 76, "#c4947a"),
    }[who]
    dark = mix(coat, "#2a1830", 0.35)
    with p.group(transform=f"translate({x} {y}) rotate({turn})"):
        p.ellipse(10, 16, broad + 10, 62, "#2a1830", 0.4, p.blur(9))
        if who == "ottoline":
            for k in range(4):
                p.line(
                    f"M{-14 + k * 14} 20L{-30 + k * 20} 92q{-4 + k * 2} 14 12 14",
                    ("#c9a05a", "#b56a5a", "#6f8f9a", "#c9a05a")[k],
                    7,
                )
        if who == "maud":
            p.shape(p.cut([(-128, 22), (104, 12), (134, 32), (106, 54), (-126, 56)], 2), "#d0a070")
            p.line("M-104 38H92", "#a83a4a", 7, 0.7)
        for side in (-1, 1):
            p.line(
                f"M{side * (broad - 18)} 4C{side * (broad + 18)} -44 {side * (broad - 4)} -86 {side * 46} -104",
                dark if side > 0 else mix(coat, "#2a1830", 0.15),
                34,
            )
            p.ellipse(side * 42, -108, 15, 14, skin)
        p.shape(
            smooth(
                [
                    (-broad, 6),
                    (-broad * 0.7, -30),
                    (0, -40),
                    (broad * 0.7, -30),
                    (broad, 6),
                    (broad * 0.66, 42),
                    (0, 54),
                    (-broad * 0.66, 42),
                ]
            ),
            p.linear(-broad, -40, broad, 50, (0, mix(coat, "#fff3d6", 0.3)), (0.5, coat), (1, dark)),
        )
        if who == "bram":
            p.line("M-84 24C-40 62 30 20 76 -22", "#e0c08a", 13)
            p.line("M-84 24C-40 62 30 20 76 -22", "#a8845a", 2.5, 0.8)
        if who == "senna":
            p.ellipse(0, -2, 54, 44, mix(coat, "#ffffff", 0.25))
            p.line("M-46 4C-30 40 34 40 46 2M40 20L64 74", mix(coat, "#2f3a5c", 0.25), 13)
        p.ellipse(0, -8, 36, 38, p.radial(-10, -20, 50, (0, mix(hair, "#ffd9a0", 0.35)), (1, hair)))
        if who == "bram":
            p.ellipse(0, -8, 44, 43, "#4a4a68")
            p.ellipse(0, -44, 32, 11, "#33334c")
            p.ellipse(-4, -10, 30, 28, "#5f5f80")
        if who == "marrow":
            p.ellipse(0, -4, 42, 42, "#fbf3e0")
            p.line("M-26 -18Q0 -36 26 -18M-30 6Q0 24 30 6", "#d9c8b0", 4)
        if who == "ottoline":
            p.ellipse(0, -4, 17, 17, mix(hair, "#8f7fc9", 0.35))
        if who == "maud":
            p.line("M-20 16L-34 52M20 16L34 52", hair, 13)


GLAZE = {
    "ottoline": "#a89ad8",
    "bram": "#d98f62",
    "marrow": "#f3e4c2",
    "maud": "#e08aa0",
    "senna": "#9acbdc",
    "you": "#d8d0c4",
    "pilwick": "#8abca4",
}


def at_place(p, who, x, y, turn, reach=150):
    """A sitter with the cup before them."""
    angle = math.radians(turn)
    sitter(p, x, y, turn, who)
    cup(p, x + math.sin(angle) * reach, y - math.cos(angle) * reach, GLAZE[who])


def bread(p, x, y, turn=0):
    with p.group(transform=f"translate({x} {y}) rotate({turn})"):
        p.shape(p.box_of(-98, -50, 208, 118, 3), "#2a1830", 0.3, p.blur(5))
        p.shape(p.box_of(-104, -58, 208, 116, 3), "#96624a")
        p.shape(
            "M-84 0C-84 -46 -30 -44 10 -44C40 -44 44 -20 44 0C44 22 40 44 10 44C-30 44 -84 44 -84 0Z",
            p.linear(0, -44, 0, 44, (0, "#eab06c"), (1, "#a8643c")),
        )
        for k in range(3):
            p.line(f"M{-56 + k * 30} -24q16 22 4 46", "#ffe6b4", 8, 0.8)
        for k in range(2):
            p.ellipse(62 + k * 18, 2 + k * 8, 12, 38, "#c98a50")
            p.ellipse(64 + k * 18, 2 + k * 8, 9, 33, "#fff0cc")


def cat(p, x, y, turn=0):
    with p.group(transform=f"translate({x} {y}) rotate({turn})"):
        p.ellipse(12, 18, 122, 40, "#2a1830", 0.4, p.blur(7))
        p.line("M-96 6C-150 -4 -160 40 -196 24", "#1b1430", 17)
        p.shape(
            "M-112 0C-108 -38 -50 -46 10 -40C56 -38 84 -26 84 0C84 28 54 38 10 40C-50 46 -108 38 -112 0Z",
            p.linear(0, -44, 0, 44, (0, "#4a3a64"), (0.5, "#241a3c"), (1, "#17112a")),
        )
        p.line("M60 -30L112 -42M60 30L112 42", "#1b1430", 19)
        p.shape("M66 -24L84 -46L98 -26Q128 -18 130 0Q128 18 98 26L84 46L66 24Q58 0 66 -24Z", "#2a2044")
        p.line("M-84 -28Q-10 -42 50 -34", "#f0c8a0", 4, 0.5)


def empty_place(p, x, y, turn=0):
    """Pilwick's: a cup with its saucer on top, and a pencil that is not his."""
    cup(p, x, y, GLAZE["pilwick"], saucer=True)
    with p.group(transform=f"translate({x + 58} {y + 6}) rotate({turn + 64})"):
        p.line("M-32 0H26", "#e0a83a", 8)
        p.shape("M26 -4L42 0L26 4Z", "#fff0d0")
        p.line("M-38 0H-32", "#d9573f", 8)


def paint(name, lay, last=None):
    p = Picture(-1000, -565, 2000, 1130, 90, bake=1)
    floor(p)
    snow_light(p)
    with p.group(transform="translate(0 -50) scale(1.24)"):
        lay(p)
    p.light(MORNING)
    p.shape(
        p.whole(), p.radial(80, -40, 1300, (0, "#1a1230", 0), (0.6, "#1a1230", 0.05), (1, "#1a1230", 0.6), squash=0.7)
    )
    if last:
        last(p)
    p.save(f"endings/{name}")


def one_table(p):
    table(p, 0, 0, 1160, 330)
    for who, x in (("ottoline", -350), ("marrow", -170), ("bram", 40), ("maud", 240)):
        at_place(p, who, x, -226, 180, 128)
    at_place(p, "senna", -180, 226, 0, 128)
    at_place(p, "you", 10, 226, 0, 128)
    empty_place(p, 236, 98)
    bread(p, -390, 40, 8)
    cat(p, 450, 20, 160)


def two_tables(p):
    table(p, -355, -14, 610, 350, -2)
    table(p, 365, 22, 610, 350, 3)
    at_place(p, "ottoline", -490, -250, 180)
    at_place(p, "marrow", -270, -244, 178)
    at_place(p, "maud", -390, 226, 0)
    at_place(p, "bram", 320, -218, 184)
    at_place(p, "senna", 260, 256, 4)
    at_place(p, "you", 480, 264, 2)
    empty_place(p, 524, -50)
    bread(p, -180, 40, -12)
    cat(p, 20, -30, 6)


def own_places(p):
    table(p, 0, 0, 440, 330, 2)
    # By the window, by the stove, by the door, on the way upstairs: all within the light.
    for who, x, y, turn in (
        ("ottoline", -470, -170, -58),
        ("maud", 470, -180, 52),
        ("bram", -480, 190, 238),
        ("senna", 470, 190, 124),
    ):
        angle = math.radians(turn)
        table(p, x + math.sin(angle) * 164, y - math.cos(angle) * 164, 200, 150, turn)
        at_place(p, who, x, y, turn, 136)
    at_place(p, "marrow", -60, -238, 180, 140)
    at_place(p, "you", 40, 246, 0, 140)
    empty_place(p, 140, -80)
    bread(p, -110, 46, 14)
    p.ellipse(42, 14, 44, 42, "#2a1830", 0.3)
    p.ellipse(34, 2, 38, 38, "#a8703c")
    p.ellipse(34, 2, 28, 28, "#fff6d0")


def lamplight(p):
    for radius, strength in ((1050, 0.3), (330, 0.5)):
        p.glow(42, -48, radius, "#ffc860", strength)


if __name__ == "__main__":
    paint("one-table", one_table)
    paint("two-tables", two_tables)
    paint("own-places", own_places, lamplight)
