#!/usr/bin/env python3
"""Paints the rumor board (content/art/rumors) and the journal (content/art/journal).

Sizes are logical pixels: these are pictures of the user interface.
"""
import math

from evenings import desk, slipper
from paint import Light, Picture, Room, mix, number, smooth

PAPER, INK, RED = "#efe0bd", "#2b2030", "#a83a3a"


def paper_fill(p, width, height, tone=0.0):
    return p.linear(
        -width / 2,
        -height / 2,
        width / 2,
        height / 2,
        (0, mix("#fbf0d4", "#d9c096", tone)),
        (0.6, mix(PAPER, "#cfb48a", tone)),
        (1, mix("#d9c499", "#b89a74", tone)),
    )


def pin(p, x, y, fill, size=13):
    p.ellipse(x + size * 0.5, y + size * 0.7, size, size * 0.7, "#1a0f1c", 0.4)
    p.ellipse(x, y, size, size, mix(fill, "#2a1722", 0.35))
    p.ellipse(x - size * 0.08, y - size * 0.12, size * 0.84, size * 0.84, fill)
    p.ellipse(x - size * 0.3, y - size * 0.36, size * 0.26, size * 0.22, "#fff8e8", 0.85)


def board():
    p = Picture(-1000, -565, 2000, 1130, 41, bake=1)
    # The wall it hangs on.
    p.shape(p.whole(), "#8a5846")
    for x in range(-1000, 1010, 118):
        p.shape(p.box_of(x, -570, 114, 1140, 1), p.hand.choice(["#8a5846", "#96624c", "#7d4e40"]))
        p.line(f"M{x} -570V570", "#3f2530", 4, 0.8)
    # Frame and cork.
    p.shape(p.box_of(-888, -474, 1790, 970, 4), "#1a0f1c", 0.6, p.blur(16))
    p.shape(p.box_of(-905, -500, 1810, 970, 4), p.linear(0, -500, 0, 470, (0, "#b87a50"), (1, "#7a4634")))
    p.shape(p.box_of(-905, -500, 1810, 9, 3), "#f0c08c", 0.7)
    for a, b in (
        ((-905, -500), (-861, -456)),
        ((905, -500), (861, -456)),
        ((-905, 470), (-861, 426)),
        ((905, 470), (861, 426)),
    ):
        p.line(f"M{a[0]} {a[1]}L{b[0]} {b[1]}", "#5a3430", 4)
    p.shape(p.box_of(-862, -458, 1724, 886, 2), "#4a2a2a")
    p.shape(p.box_of(-856, -450, 1714, 878, 2), p.radial(-100, -60, 1100, (0, "#d9a36c"), (1, "#b57a4c")))
    flecks = {"#a86c42": "", "#e8ba84": "", "#8f5838": ""}
    for _ in range(900):
        x, y, r = p.hand.uniform(-846, 842), p.hand.uniform(-442, 416), p.hand.uniform(2, 6.5)
        a = p.hand.uniform(0, 3.1)
        dx, dy = math.cos(a) * r, math.sin(a) * r * 0.8
        flecks[p.hand.choice(list(flecks))] += f"M{number(x)} {number(y)}l{number(dx)} {number(dy)}"
    for fill, path in flecks.items():
        p.line(path, fill, 4.2, 0.6)
    for _ in range(26):
        x, y = p.hand.uniform(-820, 820), p.hand.uniform(-420, 400)
        p.ellipse(x, y, 3, 3, "#5a3428", 0.8)
    p.shape("M-856 -450H858V-424H-830V428H-856Z", "#2a1722", 0.35, p.blur(7))
    # What hangs here always: a map of the pass, a ticket stub, a pressed leaf.
    with p.group(transform="translate(-716 -318) rotate(-5)"):
        p.shape(p.box_of(-104, -76, 226, 170, 2), "#1a0f1c", 0.35, p.blur(7))
        p.shape(p.box_of(-112, -84, 224, 168, 3), paper_fill(p, 224, 168, 0.35))
        p.line("M-92 40C-50 10 -40 52 0 20C30 -6 52 24 92 -14", "#7f93a8", 7, 0.7)
        p.line("M-80 -50L-56 -18L-34 -44L-14 -14M34 -58L54 -30L72 -54L92 -30", "#8a6a58", 4, 0.8)
        p.add(
            '<path fill="none" stroke="#a83a3a" stroke-width="4" stroke-dasharray="9 8" d="M-84 62C-30 40 10 66 38 30"/>'
        )
        p.shape("M28 28L40 14L52 28V42H28Z", RED)
    pin(p, -716, -396, "#e0a83a")
    with p.group(transform="translate(-770 330) rotate(9)"):
        p.shape("M-40 34C-50 -16 -10 -50 44 -54C50 -6 22 34 -40 34Z", "#7f8a4a")
        p.line("M-52 44C-20 16 10 -14 36 -46M-20 16L-24 -8M0 -4L-2 -28M-10 8L16 12M8 -12L28 -10", "#c9c07a", 3)
    pin(p, -768, 318, "#6fa65a", 10)
    p.light(Room("#8a6c7c", Light(-160, -260, 1500, "#ffd8a4", 1, 0.85), Light(-160, -330, 620, "#fff0c8", 0.7)))
    p.shape(
        p.whole(), p.radial(-60, -20, 1250, (0, "#0d0a1a", 0), (0.6, "#0d0a1a", 0), (1, "#0d0a1a", 0.6), squash=0.7)
    )
    p.save("rumors/board")


def pieces():
    """Scraps with something written on them; words go in the middle 250 by 110."""
    outlines = [
        [(-150, -84), (148, -88), (152, 80), (40, 86), (-148, 82)],
        [(-148, -78), (-60, -86), (150, -80), (146, 84), (-152, 88)],
        [(-152, -86), (120, -84), (152, -52), (148, 84), (-146, 80)],
        [(-146, -82), (150, -86), (148, 62), (116, 86), (-150, 84)],
    ]
    for k, selected in [(k, selected) for k in range(len(outlines)) for selected in (False, True)]:
        outline = outlines[k]
        p = Picture(-170, -106, 340, 216, 50 + k, bake=1.5)
        if k == 1:  # torn off below
            outline = outline[:3] + [
                (150 - i * 25, 84 + (7 if i % 2 else -5) + p.hand.uniform(-2, 2)) for i in range(13)
            ]
        p.shape(p.cut([(x + 5, y + 9) for x, y in outline], 2), "#1a0f1c", 0.42, p.blur(5))
        if selected:
            p.line(p.cut(outline, 0), "#ffce73", 14, 0.9, p.blur(4))
        p.shape(p.cut(outline, 2.5), paper_fill(p, 300, 170, (0, 0.25, 0.1, 0.35)[k]))
        if k == 0:
            for y in range(-46, 76, 30):
                p.line(f"M-140 {y}H142", "#9fb0c0", 1.6, 0.5)
            p.line("M-112 -82V80", "#c96a5a", 1.6, 0.5)
        if k == 2:
            p.shape("M120 -84L152 -52L118 -50Z", "#c9ae80")
            p.line("M118 -50L152 -52", "#a08460", 2)
        if k == 3:
            p.add(
                '<ellipse cx="-96" cy="46" rx="42" ry="38" fill="none" stroke="#a8744a" stroke-width="5" opacity=".28"/>'
            )
            p.shape("M116 86L148 62L119 58Z", "#c9ae80")
        if selected:
            p.line(p.cut(outline, 1), "#ffce73", 5)
        p.save(f"rumors/piece-{k + 1}" + ("-selected" if selected else ""))


def cards():
    def card(name, draw, tone=0.0):
        p = Picture(-280, -370, 560, 740, 60, bake=1.3)
        p.shape(p.box_of(-252, -334, 520, 696, 3), "#1a0f1c", 0.45, p.blur(9))
        p.shape(p.box_of(-260, -350, 520, 696, 3), paper_fill(p, 520, 696, tone))
        draw(p)
        p.save(f"rumors/{name}")

    def blank(p):
        p.line("M-236 -324H236V320H-236Z", "#b5604a", 3, 0.55)
        for y in (-206, 0, 206):
            p.add(
                f'<rect x="-158" y="{y - 88}" width="316" height="176" rx="8" fill="#c9ae80" fill-opacity=".28" stroke="#8a6a58" stroke-width="3" stroke-dasharray="12 10" stroke-opacity=".7"/>'
            )
            p.ellipse(0, y - 74, 4, 4, "#8a6a58", 0.8)

    def done(p):
        p.line("M-238 -326H238V322H-238Z", RED, 5, 0.85)
        p.line("M-226 -314H226V310H-226Z", "#c08a45", 2, 0.8)
        for x, y in ((-232, -320), (232, -320), (-232, 316), (232, 316)):
            p.shape(f"M{x} {y - 13}L{x + 13} {y}L{x} {y + 13}L{x - 13} {y}Z", RED)
        p.line("M-120 -96H-20M20 -96H120", "#8a6a58", 3, 0.6)
        p.shape("M0 -106L10 -96L0 -86L-10 -96Z", "#c08a45")

    card("card", blank)
    card("card-done", done)

    for name, fill in (
        ("red", "#d9573f"),
        ("honey", "#e0a83a"),
        ("green", "#6fa65a"),
        ("blue", "#4c8fb0"),
    ):
        p = Picture(-22, -20, 44, 44, 1, bake=2)
        pin(p, 0, 0, fill)
        p.save(f"rumors/pin-{name}")

    # Stretched between two pins.
    p = Picture(-100, -8, 200, 18, 1, bake=1.5)
    p.line("M-97 5H97", "#1a0f1c", 4, 0.35)
    p.line("M-97 0H97", "#8a2c30", 5)
    p.line("M-97 -1H97", "#e0604a", 2.2)
    for x in range(-92, 96, 9):
        p.line(f"M{x} 2l4 -4", "#6a2028", 1.4, 0.7)
    p.save("rumors/thread")


def scene(name, seed, draw):
    """What a rumor was about: a small night, 440 by 220, drawn on its card."""
    p = Picture(-220, -110, 440, 220, seed, bake=2)
    frame = p.clip(p.box_of(-216, -106, 432, 212, 2))
    with p.group(clip=frame):
        p.shape(p.whole(), p.linear(0, -110, 0, 110, (0, "#1b2040"), (0.62, "#4a3a63"), (1, "#8a5a5a")))
        for _ in range(26):
            p.ellipse(p.hand.uniform(-210, 210), p.hand.uniform(-104, -10), 1.3, 1.3, "#f6e7c1", p.hand.uniform(0.3, 0.8))
        p.shape(smooth([(-230, 36), (-130, 8), (-40, 30), (70, 2), (160, 26), (230, 10), (230, 130), (-230, 130)]), "#2c2746")
        draw(p)
    p.save(f"rumors/{name}")


def snow(p, y, fill="#cfc6d6"):
    p.shape(f"M-230 {y + 8}C-120 {y - 12} -20 {y + 12} 80 {y}S190 {y - 8} 230 {y + 4}V120H-230Z", fill)
    p.shape(f"M-230 {y + 34}C-90 {y + 14} 40 {y + 40} 230 {y + 22}V120H-230Z", mix(fill, "#4a3a63", 0.25))


def well(p):
    p.glow(116, -62, 100, "#ffe9b0", 0.7)
    p.ellipse(116, -62, 22, 22, "#fff3cf")
    for x, y, size in ((109, -68, 5), (122, -56, 4), (124, -71, 2.5)):
        p.ellipse(x, y, size, size, "#e3cf9f", 0.7)
    snow(p, 42)
    p.line("M-58 30V-62M58 30V-62", "#5b3a2e", 9)
    p.shape("M-88 -50L0 -96L88 -50L80 -40L0 -80L-80 -40Z", "#8c5a3c")
    p.line("M-54 -34H54M0 -34V-2", "#c9a878", 4)
    p.ellipse(0, 22, 74, 21, "#8b8398")
    p.ellipse(0, 21, 60, 15, "#141a33")  # and no moon in it
    p.shape("M-74 22C-74 50 74 50 74 22L66 84C30 100 -30 100 -66 84Z", "#6f6880")
    for x, y in ((-48, 56), (-14, 62), (22, 60), (50, 52), (-32, 78), (4, 82), (38, 76)):
        p.ellipse(x, y, 14, 7, "#8b8398", 0.8)


def bell(p):
    snow(p, 30)
    p.shape("M-230 70C-120 44 -30 84 60 62S190 60 230 74V104C140 92 60 100 -20 104S-160 88 -230 100Z", "#7a5a4c")
    for x in range(-190, 200, 37):
        p.ellipse(x, 80 + (x * 7) % 11, 9, 4, "#a8907c", 0.8)
    p.line("M-96 48V-66M-100 -62H-20M-96 -30L-66 -60", "#5b3a2e", 9)
    p.glow(-34, -30, 90, "#ffce73", 0.5)
    p.line("M-34 -60V-48", "#c9a878", 4)
    p.shape("M-34 -50C-52 -50 -50 -22 -60 -12H-8C-18 -22 -16 -50 -34 -50Z", "#e0a83a")
    p.ellipse(-34, -8, 6, 6, "#8a5a2a")
    p.line("M74 34H160M84 34V52M150 34V52M74 18H160", "#8c5a3c", 7)


def signpost(p):
    snow(p, 40)
    p.shape("M-30 120C-20 80 10 66 4 44L16 44C30 66 40 84 60 120Z", "#a89cb4")
    p.line("M0 60V-84", "#5b3a2e", 11)
    for path in (
        "M-8 -74L92 -80L112 -62L94 -46L-8 -50Z",
        "M8 -38L-92 -46L-112 -28L-94 -12L8 -16Z",
        "M-8 -6L74 -2L92 14L72 28L-8 20Z",
    ):
        p.shape(path, "#b5845a")
    p.line("M14 -63H78M-78 -29H-10M14 9H58", "#4a2a2a", 4, 0.7)
    p.shape("M92 -46C94 -34 84 -30 86 -22C92 -28 98 -38 96 -47Z", "#efe0bd")  # the paint still runs
    p.glow(-150, 24, 70, "#ffce73", 0.55)
    p.shape("M-164 40V16L-148 4L-132 16V40Z", "#3a2238")
    p.shape("M-154 34V22H-142V34Z", "#ffce73")


def last_ticket(p):
    p.shape("M-220 -110H220V110H-220Z", "#33243c")
    p.shape("M-66 -110H66V44H-66Z", "#141a33")
    p.ellipse(24, -66, 15, 15, "#f6e7c1")
    p.shape("M-66 10C-30 -4 30 -2 66 8V44H-66Z", "#cfc6d6")
    p.line("M-70 -110V46M70 -110V46", "#8c5a3c", 10)
    p.shape("M-220 44H220V110H-220Z", "#5b3a2e")
    p.shape("M-66 44H66L112 110H-112Z", "#a8907c", 0.55)
    for x in (-22, 22):
        with p.group(transform=f"translate({x} 92) scale(.62)"):
            slipper(p, 0, 0)
    with p.group(transform="translate(138 62) rotate(-12)"):
        p.shape(p.box_of(-52, -22, 104, 46, 2), "#efe0bd")
        p.line("M-40 -8H20M-40 4H8", "#8a6a58", 4)
        p.line("M30 -20V22", "#8a6a58", 2.5)


def scenes():
    scene("moon-in-the-well", 81, well)
    scene("bell-over-no-river", 82, bell)
    scene("signpost", 83, signpost)
    scene("last-ticket", 84, last_ticket)


# ---- The journal ----


def dark_desk():
    p = Picture(-1000, -565, 2000, 1130, 71, bake=1)
    desk(p)
    p.light(Room("#33284a", Light(-820, -420, 1000, "#ffc078", 0.75), Light(0, 0, 1100, "#a8704e", 0.4)))
    p.glow(-860, -440, 520, "#ffb75c", 0.4)
    p.shape(
        p.whole(), p.radial(-60, -20, 1250, (0, "#0d0a1a", 0), (0.6, "#0d0a1a", 0.1), (1, "#0d0a1a", 0.75), squash=0.7)
    )
    p.save("journal/desk")


def book():
    """Open. Each page has 680 by 800 to write on, the middles at x -390 and 390."""
    p = Picture(-860, -500, 1720, 1000, 72, bake=1.3)
    p.shape(p.box_of(-822, -432, 1660, 908, 4), "#0d0814", 0.65, p.blur(14))
    # Cover, then the edges of all the pages below, then the two that are open.
    p.shape(
        p.cut([(-826, -452), (826, -452), (830, 462), (-830, 462)], 4),
        p.linear(0, -452, 0, 462, (0, "#8a4450"), (1, "#5a2a38")),
    )
    p.line("M-818 -444H818V454H-818Z", "#c98a5a", 2.5, 0.6)
    for side in (-1, 1):
        for k in range(5, 0, -1):
            edge = side * (768 + k * 7)
            p.shape(f"M0 -432L{edge} {-438 + k}V{436 + k * 2}L0 {444 + k * 1.5}Z", "#cdb68c" if k % 2 else "#b09870")
        page = f"M0 -428C{side * 120} -462 {side * 420} -452 {side * 768} -440V432C{side * 420} 420 {side * 120} 412 0 446Z"
        p.shape(
            page,
            p.linear(
                0,
                0,
                side * 768,
                0,
                (0, "#b59a74"),
                (0.05, "#dcc79c"),
                (0.16, "#f0e2bf"),
                (0.7, "#f5e9cb"),
                (1, "#e0cda3"),
            ),
        )
        p.line(f"M{side * 12} -430C{side * 130} -460 {side * 420} -450 {side * 764} -438", "#fffaf0", 3, 0.8)
    p.line("M0 -430V446", "#8a6c50", 3, 0.8)
    # Forty years of elbows.
    for x, y, r, o in ((-610, 330, 64, 0.12), (640, -330, 46, 0.1), (-240, -360, 40, 0.08)):
        p.add(
            f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * 0.94:.0f}" fill="none" stroke="#a8744a" stroke-width="7" opacity="{o}"/>'
        )
    # The ribbon.
    p.shape(
        "M6 -430C20 -200 -8 120 14 446L30 492L38 474L54 486L36 440C18 120 42 -180 26 -432Z",
        p.linear(0, 0, 50, 0, (0, "#c9524a"), (1, "#8a2c30")),
    )
    p.save("journal/book")


def eye(p):
    p.shape("M-20 0Q0 -18 20 0Q0 18 -20 0Z", PAPER)
    p.ellipse(0, 0, 7, 7, INK)


def person(p):
    p.ellipse(0, -9, 9, 10, PAPER)
    p.shape("M-18 20C-18 2 18 2 18 20Z", PAPER)


def speech(p):
    p.shape("M-20 -14H20V9H-2L-11 20V9H-20Z", PAPER)
    p.line("M-12 -6H12M-12 2H6", INK, 3)


def flask(p):
    p.shape("M-6 -20H6V-8L17 15Q17 20 11 20H-11Q-17 20 -17 15L-6 -8Z", PAPER)
    p.shape("M-10 6H10L14 15H-14Z", "#c2683f")


def pinned(p):
    p.shape("M-17 -12H17V20H-17Z", PAPER)
    p.ellipse(0, -14, 6, 6, RED)
    p.line("M-9 2H9M-9 10H4", INK, 3)


def feather(p):
    p.shape("M-16 16C-14 -8 2 -20 19 -20C18 0 6 12 -10 14Z", PAPER)
    p.line("M-20 21L12 -13", INK, 2.6)


def jar_icon(p):
    p.shape("M-11 -20H11V-13C20 -8 20 16 14 20H-14C-20 16 -20 -8 -11 -13Z", PAPER)
    p.line("M-13 0H13", "#c2683f", 4)


def key_icon(p):
    p.add(f'<ellipse cx="-10" cy="0" rx="8" ry="8" fill="none" stroke="{PAPER}" stroke-width="5"/>')
    p.line("M-2 0H20V9M12 0V7", PAPER, 5)


def bookmarks():
    """Stick out at the top of the book. There is more of each below its edge, so that it can be pulled up."""
    marks = (
        ("guests", "#5f6fa8", person),
        ("talk", "#7a5a94", speech),
        ("recipes", "#b5603f", flask),
        ("rumors", "#8a4450", pinned),
        ("board", "#4f7f8a", eye),
        ("items", "#6f8a52", feather),
        ("shelf", "#b58a3a", jar_icon),
        ("house", "#6a5a66", key_icon),
    )
    for name, fill, icon in marks:
        for state, high, lit in (("", 84, 0), ("-highlighted", 90, 0.22), ("-selected", 84, 0.3)):
            p = Picture(-48, -96, 96, 128, 5, bake=1.6)
            if state == "-selected":
                p.shape(f"M-41 32V{-high - 3}Q0 {-high - 12} 41 {-high - 3}V32Z", "#ffce73", 0.6, p.blur(5))
            p.shape(
                f"M-36 32V{-high}Q0 {-high - 8} 36 {-high}V32Z",
                p.linear(
                    -36,
                    0,
                    36,
                    0,
                    (0, mix(fill, "#ffe0a0", 0.22 + lit)),
                    (0.5, mix(fill, "#ffe0a0", lit)),
                    (1, mix(fill, "#2a1722", 0.25 - lit / 2)),
                ),
            )
            p.line(f"M-30 32V{-high + 5}Q0 {-high - 2} 30 {-high + 5}V32", "#ffd98a", 2, 0.55)
            with p.group(transform=f"translate(0 {-high + 38})"):
                icon(p)
            p.save(f"journal/mark-{name}{state}")


def leaf():
    """One that is being turned: it hangs from the spine."""
    p = Picture(0, -450, 770, 890, 74, bake=1.3)
    p.shape(
        "M0 -428C120 -462 420 -452 768 -440V432C420 420 120 412 0 436Z",
        p.linear(0, 0, 768, 0, (0, "#c4ac84"), (0.12, "#ecdcb6"), (0.6, "#f7ecd0"), (1, "#d8c398")),
    )
    p.save("journal/leaf")


def slips():
    """What lies on a page to be chosen: a slip of lighter paper, and the frame of the one that is described."""
    looks = (("", "#fbf1d8", 0.55, 0), ("-highlighted", "#fff8e4", 1, 0.5), ("-selected", "#fff8e4", 1, 1))
    for state, fill, opacity, glow in looks:
        p = Picture(-60, -60, 120, 120, 8, bake=2)
        if glow:
            p.shape(p.box_of(-48, -48, 96, 96, 1), "#f0a83c", 0.85 * glow, p.blur(4))
        p.shape(p.box_of(-46, -45, 94, 94, 1), "#6a4a34", 0.3 * opacity, p.blur(2))
        p.shape(p.box_of(-48, -48, 96, 96, 1.2), fill, opacity)
        if glow == 1:
            p.line("M-45 -45H45V45H-45Z", "#c2683f", 3)
        p.save(f"journal/slip{state}", [20, 20, 20, 20])

    p = Picture(-60, -60, 120, 120, 8, bake=2)
    p.line("M-44 -44H44V44H-44Z", "#a83a3a", 2.5, 0.9)
    p.line("M-39 -39H39V39H-39Z", "#a83a3a", 1.2, 0.6)
    p.save("journal/chosen", [26, 26, 26, 26])


def order_card():
    """Small on the table, three times as large when it is held up."""
    p = Picture(-56, -56, 112, 112, 7, bake=4)
    p.shape(p.box_of(-43, -41, 92, 92, 1), "#1a0f1c", 0.45, p.blur(3))
    p.shape(p.box_of(-46, -46, 92, 92, 1), paper_fill(p, 92, 92))
    p.line("M-40 -40H40V40H-40Z", "#c08a45", 1.4, 0.8)
    p.save("journal/order-card")


def ornaments():
    p = Picture(-250, -20, 500, 40, 6, bake=1.5)
    p.line("M-236 0C-180 -14 -150 14 -96 0S-40 -10 -26 0M236 0C180 -14 150 14 96 0S40 -10 26 0", "#a8744a", 3.2)
    p.shape("M0 -14L14 0L0 14L-14 0Z", "#c2683f")
    p.ellipse(-34, 0, 3.5, 3.5, "#a8744a")
    p.ellipse(34, 0, 3.5, 3.5, "#a8744a")
    p.save("journal/divider")

    # A likeness, held by its corners.
    p = Picture(-170, -200, 340, 400, 6, bake=1.3)
    p.shape(p.box_of(-142, -170, 292, 352, 3), "#3a2238", 0.35, p.blur(6))
    p.shape(p.box_of(-150, -180, 300, 360, 3), "#fbf3dd")
    p.shape(p.box_of(-134, -164, 268, 328, 1), p.radial(0, 90, 340, (0, "#c98a62"), (0.6, "#7a4a58"), (1, "#3a2b4f")))
    p.line("M-134 -164H134V164H-134Z", "#a8744a", 3)
    for x, y in ((-1, -1), (1, -1), (-1, 1), (1, 1)):
        p.shape(f"M{x * 158} {y * 188}H{x * 104}L{x * 158} {y * 134}Z", "#8a4450")
        p.line(f"M{x * 106} {y * 187}L{x * 157} {y * 136}", "#d9a45a", 2)
    p.save("journal/likeness")

    # What nobody has read yet.
    p = Picture(-26, -26, 52, 52, 6, bake=2)
    p.ellipse(0, 0, 24, 24, p.radial(0, 0, 24, (0, "#ffce73", 0.8), (1, "#ffce73", 0)))
    points = [
        (
            math.sin(k * math.pi / 5) * (15 if k % 2 == 0 else 6.5),
            -math.cos(k * math.pi / 5) * (15 if k % 2 == 0 else 6.5),
        )
        for k in range(10)
    ]
    p.shape(p.cut(points, 0.6), "#c2463a")
    p.save("journal/new")

    # What is settled gets a seal, on the ribbon that a guest's likeness lies on otherwise.
    p = Picture(-30, -66, 60, 132, 7, bake=2)
    p.shape("M-20 -64H20V62L0 46L-20 62Z", p.linear(-20, 0, 20, 0, (0, "#a8545a"), (0.5, "#8a4450"), (1, "#6a3040")))
    p.line("M-14 -64V50M14 -64V50", "#ffd98a", 2, 0.5)
    p.save("journal/ribbon")

    p = Picture(-48, -48, 96, 96, 8, bake=2)
    p.ellipse(2, 5, 39, 38, "#1a0f1c", 0.4, p.blur(3))
    p.shape(p.pebble(-41, -40, 82, 80, 0.1, 0.1), p.radial(-10, -12, 56, (0, "#d9604a"), (1, "#8f2c30")))
    p.ellipse(0, 0, 28, 28, "#8f2c30")
    p.ellipse(1, 2, 27, 27, "#b8453c")
    for dx, dy, r in ((0, 8, 11), (-14, -6, 5.5), (-5, -14, 5.5), (7, -14, 5.5), (16, -4, 5.5)):  # a cat's paw
        p.ellipse(dx, dy, r, r * 0.9, "#f0a07a")
    p.save("journal/seal")


if __name__ == "__main__":
    board()
    pieces()
    cards()
    scenes()
    dark_desk()
    book()
    leaf()
    slips()
    bookmarks()
    ornaments()
    order_card()
