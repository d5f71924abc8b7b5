#!/usr/bin/env python3
"""Works out how each guest drinks, into content/anim/guests/drinking: run again when a figure's arm or mouth has moved.

The arm that rests on the counter is foreshortened. Once it is near the glass, the "Drinking arm" takes its place, whose
sleeves can be as long as they are seen: they grow and shrink along the bone, and what hangs from them goes with their
ends. So whatever happens between two poses, shoulder, elbow and hand hold together.
"""
import json
import math
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent.parent / "content"
BUST = "Figure/Bust"
NECK, RESTING, ARM = BUST + "/Breath/Neck", BUST + "/Right arm", BUST + "/Drinking arm"
HEAD, FOREARM = NECK + "/Head", ARM + "/Forearm"
HAND = FOREARM + "/Hand"

# Seconds: the hand is near the glass, has it, brings it to the lips, tips it, sets it down again, and lets go.
NEARS, TAKES, SIPS, TIPS, TIPPED, ENOUGH, SETS_DOWN, LEAVES = 0.28, 0.42, 1.04, 1.28, 1.54, 1.7, 2.3, 2.45

# The raised elbow, from the shoulder in lengths of the upper arm: where that is seen, too.
ELBOW = (0.85, 0.02)
ELBOWS = {"bram": (0.3, -0.6), "senna": (0.45, -0.87)}  # before a broad chest, and below a scarf

STANDS = (1, -0.42)  # the glass on the counter, from the guest
HELD = (0, 0.4)  # there, from its foot
BENT = (0.02, -0.02)  # the bust on the way there
SIPPING = {"bow": (0.05, -0.07), "head": -4, "hand": -4, "glass": 8}  # the head's place, and angles
TIPPING = {"bow": (0.06, -0.05), "head": -9, "hand": 4, "glass": 32}


def turned(point, degrees):
    c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return point[0] * c - point[1] * s, point[0] * s + point[1] * c


def plus(*points):
    return sum(p[0] for p in points), sum(p[1] for p in points)


def minus(a, b):
    return a[0] - b[0], a[1] - b[1]


def toward(a, b, part):
    return a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part


def parts(entry, above=""):
    path = above + "/" + entry["name"] if above else entry["name"]
    yield path, entry
    for child in entry.get("children", []):
        yield from parts(child, path)


class Guest:
    def __init__(self, name, prefab):
        self.parts = {path.split("/", 1)[-1]: part for path, part in parts(prefab)}
        self.shoulder, self.palm = self.at(ARM), self.at(HAND + "/Fist")
        self.upper, self.lower = -self.at(FOREARM)[1], self.at(HAND)[1]
        self.glass = self.parts[HAND + "/Glass"]["scale"][0]
        self.elbow = plus(self.shoulder, [self.upper * x for x in ELBOWS.get(name, ELBOW)])

    def at(self, path):
        return tuple(self.parts[path].get("pos", [0, 0]))

    def pose(self, elbow, wrist, hand, glass=(0, 0), tilt=0, size=1):
        """What brings the joints there. The angles of the hand and the glass are those that are seen."""
        upper, lower = minus(elbow, self.shoulder), minus(wrist, elbow)
        arm = math.degrees(math.atan2(upper[0], -upper[1]))
        forearm = math.degrees(math.atan2(-lower[0], lower[1])) % 360
        return {
            "elbow": elbow, "wrist": wrist, "turn": hand,
            "arm": arm, "upper": math.hypot(*upper) / self.upper,
            "forearm": forearm - arm, "lower": math.hypot(*lower) / self.lower, "hand": hand - forearm,
            "glass": turned(minus(glass, wrist), -hand), "tilt": tilt - hand, "size": size,
        }  # fmt: skip

    def taking(self):
        stands, turn = minus(STANDS, BENT), 35
        out = math.asin(min(0.79, (1.22 - self.shoulder[0]) / self.upper))
        elbow = plus(self.shoulder, (self.upper * math.sin(out), -self.upper * math.cos(out)))
        return self.pose(elbow, minus(plus(stands, HELD), turned(self.palm, turn)), turn, stands)

    def nearing(self, take):
        """As near as the resting arm gets by turning its joints that way: its two angles, and the same pose."""
        elbow, hand = self.at(RESTING + "/Forearm"), self.at(RESTING + "/Forearm/Hand")
        wrist = minus(hand, self.at(HAND + "/Open"))
        rest = self.pose(plus(self.shoulder, elbow), plus(self.shoulder, elbow, wrist), 0)

        def turn(part):
            arm, forearm = (part * (take[joint] - rest[joint]) for joint in ("arm", "forearm"))
            there = plus(self.shoulder, turned(elbow, arm))
            missing = math.dist(plus(there, turned(hand, arm + forearm)), plus(STANDS, HELD))
            return missing, arm, forearm, self.pose(there, plus(there, turned(wrist, arm + forearm)), arm + forearm)

        return min((turn(step / 10) for step in range(11)), key=lambda way: way[0])[1:]

    def drinking(self, way):
        lips = plus(self.at(NECK), way["bow"], turned(self.at(HEAD + "/Face/Mouth/Calm"), way["head"]))
        held = plus(lips, turned((0.27 * self.glass, -0.36 * self.glass), way["glass"]))
        wrist = minus(held, turned(self.palm, way["hand"]))
        return self.pose(self.elbow, wrist, way["hand"], lips, way["glass"], self.glass)

    def between(self, a, b, part):
        """On its way the glass stays clear of the chest, and the elbow is raised last."""
        wrist = plus(toward(a["wrist"], b["wrist"], part), (0.15 * math.sin(part * math.pi), 0))
        return self.pose(toward(a["elbow"], b["elbow"], part**2), wrist, a["turn"] + part * (b["turn"] - a["turn"]))


def tracks(guest):
    take, sip, tip = guest.taking(), guest.drinking(SIPPING), guest.drinking(TIPPING)
    arm, forearm, near = guest.nearing(take)
    holds = [(TAKES, take), (SIPS, sip), (TIPS, tip), (TIPPED, tip), (ENOUGH, sip), (SETS_DOWN, take)]
    moves = [(NEARS, near), *holds, (LEAVES, near)]
    for part in (1 / 3, 2 / 3):
        way = guest.between(take, sip, part)
        moves += [(TAKES + part * (SIPS - TAKES), way), (SETS_DOWN - part * (SETS_DOWN - ENOUGH), way)]
    moves.sort(key=lambda move: move[0])

    def keys(value, poses=moves):
        return [[round(time, 3), [round(x, 3) for x in value(pose)]] for time, pose in poses]

    def angles(joint, poses=moves):
        return keys(lambda pose: (0, 0, pose[joint]), poses)

    def head(value, reaching, rests):
        sips, tips = value(SIPPING), value(TIPPING)
        return [[0, rests], [TAKES, reaching], [SIPS, sips], [TIPS, tips], [TIPPED, tips], [ENOUGH, sips],
                [SETS_DOWN, rests]]  # fmt: skip

    return [
        (BUST, "localPosition", [[0, [0, 0]], [TAKES, BENT], [SIPS, [0, 0]], [ENOUGH, [0, 0]], [SETS_DOWN, BENT]]),
        (BUST, "localScale", [[0, [1, 1]]]),
        (HEAD, "localPosition", head(lambda way: way["bow"], [0.03, -0.04], [0, 0])),
        (HEAD, "localEuler", head(lambda way: [0, 0, way["head"]], [0, 0, -3], [0, 0, 0])),
        (BUST + "/Left arm", "localEuler", [[0, [0, 0, 0]]]),
        (BUST + "/Left arm/Forearm", "localEuler", [[0, [0, 0, 0]]]),
        (RESTING, "active", [[0, True], [NEARS, False], [LEAVES, True]]),
        (RESTING, "localEuler", [[0, [0, 0, 0]], [NEARS, [0, 0, round(arm, 3)]]]),
        (RESTING + "/Forearm", "localEuler", [[0, [0, 0, 0]], [NEARS, [0, 0, round(forearm, 3)]]]),
        (RESTING + "/Forearm/Hand", "active", [[0, True]]),
        (RESTING + "/Forearm/Grip", "active", [[0, False]]),
        (ARM, "active", [[0, False], [NEARS, True], [LEAVES, False]]),
        (ARM, "localEuler", angles("arm")),
        (ARM + "/Sleeve", "localScale", keys(lambda pose: (1, pose["upper"]))),
        (FOREARM, "localPosition", keys(lambda pose: (0, -guest.upper * pose["upper"]))),
        (FOREARM, "localEuler", angles("forearm")),
        (FOREARM + "/Sleeve", "localScale", keys(lambda pose: (1, pose["lower"]))),
        (HAND, "localPosition", keys(lambda pose: (0, guest.lower * pose["lower"]))),
        (HAND, "localEuler", angles("hand")),
        (HAND + "/Open", "active", [[0, True], [TAKES, False], [SETS_DOWN, True]]),
        (HAND + "/Fist", "active", [[0, False], [TAKES, True], [SETS_DOWN, False]]),
        (HAND + "/Glass", "active", [[0, False], [TAKES, True], [SETS_DOWN, False]]),
        (HAND + "/Glass", "localPosition", keys(lambda pose: pose["glass"], holds)),
        (HAND + "/Glass", "localEuler", angles("tilt", moves[1:-1])),
        (HAND + "/Glass", "localScale", keys(lambda pose: (pose["size"], pose["size"]), holds)),
        ("", "AnimatedCharacterView.atLips", [[0, 0], [TAKES, 0], [SIPS, 1], [ENOUGH, 1], [SETS_DOWN, 0]]),
    ]


for file in sorted(CONTENT.glob("prefabs/guests/*.json")):
    lines = ",\n".join(f'    {{ "path": "{path}", "key": "{key}",\n      "keys": {json.dumps(keys)} }}'
                       for path, key, keys in tracks(Guest(file.stem, json.loads(file.read_text()))))  # fmt: skip
    events = ",\n    ".join(f'{{ "at": {at}, "method": "{method}" }}' for at, method in
                            ((TAKES, "LiftGlass"), (SETS_DOWN, "PutGlassDown"), (LEAVES, "FreeHands")))  # fmt: skip
    clip = f'{{ "length": {LEAVES},\n  "events": [\n    {events}\n  ],\n  "tracks": [\n{lines}\n  ] }}\n'
    (CONTENT / "anim/guests/drinking" / file.name).write_text(clip)
