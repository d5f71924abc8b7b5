#!/usr/bin/env python3
"""Draws the paper-and-brass controls and the input prompts into content/ui.

One look in many sizes and states: change it here and run this again. Letters become outlines
(rsvg-convert and EB Garamond are needed to draw them, not to build the game).

Every control leaves MARGIN free on each side for its glow and shadow.
"""
import math
import random
import re
import subprocess
from pathlib import Path

UI = Path(__file__).resolve().parent.parent / "content" / "ui"
MARGIN = 16

PAPER, PAPER_LIT, PAPER_LOW = "#efe0bd", "#fff1cf", "#d6c29b"
INK, BRASS, BRASS_LIT, BRASS_DARK = "#2b2030", "#c08a45", "#ffd98a", "#7a4f2e"
NIGHT = "#1d1530"

STATES = {
    #              paper      brass       sunk  glow  opacity
    "normal":      (PAPER,     BRASS,      0,    0.0,  1),
    "highlighted": (PAPER_LIT, BRASS_LIT,  0,    0.75, 1),
    "pressed":     (PAPER_LOW, BRASS_DARK, 2,    0.25, 1),
    "selected":    (PAPER_LIT, BRASS_LIT,  0,    1.0,  1),
    "disabled":    ("#a89a94", "#8a7a78",  0,    0.0,  0.8),
}


def number(value):
    return f"{value:.1f}".removesuffix(".0")


def write(name, width, height, *parts):
    path = UI / f"{name}.svg"
    path.parent.mkdir(parents=True, exist_ok=True)
    head = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">'
    path.write_text("\n".join([head, *(part for part in parts if part), "</svg>"]) + "\n")


def shape(path, fill, extra=""):
    return f'<path fill="{fill}" {extra} d="{path}"/>'.replace("  ", " ")


def stroke(path, color, width, extra=""):
    return (f'<path fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round" '
            f'stroke-linejoin="round" {extra} d="{path}"/>')


def blur(name, amount):
    return f'<filter id="{name}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="{amount}"/></filter>'


def sheet(x, y, width, height, seed, corner=10, wave=1.6):
    """A cut piece of paper: corners clipped by hand, edges not quite straight."""
    hand = random.Random(seed)
    shake = lambda: hand.uniform(-wave, wave)
    right, bottom = x + width, y + height
    points = [(x, y + corner), (x + corner, y), (right - corner, y), (right, y + corner),
              (right, bottom - corner), (right - corner, bottom), (x + corner, bottom), (x, bottom - corner)]
    text = f"M{number(points[0][0])} {number(points[0][1])}"
    for i in range(1, len(points) + 1):
        ax, ay = points[i - 1]
        bx, by = points[i % len(points)]
        text += f"Q{number((ax + bx) / 2 + shake())} {number((ay + by) / 2 + shake())} {number(bx)} {number(by)}"
    return text + "Z"


def plate(width, height, state, seed):
    """The body shared by everything that can be pressed."""
    paper, brass, sunk, glow, _ = STATES[state]
    x, y = MARGIN, MARGIN + sunk
    outline = sheet(x, y, width, height, seed)
    foot = {"selected": paper, "highlighted": "#f8e6b9", "pressed": "#e2cfa8", "disabled": "#8f8286"}.get(state, "#d9c49a")
    parts = ["<defs>" + blur("soft", 5) + blur("glow", 6)
             + f'<linearGradient id="paper" x2="0" y2="1"><stop offset="0" stop-color="{paper}"/>'
             + f'<stop offset="1" stop-color="{foot}"/></linearGradient></defs>']
    if glow:
        parts.append(shape(sheet(x - 4, y - 4, width + 8, height + 8, seed, 13), "#ffb84d", f'opacity="{glow}" filter="url(#glow)"'))
    if state not in ("pressed", "disabled"):
        parts.append(shape(sheet(x, y + 5, width, height, seed), "#0d0818", 'opacity=".5" filter="url(#soft)"'))
    parts.append(shape(outline, BRASS_DARK if glow < 1 else "#e0a83a"))
    parts.append(shape(sheet(x + 2.5, y + 2.5, width - 5, height - 5, seed, 9), "url(#paper)"))
    parts.append(stroke(sheet(x + 8, y + 8, width - 16, height - 16, seed + 1, 7, 0.8), brass if glow < 1 else "#c2683f", 2, 'opacity=".85"'))
    if state == "pressed":
        parts.append(stroke(f"M{x + 12} {y + 4.5}H{x + width - 12}", "#6b4a34", 3, 'opacity=".4"'))
    return parts


def faded(state, parts):
    opacity = STATES[state][4]
    return parts if opacity == 1 else [f'<g opacity="{opacity}">', *parts, "</g>"]


def buttons():
    for size, width, height in (("small", 200, 72), ("medium", 320, 76), ("large", 460, 80)):
        for state in STATES:
            parts = plate(width, height, state, width)
            if size != "small":
                sunk, middle = STATES[state][2], MARGIN + height / 2
                for x in (MARGIN + 24, MARGIN + width - 24):
                    big = 7 if state == "selected" else 4.5
                    y = middle + sunk
                    parts.append(shape(f"M{x} {y - big}L{x + big} {y}L{x} {y + big}L{x - big} {y}Z",
                                       "#c2683f" if state == "selected" else BRASS))
            write(f"button-{size}-{state}", width + 2 * MARGIN, height + 2 * MARGIN, *faded(state, parts))

    for state in STATES:  # a sheet that can be pressed, of any size
        write(f"card-{state}", 292, 292, *faded(state, plate(260, 260, state, 260)))


def tabs():
    """Bookmarks at the left edge of a paper: the open page's is of one piece with it."""
    looks = {"normal": ("#cdb78e", BRASS_DARK, 22), "highlighted": ("#f3dfae", BRASS_LIT, 10), "selected": ("#f3e5c4", "#c2683f", 0)}
    for state, (paper, brass, left) in looks.items():
        outline = sheet(MARGIN + left, MARGIN, 340 - left, 80, 34, 12)
        parts = ["<defs>" + blur("soft", 5) + "</defs>"]
        parts.append(shape(outline, "#0d0818", 'opacity=".45" filter="url(#soft)" transform="translate(0 4)"'))
        parts += [shape(outline, paper), stroke(f"M{MARGIN + left + 14} {MARGIN + 12}V{MARGIN + 68}", brass, 4)]
        write(f"tab-{state}", 340 + 2 * MARGIN, 112, *parts)


SIGNS = {  # drawn in ink in a square of 64, middle at 32,32
    "arrow-left": "M38 18L23 32L38 46",
    "arrow-right": "M26 18L41 32L26 46",
    "close": "M21 21L43 43M43 21L21 43",
}


def square_buttons():
    for name, sign in SIGNS.items():
        for state in STATES:
            sunk = STATES[state][2]
            ink = "#8a3f2c" if state == "selected" else INK
            parts = plate(64, 64, state, 64)
            parts.append(f'<g transform="translate({MARGIN} {MARGIN + sunk})">{stroke(sign, ink, 5)}</g>')
            write(f"{name}-{state}", 96, 96, *faded(state, parts))


def panels():
    for name, width, height in (("panel-paper", 1100, 760), ("panel-paper-small", 640, 400), ("panel-paper-page", 640, 860)):
        outline = sheet(24, 20, width - 48, height - 48, width, 16, 5)
        hand = random.Random(height)
        flecks = "".join(
            f'<ellipse cx="{hand.randint(50, width - 50)}" cy="{hand.randint(50, height - 60)}" rx="{hand.randint(20, 90)}" ry="{hand.randint(6, 26)}"/>'
            for _ in range(12))
        write(name, width, height,
              "<defs>" + blur("soft", 9) + blur("stain", 16)
              + '<radialGradient id="paper" cx=".42" cy=".3" r=".9"><stop offset="0" stop-color="#f7ebcd"/>'
              + '<stop offset=".6" stop-color="#efe0bd"/><stop offset="1" stop-color="#d3b98c"/></radialGradient>'
              + f'<clipPath id="edge"><path d="{outline}"/></clipPath></defs>',
              shape(outline, "#0d0818", 'opacity=".6" filter="url(#soft)" transform="translate(0 8)"'),
              shape(outline, "url(#paper)"),
              f'<g clip-path="url(#edge)"><g fill="#b58f5a" opacity=".13" filter="url(#stain)">{flecks}</g></g>',
              stroke(sheet(42, 38, width - 84, height - 84, width + 1, 18, 2), BRASS, 2.5, 'opacity=".75"'),
              stroke(sheet(49, 45, width - 98, height - 98, width + 2, 18, 1), BRASS, 1.2, 'opacity=".5"'))
    # The last one has as much room around it as a panel of paper, whose place it takes.
    for name, width, height, above, below in (("panel-dark", 1100, 760, 0, 0), ("panel-dark-small", 640, 400, 0, 0),
                                              ("panel-dark-strip", 760, 84, 0, 0), ("panel-dark-low", 760, 160, 24, 26)):
        write(name, width, above + height + below,
              shape(sheet(6, above + 6, width - 12, height - 12, width, 14, 2), NIGHT, 'opacity=".84"'),
              stroke(sheet(12, above + 12, width - 24, height - 24, width, 11, 1), BRASS, 2, 'opacity=".5"'))
    write("panel-ember-strip", 760, 84, shape(sheet(6, 6, 748, 72, 760, 14, 2), "#b4472c"),  # who has won
          stroke(sheet(12, 12, 736, 60, 760, 11, 1), BRASS_LIT, 3))
    wax = sheet(14, 12, 68, 68, 5, 21, 3)
    write("seal", 96, 96, "<defs>" + blur("soft", 3)
          + '<radialGradient id="wax" cx=".36" cy=".28" r=".85"><stop offset="0" stop-color="#b4553a"/>'
          + '<stop offset="1" stop-color="#7a2f2a"/></radialGradient></defs>',
          shape(wax, "#0d0818", 'opacity=".5" filter="url(#soft)" transform="translate(0 4)"'), shape(wax, "url(#wax)"),
          f'<circle cx="48" cy="46" r="25" fill="#7f332b"/>',
          stroke("M24 44A25 25 0 0 1 48 21", "#d98a5e", 2.5, 'opacity=".7"'))


def sliders_and_toggles():
    write("slider-track", 420, 28, shape(sheet(2, 8, 416, 12, 1, 5, 0.6), "#4a2a2a"), stroke("M10 11H410", "#1f1420", 3, 'opacity=".7"'))
    write("slider-fill", 420, 28, shape(sheet(2, 8, 416, 12, 1, 5, 0.6), "#e0a83a"), stroke("M10 11.500H410", "#ffe7ad", 2.5, 'opacity=".8"'))
    for state in STATES:
        paper, brass, sunk, glow, _ = STATES[state]
        parts = ["<defs>" + blur("soft", 3) + blur("glow", 5)
                 + '<radialGradient id="brass" cx=".38" cy=".3" r=".8"><stop offset="0" stop-color="#ffe7ad"/>'
                 + '<stop offset=".5" stop-color="#d9a24c"/><stop offset="1" stop-color="#7a4f2e"/></radialGradient></defs>']
        if glow:
            parts.append(f'<circle cx="32" cy="32" r="23" fill="#ffb84d" opacity="{glow}" filter="url(#glow)"/>')
        parts += ['<circle cx="32" cy="36" r="18" fill="#0d0818" opacity=".5" filter="url(#soft)"/>',
                  f'<circle cx="32" cy="{32 + sunk}" r="18" fill="#5b3a2e"/><circle cx="32" cy="{32 + sunk}" r="16" fill="url(#brass)"/>',
                  f'<circle cx="32" cy="{32 + sunk}" r="6" fill="{"#fff6dc" if glow else "#8c5a3c"}" opacity=".85"/>']
        write(f"slider-handle-{state}", 64, 64, *faded(state, parts))
        write(f"toggle-off-{state}", 96, 96, *faded(state, plate(64, 64, state, 65)))
    write("toggle-tick", 96, 96, f'<g transform="translate({MARGIN} {MARGIN})">{stroke("M22 34L31 44L46 21", "#a8442f", 7)}</g>')
    write("text-field", 492, 112, shape(sheet(16, 16, 460, 80, 5), BRASS_DARK), shape(sheet(19, 19, 454, 74, 5), "#f7ebcd"),
          stroke("M40 78H452", BRASS, 2, 'opacity=".7"'))


ICONS = {  # 64 x 64, ink lines
    "settings": "M12 20H34M46 20H52M12 44H18M30 44H52M40 13V27M24 37V51",
    "journal": "M32 18C26 12 18 12 10 14V48C18 46 26 46 32 52C38 46 46 46 54 48V14C46 12 38 12 32 18V52",
    "talk": "M11 13H53V43H32L21 54V43H11ZM20 24H44M20 32H36",
    "sound": "M12 26H22L34 16V48L22 38H12ZM42 25C46 29 46 35 42 39M48 18C56 26 56 38 48 46",
    "language": "M32 10A22 22 0 1 0 32 54A22 22 0 1 0 32 10M10 32H54M32 10C20 22 20 42 32 54C44 42 44 22 32 10",
    "screen": "M10 14H54V44H10ZM24 54H40M32 44V54",
    "link": "M30 16H14V50H48V34M36 12H52V28M52 12L29 35",
    "forward": "M22 14L46 32L22 50Z",
    "skip": "M10 16L30 32L10 48ZM32 16L52 32L32 48Z",
    "viewers": "M32 12A8 8 0 1 0 32 28A8 8 0 1 0 32 12M18 52C18 40 24 35 32 35S46 40 46 52M15 20A6 6 0 1 0 15 32M8 48C8 42 10 39 14 38M49 20A6 6 0 1 1 49 32M56 48C56 42 54 39 50 38",
    "votes": "M12 52H52M19 44V34M32 44V14M45 44V25",
    "trash": "M14 20H50M26 20V12H38V20M19 20L22 54H42L45 20M28 28V46M36 28V46",
}


def icons():
    for name, path in ICONS.items():
        write(f"icon-{name}", 64, 64, stroke(path, INK, 4))
    for name in ("forward", "skip"):  # switched on
        write(f"icon-{name}-on", 64, 64, shape(ICONS[name], "#c2683f"), stroke(ICONS[name], "#c2683f", 4))


def letters(text, size, x, y, fill):
    """Text as outlines, centred at x, y."""
    side = 800
    # The text face has old-style figures, whose 1 reads as an I on a key.
    family = "DejaVu Serif" if any(sign.isdigit() for sign in text) else "EB Garamond"
    drawing = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{side}" height="{side}"><text x="100" y="400" '
               f'font-family="{family}" font-weight="bold" font-size="{size * (3 if family.startswith("DejaVu") else 4)}">{text}</text></svg>')
    outline = subprocess.run(["rsvg-convert", "-f", "svg"], input=drawing, capture_output=True, text=True, check=True).stdout
    path = " ".join(re.findall(r' d="([^"]+)"', outline))
    values = [float(value) for value in re.findall(r"-?\d+(?:\.\d+)?", path)]
    xs, ys = values[0::2], values[1::2]
    dx, dy = (min(xs) + max(xs)) / 2, (min(ys) + max(ys)) / 2
    path = re.sub(r"-?\d+\.\d+", lambda found: number(float(found[0])), path)
    return shape(path, fill, f'transform="translate({number(x)} {number(y)}) scale(.25) translate({number(-dx)} {number(-dy)})"')


def round_key(*content, rim=BRASS):
    return ('<circle cx="32" cy="34" r="27" fill="#0d0818" opacity=".55"/>', f'<circle cx="32" cy="32" r="27" fill="{rim}"/>',
            f'<circle cx="32" cy="32" r="24" fill="{NIGHT}"/>', *content)


def key(width, *content):
    return (shape(sheet(3, 7, width - 6, 54, 7, 8, 0.6), "#0d0818", 'opacity=".55"'), shape(sheet(3, 4, width - 6, 54, 7, 8, 0.6), BRASS_DARK),
            shape(sheet(5, 4, width - 10, 48, 7, 7, 0.6), PAPER), *content)


def prompts():
    light = "#f6e7c1"
    marks = {"south": "M23 23L41 41M41 23L23 41", "east": "M32 21A11 11 0 1 0 32 43A11 11 0 1 0 32 21", "west": "M22 22H42V42H22Z", "north": "M32 19L44 40H20Z"}
    for place, mark in marks.items():
        write(f"prompts/shapes/pad-{place}", 64, 64, *round_key(stroke(mark, light, 4)))
    for family, faces in (("letters", "ABXY"), ("letters-turned", "BAYX")):
        for place, letter in zip(marks, faces):
            write(f"prompts/{family}/pad-{place}", 64, 64, *round_key(letters(letter, 36, 32, 32, light)))

    shoulders = {"shapes": ("L1", "R1", "L2", "R2"), "letters": ("LB", "RB", "LT", "RT"), "letters-turned": ("L", "R", "ZL", "ZR")}
    for family, names in shoulders.items():
        for place, label in zip(("leftShoulder", "rightShoulder", "leftTrigger", "rightTrigger"), names):
            top = 14 if "Shoulder" in place else 6
            body = f"M6 54V{top + 16}Q6 {top} 24 {top}H40Q58 {top} 58 {top + 16}V54Z"
            write(f"prompts/{family}/pad-{place}", 64, 64, shape(body, BRASS),
                  shape(f"M9 51V{top + 16}Q9 {top + 3} 24 {top + 3}H40Q55 {top + 3} 55 {top + 16}V51Z", NIGHT),
                  letters(label, 28, 32, 30 + top / 2, light))

    write("prompts/pad-start", 64, 64, *round_key(stroke("M21 24H43M21 32H43M21 40H43", light, 4)))
    write("prompts/pad-select", 64, 64, *round_key(stroke("M20 21H36V34H20ZM28 30H44V43H28Z", light, 3.5)))
    write("prompts/pad-leftStick", 64, 64, shape("M32 2L37 8H27ZM32 62L37 56H27ZM2 32L8 27V37ZM62 32L56 27V37Z", "#ffce73"),
          f'<circle cx="32" cy="32" r="21" fill="{BRASS}"/><circle cx="32" cy="32" r="18" fill="{NIGHT}"/>',
          letters("L", 26, 32, 32, light))

    for letter in "cehjnqrxz":
        write(f"prompts/keyboard-{letter}", 64, 64, *key(64, letters(letter.upper(), 34, 32, 29, INK)))
    arrows = {"left": "M40 28H23M30 20L22 28L30 36", "right": "M24 28H41M34 20L42 28L34 36", "up": "M32 37V20M24 27L32 19L40 27", "down": "M32 19V36M24 29L32 37L40 29"}
    for name, arrow in arrows.items():
        write(f"prompts/keyboard-{name}", 64, 64, *key(64, stroke(arrow, INK, 4)))
    write("prompts/keyboard-space", 128, 64, *key(128, stroke("M36 24V34H92V24", INK, 4)))
    write("prompts/keyboard-enter", 96, 64, *key(96, stroke("M64 17V30H32M41 21L32 30L41 39", INK, 4)))
    write("prompts/keyboard-tab", 96, 64, *key(96, stroke("M28 28H62M53 19L62 28L53 37M68 18V38", INK, 4)))
    write("prompts/keyboard-escape", 96, 64, *key(96, letters("Esc", 30, 48, 28, INK)))

    body = "M14 26C14 12 22 5 32 5S50 12 50 26V40C50 52 42 59 32 59S14 52 14 40Z"
    write("prompts/mouse-left", 64, 64, shape(body, PAPER), shape("M14 27C14 13 21 6 31 5V27Z", "#d9573f"),
          stroke("M14 27H50M32 5V27", BRASS_DARK, 2.5), stroke(body, BRASS_DARK, 3))


if __name__ == "__main__":
    buttons()
    tabs()
    square_buttons()
    panels()
    sliders_and_toggles()
    icons()
    prompts()
