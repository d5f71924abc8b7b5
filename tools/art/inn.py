#!/usr/bin/env python3
"""Paints the taproom into content/art/inn."""
import math

from paint import Light, Picture, Room, number, smooth
from things import GLASS, books, bottle, candle, herbs, jar, mug, plate

# One-point perspective: things shrink towards EYE; scale 1 is where the guests sit.
EYE = (70, -120)
FLOOR, CEILING = 780, -541  # below and above the eye, where the guests sit
BACK = 0.314  # scale at the back wall
WALL_TOP, WALL_FOOT = EYE[1] + CEILING * BACK, EYE[1] + FLOOR * BACK

LIGHT = Room(
    "#4d4070",
    Light(-740, 90, 1250, "#ffa45c", 0.95),
    Light(-740, 120, 480, "#ffdc9a", 0.9),
    Light(-110, -240, 640, "#ffb968", 0.75, 0.8),
    Light(715, -240, 620, "#ffb968", 0.7, 0.8),
    Light(1110, -240, 420, "#ffb766", 0.6),
    Light(470, -10, 380, "#ffc278", 0.55),
    Light(490, -90, 300, "#7f8cff", 0.35),
)


def at(x, y, scale):
    return EYE[0] + x * scale, EYE[1] + y * scale


def receding(x, y, near, far=BACK):
    return at(x, y, near) + at(x, y, far)


def ceiling(p):
    p.shape(p.box_of(-1140, -570, 2460, 300), p.linear(0, -560, 0, WALL_TOP, (0, "#5a3a36"), (1, "#7d5144")))
    # Joists run away from us; the beam that carries them runs across.
    for i in range(-13, 15):
        x = i * 330 + 150
        near, far = 0.86, BACK
        a, b = at(x - 52, CEILING + 48, near), at(x + 52, CEILING + 48, near)
        c, d = at(x + 52, CEILING + 48, far), at(x - 52, CEILING + 48, far)
        lit = 1 if x < 0 else -1
        e, f = at(x + lit * 52, CEILING, near), at(x + lit * 52, CEILING, far)
        side = (b, c, f, e) if lit > 0 else (a, d, f, e)
        p.shape(
            p.cut(
                [
                    at(x - lit * 52, CEILING, near),
                    at(x - lit * 52, CEILING, far),
                    at(x - lit * 130, CEILING, far),
                    at(x - lit * 130, CEILING, near),
                ],
                1,
            ),
            "#2a1722",
            0.35,
        )
        p.shape(p.cut(list(side), 1), "#4a2a2c")
        p.shape(p.cut([a, b, c, d], 1.5), p.linear(0, -520, 0, WALL_TOP, (0, "#744636"), (1, "#93604a")))
        p.line(f"M{number(d[0])} {number(d[1])}L{number(a[0])} {number(a[1])}", "#c98d5e", 1.6, 0.35)
    beam(p, 0.5, 74)


def beam(p, scale, deep):
    top, foot = EYE[1] + (CEILING + 46) * scale, EYE[1] + (CEILING + 46 + deep) * scale
    under = foot + (EYE[1] - foot) * 0.07
    p.shape(p.box_of(-1150, under - 2, 2480, 16, 3), "#2a1722", 0.3)
    p.shape(p.box_of(-1150, foot - 3, 2480, under - foot + 3, 2), "#4a2a2c")
    p.shape(p.box_of(-1150, top, 2480, foot - top, 3), p.linear(0, top, 0, foot, (0, "#6f4537"), (1, "#96624a")))
    for _ in range(16):
        x, y = p.hand.uniform(-1100, 1250), p.hand.uniform(top + 6, foot - 6)
        p.line(
            f"M{number(x)} {number(y)}q{number(p.hand.uniform(40, 90))} {number(p.hand.uniform(-3, 3))} {number(p.hand.uniform(120, 200))} 0",
            "#54302e",
            1.6,
            0.6,
        )
    p.line(f"M-1150 {number(foot)}Q0 {number(foot + 2)} 1310 {number(foot - 1)}", "#d39a6c", 2.2, 0.6)


def wall(p):
    height = WALL_FOOT - WALL_TOP
    p.shape(
        p.box_of(-1150, WALL_TOP, 2470, height),
        p.linear(0, WALL_TOP, 0, WALL_FOOT, (0, "#a87f72"), (0.5, "#c39a82"), (1, "#a87a68")),
    )
    # Worn plaster: large soft patches, no dirt.
    soft = p.blur(14)
    for x, y, w, h, paint in (
        (-330, -180, 220, 70, "#d9b294"),
        (90, -210, 260, 80, "#d3ab90"),
        (250, -60, 190, 60, "#9c7468"),
        (720, -150, 160, 110, "#d3a98c"),
        (-120, -60, 200, 60, "#9c7468"),
    ):
        p.ellipse(x, y, w / 2, h / 2, paint, 0.5, soft)
    # Panelling below.
    top = -15
    p.shape(p.box_of(-1150, top, 2470, WALL_FOOT - top), p.linear(0, top, 0, WALL_FOOT, (0, "#8a5846"), (1, "#6d4038")))
    x = -560
    while x < 1300:
        width = p.hand.uniform(42, 56)
        if p.hand.random() < 0.45:
            p.shape(p.box_of(x, top + 6, width, WALL_FOOT - top - 10), p.hand.choice(["#96614b", "#7d4d3f"]), 0.6)
        p.line(f"M{number(x)} {top + 8}L{number(x + p.hand.uniform(-1, 1))} {number(WALL_FOOT)}", "#3f2530", 2, 0.7)
        x += width
    p.shape(p.box_of(-1150, top - 8, 2470, 15, 1.5), "#6a3f35")
    p.line(f"M-1150 {top - 7}H1310", "#c08a66", 2, 0.6)
    p.shape(p.box_of(-1150, WALL_FOOT - 14, 2470, 15, 1.5), "#5a3430")
    # Timbers.
    for x in (-225, 285, 690):
        post(p, x, WALL_TOP, 34, height)
    p.shape(p.box_of(-1150, WALL_TOP - 2, 2470, 24, 2), "#6a4036")
    p.line(f"M-1150 {number(WALL_TOP + 22)}Q0 {number(WALL_TOP + 24)} 1310 {number(WALL_TOP + 22)}", "#3a2029", 4, 0.4)
    for foot, head in (((-190, -205), (-130, -268)), ((302, -205), (245, -268)), ((707, -205), (770, -268))):
        (ax, ay), (bx, by) = foot, head
        p.shape(p.cut([(ax - 9, ay), (ax + 9, ay + 8), (bx + 12, by + 3), (bx - 10, by - 3)], 2), "#6f4437")


def post(p, x, y, width, height):
    p.shape(p.box_of(x + 4, y, width + 5, height), "#2a1722", 0.3)
    p.shape(
        p.box_of(x, y, width, height, 2.5),
        p.linear(x, 0, x + width, 0, (0, "#8f5d47"), (0.3, "#764a3b"), (1, "#553230")),
    )
    for part in (0.35, 0.68):
        p.line(
            f"M{number(x + width * part)} {number(y + 20)}Q{number(x + width * part + 5)} {number(y + height / 2)} "
            f"{number(x + width * part - 1)} {number(y + height - 30)}",
            "#3f2530",
            1.4,
            0.5,
        )


def floor(p):
    p.shape(
        p.box_of(-1150, WALL_FOOT, 2470, 310 - WALL_FOOT + 10, 0),
        p.linear(0, WALL_FOOT, 0, 300, (0, "#8a5542"), (1, "#b87a52")),
    )
    boards = [i * 210 + 60 for i in range(-18, 21)]
    for x, after in zip(boards, boards[1:]):
        for near, far in ((0.6, 0.45), (0.45, 0.37), (0.37, BACK)):
            if p.hand.random() < 0.4:
                a, b = at(x, FLOOR, near), at(after, FLOOR, near)
                c, d = at(after, FLOOR, far), at(x, FLOOR, far)
                p.shape(p.cut([a, b, c, d], 0.6), p.hand.choice(["#c98a5e", "#8f5842", "#a96d4b"]), 0.55)
        x1, y1, x2, y2 = receding(x, FLOOR, 0.6)
        p.line(f"M{number(x1)} {number(y1)}L{number(x2)} {number(y2)}", "#4a2a2c", 1.8, 0.7)
    p.shape(
        p.box_of(-1150, WALL_FOOT - 2, 2470, 14),
        p.linear(0, WALL_FOOT, 0, WALL_FOOT + 14, (0, "#2a1722", 0.6), (1, "#2a1722", 0)),
    )


def rug(p, x, y, width, height):
    for grow, fill in (
        (1, "#7a3a44"),
        (0.9, "#c98f52"),
        (0.83, "#8f4650"),
        (0.56, "#c98f52"),
        (0.5, "#5f5a7a"),
        (0.28, "#d9a868"),
    ):
        p.ellipse(x, y, width / 2 * grow, height / 2 * grow, fill)


def hearth(p):
    """A chimney that stands into the room, open to the front, for the stove."""
    foot = 214
    # The side that looks into the room.
    p.shape(p.cut([(-520, -95), (-478, -98), (-478, 158), (-520, foot)], 2), "#7d5a5c")
    p.shape(p.cut([(-585, -350), (-545, -310), (-545, -95), (-520, -95), (-560, -100)], 2), "#8a6660")
    # Breast.
    p.shape(
        p.cut([(-925, -350), (-585, -350), (-548, -100), (-945, -100)], 4),
        p.linear(0, -350, 0, -100, (0, "#8f6c66"), (1, "#b78d78")),
    )
    # Stones of the surround.
    p.shape(p.cut([(-965, -100), (-520, -100), (-520, foot), (-965, foot)], 3), "#5f4450")
    y, odd = -92, 0
    stones = ["#a58280", "#94727a", "#b18c80", "#866a74", "#9c7b78"]
    while y < foot - 6:
        height = p.hand.uniform(34, 44)
        x = -962 - odd * 26
        while x < -524:
            width = p.hand.uniform(52, 84)
            right = min(x + width, -523)
            if right - max(x, -963) > 16:
                left = max(x, -963)
                fill = p.hand.choice(stones)
                p.shape(p.pebble(left, y, right - left - 4, min(height, foot - y) - 4, 0.05), fill)
                p.line(
                    smooth([(left + 10, y + 6), ((left + right) / 2, y + 3), (right - 14, y + 7)], False),
                    "#e0b89a",
                    2.5,
                    0.35,
                )
            x += width
        y += height
        odd = 1 - odd
    # The opening: an arch of cut stones.
    left, right, base, spring, crown = -870, -608, 172, 10, -52
    arch = lambda grow: (
        f"M{left - grow} {base}V{spring}C{left - grow} {crown - grow * 1.3} {right + grow} {crown - grow * 1.3} {right + grow} {spring}V{base}Z"
    )
    p.shape(arch(26), "#4a333f")
    for i in range(11):
        t0, t1 = i / 11, (i + 1) / 11
        edge = lambda t, grow: bezier(
            (left - grow, spring),
            (left - grow, crown - grow * 1.3),
            (right + grow, crown - grow * 1.3),
            (right + grow, spring),
            t,
        )
        a, b, c, d = edge(t0 + 0.006, 3), edge(t1 - 0.006, 3), edge(t1 - 0.006, 30), edge(t0 + 0.006, 30)
        p.shape(p.cut([a, b, c, d], 1.5), ["#c09a84", "#ad8678", "#b8917f"][i % 3])
    for side in (left - 29, right + 4):
        for k in range(4):
            p.shape(p.pebble(side - 2, spring + 4 + k * 40, 28, 37, 0.04), ["#b8917f", "#a5807a"][k % 2])
    inside = p.clip(arch(0))
    p.shape(arch(0), p.linear(0, crown, 0, base, (0, "#2a1420"), (0.55, "#4f2826"), (1, "#7d4130")))
    for row in range(6):
        for k in range(7):
            x, y = left + k * 42 - row % 2 * 20, spring - 50 + row * 30
            p.shape(p.box_of(x, y, 38, 26, 1.5), "#7a3a2a", 0.28, clip=inside)
    p.ellipse((left + right) / 2, base - 20, 130, 110, "#ff9a3c", 0.2, p.blur(26), inside)
    # Mantel and hearthstone.
    p.shape(p.box_of(-985, -94, 490, 26, 3), "#2a1722", 0.35)
    p.shape(
        p.box_of(-990, -124, 498, 36, 3), p.linear(0, -124, 0, -88, (0, "#a06a48"), (0.25, "#82503c"), (1, "#5a3430"))
    )
    p.line("M-988 -122Q-740 -126 -494 -122", "#e8b27c", 2.5, 0.7)
    p.shape(p.cut([(-975, 172), (-505, 172), (-485, 196), (-995, 196)], 2), "#b08a7c")
    p.shape(p.box_of(-995, 195, 510, 26, 2), "#7b5c62")


def stove(p):
    """Stands in the hearth with its door open. The flames are apart, so that they can move."""
    dark, iron, worn, lit = "#261d2a", "#43384a", "#75657a", "#b09a9c"
    p.ellipse(-739, 186, 100, 8, "#2a1722", 0.7, p.blur(4))
    # The pipe, as far as one sees it go up.
    p.shape("M-806 -30L-772 -35V56H-806Z", p.linear(-806, 0, -772, 0, (0, iron), (0.35, worn), (1, dark)))
    for y in (4, 38):
        p.shape(p.box_of(-810, y, 42, 9, 1), p.linear(-810, 0, -768, 0, (0, iron), (0.35, lit), (1, dark)))
    # Legs, body and foot.
    for x, out in ((-802, -1), (-676, 1)):
        p.shape(f"M{x - 10} 160H{x + 10}Q{x + out * 2 + 5} 176 {x + out * 9 + 8} 188H{x + out * 9 - 8}Q{x + out * 2 - 5} 176 {x - 10} 160Z", dark)
    p.shape(p.box_of(-814, 64, 150, 98, 2), p.linear(-814, 0, -664, 0, (0, iron), (0.3, "#574a5c"), (1, dark)))
    p.shape(p.box_of(-820, 157, 162, 11, 2), p.linear(0, 157, 0, 168, (0, worn), (0.4, iron), (1, dark)))
    # The plate on top: whatever is to stay warm stands there.
    p.shape(p.cut([(-810, 45), (-668, 45), (-652, 60), (-826, 60)], 1), p.linear(0, 45, 0, 60, (0, "#574a5c"), (1, worn)))
    p.shape(p.box_of(-826, 60, 174, 9, 1.5), p.linear(0, 60, 0, 69, (0, iron), (1, dark)))
    p.line("M-825 60H-653", lit, 2.2, 0.9)
    # Where the fire is, and the door that could be shut on it.
    mouth = "M-790 152V98C-790 84 -782 78 -770 78H-708C-696 78 -688 84 -688 98V152Z"
    p.line(mouth, worn, 9)
    p.line(mouth, dark, 5)
    p.shape(mouth, p.radial(-739, 152, 84, (0, "#ffb04c"), (0.45, "#c9562a"), (1, "#4a1c20")))
    p.shape(p.cut([(-794, 78), (-794, 154), (-840, 169), (-840, 73)], 1), p.linear(-840, 0, -794, 0, (0, iron), (1, "#8a4a38")))
    p.shape(p.cut([(-801, 89), (-801, 145), (-832, 155), (-832, 85)], 1), p.linear(-832, 0, -801, 0, (0, "#7a4238"), (1, "#c9703f")))
    p.line("M-840 74V168", worn, 3.5)
    p.ellipse(-842, 120, 4, 7, "#d9a45a")
    # Firelight before it.
    p.ellipse(-739, 186, 78, 7, "#ffb765", 0.55, p.blur(5))


def bezier(a, b, c, d, t):
    s = 1 - t
    return tuple(s**3 * a[i] + 3 * s * s * t * b[i] + 3 * s * t * t * c[i] + t**3 * d[i] for i in (0, 1))


def door(p, wet=True):
    left, right, foot, spring = -442, -262, WALL_FOOT, -95
    arch = lambda grow: (
        f"M{left - grow} {foot}V{spring}C{left - grow} {spring - 82 - grow * 1.2} {right + grow} {spring - 82 - grow * 1.2} "
        f"{right + grow} {spring}V{foot}Z"
    )
    p.shape(arch(24), "#3a2029", 0.4)
    p.shape(arch(18), p.linear(left, 0, right, 0, (0, "#7d4e3c"), (1, "#5a3532")))
    p.shape(arch(4), "#2d1822")
    inside = p.clip(arch(0))
    p.shape(arch(0), p.linear(left, 0, right, 0, (0, "#c4723f"), (1, "#95502f")))
    for k in range(1, 5):
        x = left + k * 36
        p.line(f"M{x} -190V{foot}", "#5a2d28", 2.5, 0.8, clip=inside)
    # A small round-topped window in it: the lamp outside.
    x, y = (left + right) / 2, -88
    p.shape(f"M{x - 36} {y + 42}V{y - 8}C{x - 36} {y - 44} {x + 36} {y - 44} {x + 36} {y - 8}V{y + 42}Z", "#5a2d28")
    p.shape(
        f"M{x - 29} {y + 36}V{y - 7}C{x - 29} {y - 36} {x + 29} {y - 36} {x + 29} {y - 7}V{y + 36}Z",
        p.radial(x + 14, y - 6, 52, (0, "#ffd98a"), (0.3, "#8f6a8a"), (1, "#2f2b5e")),
    )
    p.line(f"M{x} {y - 34}V{y + 36}M{x - 29} {y + 6}H{x + 29}", "#5a2d28", 5)
    for y in (-20, 82):
        p.shape(
            p.cut(
                [(left + 2, y), (left + 112, y + 4), (left + 126, y + 8), (left + 112, y + 13), (left + 2, y + 15)], 1.2
            ),
            "#33202c",
        )
    p.ellipse(right - 24, 34, 7, 7, "#ffce73")
    p.ellipse(right - 24, 34, 12, 12, "#33202c", 0.35)
    p.ellipse(right - 25, 33, 6, 6, "#ffd98a")
    # Doormat, and what people carry in of the weather.
    p.shape(
        p.cut([(left - 4, foot + 8), (right + 4, foot + 8), (right + 16, foot + 34), (left - 18, foot + 34)], 2),
        "#7a4a4a",
    )
    if not wet:
        return
    for x, y, w in ((left + 40, foot + 16, 26), (left + 96, foot + 24, 34), (left + 140, foot + 13, 18)):
        p.ellipse(x, y, w / 2, 3.2, "#dcd6f5", 0.8)


def window_casing(p):
    x, y, w, h = 352, -212, 276, 236
    p.shape(p.box_of(x - 24, y - 22, w + 48, h + 40, 3), "#2a1722", 0.35)
    p.shape(p.box_of(x - 20, y - 20, w + 40, h + 36, 2.5), p.linear(x, 0, x + w, 0, (0, "#855340"), (1, "#6a4036")))
    p.shape(p.box_of(x, y, w, h, 1), "#241b33")


def shelf(p, x, y, width):
    p.shape(p.box_of(x - 4, y + 8, width + 8, 12), "#2a1722", 0.3)
    for bracket in (x + 18, x + width - 22):
        p.shape(p.cut([(bracket, y + 6), (bracket + 9, y + 6), (bracket + 5, y + 30), (bracket, y + 30)], 1), "#553230")
    p.shape(p.box_of(x, y, width, 10, 1.2), "#855340")
    p.line(f"M{x} {y + 1}H{x + width}", "#d39a6c", 2, 0.7)


def shelf_of_bottles(p):
    x, y, width = -168, -196, 436
    shelf(p, x, y, width)
    place = x + 22
    while place < x + width - 20:
        drawn = len(p.parts)
        kind = p.hand.random()
        fill = p.hand.choice(GLASS)
        if kind < 0.5:
            size = p.hand.uniform(15, 21)
            bottle(p, place + size / 2, y + 1, size, p.hand.uniform(42, 60), fill)
        elif kind < 0.75:
            size = p.hand.uniform(22, 28)
            jar(p, place + size / 2, y + 1, size, p.hand.uniform(28, 38), fill)
        elif kind < 0.9:
            size = 20
            mug(p, place + size / 2, y + 1, 18, 21, "#b98a68")
        else:
            size = 38
            plate(p, place + size / 2, y + 1, 40, "#b9a08f")
        if place + size > 196 or -74 < place + size / 2 < 0:  # what guests leave will stand there
            del p.parts[drawn:]
        place += size + p.hand.uniform(3, 12)


def coats(p):
    """Hooks beside the door; somebody always forgets a scarf."""
    p.shape(p.box_of(-180, -112, 118, 9, 1), "#6a4036")
    for x in (-166, -136, -106, -78):
        p.line(f"M{x} -106q0 9 6 8", "#d9a45a", 3)
    p.shape(
        smooth([(-168, -100), (-150, -96), (-140, -40), (-136, 44), (-162, 50), (-184, 42), (-182, -30)]), "#5f5570"
    )
    p.line("M-160 -92Q-154 -20 -162 46", "#463c58", 3)
    p.shape(smooth([(-110, -100), (-98, -99), (-92, -40), (-94, 12), (-106, 14), (-110, -30)]), "#a8524e")
    p.line("M-106 -8L-93 -10M-107 2L-93 0", "#e0b070", 3)


def recipe(p):
    """Half of one, and the list below it."""
    for x, y, w, h, lean in ((-228, -94, 38, 40, -3), (-224, -48, 31, 42, 3)):
        torn = [(x + lean, y), (x + w + lean, y + 1), (x + w, y + h), (x + w * 0.7, y + h - 5), (x + w * 0.4, y + h), (x, y + h - 4)]
        p.shape(p.cut([(px + 3, py + 4) for px, py in torn], 0.5), "#1a1022", 0.4)
        p.shape(p.cut(torn, 0.5), "#f3e4c2")
        for k in range(4):
            p.line(f"M{x + 6} {y + 9 + k * 7}h{number(w - p.hand.uniform(12, 20))}", "#5a4450", 1.8, 0.8)
        p.ellipse(x + w / 2 + lean, y + 2, 2.6, 2.6, "#c2683f")


def stairs(p):
    """Up to the rooms, where a lamp burns."""
    p.shape(p.cut([(905, WALL_FOOT + 8), (1300, -280), (1320, -280), (1320, WALL_FOOT + 8)], 2), "#7d4e40")
    for k in range(12):
        x, y = 880 + k * 36, WALL_FOOT + 8 - (k + 1) * 32
        p.shape(p.box_of(x, y, 460, 33, 1), p.linear(x, 0, x + 120, 0, (0, "#a36c50"), (1, "#6a4036")))
        p.shape(p.box_of(x - 5, y - 4, 470, 9, 1), "#c08a62")
        p.line(f"M{x + 15} {y - 2}V{y - 98}", "#8a5846", 6)
    p.line("M864 18L1300 -370", "#a36c50", 13)
    p.line("M864 14L1300 -374", "#dba574", 2.5, 0.7)
    p.shape(p.box_of(850, -2, 24, 138, 1.5), p.linear(850, 0, 874, 0, (0, "#a36c50"), (1, "#6a4036")))
    p.ellipse(862, -9, 14, 14, "#a36c50")
    p.ellipse(858, -13, 5, 5, "#e8b98a", 0.7)


def clock(p):
    x, y = 800, -128
    p.shape(p.box_of(x - 33, y - 42, 74, 128, 2), "#2a1722", 0.3)
    p.shape(
        p.cut([(x - 40, y - 36), (x, y - 64), (x + 40, y - 36), (x + 34, y - 32), (x - 34, y - 32)], 1.5), "#a36c50"
    )
    p.shape(p.box_of(x - 34, y - 34, 68, 116, 1.5), p.linear(x - 34, 0, x + 34, 0, (0, "#8f5d47"), (1, "#5a3430")))
    p.shape(p.box_of(x - 17, y + 30, 34, 42, 1), "#33202c")
    p.line(f"M{x} {y + 30}L{x + 5} {y + 56}", "#d9a45a", 2.5)
    p.ellipse(x + 5, y + 58, 7, 7, "#ffd98a")
    p.ellipse(x, y, 27, 27, "#d9a45a")
    p.ellipse(x, y, 22, 22, "#f3e4c2")
    p.line(f"M{x} {y}L{x - 4} {y - 15}M{x} {y}L{x + 9} {y + 5}", "#33202c", 3)


def mantelpiece(p):
    y = -123
    candle(p, -930, y, 15, 48)
    candle(p, -902, y, 14, 34)
    books(p, -872, y, 4, 40)
    # A river, a boat and nobody in it.
    p.shape(p.box_of(-828, -276, 158, 112, 2), "#33202c", 0.4)
    p.shape(
        p.box_of(-832, -282, 158, 112, 2),
        p.linear(-832, -282, -674, -170, (0, "#d9a45a"), (0.5, "#9a6a3c"), (1, "#7a4f2e")),
    )
    p.shape(
        p.box_of(-820, -270, 134, 88, 1),
        p.linear(0, -270, 0, -182, (0, "#d9a08a"), (0.45, "#b5848f"), (0.46, "#5f6f8f"), (1, "#8f8fa8")),
    )
    p.shape(
        smooth([(-820, -232), (-790, -246), (-760, -234), (-730, -250), (-686, -232), (-686, -228), (-820, -228)]),
        "#6a5a7f",
    )
    p.shape("M-772 -212Q-752 -202 -728 -212L-734 -203Q-752 -198 -766 -203Z", "#4a2a2c")
    mug(p, -640, y, 24, 26, "#7f8fa0")
    jar(p, -606, y, 26, 34, "#c98f3a")
    # Irons by the fire.
    for x, head in ((-560, 9), (-545, 5)):
        p.line(f"M{x} 20L{x - 4} 168", "#33202c", 4)
        p.ellipse(x, 16, head, head, "#c08a45")


def room():
    p = Picture(-1140, -560, 2460, 870, 7, bake=1.25)
    ceiling(p)
    wall(p)
    floor(p)
    door(p)
    window_casing(p)
    rug(p, 120, 205, 620, 92)
    shelf_of_bottles(p)
    coats(p)
    stairs(p)
    clock(p)
    hearth(p)
    mantelpiece(p)
    recipe(p)
    p.light(LIGHT)
    p.glow(-740, 90, 620, "#ff8a3c", 0.3)
    p.glow(1290, -330, 420, "#ffb75c", 0.6)
    p.glow(490, 140, 330, "#6f7cff", 0.16, 0.4)
    p.save("inn/room")


def stove_in_the_hearth():
    """Apart from the room, whose walls the firelight falls on: iron stays dark."""
    p = Picture(-860, -50, 230, 250, 1, bake=1.8)
    stove(p)
    p.light(LIGHT)
    p.save("inn/stove")


def counter():
    """The long table between the innkeeper and everybody else. Its far edge is where guests begin."""
    p = Picture(-1190, 226, 2640, 344, 11, bake=1.4)
    edge, lip, foot = 240, 446, 570
    p.shape(
        p.box_of(-1200, edge, 2660, lip - edge + 8, 1.2),
        p.linear(0, edge, 0, lip, (0, "#b57a50"), (0.5, "#a96d48"), (1, "#8a543c")),
    )
    seams = [edge, 263, 295, 338, 389, lip]
    for row, (top, under) in enumerate(zip(seams, seams[1:])):
        x = -1200 + row * 137 % 400
        while x < 1450:
            width = p.hand.uniform(420, 900)
            if p.hand.random() < 0.5:
                slant = lambda x, y: 70 + (x - 70) * (y + 120) / (lip + 120)
                p.shape(
                    p.cut(
                        [
                            (slant(x, top), top + 1),
                            (slant(x + width, top), top + 1),
                            (slant(x + width, under), under),
                            (slant(x, under), under),
                        ],
                        1,
                    ),
                    p.hand.choice(["#c08657", "#9a6044", "#b0754c"]),
                    0.45,
                )
            for _ in range(3):
                gx, gy = x + p.hand.uniform(0, width * 0.7), p.hand.uniform(top + 4, under - 3)
                p.line(
                    f"M{number(gx)} {number(gy)}q{number(width * .1)} {number(p.hand.uniform(-3, 3))} {number(width * .25)} {number(p.hand.uniform(-1, 1))}",
                    "#6a3a30",
                    1.5,
                    0.45,
                )
            x += width
        if row:
            p.line(f"M-1200 {top}Q100 {top + p.hand.uniform(-2, 2)} 1460 {top}", "#5a3030", 2.4, 0.75)
    # Rings that glasses left.
    for x, y, r in ((-330, 352, 30), (150, 404, 36), (118, 398, 34), (560, 346, 29), (-690, 398, 34)):
        p.add(
            f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * .3:.1f}" fill="none" stroke="#6a3a30" stroke-width="2.5" opacity=".4"/>'
        )
    p.line(f"M-1200 {edge + 2}Q100 {edge + 1} 1460 {edge + 2}", "#ffd9a0", 3.5, 0.75)
    # The thick near edge, and what the innkeeper has at hand below it.
    p.shape(
        p.box_of(-1200, lip + 26, 2660, foot - lip, 0), p.linear(0, lip + 26, 0, foot, (0, "#2a1722"), (1, "#7a5044"))
    )
    x = -1180
    while x < 1440:
        width = p.hand.uniform(34, 52)
        if p.hand.random() < 0.5:
            bottle(p, x + width / 2, 622, width * 0.8, p.hand.uniform(112, 132), p.hand.choice(GLASS))
        else:
            jar(p, x + width / 2, 600, width, p.hand.uniform(80, 104), p.hand.choice(GLASS))
        x += width + p.hand.uniform(4, 26)
    p.shape(
        p.box_of(-1200, lip + 30, 2660, 60, 0),
        p.linear(0, lip + 34, 0, lip + 92, (0, "#140a18", 0.9), (1, "#140a18", 0)),
    )
    p.shape(
        p.box_of(-1200, lip, 2660, 36, 2),
        p.linear(0, lip, 0, lip + 36, (0, "#b57a50"), (0.2, "#8f5a40"), (1, "#4a2a2a")),
    )
    p.line(f"M-1200 {lip + 3}Q100 {lip + 1} 1460 {lip + 3}", "#f0b880", 3, 0.6)
    p.light(
        Room(
            "#3f335c",
            *LIGHT.lights[:5],
            Light(-70, 300, 430, "#ffcf85", 0.85, 0.6),
            Light(490, 300, 430, "#ffcf85", 0.85, 0.6),
            Light(1060, 300, 430, "#ffcf85", 0.85, 0.6),
            Light(-800, 250, 640, "#ff9a4c", 0.85, 0.5),
            *(Light(x, 560, 380, "#c98a70", 0.55, 0.35) for x in (-700, 100, 900)),
        )
    )
    # Firelight and candles mirrored in the polish.
    top = p.clip(f"M-1200 {edge + 2}H1460V{lip}H-1200Z")
    for x, radius, tint, strength in (
        (-740, 210, "#ff9a3c", 0.55),
        (-70, 60, "#ffd98a", 0.6),
        (490, 60, "#ffd98a", 0.6),
        (1060, 60, "#ffd98a", 0.6),
    ):
        p.glow(x, edge + 50, radius, tint, strength, 1.3 if radius < 100 else 0.75, top)
    p.save("inn/counter")


def furniture():
    """What stands between the wall and the counter: a chair nobody sits in, a table by the window."""
    p = Picture(-610, -10, 1300, 260, 5, bake=1.25)
    # The armchair, turned to the fire.
    p.shadow(-450, 219, 300, 30, 0.75)
    for x, lean in ((-548, -3), (-446, 5)):
        p.shape(p.cut([(x - 5, 190), (x + 5, 190), (x + 3 + lean, 220), (x - 3 + lean, 220)], 1), "#6a4036")
    p.shape(
        smooth([(-470, 30), (-448, 22), (-430, 40), (-428, 120), (-436, 200), (-462, 202), (-478, 130), (-486, 60)]),
        "#8a4a58",
    )
    p.shape(smooth([(-486, 44), (-472, 30), (-460, 40), (-458, 120), (-462, 160), (-486, 158), (-500, 90)]), "#b8656a")
    p.shape(
        smooth([(-566, 158), (-520, 148), (-462, 152), (-452, 176), (-464, 202), (-540, 202), (-566, 190)]), "#9a5260"
    )
    p.shape(smooth([(-562, 146), (-520, 138), (-470, 142), (-464, 156), (-510, 162), (-560, 160)]), "#cf8276")
    p.shape(
        smooth([(-560, 112), (-530, 102), (-476, 108), (-460, 122), (-470, 136), (-540, 132), (-562, 126)]), "#a85a62"
    )
    p.line("M-552 112Q-520 103 -478 110", "#f0b08c", 3, 0.7)
    p.line("M-494 62Q-480 32 -452 27", "#f0b08c", 3, 0.6)
    # The table by the window.
    p.shadow(500, 227, 380, 34, 0.6)
    stool(p, 350, 222)
    stool(p, 600, 226)
    p.shape(
        p.cut([(456, 118), (486, 118), (480, 200), (462, 200)], 1.5),
        p.linear(456, 0, 486, 0, (0, "#a36c50"), (1, "#5a3430")),
    )
    p.shape(
        smooth([(416, 226), (440, 206), (470, 196), (500, 206), (526, 226), (500, 220), (470, 212), (440, 220)]),
        "#7d4e40",
    )
    p.ellipse(470, 112, 128, 17, "#6a4036")
    p.ellipse(470, 106, 128, 17, p.linear(342, 0, 598, 0, (0, "#c98f62"), (0.5, "#b57a52"), (1, "#8a5846")))
    p.line("M345 103Q470 80 595 102", "#f0c08c", 2, 0.5)
    candle(p, 470, 106, 13, 34)
    mug(p, 420, 108, 21, 23, "#8a9ab0")
    books(p, 514, 104, 1, 8, 40)
    p.light(Room(LIGHT.ambient, *LIGHT.lights, Light(470, 70, 260, "#ffcf85", 0.8)))
    p.save("inn/furniture")


def stool(p, x, y):
    for lean in (-1, 1):
        p.shape(
            p.cut(
                [
                    (x + lean * 20 - 4, y - 62),
                    (x + lean * 20 + 4, y - 62),
                    (x + lean * 28 + 3, y),
                    (x + lean * 28 - 3, y),
                ],
                1,
            ),
            "#7d4e40",
        )
    p.line(f"M{x - 23} {y - 24}H{x + 23}", "#6a4036", 4)
    p.ellipse(x, y - 62, 34, 8, "#6a4036")
    p.ellipse(x, y - 66, 34, 8, "#b57a52")


WINDOW = (352, -212, 276, 236)


def outside(name, sky, hills, ground, trees, moon=None, haze=None, stars=0):
    x, y, w, h = WINDOW
    p = Picture(x, y, w, h, 21)
    low = y + h
    p.shape(p.whole(), p.linear(0, y, 0, low, *sky))
    for _ in range(stars):
        p.ellipse(
            p.hand.uniform(x, x + w),
            p.hand.uniform(y, y + 120),
            *[p.hand.uniform(0.7, 1.6)] * 2,
            "#f6e7c1",
            p.hand.uniform(0.4, 0.9),
        )
    if moon:
        mx, my, size, full = moon
        p.ellipse(
            mx,
            my,
            size * 4.5,
            size * 4.5,
            p.radial(mx, my, size * 4.5, (0, "#cfd0ff", 0.5), (0.3, "#a5a0e0", 0.2), (1, "#a5a0e0", 0)),
        )
        p.ellipse(mx, my, size, size, "#f6e7c1")
        for dx, dy, r in ((-0.3, -0.2, 0.22), (0.25, 0.3, 0.28), (0.3, -0.35, 0.13)):
            p.ellipse(mx + dx * size, my + dy * size, r * size, r * size, "#dcc99f", 0.7)
    ridge = (
        lambda height, swing, k: smooth([(x - 20 + i * 52, height + math.sin(i * k) * swing) for i in range(8)], False)
        + f"V{low + 5}H{x - 30}Z"
    )
    p.shape(ridge(low - 100, 13, 1.3), hills[0])
    p.shape(ridge(low - 78, 9, 2.1), hills[1])
    for i in range(11):
        fx, size = x - 10 + i * 30 + p.hand.uniform(-8, 8), p.hand.uniform(46, 78)
        if 420 < fx < 470:
            continue
        base = low - 44 + p.hand.uniform(-6, 6)
        fir(p, fx, base, size, trees)
    p.shape(ridge(low - 50, 6, 0.9), p.linear(0, low - 55, 0, low, *ground))
    # The road to the signpost.
    p.shape(
        f"M{x + 120} {low}Q{x + 70} {low - 22} {x + 100} {low - 46}L{x + 108} {low - 46}Q{x + 96} {low - 22} {x + 176} {low}Z",
        hills[1],
        0.5,
    )
    p.shape(p.box_of(x + 97, low - 92, 5, 46, 0.6), trees)
    p.shape(
        p.cut(
            [(x + 82, low - 88), (x + 112, low - 90), (x + 120, low - 84), (x + 112, low - 78), (x + 82, low - 77)], 0.8
        ),
        trees,
    )
    p.shape(
        p.cut(
            [(x + 118, low - 74), (x + 90, low - 73), (x + 84, low - 68), (x + 90, low - 63), (x + 118, low - 63)], 0.8
        ),
        trees,
    )
    if haze:
        p.shape(p.whole(), p.linear(0, y, 0, low, *haze))
    if name in ("snow", "morning"):
        # Snow in the corners of the panes.
        for row in range(3):
            for col in range(3):
                px, py = x + col * 92, y + (row + 1) * 79
                p.shape(
                    f"M{px + 4} {py}C{px + 30} {py - 5} {px + 60} {py - 2} {px + 90} {py - 12 if col == 2 else py - 4}V{py + 3}H{px + 4}Z",
                    "#cfc9ee",
                    0.85,
                )
    # Light from the room on the ground under the window.
    p.shape(p.whole(), p.radial(x + w / 2, low + 20, 150, (0, "#ffb765", 0.4), (1, "#ffb765", 0), squash=0.5))
    p.save(f"inn/window-{name}")


def fir(p, x, y, size, fill):
    points = [(x, y - size)]
    for i in range(1, 5):
        wide, level = size * 0.075 * (i + 0.6), y - size + size * 0.23 * i
        points += [(x + wide, level), (x + wide * 0.55, level - 1)]
    left = [(2 * x - px, py) for px, py in reversed(points[1:])]
    p.shape(p.cut(points + [(x + 2, y), (x - 2, y)] + left, 0.8), fill)


def windows():
    night = ((0, "#141a33"), (0.5, "#2b2450"), (1, "#4a3660"))
    outside(
        "dusk",
        ((0, "#3a2b5a"), (0.35, "#7a4a6a"), (0.62, "#d98a5a")),
        ("#6a4566", "#523a60"),
        ((0, "#4f3a5c"), (1, "#3a2a48")),
        "#2b2046",
        stars=6,
    )
    outside(
        "rain",
        ((0, "#1d2240"), (0.6, "#3f3d62"), (1, "#565074")),
        ("#3a3858", "#302e4e"),
        ((0, "#46466a"), (1, "#2f2f50")),
        "#211f3c",
    )
    outside(
        "fog",
        ((0, "#2f3152"), (0.6, "#6a6688"), (1, "#8a84a0")),
        ("#6a6686", "#5c587c"),
        ((0, "#7a7696"), (1, "#5a5678")),
        "#4a466a",
        haze=((0, "#a9a4c0", 0), (0.45, "#a9a4c0", 0.35), (0.8, "#b5b0c8", 0.7), (1, "#a9a4c0", 0.4)),
    )
    outside("night", night, ("#3a3260", "#2f2950"), ((0, "#4c5482"), (1, "#343862")), "#1c1838", moon=(492, -148, 24, True), stars=34)
    outside(
        "snow",
        ((0, "#1a1d3a"), (0.6, "#3a3258"), (1, "#5a4a70")),
        ("#4a4270", "#3d3560"),
        ((0, "#9a94c8"), (1, "#6a649a")),
        "#262048",
        haze=((0, "#8f8ab8", 0.05), (1, "#8f8ab8", 0.2)),
    )
    outside(
        "morning",
        ((0, "#8fa0c8"), (0.4, "#e0b8b0"), (0.62, "#ffdca0")),
        ("#b8a0b8", "#a090b4"),
        ((0, "#f0e4ea"), (1, "#b8b0d4")),
        "#6a608a",
        moon=(470, -92, 15, True),
    )


def window_frame():
    x, y, w, h = WINDOW
    p = Picture(x - 62, y - 44, w + 124, h + 92, 8, bake=1.4)
    bar = "#7a4c3c"
    for k in (1, 2):
        p.shape(p.box_of(x + k * 92 - 4, y, 8, h, 1), bar)
        p.line(f"M{x + k * 92 - 3} {y + 4}V{y + h}", "#c98f62", 1.6, 0.6)
        p.shape(p.box_of(x, y + k * 79 - 4, w, 8, 1), bar)
        p.line(f"M{x} {y + k * 79 - 3}H{x + w}", "#c98f62", 1.6, 0.5)
    # Curtains, tied back.
    for side in (-1, 1):
        c = x + w / 2
        edge = c + side * (w / 2 + 24)
        inner = lambda part: edge - side * part
        cloth = (
            f"M{edge} {y - 16}L{inner(104)} {y - 16}C{inner(98)} {y + 60} {inner(60)} {y + 120} {inner(24)} {y + 150}"
            f"C{inner(34)} {y + 190} {inner(36)} {y + 220} {inner(38)} {y + 262}L{edge - side * -8} {y + 262}C{edge} {y + 200} {edge + side * 4} {y + 60} {edge} {y - 16}Z"
        )
        p.shape(cloth, p.linear(edge, 0, inner(100), 0, (0, "#7a3a4a"), (0.6, "#b05a5c"), (1, "#c97a68")))
        for start, end in ((24, 6), (50, 14), (76, 20)):
            p.line(
                f"M{inner(start)} {y - 10}C{inner(start - 2)} {y + 60} {inner(end + 10)} {y + 110} {inner(end)} {y + 148}",
                "#6a3040",
                2.5,
                0.6,
            )
        p.line(f"M{edge + side * 2} {y + 146}Q{inner(12)} {y + 160} {inner(28)} {y + 149}", "#e0a83a", 6)
    p.line(f"M{x - 50} {y - 20}H{x + w + 50}", "#c08a45", 7)
    for end in (x - 52, x + w + 52):
        p.ellipse(end, y - 20, 8, 8, "#d9a45a")
    p.shape(p.box_of(x - 34, y + h - 2, w + 68, 15, 2), "#96624a")
    p.line(f"M{x - 32} {y + h}H{x + w + 32}", "#e0aa78", 2.5, 0.8)
    p.light(Room(LIGHT.ambient, *LIGHT.lights[:5]))
    p.save("inn/window-frame")


def tongue(p, x, width, height, lean, fill):
    """One flame: full below, licking to a side above."""
    w, tip = width / 2, x + lean
    p.shape(
        f"M{number(x)} 0C{number(x - w * 1.25)} 0 {number(x - w * 1.2)} {number(-height * .34)} {number(x - w * .55)} {number(-height * .52)}"
        f"C{number(x - w * .1 + lean * .3)} {number(-height * .66)} {number(tip - w * .2)} {number(-height * .78)} {number(tip)} {number(-height)}"
        f"C{number(tip + w * .34)} {number(-height * .74)} {number(x + w * .6 + lean * .3)} {number(-height * .62)} {number(x + w * .82)} {number(-height * .4)}"
        f"C{number(x + w * 1.2)} {number(-height * .2)} {number(x + w * .9)} 0 {number(x)} 0Z",
        fill,
    )


def fire():
    # Three depths of flame, each moving on its own.
    flames = {
        "fire-back": (
            240,
            176,
            ("#d9482a", "#f58a38", "#ffa94a"),
            ((-84, 66, 84, -14), (84, 64, 78, 12), (-46, 86, 128, -10), (48, 84, 120, 16), (4, 104, 174, 8)),
        ),
        "fire-middle": (
            180,
            132,
            ("#f58a38", "#ffb04c", "#ffd27a"),
            ((-56, 58, 72, 8), (56, 56, 66, -8), (-20, 74, 106, 12), (26, 74, 130, -10)),
        ),
        "fire-front": (
            120,
            88,
            ("#ffc45c", "#ffe29a", "#fffbe8"),
            ((-32, 42, 52, -6), (30, 44, 60, 8), (0, 56, 86, 4)),
        ),
    }
    for seed, (name, (width, height, (tip, body, heart), tongues)) in enumerate(flames.items()):
        p = Picture(-width / 2 - 10, -height - 10, width + 20, height + 20, seed, bake=1.5)
        fill = p.linear(0, -height, 0, 0, (0, tip, 0.55), (0.3, tip), (0.62, body), (1, heart))
        for x, wide, high, lean in tongues:
            tongue(p, x, wide, high, lean, fill)
        p.save(f"inn/{name}")

    p = Picture(-125, -66, 250, 80, 4)
    for x, y, length, turn in ((-2, -10, 196, 2), (-34, -30, 120, -8), (42, -29, 104, 9)):
        with p.group(transform=f"translate({x} {y}) rotate({turn})"):
            p.shape(
                p.box_of(-length / 2, -13, length, 25, 3),
                p.linear(0, -13, 0, 13, (0, "#f0863a"), (0.3, "#7a3428"), (1, "#33161c")),
            )
            p.ellipse(length / 2, -1, 6, 12, "#c9744a")
            for k in range(4):
                p.line(
                    f"M{number(-length * .4 + k * length * .2)} {k % 2 * 6 - 4}h{number(length * .1)}",
                    "#ffb04c",
                    2.5,
                    0.8,
                )
    p.save("inn/logs")

    p = Picture(-10, -34, 20, 38, 1, bake=3)
    p.shape(
        "M0 -32C3 -22 8.500 -15 8 -8C7.500 -2 3 0 0 0C-4 0 -8 -3 -8 -8C-8 -15 -2 -20 0 -32Z",
        p.radial(0, -7, 24, (0, "#fffbe8"), (0.35, "#ffe49a"), (1, "#ff9a3c")),
    )
    p.save("inn/flame")

    p = Picture(-256, -256, 512, 512, 1, bake=0.5)
    p.shape(p.whole(), p.radial(0, 0, 256, *[(i / 8, "#ff9a48", 0.55 * (1 - i / 8) ** 2) for i in range(9)]))
    p.save("inn/glow-fire")
    p = Picture(-128, -128, 256, 256, 1, bake=1)
    p.shape(p.whole(), p.radial(0, 0, 128, *[(i / 8, "#ffce73", 0.6 * (1 - i / 8) ** 2) for i in range(9)]))
    p.save("inn/glow-candle")
    p = Picture(-5, -5, 10, 10, 1)
    p.ellipse(0, 0, 5, 5, p.radial(0, 0, 5, (0, "#fff0c0"), (0.4, "#ffb04c"), (1, "#ff7a2c", 0)))
    p.save("inn/ember")
    p = Picture(-6, -6, 12, 12, 1)
    p.ellipse(0, 0, 6, 6, p.radial(0, 0, 6, (0, "#ffe9b8", 0.7), (1, "#ffce73", 0)))
    p.save("inn/dust")


def raindrop():
    p = Picture(-2, -14, 4, 28, 1)
    p.shape("M0 -13L1.300 11Q0 14 -1.300 11Z", p.linear(0, -13, 0, 13, (0, "#c9cfff", 0), (1, "#dfe3ff", 0.8)))
    p.save("inn/raindrop")


def lantern():
    """Hangs from its hook at the top."""
    p = Picture(-44, -6, 88, 142, 3, bake=1.8)
    lantern_shape(p)
    p.save("inn/lantern")


def lantern_shape(p):
    p.line("M0 -4V22", "#3a2229", 4)
    p.add('<ellipse cx="0" cy="32" rx="11" ry="11" fill="none" stroke="#8f633c" stroke-width="4"/>')
    p.shape("M-9 44H9L31 62Q0 68 -31 62Z", p.linear(-30, 0, 30, 0, (0, "#d9a45a"), (0.5, "#9a6a3c"), (1, "#5a3430")))
    p.shape("M-25 64H25L20 116H-20Z", p.radial(0, 96, 46, (0, "#fffbe8"), (0.35, "#ffe09a"), (1, "#f0a048")))
    p.shape("M0 82C3 90 8 94 7 101C6 107 3 109 0 109C-4 109 -7 106 -7 101C-7 94 -2 92 0 82Z", "#fffdf2")
    for x, foot in ((-25, -20), (0, 0), (25, 20)):
        p.line(f"M{x} 64L{foot} 116", "#6a4030", 3.4)
    p.shape("M-25 115H25L22 126Q0 131 -22 126Z", p.linear(-25, 0, 25, 0, (0, "#c08a45"), (1, "#5a3430")))
    p.line("M-28 62Q0 67 28 62", "#ffe0a0", 1.8, 0.8)


def cat():
    """Lies at the warm end of the counter. Tail, eyes and body are apart, so that it can breathe."""
    fur, warm = "#1b1430", "#b06a44"
    p = Picture(-108, -96, 216, 104, 3, bake=1.8)
    p.shadow(0, 0, 212, opacity=0.7)
    body = "M-88 -4C-98 -30 -84 -58 -52 -66C-20 -74 26 -72 58 -54C84 -40 92 -16 84 -3C40 2 -40 2 -88 -4Z"
    p.shape(body, p.linear(0, -72, 0, 0, (0, "#2f2344"), (1, fur)))
    p.shape(
        "M-84 -34C-70 -58 -44 -68 -18 -70C14 -72 44 -64 64 -50C36 -62 0 -66 -24 -62C-50 -58 -70 -50 -84 -34Z", warm, 0.9
    )
    p.shape("M20 -6C16 -30 36 -44 58 -40C78 -36 86 -18 80 -4Z", "#251a3a")
    p.line("M24 -14C24 -30 38 -40 56 -39", "#4b3a60", 2, 0.8)
    p.shape("M-70 -2C-84 -2 -84 -12 -70 -12H-30C-22 -12 -22 -2 -30 -2Z", "#251a3a")
    p.line("M-72 -10q-5 3 -1 7M-64 -10q-5 3 -1 7", "#4b3a60", 1.6)
    p.save("inn/cat-body")

    p = Picture(-48, -72, 96, 80, 3, bake=1.8)
    p.shape(
        "M-38 -22C-42 -38 -42 -56 -36 -68C-26 -64 -18 -56 -12 -50C-4 -52 6 -52 13 -50C20 -57 28 -64 37 -67C42 -54 42 -38 38 -22C34 -4 16 4 0 4C-16 4 -34 -4 -38 -22Z",
        p.linear(-40, 0, 40, 0, (0, "#2f2344"), (0.5, fur)),
    )
    p.shape("M-36 -68C-26 -64 -18 -56 -12 -50C-20 -48 -28 -42 -33 -32C-38 -42 -40 -56 -36 -68Z", warm, 0.85)
    p.shape(
        "M-32 -60C-27 -57 -22 -53 -19 -49L-31 -41C-34 -48 -34 -55 -32 -60ZM32 -59C27 -56 22 -52 20 -49L31 -41C34 -47 34 -54 32 -59Z",
        "#6a3a48",
    )
    p.shape("M-5 -15H5L0 -9Z", "#8a4a4a")
    p.line("M0 -9V-6M0 -6Q-5 -1 -10 -4M0 -6Q5 -1 10 -4", "#4b3a60", 1.5)
    p.line("M-18 -12L-44 -17M-18 -8L-43 -7M18 -12L44 -17M18 -8L43 -7", "#7f6f94", 1.2, 0.8)
    p.save("inn/cat-head")

    p = Picture(-26, -10, 52, 20, 3, bake=2)
    for x in (-16, 16):
        p.ellipse(x, 0, 8.5, 7, p.radial(x, 0, 9, (0, "#fff0a0"), (1, "#ffb52e")))
        p.ellipse(x, 0, 2.2, 6.4, "#1b1430")
        p.ellipse(x - 2.5, -2.5, 1.6, 1.6, "#fffdf2")
    p.save("inn/cat-eyes")
    p = Picture(-26, -10, 52, 20, 3, bake=2)
    p.line("M-24 -1Q-16 6 -8 -1M8 -1Q16 6 24 -1", "#8a6a6a", 2.2)
    p.save("inn/cat-eyes-shut")

    p = Picture(-40, -14, 130, 40, 3, bake=1.8)
    p.line("M0 0C-14 6 -22 14 -4 16C20 19 44 16 66 12", fur, 13)
    p.line("M-14 10C-8 9 20 11 62 7", warm, 2, 0.5)
    p.save("inn/cat-tail")


def on_the_counter():
    def picture(name, box, draw, seed=1, lit=None):
        p = Picture(*box, seed, bake=1.5)
        draw(p)
        if lit:
            p.light(Room("#8f7a9c", Light(*lit, "#ffc98a", 1)))
        p.save(f"inn/{name}")

    def shadow(p, width):
        p.shadow(0, 1, width * 1.15, opacity=0.65)

    def candlestick(p):
        shadow(p, 80)
        candle(p, 0, 2, 21, 62)
        p.line("M22 -6q16 -4 12 -14q-5 -8 -12 0", "#c08a45", 4)

    def kettle(p):
        shadow(p, 170)
        p.line("M-46 -78C-50 -150 50 -150 46 -78", "#3a2229", 8)
        p.shape("M60 -40C86 -44 84 -78 104 -86L112 -78C100 -66 98 -26 64 -18Z", "#8f5a3c")
        p.shape(
            "M-72 -34C-72 -70 -40 -84 0 -84C40 -84 72 -70 72 -34C72 -10 54 0 0 0C-54 0 -72 -10 -72 -34Z",
            p.linear(-72, -80, 70, 0, (0, "#f0b070"), (0.4, "#b5693f"), (1, "#5e2f2a")),
        )
        p.shape("M-34 -78Q0 -100 34 -78Q0 -70 -34 -78Z", "#c98050")
        p.ellipse(0, -94, 8, 7, "#3a2229")
        p.line("M-56 -50C-52 -64 -36 -72 -20 -74", "#ffe6b8", 5, 0.7)
        p.line("M-66 -22Q0 -12 66 -22", "#6a3430", 2.5, 0.6)

    def guestbook(p):
        p.shadow(4, 6, 214, 36, 0.8)
        p.shape(p.cut([(-92, -14), (84, -18), (96, 6), (-84, 10)], 1.2), "#6a3440")
        p.shape(
            p.cut([(-86, -22), (-4, -20), (2, 4), (-80, 6)], 1.2),
            p.linear(-86, 0, 0, 0, (0, "#f3e4c2"), (0.85, "#e6d2a8"), (1, "#b99a78")),
        )
        p.shape(
            p.cut([(-4, -20), (78, -25), (90, -1), (2, 4)], 1.2),
            p.linear(0, 0, 88, 0, (0, "#b99a78"), (0.15, "#efe0bd"), (1, "#e2cda2")),
        )
        for k in range(4):
            p.line(
                f"M{-76 + k} {-16 + k * 5}L{-18 + k} {-15 + k * 5}M{12 + k * 2} {-17 + k * 5}L{64 + k * 2} {-20 + k * 5}",
                "#7a5a54",
                1.5,
                0.6,
            )
        p.shape(
            "M48 -22C60 -54 78 -78 104 -90C104 -66 84 -38 56 -20Z",
            p.linear(50, -20, 104, -90, (0, "#c9bce0"), (1, "#f6e7c1")),
        )
        p.line("M44 -14L98 -84", "#8a6a6a", 1.6)

    def slips(p):
        """Three that belong together, kept in the guest book."""
        for x, lean, paint in ((-62, -7, "#e6a6a0"), (-38, 3, "#f3d78a"), (-14, 9, "#a8c8d8")):
            p.shape(p.cut([(x - 9 + lean, -47), (x + 11 + lean, -49), (x + 9, -20), (x - 9, -20)], 1), paint)
            p.line(f"M{x - 4 + lean} -41L{x + 6 + lean} -42M{x - 5 + lean} -34L{x + 6 + lean} -35", "#7a5a54", 1.6, 0.7)

    def glasses(p):
        shadow(p, 150)
        for x, y in ((-48, -2), (0, 2), (46, -3)):
            p.shape(
                f"M{x - 20} {y - 52}H{x + 20}L{x + 16} {y}H{x - 16}Z",
                p.linear(x - 20, 0, x + 20, 0, (0, "#ffe9c0", 0.6), (0.3, "#c9b8d8", 0.22), (1, "#f0c9a0", 0.45)),
            )
            p.add(
                f'<ellipse cx="{x}" cy="{y - 52}" rx="20" ry="4.5" fill="#fff3cf" fill-opacity=".18" stroke="#ffe9c0" stroke-width="1.8" stroke-opacity=".75"/>'
            )
            p.line(f"M{x - 14} {y - 44}L{x - 11} {y - 8}", "#fffdf2", 3, 0.75)
            p.line(f"M{x - 14} {y}Q{x} {y + 4} {x + 14} {y}", "#ffe9c0", 2.5, 0.6)

    picture("candlestick", (-46, -76, 92, 84), candlestick)
    picture("kettle", (-96, -150, 220, 164), kettle, lit=(-60, -90, 260))
    picture("guestbook", (-104, -96, 214, 120), guestbook, lit=(-110, -60, 330))
    picture("slips", (-86, -60, 96, 48), slips, lit=(-110, -60, 330))
    picture("glasses", (-86, -64, 172, 78), glasses)


def keepsakes():
    """What the story leaves in the room. All hidden until it happens."""

    def picture(name, box, draw, lit=None, seed=2):
        p = Picture(*box, seed, bake=1.6)
        draw(p)
        if lit:
            p.light(Room("#8f7a9c", Light(*lit, "#ffc98a", 1)))
        p.save(f"inn/{name}")

    def umbrella(p):
        p.line("M0 -118C0 -134 20 -134 19 -120", "#d9a45a", 5)
        p.line("M0 -118V0", "#3a2a4f", 3.5)
        p.shape(
            "M-3 -104C-14 -70 -16 -40 -3 -8H3C15 -40 13 -72 3 -104Z",
            p.linear(-14, 0, 14, 0, (0, "#b0a0e8"), (0.5, "#8f7fc9"), (1, "#5a4a94")),
        )
        p.line("M-2 -96C-6 -60 -6 -36 -1 -12M3 -96C8 -64 8 -36 2 -12", "#5a4a94", 1.6)
        p.line("M-11 -56Q0 -50 11 -56", "#ffd98a", 2.5)

    def umbrella_open(p):
        """On its rim, so that its lining can be read: half a recipe, round and round."""
        p.shadow(4, 0, 120, opacity=0.6)
        rim, points = [], 8
        for i in range(points * 6):
            turn = 2 * math.pi * i / (points * 6)
            reach = 1 - 0.09 * abs(math.sin(turn * points / 2))
            rim.append((70 * reach * math.cos(turn), -64 + 63 * reach * math.sin(turn)))
        p.shape(smooth(rim), p.linear(-70, -120, 70, 0, (0, "#b0a0e8"), (0.5, "#8f7fc9"), (1, "#5a4a94")))
        lining = [(x * 0.9, -64 + (y + 64) * 0.9) for x, y in rim]
        p.shape(smooth(lining), p.radial(-16, -80, 90, (0, "#f6e7c1"), (0.7, "#e2cd9f"), (1, "#b99a78")))
        for radius in (20, 32, 44, 54):
            for start in range(0, 360, 30):
                a, b = math.radians(start + radius), math.radians(start + radius + 17)
                p.line(
                    f"M{radius * math.cos(a):.1f} {-64 + radius * 0.9 * math.sin(a):.1f}"
                    f"L{radius * math.cos(b):.1f} {-64 + radius * 0.9 * math.sin(b):.1f}",
                    "#4a3a4f",
                    1.8,
                    0.75,
                )
        p.ellipse(22, -92, 12, 10, "#b5723a", 0.3)
        for i in range(points):
            turn = 2 * math.pi * i / points
            p.line(f"M0 -64L{66 * math.cos(turn):.1f} {-64 + 59 * math.sin(turn):.1f}", "#6a5a72", 1.5, 0.8)
        p.line("M0 -64L34 -22", "#3a2a4f", 4)
        p.line("M34 -22C46 -8 58 -20 48 -30", "#d9a45a", 5.5)

    def bell(p):
        p.line("M0 -52V-40", "#3a2229", 5)
        p.line("M-26 -52H26", "#3a2229", 7)
        p.shape(
            "M-8 -38C-8 -46 8 -46 8 -38C22 -34 22 -10 32 2Q0 10 -32 2C-22 -10 -22 -34 -8 -38Z",
            p.linear(-30, 0, 30, 0, (0, "#fff0b8"), (0.3, "#e8b04c"), (1, "#8a5a34")),
        )
        p.line("M-30 0Q0 8 30 0", "#6a4030", 2, 0.7)
        p.ellipse(0, 9, 6.5, 6.5, "#7a4f2e")
        p.line("M-15 -6C-12 -16 -12 -26 -7 -32", "#fffbe8", 3.5, 0.7)

    def loaf(p):
        p.shadow(0, 0, 166, opacity=0.65)
        p.shape(
            "M-74 -6C-84 -34 -58 -58 0 -60C58 -58 84 -34 74 -6Q0 4 -74 -6Z",
            p.linear(0, -60, 0, 0, (0, "#e8b06a"), (0.45, "#c47f44"), (1, "#7a4430")),
        )
        for x in (-42, -8, 26):
            p.shape(
                smooth([(x, -50), (x + 14, -46), (x + 26, -24), (x + 22, -20), (x + 8, -30), (x - 2, -44)]), "#f6d9a0"
            )
            p.line(f"M{x} -50Q{x + 18} -42 {x + 24} -22", "#8a5030", 2, 0.7)
        for _ in range(14):
            p.ellipse(p.hand.uniform(-55, 55), p.hand.uniform(-52, -16), 1.6, 1, "#fff3d6", 0.75)

    picture("umbrella", (-22, -138, 46, 142), umbrella)
    picture("umbrella-open", (-76, -134, 156, 142), umbrella_open)
    picture("bell", (-38, -60, 76, 80), bell)
    picture("loaf", (-84, -66, 168, 76), loaf, lit=(-40, -50, 260))


def ottolines_jar():
    """What she has with her: wrapped in a scarf, and later without it."""

    def glass(p, inside):
        outline = "M-26 -88C-42 -78 -45 -60 -45 -40V-14C-45 -2 -36 2 0 2C36 2 45 -2 45 -14V-40C45 -60 42 -78 26 -88Z"
        p.shadow(0, 2, 118, opacity=0.55)
        p.shape(outline, inside)
        return outline

    def lid(p):
        p.shape(
            p.box_of(-31, -104, 62, 17, 1.5), p.linear(-31, 0, 31, 0, (0, "#e8dcc8"), (0.3, "#b8a8a0"), (1, "#5f5468"))
        )
        p.line("M-28 -90H28", "#4a3f58", 2.5, 0.6)

    p = Picture(-66, -124, 132, 140, 3, bake=2)
    glass(p, p.linear(-45, 0, 45, 0, (0, "#c9c2dc"), (1, "#6a6488")))
    lid(p)
    p.shape(
        "M-49 -76C-30 -64 30 -64 49 -76C55 -56 54 -26 48 -8C30 4 -30 4 -48 -8C-54 -26 -55 -56 -49 -76Z",
        p.linear(-50, 0, 50, 0, (0, "#c9a0c8"), (0.35, "#9a6aa8"), (1, "#54386e")),
    )
    for k, y in enumerate((-60, -46, -30, -15)):
        p.line(f"M-50 {y - 4}Q{-6 + k * 5} {y + 12} 50 {y - 6}", "#f0c8d8" if k % 2 else "#4a2f62", 3.5, 0.55)
    p.shape("M-8 -66C-18 -84 -36 -78 -30 -66C-26 -58 -16 -60 -8 -66Z", "#b888bc")
    p.shape("M-4 -66C6 -86 26 -80 20 -68C16 -60 4 -60 -4 -66Z", "#a878b0")
    p.shape("M-10 -66C-14 -48 -28 -44 -32 -32L-18 -28C-10 -40 -4 -52 -4 -64Z", "#a878b0")
    p.light(Room("#9a88a8", Light(-60, -70, 190, "#ffd09a", 0.9)))
    p.save("guests/ottoline/jar")

    p = Picture(-66, -124, 132, 140, 4, bake=2)
    outline = glass(p, p.radial(0, -42, 62, (0, "#f4f8ff"), (0.5, "#a8bcf4"), (1, "#4c5aa4")))
    # The other moon, asleep, with a chip at one side.
    p.ellipse(0, -40, 31, 31, p.radial(-9, -50, 44, (0, "#ffffff"), (0.6, "#eef2ff"), (1, "#b9c6f2")))
    p.shape("M33 -52L20 -46L25 -38L19 -32L34 -28Z", "#90a4e6")
    for x, y, r in ((-12, -50, 5), (6, -26, 6), (-15, -30, 3.5), (8, -54, 3)):
        p.ellipse(x, y, r, r * 0.9, "#b4c0ea", 0.75)
    p.line("M-14 -41q4 4 8 0M4 -41q4 4 8 0", "#6a78b4", 2.2)
    lid(p)
    p.line("M-36 -62C-40 -44 -40 -28 -37 -14", "#ffffff", 4.5, 0.85)
    p.line(outline, "#dfe8ff", 2, 0.6)
    p.save("guests/ottoline/moon")

    p = Picture(-256, -256, 512, 512, 1, bake=0.25)
    p.shape(
        p.whole(),
        p.radial(0, 0, 256, *((i / 8, "#a8c0ff", 0.6 * (1 - i / 8) ** 2) for i in range(9))),
    )
    p.save("guests/ottoline/moonlight")


def umbrella_lining():
    """The umbrella from behind the door, seen from where the rain never was."""
    p = Picture(-470, -440, 940, 880, 12, bake=1)
    around = lambda radius, part: (radius * math.sin(2 * math.pi * part), -radius * math.cos(2 * math.pi * part))

    def cover(radius, sag, turn=1 / 16):
        """Eight ribs with the cloth hanging a little between them."""
        path = "M{:.1f} {:.1f}".format(*around(radius, turn))
        for k in range(8):
            middle, corner = around(radius * sag, turn + (k + 0.5) / 8), around(radius, turn + (k + 1) / 8)
            path += "Q{:.1f} {:.1f} {:.1f} {:.1f}".format(*middle, *corner)
        return path + "Z"

    p.shape(cover(424, 0.86), "#140a18", 0.6, p.blur(12))
    p.shape(cover(420, 0.86), p.radial(-60, -80, 470, (0, "#b0a0e8"), (0.8, "#8f7fc9"), (1, "#5a4a94")))
    paper = cover(374, 0.86)
    p.shape(paper, p.radial(-70, -90, 430, (0, "#fbf0d4"), (0.6, "#efe0bd"), (1, "#cfb489")))
    with p.group(clip=p.clip(paper)):
        for k in range(0, 8, 2):  # every other strip was cut from another sheet
            a, b = around(500, (k + 0.5) / 8), around(500, (k + 1.5) / 8)
            p.shape("M0 0L{:.1f} {:.1f}L{:.1f} {:.1f}Z".format(*a, *b), "#a8845a", 0.13)
        # Soup.
        p.ellipse(150, 118, 62, 56, "#a8643a", 0.16)
        p.line("M93 100C100 60 190 50 208 104C222 160 160 184 122 168C96 156 88 130 93 100Z", "#a8643a", 7, 0.3)
        # Handwriting, round and round; one has to turn the umbrella to read it.
        strokes = ("c2 -11 8 -11 7 -1", "c3 -12 9 -9 7 0", "c6 -24 12 -26 6 -2", "c-1 -10 9 -12 8 -2c-1 4 1 4 3 2")
        for radius in range(92, 340, 32):
            turned = start = p.hand.uniform(0, 360)
            while True:
                letters = p.hand.randint(2, 7)
                width = math.degrees((letters * 8.5 + 15) / radius)
                if turned + width > start + 360:
                    break
                with p.group(transform=f"rotate({number(turned)})"):
                    word = "".join(p.hand.choice(strokes) for _ in range(letters))
                    p.line(f"M0 {-radius}{word}", "#3a2838", 2.6, 0.8)
                turned += width
    for k in range(8):  # ribs, and the stretchers that hold them
        x, y = around(418, 1 / 16 + k / 8)
        p.line(f"M0 0L{number(x)} {number(y)}", "#3a2a4f", 7)
        p.line(f"M-2 -2L{number(x - 2)} {number(y - 2)}", "#d9a45a", 2.4, 0.85)
        p.ellipse(x, y, 7, 7, "#ffd98a")
    p.ellipse(4, 6, 44, 44, "#140a18", 0.45, p.blur(6))
    p.ellipse(0, 0, 38, 38, p.radial(-10, -12, 44, (0, "#ffe6a0"), (0.5, "#d9a04a"), (1, "#7a4f2e")))
    p.ellipse(0, 0, 15, 15, "#3a2229")
    p.light(Room("#c9b4bc", Light(-240, -320, 1000, "#ffe6bc", 0.9)))
    p.save("inn/umbrella-lining")


def wall_pictures():
    """Small paintings of what stands outside. One of them hangs by the window, another each time."""

    def framed(name, sky, paint, seed):
        p = Picture(-72, -56, 144, 112, seed, bake=2)
        p.shape(p.box_of(-66, -48, 134, 102), "#1a1022", 0.45, p.blur(3))  # on the wall
        p.shape(p.box_of(-66, -50, 132, 100), p.linear(0, -50, 0, 50, (0, "#b98048"), (1, "#6f4430")))
        p.shape(p.box_of(-56, -40, 112, 80, 1), "#3a2229")
        canvas = p.box_of(-53, -37, 106, 74, 0.6)
        p.shape(canvas, p.linear(0, -37, 0, 37, *sky))
        with p.group(clip=p.clip(canvas)):
            paint(p)
        p.line("M-60 -44H58", "#ffdf9e", 2, 0.6)
        p.light(Room("#8d7c9c", Light(-60, -70, 240, "#ffc98a", 0.9)))
        p.save(f"inn/picture-{name}")

    def ground(p, height, fill):
        p.shape(smooth([(-60, height), (-20, height - 5), (20, height + 1), (60, height - 4), (60, 50), (-60, 50)]), fill)

    def cat(p):
        ground(p, 22, "#5b3a4a")
        p.shape(smooth([(-16, 24), (-15, 4), (-6, -8), (8, -7), (16, 8), (17, 24)]), "#1b1430")
        p.shape("M-12 -6L-12 -24L-4 -18H5L13 -24L13 -6Q0 4 -12 -6Z", "#1b1430")
        p.line("M16 20C30 24 34 12 27 5", "#1b1430", 5)
        for x in (-5, 6):
            p.ellipse(x, -11, 2.3, 2, "#ffd25e")

    def lantern(p):
        ground(p, 26, "#2a2148")
        p.glow(0, -2, 46, strength=0.9)
        p.line("M0 -40V-20", "#3a2229", 2.5)
        p.shape("M-10 -18H10L14 14H-14Z", "#ffe9a8")
        p.line("M-10 -18H10L14 14H-14ZM0 -18V14", "#3a2229", 3)
        p.shape("M-13 -18Q0 -32 13 -18Z", "#3a2229")

    def tree(p):
        ground(p, 20, "#8a93c0")
        p.line("M2 26C-2 10 4 0 0 -12M1 2C-10 -4 -16 -10 -20 -20M1 -4C12 -10 18 -12 24 -24M0 -10C-4 -20 -6 -26 -5 -34", "#2a1b30", 5)
        p.line("M-14 -12L-27 -13M18 -16L32 -17M-4 -22L8 -32", "#2a1b30", 2.5)

    def fence(p):
        ground(p, 14, "#c9cfe8")
        for x in range(-46, 60, 18):
            lean = p.hand.uniform(-3, 3)
            p.line(f"M{x} 26L{x + lean} -6", "#5b3a3a", 5)
        p.line("M-60 4L60 0M-60 16L60 13", "#6f4a44", 4)

    def signpost(p):
        ground(p, 22, "#6f7f5a")
        p.line("M0 32V-28", "#4a2a2a", 5)
        p.shape("M-4 -26H30L38 -20L30 -14H-4Z", "#d9a45a")
        p.shape("M4 -10H-30L-38 -4L-30 2H4Z", "#c08a4c")
        p.shape("M-4 6H22L29 11L22 16H-4Z", "#d3946a")

    def kettle(p):
        p.shape("M-24 14C-26 -8 -14 -16 0 -16C14 -16 26 -8 24 14C16 24 -16 24 -24 14Z", "#c47a4a")
        p.shape("M20 4L38 -10L41 -6L24 14Z", "#a8643a")
        p.line("M-15 -13C-16 -34 16 -34 15 -13", "#3a2229", 4)
        p.line("M-16 0C-14 -6 -10 -9 -5 -10", "#ffe0a8", 3, 0.8)

    def bell(p):
        p.glow(0, 0, 44, strength=0.5)
        p.shape("M-5 -20C-5 -27 5 -27 5 -20C16 -16 15 4 24 14H-24C-15 4 -16 -16 -5 -20Z", "#e8b04c")
        p.ellipse(0, 19, 5, 5, "#8a5a34")
        p.line("M-11 6C-9 -4 -8 -10 -5 -14", "#fff6d0", 2.5, 0.8)

    def book(p):
        p.shape("M-38 16L-34 -16Q-16 -22 0 -14Q16 -22 34 -16L38 16Q16 10 0 18Q-16 10 -38 16Z", "#f3e6c6")
        p.line("M0 -14V18M-38 17Q-16 12 0 20Q16 12 38 17", "#6a3440", 3)
        p.line("M-28 -8Q-16 -12 -6 -7M-29 1Q-16 -3 -6 2M8 -7Q18 -12 28 -8M8 2Q18 -3 29 1", "#8a7a7a", 1.8)

    def loaf(p):
        p.shape("M-34 16C-42 -6 -22 -18 0 -18C22 -18 42 -6 34 16Z", "#cf8f52")
        p.line("M-18 -8L-10 4M-2 -12L6 2M14 -8L22 5", "#f6d9a0", 4)

    def glasses(p):
        for x in (-26, 0, 26):
            p.shape(f"M{x - 10} -12H{x + 10}L{x + 7} 20H{x - 7}Z", "#c9d4f0", 0.55)
            p.shape(f"M{x - 9} 2H{x + 9}L{x + 7} 20H{x - 7}Z", ("#d9573f", "#e0a83a", "#9a6bb5")[x // 26 + 1], 0.85)

    def flame(p):
        p.glow(0, -12, 50, strength=0.9)
        p.shape("M-7 -4H7V24H-7Z", "#f6e7c1")
        p.shape("M0 -30C8 -18 8 -8 0 -7C-8 -8 -8 -18 0 -30Z", "#ffd25e")

    def umbrella(p):
        p.line("M0 -18V20C0 28 -10 28 -10 20", "#d9a45a", 3)
        p.shape("M-36 2C-32 -20 -16 -28 0 -28C16 -28 32 -20 36 2Q27 -5 18 2Q9 -5 0 2Q-9 -5 -18 2Q-27 -5 -36 2Z", "#8f7fc9")

    night = ((0, "#2b2757"), (1, "#6a5a94"))
    dusk = ((0, "#5a4a8a"), (0.6, "#c97a6a"), (1, "#ffc98a"))
    day = ((0, "#8fa6cf"), (1, "#e8dfe0"))
    wall = ((0, "#4a6a6a"), (1, "#2a4048"))
    for seed, (name, sky, paint) in enumerate(
        (
            ("cat", dusk, cat),
            ("lantern", night, lantern),
            ("tree", dusk, tree),
            ("fence", day, fence),
            ("signpost", day, signpost),
            ("kettle", wall, kettle),
            ("bell", night, bell),
            ("book", wall, book),
            ("loaf", wall, loaf),
            ("glasses", night, glasses),
            ("candle", night, flame),
            ("umbrella", day, umbrella),
        )
    ):
        framed(name, sky, paint, seed + 5)


def foreground():
    """Dark things close to the eye: they make the room deep."""
    p = Picture(-1240, -570, 2640, 250, 6, bake=1)
    foot = -512
    p.shape(p.box_of(-1250, -590, 2660, foot + 590, 3), "#6a4036")
    p.line(f"M-1250 {foot}Q0 {foot + 3} 1410 {foot}", "#c98d5e", 3, 0.6)
    # Above the warm end: herbs, a pan, a ladle, onions on a string.
    for x, length, fill in (
        (-1120, 140, "#7a8a5a"),
        (-930, 138, "#7a8a5a"),
        (-866, 112, "#8a7a9a"),
        (-560, 118, "#8f9a6a"),
    ):
        herbs(p, x, foot, length, fill)
    p.line(f"M-780 {foot}v58", "#5a4450", 7)
    p.ellipse(-780, foot + 104, 50, 50, p.linear(-826, foot + 60, -736, foot + 150, (0, "#e09a62"), (1, "#6a3430")))
    p.ellipse(-776, foot + 108, 38, 38, "#7a4030")
    p.line(f"M-690 {foot}v110", "#8a7a88", 6)
    p.shape(f"M-710 {foot + 108}H-668C-668 {foot + 142} -710 {foot + 142} -710 {foot + 108}Z", "#8a7a88")
    p.line(f"M-628 {foot}v130", "#c9a878", 4)
    for k in range(5):
        x, y = -628 + (13 if k % 2 else -13), foot + 48 + k * 20
        p.ellipse(x, y, 16, 14.5, ["#d98f52", "#c47a4a"][k % 2])
        p.line(f"M{x - 8} {y - 6}q3 -5 8 -5", "#ffd9a0", 2, 0.5)
    # Above the far end: glasses and more herbs.
    for k in range(4):
        x, y = 580 + k * 60, foot
        p.line(f"M{x - 20} {y + 4}H{x + 20}", "#8a5846", 7)
        p.line(f"M{x} {y + 6}v40", "#c9b8d8", 4, 0.6)
        p.shape(
            f"M{x - 3} {y + 44}C{x - 28} {y + 58} {x - 26} {y + 90} {x - 20} {y + 106}H{x + 20}C{x + 26} {y + 90} {x + 28} {y + 58} {x + 3} {y + 44}Z",
            p.linear(x - 24, 0, x + 24, 0, (0, "#ffe9c0", 0.8), (0.35, "#b8a8cc", 0.35), (1, "#ffd9a0", 0.6)),
        )
        p.line(f"M{x - 15} {y + 98}C{x - 18} {y + 82} {x - 16} {y + 68} {x - 8} {y + 58}", "#fffdf2", 3, 0.7)
    for x, length, fill in (
        (846, 142, "#8a9a62"),
        (908, 112, "#a87a6a"),
        (1060, 150, "#7a8a5a"),
        (1230, 120, "#8a7a9a"),
    ):
        herbs(p, x, foot, length, fill)
    p.light(Room("#3a2c4c", Light(-700, -250, 560, "#d98848", 0.9), Light(700, -250, 520, "#d98848", 0.8)))
    p.save("inn/hanging")


def daylight():
    """What comes in through the window, lies across the room, and hangs in the air before everything in it."""
    for name, tint, strength, air in (
        ("moon", "#8f9aff", 0.24, 0.16),
        ("rain", "#7f90d0", 0.2, 0.1),
        ("dusk", "#ff9a70", 0.5, 0.2),
        ("fog", "#c0bcd8", 0.35, 0.2),
        ("morning", "#ffe6c4", 0.5, 0.25),
    ):
        p = Picture(-420, -430, 1250, 690, 1, bake=0.5)
        fill = p.linear(500, -60, 60, 230, (0, tint, strength), (0.5, tint, strength * 0.5), (1, tint, 0))
        soft = p.blur(16)
        for k in range(3):
            x = 372 + k * 84
            p.shape(f"M{x} -190H{x + 66}V0L{x - 330 + k * 20} 236H{x - 480 + k * 20}Z", fill, 0.55, soft)
        p.shape(
            p.whole(), p.radial(490, -90, 330, (0, tint, strength * 0.6), (0.5, tint, strength * 0.2), (1, tint, 0))
        )
        p.save(f"inn/light-{name}")

        p = Picture(-1240, -700, 2480, 1400, 1, bake=0.1)
        p.shape(
            p.whole(),
            p.radial(490, -90, 1500, (0, tint, air), (0.3, tint, air * 0.8), (0.65, tint, air * 0.35), (1, tint, 0)),
        )
        p.save(f"inn/air-{name}")


if __name__ == "__main__":
    room()
    stove_in_the_hearth()
    counter()
    furniture()
    windows()
    window_frame()
    fire()
    raindrop()
    lantern()
    cat()
    on_the_counter()
    keepsakes()
    ottolines_jar()
    umbrella_lining()
    wall_pictures()
    foreground()
    daylight()
