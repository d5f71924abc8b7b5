#!/usr/bin/env python3
"""Paints the mixing table into content/art/mixing: the counter as the innkeeper sees it."""
import math

import inn
from outdoors import placed
from paint import Light, Picture, Room, mix, number, smooth

THORN, HONEY, MOSS, SALT, SMOKE = "#d9573f", "#e0a83a", "#6fa65a", "#4c8fb0", "#9a6bb5"
INN = "translate(160 -170) scale(1.28)"  # where the taproom lies behind the table


def backdrop():
    p = Picture(-1000, -580, 2000, 1160, 31, bake=1)
    with p.group(transform=INN):
        inn.wall(p)
        inn.floor(p)
        inn.ceiling(p)
        inn.door(p)
        inn.window_casing(p)
        x, y, w, h = inn.WINDOW
        p.shape(
            p.box_of(x, y, w, h, 0),
            p.linear(0, y, 0, y + h, (0, "#3a4a94"), (0.6, "#7a70b8"), (0.62, "#d8d0ff"), (1, "#a8a0e0")),
        )
        for k in (1, 2):
            p.shape(p.box_of(x + k * 92 - 4, y, 8, h, 0), "#7a4c3c")
            p.shape(p.box_of(x, y + k * 79 - 4, w, 8, 0), "#7a4c3c")
        for side in (x - 20, x + w - 50):
            p.shape(p.box_of(side, y - 10, 70, h + 30), "#b05a5c")
        inn.hearth(p)
        p.ellipse(-739, 110, 110, 70, "#ffd98a")
    p.light(
        Room(
            "#43385f",
            Light(-786, -20, 1300, "#ffa45c", 0.95),
            Light(20, -400, 760, "#ffb968", 0.75),
            Light(790, -290, 560, "#8f9cff", 0.6),
        )
    )
    p.glow(-786, -30, 560, "#ff9a3c", 0.6)
    for x, y, size in ((20, -392, 58), (-1000, -380, 26), (460, -70, 30)):
        p.glow(x, y, size * 4, "#ffb75c", 0.5)
        p.ellipse(x, y, size, size, "#ffe0a0", 0.75)
    p.soften(9)
    table(p)
    tray(p)
    p.light_within(
        Room(
            "#584468",
            Light(110, 190, 940, "#ffcf8f", 1, 0.6),
            Light(-760, 40, 760, "#ffa860", 0.9, 0.6),
            Light(640, 240, 560, "#ffc488", 0.6, 0.6),
        ),
        "M-1010 50H1010V600H-1010Z",
    )
    p.save("mixing/table")
    p = Picture(300, -580, 690, 400, 32, bake=1)
    hanging_shelf(p)
    p.save("mixing/shelf")


def windows():
    """What the taproom's window shows at each hour, out of focus behind the table, and the light that comes in by it."""
    for name, tint, strength in (
        ("rain", "#7f90d0", 0.12),
        ("dusk", "#ff9a70", 0.4),
        ("fog", "#c0bcd8", 0.25),
        ("night", "#8f9aff", 0.2),
        ("snow", "#a9a4d8", 0.2),
        ("morning", "#ffe6c4", 0.5),
    ):
        p = Picture(-1000, -580, 2000, 1160, 33, bake=0.25)
        panes = "".join(f"M{614 + 118 * k} {-437 + 101 * row}h107v91h-107Z" for k in range(3) for row in range(3))
        with p.group(blur=p.blur(8)), p.group(clip=p.clip(panes)), p.group(transform=INN):
            placed(p, f"inn/window-{name}")
        p.glow(786, -290, 980, tint, strength, 0.8)
        p.save(f"mixing/window-{name}")


def table(p):
    edge = 52
    rows = [edge, 84, 126, 182, 256, 350, 466, 600]
    p.shape(p.box_of(-1010, edge - 6, 2020, 640, 1), "#a96d48")
    for row, (top, under) in enumerate(zip(rows, rows[1:])):
        x = -1100 + row * 211 % 500
        while x < 1010:
            right = x + p.hand.uniform(500, 900)
            p.shape(
                p.cut([(x, top), (right, top), (right, under), (x, under)], 1.2),
                p.hand.choice(["#b57a50", "#a96d48", "#b8804f", "#b0754c"]),
            )
            for _ in range(4):
                gx, gy = p.hand.uniform(x, right - 160), p.hand.uniform(top + 6, under - 6)
                p.line(
                    f"M{number(gx)} {number(gy)}q60 {number(p.hand.uniform(-5, 5))} {number(p.hand.uniform(110, 190))} {number(p.hand.uniform(-2, 2))}",
                    "#6a3a30",
                    1.8,
                    0.45,
                )
            p.line(f"M{number(right)} {number(top)}V{number(under)}", "#5a3030", 2.4, 0.6)
            x = right
        if row:
            p.line(f"M-1010 {top}Q0 {number(top + p.hand.uniform(-2, 2))} 1010 {top}", "#5a3030", 3, 0.7)
            p.line(f"M-1010 {top + 3}Q0 {top + 4} 1010 {top + 3}", "#f0c090", 1.4, 0.3)
    p.line(f"M-1010 {edge}Q0 {edge - 2} 1010 {edge}", "#ffd9a0", 4, 0.9)


def tray(p):
    """Where the five bottles stand."""
    p.shape(
        smooth([(-905, 190), (-540, 206), (-175, 190), (-140, 214), (-540, 232), (-940, 214)]),
        "#140a18",
        0.5,
        p.blur(7),
    )
    p.shape(
        p.cut([(-890, 108), (-190, 108), (-170, 184), (-910, 184)], 2),
        p.linear(-900, 0, -180, 0, (0, "#a8683f"), (0.5, "#8a5238"), (1, "#7a4634")),
    )
    p.shape(
        p.cut([(-910, 183), (-170, 183), (-172, 206), (-908, 206)], 2),
        p.linear(0, 183, 0, 206, (0, "#6a3a30"), (1, "#3a1f26")),
    )
    p.line("M-908 184Q-540 187 -172 184", "#f0b880", 3, 0.6)
    for k, fill in enumerate((THORN, HONEY, MOSS, SALT, SMOKE)):
        x = -820 + k * 140
        p.ellipse(x, 146, 56, 17, "#3a1f26")
        p.ellipse(x, 149, 52, 14, "#54302e")
        p.shape(p.box_of(x - 22, 188, 44, 12, 1), fill, 0.9)


def hanging_shelf(p):
    y = -216
    for x in (368, 916):
        p.line(f"M{x} -590V{y}", "#2a1722", 7)
        p.line(f"M{x - 1} -590V{y}", "#c9a070", 3)
    p.shape(
        p.cut([(322, y - 12), (962, y - 12), (976, y + 8), (308, y + 8)], 1.5),
        p.linear(308, 0, 976, 0, (0, "#a8683f"), (1, "#7a4634")),
    )
    p.shape(p.box_of(308, y + 7, 668, 22, 2), p.linear(0, y + 7, 0, y + 29, (0, "#6a3a30"), (1, "#33191f")))
    p.line(f"M309 {y + 8}Q640 {y + 10} 975 {y + 8}", "#ffc890", 2.5, 0.7)


def outline(path, name, box):
    """The light around a thing that can be taken."""
    p = Picture(*box, bake=1.2)
    p.line(path, "#ffc95e", 15, 0.75, p.blur(5))
    p.line(path, "#fff4cf", 5)
    p.save(f"mixing/{name}-light")


# ---- Bottles: 300 high, the middle at (0, 0), foot and mouth on the line x = 0 ----


def glass_of(p, path, fill, width):
    """An empty bottle: the game draws what is in it, behind this."""
    p.shape(
        path,
        p.linear(
            -width,
            0,
            width,
            0,
            (0, mix(fill, "#fff3cf", 0.5), 0.5),
            (0.4, mix(fill, "#fff3cf", 0.2), 0.2),
            (1, mix(fill, "#2a1722", 0.45), 0.6),
        ),
    )
    p.add(f'<path fill="none" stroke="{mix(fill, "#fff3cf", 0.6)}" stroke-width="3" stroke-opacity=".55" d="{path}"/>')


def label(p, fill, icon, y=62, width=64, height=66):
    p.shape(
        p.cut(
            [
                (-width / 2, y - height / 2),
                (width / 2, y - height / 2),
                (width / 2 - 2, y + height / 2),
                (-width / 2 + 1, y + height / 2),
            ],
            1.5,
        ),
        p.linear(-width / 2, 0, width / 2, 0, (0, "#fff3d6"), (1, "#d9c096")),
    )
    p.line(
        f"M{-width / 2 + 6} {y - height / 2 + 6}H{width / 2 - 6}M{-width / 2 + 6} {y + height / 2 - 6}H{width / 2 - 6}",
        fill,
        2,
    )
    with p.group(transform=f"translate(0 {y})"):
        icon(p, fill)


def thorn(p, fill):
    p.line("M-14 17Q2 2 12 -18", fill, 4.5)
    p.shape("M-8 10L-20 0L-2 3ZM0 0L16 6L5 -8ZM6 -9L-8 -16L9 -15Z", fill)


def comb(p, fill):
    for x, y in ((-8.5, -5), (8.5, -5), (0, 9.5)):
        ring = " ".join(
            f"{number(x + 9 * math.sin(k * math.pi / 3))},{number(y + 9 * math.cos(k * math.pi / 3))}" for k in range(6)
        )
        p.add(
            f'<polygon points="{ring}" fill="{fill}" fill-opacity="{1 if y > 0 else 0.55}" stroke="{fill}" stroke-width="2"/>'
        )


def leaf(p, fill):
    p.shape("M-15 15C-20 -10 0 -20 18 -18C20 0 8 18 -15 15Z", fill)
    p.line("M-17 18L9 -9", "#fff3d6", 2.2)


def wave(p, fill):
    for y in (-10, 1, 12):
        p.line(f"M-19 {y}q6 -8 12.500 0t12.500 0t12.500 0", fill, 3.8)


def swirl(p, fill):
    p.line("M-4 18C10 14 -18 4 -6 -4C4 -10 12 2 4 5M2 -12C10 -18 18 -8 12 0", fill, 4)


def shine(p, path):
    p.line(path, "#fffdf2", 6, 0.65)


def bottles():
    shapes = {
        # Shoulders like a rose hip, a waist, a dented belly, a square flask, a gourd.
        "thorn": (
            THORN,
            "M-17 -128H17V-84C17 -70 54 -58 50 -30L42 140Q0 152 -42 140L-50 -30C-54 -58 -17 -70 -17 -84Z",
            52,
            thorn,
            "M-38 -26L-33 110",
        ),
        "honey": (
            HONEY,
            "M-22 -128H22V-92C34 -84 60 -56 60 -2C60 60 60 128 44 141Q0 152 -44 141C-60 128 -60 60 -60 -2C-60 -56 -34 -84 -22 -92Z",
            62,
            comb,
            "M-46 -10C-48 40 -47 80 -40 118",
        ),
        "moss": (
            MOSS,
            "M-20 -128H20V-66C20 -46 62 -34 62 20V128Q60 141 44 143Q0 150 -44 143Q-60 141 -62 128V20C-62 -34 -20 -46 -20 -66Z",
            64,
            leaf,
            "M-49 18V112",
        ),
        "salt": (
            SALT,
            "M-15 -128H15V-96L46 -78V132Q44 143 34 144H-34Q-44 143 -46 132V-78L-15 -96Z",
            48,
            wave,
            "M-34 -64V118",
        ),
        "smoke": (
            SMOKE,
            "M-16 -128H16C14 -104 38 -92 38 -62C38 -40 26 -32 30 -16C48 -4 60 24 60 60C60 104 52 134 38 142Q0 151 -38 142C-52 134 -60 104 -60 60C-60 24 -48 -4 -30 -16C-26 -32 -38 -40 -38 -62C-38 -92 -14 -104 -16 -128Z",
            62,
            swirl,
            "M-45 34C-49 60 -46 94 -37 120",
        ),
    }
    for seed, (name, (fill, path, width, icon, light)) in enumerate(shapes.items()):
        p = Picture(-72, -156, 144, 312, seed, bake=1.6)
        glass_of(p, path, fill, width)
        if name == "smoke":
            p.line("M-14 -46C10 -38 -18 -14 4 -4C22 4 -6 18 14 26", "#e8d0ff", 5, 0.35)
        label(p, fill, icon, 66)
        shine(p, light)
        p.line("M-20 -127H20", mix(fill, "#fff3cf", 0.6), 6)
        p.save(f"mixing/bottle-{name}")
        outline(path, f"bottle-{name}", (-84, -168, 168, 336))


# ---- The glass: the middle at (0, 0), 310 high; what is in it fills x -88..88 from y 126 up to -140 ----


def glass():
    p = Picture(-112, -172, 224, 344, 1, bake=1.8)
    p.shape(
        "M-98 -150V128Q-98 152 -76 155Q0 162 76 155Q98 152 98 128V-150Z",
        p.linear(
            -98, 0, 98, 0, (0, "#fff3cf", 0.3), (0.2, "#b8a8d0", 0.14), (0.8, "#b8a8d0", 0.14), (1, "#ffe0a8", 0.26)
        ),
    )
    p.add(
        '<ellipse cx="0" cy="-150" rx="98" ry="14" fill="#2a1722" fill-opacity=".22" stroke="#f6e7c1" stroke-width="3" stroke-opacity=".55"/>'
    )
    p.save("mixing/glass-back")

    p = Picture(-112, -172, 224, 344, 1, bake=1.8)
    wall = "M-99 -150V128Q-99 153 -76 156Q0 163 76 156Q99 153 99 128V-150H88V118Q88 126 78 127Q0 133 -78 127Q-88 126 -88 118V-150Z"
    p.shape(
        wall,
        p.linear(
            -99,
            0,
            99,
            0,
            (0, "#fff3cf", 0.55),
            (0.06, "#c9b8d8", 0.4),
            (0.5, "#e8d8e8", 0.3),
            (0.94, "#c9a8a8", 0.35),
            (1, "#ffdca0", 0.6),
        ),
    )
    p.shape(
        "M-84 132Q0 139 84 132Q86 148 70 150Q0 156 -70 150Q-86 148 -84 132Z",
        p.linear(
            -84, 0, 84, 0, (0, "#fffbe8", 0.65), (0.3, "#b8a8d0", 0.15), (0.7, "#ffd98a", 0.4), (1, "#fffbe8", 0.5)
        ),
    )
    p.line("M-76 -128V88", "#fffdf2", 9, 0.5)
    p.line("M-76 102V112", "#fffdf2", 9, 0.5)
    p.line("M-60 -120V-20", "#fffdf2", 3.5, 0.35)
    p.line("M78 -110V104", "#ffd98a", 5, 0.35)
    p.line("M-98 -150C-98 -131 98 -131 98 -150", "#fffbe8", 4.5, 0.85)
    for portion in range(1, 6):  # engraved
        y, left = 126 - 47.2 * portion, 12 if portion == 3 else 30
        p.line(f"M{left} {number(y + 8.5)}Q{left / 2 + 31} {number(y + 8)} 62 {number(y + 6.5)}", "#5b3a4e", 2.6, 0.4)
        p.line(f"M{left} {number(y + 7)}Q{left / 2 + 31} {number(y + 6.5)} 62 {number(y + 5)}", "#fffbe8", 2.6, 0.75)
    p.save("mixing/glass-front")
    outline(
        "M-98 -150V128Q-98 152 -76 155Q0 162 76 155Q98 152 98 128V-150C98 -169 -98 -169 -98 -150Z",
        "glass",
        (-122, -188, 244, 374),
    )

    p = Picture(-150, -36, 300, 72, 2, bake=1.5)
    p.ellipse(0, 5, 142, 29, "#140a18", 0.5)
    for grow, fill in ((1, "#8a5a62"), (0.9, "#d9a868"), (0.83, "#8f4f5c"), (0.6, "#d9a868"), (0.55, "#7a4454")):
        p.ellipse(0, 0, 140 * grow, 28 * grow, fill)
    p.save("mixing/mat")
    p = Picture(-170, -50, 340, 100, 2, bake=1)
    p.ellipse(
        0,
        0,
        168,
        48,
        p.radial(
            0,
            0,
            168,
            (0, "#ffce73", 0),
            (0.68, "#ffce73", 0.15),
            (0.84, "#ffe09a", 0.85),
            (1, "#ffce73", 0),
            squash=0.285,
        ),
    )
    p.save("mixing/mat-light")
    p = Picture(-100, -24, 200, 48, 2, bake=1)
    p.ellipse(
        0, 0, 100, 24, p.radial(0, 0, 100, (0, "#000000", 1), (0.45, "#000000", 0.75), (1, "#000000", 0), squash=0.24)
    )
    p.save("mixing/shadow")
    p = Picture(-8, -12, 16, 24, 2, bake=2)
    p.shape("M0 -11C3 -3 7 1 7 5C7 9 4 11.500 0 11.500C-4 11.500 -7 9 -7 5C-7 1 -3 -3 0 -11Z", "#ffffff")
    p.ellipse(-2.4, 5, 1.6, 2.6, "#ffffff")
    p.save("mixing/drop")


def drain():
    """The slop pot. It has opinions, and two rivets to show them with."""
    p = Picture(-150, -190, 300, 204, 5, bake=1.6)
    p.shadow(0, 0, 296, 40, 0.75)
    for side in (-1, 1):
        p.line(f"M{side * 112} -118C{side * 150} -126 {side * 150} -70 {side * 116} -74", "#7a4432", 11)
    p.shape(
        "M-116 -150C-128 -90 -118 -34 -88 -8Q0 6 88 -8C118 -34 128 -90 116 -150Z",
        p.linear(-122, 0, 122, 0, (0, "#f5b57a"), (0.28, "#c9744a"), (0.7, "#98503a"), (1, "#5a2a28")),
    )
    p.ellipse(0, -150, 116, 24, "#7a4030")
    p.ellipse(0, -147, 104, 19, "#1d0f18")
    p.line("M-116 -150C-116 -120 116 -120 116 -150", "#ffd0a0", 4, 0.7)
    p.line("M-121 -96Q0 -68 121 -96", "#7a3f30", 3, 0.6)
    for x in (-34, 34):
        p.ellipse(x, -62, 9.5, 9.5, "#6a3430")
        p.ellipse(x - 1.5, -64, 7, 7, "#ffd9a0")
    p.line("M-20 -32Q2 -34 24 -30", "#6a3430", 4.5)
    p.line("M-98 -120C-104 -84 -96 -46 -80 -26", "#fff0d0", 7, 0.5)
    p.save("mixing/drain")
    # Turns around its hinge at the left.
    p = Picture(-14, -62, 262, 86, 5, bake=1.6)
    p.shape(
        "M0 0C24 -48 208 -48 234 0C214 24 20 24 0 0Z",
        p.linear(0, -40, 234, 10, (0, "#f5b57a"), (0.4, "#c9744a"), (1, "#6a3430")),
    )
    p.line("M2 2C30 20 204 20 232 2", "#ffd0a0", 3, 0.6)
    p.ellipse(117, -42, 15, 12, "#6a3430")
    p.ellipse(113, -46, 7, 5, "#ffd9a0")
    p.line("M50 -24Q80 -34 108 -34", "#fff0d0", 5, 0.5)
    p.save("mixing/drain-lid")


# ---- The music box: its foot at (0, 0), 190 wide ----

SIGNS = {
    "hearth": lambda p, ink: p.shape("M0 -17C13 -4 12 14 0 15C-12 14 -13 2 -6 -4C-5 1 -2 2 0 0C3 -5 -2 -10 0 -17Z", ink),
    "rain": lambda p, ink: p.line("M-9 -13L-12 -5M2 -13L-1 -5M13 -13L10 -5M-6 2L-9 10M5 2L2 10", ink, 3.6),
    "fiddle": lambda p, ink: (
        p.shape("M-2 -2C7 -4 8 3 5 5C9 8 7 16 -1 16C-9 16 -10 8 -6 5C-9 2 -8 -3 -2 -2Z", ink),
        p.line("M-1 0L1 -17M-15 8L14 -9", ink, 2.8),
    ),
    "lullaby": lambda p, ink: p.shape("M3 -16C-10 -14 -15 2 -6 11C0 17 10 15 13 9C2 10 -5 -4 3 -16Z", ink),
    "quarrel": lambda p, ink: p.shape("M4 -17L-10 2L-2 2L-6 17L11 -4L2 -4L9 -17Z", ink),
    "waltz": lambda p, ink: (
        p.line("M-8 9V-11L10 -14V6", ink, 3),
        p.ellipse(-11, 10, 5, 4, ink),
        p.ellipse(7, 7, 5, 4, ink),
    ),
    "fog": lambda p, ink: p.line("M-14 -9q7 -5 14 0t14 0M-14 1q7 -5 14 0t14 0M-14 11q7 -5 14 0t14 0", ink, 3.4),
    "feast": lambda p, ink: (
        p.shape("M-15 -1H15C14 10 8 14 0 14C-8 14 -14 10 -15 -1Z", ink),
        p.line("M-5 -7q-4 -4 0 -9M5 -7q-4 -4 0 -9", ink, 2.8),
    ),
    "farewell": lambda p, ink: p.shape("M-17 -7C-8 -8 -3 -4 0 1C3 -6 9 -11 17 -11C11 -6 10 6 -3 10L-10 14L-7 7C-6 2 -10 -4 -17 -7Z", ink),
    "morning": lambda p, ink: (
        p.shape("M-10 7A10 10 0 0 1 10 7Z", ink),
        p.line("M-16 12H16M0 -9V-14M-11 -4L-15 -8M11 -4L15 -8", ink, 3),
    ),
    "silence": lambda p, ink: p.line("M-14 -3Q0 10 14 -3M-8 5L-11 10M0 6V12M8 5L11 10", ink, 3),
}


def music_box():
    """Its plate shows what is being played, and when it opens, somebody dances."""
    p = Picture(-122, -100, 244, 116, 6, bake=1.6)
    p.shadow(0, 2, 214, 26, 0.7)
    p.shape(
        p.cut([(-92, -84), (92, -84), (97, -4), (-97, -4)], 1.5),
        p.linear(-97, 0, 97, 0, (0, "#d08a56"), (0.35, "#a5623f"), (1, "#5a2f2c")),
    )
    p.shape(p.cut([(-101, -12), (101, -12), (103, 2), (-103, 2)], 1.5), p.linear(-103, 0, 103, 0, (0, "#a5623f"), (1, "#45232a")))
    p.line("M-91 -82Q0 -85 91 -82", "#ffd0a0", 3, 0.7)
    p.line("M-82 -72Q-84 -40 -86 -20M82 -72Q84 -40 86 -20", "#d9a868", 2.4, 0.6)
    p.ellipse(0, -45, 33, 27, "#6a3f2e")
    p.ellipse(0, -46, 31, 25, p.linear(-31, 0, 31, 0, (0, "#ffe0a0"), (0.5, "#d9a868"), (1, "#9a6a3c")))
    p.line("M97 -52H112M112 -60V-44", "#d9a868", 5)
    p.save("mixing/music-box")

    # Seen from the front: shut it is a strip, open it stands up behind.
    p = Picture(-104, -92, 208, 96, 7, bake=1.6)
    p.shape(
        p.cut([(-95, 0), (-88, -84), (88, -84), (95, 0)], 1.5),
        p.linear(0, -84, 0, 0, (0, "#b8744a"), (1, "#6a3a30")),
    )
    p.shape(p.cut([(-80, -6), (-75, -74), (75, -74), (80, -6)], 1.5), p.linear(0, -74, 0, 0, (0, "#7a4454"), (1, "#4a2636")))
    p.line("M-88 -84Q0 -87 88 -84", "#ffd9a8", 3, 0.8)
    p.save("mixing/music-box-lid")

    p = Picture(-34, -84, 68, 90, 8, bake=1.8)
    p.line("M0 4V-20", "#d9a868", 4)
    p.shape("M0 -46C12 -44 20 -24 25 -16Q0 -8 -25 -16C-20 -24 -12 -44 0 -46Z", p.linear(-25, 0, 25, 0, (0, "#fff3cf"), (1, "#c2683f")))
    p.line("M-8 -42C-22 -48 -24 -62 -14 -70M8 -42C22 -48 22 -60 12 -71", "#f6e7c1", 4.5)
    p.ellipse(0, -56, 8.5, 9.5, "#f6e7c1")
    p.shape("M-8.5 -58C-8 -70 8 -70 8.5 -58C4 -63 -4 -63 -8.5 -58Z", "#4a2a2a")
    p.save("mixing/music-dancer")

    for name, paint in SIGNS.items():
        p = Picture(-24, -24, 48, 48, 1, bake=1.6)
        paint(p, "#4a2a2a")
        p.save(f"mixing/music-{name}")


if __name__ == "__main__":
    backdrop()
    windows()
    bottles()
    glass()
    drain()
    music_box()
