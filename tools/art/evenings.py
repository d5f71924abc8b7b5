#!/usr/bin/env python3
"""Paints the picture before each evening (content/art/cards) and the prologue (content/art/prologue).

All leave the upper left calm for the card's words; the prologue speaks below.
"""
import math

import breakfast
import inn
from outdoors import fir, firs, fog, moon, placed, rain, ridge, signpost, sky, snowfall, stars, title_inn
from paint import Light, Picture, Room, mix, number, smooth
from things import candle

SIZE = (-1000, -565, 2000, 1130)


def dim(p):
    """Quiet corners, and calm behind the words."""
    p.shape(
        p.whole(), p.radial(120, 60, 1250, (0, "#0d0a1a", 0), (0.55, "#0d0a1a", 0), (1, "#0d0a1a", 0.7), squash=0.7)
    )


def grass(p, count, top, tint):
    """Tufts that have stopped for the year."""
    for _ in range(count):
        y = top + (p.hand.random() ** 1.4) * (560 - top)
        x, size = p.hand.uniform(-990, 990), 3 + (y - top) * 0.04
        root = f"M{number(x)} {number(y)}"
        blades = (f"{root}l{number(lean * size)} {number(-size * 1.6)}" for lean in (-0.7, 0, 0.8))
        p.line("".join(blades), tint, max(1.2, size * 0.13), 0.45)


def first_rain():
    p = Picture(*SIZE, 1, bake=1)
    sky(p, (0, "#171b36"), (0.5, "#34335a"), (0.72, "#5a5074"))
    for x, y, w in ((-560, -380, 800), (250, -440, 900), (700, -300, 700), (-200, -250, 900)):
        p.shape(
            smooth(
                [
                    (x - w / 2, y),
                    (x - w / 4, y - 46),
                    (x, y - 26),
                    (x + w / 4, y - 60),
                    (x + w / 2, y - 6),
                    (x + w / 4, y + 30),
                    (x - w / 4, y + 26),
                ]
            ),
            "#2a2a4e",
            0.5,
            p.blur(16),
        )
    ridge(p, 70, 50, "#3d3a60")
    ridge(p, 130, 34, "#322f54", shift=2)
    firs(p, -1000, 260, 190, 120, "#262446")
    firs(p, 700, 1010, 180, 130, "#262446")
    ridge(p, 190, 16, p.linear(0, 180, 0, 565, (0, "#3b3658"), (1, "#1b1834")), shift=1)
    title_inn(p, 412, 216, 0.46, snow=False)
    # The road, wet enough to have the light in it.
    p.shape(
        "M395 214C380 262 560 300 430 362C280 430 -80 440 -260 570H320C420 480 640 420 650 350C660 290 460 262 450 214Z",
        p.linear(0, 214, 0, 560, (0, "#c98a5a"), (0.3, "#6a5570"), (1, "#2e2a4c")),
    )
    for x, y, w in ((505, 330, 50), (330, 420, 90), (60, 506, 130)):
        p.ellipse(x, y, w, w * 0.13, "#a8a4cc", 0.45)
    signpost(p, -360, 370, 210, "#1a1730", "#6a6490")
    # Somebody under an umbrella, in no hurry, with a light under her arm.
    umbrella_lady(p, 215, 470, 1.0)
    rain(p, 420)
    for _ in range(60):
        x, y = p.hand.uniform(-1000, 1000), p.hand.uniform(250, 560)
        if not 130 < x < 300:  # where she walks
            p.line(f"M{number(x - 8)} {number(y)}q8 -4 16 0q-8 4 -16 0Z", "#b8c0ec", 1.4, 0.35)
    dim(p)
    p.save("cards/first-rain")


def umbrella_lady(p, x, y, s):
    """Ottoline, on her way in. She holds one up for company's sake; it is not she who gets wet."""
    with p.group(transform=f"translate({x} {y}) scale({s})"):
        p.ellipse(0, 2, 62, 9, "#0d0a1a", 0.5)
        # The quiver on her back.
        p.line("M26 -118L34 -178q1 -13 10 -11q7 2 4 10", "#c9a05a", 4.5)
        p.line("M34 -116L50 -166", "#8a5a3c", 5)
        p.shape("M44 -176C46 -186 58 -184 58 -175L70 -171L57 -167C54 -162 46 -165 44 -176Z", "#d9a45a")
        p.shape("M18 -122L46 -126L38 -44Q28 -40 20 -46Z", p.linear(18, 0, 46, 0, (0, "#4a3230"), (1, "#8a5a44")))
        # Dress and cape.
        p.shape(
            "M-17 -128C-24 -84 -30 -38 -36 -3Q0 7 36 -4C31 -46 24 -92 17 -130Z",
            p.linear(-36, 0, 36, 0, (0, "#241f4a"), (0.6, "#3d3678"), (1, "#6a5fa8")),
        )
        p.line("M-8 -70C-12 -40 -14 -20 -15 -4M10 -70C13 -40 15 -20 16 -4", "#231d48", 2.5, 0.6)
        p.shape(
            "M-9 -172C-24 -150 -30 -122 -31 -98q6 7 12 0q6 8 12 1q7 8 13 0q7 7 13 -1q6 6 11 -1C29 -124 23 -152 9 -172Z",
            p.linear(-31, 0, 31, 0, (0, "#5a4d9a"), (0.5, "#8f7fc9"), (1, "#b8a8ec")),
        )
        p.line("M-5 -166C-14 -144 -17 -120 -18 -102M1 -166C1 -144 -4 -120 -5 -101M6 -166C13 -144 16 -120 18 -102", "#5a4d9a", 2, 0.6)
        # A long face, and hair put up as high as it goes.
        p.shape("M-5 -186H5V-166Q0 -160 -5 -166Z", "#a8806e")
        p.shape("M-12 -204C-12 -220 12 -220 12 -204C12 -190 6 -178 0 -178C-6 -178 -12 -190 -12 -204Z", "#d0a58e")
        p.shape("M-14 -198C-19 -222 -8 -228 0 -228C10 -228 19 -220 14 -198C12 -210 6 -215 0 -215C-6 -215 -12 -210 -14 -198Z", "#a9a3bb")
        p.ellipse(1, -234, 9, 9.5, "#b9b3c9")
        p.ellipse(-4, -201, 1.5, 2, "#2a2040")
        p.ellipse(5, -201, 1.5, 2, "#2a2040")
        # The arm that holds it, the stick, the cloth.
        p.line("M-38 -106V-318", "#1a1730", 4)
        p.shape("M-26 -138C-36 -126 -46 -118 -46 -108C-46 -98 -34 -98 -28 -106L-16 -116Z", "#5a4d9a")
        p.ellipse(-39, -112, 6, 6.5, "#d0a58e")
        p.shape(
            "M-136 -250C-128 -312 -84 -334 -38 -334C12 -334 56 -312 66 -250C52 -264 36 -264 24 -252C12 -266 -10 -268 -22 -254C-34 -266 -44 -266 -56 -254C-68 -268 -88 -266 -100 -252C-112 -264 -124 -262 -136 -250Z",
            p.linear(-136, 0, 66, 0, (0, "#5f5199"), (0.5, "#8f7fc9"), (1, "#b8a8ec")),
        )
        p.line("M-38 -334C-72 -310 -92 -284 -100 -252M-38 -334C-52 -306 -56 -280 -56 -254M-38 -334C-26 -306 -22 -280 -22 -254M-38 -334C-4 -310 18 -284 24 -252M-38 -334V-346", "#4a3f84", 2.6)
        # The jar that hums.
        p.ellipse(14, -78, 66, 66, p.radial(14, -78, 66, (0, "#f3f4ff", 0.8), (0.3, "#c9ccff", 0.35), (1, "#a8acff", 0)))
        p.shape("M2 -94H28C33 -86 33 -72 28 -64Q15 -60 2 -64C-3 -72 -3 -86 2 -94Z", "#eef0ff")
        p.shape("M0 -86Q15 -78 31 -87L31 -72Q15 -64 0 -72Z", "#c9a0c8")
        p.shape("M20 -132C34 -120 40 -100 37 -84L20 -70L12 -80L24 -94L14 -112Z", "#6a5db0")
        p.ellipse(15, -74, 6, 5.5, "#d0a58e")


def river_news():
    p = Picture(*SIZE, 2, bake=1)
    sky(p, (0, "#1d1c3e"), (0.4, "#5a3a66"), (0.58, "#b5625c"), (0.68, "#f0a868"))
    for x, y, w, fill in ((300, -250, 900, "#8a4a6a"), (700, -150, 700, "#c9705c"), (-500, -140, 800, "#7a4468")):
        p.shape(
            smooth(
                [
                    (x - w / 2, y),
                    (x - w / 5, y - 22),
                    (x + w / 4, y - 16),
                    (x + w / 2, y),
                    (x + w / 5, y + 12),
                    (x - w / 4, y + 10),
                ]
            ),
            fill,
            0.6,
            p.blur(7),
        )
    stars(p, 30, -300)
    ridge(p, 130, 34, "#7a4a6c")
    ridge(p, 176, 24, "#5a3c60", shift=2)
    firs(p, -1000, -180, 226, 120, "#3a2a4c")
    firs(p, 820, 1010, 226, 150, "#3a2a4c")
    ridge(p, 226, 8, p.linear(0, 220, 0, 565, (0, "#4f3a5c"), (1, "#251c38")), shift=1)
    # The bed of the river, with nothing in it but the sky.
    p.shape(
        "M-1010 300C-760 290 -560 330 -420 372C-240 424 40 440 320 500L420 575H-1010Z",
        p.linear(0, 300, 0, 565, (0, "#7a5a68"), (1, "#3f2f4a")),
    )
    p.line("M-1010 300C-760 290 -560 330 -420 372C-240 424 40 440 320 500", "#c98a74", 4, 0.5)
    for x, y, w in ((-760, 372, 150), (-520, 440, 120), (-250, 500, 170), (-800, 510, 110), (40, 530, 90)):
        p.ellipse(x, y, w, w * 0.14, p.linear(0, y - w * 0.14, 0, y + w * 0.14, (0, "#ffb878"), (1, "#8a5a84")), 0.9)
        p.line(f"M{x - w * .5} {y - 2}H{x + w * .2}", "#fff0d0", 2, 0.6)
    for _ in range(46):
        x = p.hand.uniform(-960, 200)
        y = p.hand.uniform(max(330, 400 + x * 0.22), 560)
        size = p.hand.uniform(8, 22)
        p.shape(p.pebble(x, y, size * 1.6, size, 0.1, 0.1), p.hand.choice(["#8a6a78", "#6a5066", "#a07c80"]), 0.8)
    title_inn(p, 420, 322, 0.62, snow=False)
    # The boat is called Maybe. She is tied to the stove.
    p.shape("M30 414C70 470 280 482 352 398C300 412 120 420 30 414Z", "#140e20", 0.5, p.blur(8))
    p.shape(
        "M14 330C60 450 250 470 356 362C330 372 300 374 268 372L40 340Z",
        p.linear(0, 330, 0, 460, (0, "#d9835a"), (0.5, "#a85a44"), (1, "#5a2f38")),
    )
    p.shape("M14 330C90 352 270 380 356 362C300 356 90 326 14 330Z", "#33202c")
    p.line("M14 330C90 352 270 380 356 362", "#ffc890", 5, 0.8)
    p.line("M36 368C100 424 240 432 320 388M66 400C130 440 230 442 290 412", "#6a3438", 3, 0.6)
    p.line("M170 346L250 372", "#c98a5a", 10)
    p.line("M96 340L-20 250", "#c98a5a", 7)
    p.line("M352 364C380 396 400 330 424 318", "#e8c89a", 4.5)
    dim(p)
    p.save("cards/river-news")


def a_bell():
    p = Picture(*SIZE, 3, bake=1)
    sky(p, (0, "#272a4c"), (0.5, "#5a5a80"), (0.8, "#8f8aa8"))
    firs(p, -1000, 1000, 150, 190, "#55547a", 90)
    fog(p, -120, 380, "#a5a2c0", 0.75)
    ridge(p, 190, 10, p.linear(0, 170, 0, 330, (0, "#5f5c82"), (1, "#77729a")))
    # Three lamps along the far bank. The third is lit, and somebody waits.
    for x, lit in ((-420, False), (40, False), (520, True)):
        if lit:
            p.glow(x, -66, 420, "#ffc878", 0.85)
        p.line(f"M{x} 196V-40", "#3a3860" if not lit else "#2a2848", 8)
        p.shape(f"M{x - 20} -44H{x + 20}L{x + 14} -88H{x - 14}Z", "#ffe6a8" if lit else "#6a6890")
        p.shape(f"M{x - 20} -86L{x} -108L{x + 20} -86Z", "#2a2848" if lit else "#3a3860")
    p.line("M590 168H760M604 140H748M606 168V200M744 168V200M600 140V168M752 140V168", "#2a2848", 9)
    # A bell, and a rope that hangs still.
    p.line("M850 204V-90H780", "#2a2848", 11)
    p.line("M826 -88L850 -58", "#2a2848", 7)
    p.shape(
        "M774 -76C774 -86 794 -86 794 -76C806 -70 808 -50 816 -40H752C760 -50 762 -70 774 -76Z",
        p.linear(752, 0, 816, 0, (0, "#ffe0a0"), (1, "#a8743c")),
    )
    p.ellipse(784, -36, 6, 6, "#5a3a2e")
    p.line("M784 -34C786 10 782 60 784 112", "#e8d6b0", 4)
    p.shape("M777 108H791V124H777Z", "#c9a878")
    p.line("M780 124L776 142M784 124V144M788 124L792 141", "#e8d6b0", 2.6)
    # The river bed between us, and our own bank.
    p.shape(
        p.whole().replace("-565", "206").replace("1130", "360"),
        p.linear(0, 206, 0, 565, (0, "#8d88a8"), (0.5, "#6a6688"), (1, "#3f3b60")),
    )
    for _ in range(44):
        y = p.hand.uniform(226, 460)
        size = (y - 190) * 0.12
        p.shape(
            p.pebble(p.hand.uniform(-1000, 980), y, size * 1.9, size * 0.8, 0.1, 0.1),
            p.hand.choice(["#79749a", "#8f8aac", "#615d82"]),
            0.8,
        )
    p.ellipse(520, 236, 190, 12, "#ffd9a0", 0.35, p.blur(6))
    fog(p, 150, 190, "#b0adc8", 0.75)
    fog(p, 300, 190, "#a5a2c0", 0.5)
    p.shape("M-1010 420C-700 396 -420 470 -100 520C200 556 600 540 1010 470V580H-1010Z", "#1f1c3a")
    for x in list(range(-980, -380, 26)) + list(range(760, 1000, 30)):
        base = 440 if x < 0 else 520
        height, lean = p.hand.uniform(90, 210), p.hand.uniform(-24, 30)
        p.line(
            f"M{x} {base + 60}Q{x + lean * .2:.0f} {number(base - height * .4)} {number(x + lean)} {number(base - height)}",
            "#1f1c3a",
            4,
        )
        if p.hand.random() < 0.4:
            p.ellipse(x + lean, base - height, 6, 19, "#2a2038")
    dim(p)
    p.save("cards/a-bell")


def the_well():
    p = Picture(*SIZE, 4, bake=1)
    sky(p, (0, "#0f1430"), (0.5, "#27234e"), (0.8, "#4a3a68"))
    stars(p, 150, 80)
    moon(p, 430, -268, 132)
    ridge(p, 120, 40, "#2f2a54")
    firs(p, -1000, 1010, 190, 150, "#1f1b40", 60)
    ridge(p, 200, 10, p.linear(0, 190, 0, 565, (0, "#4c5482"), (0.5, "#343862"), (1, "#181833")))
    grass(p, 150, 215, "#7f88b4")
    title_inn(p, -816, 286, 0.46, snow=False)
    p.shape("M-640 286L-330 480L-150 480L-520 286Z", "#ffb765", 0.16, p.blur(12))
    # The well, and the committee.
    p.shape("M180 430C380 470 760 460 980 510L940 540C700 520 380 520 170 450Z", "#0d0a1a", 0.5, p.blur(14))
    for x in (262, 598):
        p.shape(p.box_of(x - 11, -70, 22, 330, 2), p.linear(x - 11, 0, x + 11, 0, (0, "#4a3450"), (1, "#7a5f78")))
    p.line("M262 52H598", "#5f4660", 15)
    p.line("M598 52H640V90", "#33233c", 8)
    p.line("M420 54V176", "#d9c8a8", 4)
    p.shape("M392 176H448L440 226H400Z", p.linear(392, 0, 448, 0, (0, "#5a3f50"), (1, "#a08090")))
    p.line("M394 178C396 140 444 140 446 178", "#b8a8c0", 4)
    p.ellipse(430, 250, 210, 42, "#7f7aa8")
    p.ellipse(430, 250, 168, 30, "#06060f")
    p.shape(
        "M220 250C224 300 222 380 234 432Q430 486 626 432C638 380 636 300 640 250C620 302 240 302 220 250Z",
        p.linear(220, 0, 640, 0, (0, "#3a3460"), (0.6, "#6a6494"), (1, "#a8a2d0")),
    )
    for row in range(4):
        for k in range(8):
            x = 236 + k * 50 + row % 2 * 24
            if x > 588:
                continue
            sag = 20 * (1 - ((x + 20 - 430) / 200) ** 2)
            p.shape(
                p.pebble(x, 288 + row * 37 + sag, 45, 32, 0.05),
                mix("#4a4474", "#b8b2dc", max(0, min(1, (x - 236) / 420)) * 0.8),
                0.75,
            )
    p.shape(p.cut([(214, -60), (430, -190), (646, -60), (620, -44), (430, -156), (240, -44)], 3), "#2a2140")
    p.shape(p.cut([(198, -52), (430, -196), (430, -172), (216, -38)], 2), "#57507e")
    p.shape(p.cut([(662, -52), (430, -196), (430, -172), (644, -38)], 2), "#b0aad8")
    for x, y, s, look in ((318, -122, 0.9, 1), (430, -190, 1.15, 0), (545, -120, 0.8, -1)):
        owl(p, x, y, s, look)
    dim(p)
    p.save("cards/the-well")


def owl(p, x, y, s, look):
    with p.group(transform=f"translate({x} {y}) scale({s})"):
        p.shape(
            "M-30 0C-42 -40 -36 -84 -28 -104L-16 -92Q0 -98 16 -92L28 -104C36 -84 42 -40 30 0Q0 8 -30 0Z",
            p.linear(-36, 0, 36, 0, (0, "#2f2444"), (0.6, "#6a5470"), (1, "#c9b4c4")),
        )
        p.shape("M-18 -6C-24 -34 -14 -52 0 -54C14 -52 24 -34 18 -6Q0 2 -18 -6Z", "#9a8494", 0.6)
        for row in range(3):
            p.line(f"M-12 {-38 + row * 11}q6 6 12 0t12 0", "#4a3850", 2.4, 0.8)
        for eye in (-13, 13):
            p.ellipse(eye, -74, 13, 13, "#d9c4b8")
            p.ellipse(eye, -74, 9.5, 9.5, "#ffc94c")
            p.ellipse(eye + look * 3, -73, 5, 5, "#17112a")
        p.shape("M-4 -68H4L0 -57Z", "#e08a3a")


def nobody_leaves():
    p = Picture(*SIZE, 5, bake=1)
    sky(p, (0, "#141a33"), (0.5, "#33294f"), (0.72, "#5a3f66"))
    ridge(p, 60, 40, "#4a3a62")
    firs(p, -1000, 300, 130, 130, "#2c2548", snow="#7a74a4")
    firs(p, 800, 1020, 120, 170, "#2c2548", snow="#7a74a4")
    ridge(p, 140, 12, p.linear(0, 130, 0, 565, (0, "#8a82b8"), (0.4, "#6a629c"), (1, "#2f2a54")))
    title_inn(p, 210, 210, 0.92)
    p.glow(240, 130, 340, "#ffb75c", 0.45)
    p.glow(640, 170, 460, "#ffa94c", 0.35, 0.6)
    # Five ways in. Count them the other way round: none.
    ways = [
        ((-960, 330), (-420, 250), (-60, 270), (196, 224)),
        ((-760, 560), (-320, 470), (120, 380), (204, 226)),
        ((-60, 575), (80, 470), (260, 380), (212, 228)),
        ((620, 575), (660, 430), (330, 330), (222, 226)),
        ((990, 470), (760, 350), (420, 300), (232, 222)),
    ]
    for k, way in enumerate(ways):
        length = math.dist(way[0], way[3])
        steps = int(length / 38)
        for i in range(steps):
            t = 1 - (1 - i / steps) ** 1.25
            (x, y), (nx, ny) = inn.bezier(*way, t), inn.bezier(*way, min(1, t + 0.01))
            size = 0.35 + (y - 215) / 330
            angle = math.atan2(ny - y, nx - x)
            side = 9 * size * (1 if i % 2 else -1)
            x, y = x - math.sin(angle) * side, y + math.cos(angle) * side * 0.6
            turn = math.degrees(math.atan2(math.sin(angle) * 0.7, math.cos(angle)))
            p.add(
                f'<ellipse cx="{number(x)}" cy="{number(y)}" rx="{number(9 * size)}" ry="{number(4.6 * size)}" fill="#3a3364" opacity=".85" transform="rotate({number(turn)} {number(x)} {number(y)})"/>'
            )
    signpost(p, -560, 330, 230, "#1f1838", "#a8a0d8")
    fir(p, 930, 520, 420, "#1a1632", "#6a649a")
    snowfall(p, 190)
    dim(p)
    p.save("cards/nobody-leaves")


def the_morning():
    p = Picture(*SIZE, 6, bake=1)
    light = Room("#8a80a4", Light(420, -120, 1200, "#ffe0b8", 0.95), Light(420, -60, 560, "#fff3d6", 0.9))
    window = "translate(-560 20) scale(2)"
    with p.group(transform=window):
        inn.wall(p)
        inn.window_casing(p)
    # The kitchen table. Somebody was up late.
    outline = breakfast.table_top(p, -1300, 1200, 0.95, 2.2, "#b8805c")
    p.light(light)
    with p.group(transform=window):
        x, y, width, height = inn.WINDOW
        with p.group(clip=p.clip(f"M{x} {y}h{width}v{height}h{-width}Z")):
            placed(p, "inn/window-morning")
        placed(p, "inn/window-frame")
    p.glow(420, -100, 1000, "#ffe0c0", 0.42)
    breakfast.snow_light(p, outline, *((x - 40, y + 8, *rest) for x, y, *rest in breakfast.PANES))
    # A candle that has finished, a loaf that has not, one cup, and the butter.
    candle(p, -330, 330, 34, 40)
    p.line("M-330 276C-346 242 -312 220 -328 184C-340 152 -310 136 -320 100", "#f3e8f0", 5, 0.4, p.blur(3))
    breakfast.bread(p, -620, 400, 1.3)
    breakfast.cup(p, -110, 410, 84, "#c0c8dc")
    breakfast.butter(p, 170, 420, 1.2)
    with p.group(transform="translate(560 372) scale(1.5)"):
        placed(p, "guests/cat-asleep")
    # Snow in the chimney comes down as water.
    for y, size in ((-500, 1), (40, 1.2), (290, 1.3)):
        p.shape(f"M172 {y}q{7 * size} {14 * size} 0 {20 * size}q{-7 * size} {-6 * size} 0 {-20 * size}Z", "#eaf0ff", 0.9)
    p.shape(p.whole(), p.radial(-900, -500, 1150, (0, "#2a1c3a", 0.72), (0.6, "#2a1c3a", 0.35), (1, "#2a1c3a", 0)))
    dim(p)
    p.save("cards/the-morning")


def cats_inn():
    """From under the counter. Whoever looks has paws."""
    p = Picture(*SIZE, 7, bake=1)
    with p.group(transform=TAPROOM_FROM_BELOW):
        inn.wall(p)
        inn.floor(p)
        inn.door(p, wet=False)
        inn.hearth(p)
        inn.stove(p)
    for x in (410, 476):
        slipper(p, x, 366)
    p.light(
        Room(
            "#3d3260",
            Light(-270, 260, 1400, "#ffa860", 1),
            Light(-270, 300, 620, "#ffe0a0", 0.8),
            Light(470, 20, 520, "#9a8cff", 0.35),
        )
    )
    with p.group(transform=TAPROOM_FROM_BELOW):
        for name, x, y in (("fire-back", 0, -12), ("logs", 0, -6), ("fire-middle", 5, -6), ("fire-front", -5, -2)):
            with p.group(transform=f"translate(-739 152) scale(0.41 0.36) translate({x} {y})"):
                placed(p, f"inn/{name}")
        placed(p, "inn/furniture")
    p.glow(-265, 260, 900, "#ff9a48", 0.5)
    # Milk.
    p.ellipse(-252, 486, 226, 40, "#1a0f1c", 0.5, p.blur(9))
    p.ellipse(-260, 466, 206, 42, p.linear(-460, 0, -60, 0, (0, "#8a84a8"), (1, "#f0e4e0")))
    p.ellipse(-260, 456, 194, 36, p.linear(-450, 0, -70, 0, (0, "#6a6488"), (1, "#c4b4b8")))
    p.ellipse(-260, 461, 168, 28, "#fffaf0")
    p.line("M-384 458Q-310 442 -220 444", "#ffffff", 5, 0.9)
    p.line("M-398 480Q-260 512 -122 480", "#4a6fa0", 4.5, 0.7)
    # The counter above, and what holds it up.
    wood = p.linear(0, -565, 0, -486, (0, "#120b16"), (1, "#2a1822"))
    p.shape("M-1010 -575H1010V-490Q0 -474 -1010 -490Z", wood)
    p.line("M-1010 -490Q0 -474 1010 -490", "#c98a5a", 5, 0.5)
    p.shape("M-1010 -575H-930L-906 575H-1010Z", "#1d1220")
    p.line("M-930 -486L-906 575", "#c98a5a", 4, 0.45)
    p.shape("M1010 -575H934L914 575H1010Z", "#1d1220")
    # One's own paws.
    for x, lean in ((-610, -8), (-470, 6)):
        with p.group(transform=f"translate({x} 572) rotate({lean})"):
            p.shape(
                "M-52 40C-58 -22 -52 -66 -34 -80C-12 -92 16 -92 34 -80C52 -66 58 -22 52 40Z",
                p.linear(0, -90, 0, 40, (0, "#3a2c52"), (1, "#150f26")),
            )
            p.line("M-14 -84C-18 -72 -18 -66 -14 -58M14 -84C18 -72 18 -66 14 -58", "#0f0a1c", 4.5)
            p.line("M-36 -70C-22 -84 18 -86 36 -70", "#d98f62", 4, 0.6)
    dim(p)
    p.save("cards/cats-inn")


TAPROOM_FROM_BELOW = "translate(1139 40) scale(1.9)"


def slipper(p, x, y):
    """From behind: its toe points at the door."""
    p.ellipse(x + 10, y - 8, 38, 12, "#1a0f1c", 0.6, p.blur(5))
    with p.group(transform=f"translate({x} {y})"):
        p.shape("M-24 -8C-28 -40 -24 -74 0 -76C24 -74 28 -40 24 -8C20 8 -20 8 -24 -8Z", "#5a4450")
        p.shape("M-20 -12C-23 -38 -20 -60 0 -62C20 -60 23 -38 20 -12C16 2 -16 2 -20 -12Z", "#c9a898")
        p.shape("M-25 -38C-26 -66 -18 -84 0 -86C18 -84 26 -66 25 -38Q0 -58 -25 -38Z", "#86a4c4")
        p.shape("M-25 -38C-26 -66 -18 -84 0 -86C-8 -78 -14 -62 -14 -45Q-20 -43 -25 -38Z", "#d4e2ee")
        p.line("M-25 -38Q0 -58 25 -38", "#f0d8b8", 6)


def dark_house():
    p = Picture(*SIZE, 8, bake=1)
    sky(p, (0, "#10132a"), (0.5, "#262348"), (0.78, "#4a3a62"))
    stars(p, 110, 40)
    moon(p, -480, -330, 54)
    ridge(p, 10, 90, "#37305a", 520)
    p.shape("M-1010 40L-700 -190L-560 -90L-380 -240L-120 30L80 -110L330 60H1010V300H-1010Z", "#2f2a52")
    p.shape(
        "M-700 -190L-560 -90L-600 -80L-640 -110L-680 -96L-740 -158ZM-380 -240L-230 -82L-290 -110L-330 -70L-390 -120L-450 -180ZM80 -110L180 -48L120 -60L70 -30L20 -74Z",
        "#8f88bc",
        0.6,
    )
    firs(p, -1000, 1010, 150, 130, "#1d1a3a", 62)
    ridge(p, 150, 20, p.linear(0, 140, 0, 565, (0, "#454870"), (0.5, "#2f3054"), (1, "#141327")))
    grass(p, 170, 175, "#6a6a94")
    title_inn(p, 300, 192, 0.4, snow=False, lights=False)
    p.shape(
        "M310 192C300 236 480 260 330 310C140 372 -220 392 -420 575H120C240 460 560 380 540 300C530 240 350 236 340 192Z",
        p.linear(0, 190, 0, 565, (0, "#77708f"), (1, "#2a2744")),
        0.8,
    )
    signpost(p, -250, 326, 200, "#14112a", "#6a64a0")
    for x in (-900, -810, 820, 940):
        fir(p, x, 575, p.hand.uniform(380, 520), "#100e22")
    dim(p)
    p.save("prologue/road")


def leaf():
    """Comes over the road while nobody does."""
    p = Picture(-12, -12, 24, 24, 12, bake=2)
    p.shape("M-10 6C-8 -6 2 -10 10 -8C10 0 4 9 -10 6Z", p.linear(-10, 0, 10, 0, (0, "#8a5a4c"), (1, "#c98a5a")))
    p.line("M-11 7L7 -6", "#5a3a3c", 1.2, 0.7)
    p.save("prologue/leaf")


def desk(p, seed_y=0):
    p.shape(p.whole(), "#a8704e")
    y = -565
    for k in range(7):
        height = 120 + k * 16
        p.shape(p.box_of(-1010, y, 2020, height, 2), p.hand.choice(["#a8704e", "#b57a52", "#9c6446"]))
        for _ in range(7):
            gx, gy = p.hand.uniform(-1000, 700), p.hand.uniform(y + 10, y + height - 10)
            p.line(
                f"M{number(gx)} {number(gy)}q90 {number(p.hand.uniform(-8, 8))} {number(p.hand.uniform(180, 300))} {number(p.hand.uniform(-3, 3))}",
                "#6a3c34",
                2.2,
                0.45,
            )
        p.line(f"M-1010 {y}Q0 {number(y + 3)} 1010 {y}", "#54302e", 4, 0.7)
        y += height


def sheet(p, points, fold=None):
    soft = p.blur(10)
    p.shape(p.cut([(x + 14, y + 18) for x, y in points], 3), "#1a0f1c", 0.55, soft)
    left, right = min(x for x, _ in points), max(x for x, _ in points)
    p.shape(p.cut(points, 4), p.linear(left, 0, right, 0, (0, "#f6e9ca"), (0.5, "#efe0bd"), (1, "#d9c096")))


def script(p, x, y, width, lines, step=44, ink="#3a2838"):
    """Handwriting one is not meant to read."""
    for k in range(lines):
        at, path = x, ""
        end = x + width * (1 if k < lines - 1 else 0.55)
        while at < end:
            letters = p.hand.randint(2, 9)
            path += f"M{number(at)} {number(y + k * step)}"
            for _ in range(letters):
                path += p.hand.choice(
                    [
                        "c2 -11 8 -11 7 -1",
                        "c3 -12 9 -9 7 0",
                        "c1 -9 10 -9 8 0",
                        "c6 -24 12 -26 6 -2",
                        "c-1 -10 9 -12 8 -2c-1 4 1 4 3 2",
                        "c4 -10 6 16 -2 16c-2 -6 5 -14 10 -16",
                    ]
                )
            at += letters * 8.5 + 20
        p.line(path, ink, 2.5, 0.8)


CANDLE = Room("#6a4f62", Light(470, -230, 1350, "#ffd090", 1), Light(470, -230, 620, "#fff0c8", 0.9))


def burning_candle(p, x, y):
    candle(p, x, y, 64, 150)
    p.shape(
        f"M{x} {y - 236}C{x + 12} {y - 204} {x + 28} {y - 186} {x + 26} {y - 164}C{x + 24} {y - 148} {x + 10} {y - 144} {x} {y - 144}C{x - 12} {y - 144} {x - 25} {y - 150} {x - 26} {y - 166}C{x - 26} {y - 188} {x - 8} {y - 200} {x} {y - 236}Z",
        p.radial(x, y - 166, 72, (0, "#fffdf2"), (0.4, "#ffe49a"), (1, "#ff9a3c")),
    )
    p.glow(x, y - 170, 460, "#ffc46a", 0.6)


def letter():
    p = Picture(*SIZE, 9, bake=1)
    desk(p)
    sheet(p, [(-720, -330), (-60, -400), (10, 60), (-660, 130)])
    with p.group(transform="rotate(-6 -380 -100)"):
        script(p, -660, -250, 540, 6)
    # The envelope it came in, and a seal with a cat's paw.
    sheet(p, [(60, -56), (640, -16), (600, 324), (30, 274)])
    p.line("M62 -52L340 154L638 -12", "#b09470", 5, 0.8)
    p.ellipse(336, 150, 46, 43, "#a83a3a")
    p.ellipse(332, 145, 36, 33, "#c9524a")
    for dx, dy, r in ((0, 8, 12), (-15, -6, 6), (-5, -14, 6), (7, -14, 6), (16, -4, 6)):
        p.ellipse(332 + dx, 145 + dy, r, r * 0.9, "#8a2c30")
    p.light(CANDLE)
    burning_candle(p, 470, -130)
    dim(p)
    p.save("prologue/letter")


def key():
    p = Picture(*SIZE, 10, bake=1)
    desk(p)
    # Half a recipe. The tear goes through the middle of a word.
    torn = (
        [(-520, -380), (220, -330)]
        + [(250 + (34 if k % 2 else -30) + p.hand.uniform(-12, 12), -290 + k * 46) for k in range(11)]
        + [(180, 236), (-560, 170)]
    )
    sheet(p, torn)
    with p.group(transform="rotate(4 -150 -80)"):
        p.line(
            "M-440 -270C-470 -330 -380 -346 -376 -294C-374 -250 -430 -240 -440 -270M-396 -272L-356 -244M-340 -300V-268Q-330 -250 -312 -268V-300V-256M-286 -276a17 17 0 1 0 1 0M-224 -256a17 17 0 1 1 0 -20V-330V-256M-168 -256a17 17 0 1 1 0 -20V-330V-256M-142 -330V-256M-118 -272H-90C-92 -296 -118 -294 -118 -272C-116 -252 -98 -250 -88 -262",
            "#3a2838",
            5,
        )
        p.line("M-440 -226H60", "#a8524e", 3, 0.7)
        script(p, -440, -170, 620, 6, 48)
    with p.group(transform="translate(96 192) rotate(-14)"):
        p.shape(
            "M-290 0C-290 -70 -236 -104 -180 -100C-130 -96 -104 -60 -98 -22H360V22H338V92H300V60H276V104H234V22H-98C-104 60 -130 96 -180 100C-236 104 -290 70 -290 0Z",
            "#1a0f1c",
            0.5,
            p.blur(8),
        )
    with p.group(transform="translate(110 170) rotate(-14)"):
        brass = p.linear(0, -70, 0, 80, (0, "#ffe6a0"), (0.4, "#d9a04a"), (1, "#7a4f2e"))
        p.add(
            f'<path fill="{brass}" fill-rule="evenodd" d="M-290 0C-290 -70 -236 -104 -180 -100C-130 -96 -104 -60 -98 -22H360V22H338V92H300V60H276V104H234V22H-98C-104 60 -130 96 -180 100C-236 104 -290 70 -290 0ZM-248 0C-248 40 -222 62 -188 60C-156 58 -140 34 -140 0C-140 -34 -156 -58 -188 -60C-222 -62 -248 -40 -248 0Z"/>'
        )
        p.line("M-276 -30C-262 -72 -222 -88 -180 -86M-92 -14H352", "#fff8dc", 6, 0.8)
        p.line("M-74 -24V24M-54 -24V24", "#7a4f2e", 6)
    p.light(CANDLE)
    burning_candle(p, 560, -110)
    dim(p)
    p.save("prologue/key")


def somebody_knocks():
    p = Picture(*SIZE, 11, bake=1)
    with p.group(transform="translate(1180 -50) scale(2.5)"):
        inn.wall(p)
        inn.floor(p)
        inn.door(p, wet=False)
    # Light under the door, and two feet in it.
    p.light(Room("#3a3058", Light(-560, 60, 1000, "#ffc078", 0.95), Light(300, 200, 640, "#ffa860", 0.6)))
    p.shape("M84 258H516L520 268H80Z", "#ffe0a0", 0.95)
    p.shape("M180 256H236V270H180ZM330 256H386V270H330Z", "#1a0f1c")
    p.shape("M84 266H516L700 450H-100Z", p.linear(0, 266, 0, 430, (0, "#ffce73", 0.4), (1, "#ffce73", 0)))
    # The lantern you have just lit.
    p.glow(-560, 40, 760, "#ffc46a", 0.75)
    with p.group(transform="translate(-560 -260) scale(3.1)"):
        inn.lantern_shape(p)
    p.line("M-560 -580V-270", "#2a1722", 12)
    dim(p)
    p.save("prologue/evening")


if __name__ == "__main__":
    for paint in (
        first_rain,
        river_news,
        a_bell,
        the_well,
        nobody_leaves,
        the_morning,
        cats_inn,
        dark_house,
        leaf,
        letter,
        key,
        somebody_knocks,
    ):
        paint()
