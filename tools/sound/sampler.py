"""Plays notes on the instruments of a sound font, by way of FluidSynth."""
import subprocess
import tempfile
import warnings
from pathlib import Path

import numpy as np
from scipy.io import wavfile

from instruments import SR

FONT = "/usr/share/sounds/sf3/MuseScore_General_Full.sf3"  # Debian's musescore-general-soundfont
TICKS = 1920  # a second


def number(n):
    """MIDI's way to write one: seven bits a byte."""
    o = [n & 127]
    while n := n >> 7:
        o.insert(0, n & 127 | 128)
    return bytes(o)


def play(bank, program, notes, seconds):
    """Notes are (start, length, pitch, force): seconds, seconds, MIDI's number, 0 to 1. Bank 128 holds drum kits."""
    channel = 9 if bank == 128 else 0
    events = [(0, 0, bytes([0xB0 | channel, 0, bank & 127])), (0, 1, bytes([0xC0 | channel, program]))]
    for start, length, pitch, force in notes:
        on = max(2, round(start * TICKS))
        off = max(on + 8, round((start + length) * TICKS))
        events.append((on, 3, bytes([0x90 | channel, pitch, int(np.clip(round(127 * force), 1, 127))])))
        events.append((off, 2, bytes([0x80 | channel, pitch, 0])))
    events.append((round(seconds * TICKS), 4, b"\xff\x2f\x00"))
    track, now = b"", 0
    for at, _, message in sorted(events):
        track += number(at - now) + message
        now = at
    with tempfile.TemporaryDirectory() as folder:
        song, sound = Path(folder, "song.mid"), Path(folder, "song.wav")
        head = b"MThd" + (6).to_bytes(4, "big") + bytes([0, 0, 0, 1]) + (TICKS // 2).to_bytes(2, "big")
        song.write_bytes(head + b"MTrk" + len(track).to_bytes(4, "big") + track)
        subprocess.run(
            ["fluidsynth", "-niq", "-R", "0", "-C", "0", "-g", "0.5", "-r", str(SR), "-O", "float", "-T", "wav"]
            + ["-o", "synth.polyphony=512", "-o", "synth.dynamic-sample-loading=1", "-F", sound, FONT, song],
            check=True,
            stdout=subprocess.DEVNULL,
        )
        with warnings.catch_warnings():  # FluidSynth adds a chunk of its own
            warnings.simplefilter("ignore")
            y = wavfile.read(sound)[1].T.astype(float)
    n = int(seconds * SR)
    return np.pad(y, ((0, 0), (0, max(0, n - y.shape[1]))))[:, :n]
