"""Blender script that makes interiors and objects that only they use: blender -b -P rooms.py -- [changing-room] [reading-room] [big-book]"""
import os, struct, sys, zlib; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit import *

SOURCE = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../src/")


def disc(r, n=32, squeeze=1.): return [(math.cos(a) * r, math.sin(a) * r * squeeze) for a in np.arange(n) * 2 * math.pi / n]


def curtain(m, x, color, wide=1.1):
    """Adds a curtain with soft folds, from the rail to the floor."""
    n = 14; t = np.arange(n + 1) / n
    fold = lambda z, k: np.column_stack([x + (t - .5) * wide * k, 1.48 + .08 * np.sin(t * math.pi * 7), np.full(n + 1, z)])
    rows = [fold(0, 1.12), fold(.9, .86), fold(1.25, .8), fold(3.1, 1)]
    v = np.vstack(rows); w = n + 1
    m.add(v, [[r * w + i, r * w + i + 1, (r + 1) * w + i + 1, (r + 1) * w + i] for r in range(3) for i in range(n)], color, fade=.35)
    m.tube([(x - wide * .47, 1.42, 1.08), (x, 1.34, 1.02), (x + wide * .47, 1.42, 1.08)], .05, "yellow", sides=6, steps=2)


def changing_room():
    """Changing room: a round stage in front of a round mirror, curtains, hats, and a rail with clothes."""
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
    for x, w in ((-.46, .15), (-.22, .07)): m.slab([(x - .3, -.42), (x - .3 + w, -.42), (x + .38 + w, .5), (x + .38, .5)], .001, "F2FBFF", (0, 1.5198, 1.24), rot=(90, 0, 0),
        steps=1, r=.0005, round_steps=1, fade=0)
    for a in np.arange(16) * math.pi / 8: m.dome((math.cos(a) * 1.01, 1.55, 1.2 + math.sin(a) * 1.01), (.12, .07, .12), "FFF6D0", 14, 3, fade=0)
    # the stage
    m.lathe([(1.12, 0), (1.12, .075), (1.06, .09), (.86, .09)], "FF8F9E", sides=36, steps=1, fade=0)
    m.lathe([(.9, .08), (.9, .165), (.85, .18), (.02, .18)], "white", sides=36, steps=1, fade=0)
    m.slab(disc(.66, 30), .01, "FFD25E", (0, 0, .178), steps=1, r=.002, round_steps=1, fade=0)
    m.slab([(math.cos(a) * (.56, .24)[k % 2], math.sin(a) * (.56, .24)[k % 2]) for k, a in enumerate(np.arange(10) * math.pi / 5 - math.pi / 2)], .008, "FFE9A8", (0, 0, .188), steps=1,
        r=.001, round_steps=1, fade=0)
    for a in np.arange(18) * math.pi / 9:
        m.dome((math.cos(a) * 1.115, math.sin(a) * 1.115, .045), (.07, .035, .07), "FFF6D0", 10, 3, rot=(0, 0, math.degrees(a) + 90), fade=0)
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


SPINES = ("red", "orange", "yellow", "lime", "teal", "blue", "purple", "pink")


def reading_room():
    """Reading room: a wall with a long bookshelf at height 0; below it, a board for stickers and a pile of books to sit on.
    Near objects come first, so that surfaces hidden behind them need not be drawn (early depth test)."""
    room = Land()
    m = Clay("Room")
    flat = dict(steps=1, r=.01, round_steps=1, fade=0)
    # board for the stickers
    m.box((0, .01, -1.02), (4.84, .04, 1.18), "6FBFE8", r=.02, n=1, fade=.06)
    m.box((0, .09, -1.02), (5.1, .14, 1.44), "E0A466", r=.07, n=5, fade=.1)
    for s in (-1.9, 1.9): m.tube([(s, .25, -1.68), (s * .96, .1, -.5)], .06, "C98A50", sides=6, steps=1)
    # pile of books to sit on
    for z, w, turn, color in ((-1.58, .98, 4, "purple"), (-1.4, .9, -7, "orange"), (-1.23, .84, 3, "teal")):
        m.box((-3.2, .1, z), (w, .66, .16), color, r=.05, n=3, rot=(0, 0, turn))
        m.box((-3.2, .08, z), (w - .06, .66, .1), "FFF6E2", r=.02, n=1, rot=(0, 0, turn), fade=0)
    # the shelf
    m.box((0, .42, -.08), (6.7, 1.8, .16), "E0A466", r=.05, n=3, fade=0)
    for x in (-2.5, 2.5): m.slab([(0, 0), (.62, 0), (.62, -.1), (.1, -.5), (0, -.5)], .12, "C98A50", (x - .06, .72, -.16), rot=(90, 0, 90), steps=1, r=.02, round_steps=1)
    m.box((0, .72, 2.06), (6.5, 1.2, .16), "E0A466", r=.05, n=3, fade=0)
    for x in (-3.2, 3.2): m.box((x, .72, .99), (.16, 1.2, 2.22), "D99A5B", r=.05, n=3, fade=.1)
    x, k = -3.02, 0
    while x < 2.86:
        w, h = .17 + .07 * ((k * 7) % 4) / 3, 1.22 + .42 * ((k * 5) % 7) / 6
        color = mix(SPINES[(k * 3) % 8], "8A5A38", .42)
        for z in (.2, h - .2): m.box((x + w / 2, .695, z), (w - .05, .02, .05), mix(color, "cream", .5), r=.004, n=1, fade=0)
        m.box((x + w / 2, .95, h / 2), (w - .015, .5, h), color, r=.03, n=1, fade=.25)
        x += w; k += 1
    m.box((0, 1.25, .98), (6.5, .1, 2.1), "9C6B43", r=.02, n=1, fade=.1)
    # the wall
    m.box((0, 1.32, -.56), (16, .16, .1), "F4FFFC", r=.03, n=1, fade=0)
    m.box((0, 1.36, -1.1), (16, .08, 1.1), "A9DDD6", r=.02, n=1, fade=0)
    for k in range(-8, 9): m.box((k * .96, 1.39, 1.4), (.46, .02, 6), "FFEBCB", r=.004, n=1, fade=0)
    m.slab([(-8, 0), (8, 0), (8, 6), (-8, 6)], .1, "FFE3B8", (0, 1.5, -1.7), rot=(90, 0, 0), **flat)
    room.put(m, (0, 0, 0), group="Room")
    floor = Clay("Floor")
    for k, wide, deep, color in ((2, 3.75, .95, "FFC9D7"), (1, 4.1, 1.15, "F29BB4")):
        floor.slab([(math.cos(a) * wide, math.sin(a) * deep) for a in np.arange(40) * math.pi / 20], .03, color, (.1, -.35, -1.7 + .01 * k), **flat)
    for k in range(8): floor.box((0, 1.1 - k * .6, -1.682), (16, .03, .01), "D69E67", r=.003, n=1, fade=0)
    floor.slab([(-8, -3.2), (8, -3.2), (8, 1.5), (-8, 1.5)], .1, "EDBB86", (0, 0, -1.78), **flat)
    room.put(floor, (0, 0, 0), group="Floor")
    return room


def book():
    """Closed book that shows its front, 1.24 wide and 1.6 high. The cover is white, so that games can tint it."""
    room = Land()
    m = Clay("Cover")
    for y in (-.13, .13): m.box((.02, y, .8), (1.2, .05, 1.6), "F4F4F4", r=.025, n=3, fade=.06)
    m.box((-.58, 0, .8), (.1, .3, 1.6), "CFCFCF", r=.05, n=3, fade=.06)
    m.box((-.44, -.157, .8), (.035, .012, 1.6), "C4C4C4", r=.004, n=1, fade=0)
    for z in (.09, 1.51): m.box((.09, -.158, z), (.86, .012, .03), "FFFFFF", r=.004, n=1, fade=0)
    for z in (.25, 1.35): m.box((-.625, 0, z), (.02, .2, .07), "FFFFFF", r=.008, n=1, fade=0)
    room.thing("Cover", m, (0, 0, 0))
    room.thing("Pages", Clay("Pages").box((.01, 0, .8), (1.14, .2, 1.54), "FFF6E2", r=.02, n=1, fade=.05), (0, 0, 0))
    return room


def halo(path, color, size=160, rim=11, light=9, r=25):
    """Writes the picture of a colored outline around a card, with a white glow around that."""
    y, x = np.abs(np.mgrid[0:size, 0:size] + .5 - size / 2) - size / 2 + light + r
    d = np.hypot(np.maximum(x, 0), np.maximum(y, 0)) - r                                 # distance from the rim in pixels
    white = np.clip(d + .5, 0, 1)[..., None]
    rgb = white * 255 + (1 - white) * np.array([int(PALETTE.get(color, color)[i:i + 2], 16) for i in (0, 2, 4)])
    alpha = np.clip(1 - d / light, 0, 1) * np.clip(d + rim + 8, 0, 1)
    rows = np.round(np.dstack([rgb, alpha * 255])).astype(np.uint8).reshape(size, -1)
    part = lambda kind, data: struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    pixels = zlib.compress(np.hstack([np.zeros((size, 1), np.uint8), rows]).tobytes(), 9)
    with open(path, "wb") as file:
        file.write(b"\x89PNG\r\n\x1a\n" + part(b"IHDR", struct.pack(">IIBBBBB", size, size, 8, 6, 0, 0, 0)) + part(b"IDAT", pixels) + part(b"IEND", b""))


ROOMS = {"changing-room": (changing_room, "Game/Avatar/Wardrobe/"), "reading-room": (reading_room, "Games/Books/"), "big-book": (book, "Games/Books/")}

if __name__ == "__main__":
    fresh()
    for name in sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else ROOMS:
        make, folder = ROOMS[name]
        print("made", name, make().write(SOURCE + folder + name + ".glb"))
        if name == "big-book":
            for look, color in (("right", "35B13F"), ("wrong", "E5483F")): halo(SOURCE + folder + "book-%s.png" % look, color)
