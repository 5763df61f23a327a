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
    "stars": ("#5468c4", lambda r: star(.5, .5, .47*r)),
    "hearts": ("#e8455f", lambda r: heart(.5, .5, .44*r)),
    "flowers": ("#8a5fd6", lambda r: flower(.5, .5, .47*r)),
    "dots": ("#3fa36a", lambda r: disc(.5, .5, .4*r)),
}
INSIDE = .74                                                 # share of a mark within its white edge, which shows it on a coat of its own color
CELL = FINE*4                                                # same resolution as a mark on the coat

for name, (tone, mark) in COATS.items():
    average = lambda shape: shape.reshape(SIZE*FINE//CELL, CELL, -1, CELL).mean((1, 3))
    alpha, inner = average(mark(1)), average(mark(1) & mark(INSIDE))
    filled = (inner/np.maximum(alpha, .001))[..., None]
    jigsaw.png(f"fur-{name}", np.dstack([colour(tone)*filled+1-filled, alpha]))
