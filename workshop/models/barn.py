"""Blender script that makes the pets' barn, the meadow behind it, and everything that pets are fed, washed and played with:
blender -b -P barn.py -- [pet-barn] [pet-meadow] [things]"""
import os, sys; sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from rooms import curtain, disc
from world import *

STRAW = ("FFDF8C", "F6C95F", "E9B04A")
STAR = [(math.cos(a) * (1, .46)[k % 2], math.sin(a) * (1, .46)[k % 2]) for k, a in enumerate(np.arange(10) * math.pi / 5 - math.pi / 2)]
FLAT = dict(steps=1, r=.01, round_steps=1, fade=0)
# The middle seat is one bale higher, so that whoever sits there can see over the pet on the stage.
SEATS = [((k - 2) * .68, .36 if k == 2 else 0) for k in range(5)]
NEST, LAMP, STAGE = (-2.6, .45, .42), 1.66, (0, -1.15, 0)


def straws(m, at, r, k, turn=0.):
    """Scatters loose straw over a round area."""
    for i in range(k):
        a = i * 2.4 + turn; d = np.array((math.cos(a), math.sin(a), 0)) * r * math.sqrt((i + .5) / k); b = a * 2.7 + turn
        way = np.array((math.cos(b), math.sin(b), .12 * (i % 3 - 1))) * (.05 + .02 * (i % 3))
        m.tube([at + d - way, at + d + way], .011, STRAW[i % 3], sides=3, steps=1, ends=(0, 0), fade=0)
    return m


def bale(m, at, size=(.66, .74, .36), turn=0):
    m.box(at, size, STRAW[1], r=.07, n=3, rot=(0, 0, turn), fade=.2)
    a = math.radians(turn)
    for s in (-.22, .22): m.box((at[0] + math.cos(a) * s, at[1] + math.sin(a) * s, at[2]), (.045, size[1] + .02, size[2] + .02), "E8685A", r=.012, n=1, rot=(0, 0, turn), fade=0)
    return m


def nest(m, at, r=.36):
    """Adds a ring of straw for an egg in the middle, at the same height."""
    on = lambda turn, up, out=0.: (r * .98 + (.085 + out) * math.cos(up), .045 + (.075 + out) * math.sin(up), turn)
    m.lathe([on(0, up)[:2] for up in np.radians((-50, 0, 40, 80, 120, 165))] + [(r * .5, .02), (0, .01)], STRAW[1], at, sides=26, steps=1, fade=.15)
    for k in range(64):
        way = [on(k * 4.743 + t * .9, math.radians(-30 + k * .57 % 1 * 175 + t * (k % 5 - 2) * 20), .004 + .012 * (k % 4 == 0) * t * t) for t in np.linspace(0, 1, 6)]
        m.tube([(at[0] + far * math.cos(turn), at[1] + far * math.sin(turn), at[2] + z) for far, z, turn in way], (.003, .009, .011, .011, .009, .003), STRAW[k * 2 % 3],
            sides=4, steps=1, ends=(0, 0), fade=0)
    return straws(m, np.array(at) + (0, 0, .02), r * 1.15, 22)


def plank(m, x, z, color):
    """Adds a board to the back wall, lit by the lamp above the nest."""
    across, up = np.linspace(-.292, .292, 3), np.linspace(z, 4.6, 11)
    v = [(x + a, 1.97, b) for b in up for a in across]
    light = lambda p: mix(color, "FFF6C4", .9 * max(0, 1 - math.hypot((p[0] - NEST[0]) / 1.5, (p[2] - 1.15) / 1.25)) ** .8)
    m.add(v, [[3 * r + c, 3 * r + c + 1, 3 * r + c + 4, 3 * r + c + 3] for r in range(10) for c in range(2)], light, fade=0)


def heap(m, at, wide, high=.2, k=16):
    """Adds a heap of straw on the floor, with loose stalks around it."""
    m.cloud([(0, 0, 0, .5), (.42, .05, 0, .33), (-.4, -.06, 0, .36), (.08, -.2, 0, .38)], STRAW[1], n=4, blend=.05, fade=.2)
    m.v[-1] = (m.v[-1] * (wide, wide * .8, high * 2)) + at
    return straws(m, np.array(at) + (0, 0, high * .5), wide * .5, k // 2).place(straws(Clay("Loose"), np.array(at) + (0, 0, .015), wide * .95, k))


def stand(m, at, r=.62):
    """Adds a small round stage, like the one of the wardrobe."""
    m.lathe([(r, 0), (r, .14), (r * .93, .165), (r * .8, .165)], "FF8F9E", at, sides=28, steps=1, fade=0)
    m.lathe([(r * .84, .15), (r * .84, .205), (r * .78, .22), (.02, .22)], "white", at, sides=28, steps=1, fade=0)
    m.slab([(x * r * .62, y * r * .62) for x, y in STAR], .008, "FFD25E", (at[0], at[1], .218), steps=1, r=.002, round_steps=1, fade=0)
    for a in np.arange(9) * math.pi / 8 - math.pi: m.ball((at[0] + math.cos(a) * r, at[1] + math.sin(a) * r, .075), (.085,) * 3, "FFF6D0", n=2, fade=0)


def pet_barn():
    """The barn: a couch of bales with a stage in front of it, a nest under a lamp, a half door to the meadow, and a corner for dressing behind a
    curtain."""
    room, m = Land(), Clay("Room")
    m.slab([(-7, -6), (11, -6), (11, 2), (-7, 2)], .1, "E9B67C", (0, 0, -.1), **FLAT)
    for k in range(-9, 16): m.box((k * .72, -2, .002), (.03, 8, .01), "D9A067", r=.004, n=1, fade=0)
    # the wall: planks with an opening for the door
    gap = (2.26, 3.24, 2.06)
    for x0, x1, z0 in ((-7, gap[0], 0), (gap[0], gap[1], gap[2]), (gap[1], 11, 0)): m.box(((x0 + x1) / 2, 2.05, (z0 + 4.6) / 2), (x1 - x0, .1, 4.6 - z0), "D99A5E", r=.005, n=1, fade=0)
    for k in range(-11, 18):
        x = k * .61; z0 = gap[2] if gap[0] - .3 < x < gap[1] + .3 else 0
        plank(m, x, z0, ("F2C58C", "EDBC80", "F5CD98")[k % 3])
    for x0, x1 in ((-7, gap[0]), (gap[1], 11)): m.box(((x0 + x1) / 2, 1.94, .06), (x1 - x0, .08, .14), "E2AC6E", r=.02, n=1, fade=0)
    for x in (-2.06, 2.04, 3.9): m.box((x, 1.9, 1.6), (.2, .18, 3.2), "D0644C", r=.03, n=1, fade=.1)
    m.box((2, 1.86, 2.8), (18, .24, .24), "D0644C", r=.04, n=1, fade=0)
    for x, s in ((-2.06, 1), (2.04, -1)): m.box((x + s * .36, 1.88, 2.42), (.13, .12, 1.0), "D0644C", r=.03, n=1, rot=(0, s * 45, 0), fade=0)
    # door frame; the lower half of the door is a separate object
    for x in (gap[0] - .03, gap[1] + .03): m.box((x, 1.94, 1.04), (.13, .22, 2.1), "white", r=.03, n=1, fade=0)
    m.box(((gap[0] + gap[1]) / 2, 1.94, gap[2] + .05), (gap[1] - gap[0] + .3, .22, .14), "white", r=.03, n=1, fade=0)
    # a window over the couch
    m.slab(disc(.5, 24), .1, "white", (0, 1.97, 2.08), rot=(90, 0, 0), steps=1, r=.04, round_steps=2, fade=0)
    m.slab(disc(.39, 24), .02, "A9E2F7", (0, 1.865, 2.08), rot=(90, 0, 0), **FLAT)
    m.slab([(-.36, -.14), (-.2, -.33), (.2, -.33), (.36, -.14), (.12, -.06), (-.1, -.12)], .02, "8CD252", (0, 1.85, 2.08), rot=(90, 0, 0), **FLAT)
    for size in ((.06, .05, .8), (.8, .05, .06)): m.box((0, 1.83, 2.08), size, "white", r=.02, n=1, fade=0)
    # the couch: a bale, a cushion and a back for each place
    for k, (x, lift) in enumerate(SEATS):
        for z in {0, lift}: bale(m, (x, .98, .18 + z))
        m.box((x, .95, .41 + lift), (.65, .74, .13), ("white", "FFE3B0")[k % 2], r=.06, n=3, fade=.15)
        m.box((x, 1.42, .72 + lift), (.67, .22, .66), ("4FC0B5", "6BCEC2")[k % 2], r=.1, n=3, rot=(-8, 0, 0), fade=.2)
    for s in (-1, 1):
        m.box((s * 1.82, 1.0, .33), (.24, .84, .66), "4FC0B5", r=.11, n=3, fade=.25)
    stand(m, STAGE, .58)
    m.slab([(math.cos(a) * (2.15 + .12 * math.sin(a * 7)), math.sin(a) * (.62 + .06 * math.sin(a * 9))) for a in np.arange(36) * math.pi / 18], .02, STRAW[0], (0, .62, 0), **FLAT)
    straws(m, np.array((0, .2, .025)), 2.3, 70)
    for at, wide, high in (((-1.98, 1.35, 0), .36, .16), ((2.35, .75, 0), .5, .2), ((-3.6, -.6, 0), .6, .2)): heap(m, at, wide, high)
    # sleeping basket
    m.lathe([(.36, 0), (.44, .1), (.46, .2), (.4, .22), (.34, .12)], "C98A50", (1.85, -.62, 0), sides=20, steps=1, fade=.2)
    for z in (.07, .155): m.lathe([(.4 + z * .3, z - .03), (.43 + z * .3, z), (.4 + z * .3, z + .03)], "E2AC6E", (1.85, -.62, 0), sides=20, steps=1, ends=False, fade=0)
    m.lathe([(.37, .12), (.33, .19), (.2, .18), (0, .16)], "C9B4F2", (1.85, -.62, 0), sides=20, steps=1, fade=0)
    # sunlight from the meadow
    m.slab([(gap[0] + .06, 1.97), (gap[0] - .8, .7), (gap[1] - .9, .7), (gap[1] - .06, 1.97)], .006, "FFDDA2", (0, 0, .004), steps=1, r=.001, round_steps=1, fade=0)
    # the nest's crate and the lamp over it
    x, y, z = NEST
    m.box((x, y, z / 2 - .01), (.96, .86, z - .04), "C98A50", r=.03, n=1, fade=.1)
    for h in (.1, .31): m.box((x, y, h), (1.02, .92, .15), "E2AC6E", r=.03, n=1, fade=0)
    nest(m, NEST)
    pots(m, (x + .74, y - .62, 0))
    m.tube([(x, y, 3.3), (x, y, LAMP + .28)], .016, "ink", sides=4, steps=1, fade=0)
    m.lathe([(.34, LAMP), (.31, LAMP + .08), (.14, LAMP + .2), (.07, LAMP + .3), (0, LAMP + .31)], "E8554A", (x, y, 0), sides=16, steps=1, fade=0)
    # bales and what hangs on the wall
    for at, turn in (((-4.0, 1.5, .22), 8), ((-3.75, 1.55, .64), -4)): bale(m, at, (.9, .6, .42), turn)
    m.box((-1.35, 1.86, 1.72), (.9, .26, .06), "C98A50", r=.02, n=1); m.box((1.35, 1.86, 1.72), (.9, .26, .06), "C98A50", r=.02, n=1)
    for k in range(13):
        x = (k - 6) * .42; z = 2.56 + .012 * (k - 6) ** 2
        if abs(x) > .6: m.slab([(-.12, .1), (0, -.15), (.12, .1)], .02, ("red", "yellow", "teal", "purple", "orange")[k % 5], (x, 1.76, z), rot=(90, 0, 0), **FLAT)
    room.put(m, (0, 0, 0), group="Room")
    for s, what in ((-1.6, bowl()), (-1.15, soap()), (1.15, ball()), (1.6, brush())): room.put(what, (s, 1.84, 1.75), 15, 1.15, group="Room")

    bulb = Clay("Bulb").lathe([(0, LAMP - .07), (.08, LAMP - .05), (.1, LAMP + .01), (.06, LAMP + .1)], "FFF0B0", NEST[:2] + (0,), sides=12, steps=1, fade=0)
    room.thing("Bulb", bulb, (0, 0, 0), material="Self-Illumin/Diffuse")
    leaf = Clay("HalfDoor")
    for k in range(4): leaf.box((.13 + k * .25, 0, .47), (.24, .07, .94), ("E8685A", "DF5C4F")[k % 2], r=.02, n=1, fade=.1)
    for z in (.12, .82): leaf.box((.5, -.05, z), (.98, .05, .12), "white", r=.02, n=1, fade=0)
    leaf.box((.5, -.05, .47), (.1, .05, .98), "white", r=.02, n=1, rot=(0, 53, 0), fade=0)
    room.thing("HalfDoor", leaf, (gap[0] + .02, 1.98, .02))

    # the corner behind the curtain
    c = Clay("Corner")
    c.slab(disc(.86, 30), .1, "yellow", (6.1, 1.86, 1.15), rot=(90, 0, 0), steps=1, r=.05, round_steps=2, fade=.1)
    c.slab(disc(.74, 30), .1, "E4F8FF", (6.1, 1.8, 1.15), rot=(90, 0, 0), steps=1, r=.02, round_steps=1, fade=.25)
    stand(c, (6.1, .3, 0), .8)
    for s in (-1, 1):
        hang = Clay("Curtain"); curtain(hang, 0, "FF8F9E"); c.place(hang, (6.1 + s * 1.75, .2, 0))
    room.put(c, (0, 0, 0), group="Corner")
    hang = Clay("Curtain"); curtain(hang, 0, "FF8F9E", .9)
    room.thing("Curtain", hang, (3.28, -1.25, 0))

    # view through the door
    out = Clay("Outside")
    out.slab([(-1, 2.1), (12, 2.1), (12, 12), (-1, 12)], .1, "8CD252", (0, 0, -.1), **FLAT)
    room.put(out, (0, 0, 0), group="Outside")
    for p, at, s in ((hill("77CF62", 9, 2.6), (6, 14, -.1), 1), (pine(), (4.9, 8.4, 0), 1), (pine("leaf"), (6.4, 9.4, 0), 1.2), (bush("pink"), (3.5, 5.4, 0), .9)): room.put(p, at, 20, s, group="Outside")
    for k in range(4): room.put(fence(), (2.4 + k * 1.5, 6.4, 0), group="Outside")

    room.mark("Couch", (0, 0, 0))
    for k, (x, lift) in enumerate(SEATS): room.mark("S%02d" % (k + 1), (x, .86, .47 + lift), parent="Couch")
    for name, at in (("Pedestal", (*STAGE[:2], .225)), ("Nest", NEST), ("Dress", (6.1, .3, .225)), ("Exit", (2.75, 1.2, 0)), ("Bed", (1.85, -.62, .17))): room.mark(name, at)
    for name, at, face in (("CameraBarn", (0, -5.85, 1.95), (0, 1, -.165)), ("CameraNest", (-2.35, -1.9, 1.2), (0, 1, -.21)), ("CameraDress", (6.6, -3.2, .95), (0, 1, -.08))): room.mark(name, at, face)
    return room


def tub():
    """Wooden tub filled with water. Pets stand on its bottom."""
    m = Clay("Tub")
    m.lathe([(.5, 0), (.56, .18), (.6, .36), (.54, .37), (.52, .28)], "E2AC6E", sides=20, steps=1, fade=.2)
    for z, r in ((.08, .53), (.27, .58)): m.lathe([(r, z - .035), (r + .022, z), (r + .008, z + .035)], "7FA6CF", sides=20, steps=1, ends=False, fade=0)
    m.lathe([(.53, .29), (.5, .3), (0, .3)], "8FE3F0", sides=20, steps=1, fade=0)
    return m


def pet_meadow():
    """Meadow behind the barn: a pond on the right, a tub under a shower on the left, food in the shade, and space in the middle to throw a ball."""
    land = Land()
    coast = shore([(13, -5), (14, 3), (11, 11), (0, 13), (-11, 11), (-14, 3), (-13, -5), (-6, -7.5), (0, -8), (6, -7.5)])
    land.put(ground(*coast, edge="8CD252"), (0, 0, 0), group="Ground")
    land.put(Clay("Lawn").add([(x, y + 1, .003) for x, y in disc(.9, 12)], [list(range(12))], "8CD252", fade=0), (0, 0, 0), group="Ground")
    land.put(ribbon([(-4.2, 2.4), (-3.6, .9), (-2.2, -.1), (-.4, -.9), (.4, -2.6), (.2, -5)], .95), (0, 0, 0), group="Ground")
    pond = lambda k, z, color: Clay("Pond").slab([(math.cos(a) * k * (2.3 + .18 * math.sin(a * 3)), math.sin(a) * k * (1.45 + .1 * math.sin(a * 2 + 1))) for a in np.arange(32) * math.pi / 16], .02, color, (0, 0, z), **FLAT)
    land.put(pond(1.12, .005, "F0D698"), (2.5, 3.4, 0), group="Ground")
    land.thing("Water", pond(1, .02, "C9F4F6").place(pond(.93, .035, "7ADCEB")).place(pond(.7, .05, "55C6E8")), (2.5, 3.4, 0), material="Water")
    for x, y, s in ((4.8, 4.5, .8), (4.4, 4.9, .7), (.2, 4.4, .7)): land.put(reeds(), (x, y, 0), x * 40, s)
    for x, y, turn, s in ((5.1, 2.8, 40, .75), (.3, 2.5, 150, .6), (4.4, 2.0, 80, .5)): land.put(rock(), (x, y, 0), turn, s)

    land.put(barn(), (-4.6, 4.4, 0), 10).put(tub(), (-3.1, -.3, 0))
    land.put(Clay("Pole").tube([(0, 0, 0), (0, 0, 1.72), (0, -.1, 1.86), (0, -.36, 1.9)], .045, "7FA6CF", sides=7, steps=2), (-3.1, .5, 0))
    land.put(stump(), (-4.25, -.75, 0), 0, .8).put(soap(), (-4.33, -.7, .37), 20, 1.2)
    x, y = 4.3, -.2                                                            # food corner
    land.put(parasol("orange"), (x, y + .2, 0), 10, .92).put(towel("red"), (x - .15, y - .45, 0), 90, .95).put(crate(), (x + .75, y, 0), 12, .8)
    land.put(bowl(), (x - .5, y - .5, .04), 0, 1.25).put(bottle(), (x + .65, y - .1, .7), 0, 1.2).put(treat(), (x + .88, y - .08, .56), 30, 1.4)
    land.thing("Ball", ball(), (.9, -2.1, 0), 0, 1.3)

    for k in range(9): land.put(rail_fence(), (-8.6 + k * 2.02, 6.6 + .25 * math.sin(k), 0), 4 * math.cos(k))
    scatter(land, (tree("leaf", "red"), tree("green", "orange")), [(-8.6, 3.4, .95), (8.4, 4.4, 1), (0.4, 8.8, 1.1), (6.2, 8.2, .9)])
    scatter(land, (pine(), birch()), [(-9.8, 8.4, 1.2), (3.2, 9.6, 1.1), (-2.2, 9.6, 1.2), (9.8, 8.2, 1.2)])
    scatter(land, (bush("pink"), bush("yellow"), bush(None)), [(-7.0, 1.6, .9), (7.4, 1.6, .9), (-.9, 6.0, .9), (7.0, 5.6, .8), (-6.4, -2.6, .8)])
    for i, (x, y) in enumerate(((-1.6, 1.6), (-1.1, 1.9), (1.6, .7), (5.9, -2.0), (6.4, -1.6), (-5.6, -1.8), (-4.6, -2.6), (4.7, -2.6), (5.3, -3.0), (-6.1, .2))): land.put(flower(("pink", "white", "purple", "yellow")[i % 4]), (x, y, 0), 0, .95)
    scatter(land, (grass(),), [(-2.3, 2.7, 1), (1.6, 1.4, 1), (6.8, -2.6, 1.1), (-4.9, -3.2, 1.1), (1.3, 5.2, 1)])
    for color, x, y, w, h in (("5FC767", -11, 19, 16, 5.4), ("77CF62", 2, 22, 18, 6.4), ("4DB86B", 13, 19, 14, 4.6)): land.put(hill(color, w, h), (x, y, -.4), 0, group="Far")
    clouds(land, ((-7, 16, 8.2, 1.5), (5, 18, 9.4, 1.9)))

    for name, at in (("Throw", (-1.0, -2.3, 0)), ("Catch", (1.5, -.6, 0)), ("Tub", (-3.1, -.3, .12)), ("Shower", (-3.1, -.16, 1.66)), ("Bowl", (3.8, -.7, .04)), ("Eat", (3.35, -.45, .04)), ("Pond", (2.5, 3.4, -.2)),
        ("Exit", turned((0, -2.4), (-4.6, 4.4, 0), 10)), ("Window", turned((0, -1.5, .74), (-4.6, 4.4, 0), 10))): land.mark(name, at)
    for name, at, face in (("CameraStart", (0, -9.4, 2.7), (0, 1, -.13)), ("CameraTub", (-2.9, -3.7, 1.35), (0, 1, -.2)), ("CameraFood", (3.7, -4.2, 1.3), (0, 1, -.2)), ("CameraPond", (2.5, -1.5, 1.8), (0, 1, -.32)),
        ("CameraBall", (.3, -6.6, 1.8), (0, 1, -.14))): land.mark(name, at, face)
    return land


def paintbrush():
    """Brush for painting eggs. Its bristles are a separate white object that the game can tint; the origin is at the tip."""
    stem = Clay("Stem").lathe([(.023, .07), (.022, .11)], "DCE8F4", sides=8, steps=1, fade=0).lathe([(.02, .105), (.024, .16), (.012, .33), (0, .345)], "F0645C", sides=8, steps=1, fade=0)
    hair = Clay("Hair").lathe([(.004, 0), (.026, .04), (.022, .075)], "FFFFFF", sides=8, steps=1, fade=0)
    return Land().thing("Stem", stem, (0, 0, 0)).thing("Hair", hair, (0, 0, 0))


# ---- items for the care of pets, to scale with a pet of 70 cm
@piece(260)
def bowl():
    m = Clay("Bowl")
    m.lathe([(.2, 0), (.21, .02), (.17, .12), (.145, .12), (.13, .07)], "4FA5F0", sides=16, steps=1, fade=.15)
    m.cloud([(0, 0, .07, .1), (.05, .03, .09, .06), (-.05, .02, .09, .06), (0, -.05, .09, .06)], "FF9238", n=4, blend=.01, fade=.1)
    m.slab([(x * .035, y * .035) for x, y in STAR], .012, "white", (0, -.196, .068), rot=(68, 0, 0), **FLAT)
    return m


@piece(260)
def bottle():
    """Feeding bottle. The origin is where it is held, and the teat points up."""
    m = Clay("Bottle")
    m.lathe([(.055, -.12), (.065, -.1), (.065, .05), (.045, .09)], "F4FBFF", sides=12, steps=1, fade=.05)
    m.lathe([(.067, -.09), (.068, -.02)], "FFE9C4", sides=12, steps=1, fade=0)
    m.lathe([(.054, .08), (.056, .115), (.03, .12)], "FF8DB0", sides=12, steps=1, fade=0)
    m.lathe([(.028, .115), (.02, .14), (.022, .165), (0, .18)], "FFC98A", sides=8, steps=1, fade=0)
    return m


@piece(260)
def cup():
    """Milkshake with a straw. The origin is where it is held."""
    m = Clay("Cup")
    m.lathe([(.05, -.1), (.07, .06), (.074, .065), (.064, .06)], "FF8DB0", sides=14, steps=1, fade=.15)
    m.lathe([(.064, .055), (.05, .09), (.02, .11), (0, .112)], "white", sides=12, steps=1, fade=0)
    m.tube([(.02, 0, .07), (.035, 0, .17), (.075, 0, .2)], .011, "red", sides=5, steps=1, ends=(0, 0), fade=0)
    return m


@piece(420)
def rope():
    """Tug toy along the X axis."""
    m = Clay("Rope")
    t = np.linspace(-.24, .24, 17)
    for s, color in ((0, "FFF0CF"), (math.pi, "4FA5F0")): m.tube([(x, math.cos(x * 26 + s) * .018, .03 + math.sin(x * 26 + s) * .018) for x in t], .026, color, sides=5, steps=1, fade=.1)
    for s in (1, -1):
        m.ball((s * .26, 0, .035), (.1, .1, .09), "FF6B5E", n=3)
        for k in range(4): m.tube([(s * .29, 0, .035), (s * .38, (k - 1.5) * .035, .02)], (.016, .01), "FFF0CF", sides=4, steps=1, fade=0)
    return m


@piece(420)
def tug():
    """Long rope for tug of war, along the X axis: from the pet's mouth to a knob for the child."""
    m = Clay("Tug")
    t = np.linspace(0, 1, 33)
    for s, color in ((0, "FFF0CF"), (math.pi, "4FA5F0")): m.tube([(x, math.cos(x * 22 + s) * .011, math.sin(x * 22 + s) * .011) for x in t], .016, color, sides=5, steps=1, fade=.1)
    m.ball((1.02, 0, 0), (.09, .09, .09), "FF6B5E", n=3)
    m.ball((0, 0, 0), (.05, .06, .06), "FF6B5E", n=2)
    return m


@piece(420)
def polisher():
    """Fluffy disc on a handle, which spins around the Z axis."""
    m = Clay("Polisher")
    for k in range(11):
        a = k * math.tau / 11; m.ball((math.cos(a) * .08, -.02, math.sin(a) * .08), (.075, .06, .075), ("FFFFFF", "FFE3EC")[k % 2], n=2, fade=.1)
    m.ball((0, -.03, 0), (.13, .07, .13), "FFFFFF", n=3, fade=.1)
    m.tube([(0, .01, 0), (0, .1, 0)], (.05, .035), "FF6B5E", sides=8, steps=1, fade=.1)
    m.ball((0, .12, 0), (.075, .06, .075), "yellow", n=3, fade=0)
    return m


@piece(260)
def soap(color="FF9DBB"):
    m = Clay("Soap")
    m.box((0, 0, .045), (.19, .13, .08), color, r=.035, n=5, fade=.2)
    m.slab([(x * .042, y * .042) for x, y in STAR], .008, "FFD9E4", (0, 0, .082), **FLAT)
    for x, y, z, r in ((-.07, -.05, .085, .05), (-.03, -.065, .08, .035), (.08, .03, .085, .045)): m.ball((x, y, z), (r, r, r), "F2FBFF", n=2, fade=0)
    return m


@piece(200)
def sponge():
    m = Clay("Sponge")
    m.box((0, 0, .055), (.24, .16, .1), "FFD34D", r=.035, n=5, fade=.2)
    for x, y in ((-.07, .03), (.02, -.04), (.07, .035), (-.02, .05), (-.08, -.045)): m.slab(disc(.014 + .006 * (x > 0), 7), .004, "E8A82E", (x, y, .104), **FLAT)
    return m


@piece(260)
def shower():
    """Shower head, facing down. The water starts at the node's position."""
    m = Clay("Shower")
    m.lathe([(.1, 0), (.11, .02), (.06, .06), (.03, .08)], "DCE8F4", sides=14, steps=1, fade=0)
    m.lathe([(.09, -.004), (.095, .004)], "8FB4D6", sides=14, steps=1, fade=0)
    m.tube([(0, 0, .06), (0, .02, .13), (0, .1, .19), (0, .26, .2)], .024, "4FA5F0", sides=7, steps=2, fade=0)
    return m


@piece(260)
def brush():
    """Brush with its bristles facing down."""
    m = Clay("Brush")
    m.box((0, 0, .07), (.2, .1, .04), "C98A50", r=.02, n=3, fade=.1)
    m.tube([(.08, 0, .075), (.18, 0, .08), (.27, 0, .09)], (.026, .02, .03), "C98A50", sides=7, steps=1, fade=.1)
    for x in range(5):
        for y in range(3): m.tube([((x - 2) * .036, (y - 1) * .03, .055), ((x - 2) * .038, (y - 1) * .032, 0)], .013, "FFF6E2", sides=4, steps=1, ends=(0, 1), fade=.2)
    return m


@piece(200)
def treat():
    """Biscuit in the shape of a paw."""
    m = Clay("Treat")
    m.slab(disc(.055, 12, .85), .035, "E2A45C", (0, -.012, 0), steps=1, r=.014, round_steps=2, fade=.2)
    for x, y in ((-.052, .035), (-.02, .062), (.02, .062), (.052, .035)): m.slab(disc(.02, 8), .032, "EFB96F", (x, y, 0), steps=1, r=.01, round_steps=2, fade=.2)
    return m


@piece(160)
def ball():
    m = Clay("Ball")
    v, f = cube_sphere(4); v = v * .09 + (0, 0, .09)
    for k, c in enumerate(("red", "white", "blue", "white", "yellow", "white")):
        part = [g for g in f if int((math.atan2(*(v[g].mean(0)[:2])) + math.pi) / (math.pi / 3)) % 6 == k]
        m._put(v, part, np.tile(linear(c), (len(v), 1)), [{}] * len(v))
    return m


@piece(480)
def foam():
    """A heap of bubbles."""
    m = Clay("Foam")
    for x, y, z, r in ((0, 0, .04, .14), (.08, .02, .025, .1), (-.08, .01, .025, .11), (.03, -.075, .025, .1), (-.05, -.06, .03, .08), (0, .07, .03, .11), (.035, 0, .09, .09), (-.035, .015, .1, .075), (.115, -.03, .015, .06), (-.115, -.03, .015, .055)):
        m.ball((x, y, z), (r, r, r), ("FFFFFF", "F0FAFF")[x > .02], n=3, fade=.1)
    return m


@piece(420)
def glasses():
    """Sunglasses without lenses, so that the pet's eyes remain visible. The origin is between the rims; made for the head of a pet of medium age."""
    m = Clay("Glasses")
    for s in (1, -1):
        m.tube([(s * .1 + math.cos(a) * .074, 0, math.sin(a) * .074) for a in np.linspace(0, 2 * math.pi, 19)], .0125, "red", sides=6, steps=1, fade=.1)
        m.tube([(s * .172, 0, .02), (s * .186, .02, .02), (s * .19, .16, .01)], (.011, .01, .009), "red", sides=6, steps=2, fade=0)
    m.tube([(-.03, 0, .014), (0, -.006, .026), (.03, 0, .014)], .01, "red", sides=6, steps=2, fade=0)
    return m


def pots(m, at):
    """Adds pots of paint on a stool."""
    m.lathe([(.17, 0), (.2, .3), (.23, .31), (.23, .345), (0, .345)], "E2AC6E", at, sides=16, steps=1, fade=.2)
    for k, color in enumerate(("F0504A", "FFC933", "5CBF4E", "3C86F0", "FF8DB0")):
        a = k * math.tau / 5 + .3; x, y, z = at[0] + math.cos(a) * .125, at[1] + math.sin(a) * .125, at[2] + .345
        m.lathe([(.055, 0), (.055, .085), (.046, .085), (.044, .07)], "white", (x, y, z), sides=10, steps=1, fade=.1); m.lathe([(.046, .072), (0, .074)], color, (x, y, z), sides=10, steps=1, fade=0)


THINGS = dict(bowl=bowl, bottle=bottle, cup=cup, rope=rope, soap=soap, sponge=sponge, shower=shower, brush=brush, treat=treat, ball=ball, foam=foam, tug=tug, polisher=polisher, glasses=glasses)
PLACES = {"pet-barn": pet_barn, "pet-meadow": pet_meadow, "care-paintbrush": paintbrush}

if __name__ == "__main__":
    folder = os.path.join(CONTENT, "models", "barn"); os.makedirs(folder, exist_ok=True)
    fresh()
    for name in sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else ["things", *PLACES]:
        t = time.time()
        sizes = {n: write_piece(os.path.join(folder, "care-%s.glb" % n), make()) for n, make in THINGS.items()} if name == "things" else PLACES[name]().write(os.path.join(folder, name + ".glb"))
        print("STAT", name, sum(sizes.values()), sizes, "%.1fs" % (time.time() - t))
