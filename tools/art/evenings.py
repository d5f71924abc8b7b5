#!/usr/bin/env python3
"""Paints the picture before each evening (content/art/cards) and the prologue (content/art/prologue).

All leave the upper left calm for the card's words; the prologue speaks below.
"""
import math

import inn
from outdoors import cottage, fir, firs, fog, moon, rain, ridge, signpost, sky, snowfall, stars, title_inn
from paint import Light, Picture, Room, mix, number, smooth
from things import candle, mug

SIZE = (-1000, -565, 2000, 1130)


def dim(p):
    """Quiet corners, and calm behind the words."""
    p.shape(
        p.whole(), p.radial(120, 60, 1250, (0, "#0d0a1a", 0), (0.55, "#0d0a1a", 0), (1, "#0d0a1a", 0.7), squash=0.7)
    )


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
    cottage(p, 470, 214, 250, snow=False)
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
        p.line(f"M{number(x - 5)} {number(y - 4)}l4 4l5 -6", "#b8c0ec", 1.5, 0.4)
    dim(p)
    p.save("cards/first-rain")


def umbrella_lady(p, x, y, s):
    with p.group(transform=f"translate({x} {y}) scale({s})"):
        p.ellipse(0, 2, 60, 8, "#0d0a1a", 0.5)
        for k, lean in enumerate((-10, -2, 6)):
            p.line(
                f"M{-14 + k * 4} -96L{-26 + lean} -186q-2 -12 8 -12q8 0 7 9", ["#c9a05a", "#8f7fc9", "#b56a5a"][k], 4
            )
        p.shape(
            "M-16 -150C-28 -100 -34 -40 -36 -4Q0 6 34 -4C30 -50 24 -110 12 -152Z",
            p.linear(-36, 0, 34, 0, (0, "#2a2244"), (0.6, "#4a3f74"), (1, "#8f7fc9")),
        )
        p.ellipse(0, -166, 15, 18, "#5a4a66")
        p.shape("M-17 -168C-18 -194 16 -196 18 -170C8 -178 -6 -178 -17 -168Z", "#2a2244")
        p.line("M18 -120L46 -100L44 -250", "#2a2244", 8)
        p.line("M45 -96L45 -300", "#1a1730", 4)
        p.shape(
            "M-62 -236C-54 -302 0 -330 46 -330C96 -330 146 -300 154 -236C140 -250 122 -250 110 -238C96 -252 74 -252 62 -238C50 -252 30 -252 16 -238C4 -250 -16 -250 -28 -238C-40 -250 -52 -248 -62 -236Z",
            p.linear(-60, -320, 150, -230, (0, "#6a5ca8"), (0.5, "#8f7fc9"), (1, "#b8a8ec")),
        )
        p.line("M46 -330C20 -300 14 -270 16 -240M46 -330C72 -300 64 -270 62 -240M46 -330V-342", "#4a3f84", 3)
        # The jar that hums.
        p.ellipse(
            10, -92, 60, 60, p.radial(10, -92, 60, (0, "#f3f4ff", 0.85), (0.3, "#c9ccff", 0.4), (1, "#a8acff", 0))
        )
        p.shape("M-4 -106H24V-78Q10 -70 -4 -78Z", "#f3f4ff")
        p.line("M-18 -116L12 -84L26 -86", "#3a3160", 9)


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
    cottage(p, 520, 330, 420, snow=False)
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
    # She holds her hands as if there were a rope in them. There is.
    p.line("M850 204V-90H780", "#2a2848", 11)
    p.line("M826 -88L850 -58", "#2a2848", 7)
    p.shape(
        "M774 -76C774 -86 794 -86 794 -76C806 -70 808 -50 816 -40H752C760 -50 762 -70 774 -76Z",
        p.linear(752, 0, 816, 0, (0, "#ffe0a0"), (1, "#a8743c")),
    )
    p.ellipse(784, -36, 6, 6, "#5a3a2e")
    p.line("M784 -34Q780 40 716 88", "#e8d6b0", 3.5)
    p.shape(
        "M664 200C664 150 668 100 680 84H708C720 100 724 150 726 200Z",
        p.linear(664, 0, 726, 0, (0, "#8fb8c9"), (1, "#3a4a74")),
    )
    p.ellipse(693, 64, 15, 17, "#c99a84")
    p.shape(
        "M670 74C680 92 708 92 718 74C726 88 722 104 694 104C666 104 664 88 670 74ZM672 92L656 150L672 154L684 100Z",
        "#6fb3c9",
    )
    p.shape("M676 62C674 40 710 38 711 62C700 54 688 54 676 62Z", "#3a3056")
    p.line("M706 104L720 90", "#5a8aa8", 8)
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
    ridge(p, 200, 10, p.linear(0, 190, 0, 565, (0, "#6f68a4"), (0.5, "#4a4580"), (1, "#201c40")))
    cottage(p, -760, 258, 420, snow=True)
    p.shape("M-560 258L-250 470L-80 470L-500 258Z", "#ffb765", 0.16, p.blur(12))
    # The well, and the committee.
    p.shape("M180 430C380 470 760 460 980 510L940 540C700 520 380 520 170 450Z", "#0d0a1a", 0.5, p.blur(14))
    for x in (262, 598):
        p.shape(p.box_of(x - 11, -70, 22, 330, 2), p.linear(x - 11, 0, x + 11, 0, (0, "#4a3450"), (1, "#7a5f78")))
    p.line("M262 52H598", "#5f4660", 15)
    p.line("M598 52H640V90", "#33233c", 8)
    p.line("M420 54V176", "#d9c8a8", 4)
    p.shape("M392 176H448L440 226H400Z", p.linear(392, 0, 448, 0, (0, "#5a3f50"), (1, "#a08090")))
    p.line("M394 178C396 140 444 140 446 178", "#b8a8c0", 4)
    p.ellipse(430, 250, 210, 42, "#8f88b8")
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
    p.shape(p.whole(), "#b08c84")
    for x in range(-1000, 1010, 74):
        p.line(f"M{x} -560V250", "#8a6468", 2.5, 0.35)
    # The window, and what the sun has sent ahead.
    p.shape(p.box_of(120, -450, 620, 530, 3), "#8a5c4c")
    p.shape(
        p.box_of(150, -420, 560, 470, 1), p.linear(0, -420, 0, 50, (0, "#9fb0d8"), (0.45, "#f0c4b0"), (0.72, "#ffe9b8"))
    )
    p.ellipse(520, -110, 60, 60, "#fff6d8")
    p.shape("M150 -70C240 -130 330 -110 420 -84C520 -120 640 -100 710 -70V52H150Z", "#c0aac8")
    p.shape("M150 -16C260 -50 420 -30 540 -24C620 -40 680 -30 710 -20V52H150Z", "#f3e8f0")
    for x, s in ((196, 90), (240, 64), (640, 100), (686, 74), (600, 60)):
        fir(p, x, -8, s, "#8a7aa4", "#ffffff")
    for x in (336, 524):
        p.shape(p.box_of(x - 6, -420, 12, 472, 1), "#96624e")
    p.shape(p.box_of(150, -186, 560, 12, 1), "#96624e")
    for col in range(3):
        p.shape(f"M{152 + col * 187} -188q50 -26 90 -14t86 -6v20H{152 + col * 187}Z", "#ffffff", 0.7)
        p.shape(f"M{152 + col * 187} 50q50 -34 90 -18t86 -10v28H{152 + col * 187}Z", "#ffffff", 0.8)
    p.shape(p.box_of(96, 50, 670, 30, 3), "#a8705a")
    # The kitchen table. Somebody was up late.
    p.shape(p.box_of(-1010, 236, 2020, 340, 2), "#b8805c")
    for y in (268, 318, 388, 480):
        p.line(f"M-1010 {y}Q0 {y + 4} 1010 {y}", "#7a4c40", 3, 0.6)
    p.line("M-1010 238Q0 234 1010 238", "#ffe0b0", 5, 0.9)
    p.light(light)
    for k in range(3):
        x = 170 + k * 188
        p.shape(f"M{x} 240H{x + 150}L{x - 120} 575H{x - 330}Z", "#fff0cc", 0.2, p.blur(9))
    for x, y, w in ((-520, 414, 300), (-210, 350, 200), (80, 430, 260), (520, 392, 420)):
        p.ellipse(x - 30, y, w / 2, w * 0.07, "#3a2238", 0.35, p.blur(7))
    # A candle that has finished, a loaf that has not, a kettle, one cup.
    candle(p, -210, 350, 34, 40)
    p.line("M-210 296C-226 262 -192 240 -208 204C-220 172 -190 156 -200 120", "#f3e8f0", 5, 0.4, p.blur(3))
    p.shape(
        "M-660 404C-676 336 -610 300 -510 298C-420 300 -370 340 -384 404Q-520 424 -660 404Z",
        p.linear(0, 298, 0, 410, (0, "#f0c080"), (0.5, "#c98a50"), (1, "#7a4838")),
    )
    for x in (-590, -528, -466):
        p.shape(smooth([(x, 316), (x + 22, 320), (x + 46, 358), (x + 40, 366), (x + 14, 350), (x - 4, 328)]), "#ffe6b4")
    sleeping_cat(p, 520, 392, 1.5)
    mug(p, 80, 430, 84, 88, "#c0c8dc")
    p.ellipse(80, 344, 40, 8, "#5a3a34")
    p.line("M66 326C50 292 84 276 70 240M96 326C112 296 84 270 98 244", "#fffdf2", 7, 0.45, p.blur(4))
    # Snow in the chimney drips on the table.
    for x, y, s in ((330, -500, 1), (330, 130, 1.2)):
        p.shape(f"M{x} {y}q{7 * s} {14 * s} 0 {20 * s}q{-7 * s} {-6 * s} 0 {-20 * s}Z", "#eaf0ff", 0.9)
    p.ellipse(330, 300, 46, 7, "#e0e6ff", 0.6)
    p.shape(p.whole(), p.radial(-900, -500, 1150, (0, "#2a1c3a", 0.72), (0.6, "#2a1c3a", 0.35), (1, "#2a1c3a", 0)))
    dim(p)
    p.save("cards/the-morning")


def sleeping_cat(p, x, y, s):
    with p.group(transform=f"translate({x} {y}) scale({s})"):
        p.shape(
            "M-112 0C-130 -40 -96 -82 -20 -84C60 -86 112 -52 108 -16C106 6 60 8 0 8C-60 8 -104 12 -112 0Z",
            p.linear(0, -84, 0, 8, (0, "#4a3a5c"), (1, "#1b1430")),
        )
        p.shape("M-96 -46C-70 -80 10 -90 64 -66C20 -74 -50 -74 -96 -46Z", "#e0a880", 0.8)
        p.line("M104 -8C80 16 0 16 -54 2", "#2a2040", 20)
        p.shape(
            "M-116 -6C-122 -24 -118 -50 -110 -62L-92 -46Q-78 -50 -64 -46L-48 -58C-40 -42 -40 -18 -50 -4C-66 10 -104 10 -116 -6Z",
            "#241a3a",
        )
        p.line("M-104 -22q8 6 15 0M-74 -22q8 6 15 0", "#b08a94", 2.6)
        p.shape("M-86 -14H-78L-82 -9Z", "#b06a64")


def cats_inn():
    """Under the counter. Whoever looks has paws."""
    p = Picture(*SIZE, 7, bake=1)
    p.shape(p.whole(), "#b98a78")
    p.shape(p.box_of(-1010, -100, 2020, 260, 0), "#8a5a48")
    for x in range(-1000, 1010, 92):
        p.line(f"M{x} -96V160", "#5a3434", 3, 0.6)
    p.shape(p.box_of(360, -420, 380, 290, 2), "#7a4c3c")
    p.shape(p.box_of(382, -400, 336, 250, 1), p.linear(0, -400, 0, -150, (0, "#3a4484"), (1, "#7a78c0")))
    p.shape(p.box_of(-1010, 150, 2020, 430, 0), "#a86c4a")
    for k in range(-9, 13):
        x = 200 + k * 260
        p.line(f"M{200 + k * 70} 150L{x} 575", "#6a3c34", 3, 0.7)
    # Slippers, far larger than one thinks.
    for x, y, s in ((110, 300, 1.0), (330, 316, 1.08)):
        slipper(p, x, y, s)
    p.light(
        Room(
            "#453a66",
            Light(250, 240, 900, "#ffc078", 0.95, 0.7),
            Light(-700, 0, 600, "#ff9a5c", 0.5),
            Light(550, -280, 480, "#8f9cff", 0.8),
        )
    )
    for _ in range(26):
        p.ellipse(p.hand.uniform(390, 710), p.hand.uniform(-392, -160), 4, 4, "#f2eeff", 0.9)
    p.line("M550 -400V-150M382 -276H718", "#4a2c34", 11)
    p.glow(250, 330, 640, "#ffb765", 0.28, 0.5)
    # Milk.
    p.ellipse(-262, 452, 250, 50, "#1a0f1c", 0.5, p.blur(9))
    p.ellipse(-270, 430, 236, 54, p.linear(-500, 0, -40, 0, (0, "#7a84b0"), (1, "#e8e0ea")))
    p.ellipse(-270, 418, 222, 46, p.linear(-490, 0, -50, 0, (0, "#5f6894"), (1, "#b8b4cc")))
    p.ellipse(-270, 424, 190, 36, "#fffaf0")
    p.line("M-410 420Q-330 400 -230 402", "#ffffff", 6, 0.9)
    p.line("M-430 448Q-270 486 -110 448", "#4a6fa0", 5, 0.7)
    # The counter above, and bottles hanging their shadows down.
    p.shape("M-1010 -575H1010V-470Q0 -452 -1010 -470Z", "#1d1220")
    p.line("M-1010 -470Q0 -452 1010 -470", "#c98a5a", 5, 0.5)
    p.shape("M-1010 -575H-860L-830 575H-1010Z", "#1d1220")
    p.line("M-860 -470L-830 575", "#a86a48", 4, 0.4)
    p.shape("M1010 -575H900L880 575H1010Z", "#1d1220")
    # One's own paws.
    for x, lean in ((-610, -8), (-450, 6)):
        with p.group(transform=f"translate({x} 560) rotate({lean})"):
            p.shape(
                "M-60 40C-66 -30 -58 -84 -36 -96C-12 -108 16 -108 36 -96C58 -84 66 -30 60 40Z",
                p.linear(0, -100, 0, 40, (0, "#3a2c52"), (1, "#150f26")),
            )
            p.line("M-16 -98C-20 -86 -20 -78 -16 -70M16 -98C20 -86 20 -78 16 -70", "#0f0a1c", 5)
            p.line("M-40 -84C-24 -100 20 -102 40 -84", "#d98f62", 4, 0.6)
    dim(p)
    p.save("cards/cats-inn")


def slipper(p, x, y, s):
    with p.group(transform=f"translate({x} {y}) scale({s})"):
        p.ellipse(4, 24, 122, 18, "#1a0f1c", 0.45)
        p.shape("M-104 8C-100 -10 -60 -14 0 -12L108 2Q112 22 92 26H-88Q-106 24 -104 8Z", "#6a5460")
        p.ellipse(-50, 2, 48, 12, "#c9b0a0")
        p.shape(
            "M-20 12C-26 -30 -2 -56 40 -54C86 -50 114 -24 108 10Q40 26 -20 12Z",
            p.linear(0, -56, 0, 16, (0, "#9ab4cc"), (1, "#5a7898")),
        )
        p.line("M-20 10C-26 -28 -4 -52 36 -54", "#e8d0b0", 9)
        p.line("M60 -44C84 -36 98 -20 100 -4", "#dce8f4", 4.5, 0.6)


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
    ridge(p, 150, 20, p.linear(0, 140, 0, 565, (0, "#5a5488"), (0.5, "#3d386a"), (1, "#17142e")))
    cottage(p, 330, 190, 210, lights=False)
    p.shape(
        "M310 192C300 236 480 260 330 310C140 372 -220 392 -420 575H120C240 460 560 380 540 300C530 240 350 236 340 192Z",
        p.linear(0, 190, 0, 565, (0, "#8a82b4"), (1, "#2f2a54")),
        0.8,
    )
    signpost(p, -250, 380, 220, "#14112a", "#6a64a0")
    for x in (-900, -810, 820, 940):
        fir(p, x, 575, p.hand.uniform(380, 520), "#100e22")
    dim(p)
    p.save("prologue/road")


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
    sheet(p, [(60, 20), (640, 60), (600, 400), (30, 350)])
    p.line("M62 24L340 230L638 64", "#b09470", 5, 0.8)
    p.ellipse(336, 226, 46, 43, "#a83a3a")
    p.ellipse(332, 221, 36, 33, "#c9524a")
    for dx, dy, r in ((0, 8, 12), (-15, -6, 6), (-5, -14, 6), (7, -14, 6), (16, -4, 6)):
        p.ellipse(332 + dx, 221 + dy, r, r * 0.9, "#8a2c30")
    p.light(CANDLE)
    burning_candle(p, 470, -90)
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
    with p.group(transform="translate(1180 128) scale(2.5)"):
        inn.wall(p)
        inn.floor(p)
        inn.door(p)
    # Light under the door, and two feet in it.
    p.light(Room("#3a3058", Light(-560, 60, 1000, "#ffc078", 0.95), Light(300, 200, 640, "#ffa860", 0.6)))
    p.shape("M84 436H516L520 446H80Z", "#ffe0a0", 0.95)
    p.shape("M180 434H236V448H180ZM330 434H386V448H330Z", "#1a0f1c")
    p.shape("M84 444H516L640 575H-40Z", p.linear(0, 444, 0, 570, (0, "#ffce73", 0.4), (1, "#ffce73", 0)))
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
        letter,
        key,
        somebody_knocks,
    ):
        paint()
