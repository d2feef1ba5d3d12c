"""Lets a score be played by a band, mixes it in a hall and masters it. All of it wraps round the end of the piece, so
that the end flows into the start."""
from collections import namedtuple
from concurrent.futures import ThreadPoolExecutor

from scipy.ndimage import minimum_filter1d, uniform_filter1d
from scipy.signal import resample_poly

import sampler
from instruments import *

# A player: the instrument (bank and program of the sound font, or a function that takes Hz, seconds and force), its
# level in dB against the lead, where it sits (-1 left, 1 right), its share of the hall, how many seconds early it
# starts as it speaks late, the band it keeps to (Hz), and how much its long notes swell.
Player = namedtuple("Player", "instrument level pan hall early low high swell", defaults=(0, 0, 0.2, 0, None, None, 0))
PRE, TAIL = 1, 6


def rehearse(score, part, early):
    """The notes of one part in seconds, with the small freedoms of a player: (start, length, pitch, force)"""
    drift = 0
    notes = []
    for note in sorted((x for x in score.notes if x.part == part), key=lambda x: x.at):
        drift = 0.8 * drift + rng.normal(0, 0.0022)
        start = score.time(note.at) + drift + float(np.clip(rng.normal(0, 0.003), -0.007, 0.007)) - early
        length = score.time(note.at + note.length) - score.time(note.at)
        notes.append((start, length, note.pitch, float(np.clip(note.force * rng.normal(1, 0.045), 0.05, 1))))
    return notes


def perform(instrument, notes, swell, n):
    y = np.zeros((2, n))
    if callable(instrument):
        for start, length, pitch, force in notes:
            x = instrument(hz(pitch), length, force)
            y[:, (round(start * SR) + np.arange(len(x))) % n] += x
    else:
        late = [(start + PRE, length, pitch, force) for start, length, pitch, force in notes]
        whole = sampler.play(*instrument, late, n / SR + PRE + TAIL)
        for i in range(0, whole.shape[1], n):
            piece = whole[:, i : i + n]
            y[:, : piece.shape[1]] += piece
        y = np.roll(y, -PRE * SR, axis=1)
    if swell:  # long notes grow and sink like breath, bow or bellows
        curve = np.zeros(n)
        for start, length, _, _ in notes:
            if length > 0.35:
                k = np.arange(int(length * SR))
                at = (round(start * SR) + k) % n
                curve[at] = np.maximum(curve[at], np.sin(np.pi * np.minimum(k / len(k) * 1.15, 1)) ** 1.5)
        y *= 1 + swell * uniform_filter1d(curve, SR // 20, mode="wrap")
    return y


def equalise(x, gain):
    n = x.shape[-1]
    f = np.fft.rfftfreq(n, 1 / SR)
    return np.fft.irfft(np.fft.rfft(x, n) * gain(f), n)


def ear(f):
    """How the ear weighs frequencies"""
    f = np.maximum(f, 1)
    return (f / 60) ** 2 / (1 + (f / 60) ** 2) * np.sqrt((1 + 2.5 * (f / 1700) ** 4) / (1 + (f / 1700) ** 4))


def loudness(x):
    """In dB, of the moments in which the part plays"""
    w = SR * 2 // 5
    p = (equalise(x, ear) ** 2).sum(0)
    p = p[: len(p) // w * w].reshape(-1, w).mean(1)
    p = p[p > p.max() * 0.03]
    return 10 * np.log10(p.mean() + 1e-12)


def hall(seconds, seed=3):
    """Early reflections off a few walls, then a dense tail that loses its treble first; one answer for each side."""
    r = np.random.default_rng(seed)
    n = int((seconds * 1.3 + 0.05) * SR)
    t = np.arange(n) / SR
    sides = []
    for _ in range(2):
        x = r.standard_normal(n)
        tail = sum(
            band(x, lo, hi, 1) * np.exp(-6.9 * t / (seconds * k)) * g
            for lo, hi, k, g in (
                (160, 500, 1.0, 0.7),
                (500, 1500, 0.95, 1),
                (1500, 3500, 0.7, 0.9),
                (3500, 8000, 0.42, 0.6),
            )
        )
        tail *= np.clip((t - 0.018) / 0.05, 0, 1) ** 0.7
        y = tail / np.sqrt((tail**2).sum())
        for k in range(12):
            at = r.uniform(0.009, 0.07)
            y[int(at * SR)] += r.choice((-1, 1)) * 0.16 * np.exp(-at / 0.04)
        sides.append(band(y, 180, 7000, 1))
    return np.array(sides)


def follow(x, up, down, block=64):
    """A level in dB, smoothed over time, twice round so that its end meets its start"""
    m = len(x) // block
    q = np.tile(10 * np.log10((x[: m * block] ** 2).reshape(m, block).mean(1) + 1e-12), 2)
    ku, kd = (1 - np.exp(-block / SR / s) for s in (up, down))
    g, out = -60.0, np.empty(len(q))
    for i, v in enumerate(q):
        g += (v - g) * (ku if v > g else kd)
        out[i] = g
    return np.interp(np.arange(len(x)), np.arange(m) * block + block / 2, out[m:])


def compress(y, threshold, ratio):
    level = follow(np.sqrt((equalise(y, ear) ** 2).mean(0)), 0.02, 0.25)
    return y * 10 ** (-np.maximum(level - threshold, 0) * (1 - 1 / ratio) / 20)


def limit(y, top):
    """Looks ahead, and between the samples too."""
    n = y.shape[1]
    fine = np.abs(resample_poly(np.concatenate([y[:, -99:], y, y[:, :99]], 1), 4, 1, axis=1)).max(0)
    peak = fine[99 * 4 : (99 + n) * 4].reshape(n, 4).max(1)
    w = int(0.005 * SR)
    need = minimum_filter1d(np.minimum(1, top / np.maximum(peak, 1e-9)), 2 * w + 3, mode="wrap")
    return y * uniform_filter1d(need, 2 * w + 1, mode="wrap")


def lufs(y):
    """As ITU-R BS.1770 measures it"""
    f0, q, g = 1681.97, 0.7072, 10 ** (3.99984 / 20)
    k = np.tan(np.pi * f0 / SR)
    a = 1 + k / q + k * k
    vb = g**0.49967
    shelf = [(g + vb * k / q + k * k) / a, 2 * (k * k - g) / a, (g - vb * k / q + k * k) / a]
    shelf += [1, 2 * (k * k - 1) / a, (1 - k / q + k * k) / a]
    k, q = np.tan(np.pi * 38.135 / SR), 0.50033
    a = 1 + k / q + k * k
    z = sosfilt(np.array([shelf, [1, -2, 1, 1, 2 * (k * k - 1) / a, (1 - k / q + k * k) / a]]), y, axis=1)
    w = SR // 10
    p = (z**2).sum(0)
    p = p[: len(p) // w * w].reshape(-1, w).mean(1)
    p = np.convolve(p, np.ones(4) / 4, "valid")
    p = p[p > 10 ** (-6.9309)]
    return -0.691 + 10 * np.log10(p[p > p.mean() / 10].mean())


def record(score, players, seconds_of_hall, level=-16):
    """The finished piece in stereo, at `level` LUFS."""
    n = round(score.seconds * SR)
    names = sorted({note.part for note in score.notes})
    notes = {name: rehearse(score, name, players[name].early) for name in names}

    def play(name):
        return perform(players[name].instrument, notes[name], players[name].swell, n)

    sampled = [name for name in names if not callable(players[name].instrument)]
    with ThreadPoolExecutor(3) as pool:
        played = dict(zip(sampled, pool.map(play, sampled)))
    played |= {name: play(name) for name in names if name not in played}  # one by one: they share their luck
    dry, wet = np.zeros((2, n)), np.zeros((2, n))
    for name, y in sorted(played.items()):
        p = players[name]
        if p.low or p.high:
            lo, hi = p.low or 1, p.high or 1e6
            y = equalise(y, lambda f: (f / lo) ** 2 / (1 + (f / lo) ** 2) / np.sqrt(1 + (f / hi) ** 4))
        left, right = y
        middle = (left + right) / 2
        y = 0.45 * y + 0.55 * middle  # a player is narrower than the stage
        turn = (p.pan + 1) * np.pi / 4
        y = y * 1.414 * np.array([[np.cos(turn)], [np.sin(turn)]])
        y *= 10 ** ((p.level - loudness(y) - 20) / 20)
        dry += y
        wet += y * p.hall
    answer = hall(seconds_of_hall)
    cross = np.array([0.75 * wet[0] + 0.25 * wet[1], 0.25 * wet[0] + 0.75 * wet[1]])
    y = dry + np.array([np.fft.irfft(np.fft.rfft(c) * np.fft.rfft(h, n), n) for c, h in zip(cross, answer)])
    middle = y.mean(0)
    y = middle + 1.4 * (y - middle)  # a wide stage
    # no rumble, less box, air above the tunes, softened top
    y = equalise(
        y,
        lambda f: (f / 40) ** 2
        / (1 + (f / 40) ** 2)
        * (1 - 0.15 * np.exp(-(np.log2(np.maximum(f, 1) / 350) ** 2) / 0.5))
        * (1 + 0.6 * f**2 / (f**2 + 3200**2))
        / np.sqrt(1 + (f / 14000) ** 8),
    )
    y *= 10 ** ((-18 - lufs(y)) / 20)
    y = compress(y, -19, 1.6)
    for _ in range(3):
        y = limit(y * 10 ** ((level - lufs(y)) / 20), 10 ** (-1.8 / 20))
    return y
