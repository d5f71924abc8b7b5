#!/usr/bin/env python3
"""Makes every sound of the game and writes it to content/audio as OGG. Needs sox.

make_sounds.py [name ...]   all sounds, or only the named ones

Loops are written into a ring: what rings on past the end is heard at the beginning, so they join without a seam.
"""
import array
import math
import random
import subprocess
import sys
import tempfile
import wave
from pathlib import Path

AUDIO = Path(__file__).resolve().parent.parent / "content" / "audio"
RATE = 44100
SOUNDS = {}


def sound(peak, effects="", loop=False):
    """Registers a maker of samples; peak is in dB, effects are sox effects."""
    def register(maker):
        SOUNDS[maker.__name__.replace("_", "-")] = (maker, peak, effects, loop)
        return maker
    return register


def silence(seconds):
    return [0.0] * int(seconds * RATE)


def mix(target, part, at=0.0, gain=1.0, ring=False):
    start, size = int(at * RATE), len(target)
    for i, value in enumerate(part):
        place = start + i
        if place >= size:
            if not ring:
                break
            place %= size
        target[place] += value * gain


def noise(seconds, seed):
    hand = random.Random(seed)
    return [hand.uniform(-1, 1) for _ in range(int(seconds * RATE))]


def low(samples, cutoff, ring=False):
    """One-pole low pass; cutoff is a frequency or a function of the position 0..1."""
    value, size = 0.0, len(samples)
    moving = callable(cutoff)
    keep = 1 - math.exp(-2 * math.pi * (0 if moving else cutoff) / RATE)
    for turn in range(2 if ring else 1):
        out = []
        for i, sample in enumerate(samples):
            if moving and i % 64 == 0:
                keep = 1 - math.exp(-2 * math.pi * cutoff(i / size) / RATE)
            value += keep * (sample - value)
            out.append(value)
    return out


def high(samples, cutoff, ring=False):
    return [a - b for a, b in zip(samples, low(samples, cutoff, ring))]


def shaped(samples, envelope):
    size = len(samples)
    return [sample * envelope(i / size) for i, sample in enumerate(samples)]


def struck(partials, seconds, attack=0.002):
    """Something hit: a sum of fading sines, each (frequency, loudness, seconds to fade)."""
    out = silence(seconds)
    for frequency, loudness, fade in partials:
        step, decay = 2 * math.pi * frequency / RATE, math.exp(-1 / (fade * RATE))
        level = loudness
        for i in range(len(out)):
            out[i] += level * math.sin(step * i)
            level *= decay
            if level < 1e-5:
                break
    rise, fall = int(attack * RATE) or 1, int(min(0.03, seconds / 4) * RATE)
    for i in range(rise):
        out[i] *= i / rise
    for i in range(fall):
        out[-1 - i] *= i / fall
    return out


def plucked(frequency, seconds, seed, softness=0.5):
    """A soft string: a burst of noise running round a loop that dulls it."""
    size = int(RATE / frequency)
    string = low(low(noise(size / RATE + 0.001, seed)[:size], 900 + frequency * 2), 900 + frequency * 2)
    middle = sum(string) / size
    string = [value - middle for value in string]
    loudest = max(map(abs, string)) or 1
    string = [value / loudest for value in string]
    # The loop is a whole number of samples (and the dulling takes half of one away), so the string is read a little faster or slower.
    pace = (size - softness) * frequency / RATE
    ringing, place = [], 0
    for _ in range(int(seconds * RATE * pace) + 2):
        value = string[place]
        following = place + 1 if place + 1 < size else 0
        string[place] = 0.9985 * (value * (1 - softness) + string[following] * softness)
        ringing.append(value)
        place = following
    out = []
    for i in range(int(seconds * RATE)):
        place = int(i * pace)
        part = i * pace - place
        out.append(ringing[place] * (1 - part) + ringing[place + 1] * part)
    fall = int(0.2 * RATE)
    for i in range(fall):
        out[-1 - i] *= i / fall
    return out


def hertz(note):
    return 440 * 2 ** ((note - 69) / 12)


# ------------------------------------------------------------------ music

CHORDS = {  # bass, then the notes played over it
    "F": (41, 57, 60, 65), "Dm": (38, 57, 60, 65), "Bb": (46, 58, 62, 65), "C": (36, 55, 60, 64),
    "F/A": (45, 57, 60, 65), "Gm": (43, 58, 62, 65), "Am": (45, 57, 60, 64), "Csus": (36, 55, 60, 65),
    "G": (43, 59, 62, 67), "Em": (40, 55, 59, 64), "D": (38, 57, 62, 66), "A": (45, 57, 61, 64), "Bm": (47, 59, 62, 66),
}
BARS = ("F Dm Bb C F/A Bb Gm C " "F Dm Bb C Dm Bb C F " "Dm Am Bb F Gm Dm Bb Csus " "F Dm Bb C F/A Bb C F").split()
MELODY = [  # one list per bar of (beat, note); silence belongs to it
    [(0, 69), (2, 72)], [(0, 74)], [(0, 74), (2, 69)], [(0, 67)], [(0, 69), (2, 72)], [(0, 77), (2, 74)], [(0, 74), (2, 70)], [(0, 72)],
    [(0, 69), (2, 72)], [(0, 74)], [(0, 77), (2, 74)], [(0, 72)], [(0, 69), (1, 72)], [(0, 70)], [(0, 67), (2, 64)], [(0, 65)],
    [(1, 74), (2, 77)], [(0, 76), (2, 72)], [(0, 74)], [(1, 72), (2, 69)], [(0, 70), (2, 74)], [(0, 69)], [(0, 70), (1, 69), (2, 67)], [],
    [(0, 69), (2, 72)], [(0, 74)], [(0, 74), (2, 69)], [(0, 67)], [(2, 72)], [(0, 77), (2, 74)], [(0, 72), (2, 67)], [(0, 65)],
]


# Each theme's peak is chosen so that all are equally loud, -20 LUFS; the title's is a little louder.
ROOM = "reverb 45 60 80 100 20 -3 lowpass 5200"
WALTZ = ((0, 0, 0.5), (1, 1, 0.25), (1.5, 2, 0.2), (2, 3, 0.24))  # beat, which note of the chord, loudness
ROCKING = ((0, 0, 0.5), (1, 1, 0.22), (2, 2, 0.2), (3, 3, 0.22))


def song(bars, melody, beat, figure=WALTZ, beats=3, lead="bell"):
    """Strings play the chords of each bar in a figure, bells or a string the melody."""
    out = silence(len(bars) * beats * beat)
    hand = random.Random(4)
    strings, leads = {}, {}
    for bar, (name, tune) in enumerate(zip(bars, melody)):
        at = bar * beats * beat
        chord = CHORDS[name]
        for when, number, gain in figure:
            if when == 1.5 and bar % 2:
                continue
            note = chord[number]
            if note not in strings:
                strings[note] = plucked(hertz(note), 3.4, note)
            mix(out, strings[note], at + when * beat + hand.uniform(0, 0.018), gain * hand.uniform(0.85, 1), ring=True)
        for when, note in tune:
            if note not in leads:
                tone = hertz(note)
                leads[note] = (plucked(tone, 3.4, note + 50, 0.4) if lead == "string" else
                               struck([(tone, 1, 0.9), (tone * 1.003, 0.5, 1.1), (tone * 2, 0.16, 0.4), (tone * 3.99, 0.05, 0.12)], 4, 0.006))
            gain = 0.5 if lead == "string" else 0.2
            mix(out, leads[note], at + when * beat + hand.uniform(0, 0.02), gain * hand.uniform(0.85, 1), ring=True)
    return out


@sound(-6.5, ROOM, loop=True)
def title_music():
    return song(BARS, MELODY, 0.84)


@sound(-8, ROOM, loop=True)
def rain_music():  # drops, and now and then two of them agree
    bars = "Dm Dm Bb F Gm Dm Am Am Dm Bb C Am Bb Gm Am Dm".split()
    melody = [[(0, 74)], [(1.5, 77), (2, 76)], [(0, 74)], [(2, 72)], [(0, 70), (3, 69)], [(1, 65)], [(0, 64)], [],
              [(0, 69), (2.5, 74)], [(0, 77)], [(0, 76), (1, 72)], [(0, 69)], [(1, 70), (3, 74)], [(0, 70)], [(0, 69), (2, 64)], [(0, 62)]]
    return song(bars, melody, 0.62, ROCKING, 4)


@sound(-7.2, ROOM, loop=True)
def river_music():  # a rowing song whose third verse is missing
    bars = "F F Bb Dm F Am Gm C F Dm Bb C F Dm C F".split() * 2
    verse = [[(0, 65), (2, 67)], [(0, 69)], [(0, 67), (2, 65)], [(0, 62)], [(0, 65), (2, 69)], [(0, 72)], [(0, 70), (2, 69)], [(0, 67)],
             [], [], [], [], [(0, 72), (2, 70)], [(0, 69), (2, 67)], [(0, 64), (2, 67)], [(0, 65)]]
    return song(bars, verse * 2, 0.5, lead="string")


@sound(-6.2, ROOM, loop=True)
def fog_music():  # one bell, and what might be its answer
    bars = "Am F Dm Em Am C Dm Em".split()
    melody = [[(0, 76)], [(3, 64)], [(1, 74)], [(3, 71)], [(0, 76), (1.5, 76)], [(3, 67)], [(1, 72)], [(2, 71)]]
    return song(bars, melody, 1.05, ((0, 0, 0.45), (2, 2, 0.16), (3, 3, 0.12)), 4)


@sound(-6.5, ROOM, loop=True)
def lullaby_music():
    bars = "G Em C D G Em Am D G C D G".split()
    melody = [[(0, 71), (2, 74)], [(0, 71)], [(0, 72), (2, 76)], [(0, 74)], [(0, 71), (2, 74)], [(0, 79)], [(0, 76), (2, 72)], [(0, 74)],
              [(0, 67), (2, 71)], [(0, 72)], [(0, 69), (2, 66)], [(0, 67)]]
    return song(bars, melody, 0.95)


@sound(-7.2, ROOM, loop=True)
def hearth_music():  # the title's tune, an octave nearer the fire
    bars = "F Dm Bb C F/A Bb Gm C F Dm Bb F Gm Bb C F".split()
    melody = [[(0, 57), (2, 60)], [(0, 62)], [(0, 62), (2, 57)], [(0, 55)], [(0, 57), (2, 60)], [(0, 65), (2, 62)], [(0, 58)], [(0, 60)],
              [(1, 57), (2, 60)], [(0, 62)], [(0, 65), (3, 62)], [(0, 60)], [(0, 58), (2, 57)], [(0, 53)], [(0, 55), (2, 52)], [(0, 53)]]
    return song(bars, melody, 0.72, ROCKING, 4, lead="string")


@sound(-8.5, ROOM, loop=True)
def morning_music():
    bars = "D G D A Bm G A D G D Em A Bm G A D".split()
    melody = [[(0, 74), (1, 76), (2, 78)], [(0, 79)], [(0, 78), (2, 74)], [(0, 76)], [(0, 74), (2, 71)], [(0, 71), (1, 74)], [(0, 73)], [(0, 74)],
              [(0, 79), (2, 83)], [(0, 81)], [(0, 79), (1, 78), (2, 76)], [(0, 73)], [(1, 74), (2, 78)], [(0, 79)], [(0, 76), (2, 73)], [(0, 74)]]
    return song(bars, melody, 0.62)


@sound(-8, ROOM, loop=True)
def table_music():  # for busy hands: at the mixing table and at the rumor board
    bars = "F C Dm Bb F C Bb C Dm Am Bb F Gm Bb C F".split()
    melody = [[(0, 72), (1.5, 69), (3, 72)], [(0, 67)], [(0, 69), (1.5, 65), (3, 69)], [(0, 62)],
              [(0, 72), (1.5, 77), (3, 76)], [(0, 72)], [(0, 74), (2, 70)], [(0, 67), (3, 64)],
              [(0, 65), (1.5, 69), (3, 74)], [(0, 72)], [(0, 70), (1.5, 74), (3, 77)], [(0, 69)],
              [(0, 70), (2, 67)], [(0, 65), (2, 62)], [(0, 64), (2, 67)], [(0, 65)]]
    return song(bars, melody, 0.58, ((0, 0, 0.45), (1.5, 1, 0.2), (2, 2, 0.18), (3, 3, 0.14)), 4, lead="string")


# ------------------------------------------------------------------ places

@sound(-12, loop=True)
def fire():
    length = 14
    hand = random.Random(12)
    roar = low(low(noise(length, 1), 170, True), 240, True)
    out = [value * 2.2 * (1 + 0.3 * math.sin(2 * math.pi * 3 * i / len(roar)) + 0.2 * math.sin(2 * math.pi * 7 * i / len(roar)))
           for i, value in enumerate(roar)]
    for _ in range(90):
        size = hand.uniform(0.004, 0.03)
        snap = shaped(high(low(noise(size, hand.random()), hand.uniform(1200, 5000)), 500), lambda t: (1 - t) ** 3)
        mix(out, snap, hand.uniform(0, length), hand.choice((0.12, 0.2, 0.3, 0.7)) * hand.uniform(0.4, 1), ring=True)
    return out


@sound(-11, loop=True)
def night_wind():
    turn = 2 * math.pi
    air = noise(24, 2)
    gusts = low(low(air, lambda t: 330 + 170 * math.sin(turn * t) + 90 * math.sin(turn * 3 * t + 1), True), 700, True)
    return shaped(high(gusts, 110, True), lambda t: 0.65 + 0.25 * math.sin(turn * t) + 0.1 * math.sin(turn * 5 * t))


# ------------------------------------------------------------------ wood

def tap(pitch, seconds=0.12, hardness=0.2, seed=3):
    body = struck([(pitch, 1, 0.018), (pitch * 2.43, 0.4, 0.009), (pitch * 4.1, 0.15, 0.005)], seconds, 0.001)
    mix(body, shaped(low(noise(0.012, seed), 2600), lambda t: (1 - t) ** 2), 0, hardness)
    return body


def knuckle(pitch, seconds=0.12):
    """A small hollow block: it rings above the music and the fire, where a quiet touch is still heard."""
    return struck([(pitch * 0.5, 0.35, 0.03), (pitch, 1, 0.03), (pitch * 1.72, 0.4, 0.014), (pitch * 2.9, 0.2, 0.006)], seconds, 0.0015)


@sound(-12, "lowpass 6000")
def button_hover():
    return knuckle(1900, 0.09)


@sound(-6.5, "lowpass 6000")
def click():
    out = silence(0.2)
    mix(out, knuckle(1560, 0.18))
    mix(out, tap(330, 0.15, 0.4), 0, 0.5)
    return out


@sound(-7, "lowpass 5000")
def back():
    out = silence(0.24)
    mix(out, knuckle(1700, 0.12), 0, 0.6)
    mix(out, knuckle(1300, 0.16), 0.06)
    mix(out, tap(235, 0.15, 0.3, 6), 0.06, 0.5)
    return out


@sound(-9, "pad 0 0.4 reverb 25 50 40")
def knock():
    out = silence(0.75)
    for at, gain in ((0, 0.8), (0.2, 1), (0.42, 0.75)):
        mix(out, struck([(125, 1, 0.05), (212, 0.7, 0.035), (390, 0.3, 0.015)], 0.3, 0.001), at, gain)
        mix(out, shaped(low(noise(0.02, at), 1500), lambda t: (1 - t) ** 2), at, gain * 0.9)
    return out


@sound(-10, "pad 0 0.4 reverb 25 50 40")
def door():
    out = silence(1.5)
    hand = random.Random(8)
    at = 0.1
    while at < 0.85:  # the hinge sticks and slips
        tone = 260 + 130 * math.sin(at * 3.4)
        mix(out, struck([(tone, 0.5, 0.006), (tone * 2.9, 0.3, 0.004)], 0.03, 0.0005), at, 0.28 * math.sin(math.pi * at / 0.95))
        at += hand.uniform(0.008, 0.013) + 0.006 * at
    mix(out, tap(420, 0.1, 0.5), 0.0, 0.35)
    mix(out, struck([(82, 1, 0.07), (150, 0.6, 0.05), (270, 0.2, 0.02)], 0.4, 0.002), 1.02)
    mix(out, shaped(low(noise(0.08, 9), 900), lambda t: (1 - t) ** 3), 1.02, 1.2)
    mix(out, tap(700, 0.08, 0.4), 1.09, 0.25)
    return out


@sound(-7, "pad 0 0.2 reverb 20 50 30")
def chair():
    out = silence(0.6)
    hand = random.Random(14)
    at = 0.0
    while at < 0.32:  # its legs hop over the boards
        mix(out, struck([(165 + 60 * at, 1, 0.012), (410, 0.4, 0.006)], 0.05, 0.001), at, hand.uniform(0.3, 0.7))
        at += hand.uniform(0.016, 0.03)
    mix(out, tap(140, 0.15, 0.2), 0.36, 0.9)
    return out


@sound(-11, "pad 0 0.2 reverb 20 50 30")
def steps():
    out = silence(1.1)
    for at, pitch in ((0, 95), (0.42, 105), (0.83, 92)):
        mix(out, struck([(pitch, 1, 0.04), (pitch * 2.2, 0.4, 0.02)], 0.2, 0.002), at)
        mix(out, shaped(low(noise(0.05, at + 40), 1100), lambda t: (1 - t) ** 2), at + 0.02, 0.5)
    return out


@sound(-13, "pad 0 0.2 reverb 20 50 30")
def crackle():
    out = silence(0.7)
    hand = random.Random(15)
    for _ in range(9):
        snap = shaped(high(low(noise(hand.uniform(0.004, 0.02), hand.random()), 4500), 600), lambda t: (1 - t) ** 3)
        mix(out, snap, hand.uniform(0, 0.55), hand.uniform(0.3, 1))
    return out


# ------------------------------------------------------------------ guests

@sound(-11, "lowpass 3000")
def sigh():
    return shaped(high(low(low(noise(1.0, 41), lambda t: 1500 - 900 * t), 1800), 300), lambda t: math.sin(math.pi * t ** 0.5) ** 2)


@sound(-12, "lowpass 2600 pad 0 0.1 reverb 15 50 20")
def cough():
    out = silence(0.5)
    for at, gain in ((0, 1), (0.2, 0.6)):
        mix(out, shaped(high(low(noise(0.12, at + 42), 1300), 260), lambda t: (1 - t) ** 2 * min(1, t * 12)), at, gain)
    return out


@sound(-13, "pad 0 0.4 reverb 40 50 50")
def laugh():  # nobody's voice: three light strings that trip over each other
    out = silence(1.4)
    for at, note, gain in ((0, 76, 0.7), (0.11, 81, 0.9), (0.2, 79, 0.6), (0.34, 84, 0.5)):
        mix(out, plucked(hertz(note), 0.9, note), at, gain)
    return out


@sound(-9)
def purr():
    breath = low(low(noise(1.6, 43), 260), 300)
    throb = [value * (0.35 + 0.65 * abs(math.sin(math.pi * 23 * i / RATE)) ** 3) for i, value in enumerate(breath)]
    return shaped(throb, lambda t: math.sin(math.pi * t) ** 0.6)


# ------------------------------------------------------------------ paper

def rustle(seconds, seed, bright, envelope):
    hand = random.Random(seed)
    grains = [hand.uniform(0.25, 1) for _ in range(40)]
    body = high(low(noise(seconds, seed), bright), 900)
    return shaped(body, lambda t: envelope(t) * grains[min(39, int(t * 40))])


@sound(-14, "lowpass 7000")
def page_turn():
    out = silence(0.55)
    mix(out, rustle(0.38, 21, 4200, lambda t: math.sin(math.pi * t ** 0.7) ** 2))
    mix(out, rustle(0.14, 22, 2600, lambda t: (1 - t) ** 2), 0.34, 1.1)
    return out


@sound(-16, "lowpass 6000")
def paper_pick():
    return rustle(0.16, 23, 4500, lambda t: math.sin(math.pi * t) ** 1.5)


@sound(-14, "lowpass 5000")
def paper_put():
    out = rustle(0.18, 24, 2600, lambda t: (1 - t) ** 3)
    mix(out, tap(190, 0.1, 0.2), 0.004, 0.45)
    return out


# ------------------------------------------------------------------ glass and liquid

@sound(-8, "pad 0 0.3 reverb 20 50 30")
def glass_clink():
    out = silence(1.0)
    mix(out, struck([(2210, 1, 0.16), (3480, 0.45, 0.1), (5120, 0.25, 0.05), (1180, 0.2, 0.05)], 0.9, 0.001))
    mix(out, struck([(2485, 1, 0.12), (4010, 0.35, 0.07)], 0.6, 0.001), 0.028, 0.45)
    return out


def poured(lowest, highest, seed):
    length = 3.0
    hand = random.Random(seed)
    out = [value * 0.5 for value in high(low(noise(length, 30), 1500, True), 350, True)]
    for _ in range(190):  # bubbles: short tones that rise
        tone, size = hand.uniform(lowest, highest), int(hand.uniform(0.02, 0.06) * RATE)
        phase, bubble = 0.0, []
        for i in range(size):
            t = i / size
            phase += 2 * math.pi * tone * (1 + 0.35 * t) / RATE
            bubble.append(math.sin(phase) * math.sin(math.pi * t) * (1 - t))
        mix(out, bubble, hand.uniform(0, length), hand.uniform(0.08, 0.36), ring=True)
    return out


@sound(-14, "lowpass 4500", loop=True)
def pour():
    return poured(380, 1150, 31)


@sound(-14, "lowpass 5500", loop=True)
def pour_full():  # the fuller the glass, the higher it sounds
    return poured(900, 2300, 37)


@sound(-16, "lowpass 2600", loop=True)
def pour_pot():  # into copper
    out = poured(170, 520, 41)
    return [a + 0.5 * b for a, b in zip(out, low(out, 420, True))]


@sound(-15, "pad 0 0.2 reverb 20 50 30")
def drops():
    out = silence(0.3)
    for at, tone, gain in ((0, 820, 1), (0.06, 1130, 0.55), (0.15, 960, 0.3)):
        size, phase, drop = int(0.05 * RATE), 0.0, []
        for i in range(size):
            t = i / size
            phase += 2 * math.pi * tone * (1 + 0.7 * t) / RATE
            drop.append(math.sin(phase) * (1 - t) ** 2 * min(1, t * 12))
        mix(out, drop, at, gain)
    return out


@sound(-14, "lowpass 1800", loop=True)
def slosh():  # twice there and back
    out = poured(140, 420, 43)
    return [value * (0.25 + abs(math.sin(2 * math.pi * i / len(out)))) for i, value in enumerate(out)]


def rim(note):  # a wet finger on the glass
    tone = hertz(note)
    return struck([(tone, 1, 0.3), (tone * 2, 0.2, 0.15), (tone * 2.76, 0.12, 0.06)], 0.9, 0.012)


@sound(-17, "pad 0 0.3 reverb 25 50 40")
def taste_1():
    return rim(76)


@sound(-17, "pad 0 0.3 reverb 25 50 40")
def taste_2():
    return rim(81)


@sound(-17, "pad 0 0.3 reverb 25 50 40")
def taste_3():
    return rim(84)


@sound(-11, "pad 0 0.2 reverb 15 50 30")
def glass_down():  # on wood
    out = silence(0.4)
    mix(out, struck([(128, 1, 0.04), (240, 0.5, 0.025)], 0.3, 0.001))
    mix(out, struck([(1760, 1, 0.05), (2900, 0.4, 0.03)], 0.3, 0.001), 0.004, 0.22)
    return out


@sound(-12, "pad 0 0.3 reverb 25 50 40")
def pot_lid():
    out = silence(0.6)
    for at, gain in ((0, 1), (0.07, 0.35), (0.12, 0.18)):
        mix(out, struck([(640, 1, 0.09), (1510, 0.6, 0.06), (2630, 0.3, 0.03), (290, 0.4, 0.04)], 0.5, 0.001), at, gain)
    return out


# ------------------------------------------------------------------ small bells

def bell(note, seconds=2.2):
    tone = hertz(note)
    return struck([(tone, 1, 0.5), (tone * 2.01, 0.3, 0.28), (tone * 3.02, 0.12, 0.12), (tone * 5.2, 0.05, 0.05)], seconds, 0.003)


@sound(-9, "pad 0 0.5 reverb 40 50 60")
def notice():
    out = silence(2.4)
    mix(out, bell(77), 0, 0.8)
    mix(out, bell(81), 0.14, 0.7)
    return out


@sound(-8, "pad 0 0.6 reverb 40 50 60")
def table_bell():
    out = silence(2.2)
    mix(out, bell(84, 2.0))
    mix(out, bell(84, 1.4), 0.19, 0.45)
    return out


@sound(-12, "pad 0 0.5 reverb 30 50 50")
def music_box():
    out = silence(3.4)
    for beat, note in enumerate((79, 84, 88, 86, 84, 79, 81, 84, 83, 79, 84)):
        mix(out, bell(note, 1.2), 0.3 + beat * 0.24, 0.6 if beat % 3 else 0.9)
    return out


@sound(-6.5, "pad 0 0.8 reverb 45 50 70 lowpass 6000")
def title_start():
    out = silence(3.0)
    for at, note, gain in ((0, 53, 0.6), (0.05, 60, 0.4), (0.16, 65, 0.5), (0.3, 69, 0.45), (0.46, 72, 0.4)):
        mix(out, plucked(hertz(note), 2.4, note), at, gain)
    mix(out, bell(77), 0.62, 0.3)
    return out


# ------------------------------------------------------------------ writing

def write(name):
    maker, peak, effects, loop = SOUNDS[name]
    samples = maker()
    length = len(samples)
    if loop and effects:
        samples = samples * 2  # the second round already holds the echo of the first
    loudest = max(map(abs, samples))
    pcm = array.array("h", (int(value / loudest * 20000) for value in samples))
    if sys.byteorder == "big":
        pcm.byteswap()
    with tempfile.TemporaryDirectory() as folder:
        source = f"{folder}/{name}.wav"
        with wave.open(source, "wb") as file:
            file.setnchannels(1)
            file.setsampwidth(2)
            file.setframerate(RATE)
            file.writeframes(pcm.tobytes())
        stereo = ["channels", "2"] if "reverb" in effects else []
        cut = ["trim", f"{length}s", f"{length}s"] if loop and effects else []
        # -R: the same dither, so the same file, every time
        subprocess.run(["sox", "-R", source, "-C", "3", str(AUDIO / f"{name}.ogg"), *stereo, *effects.split(), *cut, "gain", "-n", str(peak)], check=True)


if __name__ == "__main__":
    for wanted in sys.argv[1:] or SOUNDS:
        write(wanted)
