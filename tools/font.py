#!/usr/bin/env python3
"""Cuts the game's font down to the characters that it shows: font.py <project folder> <output font>"""

import subprocess
import sys
from pathlib import Path

SOURCE = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"
SIMPLIFIED_CHINESE = 2  # its number among the faces of that file
ALWAYS = [chr(code) for code in [*range(0x20, 0x7F), *range(0xA0, 0x100)]] + list("–—…‘’“”•、。《》【】！？：；，（）％×·")
# What players write themselves: the Chinese characters of daily use, simplified and traditional, as these two codes have
# them on their first level.
WRITTEN = [
    character
    for code, rows in (("gb2312", range(0xB0, 0xD8)), ("big5", range(0xA4, 0xC7)))
    for row in rows
    for cell in range(0x40, 0xFF)
    for character in bytes([row, cell]).decode(code, "ignore")
    if character > "\u3000"
]

project, font = Path(sys.argv[1]), Path(sys.argv[2])
used = set(ALWAYS + WRITTEN)
for folder in "content", "src":
    for file in (project / folder).rglob("*"):
        if file.is_file() and file.suffix not in (".svg", ".ogg", ".wav"):
            used.update(file.read_text(encoding="utf-8"))
text = "".join(sorted(character for character in used if character >= " "))

# The list of characters is kept beside the package: while it stays the same, so does the font.
characters = font.parent.with_name("font-characters.txt")
if not font.exists() or not characters.exists() or characters.read_text(encoding="utf-8") != text:
    font.parent.mkdir(parents=True, exist_ok=True)
    characters.write_text(text, encoding="utf-8")
    font.unlink(missing_ok=True)
    subprocess.run(["pyftsubset", SOURCE, f"--font-number={SIMPLIFIED_CHINESE}", f"--text-file={characters}",
                    f"--output-file={font}"], check=True)
