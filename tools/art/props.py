#!/usr/bin/env python3
"""Paints what the story moves about in the taproom into content/art/inn."""
from inn import LIGHT, WINDOW
from paint import Light, Picture, Room, smooth


COUNTER = Room("#8f7a9c", Light(-40, -60, 300, "#ffc98a", 1))


def in_the_room(name, box, paint, *more, seed=1):
    """Painted where it stands, in the light of that place."""
    p = Picture(*box, seed, bake=2)
    paint(p)
    p.light(Room(LIGHT.ambient, *LIGHT.lights, *more))
    p.save(f"inn/{name}")


def on_the_counter(name, box, paint, light=COUNTER, seed=1):
    p = Picture(*box, seed, bake=1.8)
    paint(p)
    p.light(light)
    p.save(f"inn/{name}")


def slippers(p):
    """Put down side by side, toes to the door."""
    for x, y in ((-352, 196), (-314, 203)):
        p.shadow(x - 4, y + 6, 66, 20, 0.8)
        with p.group(transform=f"translate({x} {y}) rotate(28)"):
            p.shape("M-34 4C-36 -7 -26 -11 -8 -10L22 -9C32 -8 35 0 31 6C14 12 -16 12 -34 4Z", "#5a4450")  # sole
            p.shape("M-4 -7L21 -8C29 -7 31 0 27 3C14 7 2 6 -6 3Z", "#f0dcc0")  # where the heel goes
            p.shape(
                "M8 5C-6 11 -28 9 -34 2C-37 -9 -26 -21 -10 -22C0 -22 7 -16 8 -8Z",
                p.linear(-30, -22, 4, 10, (0, "#c4d8ea"), (0.5, "#8fabc6"), (1, "#5f7d9c")),
            )
            p.line("M-5 -21C5 -18 10 -8 8 5", "#f6e4c6", 6)  # a woollen edge
            p.line("M-29 -7C-26 -14 -20 -17 -13 -18", "#eef6fc", 2.5, 0.7)


def geranium(nods):
    x, foot = WINDOW[0] + 206, WINDOW[1] + WINDOW[3]

    def stalk(p, reach, height, lean=0):
        top = (x + reach, foot - 30 - height)
        p.line(f"M{x + reach * .2} {foot - 28}Q{x + reach * .3} {foot - 30 - height * .7} {top[0] + lean} {top[1]}", "#6f9a58", 4)
        return top[0] + lean, top[1]

    def leaf(p, at, size, shade):
        px, py = at
        p.shape(p.pebble(px - size, py - size * 0.8, size * 2, size * 1.6, 0.13, 0.1), shade)
        p.line(f"M{px - size * .55} {py}Q{px} {py - size * .75} {px + size * .55} {py}", "#4a7048", 2, 0.8)

    def flower(p, at, size):
        px, py = at
        for dx, dy, tint in (
            (-0.7, 0.1, "#d84a4a"), (0.7, 0.15, "#c93c48"), (-0.35, -0.6, "#f0685c"), (0.4, -0.55, "#e85650"),
            (0, 0.4, "#b8303f"), (0, -0.1, "#ff8a74"),
        ):  # fmt: skip
            p.shape(p.pebble(px + dx * size - size * 0.5, py + dy * size - size * 0.45, size, size * 0.9, 0.15, 0), tint)

    def paint(p):
        if nods:  # asleep, or waiting for its tea
            leaf(p, stalk(p, -27, 22, -4), 13, "#78a55e")
            p.line(f"M{x + 5} {foot - 28}C{x + 16} {foot - 74} {x + 42} {foot - 62} {x + 36} {foot - 22}", "#6f9a58", 4)
            leaf(p, (x + 36, foot - 16), 12, "#5f8a50")
            leaf(p, stalk(p, 2, 24), 14, "#8ab86a")
            p.line(f"M{x - 2} {foot - 28}C{x - 4} {foot - 112} {x - 34} {foot - 108} {x - 35} {foot - 78}", "#6f9a58", 4)
            flower(p, (x - 35, foot - 70), 11)
        else:
            leaf(p, stalk(p, -29, 26), 13, "#78a55e")
            leaf(p, stalk(p, 29, 30), 13, "#5f8a50")
            leaf(p, stalk(p, -13, 48), 12, "#6a9a56")
            leaf(p, stalk(p, 2, 22), 14, "#8ab86a")
            flower(p, stalk(p, -6, 94), 14)
            flower(p, stalk(p, 19, 70), 11)
        p.shape(
            p.cut([(x - 19, foot - 30), (x + 19, foot - 30), (x + 14, foot), (x - 14, foot)], 1),
            p.linear(x - 19, 0, x + 19, 0, (0, "#e08a5a"), (1, "#96482f")),
        )
        p.shape(p.box_of(x - 22, foot - 36, 44, 10, 1), "#c9704a")

    return (x - 60, foot - 150, 120, 156), paint


def behind_a_jug(p):
    """The stub lies face down; who does not know of it sees a jug."""
    x, foot = -34, -195
    p.shape(p.cut([(x - 30, foot - 4), (x - 24, foot - 34), (x + 4, foot - 30), (x + 2, foot - 2)], 0.8), "#fff3d2")
    p.line(f"M{x - 27} {foot - 6}L{x - 21} {foot - 31}", "#d9b98a", 2, 0.8)
    p.line(f"M{x + 14} {foot - 34}C{x + 34} {foot - 38} {x + 32} {foot - 8} {x + 13} {foot - 12}", "#4a6a86", 5)
    p.shape(
        f"M{x - 11} {foot - 46}H{x + 13}L{x + 11} {foot - 36}C{x + 24} {foot - 24} {x + 18} {foot - 4} {x + 10} {foot}"
        f"H{x - 10}C{x - 19} {foot - 4} {x - 23} {foot - 24} {x - 10} {foot - 36}Z",
        p.linear(x - 20, 0, x + 20, 0, (0, "#a8cce0"), (0.5, "#6a94b4"), (1, "#3a5876")),
    )
    p.line(f"M{x - 15} {foot - 16}Q{x} {foot - 10} {x + 16} {foot - 16}", "#f0e4c8", 3, 0.9)


def stool(p):
    """At the end of the counter. Nobody has taken it yet."""
    x, seat = 862, 150
    p.shadow(x, 238, 170, 26, 0.6)
    for top, foot in ((-40, -52), (40, 52), (-12, -14), (14, 18)):
        p.shape(
            p.cut([(x + top - 6, seat), (x + top + 6, seat), (x + foot + 6, 300), (x + foot - 6, 300)], 1),
            p.linear(x + top - 6, 0, x + top + 6, 0, (0, "#b57a52"), (1, "#6a4036")),
        )
    p.line(f"M{x - 46} {seat + 58}H{x + 46}", "#8a5846", 8)
    p.ellipse(x, seat + 4, 62, 17, "#6a4036")
    p.ellipse(x, seat - 3, 62, 17, p.linear(x - 62, 0, x + 62, 0, (0, "#d9a070"), (1, "#9a6448")))
    # A cushion that has taken on somebody's shape.
    p.shape(
        smooth([(x - 52, seat - 8), (x - 44, seat - 22), (x - 10, seat - 20), (x + 14, seat - 19), (x + 45, seat - 23),
                (x + 53, seat - 8), (x + 30, seat + 3), (x - 28, seat + 3)]),
        p.linear(0, seat - 22, 0, seat + 4, (0, "#e09a7c"), (1, "#9a4654")),
    )  # fmt: skip
    p.line(f"M{x - 45} {seat - 13}Q{x} {seat - 2} {x + 46} {seat - 14}", "#ffd9a0", 2.5, 0.7)


def sitting_cat(p):
    fur, warm = "#1b1430", "#b06a44"
    p.shadow(0, 0, 130, opacity=0.7)
    p.line("M30 -12C66 -16 66 8 26 5C10 4 -6 4 -20 2", fur, 13)
    p.shape(
        "M-40 -2C-58 -28 -46 -66 -28 -100C-18 -116 20 -116 29 -100C48 -64 58 -26 40 -2Q0 6 -40 -2Z",
        p.linear(0, -110, 0, 0, (0, "#2f2344"), (1, fur)),
    )
    p.shape("M-47 -22C-50 -50 -38 -80 -27 -98C-18 -106 -12 -104 -16 -96C-30 -74 -40 -50 -40 -18Z", warm, 0.85)
    for x in (-12, 12):
        p.ellipse(x, -3, 12, 7, "#2f2344")
    p.line("M-17 -12C-20 -34 -16 -56 -12 -66M17 -12C20 -34 16 -56 12 -66M0 -10V-44", "#4b3a60", 2, 0.8)


def boat_inside(p):
    p.shape("M-990 322C-900 344 -830 330 -772 292L-778 420H-990Z", p.linear(0, 300, 0, 420, (0, "#5a2f2a"), (1, "#2a1420")))
    p.line("M-990 318C-900 340 -830 326 -772 288", "#e0a070", 9)


def boat(p):
    """The stern of one that is far too large for where the barrels were."""
    hull = "M-990 372C-900 396 -812 376 -752 300C-742 372 -752 470 -790 580H-990Z"
    p.shape(hull, p.linear(-990, 340, -760, 560, (0, "#d9824a"), (0.5, "#b05f38"), (1, "#6a3430")))
    inside = p.clip(hull)
    for drop in (44, 92, 142):
        p.line(
            f"M-990 {372 + drop}C-900 {396 + drop} -812 {372 + drop} -744 {306 + drop}", "#6a3430", 4, 0.8, clip=inside
        )
        p.line(
            f"M-990 {377 + drop}C-900 {401 + drop} -812 {377 + drop} -744 {311 + drop}", "#f0a468", 2, 0.6, clip=inside
        )
    p.line("M-752 298C-741 372 -750 470 -788 580", "#8a4a34", 13)
    p.line("M-748 300C-737 372 -746 470 -783 580", "#e8a878", 3, 0.6)
    p.line("M-990 368C-900 392 -814 372 -752 297", "#f0c08c", 12)
    p.line("M-990 364C-900 388 -814 368 -754 293", "#fff0cc", 2.5, 0.6)
    # A ring, and the rope that leads across the counter to the stove.
    p.add('<ellipse cx="-768" cy="352" rx="11" ry="13" fill="none" stroke="#4a3a40" stroke-width="5"/>')
    rope = "C-758 392 -732 384 -728 352C-724 318 -746 304 -728 274C-720 262 -716 252 -716 236"
    p.line(f"M-764 366{rope}", "#2a1722", 8, 0.35)
    p.line(f"M-768 362{rope}", "#e6cf9a", 7)
    p.line(f"M-768 362{rope}", "#a88a5a", 2, 0.7)


def blanket(p):
    """The second-best, tucked in over the edge of the boat."""
    edge = "C-936 374 -880 376 -822 346"
    cloth = f"M-978 352{edge}C-806 376 -800 420 -806 446C-860 478 -930 476 -984 462C-990 424 -988 384 -978 352Z"
    p.shape(cloth, p.linear(0, 350, 0, 470, (0, "#b99ae0"), (0.4, "#8d6fc0"), (1, "#5a4288")))
    inside = p.clip(cloth)
    for y, tint in ((26, "#f0e0c8"), (58, "#e8b878"), (90, "#f0e0c8")):
        p.line(f"M-990 {354 + y}C-936 {376 + y} -880 {378 + y} -800 {344 + y}", tint, 5, 0.75, clip=inside)
    p.line("M-930 372C-924 400 -934 440 -926 470M-868 370C-860 400 -868 440 -862 468", "#4a3474", 3, 0.5, clip=inside)
    for x in range(-976, -806, 17):
        y = 470 - abs(x + 900) * abs(x + 900) / 420
        p.line(f"M{x} {y - 4}L{x - 2} {y + 9}", "#f0e0c8", 3, 0.8)
    p.line(f"M-978 352{edge}", "#e4d0ff", 4, 0.8)


def knife_on_its_hook(p):
    """Where Gorse used to keep it."""
    x, y = -72, -98
    p.line(f"M{x} {y + 3}V{y + 27}", "#3a2a38", 7)
    p.line(f"M{x - 1} {y + 5}V{y + 24}", "#8a6a70", 2, 0.8)
    p.shape(f"M{x - 4} {y + 29}H{x + 4}L{x + 7} {y + 84}Q{x - 2} {y + 82} {x - 5} {y + 74}Z", "#e6e8f4")
    p.line(f"M{x + 2} {y + 32}L{x + 4} {y + 78}", "#a4a8c8", 2, 0.8)


def knife(p):
    p.shape("M-60 2C-30 -4 6 -3 26 1L22 5C-2 5 -34 6 -60 2Z", "#e6e8f4")
    p.line("M25 3L50 5", "#3a2a38", 6)


def cut_bread(p):
    p.shadow(0, 2, 190, opacity=0.6)
    p.shape(p.cut([(-86, -10), (78, -12), (92, 4), (-92, 6)], 1.2), "#a8704a")
    p.line("M-84 -9L78 -11", "#f0c08c", 2.5, 0.7)
    p.shape("M-74 -8C-82 -34 -60 -52 -22 -54C-6 -54 2 -50 2 -46V-6Z", p.linear(0, -54, 0, -4, (0, "#e8b06a"), (1, "#8a5030")))
    p.shape("M-12 -6C-16 -34 -8 -52 4 -53C20 -52 24 -30 18 -6Z", "#c47f44")
    p.shape("M-8 -8C-11 -32 -4 -47 4 -48C16 -47 18 -28 14 -8Z", "#fbe8c0")
    for x, lean in ((30, 8), (46, 14)):
        p.shape(f"M{x - 16} -2C{x - 10} -14 {x + 14 + lean} -18 {x + 24 + lean} -12C{x + 28 + lean} -6 {x + 8} 2 {x - 16} -2Z", "#c47f44")
        p.shape(f"M{x - 10} -3C{x - 5} -12 {x + 12 + lean} -15 {x + 20 + lean} -11C{x + 22 + lean} -7 {x + 6} 0 {x - 10} -3Z", "#fbe8c0")
    p.line("M-58 -34L-50 -26M-38 -44L-28 -32", "#fbe0b0", 4, 0.8)
    knife(p)


def bucket(p):
    """By the door. What is left in it has a moon of its own."""
    x, foot = -150, 152
    p.shadow(x, foot, 80, 16, 0.7)
    p.line(f"M{x - 25} {foot - 46}C{x - 22} {foot - 82} {x + 22} {foot - 82} {x + 25} {foot - 46}", "#5a4a58", 3.5)
    p.shape(
        p.cut([(x - 27, foot - 46), (x + 27, foot - 46), (x + 21, foot), (x - 21, foot)], 1),
        p.linear(x - 27, 0, x + 27, 0, (0, "#c98f62"), (1, "#6a4036")),
    )
    p.line(f"M{x - 25} {foot - 32}Q{x} {foot - 26} {x + 25} {foot - 32}M{x - 22} {foot - 9}Q{x} {foot - 4} {x + 22} {foot - 9}", "#4a3a48", 3)


def moon_in_the_bucket():
    x, top = -150, 106
    p = Picture(x - 60, top - 60, 120, 120, 1, bake=2)
    p.ellipse(x, top, 26, 8, "#2a2f5a")
    p.ellipse(x + 3, top, 11, 4.5, "#f4f6ff")
    p.glow(x, top - 4, 55, "#a8c0ff", 0.75)
    p.save("inn/moon-in-the-bucket")


def puddle(x, y, width):
    """What Bram brings in with him: dusk and a little fire in it."""

    def paint(p):
        reach = lambda part: [
            (x + dx * width * part, y + dy * width * part)
            for dx, dy in ((-0.5, 0), (-0.38, -0.07), (-0.14, -0.075), (0.1, -0.1), (0.36, -0.07), (0.5, -0.005), (0.4, 0.055),
                           (0.12, 0.07), (-0.12, 0.1), (-0.38, 0.06))
        ]  # fmt: skip
        p.shape(smooth(reach(1.06)), "#2f2138", 0.6)
        p.shape(smooth(reach(1)), p.linear(x - width / 2, 0, x + width / 2, 0, (0, "#ffc890"), (0.3, "#a8a4d8"), (1, "#6f78b8")))
        p.line(f"M{x - width * .36} {y - 1}Q{x - width * .2} {y - width * .045} {x - width * .02} {y - width * .03}", "#fff0d8", 3, 0.9)
        p.line(f"M{x + width * .12} {y + 2}Q{x + width * .24} {y + width * .03} {x + width * .36} {y + 3}", "#d8dcff", 2.5, 0.7)

    return (x - width * 0.6, y - 30, width * 1.2, 60), paint


def pebble(p):
    p.shadow(0, 0, 130, 18, 0.7)
    p.shape("M-44 -6C-46 -18 -22 -24 4 -23C32 -22 48 -14 44 -5C34 4 -36 4 -44 -6Z", p.linear(0, -24, 0, 2, (0, "#c9b8b4"), (1, "#7a6a74")))
    p.line("M-30 -15Q-8 -22 16 -19", "#f6e4d8", 3, 0.7)


def cup(spoon):
    """Of tea, on its saucer. It tastes of the one, and is to have the other."""

    def paint(p):
        p.shadow(0, 2, 116, 18, 0.7)
        p.ellipse(0, -4, 46, 9, "#9aa6c8")
        p.ellipse(0, -6, 46, 9, p.linear(-46, 0, 46, 0, (0, "#f6ecd8"), (1, "#b8b4cc")))
        p.line("M28 -38C48 -42 48 -16 24 -17", "#d8cfc8", 6)
        p.shape(
            "M-32 -48H32C33 -26 22 -10 14 -7H-14C-22 -10 -33 -26 -32 -48Z",
            p.linear(-32, 0, 32, 0, (0, "#fff6e4"), (0.5, "#e8dfd8"), (1, "#a8a4c0")),
        )
        p.line("M-29 -33Q0 -26 29 -33", "#5f86b0", 3.5, 0.9)
        p.ellipse(0, -48, 32, 7, "#f6ecd8")
        p.ellipse(0, -47, 28, 5, "#9a5a34")
        if spoon:
            p.line("M4 -47L25 -84", "#6f7490", 6)
            p.line("M4 -47L25 -84", "#eef0fa", 3)
            p.ellipse(26, -86, 4.5, 6, "#eef0fa")

    return paint


def soup(p):
    """With too much leek."""
    p.shadow(0, 2, 150, 20, 0.7)
    p.shape(
        "M-56 -34H56C54 -14 34 0 20 2H-20C-34 0 -54 -14 -56 -34Z",
        p.linear(-56, 0, 56, 0, (0, "#e0925a"), (0.5, "#b8643f"), (1, "#6a3438")),
    )
    p.line("M-50 -20Q0 -10 50 -20", "#f0c48c", 3, 0.7)
    p.ellipse(0, -34, 56, 11, "#e8b07a")
    p.ellipse(0, -33, 50, 8, "#d9b85a")
    for x, y in ((-32, -34), (-14, -30), (-6, -37), (14, -33), (32, -35), (24, -29)):
        p.ellipse(x, y, 6, 2.2, "#8fb85a")
        p.ellipse(x, y, 2.5, 1, "#e6e8a8")
    p.line("M30 -34L66 -62", "#7a5038", 6)


def butter(p):
    """Left out overnight, and found by a drop of snow."""
    p.shadow(0, 2, 130, 18, 0.7)
    p.ellipse(0, -4, 56, 10, "#8f9cc4")
    p.ellipse(0, -7, 56, 10, p.linear(-56, 0, 56, 0, (0, "#f6f0e4"), (1, "#b0b0d0")))
    p.shape("M-32 -8L-26 -26L36 -24L32 -6Z", p.linear(0, -26, 0, -6, (0, "#ffe08a"), (1, "#e0a848")))
    p.shape("M-26 -26L-12 -34L46 -32L36 -24Z", "#fff0b0")
    p.ellipse(12, -29, 7, 2.6, "#c8dcf6")
    p.line("M9 -30L13 -30", "#ffffff", 2)


def snow_on_the_desk():
    """As deep as a ledger, along the upper edge of what Pilwick carries; in the places of his figure."""
    p = Picture(-80, -410, 240, 90, 5, bake=2)
    p.shape(
        "M-68 -364C-74 -382 -58 -392 -40 -390C-24 -398 -4 -394 10 -388C30 -394 46 -384 62 -383C80 -388 96 -376 112 -374"
        "C132 -376 154 -364 153 -342C146 -332 138 -330 132 -340C120 -332 110 -336 104 -344C84 -336 72 -344 60 -352C44 -340 30 -346 20 -354"
        "C4 -344 -12 -350 -24 -358C-36 -346 -62 -346 -68 -364Z",
        p.linear(0, -396, 40, -336, (0, "#fff6ec"), (0.5, "#e4dcf2"), (1, "#a49ac8")),
    )
    p.line("M-58 -380C-40 -388 -10 -390 12 -383C34 -386 52 -378 70 -377C92 -378 120 -370 140 -360", "#ffffff", 4, 0.7)
    p.save("guests/pilwick/snow")


if __name__ == "__main__":
    in_the_room("slippers", (-400, 160, 130, 66), slippers)
    for name, nods in (("geranium", False), ("geranium-nods", True)):
        in_the_room(name, *geranium(nods), seed=4)
    in_the_room("behind-a-jug", (-74, -250, 80, 62), behind_a_jug)
    in_the_room("empty-stool", (770, 110, 190, 190), stool, Light(780, 120, 420, "#ffc88c", 0.8))
    in_the_room("bucket", (-200, 60, 100, 104), bucket, Light(-180, 60, 260, "#ffc88c", 0.5))
    moon_in_the_bucket()
    on_the_counter("cat-sits", (-70, -120, 140, 130), sitting_cat)
    on_the_counter("cut-bread", (-110, -70, 220, 84), cut_bread)
    on_the_counter("knife", (-110, -70, 220, 84), knife)  # lies where the cut bread's does
    in_the_room("knife-on-its-hook", (-100, -110, 60, 110), knife_on_its_hook)
    by_the_fire = Room("#8f7a9c", Light(-820, 260, 420, "#ffb468", 0.9))
    on_the_counter("boat", (-990, 240, 280, 340), boat, by_the_fire)
    on_the_counter("boat-inside", (-990, 280, 230, 140), boat_inside, by_the_fire)
    on_the_counter("blanket", (-990, 330, 200, 160), blanket, by_the_fire)
    by_the_door = Light(-240, 180, 300, "#ffd8b0", 0.9)
    in_the_room("puddle", *puddle(-205, 214, 150), by_the_door)
    in_the_room("puddle-spreads", *puddle(-205, 214, 235), by_the_door)
    on_the_counter("pebble", (-70, -30, 140, 46), pebble)
    on_the_counter("cup", (-64, -96, 128, 112), cup(False))
    on_the_counter("cup-and-spoon", (-64, -96, 128, 112), cup(True))
    on_the_counter("soup", (-80, -70, 160, 86), soup)
    on_the_counter("butter", (-70, -46, 140, 62), butter)
    snow_on_the_desk()
