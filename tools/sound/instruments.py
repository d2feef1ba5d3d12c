"""Instruments, drums and rooms made of sines and noise. Signals are arrays at SR samples a second.

A pitched instrument takes its frequency in Hz, the seconds it is held and its loudness, 0 to 1.
"""
import wave

import numpy as np
from scipy.signal import butter, sosfilt, sosfiltfilt, fftconvolve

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


def reed(f, d, v=1, wet=5):
    """accordion: three reeds, the outer two a few cents apart, slow bellows"""
    e = adsr(d, 0.045, 0.25, 0.82, 0.09)
    t = np.arange(len(e)) / SR
    y = np.zeros(len(e))
    bel = 1 + 0.05 * np.sin(2 * np.pi * 4.6 * t + rng.uniform(0, 6)) * np.minimum(t / 0.5, 1)
    for c, g in ((0, 1), (wet, 0.62), (-wet * 0.8, 0.5)):
        ff = f * 2 ** (c / 1200)
        ph = 2 * np.pi * ff * t + rng.uniform(0, 6)
        for h in range(1, int(min(26, 6500 / f)) + 1):
            fh = h * f
            a = h**-1.05 * (1 if h % 2 else 0.78) / (1 + (fh / 2300) ** 2.4)
            a *= 1 + 0.7 * np.exp(-(((fh - 950) / 420) ** 2))
            y += g * a * np.sin(h * ph + 0.7 * h * h) * (e ** (1 + 0.12 * h) if h < 9 else e**2)
    return y * bel * v * 0.3


def flute(f, d, v=1):
    e = adsr(d, 0.055, 0.35, 0.86, 0.10)
    t = np.arange(len(e)) / SR
    vd = np.clip((t - 0.18) / 0.35, 0, 1)
    vib = np.sin(2 * np.pi * 5.1 * t + rng.uniform(0, 1))
    inst = f * (1 + 0.0042 * vd * vib - 0.012 * np.exp(-t / 0.022))
    ph = 2 * np.pi * np.cumsum(inst) / SR
    y = (
        np.sin(ph)
        + (0.30 * np.sin(2 * ph + 0.4) + 0.13 * np.sin(3 * ph + 1.1)) * e
        + 0.045 * np.sin(4 * ph) * e**2
        + 0.02 * np.sin(5 * ph) * e**2
    )
    br = band(rng.standard_normal(len(e)), f * 0.9, min(f * 3.2, 9000), 1) * (0.035 + 0.10 * np.exp(-t / 0.04))
    return (y * (1 + 0.07 * vd * vib) + br) * e * v * 0.62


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


def bass(f, d, v=1):
    y = pluck(f, d, v, bright=950, pos=0.28, dec=1.5, damp=0.09, att=0.006)
    t = np.arange(len(y)) / SR
    th = band(rng.standard_normal(len(y)), 120, 700, 1) * np.exp(-t / 0.012) * 0.10 * v
    return np.tanh(2.4 * (y + ramp(th, 0.003, 0.01)) + 0.25 * v * (y > 0) * y) * 0.55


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


def brass(f, d, v=1, players=3, att=0.05, top=2400):
    """horns: brightness rises with loudness"""
    e = adsr(d, att, 0.22, 0.80, 0.11)
    t = np.arange(len(e)) / SR
    y = np.zeros(len(e))
    cut = 350 + top * v * e**1.6
    for p in range(players):
        det = rng.uniform(-6, 6)
        dl = rng.uniform(0, 0.012)
        vib = (
            0.0028 * np.sin(2 * np.pi * rng.uniform(4.6, 5.4) * t + rng.uniform(0, 6)) * np.clip((t - 0.25) / 0.4, 0, 1)
        )
        inst = f * 2 ** (det / 1200) * (1 + vib - 0.018 * np.exp(-(t + dl) / 0.03))
        ph = 2 * np.pi * np.cumsum(inst) / SR + rng.uniform(0, 6)
        for h in range(1, int(min(28, 7000 / f)) + 1):
            y += h**-0.75 * np.exp(-((h * f / cut) ** 1.15)) * np.sin(h * ph)
    return y * e * v * 0.34 * (3 / players) ** 0.5


def bow(f, d, v=1, att=0.018, top=2600, players=3):
    """short string section notes"""
    e = adsr(d, att, 0.10, 0.55, 0.09)
    t = np.arange(len(e)) / SR
    y = np.zeros(len(e))
    for p in range(players):
        ph = 2 * np.pi * f * 2 ** (rng.uniform(-9, 9) / 1200) * t + rng.uniform(0, 6)
        for h in range(1, int(min(30, 7500 / f)) + 1):
            fh = h * f
            y += (1 + 0.5 * np.exp(-(((fh - 480) / 200) ** 2))) / h / (1 + (fh / top) ** 2) * np.sin(h * ph + h * h)
    return y * e * v * 0.3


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
    y += band(noise(d), 350, 2200, 1) * np.exp(-t / 0.016) * 0.55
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


def snare(v=1, d=0.22):
    t = T(d)
    y = (
        np.sin(2 * np.pi * 195 * t) * np.exp(-t / 0.045) * 0.6
        + band(noise(d), 900, 5200, 1) * np.exp(-t / 0.055) * 0.55
    )
    return ramp(y, 0.002, 0.03) * v


def shaker(v=1, d=0.11, lo=3800, hi=9000):
    t = T(d)
    e = np.minimum(t / 0.018, 1) * np.exp(-np.maximum(t - 0.018, 0) / 0.022)
    return ramp(band(noise(d), lo, hi, 1) * e, 0.004, 0.02) * v


def jingle(v=1, d=0.28):
    t = T(d)
    y = np.zeros(len(t))
    for f in (4700, 5630, 6410, 7350, 8120):
        y += np.sin(2 * np.pi * f * rng.uniform(0.99, 1.01) * t + rng.uniform(0, 6)) * np.exp(
            -t / rng.uniform(0.04, 0.08)
        )
    return ramp(y * 0.2 + band(noise(d), 5000, 10000, 1) * np.exp(-t / 0.03) * 0.2, 0.004, 0.04) * v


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
