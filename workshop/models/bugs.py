"""Blender script that makes the picnic blanket, seen from directly above, and its bugs: blender -b -P bugs.py
Uses the game's units: a bug is 2.5 meters long, and the blanket fills the picture."""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit import *

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../src/Games/Bugs/")
# converts from the game to Blender: left and right are swapped, and so are near and far
spot = lambda x, z, y=0: (-x, -z, y)


def plate():
    return Clay("Plate").lathe([(1.2, 0), (2.1, .35), (2.2, .42), (2.05, .42), (1.3, .14), (.1, .12)], "FFFFFF", sides=48, steps=1, fade=.2).lathe([(1.92, .37), (2.06, .43), (2.02, .44)], "F04A45", sides=48, steps=1, ends=False, fade=0)


def place():
    """Adds a marker for the position of a bug in the box."""
    m = Clay("Place").lathe([(1.2, -.04), (1.16, .12), (1.0, .04)], "C98A50", sides=40, steps=1, ends=(False, False), fade=0)
    return m.lathe([(1.04, .03), (.3, .02)], "FFF1D6", sides=40, steps=1, ends=(False, True), fade=0)


def picnic():
    land = Land()
    m = Clay("Blanket")
    for i in range(-5, 9):
        for j in range(8): m.box((-6 + 22 / 7 * (i + .5), -9 + 25 / 8 * (j + .5), .02), (22 / 7, 25 / 8, .04), ("FFF4DF", "D3ECF7", "B7DFF2")[(i % 2) + (j % 2)], r=.005, n=1, fade=0)
    land.put(m, (0, 0, 0), group="Blanket")
    tray = Clay("Box")
    tray.box((-12.7, -.35, 1.2), (14.2, 15.6, 2.4), "E0A466", r=.5, n=3, fade=.3)
    land.put(tray, (0, 0, 0), group="Box")
    note = Clay("Notepad")
    note.box((0, 0, 0), (10.6, 6.2, .7), "FFFDF4", r=.22, n=3, fade=.05)
    land.thing("Notepad", note, (-10.6, 11.5, 2.0))
    pad = Clay("Pad")
    pad.box((-10.6, 11.5, 1.2), (11.2, 6.9, 1.2), "F04A45", r=.3, n=3, fade=.2)
    for k in range(11): pad.tube([(-15 + k * .88, 14.45, 2.2), (-15 + k * .88, 14.6, 2.75), (-15 + k * .88, 15, 2.2)], .1, "stone", sides=5, steps=1)
    land.put(pad, (0, 0, 0), group="Pad")
    for x, y in ((18.9, 6.6), (19.1, 1.4)): land.put(plate(), (x, y, .05), group="Plates")
    for i, x in enumerate((13.8, 10.6, 7.4)): land.mark("Note%d" % (i + 1), spot(x, -12.8, 6.5))
    return land.mark("CameraStart", (.8, 3.5, 40), (0, .0001, -1))


def heart():
    a = np.arange(14) * math.pi / 7
    return [(16 * math.sin(t) ** 3 / 15.2, (13 * math.cos(t) - 5 * math.cos(2 * t) - 2 * math.cos(3 * t) - math.cos(4 * t)) / 15.2) for t in -a]


SHAPES = {"round": ring(28, 1), "square": [(x * .9, y * .9) for x, y in ((1, -.75), (1, .75), (.75, 1), (-.75, 1), (-1, .75), (-1, -.75), (-.75, -1), (.75, -1))],
          "triangle": [(-1.12, -.72), (-1.0, -.9), (1.0, -.9), (1.12, -.72), (.16, 1.0), (-.16, 1.0)], "heart": heart(),
          "star": [(math.cos(a) * r, math.sin(a) * r) for a, r in zip(np.arange(10) * math.pi / 5 + math.pi / 2, (1.22, .7) * 5)]}


def bug(shape):
    """Bug with a white shell (MainRoot) that games can tint, and a waddling Body. It walks with its head first, which is backwards in the game's
    axes."""
    o = np.array(SHAPES[shape]); n = len(o)
    rings = [np.column_stack([o * size, np.full(n, z)]) for size, z in ((.94, 0), (1, .14), (.96, .34), (.78, .5), (.45, .62))]
    v, f = loft(rings, False)
    shell = Clay("MainRoot").add(np.vstack([v, [(0, 0, .66)]]), f + [[4 * n + k, 4 * n + (k + 1) % n, 5 * n] for k in range(n)], "FFFFFF", fade=.12)
    top = o[:, 1].max()
    body = Clay("Body").ball((0, top + .1, .2), (1.16, .84, .8), "5E4E80", n=2, fade=.1)
    for s in (-1, 1):
        body.ball((s * .27, top + .24, .5), (.42, .44, .24), "white", n=2, fade=0); body.ball((s * .25, top + .33, .6), (.2, .22, .1), "ink", n=1, fade=0)
        body.tube([(s * .24, top + .42, .4), (s * .4, top + .66, .6)], (.07, .05), "5E4E80", sides=4, steps=1, ends=(0, 0)); body.ball((s * .41, top + .7, .6), (.22, .22, .2), "yellow", n=1, fade=0)
    for y in (.52, 0, -.52):
        for s in (-1, 1): body.tube([(s * .5, y * .9, .1), (s * 1.0, y * 1.15, .1), (s * 1.2, y * 1.3, -.4)], (.17, .17, .12), "5E4E80", sides=4, steps=1, ends=(0, 0))
    return shell, body


if __name__ == "__main__":
    fresh()
    print("STAT", picnic().write(FOLDER + "picnic.glb", reach=2))
    m = place()
    print("STAT", "place", write_glb(FOLDER + "bug-place.glb", [dict(name="Place", mesh=(np.vstack(m.v), m.f, np.vstack(m.c)))]))
    for shape in SHAPES:
        nodes = []
        for m in bug(shape):
            colors = m.shade(rays=20, reach=.6, depth=.5)[0]
            nodes.append(dict(name=m.name, mesh=(np.vstack(m.v), m.f, colors)))
        print("STAT", shape, write_glb(FOLDER + "bug-%s.glb" % shape, nodes))
