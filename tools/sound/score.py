"""Writes music down: notes, chords and the parts that follow from them.

Places and lengths are in eighths from the first beat. A tune is text: G4.2 is a G for two eighths, -.1 a rest of one.
"""
from collections import namedtuple
from itertools import combinations

import numpy as np

from instruments import midi

Note = namedtuple("Note", "part at length pitch force")
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10)}


def above(pitch, low):
    """The lowest one of that name from `low` up."""
    return low + (pitch - low) % 12


class Chord:
    def __init__(self, name, up=0):
        name, _, low = name.partition("/")
        n = 2 if name[1:2] and name[1] in "#b" else 1
        root = midi(name[:n] + "4") + up
        self.tones = [(root + i) % 12 for i in CHORDS[name[n:]]]
        self.bass = (midi(low + "4") + up) % 12 if low else self.tones[0]


def read(tune, up=0):
    """(place, length, pitch) of each note"""
    at, notes = 0, []
    for word in tune.split():
        name, length = word.rsplit(".", 1)
        if name != "-":
            notes.append((at, int(length), midi(name) + up))
        at += int(length)
    return notes, at


class Score:
    """`bar` eighths to a bar, two chords in each; `pace` holds how slow each bar is against the others."""

    def __init__(self, bar, chords, seconds, lilt=(0, 1, 2, 3), pace=None):
        self.bar = bar
        self.chords = chords
        self.bars = len(chords) // 2
        self.length = self.bars * bar
        self.seconds = seconds
        self.lilt = lilt
        self.notes = []
        slow = np.repeat(pace if pace is not None else np.ones(self.bars), 8)
        slow = np.convolve(np.concatenate([slow[-8:], slow, slow[:8]]), np.ones(9) / 9, "same")[8:-8]
        self.clock = np.concatenate([[0], np.cumsum(slow)])
        self.clock *= seconds / self.clock[-1]

    def time(self, at):
        """In seconds; a little lilt makes the first of three eighths longer."""
        three, rest = divmod(at, 3)
        at = three * 3 + np.interp(rest, (0, 1, 2, 3), self.lilt)
        rounds, at = divmod(at, self.length)
        return rounds * self.seconds + np.interp(at / self.bar * 8, np.arange(len(self.clock)), self.clock)

    def chord(self, at):
        return self.chords[int(at % self.length // (self.bar / 2))]

    def add(self, part, at, length, pitch, force):
        self.notes.append(Note(part, at, length, int(pitch), force))

    def sing(self, part, bar, tune, force=0.75, up=0, short=0.8):
        """A tune with the weight of its beats and an arch over every four bars."""
        notes, length = read(tune, up)
        assert length % self.bar == 0, (tune, length)
        for at, n, pitch in notes:
            beat = 1 if at % self.bar == 0 else 0.96 if at % 3 == 0 else 0.86
            arch = 0.93 + 0.1 * np.sin(np.pi * (at / self.bar % 4) / 4)
            self.add(part, bar * self.bar + at, n * 0.96 if n > 1 else short, pitch, force * beat * arch)
        return notes

    def thirds(self, part, bar, notes, force, gap=3):
        """A second voice under the tune: the next tone of the chord at least `gap` half tones down."""
        for at, n, pitch in notes:
            at += bar * self.bar
            tones = self.chord(at).tones
            pitch = next(p for p in range(pitch - gap, 0, -1) if p % 12 in tones)
            self.add(part, at, n * 0.94 if n > 1 else 0.78, pitch, force * (1 if at % 3 == 0 else 0.88))

    def voicings(self, first, last, low, high, count=3):
        """For each half bar the chord in the position nearest to the one before."""
        before, result = None, []
        for half in range(first * 2, last * 2):
            tones = self.chords[half % len(self.chords)].tones
            pitches = [p for p in range(low, high + 1) if p % 12 in tones]
            wanted = set(tones[1:] if len(tones) > count else tones)

            def cost(v):
                gaps = np.diff(v)
                move = sum(abs(a - b) for a, b in zip(v, before)) if before else abs(np.mean(v) - (low + high) / 2) * 3
                return move + 20 * len(wanted - {p % 12 for p in v}) + 8 * (gaps < 3).sum() + 3 * (gaps > 9).sum()

            before = min(combinations(pitches, count), key=cost)
            result.append((half * self.bar / 2, before))
        return result

    def answer(self, part, first, last, low, high, force, step=3):
        """A calm voice of its own against all that plays already: steps through the chords without rubbing."""
        others = [n for n in self.notes if first * self.bar - 1 < n.at < last * self.bar and n.length > 0.5]
        places = np.arange(first * self.bar, last * self.bar, step)
        lead = [max((n.pitch for n in others if n.at < at + 1 and n.at + n.length > at), default=0) for at in places]
        paths = {None: (0, [])}
        for i, at in enumerate(places):
            around = [n for n in others if n.at < at + step and n.at + n.length > at]
            new = {}
            for p in range(low, high + 1):
                if p % 12 not in self.chord(at).tones:
                    continue
                rub = sum(
                    {1: 9, 11: 5, 2: 2.5, 0: 1.5}.get(abs(n.pitch - p) % 12 if n.pitch != p else 0, 0)
                    * min(n.length, step)
                    / step
                    for n in around
                )
                rub += abs(p - (low + high) / 2) * 0.08

                def move(q):
                    if q is None:
                        return 0
                    leap = abs(p - q)
                    same = i and lead[i] and lead[i - 1] and lead[i] != lead[i - 1] and leap
                    hollow = same and (lead[i] - p) % 12 in (0, 7) and (lead[i - 1] - q) % 12 == (lead[i] - p) % 12
                    return (3 if leap == 0 else 0.4 * leap if leap < 5 else leap) + 6 * bool(hollow)

                q = min(paths, key=lambda q: paths[q][0] + move(q))
                new[p] = (paths[q][0] + move(q) + rub, paths[q][1] + [p])
            paths = new
        line = min(paths.values())[1]
        start = 0
        for i in range(1, len(line) + 1):  # a tone that stays is held, for a bar at most
            if i == len(line) or line[i] != line[start] or (i - start) * step >= self.bar:
                self.add(part, places[start], (i - start) * step * 0.97, line[start], force)
                start = i

    def give_way(self, parts, leads):
        """Leaves out what would rub against a tune's passing note."""
        lead = [n for n in self.notes if n.part in leads]

        def rubs(note):
            return any(
                abs(n.pitch - note.pitch) % 12 in (1, 11)
                and min(n.at + n.length, note.at + note.length) - max(n.at, note.at) > 0.3
                for n in lead
            )

        self.notes = [n for n in self.notes if n.part not in parts or n.length > 2 or not rubs(n)]


def clashes(score, parts, least=0.9):
    """Half tones and their octaves that sound together for `least` eighths or longer: (place, length, two notes)"""
    notes = sorted((n for n in score.notes if n.part in parts), key=lambda n: n.at)
    found = []
    for i, a in enumerate(notes):
        for b in notes[i + 1 :]:
            if b.at >= a.at + a.length:
                break
            both = min(a.at + a.length, b.at + b.length) - b.at
            if both >= least and abs(a.pitch - b.pitch) % 12 in (1, 11):
                found.append((b.at, both, a, b))
    return found
