#!/usr/bin/env python3
"""Cuts a picture of 680 x 510 into 4 and 6 jigsaw pieces: writes their masks and outlines, and a table with the position of each piece.
Run: workshop/look/jigsaw.py"""
import math, pathlib, struct, zlib
import numpy as np

OUT = pathlib.Path(__file__).resolve().parents[2]/"content/pictures/stages"
WIDE, HIGH, FINE = 680, 510, 4

def edge(a, b, out, size):
    """Appends the edge between two corners, with a knob to the left (1) or right (-1), or straight (0)."""
    a, b = np.array(a, float), np.array(b, float)
    if not out: return [a]
    along = (b-a)/np.linalg.norm(b-a); side = np.array((along[1], -along[0]))*out
    middle = (a+b)/2
    return [a]+[middle+size*(.17*math.sin(t)*along+(.13-.17*math.cos(t))*side) for t in np.linspace(-.75, .75-2*math.pi, 40)]

def fill(points):
    """Returns the coverage of each pixel by a polygon, from 0 to 1."""
    p = np.array(points); q = np.roll(p, -1, 0)
    out = np.zeros((HIGH, WIDE+1))
    for row in range(HIGH*FINE):
        y = (row+.5)/FINE
        hit = (p[:, 1] <= y) != (q[:, 1] <= y)
        xs = np.sort(p[hit, 0]+(y-p[hit, 1])/(q[hit, 1]-p[hit, 1])*(q[hit, 0]-p[hit, 0]))
        for x0, x1 in zip(xs[::2], xs[1::2]):
            out[row//FINE] += np.clip(np.arange(1, WIDE+2)-x0, 0, 1)-np.clip(np.arange(1, WIDE+2)-x1, 0, 1)
    return out[:, :WIDE]/FINE

def lines(paths, width):
    out = np.zeros((HIGH, WIDE))
    for path in paths:
        path = np.array(path)
        for a, b in zip(path, path[1:]):
            for t in np.arange(0, 1, .5/max(np.linalg.norm(b-a), .5)):
                x, y = a+(b-a)*t
                left, top = max(int(x-width), 0), max(int(y-width), 0)
                yy, xx = np.mgrid[top:min(int(y+width)+1, HIGH), left:min(int(x+width)+1, WIDE)]
                part = out[top:top+yy.shape[0], left:left+yy.shape[1]]
                np.maximum(part, np.clip(width/2+.5-np.hypot(xx+.5-x, yy+.5-y), 0, 1), out=part)
    return out

def png(name, pixels):
    """Writes a PNG file. Pixels are 0 to 1: white with alpha (2 channels), RGB (3) or RGBA (4)."""
    high, wide, depth = pixels.shape
    rows = np.round(pixels*255).astype(np.uint8).reshape(high, -1)
    chunk = lambda kind, data: struct.pack(">I", len(data))+kind+data+struct.pack(">I", zlib.crc32(kind+data))
    (OUT/f"{name}.png").write_bytes(b"\x89PNG\r\n\x1a\n"+chunk(b"IHDR", struct.pack(">IIBBBBB", wide, high, 8, {2: 4, 3: 2, 4: 6}[depth], 0, 0, 0))+
        chunk(b"IDAT", zlib.compress(np.hstack([np.zeros((high, 1), np.uint8), rows]).tobytes(), 9))+chunk(b"IEND", b""))

def save(name, alpha): png(name, np.dstack([np.ones_like(alpha), alpha]))

def cut(columns, rows):
    """Writes the pieces, and yields a table row for each."""
    name, w, h = f"jigsaw-{columns*rows}", WIDE/columns, HIGH/rows
    size, corner = min(w, h), lambda c, r: (c*w, r*h)
    across = lambda c, r: 0 if r in (0, rows) else 1 if (c+r) % 2 else -1          # top edge of a cell, from left to right
    beside = lambda c, r: 0 if c in (0, columns) else -1 if (c+r) % 2 else 1      # left edge of a cell, downwards
    drawn = []
    for r in range(rows):
        for c in range(columns):
            a, b, d, e = corner(c, r), corner(c+1, r), corner(c+1, r+1), corner(c, r+1)
            ring = edge(a, b, across(c, r), size)+edge(b, d, beside(c+1, r), size)+edge(d, e, -across(c, r+1), size)+edge(e, a, -beside(c, r), size)
            mask = fill(ring); drawn.append(ring+ring[:1])
            ys, xs = np.nonzero(mask.any(1))[0], np.nonzero(mask.any(0))[0]
            save(f"{name}-{r*columns+c+1}", mask[ys[0]:ys[-1]+1, xs[0]:xs[-1]+1])
            yield f"{name}\t{r*columns+c+1}\t{xs[0]}\t{ys[0]}"
    save(f"{name}-outline", lines(drawn, 4)*.8)

if __name__ == "__main__":
    (OUT/"jigsaw.tsv").write_text("\n".join(["pattern\tpiece\tleft\ttop", *cut(2, 2), *cut(3, 2)])+"\n")
