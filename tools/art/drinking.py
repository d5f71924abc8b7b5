#!/usr/bin/env python3
"""Works out how each guest drinks, into content/anim/guests/drinking: run again when a figure's arm or mouth has moved.

Arms differ in length, so the right one gets angles of its own: down to the glass on the counter, then up until the
rim touches the mouth. A raised forearm is longer than one that rests towards us.
"""
import json
import math
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent.parent / "content"
BUST = "Figure/Bust"
HEAD, LEFT, ARM = BUST + "/Breath/Neck/Head", BUST + "/Left arm", BUST + "/Right arm"
FOREARM = ARM + "/Forearm"
GRIP = FOREARM + "/Grip"

STANDS = (1, -0.42)  # the glass on the counter, from the guest
ON_COUNTER = (1, -0.1)  # the hand on it
BENT = (0.02, -0.02)  # the bust on the way there
SHOULDER = (-0.1, 0.08)  # raised and turned in
BOW, BOW_ANGLE = (0.07, -0.08), -7  # of the head towards the glass
HAND = 1.15  # size of the hand at the mouth
TILT = 38  # of the glass
RIM = (-0.2, 0.95)  # of the drinks' pictures, from their foot
BELOW = 0.05  # the lip's middle


def turned(point, degrees):
    c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return point[0] * c - point[1] * s, point[0] * s + point[1] * c


def plus(*points):
    return sum(p[0] for p in points), sum(p[1] for p in points)


def parts(entry, above=""):
    path = above + "/" + entry["name"] if above else entry["name"]
    yield path, entry
    for child in entry.get("children", []):
        yield from parts(child, path)


def reach(shoulder, elbow, hand, target, longest, bends):
    """The arm's and forearm's angles and the forearm's length that bring the hand closest, at little effort."""
    def effort(way):
        arm, forearm, length = way
        at = plus(shoulder, turned(elbow, arm), turned([length * x for x in hand], arm + forearm))
        return math.dist(at, target) + abs(arm) * 0.0012 + (length - 1) * 0.12

    lengths = [1 + step / 10 for step in range(round((longest - 1) * 10) + 1)]
    return min(((a, f, n) for n in lengths for a in range(-35, 75, 3) for f in bends), key=effort)


def drinking(figure):
    at = {path.split("/", 1)[-1]: part.get("pos", [0, 0]) for path, part in parts(figure)}
    size = next(part["scale"][0] for path, part in parts(figure) if path.endswith("Grip/Glass"))
    shoulder, raised = at[ARM], plus(at[ARM], SHOULDER)

    mouth = plus(at[BUST + "/Breath/Neck"], BOW, turned(at[HEAD + "/Face/Mouth/Calm"], BOW_ANGLE))
    rim = turned([HAND * (foot + size * edge) for foot, edge in zip(at[GRIP + "/Glass"], RIM)], TILT)
    lips = mouth[0] - rim[0], mouth[1] - rim[1] - BELOW
    take = reach(shoulder, at[FOREARM], at[GRIP], ON_COUNTER, 1, range(-60, 120, 4))
    drink = reach(raised, at[FOREARM], at[GRIP], lips, 2.2, range(-200, 60, 4))

    def angles(*keys):
        return [[time, [0, 0, angle]] for time, angle in keys]

    def sizes(size):
        return [[0, [1, 1]], [0.6, [1, 1]], [1.7, [size, size]], [2.6, [size, size]], [3.3, [1, 1]]]

    def moves(rest, there):
        there = [round(x, 3) for x in there]
        return [[0, rest], [0.6, rest], [1.7, there], [2.6, there], [3.3, rest]]

    hand = plus(BENT, shoulder, turned(at[FOREARM], take[0]), turned(at[GRIP], take[0] + take[1]))
    stands = STANDS[0] - hand[0], STANDS[1] - hand[1]
    level, upright = -take[0] - take[1], 12 - drink[0] - drink[1]
    return [
        (BUST, "localPosition",
         [[0, [0, 0]], [0.6, BENT], [1.7, [0, 0.01]], [2.6, [0, 0.01]], [3.3, BENT], [3.9, [0, 0]]]),
        (BUST, "localScale", [[0, [1, 1]]]),
        (HEAD, "localPosition", [[0, [0, 0]], [0.6, [0.03, -0.04]], [1.7, BOW], [2.6, BOW], [3.3, [0, 0]]]),
        (HEAD, "localEuler", angles((0, 0), (0.6, -4), (1.7, BOW_ANGLE), (2.2, -2), (2.6, BOW_ANGLE), (3.3, 0))),
        (LEFT, "localEuler", angles((0, 0))),
        (LEFT + "/Forearm", "localEuler", angles((0, 0))),
        (ARM, "localPosition", moves(shoulder, raised)),
        (ARM, "localEuler", angles((0, 0), (0.6, take[0]), (1.7, drink[0]), (2.6, drink[0]), (3.3, take[0]), (3.9, 0))),
        (FOREARM, "localEuler",
         angles((0, 0), (0.6, take[1]), (1.7, drink[1]), (2.6, drink[1]), (3.3, take[1]), (3.9, 0))),
        (FOREARM, "localScale", sizes(drink[2])),
        (FOREARM + "/Hand", "active", [[0, True], [0.6, False], [3.3, True]]),
        (GRIP + "/Glass", "active", [[0, True]]),
        (GRIP + "/Glass", "localPosition", moves([round(x, 3) for x in stands], at[GRIP + "/Glass"])),
        (GRIP + "/Glass", "localScale", sizes(size)),
        (GRIP, "active", [[0, False], [0.6, True], [3.3, False]]),
        (GRIP, "localScale", sizes(round(HAND / drink[2], 3))),
        (GRIP, "localEuler", angles((0, level), (0.6, level), (1.7, upright), (2, upright + TILT - 12),
                                    (2.4, upright + TILT - 12), (2.6, upright), (3.3, level), (3.9, 0))),
    ]


for file in sorted(CONTENT.glob("prefabs/guests/*.json")):
    tracks = ",\n".join(f'    {{ "path": "{path}", "key": "{key}",\n      "keys": {json.dumps(keys)} }}'
                        for path, key, keys in drinking(json.loads(file.read_text())))
    events = '{ "at": 0.6, "method": "LiftGlass" }, { "at": 3.3, "method": "PutGlassDown" }'
    clip = f'{{ "length": 3.9,\n  "events": [{events}],\n  "tracks": [\n{tracks}\n  ] }}\n'
    (CONTENT / "anim/guests/drinking" / file.name).write_text(clip)
