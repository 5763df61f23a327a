"""Picture words for early reading: simple things in the house and outdoors."""
from wordkit import *
from words_outside import hull


def ring(n, r, ry=None, wave=0., turns=5):
    """Returns a round outline, optionally wavy."""
    a = np.arange(n) * 2 * math.pi / n
    k = 1 + wave * np.sin(a * turns)
    return np.column_stack([np.cos(a) * r * k, np.sin(a) * (ry or r) * k])


@word(-18, 30)
def mat(m):
    back = Clay("door")
    back.box((0, .06, .56), (.8, .1, 1.14), "F2E3C9", r=.03, n=5, fade=0); back.box((0, .0, .55), (.64, .1, 1.05), "BFDDF0", r=.03, n=5, fade=0)
    back.ball((.24, -.08, .52), (.085, .085, .085), "FFE38A", n=5, fade=0)
    m.place(back, (0, .46, 0), 0, .66)                           # it lies before a door
    m.slab(corners([(-.66, -.46), (.66, -.46), (.66, .34), (-.66, .34)], .08), .05, "8A5638", steps=1, r=.02, fade=0)
    m.slab(corners([(-.56, -.37), (.56, -.37), (.56, .25), (-.56, .25)], .08), .02, "red", (0, 0, .045), steps=1, r=.008, fade=0)
    m.slab(corners([(-.49, -.31), (.49, -.31), (.49, .19), (-.49, .19)], .08), .02, "C98A4B", (0, 0, .055), steps=1, r=.008, fade=0)


@word(-14, 14)
def can(m):
    m.lathe([(.3, 0), (.33, .02), (.33, .06), (.31, .08), (.31, .8), (.33, .82), (.33, .86), (.3, .88), (.28, .86), (0, .86)], "D5DDEC", sides=28, steps=1, fade=.1)
    m.lathe([(.316, .14), (.322, .16), (.322, .72), (.316, .74)], "red", sides=28, steps=1, fade=.1)
    m.ball((0, -.31, .45), (.3, .05, .28), "FF7A54", n=6, fade=0)
    for s in (1, -1): leaf(m, (s * .06, -.335, .61), (.14, .03, .07), rot=(0, s * 24, 0))
    m.lathe([(.1, 0), (.1, .02), (.07, .02), (.07, 0)], "A9B4C8", (0, -.06, .87), sides=16, steps=1, fade=0)


@word(-14, 26)
def lid(m):
    m.lathe([(.52, 0), (.55, .02), (.54, .07), (.44, .17), (.24, .26), (0, .29)], "blue", sides=30, steps=2, fade=.2)
    m.lathe([(.53, .03), (.565, .05), (.53, .085)], "white", sides=30, steps=1, fade=0)
    m.lathe([(.05, .27), (.05, .34), (.12, .4), (.1, .47), (0, .48)], "yellow", sides=16, steps=2, fade=0)


@word(-16, 12)
def bin_(m):
    m.lathe([(.3, 0), (.32, .02), (.4, .74), (.38, .76)], "green", sides=26, steps=1, fade=.25)
    for z in (.2, .38, .56): m.lathe([(.325 + z * .1, z), (.345 + z * .1, z + .02), (.33 + z * .1, z + .04)], "2E8E3C", sides=26, steps=1, fade=0)
    m.lathe([(.43, .74), (.45, .77), (.42, .84), (.2, .93), (0, .95)], "5CC46A", sides=26, steps=2, fade=0)
    m.tube([(-.1, 0, .94), (-.08, 0, 1.03), (.08, 0, 1.03), (.1, 0, .94)], .028, "ink", sides=8, steps=2, fade=0)


@word(-12, 34)
def mud(m):
    m.slab(ring(28, .66, .48, .1), .07, "7A4E30", steps=2, r=.03, fade=.1)
    m.slab(ring(24, .52, .36, .08, 4), .03, "96653F", (.02, 0, .06), steps=2, r=.012, fade=0)
    for x, y, r in ((-.64, -.34, .1), (.68, -.28, .07), (.5, .46, .08), (-.56, .44, .06)): m.ball((x, y, .04), (r * 2, r * 1.7, r), "7A4E30", n=5, fade=.1)
    for s, y in ((1, .08), (-1, -.06)):                          # somebody's boots went through it
        turn = Euler((0, 0, math.radians(-9 * s))).to_quaternion()
        for dy, outline in ((.08, disc(16, .085, .13)), (-.12, disc(12, .07, .06))): m.slab(outline, .008, "4F301C", Vector((s * .14 + .02, y, .088)) + turn @ Vector((0, dy, 0)), rot=turn, r=.004, steps=1, fade=0)


@word(-10, 6)
def flag(m):
    m.tube([(-.4, 0, 0), (-.4, 0, 1.3)], .032, "wood", sides=9, steps=1, fade=.1)
    m.ball((-.4, 0, 1.33), (.12, .12, .12), "yellow", n=5, fade=0)
    n = 19                                                       # points along a stripe, seven across it
    for k, c in enumerate(("purple", "yellow", "purple")):
        v = [(-.38 + x * .9, .05 * math.sin(x * 6.5) + d, .72 + (k + z) * .187 + .03 * x + .03 * math.sin(x * 6.5)) for d in (-.012, .012) for z in np.linspace(0, 1, 7) for x in np.linspace(0, 1, n)]
        f = [[r * n + i, r * n + i + 1, (r + 1) * n + i + 1, (r + 1) * n + i] for r in range(6) for i in range(n - 1)]
        m.add(v, f + [[7 * n + i for i in face[::-1]] for face in f], c, fade=0)


@word(-8, 14)
def hill(m):
    m.lathe([(.86, 0), (.8, .05), (.6, .26), (.34, .48), (.14, .57), (0, .58)], "green", sides=30, steps=3, fade=.35, oval=.7)
    m.ball((.56, .1, .08), (.62, .4, .46), "5CC46A", n=8, fade=.3)
    m.tube([(.02, -.56, .06), (.16, -.4, .26), (-.06, -.26, .42), (.02, -.1, .57)], (.07, .055, .045, .03), "F2CF95", sides=8, steps=3, fade=0)
    m.tube([(-.14, 0, .54), (-.14, 0, .74)], .03, "wood", sides=7, steps=1); m.ball((-.14, 0, .86), (.26, .26, .3), "2E8E3C", n=6, fade=.3)
    for x, z in ((-.46, .2), (.38, .2), (-.3, .32)): m.ball((x, -.4, z), (.06, .06, .06), "yellow", n=4, fade=0)


@word(-12, 34)
def pond(m):
    m.slab(ring(30, .72, .52, .06), .08, "green", steps=2, r=.03, fade=.1)
    m.slab(ring(30, .58, .4, .06), .04, "4FB6E8", (0, 0, .06), steps=2, r=.012, fade=0)
    for x, y, r in ((-.2, .06, .13), (.2, -.12, .1)): m.lathe([(r, 0), (r, .015), (0, .02)], "2E8E3C", (x, y, .1), sides=16, steps=1, fade=0)
    m.lathe([(.0, 0), (.05, .03), (.07, .08), (0, .05)], "pink", (-.2, .06, .12), sides=8, steps=1, fade=0)
    for x, h in ((.44, .5), (.52, .4), (.38, .36)):
        m.tube([(x, .34, .06), (x + .02, .35, h)], .014, "2E8E3C", sides=6, steps=1); m.ball((x + .02, .35, h), (.06, .06, .18), "8A5A3B", n=5, fade=0)
    for x, y in ((-.62, -.24), (-.54, -.34), (.3, -.46)): m.ball((x, y, .1), (.17, .14, .12), "stone", n=5, fade=.2)


@word(-14, 10)
def gate(m):
    for x in (-.6, .6):
        m.box((x, 0, .46), (.14, .14, .92), "wood", r=.04, n=5, fade=.2); m.ball((x, 0, .95), (.17, .17, .12), "red", n=5, fade=0)
    for x in np.linspace(-.42, .42, 6): m.box((x, 0, .44), (.1, .05, .66), "white", r=.024, n=5, fade=.1)
    for z in (.24, .64): m.box((0, -.04, z), (1.06, .05, .1), "white", r=.022, n=5, fade=0)
    m.tube([(-.46, -.06, .24), (.46, -.06, .64)], .04, "white", sides=7, steps=1, fade=0)
    m.ball((.43, -.09, .5), (.09, .08, .09), "yellow", n=5, fade=0)


@word(-14, 12)
def cone(m):
    m.box((0, 0, .04), (.78, .78, .08), "orange", r=.035, n=5, fade=0)
    m.lathe([(.31, .07), (.3, .1), (.065, .96), (0, .98)], "orange", sides=26, steps=1, fade=.15)
    for low, high in ((.3, .46), (.62, .75)):
        wide, thin = (.3 - (z - .1) * .2733 for z in (low, high))
        m.lathe([(wide + .004, low), (wide + .012, low + .01), (thin + .012, high - .01), (thin + .004, high)], "white", sides=26, steps=1, fade=0)


@word(-30, 24)
def cube(m):
    m.box((0, 0, .4), (.8, .8, .8), "blue", r=.06, n=6, fade=.15)
    for at, size in (((0, -.4, .4), (.52, .03, .52)), ((.4, 0, .4), (.03, .52, .52)), ((0, 0, .8), (.52, .52, .03))): m.box(at, size, "7FB4F5", r=.012, n=4, fade=0)


@word(-12, 10)
def sack(m):
    m.lathe([(0, 0), (.3, .01), (.42, .1), (.44, .34), (.36, .6), (.17, .74)], "D9B27C", sides=22, steps=3, fade=.3)
    m.lathe([(.15, .74), (.2, .8), (.3, .92), (.26, .93), (.1, .84), (0, .82)], "E8C795", sides=14, steps=2, fade=.1)
    m.lathe([(.17, .7), (.2, .735), (.17, .77)], "red", sides=18, steps=1, fade=0)
    m.ball((.18, -.14, .72), (.12, .08, .1), "red", n=5, fade=0)
    m.box((0, -.42, .34), (.24, .05, .2), "F7E3BF", r=.02, n=5, rot=(-6, 0, 8), fade=0)


@word(-16, 14)
def well(m):
    for k in range(3):
        for j in range(12):
            a = (j + k % 2 / 2) * math.pi / 6
            m.box((math.cos(a) * .4, math.sin(a) * .4, .09 + k * .165), (.2, .13, .15), ("stone", "A9B4C8", "8994AC")[(j + k) % 3], r=.04, n=4, rot=(0, 0, math.degrees(a) + 90), fade=.1)
    m.lathe([(.36, .3), (0, .31)], "4FB6E8", sides=20, steps=1, fade=0)
    for x in (-.42, .42): m.box((x, 0, .72), (.08, .08, .72), "wood", r=.025, n=5, fade=.1)
    for s in (1, -1): m.box((0, s * .2, 1.16), (1.12, .5, .06), "red", r=.025, n=5, rot=(-38 * s, 0, 0), fade=.1)
    m.tube([(-.42, 0, .9), (.42, 0, .9)], .035, "cocoa", sides=8, steps=1, fade=0)
    m.tube([(.04, 0, .9), (.04, 0, .66)], .014, "F2E3C9", sides=6, steps=1)
    m.lathe([(.09, .46), (.12, .64), (.1, .64), (0, .5)], "yellow", (.04, 0, 0), sides=14, steps=1, fade=0)


@word(-10, 20)
def belt(m):
    for low, high, r, c in ((0, .2, .52, "8A5A3B"), (.025, .04, .535, "F2CF95"), (.16, .175, .535, "F2CF95")):
        m.lathe([(r - .02, low), (r + .012, low + .006), (r + .012, high - .006), (r - .02, high)], c, sides=36, steps=1, oval=.72, ends=False, fade=0)
    m.lathe([(.5, .01), (.49, .1), (.5, .19)][::-1], "6B4229", sides=36, steps=1, oval=.7, ends=False, fade=0)
    m.box((0, -.4, .1), (.3, .05, .28), "yellow", r=.04, n=6, fade=0)
    m.box((0, -.42, .1), (.18, .04, .16), "6B4229", r=.02, n=5, fade=0)
    m.box((.05, -.445, .1), (.16, .03, .035), "yellow", r=.012, n=4, fade=0)


@word(-10, 40)
def road(m):
    m.slab(corners([(-.5, -.7), (.5, -.7), (.5, .7), (-.5, .7)], .06), .07, "green", steps=1, r=.03, fade=.1)
    m.slab(corners([(-.28, -.69), (.28, -.69), (.28, .69), (-.28, .69)], .02), .03, "5B6478", (0, 0, .06), steps=1, r=.01, fade=0)
    for y in (-.5, -.17, .17, .5): m.box((0, y, .095), (.06, .19, .02), "white", r=.008, n=3, fade=0)
    for x, y in ((-.4, .4), (.4, .1), (-.4, -.3)): m.tube([(x, y, .06), (x, y, .16)], .024, "wood", sides=6, steps=1); m.ball((x, y, .26), (.18, .18, .26), "2E8E3C", n=6, fade=.3)


def lean(m, degrees, z=.5):
    """Tilts everything made so far to one side."""
    turn = np.array(Euler((0, math.radians(degrees), 0)).to_matrix())
    m.v = [(p - (0, 0, z)) @ turn.T + (0, 0, z) for p in m.v]


@word(-14, 14)
def seed(m):
    o = spline([(0, -.4), (.19, -.34), (.28, -.12), (.22, .18), (.07, .46), (0, .52), (-.07, .46), (-.22, .18), (-.28, -.12), (-.19, -.34)], 2, closed=True)
    puff(m, o, .3, "4A3A44", (0, 0, .5), n=7, fade=.15)
    for x, w in ((-.17, .022), (-.06, .03), (.06, .03), (.17, .022)): m.line([(x * .75, .16), (x * 1.15, .36), (x * .75, .66), (x * .18, .94)], (w * .4, w, w, w * .3), "FFF3D0", sides=6, steps=3, fade=0)
    lean(m, 24)


@word(-14, 14)
def pumpkin_seed(m):
    o = spline([(0, -.44), (.2, -.37), (.3, -.14), (.25, .16), (.09, .42), (.03, .52), (-.03, .52), (-.09, .42), (-.25, .16), (-.3, -.14), (-.2, -.37)], 2, closed=True)
    puff(m, o, .22, "D99A4E", (0, .02, .5), n=6, fade=.2)
    puff(m, o * (.8, .84), .26, "FFF0CF", (0, -.02, .485), n=6, fade=.1)
    lean(m, 24)


@word(-12, 12)
def plant(m):
    m.lathe([(.22, 0), (.24, .02), (.32, .34), (.36, .35), (.36, .44), (.32, .45), (0, .43)], "orange", sides=24, steps=1, fade=.2)
    m.lathe([(.3, .43), (0, .45)], "8A5A3B", sides=20, steps=1, fade=0)
    m.tube([(0, 0, .42), (.02, 0, .7), (0, 0, .98)], .028, "2E8E3C", sides=8, steps=2)
    for x, z, s, turn in ((.2, .7, 1, -34), (-.21, .8, 1, 34), (.17, .98, .85, -48), (-.14, 1.06, .8, 46)): leaf(m, (x, -.02, z), (.4 * s, .12, .2 * s), rot=(0, turn, 0))


@word(-24, 18)
def step(m):
    for k, c in enumerate(("blue", "sky", "yellow")): m.box((0, .28 * k - .28, .13 + .13 * k), (.86, .28, .26 + .26 * k), c, r=.03, n=5, fade=.1)


@word(-16, 16)
def bath(m):
    m.cloud([(-.34, 0, .3, .3), (0, 0, .28, .32), (.34, 0, .3, .3)], "white", n=14, blend=.1, fade=.15)
    m.box((0, 0, .52), (1.16, .7, .1), "white", r=.048, n=6, fade=0)
    m.box((0, 0, .55), (.98, .52, .06), "8FD8F5", r=.026, n=6, fade=0)
    for x, y, r in ((-.3, .02, .13), (-.14, -.1, .1), (-.06, .1, .12), (.1, -.04, .08), (-.4, -.1, .08)): m.ball((x, y, .6), (r * 2, r * 2, r * 1.8), "F3FBFF", n=6, fade=0)
    m.tube([(.52, 0, .54), (.52, 0, .78), (.4, 0, .82), (.36, 0, .74)], .03, "A9B4C8", sides=8, steps=2, fade=0)
    for x in (-.36, .36):
        for y in (-.2, .2): m.ball((x, y, .05), (.13, .13, .11), "yellow", n=5, fade=0)


# ---- for letters that few words begin with
@word(-34, 8)
def ox(m):
    standing(m, "9A6238", "ink", wide=.54, long=.76, high=.54, legs=.24, leg=.085, tail="5A3820")
    m.ball((0, -.16, .68), (.5, .42, .42), "9A6238", n=8, fade=.2)
    m.cloud([(0, -.32, .78, .22), (0, -.44, .66, .16)], "9A6238", n=10, blend=.05, fade=.1)
    m.ball((0, -.54, .62), (.36, .2, .24), "F3D3A0", n=7)
    m.ball((.075, -.635, .65), (.055, .03, .06), "5A3820", n=3, mirror=True, fade=0)
    for s in (1, -1): m.ball((s * .29, -.27, .82), (.22, .07, .12), "7A4A28", n=5, rot=(0, s * 18, 0))
    m.tube([(.14, -.26, .94), (.34, -.26, .98), (.42, -.28, 1.14)], (.06, .05, .014), "FFE9C4", sides=9, steps=3, mirror=True)
    m.ball((0, -.36, .98), (.2, .2, .14), "5A3820", n=5)
    m.eyes(.115, .82, .085, out=.012)


@word(-18, 8)
def otter(m):
    sitting(m, "8A5A3B", "F3D3A0")
    m.tube([(0, .2, .1), (.22, .34, .08), (.46, .28, .07)], (.1, .08, .03), "8A5A3B", sides=9, steps=3)
    m.ball((0, -.03, .7), (.5, .44, .42), "8A5A3B", n=9, fade=.2)
    round_ears(m, "8A5A3B", "F3D3A0", x=.2, z=.87, r=.06)
    m.ball((0, -.2, .63), (.34, .24, .22), "F3D3A0", n=7)
    m.stick(0, .68, (.11, .06, .075), "ink", n=5)
    for s in (1, -1):
        for z in (.62, .585): m.tube([(s * .1, -.29, z), (s * .27, -.27, z + .012 * (1 if z > .6 else -1))], .006, "5A3820", sides=4, steps=1, fade=0)
    grin(m, .6, .05)
    m.eyes(.12, .76, .09)


@word(-46, 8)
def ostrich(m):
    skin = "E6C3A0"
    m.cloud([(0, .12, .62, .27), (0, .3, .66, .2)], "ink", n=10, blend=.07, fade=.1)
    for k in range(4): m.ball((0, .5, .74 - k * .08), (.16, .26, .1), "white", n=5, rot=(30 - k * 16, 0, 0), fade=.1)
    m.ball((.24, .12, .6), (.09, .42, .26), "white", n=6, rot=(10, 0, 6), mirror=True, fade=.1)
    m.tube([(0, -.06, .7), (0, -.2, .92), (0, -.16, 1.22)], (.075, .055, .05), skin, sides=10, steps=3)
    m.ball((0, -.2, 1.3), (.22, .24, .21), skin, n=7, fade=.1)
    m.ball((0, -.35, 1.27), (.13, .2, .07), "orange", n=5)
    m.tube([(.1, .12, .42), (.11, .04, .22), (.1, .1, .04)], (.05, .035, .03), skin, sides=8, steps=2, mirror=True)
    m.ball((.1, .03, .03), (.1, .22, .06), "C99A70", n=4, mirror=True)
    m.eyes(.07, 1.33, .07)


@word(-40, 14)
def insect(m):
    size = (.52, .62, .42)
    m.ball((0, .14, .34), size, "teal", n=9, fade=.2)
    m.tube([(0, -.1, .55), (0, .14, .56), (0, .4, .44)], .012, "navy", sides=6, steps=2, fade=0)
    for x, y, z in ((.15, 0, .5), (.18, .22, .47)): m.ball((x, y, z), (.12, .12, .07), "yellow", n=5, mirror=True, fade=0)
    m.ball((0, -.22, .36), (.36, .3, .32), "navy", n=8, fade=.1)
    for y in (-.08, .12, .32): m.tube([(.2, y, .26), (.38, y - .03, .24), (.42, y - .05, .02)], (.03, .026, .022), "navy", sides=7, steps=1, mirror=True)
    m.tube([(.07, -.28, .5), (.13, -.38, .64), (.2, -.42, .62)], .015, "navy", sides=6, steps=2, mirror=True)
    for s in (1, -1): m.stick(s * .085, .4, (.1, .03, .12), "white", n=5, fade=0)
    m.eyes(.085, .4, .07, out=.012)
    m.line([(-.05, .29), (0, .275), (.05, .29)], .009, "white", fade=0)


@word(-60, 10)
def iguana(m):
    coat, dark, light = "6FBF3F", "3B7A2E", "D9F2A6"
    m.tube([(0, -.8, .44), (0, -.2, .46), (0, .62, .42)], (.07, .08, .075), "C9A27A", sides=10, steps=2, fade=.1)          # on a branch, its long tail hangs down
    way = [(0, -.4, .72), (0, -.12, .66), (0, .2, .66), (-.04, .44, .6), (-.14, .58, .42), (-.16, .52, .2), (-.16, .32, .07), (-.16, .08, .08)]
    m.tube(way, (.12, .17, .16, .1, .07, .055, .04, .014), coat, sides=12, steps=3, fade=.2)
    m.cloud([(0, -.5, .82, .15), (0, -.66, .77, .11)], coat, n=9, blend=.05, fade=.1)
    m.ball((0, -.47, .62), (.07, .3, .34), "F2C14A", n=6, rot=(-14, 0, 0), fade=.1)                                           # the flap under its chin
    c = spline(way, 6); d = np.gradient(c, axis=0)
    for i, r in ((21, .088), (25, .075), (29, .066), (33, .056), (37, .046)): m.lathe([(r, -.03), (r * 1.06, 0), (r, .03)], dark, c[i], rot=Vector(d[i]).to_track_quat("Z", "Y"), sides=12, steps=1, fade=0)
    for k, (y, z, h) in enumerate(((-.52, .95, .14), (-.41, .93, .19), (-.3, .85, .22), (-.19, .81, .22), (-.08, .8, .21), (.03, .8, .2), (.14, .8, .18), (.25, .78, .16), (.36, .73, .14), (.46, .66, .11))):
        m.lathe([(.042, 0), (.03, h * .45), (0, h)], dark, (0, y, z - .02), rot=(-24 - max(0, k - 6) * 12, 0, 0), sides=6, steps=1, oval=1.4, fade=0)
    for y in (-.2, .24):
        m.tube([(.12, y, .62), (.22, y - .03, .52), (.13, y - .1, .5)], (.065, .05, .04), coat, sides=8, steps=2, mirror=True)
        for k in (-1, 0, 1): m.tube([(.12, y - .1 + k * .05, .52), (.1, y - .13 + k * .07, .41)], (.024, .014), coat, sides=6, steps=1, mirror=True)
    for s in (1, -1):
        m.ball((s * .12, -.44, .74), (.05, .11, .11), light, n=5, fade=0)
        m.ball((s * .115, -.56, .87), (.06, .11, .11), "white", n=5, fade=0); m.ball((s * .138, -.575, .87), (.035, .065, .075), "ink", n=4, fade=0)
        m.tube([(s * .05, -.75, .75), (s * .1, -.65, .73), (s * .13, -.53, .75)], .009, dark, sides=5, steps=2, fade=0)


@word(-46, 10)
def quail(m):
    coat = "B98255"
    m.cloud([(0, .08, .32, .27), (0, .28, .34, .15), (0, -.16, .52, .17)], coat, n=10, blend=.07, fade=.25)
    m.ball((0, -.12, .3), (.36, .32, .34), "F3D3A0", n=7)
    for x, z in ((-.09, .34), (.09, .34), (0, .25), (-.12, .2), (.12, .2)): m.stick(x, z, (.05, .025, .045), "8A5A3B", n=3, out=-.002, fade=0)
    m.ball((.25, .1, .34), (.08, .36, .24), "8A5A3B", n=6, rot=(14, 0, 6), mirror=True)
    m.tube([(0, -.18, .66), (0, -.16, .8), (0, -.28, .86)], (.016, .02, .05), "ink", sides=8, steps=3)
    m.lathe([(.045, 0), (.03, .05), (0, .1)], "ink", (0, -.31, .52), rot=(100, 0, 0), sides=8, steps=1, fade=0)
    m.tube([(.09, .04, .12), (.09, .02, .03)], .02, "orange", sides=6, steps=1, mirror=True)
    for s in (1, -1):
        for d in (-.045, 0, .045): m.tube([(s * .09, .02, .02), (s * .09 + d, -.09, .016)], .017, "orange", sides=5, steps=1)
    m.eyes(.09, .57, .065)


@word(-22, 8)
def vulture(m):
    m.cloud([(0, .04, .36, .28), (0, .06, .56, .24)], "5A4A5E", n=10, blend=.08, fade=.2)
    m.ball((.28, .04, .42), (.14, .36, .56), "463A4A", n=6, rot=(0, 10, 0), mirror=True)
    for k in range(9):
        a = math.pi * (k / 8) + math.pi
        m.ball((math.cos(a) * .18, .0 + math.sin(a) * .14, .74), (.15, .14, .12), "white", n=5, fade=.1)
    m.tube([(0, -.02, .74), (0, -.14, .88), (0, -.16, .98)], (.075, .065, .07), "FF9E9E", sides=10, steps=2)
    m.ball((0, -.18, 1.04), (.25, .27, .24), "FF9E9E", n=8, fade=.1)
    m.tube([(0, -.3, 1.04), (0, -.42, 1.03), (0, -.46, .95)], (.055, .05, .012), "yellow", sides=9, steps=3)
    m.eyes(.08, 1.08, .07)
    for s in (1, -1):
        m.tube([(s * .12, -.04, .16), (s * .12, -.09, .04)], .035, "yellow", sides=7, steps=1)
        for x in (.07, .12, .17): m.ball((s * x, -.16, .05), (.055, .18, .08), "yellow", n=4)


@word(-38, 8)
def yacht(m):
    side = spline([(0, -.74), (.15, -.5), (.23, -.1), (.21, .36), (.15, .54), (-.15, .54), (-.21, .36), (-.23, -.1), (-.15, -.5)], 2, closed=True)
    hull(m, side, "navy", ((.7, 0), (.84, .08), (.97, .24), (1, .3), (.9, .3), (.86, .25)), fade=.2)
    hull(m, side, "yellow", ((.945, .2), (.99, .215), (1.005, .25), (.98, .26)), fade=0)
    hull(m, side, "wood", ((.88, .24), (.86, .28)), fade=0)
    m.box((0, .2, .34), (.24, .36, .14), "FFE9C4", r=.04, n=5, fade=0)
    for y in (.1, .28): m.box((0, y, .36), (.26, .1, .06), "5BC8F0", r=.015, n=4, fade=0)
    m.tube([(0, -.08, .26), (0, -.08, 1.52)], .024, "cocoa", sides=8, steps=1)
    turn = Euler((math.radians(90), 0, math.radians(90))).to_quaternion()
    m.slab(corners([(-.03, .44), (.54, .44), (-.03, 1.46)], .04), .03, "red", (0, 0, 0), rot=turn, r=.01, steps=1, fade=.1)
    m.slab(corners([(-.66, .4), (-.13, .46), (-.13, 1.34)], .04), .03, "orange", (0, 0, 0), rot=turn, r=.01, steps=1, fade=.1)


@word(-6, 6)
def zigzag(m):
    points = [(-.6 + k * .2, 0, .18 if k % 2 == 0 else .62) for k in range(7)]
    for p, q in zip(points, points[1:]): m.tube([p, q], .085, "purple", sides=12, steps=1, fade=.1)
    for k, p in enumerate(points): m.ball(p, (.18,) * 3 if 0 < k < 6 else (.24,) * 3, "purple" if 0 < k < 6 else "yellow", n=7, fade=0)


@word(-20, 10)
def chick(m):
    m.cloud([(0, .04, .28, .26), (0, -.02, .54, .22)], "yellow", n=10, blend=.08, fade=.25)
    m.ball((.24, .04, .3), (.1, .26, .2), mix("yellow", "orange", .3), n=6, rot=(14, 0, 8), mirror=True)
    for x, t in ((-.04, -18), (.02, 6), (.06, 26)): m.lathe([(.02, 0), (.02, .05), (0, .12)], "yellow", (x * .5, -.02, .74), rot=(0, t, 0), sides=6, steps=2, fade=0)
    m.lathe([(.05, 0), (.035, .05), (0, .1)], "orange", (0, -.22, .53), rot=(96, 0, 0), sides=8, steps=1, fade=0)
    for s in (1, -1):
        m.tube([(s * .09, .02, .08), (s * .09, .0, .02)], .02, "orange", sides=6, steps=1)
        for d in (-.05, 0, .05): m.tube([(s * .09, .0, .02), (s * .09 + d, -.11, .016)], .018, "orange", sides=5, steps=1)
    m.eyes(.095, .6, .075)
    m.stick(.15, .52, (.07, .03, .05), "blush", n=4, mirror=True, out=-.004)


# ---- for sounds that few words have
@word(-66, 10)
def shark(m):
    coat, belly, dark = "6F86AE", "F3F8FF", "44587F"
    spine = [(0, -.62, .42), (0, -.36, .43), (0, 0, .42), (0, .36, .4), (0, .62, .42)]
    m.tube([(x, y, z - .05) for x, y, z in spine[:4]], (.1, .2, .21, .1), belly, sides=12, steps=3, fade=0)
    m.tube(spine, (.09, .21, .23, .13, .05), coat, sides=12, steps=3, fade=.1)
    m.slab([(-.16, 0), (.14, 0), (.2, .34), (.12, .35)], .06, coat, (.03, 0, .6), rot=(90, 0, 90), r=.025, steps=2)
    m.slab([(-.08, 0), (.04, -.06), (.2, -.32), (.3, -.33), (.2, 0), (.34, .46), (.24, .46), (.04, .07)], .06, coat, (.03, .6, .42), rot=(90, 0, 90), r=.02, steps=2)
    m.ball((.29, -.02, .26), (.42, .2, .07), coat, n=5, rot=(0, 32, 22), mirror=True)
    m.ball((0, -.52, .32), (.34, .34, .13), "8E2F3C", n=7, rot=(-8, 0, 0), fade=0)                          # a wide mouth full of teeth
    for s in (1, -1):
        for k in range(5):
            a = math.radians(12 + k * 24); m.lathe([(.034, 0), (0, .085)], "white", (s * math.cos(a) * .172, -.52 - math.sin(a) * .172, .365), rot=(180, 0, 0), sides=6, steps=1, fade=0)
        m.ball((s * .17, -.42, .52), (.05, .1, .11), "white", n=5, fade=0); m.ball((s * .19, -.435, .52), (.03, .06, .07), "ink", n=4, fade=0)
        for k in range(3): m.tube([(s * .228 * math.cos(a), -.17 + k * .075 - .02 * math.cos(a), .42 + .228 * math.sin(a)) for a in (.62, .2, -.25)], .014, dark, sides=5, steps=2, fade=0)


@word(-40, 8)
def seal(m):
    coat = "8FA3B8"
    m.tube([(0, -.12, .72), (0, -.1, .42), (0, .1, .2), (0, .44, .12), (0, .66, .14)], (.18, .24, .26, .14, .07), coat, sides=14, steps=3, fade=.25)
    m.ball((0, -.18, .36), (.32, .3, .44), "E4F0FA", n=7)
    m.ball((0, -.2, .82), (.42, .42, .38), coat, n=9, fade=.15)
    m.ball((0, -.4, .76), (.26, .16, .17), "E4F0FA", n=6)
    m.stick(0, .82, (.1, .06, .07), "ink", n=5)
    m.ball((.28, -.14, .12), (.34, .26, .08), coat, n=5, rot=(0, 18, -24), mirror=True)
    for s in (1, -1): m.ball((s * .12, .78, .14), (.2, .3, .07), coat, n=5, rot=(0, 0, s * -26))
    m.ball((0, -.22, 1.16), (.32, .32, .32), "red", n=8, fade=.1); band(m, "white", (0, -.22, 1.16), (.32, .32, .32), 2, 0, .2)
    m.eyes(.11, .89, .085)


@word(-8, 10)
def moth(m):
    for x, z, w, h, c, tilt in ((.3, .52, .54, .4, "D9B27C", 18), (.22, .24, .36, .3, "B98255", -18)): m.ball((x, .03, z), (w, .07, h), c, n=8, rot=(0, tilt, 0), mirror=True, fade=.15)
    for x, z, r, c in ((.36, .55, .16, "8A5A3B"), (.36, .55, .08, "yellow"), (.24, .24, .1, "8A5A3B")): m.stick(x, z, (r, .03, r), c, n=5, mirror=True, fade=0)
    m.cloud([(0, 0, .24, .09), (0, 0, .4, .12)], "F2E3C9", n=9, blend=.05, fade=.2)
    m.ball((0, -.04, .58), (.24, .22, .22), "F2E3C9", n=7, fade=.1)
    for s in (1, -1):
        m.tube([(s * .04, -.04, .67), (s * .1, -.05, .8), (s * .2, -.05, .86)], .014, "8A5A3B", sides=6, steps=2)
        for t in (.3, .6, .9): m.tube([(s * (.07 + t * .12), -.05, .73 + t * .12), (s * (.1 + t * .14), -.05, .68 + t * .12)], .009, "8A5A3B", sides=5, steps=1)
    m.eyes(.055, .6, .065)


@word(-42, 16)
def fly(m):
    m.ball((0, .14, .34), (.4, .54, .38), "4A5568", n=9, fade=.2)
    m.ball((0, -.2, .4), (.34, .28, .3), "4A5568", n=8, fade=.1)
    for s in (1, -1): m.ball((s * .14, -.26, .46), (.18, .18, .21), "D9484F", n=7, fade=.1); m.ball((s * .16, -.345, .5), (.06, .035, .07), "white", n=4, fade=0)
    for s in (1, -1): m.ball((s * .17, .3, .68), (.34, .66, .06), "A9DCF5", n=7, rot=(24, s * 34, s * -22), fade=0)
    for y in (-.04, .12, .28): m.tube([(.15, y, .24), (.31, y - .02, .2), (.35, y - .04, .02)], .02, "ink", sides=6, steps=1, mirror=True)
    m.line([(-.05, .33), (0, .315), (.05, .33)], .009, "white", fade=0)


@word(-40, 10)
def ship(m):
    side = spline([(0, -.82), (.17, -.58), (.28, -.2), (.28, .46), (.2, .62), (-.2, .62), (-.28, .46), (-.28, -.2), (-.17, -.58)], 2, closed=True)
    hull(m, side, "navy", ((.78, .1), (.9, .18), (1, .34), (1.01, .38), (.92, .38), (.9, .33)), fade=.1)
    hull(m, side, "red", ((.66, 0), (.72, .02), (.8, .11), (.78, .12)), fade=0)
    hull(m, side, "F2CF95", ((.92, .32), (.9, .36)), fade=0)
    m.box((0, .14, .44), (.38, .66, .2), "FFE9C4", r=.04, n=5, fade=0)
    m.box((0, .06, .6), (.3, .4, .16), "FFE9C4", r=.04, n=5, fade=0)
    for y in (-.1, .06, .22, .38): m.ball((0, y, .45), (.41, .08, .08), "5BC8F0", n=5, fade=0)
    for y in (-.04, .16):
        m.lathe([(.08, 0), (.08, .32), (.06, .32)], "red", (0, y, .62), sides=14, steps=1, fade=0); m.lathe([(.084, .2), (.084, .28)], "white", (0, y, .62), sides=14, steps=1, ends=False, fade=0)
    for k, r in enumerate((.1, .13, .16)): m.ball((0, .0 + k * .12, 1.02 + k * .09), (r * 1.5, r * 1.6, r * 1.2), "DCE6F2", n=5, fade=0)


@word(-18, 12)
def purse(m):
    m.box((0, 0, .28), (.76, .26, .52), "pink", r=.11, n=8, taper=.86, fade=.2)
    m.tube([(-.33, 0, .53), (0, 0, .56), (.33, 0, .53)], .04, "yellow", sides=9, steps=2, fade=0)
    for x in (-.045, .045): m.ball((x, -.01, .62), (.1, .1, .1), "yellow", n=6, fade=0)
    puff(m, spline(star_shape(.11), 2, closed=True), .06, "white", (0, -.13, .28), n=4, fade=0)
    m.tube([(-.33, 0, .52), (-.3, .02, .84), (0, .03, .98), (.3, .02, .84), (.33, 0, .52)], .02, "yellow", sides=7, steps=3, fade=0)


@word(-58, 12)
def caterpillar(m):
    for k in range(6):
        y = -.42 + k * .2
        m.ball((0, y + .12, .19 + .02 * math.sin(k * 1.6)), (.32, .3, .32), "green" if k % 2 == 0 else "9BD75A", n=7, fade=.15)
        m.ball((.1, y + .12, .045), (.09, .09, .09), "orange", n=4, mirror=True)
    m.ball((0, -.5, .36), (.38, .36, .38), "green", n=9, fade=.1)
    m.tube([(.07, -.5, .52), (.1, -.54, .66)], .016, "ink", sides=6, steps=1, mirror=True); m.ball((.1, -.54, .69), (.07, .07, .07), "red", n=4, mirror=True)
    face(m, .41, gap=.09, eye=.08, mouth=.06, drop=.09)


@word(-14, 6)
def cocoon(m):
    m.tube([(-.6, 0, 1.06), (0, .02, 1.1), (.6, 0, 1.02)], (.05, .045, .03), "wood", sides=9, steps=3, fade=.1)
    for x, z, t in ((.4, 1.14, -20), (-.38, 1.17, 24)): leaf(m, (x, 0, z), (.32, .1, .16), rot=(0, t, 0))
    m.tube([(0, 0, 1.08), (0, 0, .94)], .03, "E6CFA0", sides=7, steps=1)
    m.lathe([(0, .06), (.12, .12), (.24, .38), (.25, .66), (.13, .92), (0, .97)], "E6CFA0", sides=20, steps=3, fade=.25)
    for k in range(8):
        z = .18 + k * .1
        r = .245 * math.sin((z - .03) / .96 * math.pi) ** .6 + .012
        m.tube([(math.cos(a) * r, math.sin(a) * r, z + .03 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 17)], .014, "C9A868", sides=5, steps=1, fade=0)
    m.ball((0, -.17, .62), (.32, .22, .32), "green", n=8, fade=.1)                                         # the caterpillar sleeps in it
    for s in (1, -1):
        m.line([(s * .065 + x, .635 + z) for x, z in ((-.035, .01), (0, -.014), (.035, .01))], .01, "ink", fade=0)
        m.stick(s * .1, .575, (.06, .02, .04), "blush", n=4, out=-.003, fade=0)
        m.tube([(s * .05, -.24, .74), (s * .08, -.3, .83)], .012, "ink", sides=6, steps=1, fade=0); m.ball((s * .085, -.31, .85), (.05, .05, .05), "red", n=4, fade=0)
    grin(m, .565, .028, r=.008, deep=.5)