#!/usr/bin/python3
"""Makes the game's sound effects: effects.py [name …] writes out/<name>.wav. Each function is one of them."""
import sys
import zlib
from functools import partial
from pathlib import Path

import sampler
from instruments import *

EFFECTS = {}


def effect(make):
    EFFECTS[make.__name__] = make
    return make


def note(n):
    return hz(midi(n))


def swish(d, f0, f1, peak=0.4, q=1.0, sharp=2.0):
    """air: a band of noise gliding f0 -> f1, loudest at `peak` of its length"""
    y = band(sweepnoise(d, lambda t: f0 * (f1 / f0) ** (t / d), q), min(f0, f1) * 0.5, min(max(f0, f1) * 1.5, 9000), 2)
    x = np.arange(len(y)) / len(y)
    e = np.where(x < peak, (x / peak), ((1 - x) / (1 - peak))) ** sharp
    return y * e * e.mean() / (abs(y).mean() + 1e-9) * 0.6


def bubble(f, d=0.12, rise=1.6, v=1):
    t = T(d)
    ph = 2 * np.pi * np.cumsum(f * (1 + (rise - 1) * (t / d))) / SR
    return ramp(np.sin(ph) * np.exp(-t / (d * 0.28)), 0.003, 0.02) * v


def coin(f, v=1, d=0.5):
    return modal(f, [1, 1.52, 2.41, 3.37], [1, 0.42, 0.26, 0.10], [0.13, 0.09, 0.05, 0.03], d, 0.0025) * v


def thump(f0, f1, d, k=0.02, dec=0.12):
    t = T(d)
    return ramp(np.sin(2 * np.pi * np.cumsum(f1 + (f0 - f1) * np.exp(-t / k)) / SR) * np.exp(-t / dec), 0.003, 0.05)


def boom(d, lo, hi0, hi1, dec, k=0.12):
    """burst of noise that darkens as it fades"""
    t = T(d)
    n = noise(d)
    a = band(n, lo, hi0, 1)
    b = band(n, lo, hi1, 2)
    w = np.exp(-t / k)
    return ramp((a * w + b * (1 - w) * 1.4) * np.exp(-t / dec), 0.004, 0.15)


def burst(d, low, high, fade):
    """a clap of noise within a band"""
    return ramp(band(noise(d), low, high, 2) * np.exp(-T(d) / fade), 0.0015, d / 4)


def drive(x, amount):
    """Saturates: overtones make a deep sound felt where small speakers can't follow it."""
    x = x / np.abs(x).max()
    return np.tanh(amount * x) / np.tanh(amount)


def marimba(f, v=1, d=0.35):
    return modal(f, [1, 3.93, 9.2], [1, 0.20, 0.05], [0.085, 0.028, 0.01], d, 0.0022) * v


@effect
def defaultButton():
    return in_room(mix((0, wood(note("G5") * 0.75, 1), 0.8), (0.004, bubble(note("D5"), 0.09, 1.25), 0.55)), 0.06, 0.18)


@effect
def UI_ClickTab():
    return in_room(
        mix(
            (0, swish(0.11, 1500, 3600, 0.35, 1.1), 0.30),
            (0.035, marimba(note("G5"), 1, 0.16), 0.6),
            (0.035, wood(900, 0.5), 0.35),
        ),
        0.07,
        0.2,
    )


@effect
def GetGold():
    return in_room(
        mix(
            (0, coin(note("G6")), 0.5),
            (0.062, coin(note("D7")), 0.38),
            (0.135, coin(note("B6")), 0.46),
            (0.215, coin(note("G7") * 0.998), 0.26),
            (0, marimba(note("G5")), 0.32),
        ),
        0.12,
        0.35,
    )


@effect
def GetDiamond():
    return in_room(
        mix(
            (0, bell(note("D6"), 0.8), 0.6),
            (0.07, bell(note("G6"), 0.8), 0.52),
            (0.14, bell(note("B6"), 0.8), 0.42),
            (0.21, bell(note("D7"), 1.0), 0.36),
            (0.02, swish(0.4, 3000, 8000, 0.6), 0.08),
        ),
        0.26,
        0.7,
    )


@effect
def GetFood():
    return in_room(
        mix(
            (0, bubble(330, 0.10, 1.7), 0.8),
            (0.075, marimba(note("B4")), 0.7),
            (0.15, marimba(note("E5")), 0.62),
            (0.075, ramp(band(noise(0.05), 700, 2600, 1) * np.exp(-T(0.05) / 0.012), 0.003, 0.01), 0.25),
        ),
        0.08,
        0.25,
    )


def log(f, v=1):
    return mix(
        (0, modal(f, [1, 1.73, 2.9, 4.6], [1, 0.55, 0.28, 0.1], [0.055, 0.035, 0.018, 0.009], 0.25, 0.002), v),
        (0, thump(f * 0.7, f * 0.42, 0.16, 0.01, 0.04), 0.6 * v),
        (0, ramp(band(noise(0.06), 500, 2400, 1) * np.exp(-T(0.06) / 0.009), 0.002, 0.02), 0.32 * v),
    )


@effect
def GetWood():
    return in_room(mix((0, log(440), 0.8), (0.085, log(587), 0.6), (0.165, log(494), 0.45)), 0.10, 0.28)


def play(bank, program, notes, early=0.0):
    """(seconds, length, name, force) on an instrument of the sound font, as loud as the drawn ones"""
    end = max(at + length for at, length, _, _ in notes)
    y = sampler.play(bank, program, [(at + 0.2, d, midi(n), v) for at, d, n, v in notes], end + 1.2).sum(0)
    y = y[int((0.2 + early) * SR) :]
    return y / np.abs(y).max()


HORNS, TROMBONES, TRUMPETS, STRINGS = (0, 60, 0.05), (0, 57, 0.03), (0, 56, 0.01), (0, 48, 0.06)


def chords(player, line, force=0.8):
    """A line of (seconds, length, names)"""
    bank, program, early = player
    return play(bank, program, [(at, d, n, force) for at, d, names in line for n in names.split()], early)


@effect
def BattleWin():
    e = 0.135
    times = [(0, 1.6), (2 * e, 0.8), (3 * e, 1.6), (5 * e, 0.85), (6 * e, 2.7), (9 * e, 9)]
    line = [(at, d * e) for at, d in times]
    p = [
        (
            0,
            chords(TRUMPETS, [(*x, n) for x, n in zip(line, ("D4", "D4", "G4", "B4", "C5 E4", "D5 B4 G4"))], 0.85),
            0.62,
        ),
        (
            0,
            chords(HORNS, [(*x, n) for x, n in zip(line, ("G3", "G3", "B3 D4", "D4", "G3 C4", "G3 B3 D4"))], 0.85),
            0.66,
        ),
        (0, chords(TROMBONES, [(*x, n) for x, n in zip(line, ("G2", "G2", "G3", "G3", "C3", "G2 D3"))], 0.8), 0.40),
    ]
    for t, v in ((0, 0.55), (3 * e, 0.6), (6 * e, 0.75), (7 * e, 0.3), (8 * e, 0.4), (9 * e, 1)):
        p.append((t, taiko(v, 80, 0.7), 0.38))
    for i, n in enumerate(("G5", "B5", "D6", "G6")):
        p.append((9 * e + 0.05 * i, bell(note(n), 1.3), 0.13))
    p.append((9 * e, cymbal(1.5, 1), 0.25))
    return in_room(mix(*p), 0.20, 0.9)[: int(3 * SR)]


@effect
def BattleLose():
    e = 0.3
    line = [(0, e * 0.95), (e, e * 0.95), (2 * e, e * 1.9), (4 * e, 1.2)]
    p = [
        (0, chords(HORNS, [(*x, n) for x, n in zip(line, ("G4 B3", "F#4 A3", "E4 G3", "D4 F#3"))], 0.6), 0.8),
        (0, chords(STRINGS, [(*x, n) for x, n in zip(line, ("E3 B3", "D3 A3", "C3 G3", "B2 F#3 B3"))], 0.6), 0.55),
        (0, chords((0, 42, 0.1), [(*x, n) for x, n in zip(line, ("E3", "D3", "C3", "B2"))], 0.6), 0.35),
    ]
    for t, v in ((0, 0.5), (2 * e, 0.5), (4 * e, 0.8)):
        p.append((t, taiko(v, 74, 0.8), 0.22))
    return in_room(mix(*p), 0.22, 0.9, hi=3000)[: int(2.95 * SR)]


@effect
def BuildShipStart():
    p = []
    for i in range(2):  # two strokes of the saw
        d = 0.24
        t = T(d)
        x = np.abs(np.sin(np.pi * 46 * t)) ** 3
        s = swish(d, 1300 - 200 * i, 1900 - 300 * i, 0.45, 1.0, 1.2) * (0.45 + 0.55 * x)
        p.append((i * 0.27, s, 0.30))
    for t, f, v in ((0.62, 330, 0.9), (0.84, 330, 0.75), (1.06, 370, 1)):
        p.append((t, log(f, v), 0.8))
    return in_room(mix(*p), 0.10, 0.3)


@effect
def BuildShipEnd():
    p = [(0, log(392, 1), 0.7), (0.14, log(494, 1), 0.5)]
    for i, n in enumerate(("G4", "B4", "D5", "G5")):
        p += [
            (0.26 + 0.065 * i, pluck(note(n), 0.9, 1, 3200), 0.50),
            (0.26 + 0.065 * i, bell(note(n) * 2, 1.0, 0.5), 0.34),
        ]
    return in_room(mix(*p), 0.18, 0.6)


@effect
def CrewUpStarBtn():
    p = [(0, swish(0.42, 700, 4200, 0.8, 1.1), 0.20)]
    for i, n in enumerate(("D5", "G5", "B5")):
        p.append((0.10 * i, bell(note(n), 0.7), 0.42))
    for n, v in (("D6", 0.55), ("G6", 0.32), ("G5", 0.5), ("B5", 0.3)):
        p.append((0.34, bell(note(n), 1.4), v))
    p.append((0.34, marimba(note("G4")), 0.5))
    return in_room(mix(*p), 0.24, 0.7)


@effect
def bosszhan(first="E4", second="G4"):
    call = [(0.30, 0.26), (0.62, 0.70)]
    p = [
        (0, swish(0.36, 260, 1500, 0.85, 0.9), 0.45),
        (0.30, taiko(1, 84, 0.9), 0.60),
        (0, chords(HORNS, [(*x, "E3 B3 " + n) for x, n in zip(call, (first, second))], 0.95), 0.75),
        (0, chords(TROMBONES, [(*x, n) for x, n in zip(call, ("E3 B3", "E3 B3"))], 0.95), 0.60),
        (0.62, taiko(0.8, 92, 0.8), 0.40),
        (0.30, cymbal(1.0, 1), 0.25),
    ]
    return in_room(mix(*p), 0.18, 0.7)[: int(1.75 * SR)]


@effect
def SalvageGun():
    # a dull shot, then the line runs off its drum, faster and faster
    ticks, at = [], 0.07
    for i in range(17):
        ticks.append((at, wood(820 + 30 * i, 0.8 * 0.97**i, 0.05), 0.55))
        at += 0.034 * 0.94**i
    return in_room(
        mix(
            (0, drive(thump(480, 210, 0.25, 0.02, 0.045), 3), 0.42),
            (0, burst(0.2, 350, 2200, 0.03), 0.6),
            (0.03, swish(0.42, 900, 2900, 0.55, 1.3), 0.30),
            *ticks,
        ),
        0.08,
        0.25,
    )


def plop(v=1, f=300):
    return mix(
        (0, thump(f * 1.3, f * 0.5, 0.10, 0.02, 0.03), 0.7 * v),
        (0.045, bubble(f * 1.15, 0.13, 2.0), 0.8 * v),
        (0.0, ramp(band(noise(0.16), 700, 3800, 1) * np.exp(-T(0.16) / 0.04), 0.006, 0.04), 0.30 * v),
    )


@effect
def GetFloater():
    return in_room(
        mix(
            (0, plop(1, 330), 0.7),
            (0.13, marimba(note("D5"), 1, 0.4), 0.55),
            (0.21, marimba(note("G5"), 1, 0.4), 0.6),
            (0.21, bell(note("G6"), 0.6), 0.12),
        ),
        0.12,
        0.35,
    )


@effect
def NewChapterProp1():
    # latch, creaking lid, then a warm glow
    t = T(0.5)
    f = 95 + 70 * (t / 0.5) ** 1.5 + 8 * np.sin(2 * np.pi * 5 * t)
    ph = 2 * np.pi * np.cumsum(f) / SR
    cr = band(np.maximum(np.sin(ph), 0) ** 14, 300, 1500, 1) * np.sin(np.pi * t / 0.5) ** 1.2
    p = [(0, wood(760, 1), 0.6), (0.07, log(250, 0.7), 0.6), (0.13, cr, 0.42)]
    for i, n in enumerate(("G4", "D5", "G5", "A5", "B5", "D6", "G6")):
        p.append((0.50 + 0.062 * i, pluck(note(n), 1.1, 1, 3600, 0.3, 1.3), 0.40))
        p.append((0.50 + 0.062 * i, bell(note(n), 0.9), 0.14))
    g = T(1.3)
    pad = (
        sum(np.sin(2 * np.pi * note(n) * g * c + k) for k, n in enumerate(("G4", "B4", "D5")) for c in (1, 1.003))
        * np.sin(np.pi * g / 1.3) ** 2
    )
    p.append((0.42, pad, 0.05))
    return in_room(mix(*p), 0.24, 0.8)


@effect
def NewChapterProp2():
    return in_room(
        mix(
            (0, swish(0.2, 1100, 3800, 0.5, 1.0), 0.26),
            (0.10, bell(note("D5"), 0.7), 0.5),
            (0.10, bell(note("B5"), 0.7), 0.36),
            (0.155, bell(note("G6"), 0.8), 0.30),
            (0.10, marimba(note("G4")), 0.35),
        ),
        0.18,
        0.5,
    )


@effect
def cannon():
    # the crack, the barrel's short bark, and the shot rolling back from the water
    return in_room(
        mix(
            (0, burst(0.12, 900, 4500, 0.010), 0.8),
            (0, drive(thump(560, 105, 0.4, 0.035, 0.08), 4), 0.8),
            (0.002, drive(burst(0.5, 180, 1300, 0.075), 2), 0.95),
            (0.085, burst(0.5, 160, 800, 0.14), 0.50),
            (0.15, burst(0.4, 200, 600, 0.12), 0.30),
        ),
        0.16,
        0.5,
        hi=2200,
    )


@effect
def hit():
    # a heavy plank gives way: blow, two cracks, splinters
    splinters = [
        (0.03 + 0.17 * rng.random() ** 1.6, wood(rng.uniform(500, 1500), rng.uniform(0.2, 0.6), 0.06), 0.35)
        for _ in range(11)
    ]
    plank = modal(233, [1, 2.21, 3.43, 4.9, 6.7], [0.7, 1, 0.9, 0.5, 0.3], [0.08, 0.08, 0.06, 0.035, 0.02], 0.3)
    blow = mix(
        (0, thump(420, 140, 0.2, 0.015, 0.045), 0.55),
        (0, plank, 0.5),
        (0, burst(0.15, 600, 3000, 0.02), 0.9),
        (0.042, burst(0.12, 800, 2600, 0.016), 0.7),
        *splinters,
    )
    return in_room(drive(blow, 2.5), 0.10, 0.3)


@effect
def explosion():
    # it tears the air apart, rolls on and lets planks rain
    d = 1.3
    t = T(d)
    roar = band(noise(d), 170, 2600, 1) * (np.exp(-t / 0.10) + 0.5 * np.exp(-t / 0.35))
    steps = np.arange(0, d + 0.02, 0.013)
    tear = 1 + 0.7 * np.interp(t, steps, rng.uniform(-1, 1, len(steps)))
    dark = band(noise(d), 150, 620, 2) * np.minimum(t / 0.05, 1) * np.exp(-t / 0.30)
    planks = [(0.30 + 0.75 * rng.random(), log(rng.uniform(260, 620), rng.uniform(0.3, 0.8)), 0.22) for _ in range(9)]
    return in_room(
        mix(
            (0, drive(thump(440, 105, 0.8, 0.08, 0.18), 4), 0.48),
            (0, band(drive(ramp(roar * tear, 0.003, 0.2), 1.6), None, 3500, 1), 1.0),
            (0.015, ramp(dark, 0.003, 0.2), 1.2),
            *planks,
        ),
        0.18,
        0.8,
        hi=2200,
    )


@effect
def splash():
    r = [
        (
            float(rng.uniform(0.05, 0.45)),
            bubble(rng.uniform(420, 1300), rng.uniform(0.04, 0.09), 1.5),
            rng.uniform(0.08, 0.24),
        )
        for _ in range(20)
    ]
    return in_room(
        mix(
            (0, plop(1, 230), 0.6),
            (0, swish(0.65, 2600, 1000, 0.14, 0.7, 1.6), 0.62),
            (0.06, swish(0.5, 4200, 2000, 0.25, 0.8, 1.8), 0.22),
            *r,
        ),
        0.10,
        0.4,
    )


@effect
def melee():
    return in_room(
        mix(
            (0, swish(0.17, 900, 3000, 0.6, 1.0), 0.60),
            (
                0.105,
                modal(1480, [1, 1.47, 2.09, 2.83], [0.8, 0.5, 0.35, 0.2], [0.045, 0.035, 0.025, 0.015], 0.22, 0.003),
                0.26,
            ),
            (0.10, thump(260, 110, 0.14, 0.012, 0.035), 0.6),
        ),
        0.08,
        0.25,
    )


@effect
def arrow():
    # the string snaps forward, the arrow hisses away
    return in_room(
        mix(
            (0, pluck(note("D4"), 0.16, 1, 4200, 0.12, 0.5, 0.06, 0.002), 0.8),
            (0, pluck(note("D5") * 1.01, 0.08, 1, 4200, 0.2, 0.3, 0.05, 0.002), 0.4),
            (0.006, swish(0.24, 1500, 5200, 0.30, 1.6, 1.6), 0.55),
        ),
        0.06,
        0.2,
    )


@effect
def toll(n="E5"):
    # a ship's bell has its hum an octave below and a minor third above
    strike = burst(0.08, 900, 4000, 0.012)
    ratios, loud = [0.5, 1, 1.19, 1.5, 2, 2.66, 4.1], [0.4, 1, 0.45, 0.2, 0.55, 0.3, 0.12]
    ring = modal(note(n), ratios, loud, [0.6, 0.4, 0.3, 0.2, 0.22, 0.12, 0.05], 1.3, 0.002)
    return in_room(mix((0, ring, 0.6), (0, strike, 0.3)), 0.16, 0.7)


@effect
def foghorn():
    tubas = chords((0, 58, 0.04), [(0, 0.5, "E2 B2")], 0.95)
    blast = mix((0, tubas, 0.5), (0, chords(TROMBONES, [(0, 0.5, "E3 B3")], 0.95), 0.7))[: int(0.9 * SR)]
    return in_room(blast * np.exp(-np.arange(len(blast)) / SR / 0.4), 0.2, 0.6)


@effect
def lightning():
    # one crack, and sparks that grow rarer
    parts = [(0, burst(0.25, 700, 6000, 0.03), 1), (0, drive(thump(900, 180, 0.3, 0.02, 0.04), 3), 0.9)]
    at = 0.02
    while at < 0.42:
        parts.append((at, burst(0.05, rng.uniform(600, 1800), 5500, 0.006), rng.uniform(0.5, 1.4) * (1 - 1.8 * at)))
        at += rng.uniform(0.008, 0.03) * (1 + 4 * at)
    return in_room(drive(mix(*parts), 2.5), 0.14, 0.45, hi=3500)


@effect
def stardust():
    parts = [(0, swish(0.5, 1800, 5200, 0.4, 1.2), 0.12)]
    for i, n in enumerate(("E5", "B5", "G5", "D6", "B5", "E6")):
        parts.append((0.065 * i, bell(note(n), 0.8), 0.4 - 0.03 * i))
    return in_room(mix(*parts), 0.28, 0.8)


@effect
def drums():
    beats = ((0, 1, 124), (0.17, 0.5, 165), (0.34, 0.8, 124), (0.51, 0.5, 165), (0.595, 0.6, 165), (0.68, 1, 124))
    return in_room(mix(*((at, frame(v, f), 0.5) for at, v, f in beats)), 0.14, 0.5)


def retake(make, speed):
    """The same once more: other noise, and a little higher or lower"""
    y = make()
    return np.interp(np.arange(0, len(y) - 1, speed), np.arange(len(y)), y)


# What a fight repeats all the time; the game plays them by turns.
for made in (cannon, hit, explosion, splash, melee, arrow, lightning):
    EFFECTS[made.__name__ + "-2"] = partial(retake, made, 0.93)
    EFFECTS[made.__name__ + "-3"] = partial(retake, made, 1.07)
EFFECTS["toll-2"] = partial(toll, "G5")
EFFECTS["toll-3"] = partial(toll, "B4")
EFFECTS["bosszhan-2"] = partial(bosszhan, "G4", "B4")
EFFECTS["bosszhan-3"] = partial(bosszhan, "G4", "E4")


def loudness(x):
    """The loudest tenth of a second as the ear weighs it, in dB."""
    n = 1 << (len(x) + SR // 2).bit_length()
    f = np.fft.rfftfreq(n, 1 / SR)
    y = np.fft.irfft(
        np.fft.rfft(x, n)
        * (f / 250) ** 2
        / (1 + (f / 250) ** 2)
        * np.sqrt((1 + 2.5 * (f / 1700) ** 4) / (1 + (f / 1700) ** 4)),
        n,
    )
    w = int(0.1 * SR)
    return 10 * np.log10(np.convolve(y**2, np.ones(w) / w)[:].max() + 1e-12)


def level(x):
    """Cuts off silence and makes it about as loud as all others."""
    x = band(x, 45, None, 1)
    x = band(x, None, 11000, 1)
    heard = np.nonzero(np.abs(x) > np.abs(x).max() * 10 ** (-56 / 20))[0]
    x = x[max(0, heard[0] - 44) : heard[-1] + 1]
    x = x / np.abs(x).max()
    for drive in (0, 0.6, 1, 1.5, 2, 2.6, 3.2):  # reins in lone peaks
        y = np.tanh(drive * x) / np.tanh(drive) if drive else x
        if loudness(y) - 6 >= -19:
            break
    y = ramp(y, 0.0025, min(0.12, len(y) / SR * 0.3))
    w = np.hanning(len(y))
    y -= w * y.sum() / w.sum()
    y *= 10 ** (-6.8 / 20) / np.abs(y).max()
    y *= min(1, 10 ** ((-17 - loudness(y)) / 20))  # bright tones sound louder at the same peak
    return np.concatenate([np.zeros(66), y])


if __name__ == "__main__":
    Path("out").mkdir(exist_ok=True)
    for name in sys.argv[1:] or EFFECTS:
        seed(zlib.crc32(name.encode()))
        y = level(EFFECTS[name]())
        samples = np.round(y * 32767 + rng.uniform(-0.5, 0.5, len(y)) * (np.abs(y) > 1e-4)).astype("<i2")
        write_wave(f"out/{name}.wav", samples, 1)
