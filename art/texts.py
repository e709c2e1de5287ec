"""Brings the texts into the form that the game reads: UTF-16 with its mark, a line feed after every line."""
import os
import pathlib
import sys

for source in sorted(pathlib.Path(__file__).parent.glob("texts/*.txt")):
    folder = pathlib.Path(sys.argv[1], source.stem)
    os.makedirs(folder, exist_ok=True)
    text = source.read_text("utf-8").rstrip("\n") + "\n"
    (folder / "texts.txt").write_bytes(b"\xff\xfe" + text.encode("utf-16-le"))
