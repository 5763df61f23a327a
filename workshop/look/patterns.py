#!/usr/bin/env python3
"""Draws the fill patterns of the painter's hut: seamless tiles of 128 x 128. Run: workshop/look/patterns.py"""
import numpy as np
from jigsaw import png

SIZE, FINE = 128, 4
colour = lambda c: np.array([int(c[i:i+2], 16)/255 for i in (1, 3, 5)])
y, x = (np.mgrid[:SIZE*FINE, :SIZE*FINE]+.5)/FINE/SIZE

def near(px, py, size=1.):
    """Returns the distance to the nearest copy of a point, in tiles."""
    return ((x-px+.5) % 1-.5)/size, ((y-py+.5) % 1-.5)/size

def disc(px, py, r): u, v = near(px, py); return np.hypot(u, v) < r
def star(px, py, r):
    u, v = near(px, py, r); a = abs((np.arctan2(u, -v)+np.pi/5) % (np.pi*.4)-np.pi/5)      # angle from the nearest tip
    inner = .5*np.cos(np.pi/5)-1, .5*np.sin(np.pi/5)
    return inner[0]*np.hypot(u, v)*np.sin(a)-inner[1]*(np.hypot(u, v)*np.cos(a)-1) > 0
def heart(px, py, r):
    u, v = near(px, py, r); v = .15-v
    return (u*u+v*v-.55)**3-u*u*v**3*1.6 < 0
def flower(px, py, r):
    u, v = near(px, py, r)
    return np.hypot(u, v) < .68+.3*np.cos(5*np.arctan2(u, -v))

# background, then pairs of a color and the mask that it fills
PATTERNS = {
    "dots": ("#ffffff", ("#f04a45", disc(.25, .25, .14) | disc(.75, .75, .14))),
    "stripes": ("#ffe27a", ("#f98f2b", (x+y)*2 % 1 < .5)),
    "checks": ("#ffffff", ("#bfe5f2", (x*2 % 1 < .5) ^ (y*2 % 1 < .5)), ("#74ccfa", (x*2 % 1 < .5) & (y*2 % 1 < .5))),
    "stars": ("#3c4f97", ("#ffd34d", star(.27, .27, .2) | star(.77, .77, .2)), ("#8fa8f2", disc(.77, .25, .03) | disc(.27, .77, .03))),
    "hearts": ("#ffe1ea", ("#f0608e", heart(.25, .25, .2) | heart(.75, .75, .2))),
    "waves": ("#5fcbea", ("#c4f1fb", (y*4+.32*np.sin(x*4*np.pi)) % 1 < .36)),
    "flowers": ("#b9e88a", ("#ffffff", flower(.25, .25, .19) | flower(.75, .75, .19)), ("#ffc52e", disc(.25, .25, .06) | disc(.75, .75, .06))),
    "zigzag": ("#c9b5ff", ("#7b56d8", (y*4+abs(x*4 % 2-1)) % 1 < .45)),
}

def draw(ground, parts, tiles=1):
    """Averages the supersampled pixels, for a picture several tiles wide."""
    pixels = np.broadcast_to(colour(ground), (*x.shape, 3)).copy()
    for tone, where in parts: pixels[where] = colour(tone)
    return np.tile(pixels.reshape(SIZE, FINE, SIZE, FINE, 3).mean((1, 3)), (tiles, tiles, 1))

if __name__ == "__main__":
    for name, (ground, *parts) in PATTERNS.items(): png(f"pattern-{name}", draw(ground, parts))
