#!/usr/bin/env python3
"""Draws the marks of pets' coats (spots, stripes ...) once each; the game scatters them over the body. Run: workshop/look/coats.py"""
import pathlib
import numpy as np
import jigsaw
from patterns import FINE, SIZE, colour, disc, heart, near, star

jigsaw.OUT = pathlib.Path(__file__).parents[2]/"src/Pets/DressUp/Wear"

def flower(px, py, r):
    """Returns a flower with round petals and an open center, which can't be taken for a star."""
    u, v = near(px, py, r); away = np.hypot(u, v)
    return (away > .2) & (away < .45+.55*abs(np.cos(2.5*np.arctan2(u, -v)))**.5)

COATS = {
    "stars": ("#5468c4", star(.5, .5, .47)),
    "hearts": ("#e8455f", heart(.5, .5, .4)),
    "flowers": ("#8a5fd6", flower(.5, .5, .47)),
    "dots": ("#3fa36a", disc(.5, .5, .36)),
}
CELL = FINE*4                                                # same resolution as a mark on the coat

for name, (tone, mark) in COATS.items():
    alpha = mark.reshape(SIZE*FINE//CELL, CELL, -1, CELL).mean((1, 3))
    jigsaw.png(f"fur-{name}", np.dstack([np.broadcast_to(colour(tone), (*alpha.shape, 3)), alpha]))
