#!/usr/bin/env python3
"""Draws the look of the UI: content/pictures/ui/*.svg and borders.tsv. Run: workshop/look/ui.py"""
import icons, parts
from drawing import Picture, ROOT

OUT = ROOT/"content/pictures/ui"
OUT.mkdir(parents=True, exist_ok=True)
for old in OUT.glob("*.svg"): old.unlink()

rows = ["file\tleft\tbottom\tright\ttop"]
for name, (width, height, draw, borders) in parts.ALL.items():
    picture = Picture(width, height)
    draw(picture)
    picture.save(OUT/f"{name}.svg")
    if borders: rows.append("\t".join([f"{name}.svg", *map(str, borders)]))
for name, draw in icons.ALL.items():
    picture = Picture(icons.SIZE, icons.SIZE)
    draw(picture)
    picture.save(OUT/f"icon-{name}.svg")
(OUT/"borders.tsv").write_text("\n".join(rows)+"\n", encoding="utf-8")
print(f"{len(parts.ALL)} parts, {len(icons.ALL)} icons -> {OUT}")
