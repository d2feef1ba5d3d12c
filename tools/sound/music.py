#!/usr/bin/python3
"""Makes the game's music: music.py [name …] writes out/<name>.wav, which repeat without a gap."""
import sys
from pathlib import Path

from scipy.ndimage import minimum_filter1d, uniform_filter1d

from instruments import *


class Song:
    """everything wraps round the end, so that the end flows into the start"""

    def __init__(s, length):
        s.n = int(round(length * SR))
        s.dry = {}

    def add(s, bus, at, x, g=1, pan=0):
        b = s.dry.setdefault(bus, np.zeros((2, s.n)))
        i = int(round(at * SR))
        k = (i + np.arange(len(x))) % s.n
        a = (pan + 1) * np.pi / 4
        b[0][k] += x * g * np.cos(a) * 1.414
        b[1][k] += x * g * np.sin(a) * 1.414


def convolve_loop(x, h):
    n = x.shape[-1]
    return np.fft.irfft(np.fft.rfft(x, n) * np.fft.rfft(h, n), n)


def equalise_loop(x, fn):
    n = x.shape[-1]
    f = np.fft.rfftfreq(n, 1 / SR)
    return np.fft.irfft(np.fft.rfft(x, n) * fn(f), n)


def compress(y, thr, ratio, att=0.01, rel=0.18):
    """gentle bus compressor, run twice round the loop so that its state wraps too"""
    p = np.maximum(abs(y[0]), abs(y[1]))
    p = np.concatenate([p, p])
    blk = 64
    m = len(p) // blk
    q = np.sqrt((p[: m * blk].reshape(m, blk) ** 2).mean(1))
    g = 0.0
    out = np.empty(m)
    ka = 1 - np.exp(-blk / SR / att)
    kr = 1 - np.exp(-blk / SR / rel)
    for i in range(m):
        db = 20 * np.log10(q[i] + 1e-9)
        t = min(0, (thr - db) * (1 - 1 / ratio))
        g += (t - g) * (ka if t < g else kr)
        out[i] = g
    gg = np.interp(np.arange(y.shape[1]) + y.shape[1], np.arange(m) * blk + blk / 2, out)
    return y * 10 ** (gg / 20)


def limit(y, ceil, look=0.004):
    """look-ahead peak limiter over the doubled loop"""
    p = np.maximum(abs(y[0]), abs(y[1]))
    need = np.minimum(1, ceil / np.maximum(p, 1e-9))
    w = int(look * SR)
    a = minimum_filter1d(need, 2 * w + 1, mode="wrap")
    a = uniform_filter1d(a, 2 * w + 1, mode="wrap")
    return y * a


CHORDS = {"G": "G B D", "C": "C E G", "D": "D F# A", "Em": "E G B", "Am": "A C E", "B": "B D# F#", "Bm": "B D F#"}


def chord_classes(c):
    return [midi(x + "4") % 12 for x in CHORDS[c].split()]


def near(pc, lo):  # lowest note of that class at or above lo
    return lo + (pc - lo) % 12


def under(m, c, gap=3):
    k = m - gap
    while k % 12 not in chord_classes(c):
        k -= 1
    return k


def parse(s):  # "G4.2 A4.1 -.3"
    o = []
    for w in s.split():
        a, b = w.rsplit(".", 1)
        o.append((None if a == "-" else midi(a), int(b)))
    return o


def write(name, y):
    # turn the loop so that the seam lies where both channels are quietest just before the first beat
    k = int(0.05 * SR)
    seg = np.abs(y[:, -k:]).max(0)
    sm = np.convolve(seg, np.ones(9) / 9, "same")
    j = k - int(np.argmin(sm))
    y = np.roll(y, j, axis=1)
    i = np.clip(
        np.round(y.T * 32767 + rng.uniform(-0.5, 0.5, y.T.shape) + rng.uniform(-0.5, 0.5, y.T.shape)), -32768, 32767
    ).astype("<i2")
    write_wave(name, i, 2)


def hum(s=0.005):
    return float(np.clip(rng.normal(0, s), -2 * s, 2 * s))


def sail():
    bar = 1.25
    e8 = bar / 6
    S = Song(48 * bar)

    def at(b, e):  # slight lilt: the first eighth of each three is a little longer
        k = int(e // 3)
        r = e - 3 * k
        return (b * 6 + 3 * k + np.interp(r, [0, 1, 2, 3], [0, 1.07, 2.05, 3])) * e8

    A = ["G", "C G", "Am", "D", "G", "Em", "C D", "G"]
    Am = "G4.2 A4.1 B4.2 D5.1 E5.3 D5.2 B4.1 C5.2 B4.1 A4.2 C5.1 B4.1 A4.1 F#4.1 A4.3 G4.2 A4.1 B4.2 D5.1 G5.3 E5.2 D5.1 E5.1 D5.1 C5.1 A4.2 F#4.1 G4.4 -.1 D4.1"
    A2 = "G4.2 A4.1 B4.2 D5.1 E5.3 D5.2 B4.1 C5.2 B4.1 A4.2 C5.1 B4.1 A4.1 F#4.1 A4.3 G4.1 A4.1 B4.1 D5.2 E5.1 G5.2 F#5.1 E5.2 D5.1 C5.2 E5.1 D5.2 F#4.1 G4.4 B4.1 D5.1"
    B = ["Em", "C", "G", "D", "Em", "C", "Am D", "G"]
    Bm = "E5.2 F#5.1 G5.3 E5.2 D5.1 C5.2 E5.1 D5.3 B4.2 G4.1 A4.5 B4.1 B4.2 E5.1 G5.2 F#5.1 E5.1 F#5.1 G5.1 E5.3 C5.2 E5.1 D5.2 A4.1 B4.4 D5.2"
    B2 = "E5.2 F#5.1 G5.3 E5.2 D5.1 C5.2 E5.1 D5.3 B4.2 G4.1 A4.5 B4.1 B4.2 E5.1 G5.2 F#5.1 A5.1 G5.1 F#5.1 E5.3 C5.2 E5.1 D5.1 B4.1 A4.1 G4.4 -.2"
    C = ["C", "G", "Am", "Em", "C", "G", "Am", "D"]
    Cm = "G4.3 E5.3 D5.4 B4.2 C5.3 A4.2 B4.1 G4.5 -.1 E4.2 G4.1 C5.3 B4.2 A4.1 G4.3 A4.2 B4.1 C5.2 E5.1 D5.3 A4.1 B4.1 C5.1"
    # section: chords, tune, lead reed, lead flute, second voice, bellows chords, strum, drum, jingle
    secs = [
        (A, Am, 0.80, 0, 0, 0.0, 0.75, 0.55, 0),
        (A, A2, 0.55, 0.75, 0.0, 0.45, 0.85, 0.8, 0),
        (B, Bm, 0, 0.95, 0.40, 0.55, 0.9, 0.8, 0.35),
        (A, Am, 0.85, 0.5, 0.5, 0.4, 1, 1, 0.6),
        (C, Cm, 0, 0.85, 0, 0.50, 0.55, 0.25, 0),
        (B, B2, 0.62, 0.8, 0.45, 0.4, 1, 1, 0.55),
    ]
    for si, (ch, tune, lr, lf, sv, bc, st, dr, jg) in enumerate(secs):
        b0 = si * 8

        def chord(b, e):
            c = ch[b].split()
            return c[0] if len(c) == 1 or e < 3 else c[1]

        p = 0
        notes = parse(tune)
        assert sum(d for _, d in notes) == 48, (si, sum(d for _, d in notes))
        for i, (m, d) in enumerate(notes):
            b, e = divmod(p, 6)
            p += d
            if m is None:
                continue
            c = chord(b, e)
            t0 = at(b0 + b, e)
            L = at(b0 + b + (e + d) // 6, (e + d) % 6) - t0
            acc = 1 if e % 3 == 0 else 0.86
            arch = 0.92 + 0.10 * np.sin(np.pi * (b % 4 + e / 6) / 4)
            art = 0.94 if d > 1 else 0.80
            if lr:
                S.add("reed", t0 + hum(), reed(hz(m), L * art, acc * arch * lr), 0.36, -0.18)
            if lf:
                f = flute(hz(m), L * art, acc * arch * lf)
                if d >= 3 and si != 4 and e == 0:  # a cut before a long note, as whistle players do
                    g = flute(hz(m + (2 if (m + 2) % 12 not in (10, 8, 5, 3, 1) else 1)), 0.035, lf * 0.35)
                    S.add("flute", t0 - 0.045, g, 0.30, 0.22)
                S.add("flute", t0 + hum(), f, 0.36, 0.22)
            if sv:
                S.add("reed", t0 + hum(), reed(hz(under(m, c)), L * art, acc * arch * sv, 3), 0.32, -0.34)
        for b in range(8):
            last = si == 5 and b == 7
            for h in range(2):
                c = chord(b, h * 3)
                P = chord_classes(c)
                # bass: root, then fifth (or the next root when the chord moves)
                root = near(P[0], midi("E2"))
                n = root if h == 0 or len(ch[b].split()) > 1 else (near(P[2], midi("D2")))
                if not (last and h):
                    S.add("bass", at(b0 + b, h * 3) + hum(0.003), bass(hz(n), e8 * 2.5, 0.95 if h == 0 else 0.78), 0.62)
                if b in (3, 7) and h and si not in (4,) and not last:  # walk into the next bar
                    S.add(
                        "bass",
                        at(b0 + b, 5) + hum(0.003),
                        bass(hz(n + 2 if (n + 2) % 12 in (7, 9, 11, 0, 2, 4, 6) else n + 1), e8 * 0.9, 0.6),
                        0.6,
                    )
                # strummed strings: the off-beats, a lighter one before
                v3 = sorted(near(q, midi("G3")) for q in P) + [near(P[0], midi("G4"))]
                for e, v in (
                    (
                        (0, 0.30),
                        (2, 0.62),
                    )
                    if si != 4
                    else ((0, 0.4), (1, 0.3), (2, 0.34))
                ):
                    if last and h and e:
                        continue
                    if si == 4:
                        k = v3[[0, 1, 2][e]] if h == 0 else v3[[3, 2, 1][e]]
                        S.add(
                            "gtr",
                            at(b0 + b, h * 3 + e) + hum(),
                            pluck(hz(k), e8 * 3, v * 1.5, 2200),
                            0.55 * st + 0.12,
                            0.30,
                        )
                    else:
                        for j, k in enumerate(v3 if e == 2 else v3[:2]):
                            S.add(
                                "gtr",
                                at(b0 + b, h * 3 + e) + hum(0.003) + j * 0.011,
                                pluck(hz(k), e8 * (1.1 if e == 2 else 1.6), v * rng.uniform(0.85, 1), 2600),
                                0.36 * st,
                                0.38,
                            )
                # bellows chords: short on off-beats in the brisk parts, held in the quiet one
                if bc and not (last and h):
                    lo = midi("D4") - 3
                    for q in P:
                        k = near(q, lo)
                        if si == 4:
                            if h == 0:
                                S.add("pad", at(b0 + b, 0), reed(hz(k), bar * 0.97, 0.5, 3), 0.15 * bc * 2, -0.1)
                        else:
                            S.add(
                                "pad",
                                at(b0 + b, h * 3 + 2) + hum(),
                                reed(hz(k), e8 * 0.62, 0.6, 3),
                                0.17 * bc * 2,
                                -0.42,
                            )
                # drums
                if dr:
                    if not (last and h):
                        S.add(
                            "drum",
                            at(b0 + b, h * 3) + hum(0.003),
                            frame(dr * (0.9 if h == 0 else 0.6), 88 if h == 0 else 104),
                            0.50,
                            -0.05,
                        )
                        if si != 4:
                            S.add("drum", at(b0 + b, h * 3 + 2) + hum(0.003), frame(dr * 0.26, 150, 0.2), 0.5, 0.1)
                        if b % 4 == 3 and h and si != 4:
                            for e in (3, 4, 5):
                                S.add(
                                    "drum",
                                    at(b0 + b, e) + hum(0.003),
                                    frame(dr * (0.25 + 0.08 * (e - 3)), 150, 0.2),
                                    0.5,
                                    0.1,
                                )
                    for e in range(3):
                        S.add(
                            "shk",
                            at(b0 + b, h * 3 + e) + hum(0.004),
                            shaker((0.9, 0.42, 0.62)[e] * dr * rng.uniform(0.85, 1.1)),
                            0.12,
                            0.5,
                        )
                if jg and h == 1:
                    S.add("shk", at(b0 + b, 3) + hum(0.003), jingle(jg), 0.17, -0.5)
        if si in (3, 4):  # small bells colour the line
            for b in range(8):
                P = chord_classes(chord(b, 0))
                if si == 4:
                    seq = [(0, near(P[0], midi("G5"))), (2, near(P[2], midi("G5"))), (4, near(P[1], midi("G5")))]
                else:
                    seq = [(0, near(P[2], midi("G5")))] if b % 2 == 0 else []
                for e, k in seq:
                    S.add("bell", at(b0 + b, e) + hum(), bell(hz(k), 1.1, 0.5), 0.11, -0.45)
    return (
        S,
        dict(
            reed=(0, 0.20),
            flute=(0.5, 0.30),
            bass=(-5.5, 0.04),
            gtr=(-5.5, 0.16),
            pad=(-10, 0.20),
            drum=(-7, 0.10),
            shk=(-15, 0.12),
            bell=(-13, 0.45),
        ),
        1.25,
    )


def battle():
    bar = 1.875
    e8 = bar / 12
    S = Song(24 * bar)
    at = lambda b, e: (b * 12 + e) * e8
    chords = [
        "Em",
        "Em",
        "C",
        "B",
        "Em",
        "Em",
        "C",
        "D",
        "Em",
        "G",
        "Am",
        "B",
        "C",
        "D",
        "Em",
        "Em",
        "C",
        "D",
        "Am",
        "B",
        "Em",
        "Em",
        "C",
        "B",
    ]
    intro = "-.12 -.9 B3.2 D4.1 E4.6 G3.3 C4.3 B3.6 F#3.3 B3.3"
    A = "E3.2 F#3.1 G3.2 B3.1 E4.6 D4.2 B3.1 G3.3 F#3.2 G3.1 E3.3 C4.3 B3.2 G3.1 E3.2 G3.1 C4.3 A3.5 B3.1 D4.3 F#3.3 E3.2 F#3.1 G3.2 B3.1 E4.6 D4.2 E4.1 G4.3 D4.2 B3.1 G3.3 A3.2 B3.1 C4.3 E4.2 D4.1 C4.3 B3.6 D#4.3 F#4.3"
    B = "G4.6 E4.3 G4.3 F#4.6 D4.3 A4.3 G4.2 F#4.1 E4.3 B3.6 E4.2 F#4.1 G4.3 B4.6 C5.6 B4.3 G4.3 A4.6 F#4.3 D4.3 E4.2 D4.1 C4.3 A3.2 C4.1 E4.3 D#4.6 F#4.3 B3.3"
    turn = "E4.2 E4.1 E4.3 -.6 G3.2 A3.1 B3.3 -.6 C4.2 C4.1 C4.3 -.3 G3.3 B3.2 B3.1 B3.2 -.4 -.3"
    p = 0
    for m, d in parse(" ".join((intro, A, B, turn))):
        b, e = divmod(p, 12)
        p += d
        if m is None:
            continue
        v = (0.95 if e % 6 == 0 else 0.84) * (0.88 if b < 4 else 1)
        L = d * e8 * (0.93 if d > 2 else 0.82)
        t = at(b, e)
        S.add("horn", t + hum(0.004), brass(hz(m), L, v, 3, 0.042 if d < 3 else 0.055), 0.40, -0.12)
        low = m - 12 if m >= midi("E4") else m
        if 12 <= b < 20:
            S.add("horn", t + hum(0.004), brass(hz(under(m, chords[b], 3)), L, v * 0.72, 2, 0.055), 0.30, 0.25)
            S.add("horn", t + hum(), brass(hz(m - 12), L, v * 0.75, 2, 0.06, 1700), 0.30, -0.3)
        elif b < 12 or b >= 20:
            S.add(
                "horn",
                t + hum(0.004),
                brass(hz(low - 12 if low >= midi("A3") else low), L, v * 0.7, 2, 0.05, 1500),
                0.26,
                0.12,
            )
    assert p == 24 * 12, p
    for b, c in enumerate(chords):
        end = 9.5 if b == 23 else 12  # a breath before the first beat returns
        P = chord_classes(c)
        r = near(P[0], midi("E2"))
        third = near(P[1], r)
        fifth = near(P[2], r)
        sec = 0 if b < 4 else 1 if b < 12 else 2 if b < 20 else 3
        # low strings gallop: long-short, with a turn at the end of the bar
        pat = [
            (0, r, 1),
            (2, r, 0.6),
            (3, r + 12, 0.8),
            (5, r, 0.6),
            (6, r, 0.9),
            (8, r, 0.6),
            (9, fifth, 0.8),
            (10, third + 0, 0.62),
            (11, fifth, 0.7),
        ]
        for e, n, v in pat:
            if e > end:
                continue
            S.add(
                "low",
                at(b, e) + hum(0.003),
                bow(hz(n + 12), e8 * (1.25 if e in (0, 3, 6) else 0.72), v * 0.9),
                0.46,
                -0.3,
            )
            if e in (0, 3, 6, 9):
                S.add(
                    "bass",
                    at(b, e) + hum(0.002),
                    bass(
                        hz(r if e != 9 else fifth if fifth < midi("D3") else fifth - 12),
                        e8 * (1.0 if b == 23 and e == 9 else 2.3),
                        0.9 if e == 0 else 0.72,
                    ),
                    0.50,
                )
        # upper strings: broken chord in the second half of the piece, plain pulses in the first
        u = [near(q, midi("E4")) for q in P]
        u.sort()
        if sec == 1 and b >= 8 or sec == 2:
            for e in range(12):
                n = u[[0, 1, 2, 1, 2, 1][e % 6]]
                S.add(
                    "hi",
                    at(b, e) + hum(0.003),
                    bow(hz(n), e8 * 0.62, 0.75 if e % 3 == 0 else 0.48, 0.014, 3000, 2),
                    0.19,
                    0.42,
                )
        if sec == 2:
            for n in u:
                S.add("pad", at(b, 0), bow(hz(n), bar * 0.96, 0.5, 0.12, 1900, 3), 0.13, 0.05)
        if sec in (0, 3):
            for e in (0, 3, 6, 9):
                for n in u[:2]:
                    S.add("hi", at(b, e) + hum(0.003), bow(hz(n), e8 * 0.8, 0.5, 0.014, 2600, 2), 0.14, 0.42)
        # drums
        for e, v, f in ((0, 1, 62), (3, 0.45, 84), (5, 0.42, 84), (6, 0.82, 66), (9, 0.5, 84), (11, 0.45, 92)):
            if e > end:
                continue
            S.add("drum", at(b, e) + hum(0.002), taiko(v, f), 0.66, -0.08 if f < 80 else 0.22)
        if sec or b > 1:
            for e, v in ((3, 0.8), (9, 0.85), (8, 0.25), (10, 0.3), (11, 0.25)):
                if e < end:
                    S.add("snr", at(b, e) + hum(0.002), snare(v), 0.26, 0.1)
        for e in range(int(end + 1)):
            S.add("shk", at(b, e) + hum(0.003), shaker((0.85, 0.4, 0.55)[e % 3] * rng.uniform(0.85, 1.1)), 0.13, -0.5)
        if b in (3, 11, 19, 23):
            for k, e in enumerate((6, 7, 8, 9, 10, 11)):
                if e < end:
                    S.add("drum", at(b, e) + hum(0.002), taiko(0.38 + 0.07 * k, 120 - 7 * k, 0.4), 0.55, -0.5 + 0.2 * k)
        if b in (4, 12, 20):
            S.add("cym", at(b, 0), cymbal(2.2, 1), 0.34, 0.2)
        if b in (11, 19):
            S.add("cym", at(b, 5), cymbal(7 * e8 + 0.3, 0.8, 7 * e8), 0.30, -0.2)
        if b == 0:
            S.add("cym", at(b, 0), cymbal(2.0, 0.7), 0.28, 0.2)
    return (
        S,
        dict(
            horn=(0, 0.26),
            low=(-5, 0.12),
            bass=(-7, 0.03),
            hi=(-8, 0.18),
            pad=(-12, 0.25),
            drum=(-2.5, 0.12),
            snr=(-8, 0.14),
            shk=(-17, 0.10),
            cym=(-12, 0.2),
        ),
        1.5,
    )


def loud(x):
    """ear-weighted level of the moments in which the part plays"""
    k = np.array(
        [
            equalise_loop(
                c,
                lambda f: (f / 55) ** 2
                / (1 + (f / 55) ** 2)
                * np.sqrt((1 + 2.5 * (f / 1700) ** 4) / (1 + (f / 1700) ** 4)),
            )
            for c in x
        ]
    )
    w = 17640
    p = (k**2).sum(0)
    p = p[: len(p) // w * w].reshape(-1, w).mean(1)
    p = p[p > p.max() * 0.03]
    return 10 * np.log10(p.mean() + 1e-12)


def master(S, buses, rt, name, gain):
    ir = room(rt, 0.018, 220, 5000)
    y = np.zeros((2, S.n))
    wet = np.zeros((2, S.n))
    for b, (g, s) in buses.items():
        x = S.dry[b]
        L = loud(x)
        x = x * 10 ** ((g - L - 20) / 20)
        y += x
        wet += x * s
    w = np.array([convolve_loop(0.8 * wet[0] + 0.2 * wet[1], ir[0]), convolve_loop(0.2 * wet[0] + 0.8 * wet[1], ir[1])])
    y += w

    # high-pass below 38 Hz, slight dip in the box range, softened top
    def eq(f):
        h = (f / 38) ** 2 / (1 + (f / 38) ** 2)
        return h * (1 - 0.16 * np.exp(-((np.log2(np.maximum(f, 1) / 420)) ** 2) / 0.5)) / (1 + (f / 13500) ** 6) ** 0.5

    y = np.array([equalise_loop(c, eq) for c in y])
    y /= np.sqrt((y**2).mean())
    y *= 10 ** (-18 / 20)
    y = compress(y, -16, 1.5)
    y *= 10 ** (gain / 20)
    y = limit(y, 10 ** (-1.6 / 20))
    write(name, y)


if __name__ == "__main__":
    Path("out").mkdir(exist_ok=True)
    for n, f, g in (("SailBgm", sail, 0.3), ("BattleBgm", battle, 1.0)):
        if len(sys.argv) < 2 or n in sys.argv[1:]:
            seed(5)
            S, b, rt = f()
            master(S, b, rt, f"out/{n}.wav", g)
