#!/usr/bin/env python3
"""Paints the yard at night into content/art/inn: where the guests stand while they are out at the well."""
import math

from evenings import owl
from outdoors import firs, moon, ridge, sky, stars, title_inn
from paint import Picture, mix, number

ROPE = 210  # between the two who stand there
RIM = (ROPE, 418, 800, 180)  # as the counter lies indoors


def yard():
    p = Picture(-1240, -760, 2480, 1400, 4, bake=1)
    sky(p, (0, "#0f1430"), (0.45, "#27234e"), (0.75, "#4a3a68"))
    stars(p, 170, 40)
    moon(p, -800, -300, 84)
    ridge(p, 60, 34, "#2f2a54")
    firs(p, -1240, 1240, 130, 190, "#1f1b40", 74)
    ridge(p, 138, 8, p.linear(0, 130, 0, 600, (0, "#4c5482"), (0.5, "#343862"), (1, "#181833")))
    title_inn(p, -560, 196, 0.62, snow=False)
    p.shape("M-590 196L-300 420L-60 420L-520 196Z", "#ffb765", 0.16, p.blur(12))
    for x, top, s, look in ((-372, -92, 0.9, 1), (-786, -78, 0.7, 1), (856, -50, 0.75, -1)):
        owl(p, x, top, s, look)
    p.save("inn/yard")


def stone(p, inner, outer, start, end, fill):
    """One of the rim's, between two angles."""
    x, y, rx, ry = RIM
    edge = lambda angle, grow: (x + rx * grow * math.cos(angle), y + ry * grow * math.sin(angle))
    p.shape(p.cut([edge(start, inner), edge(start, outer), edge(end, outer), edge(end, inner)], 1.5), fill)


def well():
    p = Picture(-1240, -700, 2480, 1400, 9, bake=1.2)
    x, y, rx, ry = RIM
    wood = lambda left, wide: p.linear(left, 0, left + wide, 0, (0, "#a88aa0"), (0.35, "#6a4c66"), (1, "#3a2846"))
    for side in (-1, 1):
        left = x + side * 400 - 17
        p.shape(p.box_of(left, -320, 34, 620, 2.5), wood(left, 34))
    # The windlass, and who waits on the roof.
    p.shape(p.box_of(x - 430, -262, 880, 26, 2.5), p.linear(0, -262, 0, -236, (0, "#9a7c94"), (1, "#3f2c4a")))
    for k in range(7):
        p.line(f"M{x - 24 + k * 8} -266q6 14 1 32", "#d9c8a8", 6)
    p.line(f"M{x + 450} -249H{x + 492}V-180H{x + 520}", "#33233c", 12)
    p.shape(p.cut([(x - 500, -306), (x, -470), (x + 500, -306), (x + 460, -280), (x, -426), (x - 460, -280)], 3), "#2a2140")
    p.shape(p.cut([(x - 530, -296), (x, -484), (x, -446), (x - 498, -270)], 2), "#8a84b4")
    p.shape(p.cut([(x + 530, -296), (x, -484), (x, -446), (x + 498, -270)], 2), "#57507e")
    owl(p, x + 440, -326, 1, -1)  # beside what is told
    # Stones all round, lit by the moon on the far side, and nothing below.
    p.ellipse(x, y + 26, rx * 1.01, ry * 1.02, "#1a1734")
    p.ellipse(x, y, rx, ry, "#4a4474")
    count = 34
    for k in range(count):
        start, end = 2 * math.pi * k / count, 2 * math.pi * (k + 0.94) / count
        light = 0.5 - 0.5 * math.sin(start) + p.hand.uniform(-0.12, 0.12)
        stone(p, 0.8, 0.995, start, end, mix("#4f4978", "#aaa4d2", max(0, min(1, light))))
    p.ellipse(x, y + 6, rx * 0.79, ry * 0.72, "#05050e")
    p.add(
        f'<path fill="none" stroke="#e8e4ff" stroke-width="3" opacity=".6" '
        f'd="M{number(x - rx * .8)} {number(y - ry * .6)}A{rx} {ry} 0 0 1 {number(x + rx * .8)} {number(y - ry * .6)}"/>'
    )
    p.save("inn/well")


def bucket(name, glowing):
    p = Picture(ROPE - 120, -310, 240, 620, 3, bake=1.5)
    x, top = ROPE, 190
    p.line(f"M{x} -240V{top - 48}", "#d9c8a8", 5)
    if glowing:
        p.glow(x, top - 6, 116, "#a8c0ff", 0.9)
        p.ellipse(x, top - 12, 25, 25, p.radial(x - 7, top - 20, 36, (0, "#ffffff"), (0.6, "#eef2ff"), (1, "#b9c6f2")))
        p.shape(f"M{x + 26} {top - 20}l-10 4l3 4l-4 4l11 2Z", "#9fb2ea")
    p.line(f"M{x - 30} {top + 2}C{x - 27} {top - 62} {x + 27} {top - 62} {x + 30} {top + 2}", "#b8a8c0", 4.5)
    p.shape(
        p.cut([(x - 33, top), (x + 33, top), (x + 26, top + 54), (x - 26, top + 54)], 1.2),
        p.linear(x - 33, 0, x + 33, 0, (0, "#b89ab0"), (0.4, "#7a5a70"), (1, "#3f2c44")),
    )
    for drop in (14, 40):
        p.line(f"M{x - 32 + drop * .14} {top + drop}Q{x} {top + drop + 7} {x + 32 - drop * .14} {top + drop}", "#2e2240", 4)
    p.save(f"inn/{name}")


def moon_at_home():
    """Where it was before somebody took it in."""
    x, y, rx, ry = RIM
    p = Picture(x - 640, -60, 1280, 680, 3, bake=1)
    water = p.clip(f"M{x - rx * .79} {y + 6}A{rx * .79} {ry * .72} 0 0 1 {x + rx * .79} {y + 6}A{rx * .79} {ry * .72} 0 0 1 {x - rx * .79} {y + 6}Z")
    p.glow(x, y - 60, 460, "#a8c0ff", 0.9, 0.42, clip=water)
    p.ellipse(x, y - 82, 74, 20, "#f6f8ff", clip=water)
    p.shape(f"M{x + 74} {y - 86}l-22 2l6 3l-10 4l22 1Z", "#8ea2dc")
    for k, wide in ((1, 130), (2, 190)):
        p.add(
            f'<ellipse cx="{x}" cy="{y - 80 + k * 3}" rx="{wide}" ry="{wide * .24:.0f}" fill="none" stroke="#dfe8ff" '
            f'stroke-width="2.5" opacity="{0.5 - k * 0.12:.2f}" clip-path="url(#{water})"/>'
        )
    p.glow(x, 300, 350, "#b8ccff", 0.6)
    p.save("inn/moon-at-home")


if __name__ == "__main__":
    yard()
    well()
    bucket("well-bucket", False)
    bucket("well-bucket-moon", True)
    moon_at_home()
