#!/usr/bin/python3
"""Makes the game's music: music.py [name …] writes out/<name>.wav, which repeat without a gap."""
import sys
from pathlib import Path

from instruments import *
from score import Chord, Score, above, read
from studio import Player, record


def bars(text, up=0):
    """Two chords for each bar: "G | C D" """
    result = []
    for bar in text.split("|"):
        names = bar.split()
        result += [Chord(names[0], up), Chord(names[-1], up)]
    return result


# --- Sailing: a jig in G
TUNE = (
    "G4.2 A4.1 B4.2 D5.1 E5.3 D5.2 B4.1 C5.2 B4.1 A4.2 C5.1 B4.1 A4.1 F#4.1 A4.3 "
    "G4.2 A4.1 B4.2 D5.1 G5.3 E5.2 D5.1 E5.1 D5.1 C5.1 A4.2 F#4.1 "
)
TUNE_CHORDS = "G | C G | Am | D | G | Em | C D | G"
REPLY = (
    "E5.2 F#5.1 G5.3 E5.2 D5.1 C5.2 E5.1 D5.3 B4.2 G4.1 A4.5 B4.1 "
    "B4.2 E5.1 G5.2 F#5.1 E5.1 F#5.1 G5.1 E5.3 C5.2 E5.1 D5.2 A4.1 "
)
REPLY_CHORDS = "Em | C | G | D | Em | C | Am D | G"
# The third strain is a talk: two bars ask, two bars reply.
ASK = ("B4.1 C5.1 D5.1 G5.2 D5.1 E5.2 D5.1 B4.3", "B4.1 D5.1 E5.1 G5.2 E5.1 E5.2 D5.1 C5.2 E5.1")
TELL = ("E5.2 G5.1 E5.2 C5.1 D5.5 -.1", "A4.1 B4.1 C5.1 D5.1 E5.1 F#5.1 G5.4 -.2", "A4.2 C5.1 A4.2 F#4.1 G4.5 -.1")
TALK_CHORDS = "G | Em | C | D | Em | C | Am D | G"
# The quiet middle
CALM = "G4.3 E5.3 D5.4 B4.2 C5.3 A4.2 B4.1 G4.5 -.1 " "E4.2 G4.1 C5.3 B4.2 A4.1 G4.3 A4.2 B4.1 C5.2 E5.1 D5.5 -.1"
CALM_CHORDS = "C | G/B | Am | Em | C | G/B | Am | D"
LONGING = (
    "E5.2 G5.1 B5.3 A5.2 G5.1 E5.3 D5.2 G5.1 B5.2 G5.1 A5.5 -.1 "
    "G5.2 A5.1 B5.3 G5.2 E5.1 C5.3 A4.2 C5.1 E5.2 C5.1 D5.5 -.1"
)
LONGING_CHORDS = "Em | C | G | D/F# | Em | C | Am | D"
MEMORY = "G4.4 A4.2 B4.4 D5.2 E5.6 D5.4 B4.2 C5.5 B4.1 A4.4 C5.2 B4.2 D5.1 E5.3 C#5.5 -.1"
MEMORY_CHORDS = "G | G/B | C | G/D | Am | Am/G | Em | A7"
# The tune in running eighths
RUNNING = (
    "G4.1 B4.1 D5.1 G5.1 D5.1 B4.1 E5.1 G5.1 E5.1 D5.1 B4.1 G4.1 A4.1 C5.1 E5.1 C5.1 A4.1 C5.1 D5.1 A4.1 F#4.1 A4.3 "
    "G4.1 B4.1 D5.1 G5.1 D5.1 B4.1 G5.1 E5.1 B4.1 G4.1 B4.1 D5.1 C5.1 E5.1 C5.1 A4.1 D5.1 F#4.1 G4.5 -.1"
)


def sail():
    chords = bars(
        "|".join(
            [TUNE_CHORDS, TUNE_CHORDS, REPLY_CHORDS, REPLY_CHORDS, TUNE_CHORDS, TALK_CHORDS, TALK_CHORDS]
            + [CALM_CHORDS, LONGING_CHORDS, MEMORY_CHORDS]
        )
    )
    chords += bars(TUNE_CHORDS, -5) + bars(REPLY_CHORDS, -5)[:-1] + bars("D7")[:1]
    chords += bars("|".join([TUNE_CHORDS, REPLY_CHORDS, TUNE_CHORDS, TALK_CHORDS[:-1] + "G D"]))
    pace = np.ones(128)
    pace[72:80] = 1, 1, 1, 0.98, 0.97, 0.98, 1, 1.07  # it lingers before the tune returns, and is on time again
    s = Score(6, chords, 160, (0, 1.06, 2.04, 3), pace)

    def whistle(bar, tune, force, up=0):
        for at, n, pitch in s.sing("whistle", bar, tune, force, up):
            if n >= 3 and at % 6 == 0:  # a quick note from above, as whistle players do
                at += bar * 6
                grace = next(
                    p for p in (pitch + 2, pitch + 3, pitch + 1) if p % 12 in s.chord(at).tones or p == pitch + 2
                )
                s.add("whistle", at - 0.26, 0.22, grace, force * 0.5)

    end, pick, up8 = "G4.4 -.1 D4.1", "G4.4 B4.1 D5.1", 12
    # 0: the tune, by itself
    s.sing("accordion", 0, TUNE + end, 0.72)
    # 8: with the whistle
    s.sing("accordion", 8, TUNE + pick, 0.66)
    whistle(8, TUNE + pick, 0.66)
    # 16: the reply; whistle first, then fiddle and accordion
    whistle(16, REPLY + "B4.4 D5.2", 0.78)
    s.thirds("second", 16, read(REPLY + "B4.4 D5.2")[0], 0.5)
    s.sing("accordion", 24, REPLY + "G4.4 -.2", 0.74)
    s.sing("mandolin", 24, REPLY + "G4.4 -.2", 0.62)
    s.answer("fiddle", 24, 32, 55, 67, 0.62)
    # 32: the tune, all hands
    s.sing("accordion", 32, TUNE + "G4.5 -.1", 0.8)
    whistle(32, TUNE + "G4.5 -.1", 0.52, up8)
    s.answer("fiddle", 32, 40, 57, 69, 0.66)
    # 40: the talk
    s.sing("accordion", 40, ASK[0], 0.74)
    whistle(42, TELL[0], 0.76)
    s.sing("accordion", 44, ASK[1], 0.76)
    whistle(46, TELL[1], 0.78)
    whistle(48, ASK[0], 0.74)
    s.sing("mandolin", 50, TELL[0], 0.74)
    whistle(52, ASK[1], 0.72)
    s.sing("accordion", 54, TELL[2], 0.62)
    # 56: the quiet middle
    whistle(56, CALM, 0.58)
    whistle(64, LONGING, 0.62)
    s.sing(
        "cello",
        64,
        "G3.3 B3.3 C4.3 G3.3 B3.3 G3.3 A3.3 F#3.3 G3.3 E3.3 E3.3 G3.3 C4.3 A3.3 F#3.3 A3.3",
        0.55,
    )
    s.sing("harp", 72, MEMORY, 0.72)
    s.sing(
        "cello",
        72,
        "D4.6 D4.3 G3.3 G3.3 C4.3 B3.3 D4.3 C4.3 E4.3 E4.3 C4.3 B3.3 G3.3 A3.3 G3.3",
        0.55,
    )
    # 80: in D
    s.sing("mandolin", 80, RUNNING, 0.66, -5)
    s.answer("fiddle", 80, 88, 66, 78, 0.56)
    s.sing("accordion", 88, REPLY + "B4.4 D5.2", 0.74, -5)
    whistle(88, REPLY + "B4.4 D5.2", 0.5, 7)
    s.thirds("second", 88, read(REPLY + "B4.4 D5.2", -5)[0], 0.46)
    # 96: home again
    s.sing("accordion", 96, TUNE + pick, 0.84)
    whistle(96, TUNE + pick, 0.54, up8)
    s.answer("fiddle", 96, 104, 57, 69, 0.7)
    s.sing("accordion", 104, REPLY + "B4.4 D5.2", 0.82)
    whistle(104, REPLY + "B4.4 D5.2", 0.8)
    s.thirds("second", 104, read(REPLY + "B4.4 D5.2")[0], 0.56)
    s.sing("mandolin", 112, RUNNING, 0.7)
    s.sing("accordion", 112, TUNE + "G4.5 -.1", 0.84)
    whistle(112, TUNE + "G4.5 -.1", 0.56, up8)
    s.answer("fiddle", 112, 120, 55, 66, 0.66)
    # 120: a last word, and round again
    whistle(120, ASK[0], 0.7)
    s.sing("accordion", 122, TELL[0], 0.7)
    s.sing("accordion", 124, ASK[1], 0.68)
    s.sing("accordion", 126, "A4.2 C5.1 A4.2 F#4.1 G4.3 -.2 D4.1", 0.64)

    # How much of each there is, for every eight bars: strummed strings, bellows, drum, shaker, tambourine, pad
    busy = [
        (0.50, 0.00, 0.40, 0.30, 0, 0),
        (0.60, 0.45, 0.60, 0.45, 0, 0),
        (0.62, 0.00, 0.62, 0.50, 0.3, 0.30),
        (0.66, 0.50, 0.70, 0.55, 0.4, 0),
        (0.72, 0.55, 0.80, 0.65, 0.5, 0.30),
        (0.55, 0.40, 0.50, 0.45, 0, 0),
        (0.55, 0.40, 0.55, 0.40, 0, 0.30),
        (0, 0, 0, 0, 0, 0.30),
        (0, 0, 0.2, 0, 0, 0.42),
        (0, 0, 0.25, 0.2, 0, 0.45),
        (0.50, 0.35, 0.50, 0.45, 0, 0),
        (0.64, 0.45, 0.68, 0.55, 0.35, 0.30),
        (0.74, 0.55, 0.85, 0.65, 0.5, 0.35),
        (0.74, 0.55, 0.85, 0.65, 0.55, 0.35),
        (0.78, 0.60, 0.92, 0.70, 0.6, 0.40),
        (0.56, 0.40, 0.50, 0.40, 0, 0),
    ]
    strings = s.voicings(0, 128, midi("D3"), midi("E4"), 4)
    bellows = s.voicings(0, 128, midi("A3"), midi("A4"))
    for half in range(256):
        bar, second = divmod(half, 2)
        at = half * 3
        strum, squeeze, beat, shake, ring, pad = busy[bar // 8]
        chord, following = s.chord(at), s.chord(at + 3)
        calm = 56 <= bar < 80
        last = bar % 8 == 7
        breath = half == 255  # a moment of calm before the tune's first note returns

        # bass: the root, then the fifth or the next root, and a step into the next bar
        root = above(chord.bass, midi("E2"))
        fifth = above(chord.tones[2], midi("B1"))
        low = fifth if second and chord.bass == s.chord(at - 3).bass and not calm else root
        if calm:
            if not second and bar >= 64:
                s.add("bass", at, 5.6, root, 0.5)
        else:
            step = second and bar % 4 == 3 and not last
            s.add("bass", at, 1.3 if breath else 1.9 if step else 2.6, low, (0.72, 0.6)[second] * (0.8 + 0.25 * beat))
            if step:
                to = above(following.bass, midi("E2"))
                scale = (0, 2, 4, 6, 7, 9, 11) if not 80 <= bar < 96 else (1, 2, 4, 6, 7, 9, 11)
                near = [p for p in (to - 2, to - 1, to + 2, to + 1) if p % 12 in scale]
                s.add("bass", at + 2, 0.9, min(near, key=lambda p: abs(p - low)), 0.5)

        # guitar: down on the beat, a lighter one up on the third eighth
        if strum:
            v = strings[half][1]
            for i, p in enumerate(v[:3]):
                s.add("guitar", at + i * 0.05, 1.7, p, strum * (0.62, 0.55)[second] * rng.uniform(0.88, 1))
            for i, p in enumerate(reversed(v[: 4 * (not breath)])):
                s.add("guitar", at + 2 + i * 0.045, 0.85, p, strum * 0.9 * rng.uniform(0.85, 1))
            if second and bar % 2 and not breath:
                for i, p in enumerate(reversed(v[1:])):
                    s.add("guitar", at + 1 + i * 0.045, 0.8, p, strum * 0.5)
        if squeeze and not breath:
            for p in bellows[half][1]:
                s.add("bellows", at + 2, 0.7, p, squeeze)
        # harp: up and down through the chord
        if calm:
            tones = [above(chord.bass, midi("C3"))]
            for k in range(2, 5):
                tones.append(next(p for p in range(tones[-1] + 3, 99) if p % 12 in chord.tones))
            order = (0, 1, 2) if not second else (3, 2, 1)
            if bar < 72 or not second:
                for e, k in enumerate(order):
                    s.add(
                        "harp",
                        at + e,
                        3 if chord.tones == following.tones else 3 - e,
                        tones[k],
                        (0.56, 0.42, 0.47)[e] * (1 if bar < 72 else 0.75),
                    )
        elif bar % 8 == 7 and second and bar in (39, 95, 111):  # a run into the next part
            for e in range(6):
                tones = [p for p in range(midi("D4"), midi("E6")) if p % 12 in chord.tones]
                s.add("harp", at + e / 2, 3 - e / 2, tones[e], 0.4 + 0.05 * e)
        if pad and (not second or chord is not s.chord(at - 3) and chord.tones != s.chord(at - 3).tones):
            whole = not second and chord.tones == following.tones
            for p in bellows[half][1]:
                s.add("pad", at, 5.7 if whole else 2.8, p, pad)

        # drum: low on the beats, light between, a roll at the end of four bars
        if beat:
            s.add("drum", at, 1, (41, 44)[second], beat * (0.9, 0.62)[second])
            if not calm and not breath:
                s.add("drum", at + 2, 1, 50, beat * 0.3)
                if second and bar % 4 == 3:
                    for e in (0.5, 1, 1.5, 2, 2.5):
                        s.add("drum", at + e, 1, 50, beat * (0.2 + 0.1 * e))
                elif second and bar % 2:
                    s.add("drum", at + 1, 1, 50, beat * 0.26)
        for e in range(3):
            if shake and not breath:
                s.add("shaker", at + e, 1, 70, shake * (0.95, 0.5, 0.72)[e])
        if ring and second:
            s.add("tambourine", at, 1, 54, ring)
        if bar in (40, 44, 96, 100, 104, 112, 114, 116, 118) and not second:
            for e, k in enumerate((0, 2, 1)):
                s.add("bells", at + e * 2, 1, above(s.chord(at + e * 2).tones[k], midi("G5")), 0.4 - 0.05 * e)
    s.give_way(("guitar", "bellows", "bells"), ("accordion", "whistle", "mandolin"))
    players = {
        "accordion": Player((0, 21), 0, -0.15, 0.16, 0.03, 180, 6500, 0.18),
        "second": Player((0, 21), -6.5, -0.4, 0.18, 0.03, 180, 5000, 0.15),
        "whistle": Player((0, 74), -1.5, 0.2, 0.30, 0.025, 300, 5000, 0.22),
        "fiddle": Player((0, 110), -4.5, 0.42, 0.26, 0.09, 180, 6000, 0.25),
        "mandolin": Player((16, 25), -3.5, 0.35, 0.18, 0.005, 160, 8000),
        "guitar": Player((0, 25), -6, 0.5, 0.14, 0.008, 130, 8000),
        "bellows": Player((8, 21), -11, -0.5, 0.18, 0.03, 220, 4500),
        "harp": Player((0, 46), -3, -0.3, 0.32, 0.003, 90, 8000),
        "cello": Player((0, 42), -5, 0.3, 0.32, 0.12, 80, 4500, 0.25),
        "pad": Player((0, 49), -10, 0, 0.35, 0.12, 200, 4000, 0.2),
        "bass": Player((0, 32), -6, 0, 0.05, 0.01, 60, 3500),
        "drum": Player(lambda f, d, v: frame(v, f), -5.5, -0.08, 0.16, 0, 80),
        "shaker": Player((128, 0), -16, 0.55, 0.14, 0.005, 800, 11000),
        "tambourine": Player((128, 0), -16, -0.5, 0.2, 0.003, 500, 9500),
        "bells": Player((0, 9), -13, -0.45, 0.4, 0, 400, 8000),
    }
    return s, players, 1.35


# --- Battle: the sailing tune turned dark, in E minor, twelve eighths to a bar
CALL = "E3.12 -.9 B3.2 D4.1 E4.6 G3.3 C4.3 B3.6 F#3.3 B3.3"
DARK = (
    "E3.2 F#3.1 G3.2 B3.1 E4.6 D4.2 B3.1 G3.3 G3.2 F#3.1 E3.3 C4.3 G3.2 G3.1 E3.2 G3.1 C4.3 A3.5 B3.1 D4.3 F#3.3 "
    "E3.2 F#3.1 G3.2 B3.1 E4.6 D4.2 E4.1 G4.3 D4.2 B3.1 G3.3 A3.2 B3.1 C4.3 E4.2 D4.1 C4.3 "
)
DARK_CHORDS = "Em | Em | C | D | Em | G | Am | B"
BRAVE = (
    "G4.6 E4.3 G4.3 F#4.6 D4.3 A4.3 G4.2 F#4.1 E4.3 B3.6 E4.2 F#4.1 G4.3 B4.6 "
    "C5.6 B4.3 G4.3 A4.6 F#4.3 D4.3 E4.2 D4.1 C4.3 A3.2 C4.1 E4.3 D#4.6 F#4.3 B3.3"
)
BRAVE_CHORDS = "C | D | Em | Em | C Em | D | Am | B"
CLIMB_CHORDS = "Em | Em | F | Em | Am | Bm | D | C#7"
TURN = "E4.2 E4.1 E4.3 -.6 G3.2 A3.1 B3.3 -.6 C4.2 C4.1 C4.3 -.3 G3.3 B3.2 B3.1 B3.2 -.7"


def battle():
    chords = bars("Em | Em | C | B") + bars("|".join([DARK_CHORDS, DARK_CHORDS, BRAVE_CHORDS, CLIMB_CHORDS]))
    chords += bars(DARK_CHORDS, 2)[:-2] + bars("|".join(["B", BRAVE_CHORDS, "Em | Em | C | B"]))
    s = Score(12, chords, 105, (0, 1.03, 2.01, 3))
    half_close, close = "B3.6 D#4.3 F#4.3", "B3.6 F#3.3 B3.3"

    # 0: the call
    s.sing("horn", 0, CALL, 0.78)
    s.sing("trombone", 0, CALL, 0.66, -12)
    # 4: the dark tune, a fiddle above the horns; 12: with a voice of its own above
    s.sing("horn", 4, DARK + close, 0.78)
    s.sing("fiddle", 4, DARK + close, 0.7, 12)
    s.sing("trombone", 8, "E3.6 E3.6 G3.6 D3.6 A2.6 C3.6 B2.6 B2.6", 0.6)
    s.sing("horn", 12, DARK + half_close, 0.86)
    s.sing("trombone", 12, DARK + half_close, 0.7, -12)
    s.answer("violin", 12, 20, 67, 79, 0.66, 6)
    # 20: the brave one
    s.sing("trumpet", 20, BRAVE, 0.66)
    s.sing("horn", 20, BRAVE, 0.8, -12)
    s.answer("violin", 20, 28, 69, 81, 0.62, 6)
    # 28: all falls back; questions, a whistle's answers, then a climb bar by bar
    s.sing("horn", 28, "E3.2 F#3.1 G3.2 B3.1 E4.6", 0.55)
    s.sing("whistle", 29, "G5.2 F#5.1 E5.3 B4.6", 0.62)
    s.sing("horn", 30, "F3.2 G3.1 A3.2 C4.1 F4.6", 0.6)
    s.sing("whistle", 31, "E5.2 D5.1 B4.3 G4.6", 0.62)
    s.sing("horn", 32, "A3.2 B3.1 C4.2 E4.1 A4.6 B3.2 C#4.1 D4.2 F#4.1 F#4.6 D4.2 E4.1 F#4.2 A4.1 A4.6", 0.72)
    s.sing("trumpet", 33, "-.6 B4.6 D4.2 E4.1 F#4.2 A4.1 D5.6 C#5.3 B4.3 G#4.3 F4.3", 0.7)
    s.sing("horn", 35, "G#4.3 F4.3 F4.3 C#4.3", 0.8)
    s.sing("trombone", 32, "A2.12 B2.12 D3.12 C#3.6 G#2.3 C#3.3", 0.66)
    # 36: the dark tune a step higher, everyone
    s.sing("horn", 36, DARK + "-.12", 0.92, 2)
    s.sing("horn", 43, half_close, 0.95)
    s.sing("trombone", 36, DARK + "-.12", 0.8, -10)
    s.sing("trombone", 43, half_close, 0.84, -12)
    s.sing(
        "trumpet", 40, "F#4.2 G#4.1 A4.2 C#5.1 C#5.6 E5.2 C#5.1 C#5.3 E5.2 C#5.1 A4.3 B4.6 D5.6 B4.6 D#5.3 F#5.3", 0.72
    )
    s.answer("violin", 36, 44, 69, 83, 0.74, 6)
    # 44: the brave one, the summit
    s.sing("trumpet", 44, BRAVE, 0.86)
    s.sing("horn", 44, BRAVE, 0.95, -12)
    s.thirds("trombone", 44, read(BRAVE)[0], 0.74)
    s.answer("violin", 44, 52, 71, 84, 0.8, 3)
    # 52: and round
    s.sing("horn", 52, TURN, 0.9)
    s.sing("trombone", 52, TURN, 0.8, -12)

    # For every four bars: low strings, high strings, drums, snare, shaker, held chords
    busy = [
        (0.62, 0.30, 0.62, 0.00, 0.30, 0.00),
        (0.68, 0.36, 0.66, 0.35, 0.40, 0.00),
        (0.70, 0.40, 0.70, 0.42, 0.45, 0.00),
        (0.74, 0.50, 0.74, 0.50, 0.50, 0.35),
        (0.76, 0.55, 0.78, 0.52, 0.50, 0.38),
        (0.78, 0.62, 0.80, 0.56, 0.55, 0.45),
        (0.80, 0.66, 0.82, 0.60, 0.55, 0.48),
        (0.34, 0.00, 0.34, 0.00, 0.00, 0.30),
        (0.62, 0.46, 0.60, 0.40, 0.35, 0.45),
        (0.86, 0.66, 0.88, 0.66, 0.60, 0.52),
        (0.88, 0.72, 0.90, 0.70, 0.62, 0.55),
        (0.94, 0.80, 0.96, 0.78, 0.68, 0.64),
        (0.96, 0.84, 1.00, 0.82, 0.70, 0.68),
        (0.84, 0.60, 0.84, 0.60, 0.50, 0.00),
    ]
    high = s.voicings(0, s.bars, midi("E4"), midi("E5"))
    middle = s.voicings(0, s.bars, midi("G3"), midi("G4"))
    for bar in range(s.bars):
        at = bar * 12
        deep, bright, beat, crack, shake, hold = busy[bar // 4]
        (root, _, _), (later, third, fifth) = (
            [above(tone, above(c.bass, midi("A2"))) for tone in (c.bass, *c.tones[1:3])]
            for c in s.chords[bar * 2 :][:2]
        )
        end = 9 if bar == s.bars - 1 else 12  # a breath before the first beat returns
        quiet = 28 <= bar < 32

        # low strings gallop: long and short, with a turn at the end of the bar
        gallop = [(0, root, 1), (2, root, 0.6), (3, root + 12, 0.8), (5, root, 0.6), (6, later, 0.9), (8, later, 0.6)]
        gallop += [(9, fifth, 0.8), (10, third, 0.62), (11, fifth, 0.7)]
        if quiet:
            gallop = [(0, root, 1), (3, root, 0.7), (6, root, 0.85), (9, root, 0.7), (11, fifth, 0.6)]
        for e, p, v in gallop:
            if e < end:
                s.add("cello", at + e, 1.25 if e in (0, 3, 6) else 0.72, p, v * deep)
                if e in (0, 3, 6, 9):
                    s.add("pizzicato", at + e, 1.5, p, v * deep)
                    s.add("bass", at + e, 2.3, p - 12 if p < midi("A3") else p - 24, v * deep * 0.9)
        # high strings: broken chords, driven by the first of three
        if bright:
            for e in range(end):
                p = high[bar * 2 + e // 6][1][(0, 1, 2, 1, 2, 1)[e % 6]]
                s.add("strings", at + e, 0.62, p, bright * (0.95 if e % 3 == 0 else 0.6))
        whole = s.chords[bar * 2].tones == s.chords[bar * 2 + 1].tones
        for half in (0,) if whole else (0, 1):
            for p in middle[bar * 2 + half][1]:
                length = 11.6 if whole else 5.7
                if hold:
                    s.add("tremolo" if 28 <= bar < 36 else "pad", at + half * 6, length, p, hold + 0.02 * (bar % 4))
                if 36 <= bar < 52:
                    s.add("choir", at + half * 6, length, p, 0.5 + 0.02 * (bar - 36))

        # drums
        pattern = [(0, 1, 45), (3, 0.45, 52), (5, 0.42, 52), (6, 0.82, 47), (9, 0.5, 52), (11, 0.45, 54)]
        if bar < 2:
            pattern = [(0, 1, 45), (6, 0.5, 47), (9, 0.4, 52), (11, 0.4, 52)]
        if quiet:
            pattern = [(0, 1, 45), (1, 0.5, 45)]
        for e, v, p in pattern:
            if e < end:
                s.add("taiko", at + e, 2, p, v * beat)
                if p < 50:
                    s.add("drum", at + e, 2, 36, v * beat)
        if crack:
            for e, v in ((3, 0.9), (8, 0.4), (9, 1), (10, 0.45), (11, 0.4)):
                if e < end:
                    s.add("snare", at + e, 1, 38, v * crack)
        if shake:
            for e in range(end):
                s.add("shaker", at + e, 1, 70, shake * (0.95, 0.5, 0.65)[e % 3])
        if bar in (3, 11, 19, 27, 43, 51):  # a roll of drums into the next part
            for e in range(6, 12):
                s.add("taiko", at + e, 1.5, 58 - e, (0.3 + 0.07 * (e - 5)) * beat)
        if bar in (34, 35):  # the long roll to the summit
            for e in range(24):
                s.add("snare", at + e / 2, 0.5, 38, 0.12 + 0.012 * e + 0.28 * (bar == 35))
        if bar in (0, 4, 12, 20, 36, 40, 44, 48, 52):
            s.add("cymbal", at, 12, 49, 0.5 + 0.3 * (bar >= 36))
        if bar in (11, 19, 43):
            s.add("swell", at + 4, 8, 60, 0.7)
        if bar == 34:
            s.add("swell", at + 8, 16, 60, 1)
    players = {
        "horn": Player((0, 60), 0, -0.15, 0.26, 0.07, 80, 5000, 0.15),
        "trombone": Player((0, 57), -4, 0.25, 0.22, 0.04, 60, 4000, 0.1),
        "trumpet": Player((0, 56), -4.5, 0.1, 0.3, 0.012, 200, 5000, 0.15),
        "violin": Player((20, 49), -6, -0.4, 0.3, 0.16, 200, 6000, 0.2),
        "whistle": Player((0, 74), -3, 0.2, 0.4, 0.025, 300, 5000, 0.2),
        "fiddle": Player((0, 110), -2.5, 0.2, 0.28, 0.09, 180, 7000, 0.25),
        "cello": Player(lambda f, d, v: bow(f, d, v, 2.2, 2600), -4, -0.3, 0.14, 0, 60, 6000),
        "pizzicato": Player((40, 45), -9, -0.3, 0.16, 0.02, 60, 6000),
        "strings": Player(lambda f, d, v: bow(f, d, v, 1, 3000, 2), -9.5, 0.42, 0.22, 0, 200, 6000),
        "pad": Player((0, 49), -11, 0.05, 0.3, 0.12, 180, 4500, 0.1),
        "tremolo": Player((0, 44), -8, 0.05, 0.3, 0.06, 150, 5000, 0.2),
        "choir": Player((0, 52), -11, 0, 0.4, 0.08, 200, 4500, 0.1),
        "bass": Player((0, 32), -9, 0, 0.03, 0.01, 60, 2500),
        "taiko": Player((0, 116), -4, 0.12, 0.2, 0.004, 85, 8000),
        "drum": Player(lambda f, d, v: taiko(v, f), -6, -0.08, 0.14, 0, 60),
        "snare": Player((128, 48), -9.5, 0.1, 0.22, 0.003, 150, 8000),
        "shaker": Player((128, 0), -18, -0.5, 0.12, 0.005, 800, 11000),
        "cymbal": Player((128, 48), -11, 0.3, 0.25, 0, 250, 9000),
        "swell": Player(lambda f, d, v: cymbal(d + 0.4, v, d), -13, -0.2, 0.25, 0, 250, 9000),
    }
    return s, players, 1.6


def settle(y):
    """Turns the piece so that its seam lies in the calmest moment of the half second before the first beat."""
    k = SR // 2
    calm = np.convolve((y[:, -k:] ** 2).sum(0), np.hanning(441), "same")
    middle = int(np.argmin(calm[441 : -SR // 25])) + 441
    near = np.abs(y[:, -k:]).max(0)[middle - 200 : middle + 200]
    return np.roll(y, k - (middle - 200 + int(np.argmin(near))), axis=1)


PIECES = {"SailBgm": sail, "BattleBgm": battle}

if __name__ == "__main__":
    Path("out").mkdir(exist_ok=True)
    for name, write in PIECES.items():
        if len(sys.argv) < 2 or name in sys.argv[1:]:
            seed(5)
            y = settle(record(*write()))
            samples = y.T * 32767 + rng.uniform(-0.5, 0.5, y.T.shape) + rng.uniform(-0.5, 0.5, y.T.shape)
            write_wave(f"out/{name}.wav", np.clip(np.round(samples), -32768, 32767).astype("<i2"), 2)
