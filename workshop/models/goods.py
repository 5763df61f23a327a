"""Goods of the shop that are no picture words: their models and pictures. blender -b -P goods.py -- [name ...]"""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import words
from wordkit import *

words.MODELS, words.PICTURES = (os.path.join(CONTENT, "goods", kind) for kind in ("models", "pictures"))
GOODS = ["soap-rose", "soap-sea", "soap-lemon", "egg-hopper", "egg-flit", "egg-paddle", "egg-pebble"]


def soap(color, stamp):
    def shape(m):
        m.slab(rounded(.9, .6, .24), .3, color, (0, 0, .02), steps=3, r=.12, fade=.25)
        m.slab([(x * .2, y * .2) for x, y in stamp], .03, mix(color, "white", .55), (0, 0, .31), steps=2, fade=0)
        for x, y, z, r in ((-.36, -.22, .34, .17), (-.2, -.3, .33, .11), (.38, .12, .34, .2), (.24, .24, .35, .12), (.42, -.16, .3, .1)):
            m.ball((x, y, z), (r, r, r), "EAF8FF", n=5, fade=0)
    return shape


def rounded(w, d, r):
    return [(sx * (w / 2 - r) + math.cos(a) * r, sy * (d / 2 - r) + math.sin(a) * r)
            for sx, sy, start in ((1, 1, 0), (-1, 1, 90), (-1, -1, 180), (1, -1, 270)) for a in (math.radians(start + k * 30) for k in range(4))]


def egg(color, spots, size):
    def shape(m):
        m.lathe([(0, 0), (.2, .02), (.34, .2), (.36, .42), (.27, .7), (.12, .89), (0, .93)], color, sides=24, steps=3, fade=.25)
        for x, z in ((0, .46), (-.2, .24), (.2, .28), (-.17, .64), (.13, .7), (.0, .14)): m.stick(x, z, (size, .03, size), spots, n=5, out=-.006)
        for k in range(5):                                          # a little nest of straw
            m.tube([(math.cos(a) * .4, math.sin(a) * .4, .05 + .03 * math.sin(a * 3 + k * 2)) for a in np.linspace(k * 1.2, k * 1.2 + 2.6, 7)], .05, mix("yellow", "E0A040", .2 * k), sides=6, steps=1)
    return shape


CIRCLE = [(math.cos(a) * .6, math.sin(a) * .6) for a in np.linspace(0, 2 * math.pi, 17)[:-1]]
word(-20, 28, "soap-rose")(soap("pink", star_shape(1, .6, 6)))
word(-20, 28, "soap-sea")(soap("sky", star_shape(1)))
word(-20, 28, "soap-lemon")(soap("yellow", CIRCLE))
word(-10, 10, "egg-hopper")(egg("sky", "blue", .15))
word(-10, 10, "egg-flit")(egg("pink", "yellow", .12))
word(-10, 10, "egg-paddle")(egg("teal", "cream", .14))
word(-10, 10, "egg-pebble")(egg("B9A5EE", "green", .13))

if __name__ == "__main__":
    names = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    for name in names or GOODS: print("STAT", name, words.make(name), flush=True)
