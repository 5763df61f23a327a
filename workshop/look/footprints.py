#!/usr/bin/env python3
"""Draws a footprint of each kind of pet for the birth certificate, and the marks that a painted egg leaves on the coat. All are white, since the game
gives them the pet's colors. Run: workshop/look/footprints.py"""
import pathlib
import numpy as np
import jigsaw
from patterns import FINE, SIZE, disc, star, x, y

PETS = pathlib.Path(__file__).parents[2]/"src/Pets"

def spot(px, py, wide, high, turn=0):
    """An ellipse; its angle is in degrees, clockwise."""
    s, c = np.sin(np.radians(turn)), np.cos(np.radians(turn))
    u, v = (x-px)*c+(y-py)*s, (y-py)*c-(x-px)*s
    return (u/wide)**2+(v/high)**2 < 1

def toes(places, wide, high): return np.any([spot(px, py, wide, high, turn) for px, py, turn in places], 0)

def draw(folder, pictures, step):
    jigsaw.OUT = PETS/folder
    for name, mask in pictures.items(): jigsaw.save(name, mask.reshape(SIZE*FINE//step, step, -1, step).mean((1, 3)))

draw("Records/Kinds", {
    "footprint-hopper": spot(.5, .64, .19, .31) | toes(((.27, .27, -20), (.5, .18, 0), (.73, .27, 20)), .1, .125),
    "footprint-flit": spot(.5, .72, .22, .17) | spot(.5, .62, .14, .14) | toes(((.17, .5, -25), (.36, .24, -8), (.64, .24, 8), (.83, .5, 25)), .105, .155),
    "footprint-paddle": spot(.5, .6, .3, .3) | toes(((.17, .52, -52), (.29, .28, -25), (.5, .18, 0), (.71, .28, 25), (.83, .52, 52)), .085, .16),
    "footprint-pebble": spot(.5, .73, .26, .2) | toes(((.2, .37, -28), (.5, .25, 0), (.8, .37, 28)), .12, .2),
}, FINE)
draw("Hatchery", {
    "mark-stars": star(.5, .5, .47),
    "mark-dots": disc(.5, .5, .36),
    "mark-zigzag": (abs(x-.5) < .46) & (abs(y-.5-.17*(abs(x*4 % 2-1)*2-1)) < .16),
}, FINE*4)                                                   # as fine as a mark on the coat
