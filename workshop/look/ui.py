#!/usr/bin/env python3
"""Draws the graphics of the UI: content/pictures/ui/*.svg, borders.tsv and two color pickers. Run: workshop/look/ui.py"""
import colorsys, struct, zlib
import icons, parts
from drawing import Picture, ROOT

def colour_field(file, colour, size=96):
    """Writes the picture of a color picker. colour(x, y) returns red, green and blue for a position from the top left; all are 0 to 1."""
    rows = b"".join(b"\0"+bytes(round(255*c) for x in range(size) for c in colour(x/(size-1), y/(size-1))) for y in range(size))
    chunk = lambda kind, data: struct.pack(">I", len(data))+kind+data+struct.pack(">I", zlib.crc32(kind+data))
    file.write_bytes(b"\x89PNG\r\n\x1a\n"+chunk(b"IHDR", struct.pack(">IIBBBBB", size, size, 8, 2, 0, 0, 0))+chunk(b"IDAT", zlib.compress(rows, 9))+chunk(b"IEND", b""))

def any_colour(x, y): return colorsys.hsv_to_rgb(x*.97, min(.84, .12+1.5*y), min(1, 1.8-1.35*y))
def skin_colour(x, y): return colorsys.hsv_to_rgb(.045+.035*x, .22+.42*y, 1-.72*y**1.2)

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
colour_field(OUT/"colour-field.png", any_colour)
colour_field(OUT/"colour-field-skin.png", skin_colour)
print(f"{len(parts.ALL)} parts, {len(icons.ALL)} icons -> {OUT}")
