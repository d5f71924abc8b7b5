#!/usr/bin/env python3
"""Paints how far a player's viewers have come to the inn (content/art/viewers), for the page that invites them."""
from paint import Picture

WALL, ROOF, DARK, LAMP = "#8c5a3c", "#3a2b4f", "#241b33", "#ffd98a"


def house(name, seed, windows=DARK, door=None, more=None):
    p = Picture(-130, -110, 260, 220, seed, bake=2)
    frame = p.pebble(-124, -104, 248, 208, 0.02, 0.62)
    inside = p.clip(frame)
    p.shape(frame, p.linear(0, -104, 0, 104, (0, "#141a33"), (0.7, "#3a2b4f"), (1, "#5a3c5c")))
    with p.group(clip=inside):
        for _ in range(16):
            x, y = p.hand.uniform(-115, 115), p.hand.uniform(-95, -30)
            p.ellipse(x, y, 1.6, 1.6, "#f6e7c1", 0.7)
        p.ellipse(78, -66, 15, 15, "#f6e7c1")
        p.ellipse(72, -70, 13, 13, "#1c1f3b")
        p.shape("M-130 62Q-60 44 0 56T130 52V110H-130Z", "#cfc4dc")
        p.shape("M-130 84Q-40 70 30 82T130 80V110H-130Z", "#e9e0ea")
        p.shape(p.box_of(-24, -66, 16, 34, 1), "#4a2a2a")
        p.shape(p.box_of(-62, -16, 108, 78, 1.5), p.linear(0, -16, 0, 62, (0, WALL), (1, "#5b3a2e")))
        p.shape(p.cut([(-78, -10), (-8, -66), (62, -10)], 2), ROOF)
        p.shape(p.cut([(-78, -12), (-8, -68), (62, -12), (50, -13), (-8, -57), (-66, -13)], 1.5), "#f2eaf2")
        for x in (-48, -10):
            if windows != DARK:
                p.glow(x + 11, 16, 44, "#ffce73", 0.55, clip=inside)
            p.shape(p.box_of(x, 4, 22, 24, 0.8), windows)
            p.line(f"M{x + 11} 4V28M{x} 16H{x + 22}", "#4a2a2a", 2.5)
        p.shape(p.box_of(20, 12, 20, 50, 0.8), door or "#4a2a2a")
        if more:
            more(p, inside)
    p.line(frame, "#c08a45", 3)
    p.save(f"viewers/{name}")


def letter(p, _):
    """On its way to the door."""
    p.line("M108 2Q96 20 84 22", "#f6e7c1", 2.5, 0.6)
    with p.group(transform="rotate(-8 70 34)"):
        p.shape(p.box_of(50, 20, 40, 27, 0.8), "#f7ebcd")
        p.line("M51 21L70 37L89 21", "#8c5a3c", 2.5)
        p.ellipse(70, 37, 4.5, 4.5, "#c2463a")


def lantern(p, inside):
    p.glow(50, 8, 40, "#ffce73", 0.8, clip=inside)
    p.ellipse(50, 8, 5, 6.5, LAMP)
    p.line("M44 -4H50V2", "#2a1820", 2.5)


def guests(p, inside):
    """Each has an opinion: one, two or three."""
    p.glow(30, 50, 70, "#ffce73", 0.8, clip=inside)
    p.shape("M20 62H40L62 96H-2Z", LAMP, 0.55)
    for count, (x, y, coat) in enumerate(((-76, 62, "#4c8fb0"), (-30, 74, "#d9573f"), (84, 66, "#6fa65a")), 1):
        p.shape(f"M{x - 17} {y + 60}Q{x - 16} {y + 8} {x} {y + 8}T{x + 17} {y + 60}Z", coat)
        p.ellipse(x, y, 10, 11, "#f0c9a0")
        p.shape(f"M{x - 11} {y - 3}Q{x} {y - 20} {x + 11} {y - 3}Z", DARK)
        p.shape(p.pebble(x - 19, y - 50, 38, 24, 0.03, 0.5), "#fff6dc")
        p.shape(f"M{x - 4} {y - 28}L{x + 5} {y - 28}L{x} {y - 20}Z", "#fff6dc")
        for dot in range(count):
            p.ellipse(x + (dot - (count - 1) / 2) * 10, y - 38, 3.4, 3.4, "#2b2030")


if __name__ == "__main__":
    house("far-away", 3)
    house("asked", 3, "#b98a55", more=letter)
    house("expected", 3, LAMP, more=lantern)
    house("here", 3, LAMP, LAMP, guests)
