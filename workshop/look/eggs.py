#!/usr/bin/env python3
"""Draws the textures for painting eggs: the skin of each kind of pet, the brush strokes, and the brush under the finger.
Run: /usr/bin/python3 workshop/look/eggs.py"""
import numpy as np
from jigsaw import png

OUT = "../../../src/Pets/Hatchery/"                                                             # relative to the folder of the stages
SIZE, FINE = 512, 2
colour = lambda c: np.array([int(c[i:i+2], 16)/255 for i in (1, 3, 5)])

# Texture layout: the upper half holds two round maps for the front and back of the egg. The angle from the front (or back) axis grows from the middle
# outwards.
v, u = (np.mgrid[:SIZE*FINE, :SIZE*FINE]+.5)/FINE/SIZE
v = 1-v                                                                                         # the first row of a picture is at the top
front = u < .5
du, dv = u-np.where(front, .25, .75), v-.74
far, side = np.hypot(du, dv)/.47*np.pi, np.arctan2(dv, du)
way = np.stack([np.sin(far)*np.cos(side)*np.where(front, 1, -1), np.sin(far)*np.sin(side), np.cos(far)*np.where(front, 1, -1)], -1)

# (angle around the egg from the front, height from -1 to 1, size)
SPOTS = [(0, -.5, .33), (52, -.28, .26), (-50, -.2, .28), (15, .3, .34), (75, .3, .27), (-60, .38, .25), (120, -.5, .33), (175, -.2, .28), (-125, -.52, .3), (150, .4, .33), (-155, .45, .26), (-100, .1, .2)]
KINDS = dict(hopper=("#ff8fb8", "#ffc23e"), flit=("#ffa54a", "#8d62d0"), paddle=("#5bc8e0", "#2f7fc4"), pebble=("#b9a5ee", "#45a85a"))   # same colors as the eggs in the shop

small = lambda pixels, w, h: pixels.reshape(h, FINE, w, FINE, -1).mean((1, 3))

for kind, (ground, tone) in KINDS.items():
    pixels = np.broadcast_to(colour(ground), (*u.shape, 3)).copy()
    for turn, height, size in SPOTS:
        a, flat = np.radians(turn), np.sqrt(1-height*height)
        middle = np.array([np.sin(a)*flat, height, np.cos(a)*flat]); right = np.array([np.cos(a), 0, -np.sin(a)]); up = np.cross(middle, right)
        spot = (way@middle > 0) & (v > .48) & (np.hypot(way@right, way@up) < size*.75)
        pixels[spot] = colour(tone)
    png(f"{OUT}egg-skin-{kind}", small(pixels, SIZE, SIZE))

# Brush strokes go all around the egg: white, with the shape in the alpha channel.
def stroke(name, height, shape):
    y, x = (np.mgrid[:height*FINE, :SIZE*FINE]+.5)/FINE
    alpha = small(shape(x, y-height/2).astype(float)[..., None], SIZE, height)
    png(f"{OUT}stroke-{name}", np.concatenate([np.ones((height, SIZE, 1)), alpha], -1))

def star(x, y, r):
    a = abs((np.arctan2(x, -y)+np.pi/5) % (np.pi*.4)-np.pi/5); n = np.hypot(x, y)/r
    i = .5*np.cos(np.pi/5)-1, .5*np.sin(np.pi/5)
    return i[0]*n*np.sin(a)-i[1]*(n*np.cos(a)-1) > 0

column = lambda x, n: (x % (SIZE/n))-SIZE/n/2
stroke("band", 30, lambda x, y: abs(y-1.5*np.sin(x*np.pi/32)) < 12)
stroke("zigzag", 48, lambda x, y: abs(y-(abs(x/32 % 2-1)-.5)*28) < 8.5)
stroke("dots", 36, lambda x, y: np.hypot(column(x, 12), y) < 13)
stroke("stars", 44, lambda x, y: star(column(x, 10), y, 20))
png(f"{OUT}stroke-all", np.ones((8, 8, 3)))

# The brush, with its tip in the middle. The second picture is a mask for the part that takes on the color.
S = 128; y, x = (np.mgrid[:S*FINE, :S*FINE]+.5)/FINE
along, across = ((x-S/2)+(S/2-y))/np.sqrt(2), ((x-S/2)-(S/2-y))/np.sqrt(2)
tip = (along > 0) & (along < 30) & (abs(across) < 10.5*np.sqrt(np.clip(along/13, 0, 1)))
collar = (along >= 28) & (along < 40) & (abs(across) < 9.5)
handle = (along >= 40) & (along < 84) & (abs(across) < 8-(along-40)*.07)
pixels = np.zeros((*x.shape, 4))
for where, tone in ((handle, "#f04a45"), (collar, "#cfd6ea"), (tip, "#ffffff")): pixels[where] = [*colour(tone), 1]
png(f"{OUT}brush-cursor", small(pixels, S, S))
png(f"{OUT}brush-hair", small(np.concatenate([np.ones((*x.shape, 1)), tip[..., None]], -1), S, S))
