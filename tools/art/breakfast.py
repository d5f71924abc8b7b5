#!/usr/bin/env python3
"""Paints the tables of the last morning (content/art/endings) and what stands on them.

Guests, room and cat are the inn's own; the scene puts them behind and between these. All stand in the
taproom's perspective: at scale s the floor is FLOOR * s below the eye, a high table COUNTER * s, a low one LOW * s.
"""
from inn import EYE, FLOOR, LIGHT, at
from paint import Light, Picture, Room, mix, number, smooth

COUNTER, LOW = 360, 515
LEFT, TOP, WIDTH, HEIGHT = -1250, 60, 2700, 800

MORNING = Room(
    "#5f5272",
    Light(-740, 90, 1150, "#ffa45c", 0.8),
    Light(520, 60, 1250, "#ffe8cc", 0.85, 0.8),
    Light(120, 430, 900, "#ffe0c0", 0.45, 0.6),
)

GLAZE = {
    "ottoline": "#a89ad8",
    "marrow": "#f3e4c2",
    "bram": "#d98f62",
    "maud": "#e08aa0",
    "senna": "#9acbdc",
    "pilwick": "#8abca4",
    "you": "#f0c878",
}


def picture(name, paint, seed):
    p = Picture(LEFT, TOP, WIDTH, HEIGHT, seed, bake=1.5)
    paint(p)
    p.save(f"endings/{name}")


def near_floor(p):
    """The taproom's boards, where the inn's counter would hide them."""
    top, foot = 308, TOP + HEIGHT
    p.shape(f"M{LEFT} {top}H{LEFT + WIDTH}V{foot}H{LEFT}Z", "#b87a52")
    boards = [i * 210 + 60 for i in range(-18, 21)]
    far, near = (top - EYE[1]) / FLOOR, (foot - EYE[1]) / FLOOR
    for x, after in zip(boards, boards[1:]):
        for a, b in ((far, 0.7), (0.7, 0.9), (0.9, near)):
            if p.hand.random() < 0.4:
                corners = [at(x, FLOOR, b), at(after, FLOOR, b), at(after, FLOOR, a), at(x, FLOOR, a)]
                p.shape(p.cut(corners, 0.6), p.hand.choice(["#c98a5e", "#a96d4b"]), 0.45)
        (x1, y1), (x2, y2) = at(x, FLOOR, near), at(x, FLOOR, far)
        p.line(f"M{number(x1)} {number(y1)}L{number(x2)} {number(y2)}", "#4a2a2c", 2.2, 0.7)
    p.light(LIGHT)
    p.glow(-740, 90, 620, "#ff8a3c", 0.3)


def table_top(p, left, right, far, near, wood="#b57a50", below=COUNTER, lip=30):
    """Boards that run away from us end in a straight cut; these run along, as in the counter."""
    corner = lambda x, s: (EYE[0] + x * s, EYE[1] + below * s)
    whole = [corner(left, far), corner(right, far), corner(right, near), corner(left, near)]
    (fx, fy), (_, ny) = whole[0], whole[3]
    # Its thickness, towards us and at the side that we see.
    p.shape(
        p.cut([whole[3], whole[2], (whole[2][0], ny + lip), (whole[3][0], ny + lip)], 1.5),
        p.linear(0, ny, 0, ny + lip, (0, mix(wood, "#2a1722", 0.25)), (1, "#4a2a2a")),
    )
    outline = p.cut(whole, 1.5)
    p.shape(outline, p.linear(0, fy, 0, ny, (0, mix(wood, "#ffe0b0", 0.12)), (1, mix(wood, "#2a1722", 0.12))))
    with p.group(clip=p.clip(outline)):
        rows = 7
        scales = [far * (near / far) ** (k / rows) for k in range(rows + 1)]
        for a, b in zip(scales, scales[1:]):
            x = left + p.hand.uniform(-400, 0)
            while x < right:
                width = p.hand.uniform(300, 620)
                if p.hand.random() < 0.55:
                    board = [corner(x, a), corner(x + width, a), corner(x + width, b), corner(x, b)]
                    p.shape(p.cut(board, 1), mix(wood, p.hand.choice(["#ffd9a0", "#6a3a30"]), 0.2), 0.6)
                for _ in range(3):
                    gx, gy = corner(x + p.hand.uniform(0, width * 0.7), p.hand.uniform(a, b))
                    p.line(
                        f"M{number(gx)} {number(gy)}q{number(width * .1)} {number(p.hand.uniform(-3, 3))} {number(width * .25)} 0",
                        "#6a3a30",
                        1.6,
                        0.4,
                    )
                x += width
            (x1, y1), (x2, _) = corner(left, a), corner(right, a)
            if a > far:
                p.line(f"M{number(x1)} {number(y1)}H{number(x2)}", "#5a3030", 2.2, 0.6)
    p.line(f"M{number(fx)} {number(fy + 2)}H{number(whole[1][0])}", "#ffe6bc", 3, 0.75)
    return outline


def snow_light(p, outline, *panes):
    """The window, lying on the table."""
    with p.group(clip=p.clip(outline), mode="screen"):
        soft = p.blur(5)
        for x, y, width, height, slant in panes:
            p.shape(
                f"M{x} {y}h{width}l{-slant} {height}h{-width * 1.12:.0f}Z",
                p.linear(0, y, 0, y + height, (0, "#ffeed8", 0.34), (1, "#ffeed8", 0.16)),
                blur=soft,
            )


def cup(p, x, y, size, glaze, covered=False, left_handed=False):
    """Seen a little from above; y is where it stands."""
    dark, light = mix(glaze, "#2a1722", 0.38), mix(glaze, "#fff3d6", 0.45)
    p.shadow(x + size * 0.12, y, size * 1.7, size * 0.44, 0.6)
    with p.group(transform=f"translate({number(x)} {number(y)}) scale({size / 100})"):
        with p.group(transform="scale(-1 1)" if left_handed else None):
            p.line("M47 -67C86 -74 84 -17 44 -21", mix(glaze, "#2a1722", 0.28), 10)
        p.shape(
            "M-50 -86C-50 -26 -41 0 0 4C41 0 50 -26 50 -86Z",
            p.linear(-50, 0, 50, 0, (0, light), (0.4, glaze), (1, dark)),
        )
        p.line("M-35 -67C-36 -43 -31 -26 -25 -15", "#fffbe8", 6, 0.7)
        if covered:  # keeps it warm for somebody
            p.ellipse(0, -84, 67, 17.5, dark)
            p.ellipse(0, -89, 67, 17.5, mix(glaze, "#fff3d6", 0.25))
            p.ellipse(0, -91, 36, 8.7, mix(glaze, "#2a1722", 0.1))
            return
        p.ellipse(0, -86, 50, 14, light)
        p.ellipse(0, -84, 44, 11, dark)
        p.ellipse(0, -83, 41, 8.7, "#e8a840")
        p.line("M-30 -84Q-10 -89 15 -87", "#ffe9a8", 3.5, 0.9)


def pencil(p, x, y, turn):
    """Not his."""
    with p.group(transform=f"translate({x} {y}) rotate({turn})"):
        p.line("M-32 0H24", "#e0a83a", 7)
        p.line("M-32 -1.500H24", "#ffe6a0", 2, 0.8)
        p.shape("M24 -3.500L39 0L24 3.500Z", "#f6e0bc")
        p.shape("M34 -1.200L39 0L34 1.200Z", "#33202c")
        p.line("M-39 0H-33", "#c9463c", 7)


def bread(p, x, y, size=1.0):
    """Half a loaf on its board, and three slices that lean on each other."""
    p.shadow(x + 6, y + 6, 400 * size, 52 * size, 0.7)
    with p.group(transform=f"translate({x} {y}) scale({size})"):
        p.shape(p.cut([(-140, -18), (136, -18), (160, 2), (-164, 2)], 1.5), "#a06a48")
        p.shape(p.cut([(-164, 2), (160, 2), (158, 11), (-162, 11)], 1), "#6a4036")
        p.line("M-138 -17H134", "#e8b484", 2, 0.7)
        p.shape(
            "M-122 -8C-134 -44 -104 -74 -44 -76C-4 -76 18 -66 20 -38C21 -22 18 -12 12 -6Q-60 2 -122 -8Z",
            p.linear(0, -76, 0, -4, (0, "#f0ba74"), (0.45, "#c98446"), (1, "#7e4730")),
        )
        for k in (-92, -56, -20):
            cut = [(k, -66), (k + 14, -64), (k + 28, -40), (k + 23, -35), (k + 8, -46), (k - 3, -58)]
            p.shape(smooth(cut), "#f8dfae")
        # The cut face.
        p.shape("M6 -72C34 -74 46 -58 45 -36C44 -16 36 -4 16 -5C2 -6 -4 -18 -3 -38C-3 -58 -2 -70 6 -72Z", "#a8643a")
        p.shape("M9 -66C32 -68 40 -54 39 -36C38 -19 32 -10 17 -11C6 -12 2 -22 3 -38C3 -54 3 -64 9 -66Z", "#fdf0d0")
        for dx, dy in ((14, -52), (26, -44), (18, -30), (28, -24), (12, -38), (22, -18)):
            p.ellipse(dx, dy, 2.4, 1.7, "#e0c490", 0.8)
        for x in (66, 100):
            with p.group(transform=f"translate({x} 0)"):
                p.shape("M-26 -8C-34 -22 -14 -34 10 -33C32 -32 42 -20 32 -8Q0 -2 -26 -8Z", "#a8643a")
                p.shape("M-20 -11C-26 -21 -10 -30 10 -29C28 -28 35 -20 27 -11Q0 -6 -20 -11Z", "#fdf0d0")


def butter(p, x, y, size=1.0):
    p.shadow(x + 8, y, 160 * size, 30 * size, 0.6)
    with p.group(transform=f"translate({x} {y}) scale({size})"):
        p.ellipse(0, -3, 54, 11, "#8a9ac0")
        p.ellipse(0, -6, 52, 9.5, "#e8e6f2")
        p.shape("M-26 -8V-26L-14 -33H28V-14L20 -6Z", "#e8bc54")
        p.shape("M-26 -26L-14 -33H28L20 -25Z", "#fff0b0")
        p.shape("M20 -25L28 -33V-14L20 -6Z", "#c4923a")
        p.line("M34 -9L84 2", "#c8ccd8", 5)
        p.line("M34 -10L60 -4", "#ffffff", 1.6, 0.8)


LAID = Room(
    "#b8a8b8",
    Light(-740, 90, 1250, "#ffc890", 0.7),
    Light(520, 60, 1400, "#fff4e4", 0.95),
    Light(40, 380, 400, "#fff0d8", 0.4),
)
PANES = ((360, 232, 130, 120, 90), (520, 232, 130, 120, 70), (200, 378, 170, 260, 200), (410, 378, 170, 260, 170))


def one_table():
    def table(p):
        outline = table_top(p, -880, 760, 0.95, 2.6)
        p.light(MORNING)
        snow_light(p, outline, *PANES)

    def laid(p):
        for who, x, y, turned in (
            ("ottoline", -398, 292, False),
            ("marrow", -150, 300, False),
            ("bram", 118, 296, True),
            ("maud", 322, 296, False),
            ("senna", 548, 292, False),
        ):
            cup(p, x, y, 54, GLAZE[who], left_handed=turned)
        bread(p, -560, 372, 1.0)
        butter(p, -330, 372)
        cup(p, 420, 372, 60, GLAZE["pilwick"], covered=True)
        pencil(p, 516, 366, -12)
        cup(p, 40, 384, 74, GLAZE["you"])
        p.light(LAID)

    picture("one-table", table, 31)
    picture("one-table-laid", laid, 32)


def two_tables():
    """One is lower, and of another wood. Nobody has said so."""

    def tables(p):
        outlines = []
        gap = [at(4, COUNTER, 0.95), at(96, COUNTER + 14, 0.95), at(96, COUNTER + 14, 2.6), at(4, COUNTER, 2.6)]
        p.shape(p.cut(gap, 0), p.linear(0, 220, 0, 560, (0, "#6a4048"), (0.4, "#3f2832"), (1, "#24161f")))
        for left, right, wood, below in ((-900, 8, "#b57a50", COUNTER), (92, 800, "#a8754f", COUNTER + 14)):
            outline = table_top(p, left, right, 0.95, 2.6, wood, below)
            outlines.append(outline)
        # The side of the higher one, in the gap.
        (ax, ay), (bx, by) = at(8, COUNTER, 0.95), at(8, COUNTER, 2.6)
        p.shape(p.cut([(ax, ay), (ax + 3, ay + 22), (bx + 9, by + 60), (bx, by)], 1), "#6a4036")
        p.light(MORNING)
        for outline in outlines:
            snow_light(p, outline, *((x + 110, y + 8, *rest) for x, y, *rest in PANES))

    def laid(p):
        for who, x, y, turned in (
            ("ottoline", -454, 296, False),
            ("marrow", -262, 304, False),
            ("maud", -120, 300, False),
            ("bram", 372, 306, False),
            ("senna", 584, 304, False),
        ):
            cup(p, x, y, 54, GLAZE[who], left_handed=turned)
        bread(p, -500, 384)
        butter(p, -286, 384)
        cup(p, -136, 412, 74, GLAZE["you"], left_handed=True)
        cup(p, 520, 386, 60, GLAZE["pilwick"], covered=True)
        pencil(p, 616, 380, -12)
        p.light(LAID)

    picture("two-tables", tables, 33)
    picture("two-tables-laid", laid, 34)


def cat_between():
    """Long enough for both tables. Head and tail are the inn's."""
    p = Picture(-280, -100, 360, 140, 35, bake=1.8)
    fur, warm = "#1b1430", "#b06a44"
    p.line("M-216 -10C-250 -4 -262 14 -240 20C-224 24 -208 18 -196 14", fur, 13)
    p.ellipse(-176, 0, 62, 9, "#140a18", 0.5, p.blur(4))
    p.ellipse(26, 6, 50, 9, "#140a18", 0.5, p.blur(4))
    p.shape(
        "M-236 -6C-246 -40 -222 -68 -182 -70C-130 -72 -80 -54 -24 -56C10 -60 48 -56 60 -34C68 -18 66 -4 58 2"
        "C44 6 20 6 4 2C-30 -14 -84 -12 -130 -4C-170 4 -214 4 -236 -6Z",
        p.linear(0, -72, 0, 4, (0, "#332649"), (1, fur)),
    )
    p.shape(
        "M-233 -34C-224 -58 -204 -68 -180 -70C-130 -72 -80 -54 -24 -56C-70 -48 -130 -64 -176 -62C-204 -60 -222 -50 -233 -34Z",
        warm,
        0.9,
    )
    p.shape("M-196 -4C-202 -32 -178 -48 -150 -42C-126 -36 -120 -14 -132 -4Z", "#251a3a")
    p.line("M-190 -12C-192 -32 -172 -44 -150 -41", "#4b3a60", 2, 0.8)
    for x in (24, 58):
        p.shape(f"M{x - 18} 6C{x - 20} -8 {x + 16} -10 {x + 18} 2Q{x + 14} 10 {x - 18} 6Z", "#2b2040")
        p.line(f"M{x + 4} -1q5 3 1 7M{x - 4} 0q5 3 1 7", "#4b3a60", 1.6)
    p.save("endings/cat-between")


def low(x, s):
    """Where somebody sits at a low table, and the floor below it."""
    return EYE[0] + x * s, EYE[1] + LOW * s, EYE[1] + FLOOR * s


def boat(p, x, y, floor, size):
    """She is called Maybe, and is drying."""
    p.shadow(x, floor, 800 * size, 90 * size, 0.9)
    with p.group(transform=f"translate({x} {y}) scale({size})"):
        deep = round((floor - y) / size)
        for k in (-170, 150):  # Marrow's rolling pins
            p.ellipse(k, deep - 8, 20, 15, "#e0b088")
            p.ellipse(k, deep - 8, 7, 5, "#8a5a3c")
        p.shape("M-420 -78C-300 -44 290 -40 400 -70C340 -26 200 4 0 4C-200 4 -350 -26 -420 -78Z", "#2d1a26")
        p.shape(
            f"M-420 -78C-350 -22 -180 8 0 8C190 8 340 -22 400 -70C392 10 340 {deep - 22} 230 {deep - 20}H-210C-330 {deep - 22} -400 0 -420 -78Z",
            p.linear(0, -60, 0, deep, (0, "#d9835a"), (0.5, "#a85a44"), (1, "#5a2f38")),
        )
        p.line("M-408 -34C-330 52 -160 72 0 72C180 72 320 52 390 -30", "#6a3438", 4, 0.6)
        p.line("M-420 -78C-350 -22 -180 8 0 8C190 8 340 -22 400 -70", "#e09a68", 12)
        p.line("M-420 -82C-350 -26 -180 4 0 4C190 4 340 -26 400 -74", "#ffe0b0", 3, 0.8)


def trunk(p, x, y, floor, width):
    """Somebody's, who also waited."""
    w = width / 2
    p.shadow(x, floor, width * 1.35, 44, 0.9)
    front = p.linear(x - w, 0, x + w, 0, (0, "#7d6a70"), (1, "#54424f"))
    p.shape(p.box_of(x - w, y + 20, width, floor - y - 20, 1.5), front)
    p.shape(
        p.cut([(x - w * 0.93, y), (x + w * 0.93, y), (x + w * 1.04, y + 20), (x - w * 1.04, y + 20)], 1.2),
        "#a08c94",
    )
    p.shape(p.box_of(x - w * 1.04, y + 20, w * 2.08, 20, 1), "#6a5862")
    for k in (-0.62, 0.62):
        p.shape(p.box_of(x + w * k - 7, y + 20, 14, floor - y - 22, 0.8), "#a8744a")
        for dy in (30, 70, 106):
            p.ellipse(x + w * k, y + dy, 2.2, 2.2, "#ffd98a")
    p.shape(p.box_of(x - 10, y + 30, 20, 24, 0.8), "#d9a45a")
    p.ellipse(x, y + 41, 2.6, 3.6, "#33202c")


def clothed_table(p, x, y, floor, width):
    """Round, in a cloth that reaches the floor; y is its far rim."""
    p.shadow(x, floor, width * 1.35, 44, 0.9)
    with p.group(transform=f"translate({number(x)} {number(y)}) scale({width / 200})"):
        low, top = round((floor - y) * 200 / width), 20
        folds = "".join(f"q15 {14 - abs(k - 3) * 3} 29 {(3 - k) * 3}" for k in range(7))
        p.shape(
            f"M-100 {top}C-104 {top + 40} -98 {low - 40} -102 {low - 14}{folds}C98 {low - 40} 104 {top + 40} 100 {top}Z",
            p.linear(-100, 0, 100, 0, (0, "#e8d8d0"), (0.5, "#c4b0bc"), (1, "#8a7894")),
        )
        for k in (-72, -42, -10, 22, 52, 80):
            p.line(f"M{k} {top + 20}Q{k + 4} {top + 55} {round(k * 1.05)} {low - 8}", "#7a6888", 2.7, 0.35)
        p.ellipse(0, top, 100, 20, "#f3e6dc")
        p.line(f"M-100 {top + 1}C-80 {top + 26} 80 {top + 26} 100 {top + 1}", "#fffaf0", 2, 0.7)


def cupboard(p, x, y, floor, width):
    """With doors that nobody has ever seen shut, and paint on it."""
    w = width / 2
    p.shadow(x, floor, width * 1.35, 44, 0.9)
    front = p.linear(x - w, 0, x + w, 0, (0, "#a87a5a"), (1, "#6a4440"))
    p.shape(p.box_of(x - w, y + 30, width, floor - y - 34, 1.5), front)
    for side in (-1, 1):
        left = x + (side - 1) * w / 2 + 10
        p.shape(p.box_of(left, y + 48, w - 20, floor - y - 64, 1), "#7d5246")
        p.shape(p.box_of(left + 8, y + 56, w - 36, floor - y - 80, 1), "#96664e")
        p.ellipse(x - side * -14, y + 104, 4, 4, "#ffd98a")
    p.shape(p.cut([(x - w * 0.93, y), (x + w * 0.93, y), (x + w * 1.06, y + 26), (x - w * 1.06, y + 26)], 1), "#c08a60")
    p.shape(p.box_of(x - w * 1.06, y + 26, w * 2.12, 9, 1), "#7d4e40")
    p.line(f"M{number(x - w * .93)} {y + 1}H{number(x + w * .93)}", "#ffe0b0", 2.5, 0.7)
    for dx, fill in ((-0.3, "#d3547a"), (-0.12, "#e0a83a"), (0.42, "#d3547a")):
        p.line(f"M{number(x + w * dx)} {y + 32}v{p.hand.randint(12, 34)}", fill, 5, 0.85)


def lamp(p, x, y, size):
    """Brass below, glass above."""
    p.shadow(x, y, 130 * size, 26 * size, 0.5)
    with p.group(transform=f"translate({x} {y}) scale({size})"):
        brass = p.linear(-34, 0, 34, 0, (0, "#ffe6a0"), (0.4, "#d9a04a"), (1, "#7a4f2e"))
        p.shape("M-34 0C-34 -10 -10 -12 -8 -26H8C10 -12 34 -10 34 0Q0 8 -34 0Z", brass)
        p.shape("M-30 -42C-30 -22 30 -22 30 -42C30 -58 16 -62 14 -64H-14C-16 -62 -30 -58 -30 -42Z", brass)
        p.shape("M-16 -70H16V-62H-16Z", "#8a5a34")
        p.shape("M-15 -70C-30 -92 -28 -112 -12 -128V-160H12V-128C28 -112 30 -92 15 -70Z", "#ffe9b0", 0.5)
        p.shape("M0 -128C6 -110 13 -100 11 -86C9 -76 5 -73 0 -73C-6 -73 -10 -77 -11 -86C-12 -98 -4 -108 0 -128Z", "#fffdf0")
        p.line("M-12 -158V-128C-27 -112 -29 -92 -16 -72", "#fffdf2", 3, 0.8)


def own_places():
    """By the stove, by the door, by the window, by the stairs, and where the bread is."""

    def tables(p):
        x, _, floor = low(-880, 0.7)
        boat(p, x, floor - 96, floor, 0.56)
        trunk(p, *low(-540, 0.55), 216)
        clothed_table(p, *low(610, 0.58), 260)
        cupboard(p, *low(850, 0.7), 270)
        p.light(MORNING)

    def middle(p):
        left, right, far, near = -520, 420, 0.85, 1.2
        for x in (left + 30, right - 30):  # legs
            px, py = at(x, LOW, near)
            p.shape(p.cut([(px - 26, py), (px + 26, py), (px + 20, 870), (px - 20, 870)], 1), "#6a4036")
        outline = table_top(p, left, right, far, near, below=LOW)
        p.light(MORNING)
        snow_light(p, outline, (250, 322, 100, 70, 60), (370, 322, 100, 70, 50))

    def laid(p):
        x, y, _ = low(-540, 0.55)
        cup(p, x + 66, y + 15, 30, GLAZE["senna"])
        cup(p, x - 74, y + 16, 30, GLAZE["bram"], left_handed=True)  # within reach of the boat
        x, y, _ = low(610, 0.58)
        cup(p, x + 62, y + 34, 32, GLAZE["ottoline"])
        x, y, _ = low(850, 0.7)
        cup(p, x + 84, y + 20, 38, GLAZE["maud"])
        bread(p, 300, 366, 0.72)
        cup(p, -176, 378, 48, GLAZE["marrow"], left_handed=True)
        lamp(p, 126, 414, 1)
        cup(p, 220, 420, 54, GLAZE["pilwick"], covered=True)
        pencil(p, 306, 416, -12)
        cup(p, 0, 418, 66, GLAZE["you"], left_handed=True)
        p.light(LAID)

    picture("own-places", tables, 36)
    picture("own-places-middle", middle, 37)
    picture("own-places-laid", laid, 38)


if __name__ == "__main__":
    picture("floor", near_floor, 30)
    one_table()
    two_tables()
    cat_between()
    own_places()
