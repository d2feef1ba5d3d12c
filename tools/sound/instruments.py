"""Instruments, drums and rooms made of sines and noise. Signals are arrays at SR samples a second.

A pitched instrument takes its frequency in Hz, the seconds it is held and its loudness, 0 to 1.
"""
import wave

import numpy as np
from scipy.signal import butter, sosfilt, fftconvolve

SR = 44100
rng = np.random.default_rng()
N = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def seed(number):
    """The same number makes the same sounds."""
    rng.bit_generator.state = np.random.default_rng(number).bit_generator.state


def midi(s):
    """The number of a note like F#4."""
    p = N[s[0]]
    i = 1
    while s[i] in "#b":
        p += 1 if s[i] == "#" else -1
        i += 1
    return p + 12 * (int(s[i:]) + 1)


def hz(m):
    return 440 * 2 ** ((m - 69) / 12)


def T(d):
    return np.arange(int(round(d * SR))) / SR


def ease(n):
    return 0.5 - 0.5 * np.cos(np.pi * np.arange(n) / max(n, 1))


def ramp(x, a=0.002, r=0.01):
    x = x.copy()
    na = min(int(a * SR), len(x))
    nr = min(int(r * SR), len(x))
    x[:na] *= ease(na)
    x[len(x) - nr :] *= ease(nr)[::-1]
    return x


def band(x, lo, hi, o=2):
    if lo and hi:
        s = butter(o, [lo, hi], "band", fs=SR, output="sos")
    elif lo:
        s = butter(o, lo, "high", fs=SR, output="sos")
    else:
        s = butter(o, hi, "low", fs=SR, output="sos")
    return sosfilt(s, x)


def noise(d):
    return rng.standard_normal(int(round(d * SR)))


def sweepnoise(d, fc, q=1.2):
    """noise through a resonant band whose centre follows fc(t): state-variable filter"""
    n = int(round(d * SR))
    x = rng.standard_normal(n)
    t = np.arange(n) / SR
    f = 2 * np.sin(np.pi * np.minimum(fc(t), 9000) / SR / 1.0)
    k = 1 / q
    lo = ba = 0.0
    y = np.empty(n)
    for i in range(n):
        g = f[i]
        lo += g * ba
        hi = x[i] - lo - k * ba
        ba += g * hi
        y[i] = ba
    return y


def mix(*parts):
    """(seconds, signal, gain)"""
    n = max(int(a * SR) + len(s) for a, s, g in parts)
    y = np.zeros(n)
    for a, s, g in parts:
        i = int(a * SR)
        y[i : i + len(s)] += s * g
    return y


def modal(f, ratios, amps, decs, d, att=0.002):
    t = T(d)
    y = np.zeros(len(t))
    for r, a, k in zip(ratios, amps, decs):
        if f * r < 16000:
            y += a * np.sin(2 * np.pi * f * r * t + rng.uniform(0, 0.6)) * np.exp(-t / k)
    return ramp(y, att, min(0.03, d / 4))


# --- Pitched instruments
def adsr(d, a, dec, s, r):
    n = int(d * SR)
    m = int(r * SR)
    t = np.arange(n + m) / SR
    e = s + (1 - s) * np.exp(-np.maximum(t - a, 0) / dec)
    na = min(int(a * SR), n + m)
    e[:na] *= ease(na)
    e[n:] *= (0.5 + 0.5 * np.cos(np.pi * np.arange(m) / m)) ** 1.5
    return e


def pluck(f, d, v=1, bright=3000, pos=0.21, dec=1.0, damp=0.06, att=0.0018):
    """string: partials with stiffness, higher ones die sooner; damped at d"""
    L = d + damp
    t = T(L)
    y = np.zeros(len(t))
    B = 0.00012
    for h in range(1, int(min(34, 7500 / f)) + 1):
        fh = h * f * np.sqrt(1 + B * h * h)
        a = abs(np.sin(np.pi * h * pos)) / h / (1 + (fh / bright) ** 1.8)
        y += (
            a
            * np.sin(2 * np.pi * fh * t + rng.uniform(0, 0.5))
            * np.exp(-t * (1 + 0.11 * h + 0.004 * h * h) * 2.1 / dec)
        )
    m = int(damp * SR)
    y[-m:] *= ease(m)[::-1]
    return ramp(y, att, 0.005) * v


def bell(f, d=1.2, v=1):
    return (
        modal(
            f,
            [1, 2.0, 3.01, 4.1, 5.43],
            [1, 0.22, 0.16, 0.05, 0.03],
            [0.42 * d, 0.25 * d, 0.13 * d, 0.07 * d, 0.04 * d],
            d,
            0.003,
        )
        * v
    )


def body(f, size=1):
    """How a fiddle's box (a cello's at size 2.6) colours a partial: air, wood, and the bridge's broad hill"""
    f = f * size
    peaks = ((275, 0.9, 0.10), (460, 1.1, 0.10), (560, 0.8, 0.09), (1050, 0.5, 0.18), (2500, 0.9, 0.35))
    return 0.35 + sum(g * np.exp(-((np.log2(f / c) / w) ** 2) / 2) for c, g, w in peaks)


def bow(f, d, v=1, size=1, top=3200, players=3):
    """short notes of a string section: a bite of rosin, partials that follow the box while the pitch wavers"""
    e = adsr(d, 0.014, 0.09, 0.5, 0.08)
    t = np.arange(len(e)) / SR
    y = np.zeros(len(e))
    for _ in range(players):
        steps = np.arange(0, t[-1] + 0.05, 0.04)
        waver = np.interp(t, steps, rng.normal(0, 0.0012, len(steps)))
        ph = 2 * np.pi * np.cumsum(f * 2 ** (rng.uniform(-8, 8) / 1200) * (1 + waver)) / SR + rng.uniform(0, 6)
        for h in range(1, int(min(30, 8000 / f)) + 1):
            fh = h * f
            bright = np.exp(-t * h * 0.35)  # the bite darkens
            y += body(fh, size) / h / (1 + (fh / top) ** 2) * np.sin(h * ph + h * h) * (0.55 + 0.45 * bright)
    rosin = band(rng.standard_normal(len(e)), 900, 5000, 1) * (0.02 + 0.35 * np.exp(-t / 0.012))
    return (y * 0.3 + rosin * 0.25) * e * v


# --- Drums
def frame(v=1, f=92, d=0.42):
    t = T(d)
    ph = 2 * np.pi * np.cumsum(f * (1 + 0.55 * np.exp(-t / 0.028))) / SR
    y = (
        np.sin(ph) * np.exp(-t / 0.11)
        + 0.45 * np.sin(1.59 * ph + 0.5) * np.exp(-t / 0.06)
        + 0.25 * np.sin(2.3 * ph) * np.exp(-t / 0.035)
    )
    y += 0.30 * np.sin(2 * np.pi * f * 4.1 * t) * np.exp(-t / 0.030) + 0.16 * np.sin(
        2 * np.pi * f * 6.3 * t + 1
    ) * np.exp(-t / 0.018)
    y += band(noise(d), 350, 2200, 1) * np.exp(-t / 0.016) * (0.4 + 0.5 * v)  # the stick
    y += band(noise(d), 250, 900, 2) * np.exp(-t / 0.045) * 0.35  # the skin against its frame
    return ramp(y, 0.003, 0.05) * v


def taiko(v=1, f=66, d=0.8):
    t = T(d)
    ph = 2 * np.pi * np.cumsum(f * (1 + 0.9 * np.exp(-t / 0.03))) / SR
    y = (
        np.sin(ph) * np.exp(-t / 0.20)
        + 0.5 * np.sin(1.6 * ph) * np.exp(-t / 0.10)
        + 0.32 * np.sin(2.14 * ph + 1) * np.exp(-t / 0.07)
        + 0.2 * np.sin(3.6 * ph) * np.exp(-t / 0.04)
    )
    y += 0.42 * np.sin(2 * np.pi * f * 5.2 * t) * np.exp(-t / 0.050) + 0.26 * np.sin(
        2 * np.pi * f * 7.9 * t + 1
    ) * np.exp(-t / 0.030)
    y += band(noise(d), 350, 2600, 1) * np.exp(-t / 0.026) * 0.95
    return np.tanh(1.4 * ramp(y, 0.003, 0.08)) * v * 0.8


def wood(f=620, v=1, d=0.14):
    t = T(d)
    return (
        modal(f, [1, 2.57, 4.3], [1, 0.35, 0.12], [0.028, 0.014, 0.007], d, 0.0015) * v
        + ramp(band(noise(d), 500, 3000, 1) * np.exp(-t / 0.004) * 0.12, 0.001, 0.02) * v
    )


def cymbal(d=1.8, v=1, rise=0.01):
    t = T(d)
    e = np.where(t < rise, (t / rise) ** 2, np.exp(-np.maximum(t - rise, 0) / (0.32 * (d - rise))))
    return ramp(band(band(noise(d), 3200, None, 1), None, 9500, 1) * e, 0.003, 0.15) * v * 0.3


# --- Rooms
def room(rt, pre=0.012, lo=180, hi=5200, seed=3, early=True):
    r = np.random.default_rng(seed)
    n = int((rt * 1.3 + pre) * SR)
    t = np.arange(n) / SR
    o = []
    for c in range(2):
        x = r.standard_normal(n)
        slow = band(x, lo, min(1800, hi), 1) * np.exp(-t * 6.9 / rt)
        fast = band(x, 1800, hi, 1) * np.exp(-t * 6.9 / (rt * 0.55)) if hi > 1900 else 0
        y = slow + fast
        y *= np.minimum(t / 0.02, 1)
        y = np.concatenate([np.zeros(int(pre * SR)), y])[:n]
        if early:
            for k in range(7):
                y[int(r.uniform(0.006, 0.045) * SR)] += r.uniform(-1, 1) * 6
        o.append(y / np.sqrt((y**2).sum()))
    return np.array(o)


def in_room(x, wet=0.18, rt=0.5, tail=None, hi=4500):
    ir = room(rt, 0.006, 250, hi, 11)[0]
    w = fftconvolve(x, ir)
    y = np.concatenate([x, np.zeros(len(w) - len(x))]) + w * wet
    return y


def write_wave(path, samples, channels):
    with wave.open(path, "wb") as file:
        file.setnchannels(channels)
        file.setsampwidth(2)
        file.setframerate(SR)
        file.writeframes(samples.tobytes())
