"""Rooms to stand in: blender -b -P rooms.py -- [changing-room]"""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit import *

GAME = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../src/Game/")


def disc(r, n=32, squeeze=1.): return [(math.cos(a) * r, math.sin(a) * r * squeeze) for a in np.arange(n) * 2 * math.pi / n]


def curtain(m, x, color, wide=1.1):
    """Soft folds from the rail to the floor."""
    n = 14; t = np.arange(n + 1) / n
    fold = lambda z, k: np.column_stack([x + (t - .5) * wide * k, 1.48 + .08 * np.sin(t * math.pi * 7), np.full(n + 1, z)])
    rows = [fold(0, 1.12), fold(.9, .86), fold(1.25, .8), fold(3.1, 1)]
    v = np.vstack(rows); w = n + 1
    m.add(v, [[r * w + i, r * w + i + 1, (r + 1) * w + i + 1, (r + 1) * w + i] for r in range(3) for i in range(n)], color, fade=.35)
    m.tube([(x - wide * .47, 1.42, 1.08), (x, 1.34, 1.02), (x + wide * .47, 1.42, 1.08)], .05, "yellow", sides=6, steps=2)


def changing_room():
    """A bright corner at the tailor's: a round stage before a round mirror, curtains, hats and a rail with clothes."""
    room = Land()
    m = Clay("Room")
    m.slab([(-7, -5), (7, -5), (7, 2), (-7, 2)], .1, "F3CF9E", (0, 0, -.1), steps=1, r=.01, round_steps=1, fade=0)
    for k in range(-9, 10): m.box((k * .72, -1.5, .002), (.03, 7, .01), "E6B983", r=.004, n=1, fade=0)
    m.slab([(-7, 0), (7, 0), (7, 4.6), (-7, 4.6)], .1, "BFE9F5", (0, 1.9, 0), rot=(90, 0, 0), steps=1, r=.01, round_steps=1, fade=0)
    for k in range(-9, 10, 2): m.box((k * .72, 1.79, 2.8), (.7, .02, 3.6), "CDF0F9", r=.005, n=1, fade=0)
    m.box((0, 1.76, .45), (14, .12, .9), "white", r=.03, n=1, fade=0)
    m.box((0, 1.74, .92), (14, .18, .1), "FFE0A8", r=.03, n=1, fade=0)
    for s in (1, -1): curtain(m, s * 1.85, "FF8F9E")
    m.tube([(-3, 1.48, 3.14), (3, 1.48, 3.14)], .045, "yellow", sides=6, steps=1)
    # the mirror
    m.slab(disc(1.08, 36), .1, "yellow", (0, 1.66, 1.2), rot=(90, 0, 0), steps=1, r=.05, round_steps=2, fade=.1)
    m.slab(disc(.94, 36), .1, "E4F8FF", (0, 1.6, 1.2), rot=(90, 0, 0), steps=1, r=.02, round_steps=1, fade=.25)
    for x, w in ((-.46, .15), (-.22, .07)): m.slab([(x - .3, -.42), (x - .3 + w, -.42), (x + .38 + w, .5), (x + .38, .5)], .012, "F8FDFF", (0, 1.495, 1.24), rot=(90, 0, 0),
        steps=1, r=.002, round_steps=1, fade=0)
    for a in np.arange(16) * math.pi / 8: m.ball((math.cos(a) * 1.01, 1.5, 1.2 + math.sin(a) * 1.01), (.11, .09, .11), "FFF6D0", n=2, fade=0)
    # the stage
    m.lathe([(1.12, 0), (1.12, .075), (1.06, .09), (.86, .09)], "FF8F9E", sides=36, steps=1, fade=0)
    m.lathe([(.9, .08), (.9, .165), (.85, .18), (.02, .18)], "white", sides=36, steps=1, fade=0)
    m.slab(disc(.66, 30), .01, "FFD25E", (0, 0, .178), steps=1, r=.002, round_steps=1, fade=0)
    m.slab([(math.cos(a) * (.56, .24)[k % 2], math.sin(a) * (.56, .24)[k % 2]) for k, a in enumerate(np.arange(10) * math.pi / 5 - math.pi / 2)], .008, "FFE9A8", (0, 0, .188), steps=1,
        r=.001, round_steps=1, fade=0)
    for a in np.arange(18) * math.pi / 9: m.ball((math.cos(a) * 1.115, math.sin(a) * 1.115, .045), (.07, .07, .07), "FFF6D0", n=2, fade=0)
    # bunting, a shelf with hat boxes, a rail
    for k in range(11):
        x = (k - 5) * .62; z = 3.55 + .018 * (k - 5) ** 2
        m.slab([(-.17, .16), (0, -.2), (.17, .16)], .02, ("red", "yellow", "teal", "purple", "orange")[k % 5], (x, 1.66, z), rot=(90, 0, 0), steps=1, r=.002, round_steps=1, fade=0)
    m.box((-3.85, 1.45, 1.75), (1.5, .5, .08), "wood", r=.03, n=1)
    for x, z, w, h, c, lid in ((-4.2, 1.98, .5, .38, "teal", "white"), (-3.55, 1.94, .42, .3, "purple", "yellow"), (-4.17, 2.3, .38, .24, "orange", "white")):
        m.lathe([(w / 2, z - h / 2), (w / 2, z + h / 2)], c, (x, 1.42, 0), sides=14, steps=1); m.lathe([(w / 2 + .02, z + h / 2 - .07), (w / 2 + .02, z + h / 2)], lid, (x, 1.42, 0), sides=14, steps=1)
    m.tube([(3.25, 1.35, 1.75), (4.9, 1.35, 1.75)], .035, "wood", sides=6, steps=1)
    for x in (3.3, 4.85): m.tube([(x, 1.35, 0), (x, 1.35, 1.78)], .035, "wood", sides=6, steps=1)
    for x, c in ((3.55, "red"), (3.85, "lime"), (4.12, "blue"), (4.4, "orange"), (4.66, "purple")):
        m.slab([(-.22, 0), (.22, 0), (.17, .75), (0, .82), (-.17, .75)], .06, c, (x, 1.38, .85), rot=(90, 0, 60), steps=1, r=.02, round_steps=1, fade=.3)
    room.put(m, (0, 0, 0), group="Room")
    return room


ROOMS = {"changing-room": (changing_room, "Avatar/Wardrobe/")}

if __name__ == "__main__":
    fresh()
    for name in sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else ROOMS:
        make, folder = ROOMS[name]
        print("made", name, make().write(GAME + folder + name + ".glb"))
