#!/usr/bin/env python3
"""Patterns for the coats of pets, which lie over their own colours: what is white changes none of them. Run: workshop/look/coats.py"""
import pathlib
import jigsaw
from patterns import disc, draw, flower, heart, star

jigsaw.OUT = pathlib.Path(__file__).parents[2]/"src/Pets/DressUp/Wear"
TILES = 8
COATS = {
    "stars": ("#5468c4", star(.25, .25, .17) | star(.75, .75, .17)),
    "hearts": ("#e8455f", heart(.25, .25, .17) | heart(.75, .75, .17)),
    "flowers": ("#8a5fd6", flower(.25, .25, .17) | flower(.75, .75, .17)),
    "dots": ("#3fa36a", disc(.25, .25, .13) | disc(.75, .75, .13)),
}

for name, marks in COATS.items(): jigsaw.png(f"fur-{name}", draw("#ffffff", [marks], TILES)[::2, ::2])
