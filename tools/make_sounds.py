#!/usr/bin/env python3
"""Makes every sound of the game and writes it to content/audio as OGG. Needs sox.

make_sounds.py [name ...]   all sounds, or only the named ones

Loops are written into a ring: what rings on past the end is heard at the beginning, so they join without a seam.
"""
import array
import concurrent.futures
import functools
import math
import random
import subprocess
import sys
import tempfile
import wave
from pathlib import Path

AUDIO = Path(__file__).resolve().parent.parent / "content" / "audio"
RATE = 44100
SOUNDS, THEMES = {}, {}


def sound(peak, effects="", loop=False):
    """Registers a maker of samples; peak is in dB, effects are sox effects."""
    def register(maker):
        SOUNDS[maker.__name__.replace("_", "-")] = (maker, peak, effects, loop)
        return maker
    return register


def theme(bed=None):
    """Registers a maker of a song; bed is what is heard below it, such as the weather."""
    def register(maker):
        THEMES[maker.__name__.replace("_", "-")] = (maker, bed)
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


# ------------------------------------------------------------------ places

@sound(-12, loop=True)
def fire(length=14):
    hand = random.Random(12)
    roar = low(low(noise(length, 1), 170, True), 240, True)
    out = [value * 2.2 * (1 + 0.3 * math.sin(2 * math.pi * 3 * i / len(roar)) + 0.2 * math.sin(2 * math.pi * 7 * i / len(roar)))
           for i, value in enumerate(roar)]
    for _ in range(int(6.5 * length)):
        size = hand.uniform(0.004, 0.03)
        snap = shaped(high(low(noise(size, hand.random()), hand.uniform(1200, 5000)), 500), lambda t: (1 - t) ** 3)
        mix(out, snap, hand.uniform(0, length), hand.choice((0.12, 0.2, 0.3, 0.7)) * hand.uniform(0.4, 1), ring=True)
    return out


@sound(-11, loop=True)
def night_wind(length=24):
    turn = 2 * math.pi
    air = noise(length, 2)
    gusts = low(low(air, lambda t: 330 + 170 * math.sin(turn * t) + 90 * math.sin(turn * 3 * t + 1), True), 700, True)
    return shaped(high(gusts, 110, True), lambda t: 0.65 + 0.25 * math.sin(turn * t) + 0.1 * math.sin(turn * 5 * t))


@sound(-11)
def gust(length=7):
    air = low(low(noise(length, 51), lambda t: 260 + 420 * math.sin(math.pi * t)), 800)
    return shaped(high(air, 110), lambda t: math.sin(math.pi * t) ** 1.5)


@sound(-11, loop=True)
def rain(length=24):  # behind the window; the nearer drops fall on the sill
    turn = 2 * math.pi
    hand = random.Random(16)
    fall = high(low(low(noise(length, 17), 2200, True), 3200, True), 260, True)
    out = shaped(fall, lambda t: 0.6 + 0.1 * math.sin(turn * 2 * t) + 0.06 * math.sin(turn * 5 * t))
    for _ in range(int(14 * length)):
        tone = hand.uniform(480, 1500)
        drop = struck([(tone, 1, 0.008), (tone * 1.9, 0.3, 0.004)], 0.05, 0.002)
        mix(out, drop, hand.uniform(0, length), 0.32 * hand.random() ** 3, ring=True)
    return out


# ------------------------------------------------------------------ music

SONG_LOUDNESS = -20  # LUFS
ROOM = "reverb 45 60 80 100 20 -3 lowpass 5200"
SOFT_HANDS = "gain -n -1 compand 0.003,0.2 6:-60,-60,-14,-14,0,-9 0 -60 0.003"  # no note stands out like a knock

CHORDS = {  # bass, then the notes played over it
    "F": (41, 57, 60, 65), "Dm": (38, 57, 60, 65), "Bb": (46, 58, 62, 65), "C": (36, 55, 60, 64),
    "F/A": (45, 57, 60, 65), "Gm": (43, 58, 62, 65), "Am": (45, 57, 60, 64), "Csus": (36, 55, 60, 65),
    "G": (43, 59, 62, 67), "Em": (40, 55, 59, 64), "D": (38, 57, 62, 66), "A": (45, 57, 61, 64), "Bm": (47, 59, 62, 66),
}

# How a bar is accompanied: beat, which note of the chord, loudness. The first and the fourth stay in a thinned bar.
WALTZ = ((0, 0, 0.5), (1, 1, 0.25), (1.5, 2, 0.2), (2, 3, 0.24))
ROCKING = ((0, 0, 0.5), (1, 1, 0.22), (2, 2, 0.2), (3, 3, 0.22))
ROWING = ((0, 0, 0.5), (1, 1, 0.22), (2, 2, 0.18))
STROLLING = ((0, 0, 0.45), (1.5, 1, 0.2), (2, 2, 0.18), (3, 3, 0.14))
STANDING = ((0, 0, 0.45), (2, 2, 0.16), (3, 3, 0.12))


@functools.cache
def ringing_string(note, course):
    return plucked(hertz(note), 3.8, note + 50 * course)


def string(note, seconds, course=0):
    """A string that a hand dampens. Two that play one note need a course each: the same samples twice would only be loud."""
    out = ringing_string(note, course)[:int((seconds + 0.5) * RATE)]
    rise, fall = int(0.012 * RATE), int(0.5 * RATE)
    for i in range(rise):
        out[i] *= i / rise
    for i in range(1, fall):
        out[-i] *= i / fall
    return out


@functools.cache
def chime(note, _=0):
    tone = hertz(note)
    return struck([(tone, 0.4, 0.9), (tone * 1.003, 0.2, 1.1), (tone * 2, 0.064, 0.4), (tone * 3.99, 0.02, 0.12)], 4, 0.006)


# One turn of a soft reed: mostly every other partial.
REED = [sum(loudness * math.sin(2 * math.pi * partial * i / 2048) for partial, loudness in
            ((1, 1), (2, 0.16), (3, 0.3), (4, 0.05), (5, 0.09), (7, 0.025))) for i in range(2048)]


def reed(note, seconds):
    """A breath that swells, sings a little towards its end and gives way to the next."""
    size, step, place, out = int((seconds + 0.15) * RATE), 2048 * hertz(note) / RATE, 0.0, []
    for i in range(size):
        time = i / RATE
        place += step * (1 + 0.0025 * min(1, time / 1.5) * math.sin(30 * time))
        swell = min(1, time / 0.22) * min(1, (size - i) / (0.28 * RATE))
        out.append(0.25 * REED[int(place) & 2047] * swell * swell * (3 - 2 * swell) * (0.8 + 0.2 * math.sin(math.pi * i / size)))
    return out


class Song:
    """Strings play the chords, other voices a tune over them. It ends where it begins."""

    def __init__(self, beat, figure=WALTZ, beats=3):
        self.beat, self.figure, self.beats = beat, figure, beats
        self.hand = random.Random(4)
        self.length = 0.0
        self.notes = []  # when, samples, loudness, side: -1 is left

    def note(self, beat, samples, loudness, side):
        late, touch = self.hand.uniform(0, 0.018), self.hand.uniform(0.85, 1)
        self.notes.append((self.length + beat * self.beat + late, samples, loudness * touch, side))

    def play(self, bars, *voices, thinned=False, above=False):
        """thinned: every second bar has few notes; above: the chords make room for a low tune."""
        for number, name in enumerate(bars):
            pause = 0.25 if number == len(bars) - 1 else 0.06 if number % 4 == 3 else 0  # beats, at the end of a phrase
            swell = 0.88 + 0.12 * math.sin(math.pi * (number % 4 + 0.5) / 4)
            for beat, which, loudness in self.figure[::3] if thinned and number % 2 else self.figure:
                if beat == 1.5 and number % 2:
                    continue
                note = CHORDS[name][which] + (12 if above and which else 0)
                softer = 0.6 if above and which else 1
                self.note(beat, string(note, (self.beats - beat) * self.beat), loudness * swell * softer, -0.2)
            for instrument, tune, octaves, loudness, side in voices:
                for (beat, note, *beats), following in zip(tune[number], [*tune[number][1:], (self.beats,)]):
                    held = (beats[0] if beats else following[0] - beat) * self.beat
                    self.note(beat, instrument(note + 12 * octaves, held), loudness * swell, side)
            self.length += (self.beats + pause) * self.beat

    def rest(self, bars, chord=None):
        """A last chord, note after note, may ring on."""
        for number, note in enumerate(CHORDS[chord] if chord else ()):
            self.note(0.25 * number, string(note, 3.3), 0.35 if number == 0 else 0.2, -0.2)
        self.length += bars * self.beats * self.beat

    def channels(self, size):
        """Left and right."""
        both = [array.array("d", bytes(8 * size)) for _ in range(2)]
        for when, samples, loudness, side in self.notes:
            for channel, gain in zip(both, (loudness * (1 - side), loudness * (1 + side))):
                start, rest = int(when * RATE) % size, samples
                while rest:
                    part, rest = rest[:size - start], rest[size - start:]
                    end = start + len(part)
                    channel[start:end] = array.array("d", [a + gain * b for a, b in zip(channel[start:end], part)])
                    start = 0
        return both


# A voice: who plays, what, octaves away from where it is written, loudness, side.
def bells(tune, octaves=0, loudness=1):
    return chime, tune, octaves, loudness, 0.25


def strings(tune, octaves=0, loudness=0.9):
    return functools.partial(string, course=1), tune, octaves, loudness, 0.1


def breath(tune, octaves=0, loudness=1):
    return reed, tune, octaves, loudness, 0


TITLE = ("F Dm Bb C F/A Bb Gm C " "F Dm Bb C Dm Bb C F " "Dm Am Bb F Gm Dm Bb Csus " "F Dm Bb C F/A Bb C F").split()
TITLE_TUNE = [  # one list per bar of (beat, note) or (beat, note, beats); silence belongs to it
    [(0, 69), (2, 72)], [(0, 74)], [(0, 74), (2, 69)], [(0, 67)], [(0, 69), (2, 72)], [(0, 77), (2, 74)], [(0, 74), (2, 70)], [(0, 72)],
    [(0, 69), (2, 72)], [(0, 74)], [(0, 77), (2, 74)], [(0, 72)], [(0, 69), (1, 72)], [(0, 70)], [(0, 67), (2, 64)], [(0, 65)],
    [(1, 74), (2, 77)], [(0, 76), (2, 72)], [(0, 74)], [(1, 72), (2, 69)], [(0, 70), (2, 74)], [(0, 69)], [(0, 70), (1, 69), (2, 67)], [],
    [(0, 69), (2, 72)], [(0, 74)], [(0, 74), (2, 69)], [(0, 67)], [(2, 72)], [(0, 77), (2, 74)], [(0, 72), (2, 67)], [(0, 65)],
]


@theme()  # the title has its own fire beside it
def title_music():
    second = [[(1, 65)], [(1, 69)], [(1, 65)], [(1, 64)], [(0, 69)], [(1, 70)], [(1, 64)], [(1, 69)]]
    song = Song(0.84)
    song.play(TITLE, bells(TITLE_TUNE))
    song.play(TITLE[:8], thinned=True)
    song.play(TITLE[8:16], strings(TITLE_TUNE[8:16], -1), above=True)
    song.play(TITLE[16:24], bells(TITLE_TUNE[16:24]))
    song.play(TITLE[24:], bells(TITLE_TUNE[24:]), bells(second, loudness=0.6))
    song.rest(3, TITLE[0])
    return song


@theme(rain)
def rain_music():  # drops, and now and then two of them agree
    bars = "Dm Dm Bb F Gm Dm Am Am Dm Bb C Am Bb Gm Am Dm".split()
    tune = [[(0, 74)], [(1.5, 77), (2, 76)], [(0, 74)], [(2, 72)], [(0, 70), (3, 69)], [(1, 65)], [(0, 64)], [],
            [(0, 69), (2.5, 74)], [(0, 77)], [(0, 76), (1, 72)], [(0, 69)], [(1, 70), (3, 74)], [(0, 70)], [(0, 69), (2, 64)], [(0, 62)]]
    second = [[(2, 65)], [(0, 69)], [(2, 70)], [(0, 69)], [(1, 67, 2)], [(3, 69)], [(2, 72)], [(0, 69), (2, 64)],
              [(1, 65)], [(2, 74)], [(3, 67)], [(2, 72)], [(0, 65)], [(2, 67)], [(1, 72)], [(2, 65)]]
    song = Song(0.62, ROCKING, 4)
    song.play(bars, bells(tune))
    song.play(bars, thinned=True)
    song.play(bars, strings(tune, -1), above=True)
    song.play(bars, bells(tune), strings(second, loudness=0.65))
    song.rest(3, bars[0])
    return song


@theme(fire)
def river_music():  # a rowing song whose third verse is missing, until a second voice has one
    bars = "F F Bb Dm F Am Gm C F Dm Bb C F Dm C F".split()
    tune = [[(0, 65), (2, 67)], [(0, 69)], [(0, 67), (2, 65)], [(0, 62)], [(0, 65), (2, 69)], [(0, 72)], [(0, 70), (2, 69)], [(0, 67)],
            [], [], [], [], [(0, 72), (2, 70)], [(0, 69), (2, 67)], [(0, 64), (2, 67)], [(0, 65)]]
    second = [[(0, 72)], [(0, 72)], [(0, 74)], [], [(0, 72)], [(0, 76)], [(0, 74)], [(0, 76)],
              [(0, 69)], [(0, 74), (2, 72)], [(0, 70), (2, 74)], [(0, 72), (2, 67)], [(0, 69), (2, 67)], [(0, 65), (2, 64)], [(0, 72)], [(0, 69)]]
    song = Song(0.6, ROWING)
    song.play(bars, strings(tune))
    song.play(bars, thinned=True)
    song.play(bars, bells(tune, 1, 0.85))
    song.play(bars, strings(tune), thinned=True)
    song.play(bars, strings(tune), bells(second, loudness=0.7))
    song.rest(5, bars[0])
    return song


@theme(night_wind)
def fog_music():  # one bell, and what might be its answer
    bars = "Am F Dm Em Am C Dm Em".split()
    tune = [[(0, 76)], [(3, 64)], [(1, 74)], [(3, 71)], [(0, 76), (1.5, 76)], [(3, 67)], [(1, 72)], [(2, 71)]]
    second = [[(3, 69)], [(1, 69)], [(3, 65)], [(1, 67)], [(3, 64)], [(1, 72)], [(3, 69)], [(0, 67), (3, 64)]]
    song = Song(1.05, STANDING, 4)
    song.play(bars, bells(tune))
    song.play(bars, thinned=True)
    song.play(bars, strings(tune, -1, 0.8), above=True)
    song.play(bars, bells(tune), strings(second, loudness=0.65))
    song.rest(2, bars[0])
    return song


@theme(night_wind)
def lullaby_music():
    bars = "G Em C D G Em Am D G C D G".split()
    tune = [[(0, 71), (2, 74)], [(0, 71)], [(0, 72), (2, 76)], [(0, 74)], [(0, 71), (2, 74)], [(0, 79)], [(0, 76), (2, 72)], [(0, 74)],
            [(0, 67), (2, 71)], [(0, 72)], [(0, 69), (2, 66)], [(0, 67)]]
    second = [[(0, 67, 6)], [], [(0, 64)], [(0, 66)], [(0, 67)], [(0, 71)], [(0, 69)], [(0, 66)], [(0, 62)], [(0, 64)], [(0, 62)], [(0, 59)]]
    song = Song(0.95)
    song.play(bars, bells(tune))
    song.play(bars, thinned=True)
    song.play(bars, breath(tune, -1), above=True)
    song.play(bars, bells(tune), breath(second, loudness=0.7))
    song.rest(3, bars[0])
    return song


@theme(fire)
def hearth_music():  # the title's tune, with time
    bars = "F Dm Bb C F/A Bb Gm C F Dm Bb F Gm Bb C F".split()
    tune = [[(0, 69), (2, 72)], [(0, 74)], [(0, 74), (2, 69)], [(0, 67)], [(0, 69), (2, 72)], [(0, 77), (2, 74)], [(0, 70)], [(0, 72)],
            [(1, 69), (2, 72)], [(0, 74)], [(0, 77), (3, 74)], [(0, 72)], [(0, 70), (2, 69)], [(0, 65)], [(0, 67), (2, 64)], [(0, 65)]]
    second = [[(0, 65, 8)], [], [(0, 62)], [(0, 64)], [(0, 65, 8)], [], [(0, 67)], [(0, 64)],
              [], [(0, 65)], [(0, 70)], [(0, 69)], [(0, 67), (2, 65)], [(0, 62)], [(0, 60)], [(0, 57)]]
    song = Song(0.72, ROCKING, 4)
    song.play(bars, bells(tune))
    song.play(bars[:8], thinned=True)
    song.play(bars, breath(tune, -1), above=True)
    song.play(bars, bells(tune), breath(second, loudness=0.7))
    song.rest(3, bars[0])
    return song


@theme(fire)
def morning_music():
    bars = "D G D A Bm G A D G D Em A Bm G A D".split()
    tune = [[(0, 74), (1, 76), (2, 78)], [(0, 79)], [(0, 78), (2, 74)], [(0, 76)], [(0, 74), (2, 71)], [(0, 71), (1, 74)], [(0, 73)], [(0, 74)],
            [(0, 79), (2, 83)], [(0, 81)], [(0, 79), (1, 78), (2, 76)], [(0, 73)], [(1, 74), (2, 78)], [(0, 79)], [(0, 76), (2, 73)], [(0, 74)]]
    second = [[(0, 69)], [(0, 71)], [(0, 69)], [(0, 73)], [(0, 66)], [(0, 67)], [(0, 64)], [(0, 66)],
              [(0, 74, 6)], [], [(0, 71)], [(0, 69)], [(0, 71, 6)], [], [(0, 67)], [(0, 66)]]
    song = Song(0.7)
    song.play(bars, bells(tune))
    song.play(bars, thinned=True)
    song.play(bars, strings(tune, -1), above=True)
    song.play(bars, bells(tune), breath(second, loudness=0.7))
    song.play(bars[8:], thinned=True)
    song.rest(4, bars[0])
    return song


@theme(fire)
def other_half_music():  # nobody but the reed knows how it goes on
    bars = [[(beat, note - 3) for beat, note in bar] for bar in TITLE_TUNE[:16]]
    song = Song(0.95, figure=())
    song.rest(1)
    song.play(["D"] * 16, breath(bars))
    song.rest(3)
    return song


@theme(fire)
def table_music():  # for busy hands: at the mixing table and at the rumor board
    bars = "F C Dm Bb F C Bb C Dm Am Bb F Gm Bb C F".split()
    tune = [[(0, 72), (1.5, 69), (3, 72)], [(0, 67)], [(0, 69), (1.5, 65), (3, 69)], [(0, 62)],
            [(0, 72), (1.5, 77), (3, 76)], [(0, 72)], [(0, 74), (2, 70)], [(0, 67), (3, 64)],
            [(0, 65), (1.5, 69), (3, 74)], [(0, 72)], [(0, 70), (1.5, 74), (3, 77)], [(0, 69)],
            [(0, 70), (2, 67)], [(0, 65), (2, 62)], [(0, 64), (2, 67)], [(0, 65)]]
    second = [[], [(2, 76)], [], [(2, 74)], [], [(2, 76)], [(0, 77)], [(1.5, 72)],
              [], [(2, 76)], [], [(2, 77)], [(0, 74)], [(0, 70)], [(0, 72)], [(2, 69)]]
    song = Song(0.58, STROLLING, 4)
    song.play(bars, strings(tune, loudness=0.8))
    song.play(bars, thinned=True)
    song.play(bars, bells(tune, 1, 0.75))
    song.play(bars, strings(tune, loudness=0.8), bells(second, loudness=0.7))
    song.rest(3, bars[0])
    return song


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


@sound(-17, "lowpass 4500 pad 0 0.2 reverb 20 50 30")
def turn():  # whoever keeps the house turns to somebody else: a sleeve, above the music and the fire
    out = rustle(0.9, 45, 2600, lambda t: math.sin(math.pi * t ** 0.7) ** 2)
    mix(out, shaped(low(noise(0.9, 44), 900), lambda t: math.sin(math.pi * t) ** 2), 0, 0.5)
    return low(out, 3500)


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


def sits_down(weight, seed, *things):
    """A stool takes somebody, and what they have brought comes to rest: (when, samples, loudness)."""
    out, hand, at = silence(0.8), random.Random(seed), 0.0
    while at < 0.07 + 0.06 * weight:  # its legs hop over the boards
        mix(out, struck([((230 - 60 * weight) * (1 + at), 1, 0.012), (470, 0.3, 0.006)], 0.05, 0.001), at, hand.uniform(0.2, 0.5))
        at += hand.uniform(0.018, 0.03)
    mix(out, tap(190 - 70 * weight, 0.15, 0.2), 0.16, 0.5 + 0.5 * weight)
    for when, samples, loudness in things:
        mix(out, samples, when, loudness)
    return out


SITTING = (-14, "lowpass 5000 pad 0 0.2 reverb 20 50 30")


@sound(*SITTING)
def sits_bram():  # and the rope on his shoulder
    return sits_down(1, 71, (0.3, tap(95, 0.15, 0.5), 0.7), (0.28, rustle(0.2, 72, 1700, lambda t: (1 - t) ** 2), 0.5))


@sound(*SITTING)
def sits_ottoline():  # and her umbrellas
    return sits_down(0.2, 73, (0.24, tap(510, 0.1), 0.4), (0.31, tap(640, 0.1), 0.3), (0.42, tap(560, 0.1), 0.2))


@sound(*SITTING)
def sits_marrow():  # and a loaf, wrapped in a cloth
    return sits_down(0.7, 74, (0.3, tap(120, 0.15, 0.1), 0.6), (0.22, rustle(0.3, 75, 2000, lambda t: math.sin(math.pi * t) ** 2), 0.5))


@sound(*SITTING)
def sits_maud():  # and an arm of the signpost
    return sits_down(0.3, 76, (0.28, tap(330, 0.12, 0.3), 0.7), (0.36, tap(345, 0.12, 0.2), 0.25))


@sound(*SITTING)
def sits_pilwick():  # and a desk, with its drawers
    return sits_down(0.3, 77, (0.26, tap(85, 0.2, 0.4), 1), (0.33, tap(260, 0.1, 0.4), 0.35), (0.38, tap(290, 0.1, 0.4), 0.25))


@sound(*SITTING)
def sits_senna():  # in a scarf that takes its time
    return sits_down(0.1, 78, (0.15, rustle(0.45, 79, 1900, lambda t: math.sin(math.pi * t ** 0.7) ** 2), 0.7))


@sound(*SITTING)
def sits_wren():
    return sits_down(0, 80)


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


@sound(-20, "lowpass 5000")
def paper_touch():  # a fingertip on it
    return rustle(0.11, 25, 3600, lambda t: math.sin(math.pi * t ** 0.6) ** 2)


@sound(-16, "lowpass 5000")
def paper_press():
    out = rustle(0.13, 26, 3000, lambda t: (1 - t) ** 2 * min(1, t * 20))
    mix(out, tap(240, 0.1, 0.2), 0.004, 0.3)
    return out


@sound(-11, "lowpass 5000 pad 0 0.2 reverb 20 50 30")
def umbrella():  # the runner clicks in, and the cloth is taut
    out = silence(0.7)
    mix(out, rustle(0.3, 61, 2400, lambda t: t * t), 0, 0.7)
    mix(out, tap(640, 0.1, 0.4), 0.28, 0.6)
    mix(out, shaped(low(low(noise(0.25, 62), 420), 700), lambda t: (1 - t) ** 3 * min(1, t * 40)), 0.3, 5)
    mix(out, rustle(0.25, 63, 1800, lambda t: (1 - t) ** 2), 0.34, 0.5)
    return out


# ------------------------------------------------------------------ glass and liquid

@sound(-8, "pad 0 0.3 reverb 20 50 30")
def glass_clink():
    out = silence(1.0)
    mix(out, struck([(2210, 1, 0.16), (3480, 0.45, 0.1), (5120, 0.25, 0.05), (1180, 0.2, 0.05)], 0.9, 0.001))
    mix(out, struck([(2485, 1, 0.12), (4010, 0.35, 0.07)], 0.6, 0.001), 0.028, 0.45)
    return out


def bubble(tone, seconds, rise=0.35):
    """A short tone that rises."""
    phase, out, size = 0.0, [], int(seconds * RATE)
    for i in range(size):
        t = i / size
        phase += 2 * math.pi * tone * (1 + rise * t) / RATE
        out.append(math.sin(phase) * math.sin(math.pi * t) * (1 - t))
    return out


def poured(lowest, highest, seed):
    length = 3.0
    hand = random.Random(seed)
    out = [value * 0.5 for value in high(low(noise(length, 30), 1500, True), 350, True)]
    for _ in range(190):
        mix(out, bubble(hand.uniform(lowest, highest), hand.uniform(0.02, 0.06)), hand.uniform(0, length), hand.uniform(0.08, 0.36), ring=True)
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


@sound(-13, "pad 0 0.2 reverb 15 50 30")
def glass_up():  # off the wood; whoever holds it dampens it
    out = silence(0.25)
    mix(out, struck([(1890, 1, 0.035), (3050, 0.35, 0.02), (620, 0.4, 0.02)], 0.2, 0.002))
    mix(out, shaped(low(noise(0.05, 51), 1800), lambda t: math.sin(math.pi * t) ** 2), 0, 0.5)
    return out


@sound(-13, "lowpass 6000 pad 0 0.2 reverb 15 50 30")
def glass_filled():  # as many bubbles as a glass holds, higher and higher
    out = silence(1.5)
    hand = random.Random(52)
    for _ in range(85):
        part = hand.random()
        tone = (420 + 900 * part) * hand.uniform(0.8, 1.25)
        mix(out, bubble(tone, hand.uniform(0.02, 0.06)), 1.3 * part, hand.uniform(0.1, 0.36) * math.sin(math.pi * part ** 0.7))
    flow = shaped(high(low(noise(1.3, 53), 1500), 350), lambda t: math.sin(math.pi * t ** 0.7))
    mix(out, flow, 0, 0.3)
    return out


@sound(-11, "lowpass 3800 pad 0 1 reverb 55 40 70 100 20")
def splash():  # something is let down into a well
    out = silence(1.3)
    mix(out, shaped(high(low(noise(0.45, 54), lambda t: 2600 - 1900 * t), 240), lambda t: (1 - t) ** 2 * min(1, t * 25)), 0.02, 1.3)
    mix(out, bubble(230, 0.16), 0.07, 1.1)
    hand = random.Random(55)
    for _ in range(14):  # what it threw up comes down again
        mix(out, bubble(hand.uniform(500, 1300), 0.05), hand.uniform(0.28, 1), hand.uniform(0.08, 0.3))
    return out


@sound(-12, "lowpass 7000 pad 0 0.2 reverb 15 50 30")
def spoon():  # twice round the cup
    out = silence(0.9)
    for at, pitch, gain in ((0, 1, 0.8), (0.15, 1.06, 0.45), (0.31, 0.97, 0.7), (0.45, 1.04, 0.4), (0.66, 0.9, 1)):
        mix(out, struck([(1630 * pitch, 1, 0.045), (2790 * pitch, 0.5, 0.03), (4420, 0.2, 0.02), (540, 0.3, 0.015)], 0.22, 0.001), at, gain)
    return out


@sound(-12, "lowpass 9000 pad 0 0.2 reverb 15 50 30")
def coins():  # counted on to the counter; the last one turns a while
    out = silence(1.2)
    hand = random.Random(56)
    falls = [(0, 1), (0.16, 0.8), (0.29, 0.9), (0.47, 1)] + [(0.47 + 0.34 * (1 - 0.8 ** i), 0.5 * 0.87 ** i) for i in range(1, 14)]
    for at, gain in falls:
        pitch = hand.uniform(0.94, 1.07)
        mix(out, struck([(3270 * pitch, 1, 0.04), (5010 * pitch, 0.6, 0.03), (7340 * pitch, 0.25, 0.015)], 0.2, 0.001), at, gain * 0.7)
        mix(out, tap(310 * pitch, 0.08, 0.2), at, gain * 0.6)
    return out


@sound(-11, "lowpass 7000 pad 0 0.2 reverb 20 50 30")
def key():  # finds its hole, turns, and the bolt goes over
    out = silence(1.0)
    for at, gain in ((0, 0.5), (0.07, 0.3), (0.12, 0.35)):
        mix(out, struck([(2350, 1, 0.025), (3910, 0.5, 0.018), (5600, 0.2, 0.01)], 0.1, 0.001), at, gain)
    mix(out, shaped(high(low(noise(0.2, 57), 3000), 900), lambda t: t * (1 - t)), 0.3, 0.8)
    for at, gain in ((0.52, 1), (0.6, 0.6)):
        mix(out, struck([(410, 1, 0.025), (980, 0.6, 0.018), (2150, 0.25, 0.012)], 0.2, 0.001), at, gain)
        mix(out, tap(150, 0.15, 0.4), at, 0.8 * gain)
    return out


@sound(-12, "pad 0 0.3 reverb 25 50 40")
def pot_lid():
    out = silence(0.6)
    for at, gain in ((0, 1), (0.07, 0.35), (0.12, 0.18)):
        mix(out, struck([(640, 1, 0.09), (1510, 0.6, 0.06), (2630, 0.3, 0.03), (290, 0.4, 0.04)], 0.5, 0.001), at, gain)
    return out


@sound(-15, loop=True)
def lid_rattle():  # on the rim of the pot, never quite evenly
    out, hand = silence(0.96), random.Random(61)
    for i in range(12):
        pitch = hand.uniform(0.95, 1.06)
        hit = struck([(640 * pitch, 1, 0.03), (1510 * pitch, 0.7, 0.025), (2630 * pitch, 0.35, 0.015)], 0.2, 0.001)
        mix(out, hit, i * 0.08 + hand.uniform(0, 0.02), hand.uniform(0.45, 1), ring=True)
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


def ferry_bell(note, seconds, attack, fading=1.0):
    partials = ((0.5, 0.5, 2.6), (1, 1, 1.9), (1.19, 0.55, 1.5), (1.5, 0.3, 1), (2, 0.5, 0.8), (2.7, 0.15, 0.4))
    return struck([(hertz(note) * partial, loudness, fade * fading) for partial, loudness, fade in partials], seconds, attack)


@sound(-12, "lowpass 800 lowpass 1100 pad 0 3 reverb 75 60 100 100 60 2")
def far_bell():  # from where there isn't any water; whoever asks about it has a moment first
    out = silence(8)
    mix(out, ferry_bell(61.8, 7, 0.02), 1)
    return out


@sound(-9, "lowpass 6500 pad 0 0.6 reverb 35 50 60")
def door_bell():  # the same one over the door: smaller than it sounded
    out = silence(2.6)
    for at, gain in ((0, 0.8), (0.33, 1), (0.7, 0.5)):  # as it swings
        mix(out, ferry_bell(76.8, 1.8, 0.001, 0.3), at, gain)
        mix(out, struck([(hertz(76.8) * 4.2, 0.3, 0.14), (hertz(76.8) * 5.9, 0.16, 0.07)], 0.5, 0.001), at, gain)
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

def save(path, channels, times=1):
    loudest = max(max(map(abs, channel)) for channel in channels)
    pcm = array.array("i", bytes(4 * len(channels) * len(channels[0])))
    for number, channel in enumerate(channels):
        pcm[number::len(channels)] = array.array("i", (int(value / loudest * 1.3e9) for value in channel))
    if sys.byteorder == "big":
        pcm.byteswap()
    with wave.open(str(path), "wb") as file:
        file.setnchannels(len(channels))
        file.setsampwidth(4)
        file.setframerate(RATE)
        for _ in range(times):
            file.writeframes(pcm.tobytes())


def sox(*arguments):
    # -R: the same dither, so the same file, every time
    return subprocess.run(["sox", "-R", *map(str, arguments)], check=True, capture_output=True, text=True).stderr


def write_sound(name, folder):
    maker, peak, effects, loop = SOUNDS[name]
    samples = maker()
    length = len(samples)
    # In a loop the second round already holds the echo of the first.
    save(folder / "dry.wav", [samples], 2 if loop and effects else 1)
    stereo = ["channels", "2"] if "reverb" in effects else []
    cut = ["trim", f"{length}s", f"{length}s"] if loop and effects else []
    sox(folder / "dry.wav", "-C", "3", AUDIO / f"{name}.ogg", *stereo, *effects.split(), *cut, "gain", "-n", peak)


def loudness(path):
    """About what loudness meters say, in LUFS: the ear hears little of the depths and more of the heights."""
    levels = sox(path, "-n", "treble", "4", "1700", "0.7q", "highpass", "38", "stats")
    return float(next(line for line in levels.splitlines() if line.startswith("RMS lev")).split()[3]) + 2.3


def write_theme(name, folder):
    maker, bed = THEMES[name]
    song = maker()
    rounds = round(song.length / 45)  # of the bed
    size = int(song.length * RATE / rounds) * rounds
    echo = 8 * RATE
    save(folder / "dry.wav", [channel[-echo:] + channel for channel in song.channels(size)])
    sox(folder / "dry.wav", folder / "song.wav", *ROOM.split(), *SOFT_HANDS.split(), "trim", f"{echo}s", f"{size}s", "gain", "-n", -3)
    parts = [(folder / "song.wav", SONG_LOUDNESS)]
    if bed:
        here = bed(size / rounds / RATE)
        there = here[len(here) // 2:] + here[:len(here) // 2]
        sides = [[a + 0.4 * b for a, b in zip(*both)] for both in ((here, there), (there, here))]
        save(folder / "bed.wav", sides, rounds)
        parts.append((folder / "bed.wav", SONG_LOUDNESS - 14))
    inputs = [word for path, wanted in parts for word in ("-v", 10 ** ((wanted - loudness(path)) / 20), path)]
    sox(*["-m"] * (len(parts) > 1), *inputs, "-C", "1", AUDIO / f"{name}.ogg")


def write(name):
    with tempfile.TemporaryDirectory() as folder:
        (write_theme if name in THEMES else write_sound)(name, Path(folder))


if __name__ == "__main__":
    with concurrent.futures.ProcessPoolExecutor() as hands:
        list(hands.map(write, sys.argv[1:] or [*THEMES, *SOUNDS]))
