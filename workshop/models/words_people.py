"""Picture words: people, clothes, the body and feelings."""
from functools import partial
from wordkit import *


@word(8, 20)
def hat(m):
    m.lathe([(.1, .03), (.3, .03), (.55, .0), (.66, .05), (.655, .085), (.54, .05), (.33, .09), (.28, .3), (.22, .43), (.1, .47), (0, .45)], "yellow", sides=24, steps=3, fade=.35)
    m.lathe([(.31, .085), (.335, .1), (.322, .2), (.295, .21)], "red", sides=24, steps=2)
    for k in range(5):
        a = k * 2 * math.pi / 5 + .3
        m.ball((.13 + math.cos(a) * .075, -.335, .19 + math.sin(a) * .075), (.115, .06, .115), "white", n=4)
    m.ball((.13, -.365, .19), (.085, .06, .085), "orange", n=4)


def royal(m, skin, hair, robe, trim, long):
    """Adds a king or queen, down to the robe's hem."""
    m.lathe([(.3, 0), (.33, .02), (.3, .1), (.2, .34), (.13, .5), (.08, .56)], robe, sides=18, steps=2, fade=.35)
    m.lathe([(.31, .0), (.35, .03), (.33, .08), (.3, .1)], "white", sides=18, steps=2, fade=.1)
    m.tube([(.11, 0, .5), (.24, -.04, .38), (.2, -.17, .3)], (.06, .06, .05), robe, sides=8, steps=2, mirror=True)
    m.ball((.19, -.2, .3), (.1, .1, .1), skin, n=4, mirror=True)
    m.lathe([(.1, .46), (.19, .48), (.17, .54), (.08, .56)], "white", sides=16, steps=2, fade=.1)
    if long:
        m.cloud([(0, .08, .84, .29), (.2, .08, .6, .13), (-.2, .08, .6, .13)], hair, n=9, blend=.05, fade=.2)
    else:
        m.ball((0, .07, .84), (.56, .5, .52), hair, n=8)
    m.ball((0, -.04, .78), (.5, .45, .46), skin, n=9, fade=.1)
    m.lathe([(.2, .94), (.235, .95), (.235, 1.02), (.2, 1.03)], "yellow", (0, -.0, 0), sides=20, steps=1, fade=0)
    for k in range(7):
        a = k * 2 * math.pi / 7 + math.pi / 2 * 3
        m.lathe([(.075, 0), (.05, .09), (.0, .17)], "yellow", (math.cos(a) * .2, math.sin(a) * .2, 1.0), sides=7, steps=1, fade=0)
        m.ball((math.cos(a) * .205, math.sin(a) * .205, 1.175), (.055, .055, .055), trim, n=3)
    return m


@word(-10, 8)
def queen(m):
    silver = "DDE0EC"                                            # a princess would be younger
    royal(m, "skin", silver, "purple", "red", False)
    for s in (1, -1): m.ball((s * .26, .04, .72), (.2, .3, .3), silver, n=6, fade=.1); m.line([(s * .02, .945), (s * .12, .93), (s * .2, .86)], (.035, .06, .04), silver, sides=7)
    face(m, .79, gap=.105, eye=.085, mouth=.07, drop=.095)
    m.tube([(.24, -.22, .14), (.24, -.24, .6)], .02, "yellow", sides=7, steps=1); m.ball((.24, -.24, .66), (.12, .12, .12), "red", n=5, fade=0)


@word(-10, 8)
def king(m):
    royal(m, "tan", "5A3626", "red", "blue", False)
    m.cloud([(0, -.14, .62, .17), (.13, -.12, .68, .1), (-.13, -.12, .68, .1), (0, -.18, .52, .09)], "5A3626", n=8, blend=.04, fade=.2)
    m.eyes(.1, .83, .085)
    m.ball((0, -.29, .755), (.08, .08, .07), mix("tan", "red", .2), n=4)
    for s in (1, -1): m.line([(s * .02, .715), (s * .09, .705), (s * .16, .74)], (.035, .035, .01), "5A3626", fade=0)
    m.tube([(.24, -.22, .14), (.24, -.24, .62)], .02, "yellow", sides=7, steps=1); m.ball((.24, -.24, .66), (.1, .1, .1), "blue", n=5)


# ---- feelings: one child in six moods; `child` selects another one
def mood(m, hair="cocoa", skin="skin", brow=None, bunches=()):
    m.ball((0, 0, .5), (.94, .84, .86), skin, n=10, fade=.1)
    m.ball((.47, .02, .46), (.12, .18, .22), skin, n=5, mirror=True)
    m.ball((0, .14, .6), (1.02, .92, .96), hair, n=10, fade=.2)
    for lock in ([(.1, .93), (-.06, .84), (-.22, .77), (-.36, .64)], [(.16, .93), (.04, .83), (-.08, .78)], [(.13, .93), (.24, .84), (.33, .75), (.4, .62)]): m.line(lock, (.07, .11, .1, .02)[:len(lock)] if len(lock) == 4 else (.07, .1, .02), hair, out=-.045, sides=8)
    m.tube([(0, .08, 1.04), (.02, .04, 1.12), (.09, .02, 1.18), (.16, .01, 1.16)], (.07, .06, .045, .015), hair, sides=8, steps=3)
    if bunches:
        m.tube(bunches, (.1, .16, .17, .1)[:len(bunches)], hair, sides=10, steps=3, fade=.15, mirror=True)
        m.ball(bunches[0], (.16, .2, .2), "red", n=5, mirror=True)


def brows(m, inner, outer, color="5A3626"):
    m.line([(.1, inner), (.18, (inner + outer) / 2 + .012), (.27, outer)], (.014, .02, .012), color, fade=0)
    m.line([(-.1, inner), (-.18, (inner + outer) / 2 + .012), (-.27, outer)], (.014, .02, .012), color, fade=0)


def cheeks(m, color="blush", z=.36):
    m.stick(.31, z, (.15, .03, .1), color, n=5, mirror=True, out=-.006)


@word(-6, 4)
def happy(m, **child):
    mood(m, **child)
    for s in (1, -1): m.line([(s * .19 + x, .47 + z) for x, z in ((-.075, -.02), (-.04, .03), (0, .045), (.04, .03), (.075, -.02))], .018, "ink", fade=0)
    brows(m, .63, .62, child.get("brow", "5A3626")); cheeks(m); smile(m, .3, .17)
    m.patch(0, .335, [(-.11, .012), (-.1, -.018), (.1, -.018), (.11, .012)], "white", thick=.02, r=.006, steps=1, fade=0, out=.012)


@word(-6, 4)
def sad(m, **child):
    mood(m, **{"hair": "F2A33A"} | child)
    m.eyes(.18, .47, .14); brows(m, .66, .6, child.get("brow", "B8701E")); cheeks(m)
    grin(m, .21, .09, r=.016, deep=-.55)
    for z, r in ((.36, .08), (.25, .1)): m.stick(-.22, z, (r * .8, .05, r), "sky", n=5, out=.005, fade=0)


@word(-6, 4)
def angry(m, **child):
    mood(m, **{"hair": "B8432E"} | child | {"skin": mix(child.get("skin", "skin"), "red", .28)})
    m.eyes(.18, .46, .13); cheeks(m, "E8604E")
    for s in (1, -1): m.line([(s * .07, .53), (s * .17, .59), (s * .29, .65)], (.026, .032, .02), child.get("brow", "6E2418"), fade=0)
    grin(m, .22, .1, r=.018, deep=-.45)


@word(-6, 4)
def scared(m, **child):
    child = {"hair": "2F2A45", "skin": "tan", "brow": "2F2A45"} | child
    mood(m, **child)
    for s in (1, -1): m.stick(s * .18, .47, (.2, .05, .23), "white", n=6, fade=0)
    m.eyes(.18, .47, .08, out=.018); brows(m, .69, .63, child["brow"])
    m.line([(-.15, .25), (-.1, .285), (-.05, .25), (0, .285), (.05, .25), (.1, .285), (.15, .25)], .017, "8E2F3C", fade=0)
    for s in (1, -1):                                            # hands at the cheeks
        m.tube([(s * .34, -.3, -.06), (s * .33, -.36, .16)], (.1, .085), child["skin"], sides=10, steps=1, fade=.1)
        m.ball((s * .33, -.37, .2), (.19, .13, .2), child["skin"], n=6, fade=0)
        for k in range(4): m.tube([(s * (.27 + k * .042), -.385 + k * .012, .24), (s * (.275 + k * .052), -.36 + k * .02, .37 - .018 * abs(k - 1))], (.026, .023), child["skin"], sides=7, steps=1, fade=0)


@word(-6, 4)
def sleepy(m, **child):
    mood(m, **{"hair": "8A5A3A"} | child)
    for s in (1, -1): m.line([(s * .18 + x, .46 + z) for x, z in ((-.075, .02), (-.04, -.02), (0, -.032), (.04, -.02), (.075, .02))], .018, "ink", fade=0)
    cheeks(m)
    m.stick(0, .24, (.12, .04, .15), "8E2F3C", n=5, fade=0)
    m.lathe([(.5, 0), (.53, .05), (.48, .12)], "white", (0, .06, .76), rot=(-8, 0, 0), sides=22, steps=1, oval=.92)
    m.tube([(0, .06, .84), (.06, .08, 1.02), (.24, .06, 1.16), (.44, .04, 1.08), (.52, .03, .94)], (.46, .36, .2, .11, .05), "blue", sides=14, steps=3, fade=.1)
    m.ball((.53, .03, .88), (.15, .15, .15), "white", n=5)


@word(-6, 4)
def surprised(m):
    mood(m, "FFC94A")
    m.eyes(.18, .49, .17); brows(m, .7, .68, "C98A1E"); cheeks(m)
    m.stick(0, .23, (.17, .05, .2), "8E2F3C", n=6, fade=0); m.stick(0, .185, (.11, .03, .08), "F0707A", n=4, out=.016, fade=0)


# Three more children with the same feelings, so that players look at the face and not at the hair.
for feeling in (happy, sad, angry, scared, sleepy):
    for name, child in {
        "mia": dict(hair="FFC94A", skin="skin", brow="C98A1E", bunches=[(.5, .14, .5), (.57, .14, .4), (.6, .14, .2), (.55, .14, .04)]),
        "zoe": dict(hair="2F2A45", skin="AB7048", brow="2F2A45", bunches=[(.4, .14, .86), (.47, .14, .93), (.51, .14, .97)]),
        "ben": dict(hair="E0673A", skin="FFDCC0", brow="B0481F"),
    }.items(): word(-6, 4, f"{feeling.__name__}-{name}")(partial(feeling, **child))


# ---- the body
@word(-8, 6)
def ear(m):
    puff(m, spline([(-.1, -.48), (.08, -.46), (.16, -.26), (.3, -.02), (.36, .24), (.24, .46), (0, .52), (-.22, .42), (-.3, .16), (-.26, -.2)], 3, closed=True), .3, "skin", (0, 0, .52), fade=.15)
    m.line([(-.17, .62), (-.13, .82), (.02, .92), (.18, .84), (.24, .66), (.14, .48), (.08, .36)], (.03, .05, .055, .055, .05, .045, .02), "FFD3B5", out=.0, sides=8, steps=3, fade=0)
    m.line([(-.08, .7), (.03, .76), (.1, .66), (.02, .54), (-.08, .48)], (.015, .03, .035, .035, .02), "E59A78", out=-.005, sides=7, steps=3, fade=0)
    m.stick(-.06, .44, (.12, .05, .15), "C9745A", n=5, out=-.012, fade=0)


@word(-6, 6)
def eye(m):
    lens = [(x, .3 * math.cos(x / .56 * math.pi / 2) ** .8) for x in np.linspace(-.55, .55, 12)]
    o = np.array(lens + [(x, -z * .9) for x, z in lens[::-1][1:-1]])[::-1]
    puff(m, o * 1.14, .3, "skin", (0, .05, .42), fade=.1)
    puff(m, o, .34, "white", (0, 0, .42), fade=0)
    for r, c, out in ((.4, "blue", -.02), (.3, "4FA3F7", -.0), (.19, "ink", .012)): m.stick(0, .43, (r, .07, r), c, n=7, out=out, fade=0)
    m.stick(.07, .51, (.1, .04, .1), "white", n=4, out=.04, fade=0)
    for x in (-.46, -.3, -.11, .1, .29, .45):
        z = .42 + .34 * math.cos(x / .6 * math.pi / 2) ** .8
        m.tube([(x, -.04, z), (x * 1.12, -.1, z + .09), (x * 1.3, -.1, z + .17)], (.022, .018, .006), "ink", sides=6, steps=2, fade=0)


@word(8, 8)
def hand(m):
    m.box((0, 0, .34), (.42, .17, .42), "skin", r=.085, n=7, taper=1.08, fade=.2)
    for x, h, a in ((-.17, .74, -8), (-.06, .86, -2), (.06, .84, 3), (.17, .72, 9)): m.tube([(x, 0, .46), (x + (x * .28), 0, h)], (.066, .058), "skin", sides=10, steps=2, fade=0)
    m.tube([(-.15, -.02, .24), (-.3, -.05, .36), (-.38, -.05, .5)], (.08, .07, .06), "skin", sides=10, steps=2, fade=0)
    m.tube([(0, 0, .2), (0, 0, .05)], (.125, .12), "skin", sides=12, steps=1, flat=.75, fade=.1)
    m.lathe([(.15, 0), (.19, .02), (.18, .16), (.15, .18)], "red", (0, 0, -.12), sides=16, steps=1, oval=.75, fade=0)
    for pts in ([(-.1, .42), (0, .38), (.13, .42)], [(-.12, .2), (-.06, .3), (-.12, .42)]): m.line(pts, (.006, .011, .006), "E59A78", fade=0)


@word(-28, 26)
def foot(m):
    m.cloud([(0, .3, .13, .15), (0, .06, .12, .15), (0, -.14, .1, .16), (.06, -.2, .09, .13)], "skin", n=10, blend=.05, fade=.2)
    for x, y, r in ((.13, -.38, .15), (.02, -.4, .115), (-.065, -.38, .1), (-.135, -.34, .09), (-.195, -.28, .08)):
        m.ball((x, y, r * .55), (r, r * 1.25, r), "skin", n=6, fade=.1)
        p, n, *_ = m.tree().ray_cast(Vector((x, y - r * .25, 3)), Vector((0, 0, -1)))
        m.ball(p, (r * .55, r * .5, .02), "FFE3D3", n=4, rot=n.to_track_quat("Z", "Y"), fade=0)
    m.tube([(0, .3, .16), (0, .32, .44)], (.12, .12), "skin", sides=12, steps=2, fade=0)
    m.lathe([(.13, 0), (.165, .02), (.175, .24), (.14, .26), (0, .265)], "teal", (0, .32, .38), sides=16, steps=1, fade=0)


@word(-56, 8)
def leg(m):
    m.tube([(0, .04, .9), (0, -.06, .62), (0, .02, .3), (0, .04, .12)], (.14, .115, .095, .075), "skin", sides=12, steps=3, fade=.15)
    m.lathe([(.15, 0), (.19, .0), (.205, .34), (.16, .38), (0, .385)], "blue", (0, .03, .8), rot=(-14, 0, 0), sides=16, steps=1, fade=.15)
    m.ball((0, -.03, .07), (.17, .34, .14), "skin", n=7, fade=.1)
    for k, r in enumerate((.085, .065, .06, .055)): m.ball((.055 - k * .04, -.19 + k * .012, .05), (r, r * 1.2, r), "skin", n=4, fade=0)
    m.line([(-.03, .56), (.02, .55), (.06, .57)], .01, "E59A78", fade=0)


@word(-14, -6)
def nose(m):
    half = [(.08, .68), (.13, .42), (.2, .18), (.34, .04), (.4, -.12), (.34, -.24), (.16, -.24)]
    o = spline(half[::-1] + [(-x, z) for x, z in half], 3, closed=True)
    puff(m, o, .72, "skin", (0, 0, .26), n=7, fade=.15)
    for s in (1, -1): m.stick(s * .17, .1, (.15, .05, .1), "8E4A3C", n=6, out=-.004, fade=0)
    for s in (1, -1): m.line([(s * .2, .4), (s * .25, .3), (s * .24, .2)], (.006, .012, .006), "E59A78", fade=0)


@word(-10, 6)
def tooth(m):
    m.cloud([(.16, 0, .66, .22), (-.16, 0, .66, .22), (0, 0, .5, .24)], "white", n=10, blend=.07, fade=.1)
    for s in (1, -1): m.tube([(s * .12, 0, .46), (s * .19, 0, .24), (s * .2, 0, .04)], (.16, .12, .05), "white", sides=11, steps=3, fade=.25)
    face(m, .62, gap=.12, eye=.1, mouth=.08, drop=.11)


@word(-6, 4, "face")
def whole_face(m):
    mood(m, "8A5A3A")
    m.eyes(.18, .47, .14); brows(m, .64, .62, "5A3626"); cheeks(m, z=.34)
    m.ball((0, -.43, .385), (.1, .08, .08), mix("skin", "red", .16), n=5, fade=0)
    smile(m, .255, .12)


@word(-6, 6)
def mouth(m):
    half = [(.0, .1), (.3, .1), (.5, .2), (.56, .38), (.4, .48), (.0, .44)]
    o = spline([(x, z) for x, z in half] + [(-x, z) for x, z in half[::-1]][1:-1], 3, closed=True)
    puff(m, o, .26, "7A2632", (0, .06, 0), n=6, fade=0)
    m.ball((0, -.05, .17), (.5, .2, .2), "F0707A", n=7, fade=0)
    m.patch(0, .385, [(-.37, .06), (-.3, -.055), (0, -.08), (.3, -.055), (.37, .06), (0, .045)], "white", thick=.05, r=.02, steps=2, fade=0, out=.02)
    m.tube([(-.58, .0, .42), (-.42, -.08, .5), (-.2, -.12, .475), (0, -.13, .455), (.2, -.12, .475), (.42, -.08, .5), (.58, .0, .42)], (.045, .06, .065, .065, .065, .06, .045), "E8404F", sides=11, steps=3, fade=.1)
    m.tube([(-.58, .0, .42), (-.52, -.08, .2), (-.28, -.13, .05), (0, -.14, .0), (.28, -.13, .05), (.52, -.08, .2), (.58, .0, .42)], (.045, .06, .075, .08, .075, .06, .045), "F0545F", sides=11, steps=3, fade=.1)


@word(8, 8)
def finger(m):
    m.ball((0, .02, .34), (.46, .3, .4), "skin", n=9, fade=.1)
    m.tube([(-.15, -.02, .42), (-.17, -.02, .84)], (.09, .08), "skin", sides=12, steps=2, fade=0)
    m.stick(-.17, .85, (.09, .03, .1), "FFE3D3", n=5, out=-.006, fade=0)
    for x in (-.055, .055, .165): m.tube([(x, -.06, .47), (x, -.17, .44), (x, -.17, .33)], .062, "skin", sides=10, steps=3, fade=0)
    m.tube([(-.22, -.02, .24), (-.16, -.2, .27), (.03, -.235, .35)], (.08, .07, .062), "skin", sides=10, steps=3, fade=0)
    m.tube([(0, .02, .2), (0, .02, .04)], (.13, .125), "skin", sides=12, steps=1, flat=.8, fade=.1)
    m.lathe([(.16, 0), (.195, .02), (.185, .18), (.15, .2)], "green", (0, .02, -.12), sides=16, steps=1, oval=.8, fade=0)


@word(14, 8)
def thumb(m):
    m.ball((0, .02, .32), (.46, .34, .46), "skin", n=9, fade=.1)
    for k in range(4): m.tube([(.14, -.1, .15 + k * .108), (-.06, -.2, .15 + k * .108), (-.15, -.13, .15 + k * .108)], .062, "skin", sides=10, steps=3, fade=0)
    m.tube([(.1, 0, .42), (.07, -.02, .6), (.1, -.02, .76)], (.12, .105, .092), "skin", sides=12, steps=3, fade=0)
    m.stick(.1, .75, (.11, .03, .12), "FFE3D3", n=5, out=-.006, fade=0)
    m.tube([(.16, .04, .3), (.4, .06, .28)], (.15, .14), "skin", sides=12, steps=1, fade=.1)
    m.lathe([(.15, 0), (.19, .02), (.2, .26), (.16, .28)], "purple", (.36, .06, .28), rot=(0, 90, 0), sides=16, steps=1, fade=0)


@word(-6, 6)
def arm(m):
    m.tube([(-.5, 0, .16), (-.16, 0, .24), (.12, 0, .4), (.38, -.01, .64)], (.15, .125, .1, .078), "skin", sides=14, steps=3, fade=.1)
    m.lathe([(.15, 0), (.205, .01), (.195, .3), (.16, .32)], "orange", (-.66, 0, .12), rot=(0, 76, 0), sides=18, steps=1, fade=.1)
    m.ball((.46, -.01, .72), (.23, .16, .25), "skin", n=8, rot=(0, 42, 0), fade=.05)
    for turn, far, r in ((8, .29, .042), (28, .33, .044), (48, .33, .044), (68, .28, .04)):
        a = math.radians(turn); m.tube([(.46 + math.sin(a) * .06, -.01, .72 + math.cos(a) * .06), (.46 + math.sin(a) * far, -.02, .72 + math.cos(a) * far)], (r * 1.1, r), "skin", sides=9, steps=1, fade=0)
    m.tube([(.42, -.02, .7), (.34, -.04, .84), (.33, -.05, .92)], (.055, .048, .042), "skin", sides=9, steps=2, fade=0)


@word(-28, 26)
def toe(m):
    foot(m)
    m.ball((.13, -.4, .085), (.2, .24, .185), mix("skin", "red", .45), n=7, fade=0)
    m.ball((.13, -.45, .172), (.1, .09, .03), "FFE3D3", n=5, fade=0)
    for a in (20, -20, -60): r = math.radians(a); m.tube([(.13 + math.cos(r) * .18, -.42 + math.sin(r) * .18, .07), (.13 + math.cos(r) * .31, -.42 + math.sin(r) * .31, .07)], .024, "yellow", sides=7, steps=1, fade=0)


# ---- clothes
SHIRT = [(-.24, 0), (.24, 0), (.26, .5), (.44, .36), (.56, .54), (.34, .78), (.13, .82), (0, .76), (-.13, .82), (-.34, .78), (-.56, .54), (-.44, .36), (-.26, .5)]


def trunk(m, color, wide=.27, high=.78, waist=.24, deep=.3, sleeves=None, long=.3, sleeve=None, flare=1):
    """Adds the body of an empty shirt or coat, with sleeves."""
    m.lathe([(waist * flare * .93, 0), (waist * flare, .015), (waist, high * .4), (wide, high * .72), (wide * .8, high * .94), (wide * .45, high)], color, sides=20, steps=2, oval=deep / wide * .55, fade=.2)
    if sleeves: m.tube([(wide * .66, 0, high * .83), (wide * 1.3, -.01, high * .66), (wide * 1.3 + long * .42, -.02, high * .66 - long * .8)], (.085, .1, .095), sleeves, sides=11, steps=2, flat=.85, mirror=True, fade=.1)


def buttons(m, color, heights, x=0, r=.045):
    for z in heights: m.stick(x, z, (r, .025, r), color, n=4, out=.004, fade=0)


@word(-10, 8)
def shirt(m):
    trunk(m, "5BB5F0", sleeves="5BB5F0", long=.14)
    for s in (1, -1):                                            # wide sleeves that nobody's arm is in
        m.lathe([(.095, 0), (.118, .015), (.112, .07), (.09, .08)], "white", (s * .426, -.024, .372), rot=(0, s * -28, 0), sides=16, steps=1, oval=.85, fade=0)
        m.ball((s * .428, -.024, .37), (.17, .14, .03), "2F6FA8", n=5, rot=(0, s * -28, 0), fade=0)
    for s in (1, -1): m.tube([(s * .14, .02, .8), (s * .12, -.09, .79), (s * .015, -.15, .7)], (.04, .05, .02), "white", sides=8, steps=2, fade=0)
    m.line([(0, .68), (0, .35), (0, .03)], .014, "white", fade=0)
    buttons(m, "yellow", (.58, .42, .26, .11))
    m.patch(.13, .52, [(-.06, .05), (-.06, -.04), (0, -.07), (.06, -.04), (.06, .05)], "3C86F0", thick=.02, r=.006, steps=1, fade=0)


@word(-10, 8)
def coat(m):
    trunk(m, "red", wide=.28, high=.92, waist=.27, sleeves="red", long=.42, flare=1.2)
    m.lathe([(.13, 0), (.21, .02), (.2, .1), (.12, .13)], "FFF0D6", (0, .0, .85), sides=16, steps=2, oval=.75)
    m.lathe([(.31, 0), (.355, .03), (.31, .07)], "FFF0D6", (0, 0, -.02), sides=20, steps=1, oval=.62)
    for s in (1, -1): m.ball((s * .49, -.02, .27), (.25, .22, .11), "FFF0D6", n=5)
    m.line([(0, .84), (0, .45), (0, .06)], .014, "A82A2A", fade=0)
    buttons(m, "yellow", (.72, .54, .36, .18), x=-.05, r=.06)
    for s in (1, -1): m.patch(s * .17, .28, [(-.07, -.06), (.07, -.06), (.07, .06), (-.07, .06)], "D93C38", thick=.03, r=.01, steps=1, fade=0)


@word(-10, 8)
def vest(m):
    half = [(.02, .02), (.34, .04), (.33, .4), (.27, .52), (.29, .72), (.32, .86), (.16, .92), (.09, .74), (.02, .56)]
    for s in (1, -1):
        o = (np.array(half) * (s, 1))[::s]
        plate(m, corners(o, .2), .16, "F07A2C", (0, .0, 0), turn=s * 7, r=.07, steps=1, round_steps=4, fade=.2)
    plate(m, corners([(-.33, .04), (.33, .04), (.32, .4), (.26, .52), (.3, .84), (.14, .9), (-.14, .9), (-.3, .84), (-.26, .52), (-.32, .4)], .2), .1, "C95A18", (0, .12, 0), r=.045, steps=1, fade=.1)
    for s in (1, -1):
        m.line([(s * .06, .1), (s * .16, .07), (s * .3, .09)], .012, "FFE9C4", fade=0)
        m.line([(s * .12, .3), (s * .2, .295), (s * .28, .3)], .022, "FFE9C4", fade=0)
        m.line([(s * .045, .5), (s * .09, .66), (s * .15, .84)], .02, "FFE9C4", fade=0)
    buttons(m, "yellow", (.46, .33, .2), x=-.055, r=.06)


@word(-10, 8)
def dress(m):
    m.lathe([(.44, 0), (.47, .02), (.4, .2), (.26, .44), (.15, .56), (.19, .72), (.2, .82), (.13, .92)], "pink", sides=24, steps=2, oval=.7, fade=.25)
    for k in range(16):
        a = k * math.pi / 8
        m.ball((math.cos(a) * .45, math.sin(a) * .315, .02), (.2, .17, .11), "white", n=4, fade=0)
    m.lathe([(.15, .5), (.185, .53), (.175, .6), (.15, .62)], "purple", sides=20, steps=1, oval=.72, fade=0)
    m.ball((.19, .0, .84), (.22, .2, .17), "pink", n=6, mirror=True)
    for s in (1, -1): m.ball((s * .07, -.15, .56), (.14, .05, .1), "purple", n=4, rot=(0, s * -18, 0), fade=0)
    m.ball((0, -.16, .56), (.05, .05, .05), "yellow", n=3)
    for x, z in ((-.2, .3), (0, .34), (.2, .28), (-.1, .18), (.12, .16), (-.3, .16), (.31, .14)): m.stick(x, z, (.06, .02, .06), "white", n=4, fade=0)


@word(-10, 10)
def skirt(m):
    turn = np.linspace(0, 2 * math.pi, 120, endpoint=False)
    rings = []
    for r, z, deep in ((.25, .56, .0), (.3, .44, .05), (.38, .26, .07), (.49, .04, .08), (.5, .0, .08), (.42, .0, .08)):
        k = r * (1 + deep * np.sin(turn * 12)); rings.append(np.column_stack([np.cos(turn) * k, np.sin(turn) * k * .76, np.full(120, z)]))
    v, f = loft(rings[::-1])
    m.add(v, f, "4A8DF0", fade=.3)
    m.lathe([(.24, .52), (.285, .54), (.28, .64), (.24, .66)], "yellow", sides=20, steps=1, oval=.77, fade=0)
    m.ball((0, -.215, .59), (.09, .05, .09), "white", n=4, fade=0)


@word(-8, 8)
def underpants(m):
    side = corners([(-.44, .52), (-.4, .2), (-.2, .12), (-.08, 0), (.08, 0), (.2, .12), (.4, .2), (.44, .52)], .1)
    puff(m, side - (0, .3), .34, "white", (0, 0, .3), n=5, fade=.15)
    m.tube([(-.42, 0, .52), (-.2, -.14, .54), (0, -.17, .54), (.2, -.14, .54), (.42, 0, .52)], .045, "red", sides=8, steps=2, fade=0)
    for s in (1, -1): m.line([(s * .36, .2), (s * .22, .17), (s * .11, .06)], .025, "red", fade=0)
    for x, z in ((-.24, .4), (0, .42), (.24, .4), (-.12, .28), (.12, .28), (0, .14)):
        m.patch(x, z, [(0, -.045), (.05, .01), (.03, .04), (0, .025), (-.03, .04), (-.05, .01)], "red", thick=.02, r=.005, fade=0)



@word(-58, 14)
def boot(m):
    m.tube([(0, .22, .19), (0, 0, .17), (0, -.24, .17)], (.19, .18, .195), "yellow", sides=16, steps=3, fade=.1)
    m.tube([(0, .18, .2), (0, .19, .4), (0, .2, .66)], (.18, .18, .2), "yellow", sides=16, steps=2, fade=.1)
    m.lathe([(.19, -.08), (.235, -.06), (.235, .04), (.19, .05), (.17, .02), (.16, -.05), (0, -.06)], "FFE08A", (0, .2, .84), sides=20, steps=1, fade=0)
    m.lathe([(.165, .0), (0, .001)], "8C5A1E", (0, .2, .81), sides=18, steps=1, fade=0)
    m.slab([(-.16, -.38), (0, -.44), (.16, -.38), (.19, -.14), (.15, .1), (.18, .26), (.12, .4), (-.12, .4), (-.18, .26), (-.15, .1), (-.19, -.14)], .09, "red", steps=2, r=.035, fade=0)


@word(-58, 10)
def sock(m):
    m.tube([(0, .24, .17), (0, 0, .16), (0, -.24, .15)], (.17, .165, .17), "white", sides=16, steps=3, fade=.1)
    m.tube([(0, .2, .18), (0, .2, .4), (0, .2, .72)], (.16, .155, .17), "white", sides=16, steps=2, fade=0)
    m.ball((0, -.3, .15), (.36, .28, .32), "red", n=8, fade=0)
    m.ball((0, .3, .14), (.33, .26, .28), "red", n=8, fade=0)
    for z, c in ((.44, "blue"), (.57, "yellow"), (.7, "blue")): m.lathe([(.14, -.03), (.178, -.022), (.18, .022), (.14, .03)], c, (0, .2, z), sides=18, steps=1, fade=0)
    m.lathe([(.16, 0), (.2, .01), (.205, .15), (.17, .16), (.15, .1), (0, .1)], "red", (0, .2, .78), sides=20, steps=1, fade=0)


@word(-58, 16)
def shoe(m):
    m.tube([(0, .28, .21), (0, .04, .19), (0, -.3, .13)], (.17, .165, .15), "3C86F0", sides=16, steps=3, fade=.1)
    m.slab([(-.13, -.42), (0, -.47), (.13, -.42), (.185, -.24), (.16, .04), (.18, .26), (.12, .44), (-.12, .44), (-.18, .26), (-.16, .04), (-.185, -.24)], .12, "white", steps=2, r=.05, fade=0)
    m.ball((0, -.35, .14), (.32, .23, .2), "white", n=7, fade=0)
    m.tube([(math.cos(a) * .11, .27 + math.sin(a) * .14, .37) for a in np.linspace(0, 2 * math.pi, 17)], .045, "2F6FD8", sides=8, steps=1, fade=0)
    m.ball((0, .27, .36), (.2, .27, .04), "navy", n=6, fade=0)
    tree = m.tree()
    for y in (-.18, -.08, .02): m.tube([tree.ray_cast(Vector((x, y, 3)), Vector((0, 0, -1)))[0] for x in (-.08, 0, .08)], .022, "white", sides=6, steps=2, fade=0)
    for s in (1, -1): m.tube([(0, .02, .36), (s * .1, -.04, .43), (s * .16, -.1, .37), (s * .05, -.06, .35)], .018, "white", sides=6, steps=3, fade=0)
    m.ball((.155, .1, .22), (.05, .3, .07), "yellow", n=5, rot=(18, 0, 0), mirror=True, fade=0)


@word(-8, 8)
def mitten(m):
    m.box((0, 0, .58), (.52, .2, .68), "red", r=.1, n=7, taper=1.0, fade=.2)
    m.ball((0, 0, .82), (.52, .22, .4), "red", n=7, fade=0)
    m.tube([(.18, 0, .42), (.34, -.01, .52), (.4, -.01, .68)], (.09, .1, .085), "red", sides=10, steps=2, fade=0)
    m.lathe([(.2, 0), (.27, .01), (.27, .17), (.2, .19)], "white", (0, 0, .08), sides=18, steps=1, oval=.5, fade=.1)
    for a in (0, 60, 120):
        d = (math.cos(math.radians(a)) * .15, math.sin(math.radians(a)) * .15)
        m.line([(-.02 - d[0], .66 - d[1]), (-.02, .66), (-.02 + d[0], .66 + d[1])], .02, "white", fade=0)


@word(-8, 8)
def glove(m):
    m.box((0, 0, .46), (.44, .18, .42), "teal", r=.088, n=7, taper=1.06, fade=.1)
    for x, h in ((-.17, .86), (-.06, .97), (.06, .95), (.17, .84)): m.tube([(x, 0, .56), (x * 1.25, 0, h)], (.075, .068), "teal", sides=10, steps=2, fade=0)
    m.tube([(.16, -.01, .38), (.31, -.03, .5), (.38, -.03, .64)], (.085, .078, .07), "teal", sides=10, steps=2, fade=0)
    m.lathe([(.17, 0), (.24, .01), (.24, .16), (.18, .18)], "yellow", (0, 0, .1), sides=18, steps=1, oval=.55, fade=.1)
    for x in (-.1, 0, .1): m.line([(x, .42), (x * 1.1, .56)], (.012, .016), "17807F", fade=0)


@word(-8, 6)
def bow(m):
    for s in (1, -1):
        m.cloud([(s * .16, 0, .52, .1), (s * .34, 0, .56, .2), (s * .36, 0, .44, .17)], "pink", n=9, blend=.06, center=(s * .3, 0, .5), fade=.2)
        m.tube([(s * .04, .02, .46), (s * .14, .02, .26), (s * .26, .02, .06)], (.06, .085, .11), "F0689A", sides=9, steps=2, flat=.35, fade=.2)
        m.line([(s * .12, .52), (s * .24, .54), (s * .34, .52)], (.012, .018, .006), "E0588C", fade=0)
    m.ball((0, -.05, .5), (.2, .26, .24), "F0689A", n=7)


@word(-14, 10)
def button(m):
    m.lathe([(0, -.05), (.4, -.05), (.47, 0), (.45, .07), (.37, .08), (.33, .04), (0, .04)], "F0504A", (0, 0, .48), rot=(78, 0, 0), sides=28, steps=1, fade=.15)
    for x, z in ((-.11, .11), (.11, .11), (-.11, -.11), (.11, -.11)): m.stick(x, .48 + z, (.13, .02, .13), "7A1F28", n=5, fade=0)


@word(-28, 14)
def cap(m):
    m.lathe([(.42, 0), (.44, .04), (.41, .2), (.28, .36), (0, .42)], "blue", (0, .1, .06), sides=20, steps=3, fade=.3)
    m.slab([(-.4, 0), (-.3, -.3), (0, -.44), (.3, -.3), (.4, 0), (.2, .06), (-.2, .06)], .05, "red", (0, -.2, .05), rot=(9, 0, 0), r=.024, steps=2, fade=.1)
    m.ball((0, .1, .49), (.09, .09, .05), "red", n=4)
    for k in range(6):
        a = k * math.pi / 3 + math.pi / 6
        m.tube([(math.cos(a) * r, .1 + math.sin(a) * r, z + .06) for r, z in ((.445, .05), (.42, .2), (.29, .36), (.05, .425))], .01, "2A63C0", sides=4, steps=2, fade=0)
    puff(m, spline(star_shape(.12), 2, closed=True), .05, "white", (0, -.325, .23), n=4, lean=-14, fade=0)


@word(-12, 16)
def crown(m):
    n = 48
    a = np.arange(n) * 2 * math.pi / n + math.pi / 2 * 3
    t = np.abs(((a - math.pi * 1.5) / (2 * math.pi) * 8) % 1 - .5) * 2                      # 1 at eight points, 0 between them
    row = lambda r, z: np.column_stack([np.cos(a) * r, np.sin(a) * r, z + np.zeros(n)])
    top = .24 + .27 * t
    v, f = loft([row(.37, .0), row(.42, .0), row(.42, .12), row(.43 + .04 * t, top - .02), row(.42 + .04 * t, top), row(.4 + .04 * t, top - .02), row(.38, .12), row(.37, 0)], False)
    m.add(v, f, "FFC933", fade=.15)
    for k in range(8):
        b = math.pi * 1.5 + k * math.pi / 4
        c, s = math.cos(b), math.sin(b)
        m.ball((c * .452, s * .452, .53), (.11, .11, .11), "FFE58A", n=5, fade=0)
        m.ball((c * .43, s * .43, .1), (.1, .1, .12), ("red", "blue", "green", "purple")[k % 4], n=5, fade=0)
    m.ball((0, 0, .1), (.76, .76, .44), "C23A6B", n=8, fade=0)


@word(-14, 10)
def glasses(m):
    for s in (1, -1):
        m.tube([(s * .3 + math.cos(a) * .23, -.0, .3 + math.sin(a) * .21) for a in np.linspace(0, 2 * math.pi, 21)], .042, "red", sides=8, steps=1, fade=.1)
        m.ball((s * .3, .0, .3), (.42, .03, .38), "D6F1FF", n=7, fade=0)
        m.tube([(s * .52, .0, .36), (s * .56, .06, .36), (s * .56, .5, .34), (s * .55, .64, .22)], (.036, .034, .03, .034), "red", sides=7, steps=2, fade=0)
    m.tube([(-.09, 0, .34), (0, -.02, .38), (.09, 0, .34)], .034, "red", sides=7, steps=2, fade=0)


@word(-26, 14)
def ring(m):
    m.tube([(math.cos(a) * .34, 0, .36 + math.sin(a) * .34) for a in np.linspace(-math.pi / 2, 1.5 * math.pi, 31)], .055, "FFC933", sides=10, steps=1, fade=.2)
    m.lathe([(.09, .66), (.14, .7), (.12, .75)], "FFC933", sides=10, steps=1, fade=0)
    m.lathe([(0, .68), (.2, .88), (.14, .96), (0, .96)], "5BD0F5", sides=8, steps=1, fade=.35)
    m.lathe([(.15, .945), (.13, .968), (0, .97)], "D6F6FF", sides=8, steps=1, fade=0)


@word(-8, 8)
def scarf(m):
    stripes = ("red", "yellow")
    a = np.linspace(0, 2 * math.pi, 25)
    for i in range(12):
        t = a[i * 2:i * 2 + 3]
        m.tube([(math.cos(q) * .36, math.sin(q) * .24, .78 + math.sin(q) * .03) for q in t], .125, stripes[i % 2], sides=10, steps=1, fade=.1)
    for x, lean, n in ((-.08, -.02, 5), (.14, .05, 4)):
        for i in range(n):
            z = .7 - i * .12
            m.box((x + lean * i, -.27 - .012 * (x > 0), z), (.22, .1, .13), stripes[i % 2], r=.04, n=5, rot=(0, -math.degrees(lean * 6), 0), fade=0)
        for k in range(4): m.tube([(x + lean * (n - 1) + (k - 1.5) * .055, -.27, .7 - n * .12 + .06), (x + lean * n + (k - 1.5) * .06, -.27, .7 - n * .12 - .04)], .018, "red", sides=5, steps=1, fade=0)
    m.ball((.02, -.29, .72), (.26, .18, .24), "red", n=6)


@word(-8, 6)
def tie(m):
    plate(m, corners([(-.12, .0), (0, -.12), (.12, 0), (.07, .62), (-.07, .62)], .08), .09, "blue", (0, .045, .14), r=.035, steps=1, fade=.2)
    plate(m, corners([(-.08, .0), (.08, 0), (.13, .18), (-.13, .18)], .12), .13, "3070DC", (0, .065, .72), r=.045, steps=1, fade=0)
    for z in (.24, .4, .56): m.line([(-.055, z - .035), (.055, z + .035)], .024, "yellow", fade=0)
    for s in (1, -1): m.tube([(s * .1, .02, .9), (s * .2, .06, 1.0), (s * .1, .2, 1.08), (0, .22, 1.09)], .035, "blue", sides=7, steps=2, flat=.8, fade=0)


@word(-10, 8)
def wig(m):
    m.lathe([(.24, 0), (.26, .02), (.1, .06), (.09, .24)], "wood", sides=16, steps=1)
    m.ball((0, -.02, .5), (.5, .46, .6), "FFE9C4", n=8, fade=.15)
    for k in range(44):
        z = 1 - (k + .5) / 44 * 1.5; a = k * 2.399963; r = math.sqrt(max(0, 1 - z * z))
        x, y = math.cos(a) * r, math.sin(a) * r
        if y < -.3 and z < .42 and abs(x) < .68: continue
        m.ball((x * .4, y * .34 + .04, .6 + z * .34), (.27, .27, .27), ("red", "D83A3A")[k % 3 == 0], n=4, fade=.1)
    m.ball((0, -.27, .5), (.09, .1, .1), "FFDDAE", n=4, fade=0)


@word(-6, 6, "zip")
def zipper(m):
    for s in (1, -1):
        m.tube([(s * .24, .02, 1.02), (s * .2, .02, .8), (s * .1, .02, .56), (s * .1, .02, .02)], .1, "3C86F0", sides=8, steps=3, flat=.3, fade=.1)
        for k in range(7): m.box((s * .026, -.035, .05 + k * .068 + (.034 if s > 0 else 0)), (.075, .06, .04), "FFD45A", r=.014, n=3, fade=0)
        for z, x in ((.64, .055), (.72, .085), (.8, .11), (.88, .13), (.96, .145)): m.box((s * x, -.035, z), (.075, .06, .04), "FFD45A", r=.014, n=3, rot=(0, s * 14, 0), fade=0)
    m.box((0, -.06, .56), (.17, .1, .15), "A9B4C8", r=.035, n=5, taper=1.25, fade=0)
    m.tube([(0, -.11, .55), (0, -.14, .46), (0, -.13, .28)], (.024, .04, .05), "C7D0E0", sides=8, steps=2, flat=.5, fade=0)
