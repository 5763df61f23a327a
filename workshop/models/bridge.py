"""Blender script that makes the stream in the forest, the parts of the bridge, and the pencils:
blender -b -P bridge.py -- [stream-crossing] [parts] [pencil]
GAP is the width of the gap. Planks, pencils and ruler are parallel to the picture, so that lengths on the screen can be compared."""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from kit import *

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../src/Games/Bridge/")
GAP, WATER, Y = 6.4, -1.0, 1.7                              # Y: distance of the bridge behind the tools


def bank(outline, side):
    """Adds one side of the stream: a meadow on soil, with a straight edge at the bridge."""
    m = Clay("Bank")
    m.slab(outline, 4.2, "B5754A", (0, 0, -4.24), steps=3, r=.06, round_steps=2, fade=.35)
    m.slab([(x + side * .07 * (abs(x) < 5), y - .05) for x, y in outline], .36, "86CF50", (0, 0, -.36), steps=3, r=.14, round_steps=3, fade=.12)
    return m


def crossing():
    land = Land()
    h = GAP / 2
    left = [(-14, 16), (-14, .7), (-h - 1, .7), (-h, .9), (-h, 2), (-h, 3.2), (-h + .3, 5.4), (-h + 1.8, 8.4), (-h + 2.2, 12), (-h + 4, 16)]
    right = [(14, 16), (5.4, 16), (3.9, 12), (3.7, 8.4), (h + .2, 5.4), (h, 3.2), (h, 2), (h, .9), (h + 1, .7), (14, .7)]
    for outline, side in ((left, 1), (right, -1)): land.put(bank(outline, side), (0, 0, 0), group="Ground")
    flow = Clay("Water")
    for k, (dx, color) in enumerate(((.3, "8FE3F0"), (-.12, "6FD8E8"), (-.55, "4CC3E6"))):
        a = [(x + dx, y) for x, y in left[3:]]; b = [(x - dx, y) for x, y in right[1:8]][::-1]
        flow.slab([*reversed(a), *[(x, y) for x, y in b]], .02, color, (0, 0, .012 * k), steps=1, r=.001, round_steps=1, fade=0)
    land.thing("Water", flow, (0, 0, WATER), material="Water")
    deep = Clay("Deep").box((0, 1.4, -2.6), (GAP - .02, .9, 3.2), "45BCE6", r=.02, n=1, fade=1.2)
    for x, z, size in ((-2.4, -1.42, .1), (-2.2, -1.3, .06), (1.9, -1.5, .08), (2.1, -1.36, .12), (.3, -1.46, .07)): deep.ball((x, .95, z), (size, .02, size), "A5EBEE", n=2, fade=0)
    land.put(deep, (0, 0, 0), group="Deep")
    pebbles = Clay("Pebbles")                                # in the soil
    for k, (x, z) in enumerate(((-6.0, -.7), (-5.2, -1.25), (-4.4, -.62), (-3.7, -1.1), (3.75, -.75), (4.6, -1.2), (5.3, -.66), (5.9, -1.5), (5.2, -2.1), (6.1, -2.6))):
        pebbles.ball((x, .58, z), (.26 + .06 * (k % 3), .2, .17 + .04 * (k % 2)), ("D9B08A", "9A6A4A", "C9A07C")[k % 3], n=3, rot=(0, k * 13 % 40 - 20, 0), fade=.3)
    land.put(pebbles, (0, 0, 0), group="Ground")
    scatter = lambda pieces, places: [land.put(pieces[i % len(pieces)], (x, y, 0), x * 77 + y * 31, s) for i, (x, y, s) in enumerate(places)]
    scatter((pine(), pine("leaf"), birch()), [(-7.4, 6.4, .9), (-5.2, 8.6, 1), (-9.4, 9, 1.1), (-3.6, 11.5, .9), (-6.6, 12.4, 1.2), (-11.6, 12.6, 1.3), (6.2, 6.6, .95), (8.2, 8.4, 1.1), (5.3, 10.4, .9), (10.6, 11, 1.2), (7.4, 13.2, 1.2), (-1, 14.6, 1), (12, 6.8, 1.1), (-12, 6.4, 1.1)])
    scatter((fern(), bush("pink"), fern(), bush(None)), [(-6.9, 4.2, .7), (-4.9, 5.4, .7), (4.6, 5.2, .7), (7.4, 4.4, .75), (-8.6, 5, .8), (9.4, 5.4, .8)])
    scatter((mushroom(), flower("white"), flower("yellow")), [(-5.9, 3.6, .7), (-4.3, 4.1, .7), (4.1, 3.9, .7), (5.9, 3.5, .7), (6.9, 3.1, .6), (-6.7, 2.9, .6)])
    for x, y, s in ((-2.9, 5.9, .8), (2.9, 4.9, .7), (2.1, 7.8, .8)): land.put(reeds(), (x, y, WATER), 0, s)
    for x, y, s in ((-1.6, 4.4, .7), (1.5, 6.4, .8), (.2, 9.6, .8)): land.put(rock(), (x, y, WATER - .1), 40 * x, s)
    for color, x, y, w, high in (("4DAA5C", -12, 27, 18, 6.4), ("5CB868", 0, 31, 22, 7.6), ("45A05C", 13, 27, 17, 5.8)): land.put(hill(color, w, high), (x, y, -3.3), 0, group="Far")
    for x, y, z, s in ((-5.4, 30, 3.2, .8), (1.8, 34, 3.5, 1)): land.put(cloud(), (x, y, z), 0, s, group="Far")
    # board for the tools
    m = Clay("Board")
    m.box((-.75, .34, -2.9), (10.8, .1, 2.0), "6FBFE8", r=.04, n=1, fade=.06)
    for z in (-1.78, -4.0): m.box((-.75, .26, z), (11.1, .34, .26), "D99A5B", r=.1, n=3, fade=.1)
    for x in (-6.2, 4.7): m.box((x, .26, -2.9), (.26, .34, 2.3), "D99A5B", r=.1, n=3, fade=.1)
    land.put(m, (0, 0, 0), group="Board")
    for name, at in dict(BridgeStart=(-h, Y, .04), BridgeEnd=(h, Y, .04), PetStart=(-h - .55, Y, 0), PetGoal=(h + 1.3, Y, 0), PetEnter=(-8.4, Y, 0), PetLeave=(8.4, Y, 0), FallenLeave=(2.6, 12, WATER), Floor=(0, Y, WATER),
                         Length=(0, .9, -1.52), Fish=(-1.4, .9, -1.5), Ruler=(0, 0, -3.05), Pencils=(-5.9, 0, -2.2)).items(): land.mark(name, at)
    land.mark("CameraStart", (0, -20.4 * math.cos(.14), -.32 + 20.4 * math.sin(.14)), (0, 1, -math.tan(.14)))
    return land


def parts():
    """Makes a plank that is one meter wide until the game scales it, a short piece of railing, and a pair of pillars. Clips animate their bone
    Part."""
    plank = Clay("Plank").box((0, 0, -.07), (.97, 1.5, .14), "D9A066", r=.045, n=3, fade=.15)
    for y in (-.55, .55): plank.ball((0, y, 0), (.14, .08, .03), "8A5A38", n=2, fade=0)
    rail = Clay("Rail")
    for y in (-.7, .7):
        for x in (-.29, .29): rail.tube([(x, y, -.1), (x, y, .46)], .05, "cocoa", sides=7, steps=1)
        rail.tube([(-.31, y, .38), (.31, y, .38)], .04, "E9C98F", sides=6, steps=1)
    pillar = Clay("Pillar")
    for y in (-.55, .55): pillar.tube([(0, y, -1.5), (0, y, -.12)], (.14, .12), "8A5A38", sides=9, steps=1)
    pillar.box((0, 0, -.2), (.26, 1.4, .14), "cocoa", r=.04, n=3)
    return {"bridge-plank": plank, "bridge-rail": rail, "bridge-pillar": pillar}


def pencil():
    """Pencil from the origin along +X. Its bone Tip sets the length: with x = -length in the game, the pencil is that long. White, so that games can
    tint it."""
    m = Clay("Pencil", dict(Root=("", (0, 0, 0)), Tip=("Root", (1, 0, 0))))
    hexagon = lambda x, r: np.column_stack([np.full(12, x), np.cos(np.arange(12) * math.pi / 6) * r, np.sin(np.arange(12) * math.pi / 6) * r])
    def tube(rings, color, bone, **kw): m.add(*loft([hexagon(*ring) for ring in rings]), color, bone=bone, fade=.14, **kw)
    tube([(.0, .12), (.015, .165), (.05, .185), (.16, .185)], "FF9FB4", "Root")
    tube([(.14, .19), (.155, .2), (.275, .2), (.29, .19)], "D5DCE8", "Root")
    tube([(.27, .19), (.5, .19), (.62, .19)], "@1", lambda p: {"Tip": 1.} if p[0] > .4 else {"Root": 1.})
    tube([(.6, .188), (.66, .17), (.9, .066)], "F6D7A4", "Tip")
    tube([(.88, .075), (.985, .018), (1, .004)], "@1", "Tip")
    return m


if __name__ == "__main__":
    fresh()
    chosen = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else ["stream-crossing", "parts", "pencil"]
    if "stream-crossing" in chosen: print("STAT", crossing().write(FOLDER + "stream-crossing.glb"))
    if "parts" in chosen:
        for name, m in parts().items():
            colors = m.shade(rays=28, reach=.5, depth=.5)[0]
            print("STAT", name, write_glb(FOLDER + name + ".glb", [dict(name=m.name), dict(name="Part", parent=m.name, mesh=(np.vstack(m.v), m.f, colors))]))
    if "pencil" in chosen: print("STAT", "pencil", pencil().build(rays=16, depth=.3).export(FOLDER + "bridge-pencil.glb"))
