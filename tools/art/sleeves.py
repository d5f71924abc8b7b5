#!/usr/bin/env python3
"""Paints the forearms that guests raise when they drink into content/art/guests: the elbow is the point (0, 0).

At rest a forearm lies on the counter and points towards us; raised, all of it is seen.
"""
from paint import Picture, mix, smooth

UPRIGHT = ("bram", "senna")  # and lit from the left; the others' lie across, lit from above
WHITE = ("#e5d2bd", "#e6dccb", "#bab0a9")
#         length, widths of elbow and wrist, the cloth as it is lit, the elbow's crook, the cuff
FOREARMS = {
    "ottoline": (100, 27, 18, ("#695484", "#5d508c", "#53477e"), "#50447a", WHITE),
    "bram": (112, 60, 42, ("#4b3847", "#3b3148", "#362c44"), "#352b43", ("#b66037", "#b25e36", "#914d35")),
    "marrow": (100, 46, 31, ("#9d5b3c", "#96583c", "#844e3a"), "#844e3a", None),
    "pilwick": (104, 28, 20, ("#dfc9b0", "#e0d2bd", "#c3b5a8"), "#b9aca1", ("#405d52", "#2f5a54", "#2b4a4c")),
    "maud": (84, 32, 23, ("#b44964", "#b04468", "#9a3c60"), "#933a5d", ("#ac465e", "#a74162", "#893757")),
    "senna": (84, 28, 20, ("#58495c", "#4a4460", "#433c59"), "#413a56", ("#6691a0", "#5994ab", "#4c7790")),
    "wren": (96, 32, 22, ("#845d47", "#7a5a48", "#6c4f44"), "#674c43", ("#edd9c0", "#efe4cf", "#c1b6ac")),
}


def lit(p, outline, light, colours):
    """Light on one edge, shade on the other, as on everything guests wear. What is painted on it comes between."""
    p.shape(outline, p.linear(light, 0, -light, 0, *zip((0, 0.45, 1), colours)))
    inside = p.clip(outline)
    yield inside
    shade = p.linear(light, 0, -light, 0, (0.45, "#1d1230", 0), (0.75, "#1d1230", 0.3), (1, "#1d1230", 0.45))
    p.shape(p.whole(), shade, clip=inside)
    p.line(outline, p.linear(light, 0, -light, 0, (0, "#ffdc9a", 0.45), (0.3, "#ffdc9a", 0)), 2.4, clip=inside)


for guest, (length, elbow, wrist, cloth, crook, cuff) in FOREARMS.items():
    p = Picture(-elbow / 2 - 6, -length - 6, elbow + 12, length + elbow / 2 + 10)
    a, b = elbow / 2, wrist / 2
    right = [(b, -length), (b + 1, -length * 0.8), (a * 0.98, -length * 0.42), (a * 1.04, -length * 0.12), (a * 0.7, a * 0.72)]
    arm = smooth([*right, (0, a), *((-x, y) for x, y in reversed(right))])
    light = -a if guest in UPRIGHT else a
    for inside in lit(p, arm, light, cloth):
        p.ellipse(0, 0, a * 1.1, a * 1.1, crook, clip=inside, blur=p.blur(a / 3))
        if not cuff:  # flour
            p.ellipse(0, -length, wrist, length * 0.3, "#e6d3ac", 0.8, clip=inside, blur=p.blur(7))
    if cuff:
        deep = wrist * 0.42
        band = smooth([(-b - 3, -length), (0, -length - 2), (b + 3, -length), (b + 3, deep - length), (0, deep - length + 3),
                       (-b - 3, deep - length)])  # fmt: skip
        list(lit(p, band, light, cuff))
    p.save(f"guests/{guest}/forearm-raised")
