#!/usr/bin/python3
"""Looks through the music's scores: check.py [name …] lists notes that rub and draws out/<name>.png, a piano roll."""
import sys
from collections import Counter
from pathlib import Path

import matplotlib

matplotlib.use("Agg")
import matplotlib.pyplot as plt

from instruments import seed
from music import PIECES
from score import clashes

for name in sys.argv[1:] or PIECES:
    seed(5)
    score, players, _ = PIECES[name]()
    pitched = {p for p in players if p not in ("drum", "shaker", "tambourine", "snare", "cymbal", "taiko", "swell")}
    found = clashes(score, pitched)
    print(name, len(score.notes), "notes,", len(found), "rubs")
    print(Counter(tuple(sorted((a.part, b.part))) for _, _, a, b in found).most_common(20))
    for at, both, a, b in found:
        where = f"bar {at // score.bar:.0f} at {at % score.bar:.1f} for {both:.1f}"
        print(f"  {where}: {a.part} {a.pitch}, {b.part} {b.pitch}, chord {score.chord(at).tones}")
    Path("out").mkdir(exist_ok=True)
    rows = 4
    each = score.bars // rows
    figure, axes = plt.subplots(rows, 1, figsize=(26, 7 * rows))
    colours = dict(zip(sorted(pitched), plt.cm.tab20.colors))
    for row, ax in enumerate(axes):
        for n in score.notes:
            if n.part in pitched and row * each <= n.at / score.bar < (row + 1) * each:
                ax.barh(
                    n.pitch,
                    n.length / score.bar,
                    left=n.at / score.bar,
                    height=0.8,
                    color=colours[n.part],
                    alpha=0.35 + 0.6 * min(n.force, 1),
                )
        ax.set_xlim(row * each, (row + 1) * each)
        ax.set_xticks(range(row * each, (row + 1) * each + 1))
        ax.set_yticks(range(36, 97, 12), [f"C{i}" for i in range(2, 8)])
        ax.grid(alpha=0.4)
    axes[0].legend([plt.Rectangle((0, 0), 1, 1, color=c) for c in colours.values()], colours, ncol=12, loc="upper left")
    figure.tight_layout()
    figure.savefig(f"out/{name}.png", dpi=60)
