"""Blender script that makes models and thumbnails of the shop's goods that aren't picture words: blender -b -P goods.py -- [name ...]"""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import words
from wordkit import *

words.MODELS, words.PICTURES = (os.path.join(CONTENT, "goods", kind) for kind in ("models", "pictures"))
GOODS = ["soap-rose", "soap-sea", "soap-lemon", "egg-hopper", "egg-flit", "egg-paddle", "egg-pebble", "pet-rope", "pet-brush", "pet-torch", "trick-turn", "trick-dance", "trick-flip",
    "saddle-red", "saddle-blue", "saddle-gold", "coat-stars", "coat-hearts", "coat-flowers", "coat-dots"]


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
word(-10, 10, "egg-hopper")(egg("FF8FB8", "yellow", .15))
word(-10, 10, "egg-flit")(egg("FFA54A", "8D62D0", .12))
word(-10, 10, "egg-paddle")(egg("5BC8E0", "2F7FC4", .14))
word(-10, 10, "egg-pebble")(egg("B9A5EE", "green", .13))



@word(-24, 30, "pet-rope")
def rope(m):
    t = np.linspace(-.56, .56, 33)
    for s, color in ((0, "FFF0CF"), (math.pi, "blue")): m.tube([(x, math.cos(x * 14 + s) * .05, .12 + math.sin(x * 14 + s) * .05) for x in t], .075, color, sides=7, steps=1, fade=.1)
    for s in (1, -1):
        m.ball((s * .6, 0, .13), (.15, .15, .14), "FF6B5E", n=6)
        for k in range(5): m.tube([(s * .68, 0, .13), (s * .92, (k - 2) * .1, .07)], (.05, .035), "FFF0CF", sides=6, steps=1, fade=0)


@word(-30, 24, "pet-brush")
def brush(m):
    m.slab(rounded(.74, .4, .16), .14, "C98A50", (-.2, 0, .22), steps=3, r=.05, fade=.1)
    m.tube([(.1, 0, .29), (.5, 0, .31), (.86, 0, .36)], (.1, .075, .1), "C98A50", sides=10, steps=3, fade=.1)
    for x in range(7):
        for y in range(4): m.tube([(-.47 + x * .09, (y - 1.5) * .09, .24), (-.48 + x * .093, (y - 1.5) * .096, 0)], .035, "FFF6E2", sides=5, steps=1, fade=.2)


@word(40, 14, "pet-torch")
def torch(m):
    for profile, color in (([(0, 0), (.15, .0), (.16, .05), (.16, .58), (.14, .62)], "FF6B5E"), ([(.14, .6), (.16, .64), (.27, .84), (.28, .95), (.24, .97)], "yellow"), ([(0, .92), (.2, .93), (.24, .96)], "FFFBDD")):
        v = m.lathe(profile, color, (-.45, 0, .28), sides=20, steps=3, rot=(0, 90, 0), fade=.1)
    m.ball((-.1, 0, .45), (.07, .05, .03), "white", n=4)


def trick(points, color):
    """Returns a function for a biscuit that shows the path of the finger."""
    def shape(m):
        plate(m, disc(36, .5), .16, "F0B76A", (0, 0, .5), r=.06, fade=.2)
        m.tube([(x * .3, -.19, .5 + z * .3) for x, z in points], .052, color, sides=8, steps=2, fade=0)
        m.ball((points[0][0] * .3, -.2, .5 + points[0][1] * .3), (.09, .06, .09), "white", n=5, fade=0)
    return shape


word(-14, 8, "trick-turn")(trick([(math.sin(a), math.cos(a)) for a in np.linspace(0, 5.6, 18)], "blue"))
word(-14, 8, "trick-dance")(trick([(x, math.sin(x * 4.7) * .6) for x in np.linspace(-1, 1, 18)], "FF6BA5"))
word(-14, 8, "trick-flip")(trick([(-math.cos(a), math.sin(a) * 1.3 - .6) for a in np.linspace(0, math.pi, 12)], "8D62D0"))


def saddle(color, trim):
    """Returns a function for a quilted blanket with a seat, made for a back of the same width."""
    def shape(m):
        for k in range(5):
            m.tube([(math.sin(a) * .42, (k - 2) * .125, math.cos(a) * .4) for a in np.linspace(-1.3, 1.3, 13)], .08, trim if k in (0, 4) else color, sides=7, steps=1, fade=.12)
        m.ball((0, 0, .47), (.42, .46, .14), "C98A50", n=8, fade=.1)
        m.ball((0, -.22, .54), (.22, .12, .22), "B87840", n=6, fade=.1); m.ball((0, .22, .54), (.4, .13, .2), "B87840", n=6, fade=.1)
        for s in (1, -1): m.ball((s * .41, 0, .1), (.09, .2, .2), trim, n=5, fade=0)
    return shape


word(-34, 22, "saddle-red")(saddle("F0504A", "yellow"))
word(-34, 22, "saddle-blue")(saddle("3C86F0", "white"))
word(-34, 22, "saddle-gold")(saddle("yellow", "FF8DB0"))


def coat(marks, outline, size, center=None):
    """Returns a function for a piece of fur with its marks, in the colors of look/coats.py. The pet's own fur stays visible below them."""
    def shape(m):
        plate(m, [(x * .54 * (1 + .05 * math.cos(9 * k * math.tau / 72)), y * .54 * (1 + .05 * math.cos(9 * k * math.tau / 72))) for k, (x, y) in enumerate(disc(72, 1))], .2, "FFE4B8", (0, 0, .54), r=.09, fade=.15)
        for k, (x, z) in enumerate(((0, .0), (-.3, .16), (.28, .2), (-.2, -.27), (.22, -.22), (-.02, .34))):
            m.slab([(a * size, b * size) for a, b in outline], .03, marks, (x, -.21, .54 + z), rot=(90, 0, 0), steps=1, fade=0)
            if center: m.ball((x, -.235, .54 + z), (size * .38, .02, size * .38), center, n=5, fade=0)
    return shape


HEART_SHAPE = [(0, -.9), (.55, -.35), (.9, .15), (.78, .62), (.4, .75), (0, .42), (-.4, .75), (-.78, .62), (-.9, .15), (-.55, -.35)]
FLOWER = [(-math.sin(a) * r, math.cos(a) * r) for a in np.linspace(0, math.tau, 61)[:-1] for r in [.45 + .55 * abs(math.cos(2.5 * a)) ** .5]]      # round petals, so that it doesn't look like a star
word(0, 6, "coat-stars")(coat("5468C4", star_shape(1, .42), .13))
word(0, 6, "coat-hearts")(coat("E8455F", HEART_SHAPE, .11))
word(0, 6, "coat-flowers")(coat("8A5FD6", FLOWER, .13, "yellow"))
word(0, 6, "coat-dots")(coat("3FA36A", disc(16, 1), .09))

if __name__ == "__main__":
    names = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    for name in names or GOODS:
        print("STAT", name, words.make(name), flush=True)
        if name.startswith("coat-"): os.remove(os.path.join(words.MODELS, name + ".glb"))      # coats are only painted, so the shop just needs the thumbnail
