"""The pieces that landscapes are made of. Sizes in metres beside a child of 1.3 m; each stands on the ground at its middle and fits the others.
Each function makes one piece; @piece says how many triangles it may have."""
from functools import wraps
from lettering import *

PIECES = {}
TOY = 2.2                                                   # trees, bushes and rocks are drawn small, then grown


def piece(triangles, scale=1):
    def keep(make):
        made = {}
        @wraps(make)
        def get(*a, **k):
            key = (a, tuple(sorted(k.items())))
            if key not in made: made[key] = slim(make(*a, **k), triangles, scale)
            return made[key]
        PIECES[make.__name__.replace("_", "-")] = get
        return get
    return keep


def ring(n, r, start=0):
    a = np.arange(n) * 2 * math.pi / n + start
    return np.column_stack([np.cos(a), np.sin(a)]) * r


# ---- plants and stones
@piece(420, TOY)
def tree(crown="leaf", fruit="red"):
    m = Clay("Tree")
    m.lathe([(.17, 0), (.1, .08), (.075, .3), (.08, .6), (.05, .8)], "wood", sides=8, steps=1)
    m.tube([(.03, 0, .42), (.17, -.02, .56), (.24, 0, .66)], (.04, .035, .03), "wood", sides=5, steps=1)
    m.cloud([(0, 0, 1.3, .36), (.27, 0, 1.05, .27), (-.27, .04, 1.08, .29), (0, -.22, 1.02, .27), (0, .24, 1.05, .27), (.12, .05, 1.5, .22)], crown, n=7, blend=.03, fade=.5)
    for x, z in ((-.24, 1.1), (.06, .98), (.2, 1.24), (-.1, 1.42), (.36, 1.02)) if fruit else ():
        m.ball(m.front(x, z, .015)[0], (.1, .1, .1), fruit, n=2)
    return m


@piece(240, TOY)
def pine(color="teal"):
    m = Clay("Pine")
    m.lathe([(.11, 0), (.07, .08), (.06, .4)], "cocoa", sides=6, steps=1)
    for z, r, h in ((.28, .4, .55), (.62, .32, .5), (.95, .23, .48)):
        m.lathe([(r * .5, z + .02), (r * .97, z + .01), (r, z + .06), (r * .72, z + h * .4), (r * .25, z + h * .85), (0, z + h)], color, sides=12, steps=1, fade=.5)
    return m


@piece(260, TOY)
def bush(flower="pink"):
    m = Clay("Bush")
    m.cloud([(0, 0, .16, .21), (.22, .02, .12, .16), (-.2, 0, .13, .17), (.03, -.12, .1, .15)], "green", n=5, blend=.02, fade=.5)
    for x, z in ((-.2, .2), (.02, .27), (.22, .17), (-.04, .12)) if flower else ():
        at, rot = m.front(x, z)
        m.ball(at, (.085, .04, .085), flower, n=2, rot=rot)
    return m


@piece(120, TOY)
def rock():
    m = Clay("Rock")
    m.box((0, 0, .12), (.42, .34, .28), "stone", r=.12, n=3, taper=.75, rot=(4, 5, 20), fade=.6)
    m.box((.22, -.08, .06), (.2, .18, .16), "stone", r=.07, n=3, taper=.8, rot=(0, -6, -25), fade=.6)
    return m


@piece(70, TOY)
def flower(color="pink"):
    m = Clay("Flower")
    m.tube([(0, 0, 0), (.01, 0, .1), (0, 0, .18)], .012, "leaf", sides=3, steps=1)
    a = np.radians([72 * k + d for k in range(5) for d in (0, 18, 54)])
    petals = np.column_stack([np.cos(a), np.sin(a)]) * np.tile((.05, .085, .085), 5)[:, None]
    v = np.vstack([np.column_stack([petals[:, 0], np.full(15, -.02), petals[:, 1]]), [(0, -.035, 0)], [(0, .005, 0)]])
    m.add(v, [[i, (i + 1) % 15, 15] for i in range(15)] + [[(i + 1) % 15, i, 16] for i in range(15)], color, (0, 0, .195), fade=.1)
    m.lathe([(.03, 0), (.02, .014), (0, .018)], "yellow", (0, -.028, .195), rot=(90, 0, 0), sides=6, steps=1)
    return m


# ---- buildings
ARCH = lambda w, h: [(-w, 0), (w, 0)] + [(w * math.cos(t), h - w + w * math.sin(t)) for t in np.linspace(0, math.pi, 7)]
DOOR_AT = dict(cottage=(-.55, -1.22), shop=(0, -1.42))      # where a house's door stands


def window(m, x, y, z, w=.62, h=.66, box=True):
    m.box((x, y, z), (w + .16, .1, h + .16), "white", r=.05, n=3)
    m.box((x, y - .045, z), (w, .06, h), "sky", r=.02, n=1, fade=.5)
    m.box((x, y - .07, z), (.06, .06, h), "white", r=.02, n=1); m.box((x, y - .07, z), (w, .06, .06), "white", r=.02, n=1)
    if box:
        m.box((x, y - .14, z - h / 2 - .12), (w + .24, .26, .18), "wood", r=.05, n=3)
        for k, c in enumerate(("pink", "yellow", "purple", "pink")): m.ball((x + (k - 1.5) * .21, y - .15, z - h / 2 + .04), (.22, .2, .2), c, n=2)


def gable(m, w, d, wall, roof, z, rise, over=.22, thick=.2):
    """A saddle roof along Y on walls of height z."""
    m.slab([(-w / 2 + .05, 0), (w / 2 - .05, 0), (0, rise)], d - .08, wall, (0, d / 2 - .04, z - .05), rot=(90, 0, 0), steps=1, r=.04, round_steps=2, fade=0)
    slope = math.atan2(rise, w / 2); length = math.hypot(rise, w / 2) + over
    for s in (1, -1):
        m.box((s * (w / 4 + over * .38 * math.cos(slope)), 0, z + rise / 2 - over * .38 * math.sin(slope) + thick * .45), (length, d + .3, thick), roof, r=thick * .48, n=3, rot=(0, s * math.degrees(slope), 0), fade=.3)
    m.tube([(0, -d / 2 - .15, z + rise + thick * .5), (0, d / 2 + .15, z + rise + thick * .5)], thick * .62, roof, sides=6, steps=1)


def doorway(m, x, y, w=.5, h=1.75):
    """Frame, step and a dark room behind the door, which is a piece of its own."""
    m.slab(ARCH(w + .13, h + .13), .14, "white", (x, y + .05, .06), rot=(90, 0, 0), steps=1, r=.05, round_steps=2)
    m.slab(ARCH(w, h), .03, "5B4A78", (x, y - .09, .08), rot=(90, 0, 0), steps=1, r=.005, round_steps=2, fade=0)
    m.box((x, y - .35, .05), (w * 2 + .5, .6, .16), "stone", r=.07, n=3)


@piece(900)
def cottage(wall="cream", roof="red", chimney=True):
    m = Clay("Cottage")
    m.box((0, 0, 1.1), (2.9, 2.3, 2.3), wall, r=.14, n=3, fade=0)
    m.box((0, 0, .1), (3.04, 2.44, .34), "stone", r=.1, n=3)
    m.box((0, 0, 2.2), (3.04, 2.46, .2), "wood", r=.07, n=3)
    gable(m, 2.9, 2.3, wall, roof, 2.25, 1.35)
    if chimney:
        m.box((.85, .5, 3.3), (.42, .42, 1.1), "stone", r=.08, n=3); m.box((.85, .5, 3.85), (.56, .56, .2), "white", r=.08, n=3)
    doorway(m, *DOOR_AT["cottage"])
    window(m, .75, -1.15, 1.3)
    m.slab(ring(10, .27), .14, "white", (0, -1.06, 2.75), rot=(90, 0, 0), steps=1, r=.04, round_steps=2)
    m.slab(ring(10, .19), .14, "sky", (0, -1.1, 2.75), rot=(90, 0, 0), steps=1, r=.02, round_steps=2, fade=.5)
    return m


@piece(1250)
def shop(wall="FFE08A", roof="blue"):
    """A wider house with a tower of its own, for the door that matters most."""
    m = Clay("Shop")
    m.box((0, 0, 1.2), (4.0, 2.7, 2.5), wall, r=.16, n=3, fade=0)
    m.box((0, 0, .1), (4.16, 2.86, .34), "stone", r=.1, n=3)
    m.box((0, 0, 2.4), (4.16, 2.86, .2), "white", r=.07, n=3)
    gable(m, 4.0, 2.7, wall, roof, 2.45, 1.5)
    doorway(m, *DOOR_AT["shop"], w=.6, h=1.9)
    for s in (1, -1): window(m, s * 1.28, -1.35, 1.35, w=.56, h=.7)
    m.lathe([(.34, 3.5), (.34, 4.35), (.3, 4.4)], "white", sides=10, steps=1)
    m.lathe([(.3, 4.32), (.55, 4.34), (.54, 4.42), (.28, 4.85), (0, 5.2)], "red", sides=10, steps=1, fade=.3)
    m.ball((0, 0, 5.24), (.22, .22, .22), "yellow", n=2)
    m.ball((0, -.3, 3.98), (.34, .2, .4), "yellow", n=3)
    return m


@piece(90)
def door(color="teal", w=.5, h=1.75):
    """Hinge at its left edge (x = 0), seen from the front."""
    m = Clay("Door")
    m.slab(ARCH(w - .01, h - .01), .1, color, (w, .03, .08), rot=(90, 0, 0), steps=1, r=.035, round_steps=2)
    m.ball((w * 1.68, -.1, .9), (.12, .12, .12), "yellow", n=2)
    return m


@piece(700)
def lighthouse():
    m = Clay("Lighthouse")
    m.box((.2, 0, -.1), (3.6, 3.0, .9), "stone", r=.4, n=3, taper=.8, rot=(0, 3, 10), fade=.6)
    m.box((-1.3, -.8, -.2), (1.4, 1.3, .8), "stone", r=.35, n=3, taper=.8, rot=(0, 3, 40), fade=.6)
    for k in range(5):
        r = lambda z: 1.0 - z * .105
        z = .2 + k * .85
        m.lathe([(r(z), z), (r(z + .85), z + .85)], ("white", "red")[k % 2], sides=14, steps=1, fade=0)
    m.lathe([(.7, 4.4), (.82, 4.45), (.82, 4.6), (.6, 4.62)], "white", sides=14, steps=1)
    m.lathe([(.42, 4.55), (.42, 5.15)], "yellow", sides=10, steps=1, fade=0)
    m.lathe([(.4, 5.1), (.66, 5.12), (.62, 5.22), (.3, 5.55), (0, 5.75)], "red", sides=12, steps=1)
    m.ball((0, 0, 5.78), (.2, .2, .2), "yellow", n=2)
    m.slab(ARCH(.28, 1.0), .2, "teal", (0, -.88, .3), rot=(90, 0, 0), steps=1, r=.04, round_steps=2)
    for z in (2.1, 3.3): m.slab(ring(8, .17), .3, "sky", (0, -.55, z), rot=(90, 0, 0), steps=1, r=.04, round_steps=2)
    return m


# ---- harbour
@piece(330)
def jetty(planks=9, length=4.6):
    """Runs along X from 0, its deck level with the ground."""
    m = Clay("Jetty")
    step = length / planks
    for k in range(planks):
        m.box((step * (k + .5), 0, -.02), (step * .9, 1.5, .12), mix("wood", "sand", .25 if k % 2 else .45), r=.04, n=1, fade=0)
    for x in (.5, length / 2, length - .25):
        for y in (-.7, .7): m.tube([(x, y, -.9), (x, y, .4)], .12, "cocoa", sides=6, steps=1)
    return m


@piece(420)
def sailboat(hull="red", sail="white"):
    """Floats at z = 0, sails towards +X."""
    m = Clay("Sailboat")
    shape = np.array([(-1.1, -.38), (-.2, -.5), (.7, -.38), (1.35, 0), (.7, .38), (-.2, .5), (-1.1, .38)])
    layer = lambda k, z, d=0: np.column_stack([shape * k + (d, 0), np.full(len(shape), z)])
    m.add(*loft([layer(.62, -.35), layer(.85, -.05), layer(1, .38, .03), layer(1.04, .46, .03), layer(.9, .46, .03), layer(.84, .25, .02)]), hull, fade=.4)
    m.add(*loft([layer(.9, .3, .02), layer(.88, .34, .02)]), "wood", fade=0)
    m.tube([(.1, 0, .2), (.1, 0, 3.0)], .055, "cocoa", sides=5, steps=1)
    m.slab([(0, 0), (-1.15, .05), (-.75, 1.1), (0, 2.2)][::-1], .09, sail, (.02, .045, .65), rot=(90, 0, 0), steps=2, r=.04, round_steps=2, fade=.2)
    m.slab([(0, 0), (.85, .1), (.3, 1.2), (0, 1.75)], .07, "yellow", (.2, .035, .65), rot=(90, 0, 0), steps=2, r=.03, round_steps=2, fade=.2)
    m.slab([(0, 0), (-.45, .13), (0, .26)][::-1], .05, "red", (.1, .02, 2.78), rot=(90, 0, 0), steps=1, r=.02, round_steps=2)
    return m


@piece(200)
def rowing_boat(hull="teal"):
    m = Clay("RowingBoat")
    shape = np.array([(-.95, -.3), (-.1, -.45), (.6, -.33), (1.05, 0), (.6, .33), (-.1, .45), (-.95, .3)])
    layer = lambda k, z: np.column_stack([shape * k, np.full(len(shape), z)])
    m.add(*loft([layer(.65, -.25), layer(.88, 0), layer(1, .32), layer(1.04, .38), layer(.88, .38), layer(.75, .08)]), hull, fade=.4)
    for x in (-.45, .25): m.box((x, 0, .24), (.26, .78, .07), "wood", r=.02, n=1)
    return m


@piece(160)
def barrel():
    m = Clay("Barrel")
    m.lathe([(.28, 0), (.36, .38), (.28, .78), (.22, .74)], "wood", sides=10, steps=2)
    for z in (.18, .58): m.lathe([(.33, z - .05), (.36, z), (.33, z + .06)], "stone", sides=10, steps=1)
    return m


@piece(110)
def crate(color="wood"):
    m = Clay("Crate")
    m.box((0, 0, .35), (.7, .7, .7), color, r=.05, n=3)
    for z in (.1, .6): m.box((0, 0, z), (.76, .76, .13), mix(color, "cream", .35), r=.04, n=1)
    return m


@piece(60)
def bollard():
    m = Clay("Bollard")
    m.lathe([(.14, 0), (.12, .28), (.19, .34), (.17, .46), (0, .5)], "navy", sides=8, steps=1)
    return m


@piece(220)
def lamp():
    m = Clay("Lamp")
    m.lathe([(.2, 0), (.18, .12), (.07, .2), (.055, 2.0), (.12, 2.08)], "navy", sides=7, steps=1)
    m.lathe([(.12, 2.06), (.2, 2.4), (.17, 2.46)], "FFE9A0", sides=8, steps=1, fade=0)
    m.lathe([(.26, 2.42), (.25, 2.48), (.1, 2.64), (0, 2.72)], "navy", sides=8, steps=1)
    return m


@piece(130)
def fence():
    """One metre and a half along X."""
    m = Clay("Fence")
    for x in (-.5, 0, .5): m.slab([(-.11, 0), (.11, 0), (.11, .55), (0, .7), (-.11, .55)], .09, "white", (x, .05, 0), rot=(90, 0, 0), steps=1, r=.03, round_steps=2)
    for z in (.18, .44): m.box((0, .06, z), (1.5, .05, .1), "white", r=.02, n=1)
    return m


# ---- far away and above
@piece(230)
def cloud():
    m = Clay("Cloud")
    m.cloud([(0, 0, .5, .75), (.85, 0, .3, .55), (-.8, .05, .32, .58), (.3, -.15, .25, .6), (-.3, 0, .2, .6)], "FFFFFF", n=7, blend=.05, fade=0)
    return m


@piece(90)
def hill(color="green", w=9., h=3.):
    m = Clay("Hill")
    m.lathe([(1.02, -.05), (.97, .12), (.8, .5), (.5, .83), (.2, .98), (0, 1)], color, sides=12, steps=1, fade=.3)
    m.v = [v * (w / 2, w / 2.6, h) for v in m.v]
    return m


def gull():
    """A sea bird with a skeleton: its clips Fly and Glide loop."""
    m = Clay("Gull", dict(Root=("", (0, 0, 0)), Body=("Root", (0, 0, .1)), WingL=("Body", (.09, 0, .14)), TipL=("WingL", (.42, .02, .16))))
    m.ball((0, .02, .1), (.24, .56, .22), "white", n=3, bone="Body", fade=.2)
    m.ball((0, -.25, .2), (.19, .2, .19), "white", n=3, bone="Body")
    m.lathe([(.04, 0), (.028, .06), (0, .12)], "orange", (0, -.33, .19), rot=(95, 0, 0), sides=5, steps=1, bone="Body", fade=0)
    for s in (1, -1): m.ball((s * .08, -.3, .225), (.035, .045, .05), "ink", n=1, bone="Body", fade=0)
    m.slab([(-.05, 0), (.05, 0), (.12, .2), (-.12, .2)], .03, "stone", (0, .24, .1), steps=1, r=.012, round_steps=2, bone="Body")
    m.slab([(.04, -.13), (.42, -.12), (.46, .1), (.05, .14)], .045, "white", (0, 0, .13), steps=1, r=.02, round_steps=2, bone="WingL", mirror=True)
    m.slab([(.4, -.12), (.72, .02), (.8, .12), (.44, .11)], .035, "stone", (0, 0, .135), steps=1, r=.015, round_steps=2, bone="TipL", mirror=True)
    return m


def gull_clips(m):
    m.clip("Fly", .8, {0: {"Wing": (0, 0, 32), "Tip": (0, 0, 10), "Body@": (0, -.03, 0)}, .5: {"Wing": (0, 0, -26), "Tip": (0, 0, -24), "Body@": (0, .05, 0)}})
    m.clip("Glide", 2.4, {0: {"Wing": (0, 0, 8), "Tip": (0, 0, -8), "Body": (0, 0, 4)}, .5: {"Wing": (0, 0, 12), "Tip": (0, 0, -4), "Body": (0, 0, -4)}})


# ---- signs
def board(m, w, h, z, color="wood", post=True):
    if post:
        for s in (1, -1): m.tube([(s * w * .36, .06, 0), (s * w * .36, .06, z)], .07, "cocoa", sides=6, steps=1)
    m.box((0, 0, z), (w, .16, h), color, r=.07, n=3, fade=.1)
    m.box((0, -.06, z), (w - .18, .1, h - .18), "cream", r=.04, n=3, fade=0)


@piece(900)
def sign_alphabet():
    """Three toy blocks with the first letters; stands over a door."""
    m = Clay("SignAlphabet")
    for x, z, turn, color, char, ink in ((-.72, 0, 4, "red", "A", "white"), (0, .06, -3, "green", "b", "white"), (.72, 0, 5, "purple", "c", "white")):
        b = Clay("b")
        b.box((0, 0, 0), (.68, .34, .68), color, r=.1, n=3, fade=.2)
        letter(b, char, (0, -.17, 0), .42, ink, thick=.3, depth=.5, sides=5, steps=4)
        r = np.array(Matrix.Rotation(math.radians(turn), 3, "Y"))
        m._put(np.vstack(b.v) @ r.T + (x, 0, z), b.f, np.vstack(b.c), sum(b.w, []))
    m.box((0, .06, -.4), (2.3, .36, .12), "wood", r=.05, n=3)
    return m


@piece(330)
def sign_options():
    """A gear on a round board."""
    m = Clay("SignOptions")
    m.slab(ring(14, .46), .12, "teal", (0, .06, 0), rot=(90, 0, 0), steps=1, r=.05, round_steps=2)
    teeth = [np.array((math.cos(a), math.sin(a))) * r for k in range(8) for a, r in ((k * math.pi / 4 - .22, .24), (k * math.pi / 4 - .15, .34), (k * math.pi / 4 + .15, .34), (k * math.pi / 4 + .22, .24))]
    m.slab(teeth, .09, "cream", (0, -.05, 0), rot=(90, 0, 0), steps=1, r=.02, round_steps=2, fade=0)
    m.slab(ring(10, .11), .04, "teal", (0, -.125, 0), rot=(90, 0, 0), steps=1, r=.01, round_steps=2, fade=0)
    return m


HEART = [(0, -.3), (.2, -.12), (.33, .08), (.28, .25), (.13, .28), (0, .17), (-.13, .28), (-.28, .25), (-.33, .08), (-.2, -.12)]


@piece(260)
def sign_credits():
    """A heart on a round board: the people who made all this."""
    m = Clay("SignCredits")
    m.slab(ring(14, .46), .12, "cream", (0, .06, 0), rot=(90, 0, 0), steps=1, r=.05, round_steps=2)
    m.slab(HEART, .12, "red", (0, -.04, -.01), rot=(90, 0, 0), steps=2, r=.05, round_steps=3, fade=.2)
    return m


@piece(300)
def sign_parents():
    """A key on a board: for grown-ups."""
    m = Clay("SignParents")
    board(m, .95, .6, 1.05, "purple")
    m.tube([(-.24 + math.cos(a) * .11, -.13, 1.05 + math.sin(a) * .11) for a in np.linspace(0, 2 * math.pi, 9)], .035, "orange", sides=5, steps=1, fade=0)
    m.tube([(-.12, -.13, 1.05), (.3, -.13, 1.05)], .035, "orange", sides=5, steps=1, fade=0)
    for x in (.17, .28): m.tube([(x, -.13, 1.05), (x, -.13, .93)], .032, "orange", sides=5, steps=1, fade=0)
    return m


@piece(150)
def notice_board():
    """An empty board of 2.4 by 1.4 for pictures."""
    m = Clay("NoticeBoard")
    board(m, 2.6, 1.6, 1.35)
    m.box((0, -.02, 2.25), (2.9, .5, .16), "red", r=.07, n=3)
    return m


@piece(220)
def gate():
    """A garden gate between two posts, 1.3 wide."""
    m = Clay("Gate")
    for k in range(5):
        x = (k - 2) * .24; h = .95 + .12 * math.cos(x * 2.4)
        m.slab([(-.09, 0), (.09, 0), (.09, h - .1), (0, h), (-.09, h - .1)], .08, "white", (x + .6, .04, .08), rot=(90, 0, 0), steps=1, r=.025, round_steps=2)
    for z in (.3, .75): m.box((.6, .06, z), (1.16, .06, .11), "white", r=.02, n=1)
    return m
