"""Picture words: people at work and at home, and what children do."""
from wordkit import *
from words_people import mood, cheeks
from words_animals import dog


def person(m, skin="skin", hair="cocoa", top="red", bottom="blue", shoes="white", leg=.22, body=.36, arms=None, legs=None, style="short", skirt=False, laugh=.07, thin=1.):
    """Adds a whole figure that faces the viewer; returns the height of its head's middle. Points of arms and legs are for the side x > 0,
    or for each side in turn."""
    both = lambda given, usual: given if given and len(given) == 2 and not np.isscalar(given[0][0]) else [given or usual, [(-x, y, z) for x, y, z in given or usual]]
    low = leg + .05
    for path in both(legs, [(.1, 0, low + .04), (.1, 0, .08)]):
        m.tube(path, (.085, .075) if len(path) == 2 else (.085, .08, .07), bottom if not skirt else skin, sides=9, steps=2)
        x, y, z = path[-1]
        m.ball((x, y - .05, z - .03), (.16, .24, .11), shoes, n=5, fade=.1)
    width = [(.05, low - .06), (.17, low - .03), (.195, low + .06), (.165, low + body * .62), (.1, low + body), (.06, low + body + .03)]
    if skirt: width = [(.2, low - .1), (.29, low - .08), (.25, low + .04), (.15, low + body * .62), (.1, low + body), (.06, low + body + .03)]
    m.lathe([(r * thin, z) for r, z in width], top, sides=18, steps=2, oval=.82, fade=.25)
    if not skirt: m.lathe([(.16 * thin, low - .05), (.2 * thin, low + .0), (.198 * thin, low + .07), (.17 * thin, low + .08)], bottom, sides=18, steps=1, oval=.84)
    h = low + body + .19
    if style == "long": m.cloud([(0, .08, h + .05, .29), (.2, .08, h - .2, .13), (-.2, .08, h - .2, .13)], hair, n=9, blend=.05, fade=.2)
    elif style: m.ball((0, .07, h + .06), (.56, .5, .52), hair, n=8)
    if style == "tails":
        for s in (1, -1):
            m.ball((s * .29, .06, h + .1), (.1, .1, .1), "yellow", n=4)
            m.tube([(s * .31, .06, h + .1), (s * .4, .05, h + .02), (s * .39, .03, h - .14)], (.07, .085, .04), hair, sides=9, steps=2)
    if style == "bun": m.ball((0, .1, h + .36), (.24, .24, .22), hair, n=6)
    m.ball((0, -.04, h), (.5, .45, .46), skin, n=9, fade=.1)
    m.ball((.25, .0, h - .02), (.08, .1, .12), skin, n=4, mirror=True)
    if style and style != "none":
        for s in (1, -1): m.line([(s * .0, h + .165), (s * .11, h + .155), (s * .2, h + .085)], (.03, .05, .03), hair, sides=7)
    if laugh: face(m, h + .01, gap=.105, eye=.085, mouth=laugh, drop=.095)
    else: m.eyes(.105, h + .01, .085)
    for path in both(arms, [(.12, 0, low + body - .05), (.23, -.03, low + body * .5), (.25, -.07, low + body * .22)]):
        m.tube(path, [.062] * (len(path) - 1) + [.054], top, sides=9, steps=2)
        m.ball(path[-1], (.115, .115, .115), skin, n=5)
    return h


def beside(m, other, at, scale=.55, turn=0):
    """Adds a second figure or object, made by its own function."""
    made = Clay("beside"); other(made)
    return m.place(made, at, turn, scale)


def heart(m, x, z, size, color="red", y=-.3):
    o = np.array([(0, -.5), (.34, -.18), (.5, .12), (.42, .38), (.2, .44), (0, .26), (-.2, .44), (-.42, .38), (-.5, .12), (-.34, -.18)]) * size
    plate(m, o, size * .3, color, (x, y, z), r=size * .12, fade=.1)


# ---- people
@word(-10, 8)
def man(m):
    h = person(m, "tan", "4A2E22", "teal", "navy", "cocoa", leg=.42, body=.42)
    m.line([(-.1, h - .1), (0, h - .085), (.1, h - .1)], (.02, .032, .02), "4A2E22", fade=0)
    for z in (.78, .68, .58): m.stick(0, z, (.035, .03, .035), "white", n=3, fade=0)


@word(-10, 8)
def dad(m):
    h = person(m, "skin", "8A4A2B", "orange", "blue", "white", leg=.42, body=.42, arms=[[(.12, 0, .84), (.27, -.03, .7), (.36, -.05, .58)], [(-.12, 0, .84), (-.25, -.02, .68), (-.28, -.06, .52)]])
    for s in (1, -1): m.line([(s * .21, h - .05), (s * .14, h - .14), (s * .0, h - .19)], (.02, .035, .035), "8A4A2B", fade=0)
    beside(m, lambda k: person(k, "skin", "8A4A2B", "yellow", "red", arms=[[(.12, 0, .56), (.24, -.03, .42), (.24, -.07, .32)], [(-.12, 0, .56), (-.25, -.02, .7), (-.3, -.04, .86)]]), (.56, -.02, 0), .62)


@word(-10, 8)
def mom(m):
    person(m, "skin", "5A3626", "purple", "purple", "red", leg=.4, body=.42, style="long", skirt=True, arms=[[(.12, 0, .82), (.26, -.03, .68), (.36, -.05, .57)], [(-.12, 0, .82), (-.24, -.02, .66), (-.28, -.06, .5)]])
    beside(m, lambda k: person(k, "skin", "5A3626", "pink", "pink", style="tails", skirt=True, arms=[[(.12, 0, .56), (.24, -.03, .42), (.24, -.07, .32)], [(-.12, 0, .56), (-.25, -.02, .7), (-.3, -.04, .86)]]), (.56, -.02, 0), .62)


@word(-10, 8)
def girl(m):
    person(m, "skin", "E08A2E", "blue", "blue", "red", style="tails", skirt=True, arms=[[(.12, 0, .56), (.32, -.05, .5), (.52, -.08, .68)], [(-.12, 0, .56), (-.24, -.02, .42), (-.26, -.06, .32)]])
    m.lathe([(.19, .34), (.205, .36), (.165, .52), (.1, .635)], "yellow", sides=18, steps=1, oval=.84, fade=0)
    heart(m, 0, .46, .12, y=-.15)


@word(-8, 12)
def baby(m):
    m.lathe([(0, 0), (.22, .01), (.25, .1), (.2, .26), (.12, .36), (.05, .38)], "skin", (0, .02, 0), sides=18, steps=2, fade=.15)
    m.lathe([(.1, 0), (.25, .01), (.275, .1), (.24, .17), (.2, .175)], "white", (0, .02, 0), sides=18, steps=1, fade=.1)
    for s in (1, -1):
        m.tube([(s * .14, -.1, .1), (s * .27, -.24, .1), (s * .3, -.32, .13)], (.09, .08, .065), "skin", sides=9, steps=2)
        m.ball((s * .3, -.35, .16), (.13, .1, .17), "skin", n=5)
        m.tube([(s * .13, 0, .3), (s * .26, -.05, .28), (s * .33, -.12, .36)], (.06, .06, .05), "skin", sides=9, steps=2)
        m.ball((s * .34, -.14, .39), (.11, .11, .11), "skin", n=5)
    m.ball((0, -.03, .62), (.6, .54, .53), "skin", n=9, fade=.1)
    m.ball((.3, .0, .6), (.09, .11, .13), "skin", n=4, mirror=True)
    m.tube([(0, -.04, .88), (.04, -.08, .97), (.11, -.1, .95), (.08, -.11, .9)], (.035, .03, .025, .012), "cocoa", sides=8, steps=3)
    m.eyes(.125, .63, .095)
    m.stick(.2, .54, (.09, .03, .06), "blush", n=4, mirror=True, out=-.004)
    m.stick(0, .5, (.15, .05, .11), "sky", n=6, fade=0); m.stick(0, .5, (.07, .08, .07), "yellow", n=5, out=.02, fade=0)


@word(-10, 8)
def doctor(m):
    h = person(m, "tan", "3A2A24", "white", "teal", "white", leg=.4, body=.44, style="short")
    m.line([(0, .8), (0, .6), (0, .42)], .012, "stone", fade=0)
    m.line([(-.1, .84), (-.09, .7), (0, .63), (.09, .7), (.1, .84)], .02, "3A4FA3", fade=0)
    m.stick(0, .6, (.08, .05, .08), "stone", n=5, fade=0)
    m.stick(.11, .58, (.08, .03, .03), "red", n=3, fade=0); m.stick(.11, .58, (.03, .035, .08), "red", n=3, fade=0)
    m.lathe([(.262, h + .12), (.28, h + .14), (.262, h + .16)], "ink", (0, 0, 0), sides=22, steps=1, fade=0)
    m.stick(0, h + .17, (.13, .05, .13), "stone", n=6, out=.01, fade=0)


@word(-10, 8)
def vet(m):
    person(m, "skin", "B8432E", "5CBF4E", "2F9E63", "white", leg=.36, body=.42, style="bun", arms=[[(.12, 0, .76), (.28, -.08, .66), (.36, -.26, .64)], [(-.12, 0, .76), (-.25, -.08, .6), (-.12, -.28, .56)]])
    m.line([(-.1, .77), (-.07, .66), (0, .6), (.07, .66), (.1, .77)], .022, "3A4FA3", fade=0); m.stick(0, .58, (.08, .05, .08), "stone", n=5, fade=0)
    m.box((.26, -.42, .2), (1.0, .48, .42), "C9D5E6", r=.06, n=3, fade=.1)                                # her patient sits on a table
    made = Clay("dog"); dog(made)
    made.lathe([(.07, -.07), (.085, -.06), (.085, .06), (.07, .07)], "white", (.08, -.185, .15), sides=10, steps=1, fade=0)
    m.place(made, (.5, -.4, .41), 0, .58)


@word(-10, 8)
def nurse(m):
    h = person(m, "cocoa", "2B2028", "sky", "sky", "white", leg=.36, body=.42, style="bun", skirt=True)
    m.lathe([(.2, 0), (.22, .01), (.24, .12), (.2, .13)], "white", (0, 0, h + .2), sides=20, steps=1, fade=0)
    heart(m, 0, h + .265, .1, y=-.235)
    m.patch(0, .52, corners([(-.15, -.17), (.15, -.17), (.11, .15), (-.11, .15)], .1), "white", thick=.03, r=.01, steps=1)


@word(-12, 8)
def farmer(m):
    h = person(m, "skin", "D98A3A", "red", "blue", "5A3626", leg=.36, body=.42, arms=[[(.12, 0, .74), (.28, -.05, .6), (.44, -.1, .62)], [(-.12, 0, .74), (-.23, -.03, .6), (-.25, -.07, .5)]])
    m.patch(0, .56, [(-.1, -.14), (.1, -.14), (.085, .1), (-.085, .1)], "blue", thick=.03, r=.01, steps=1)
    for s in (1, -1): m.line([(s * .075, .65), (s * .1, .74), (s * .1, .8)], .022, "blue", fade=0); m.stick(s * .075, .65, (.035, .03, .035), "yellow", n=3, out=.02)
    m.lathe([(.2, .0), (.4, -.03), (.42, .0), (.26, .04), (.24, .16), (.12, .21), (0, .21)], "F0C45A", (0, .03, h + .17), sides=26, steps=2, fade=.2)
    m.lathe([(.262, .05), (.27, .06), (.258, .1)], "red", (0, .03, h + .17), sides=22, steps=1, fade=0)
    m.tube([(.48, -.12, .04), (.49, -.12, .98)], .022, "wood", sides=8, steps=1)
    m.tube([(.38, -.12, 1.2), (.38, -.12, 1.06), (.49, -.12, .99), (.6, -.12, 1.06), (.6, -.12, 1.2)], .018, "stone", sides=7, steps=2, fade=0); m.tube([(.49, -.12, .98), (.49, -.12, 1.2)], .018, "stone", sides=7, steps=1, fade=0)


@word(-10, 8)
def cook(m):
    h = person(m, "tan", "4A2E22", "white", "navy", "ink", leg=.34, body=.42, arms=[[(.12, 0, .74), (.27, -.05, .6), (.34, -.12, .68)], [(-.12, 0, .74), (-.24, -.02, .58), (-.26, -.07, .44)]])
    for s in (1, -1):
        for z in (.42, .52, .62): m.stick(s * .045, z, (.032, .03, .032), "red", n=3, fade=0)
    m.lathe([(.13, .0), (.15, .02), (.12, .05)], "red", (0, 0, .76), sides=16, steps=1, fade=0)
    m.lathe([(.22, 0), (.235, .01), (.235, .13), (.22, .14)], "white", (0, .02, h + .17), sides=22, steps=1, fade=.1)
    m.cloud([(0, .02, h + .42, .2), (.17, .02, h + .38, .15), (-.17, .02, h + .38, .15), (0, -.1, h + .38, .15), (0, .14, h + .38, .15)], "white", n=9, blend=.04, fade=.1)
    m.tube([(.34, -.12, .62), (.36, -.14, .86)], .02, "wood", sides=7, steps=1); m.ball((.365, -.15, .92), (.11, .05, .15), "wood", n=5)


@word(-12, 8)
def elf(m):
    h = person(m, "skin", "D9722E", "green", "leaf", "8A5A3B", style="short")
    for s in (1, -1):
        m.lathe([(.07, 0), (.05, .1), (0, .22)], "skin", (s * .22, .0, h + .0), rot=(0, s * 68, 0), sides=10, steps=2, oval=.5)
        m.tube([(s * .1, -.14, .05), (s * .1, -.24, .08), (s * .1, -.24, .16)], (.06, .045, .02), "8A5A3B", sides=8, steps=2)
    m.lathe([(.28, 0), (.3, .03), (.27, .07)], "yellow", (0, .03, h + .14), rot=(-8, 0, 0), sides=22, steps=1, fade=0)
    m.tube([(0, .03, h + .2), (.02, .04, h + .36), (.1, .04, h + .52), (.22, .03, h + .56), (.3, .02, h + .48)], (.27, .2, .11, .06, .03), "leaf", sides=14, steps=3, fade=.1)
    m.ball((.31, .02, h + .44), (.1, .1, .1), "yellow", n=5, fade=0)
    m.lathe([(.2, 0), (.21, .02), (.2, .05)], "8A5A3B", (0, 0, .34), sides=18, steps=1, oval=.84, fade=0); m.stick(0, .365, (.07, .03, .06), "yellow", n=4, fade=0)


# ---- doing
@word(-14, 8)
def run(m):
    person(m, "tan", "4A2E22", "red", "blue", "white", leg=.26, legs=[[(.06, -.02, .34), (.3, -.06, .3), (.3, -.05, .08)], [(-.06, .02, .34), (-.24, .04, .22), (-.44, .05, .3)]],
           arms=[[(.12, 0, .62), (.28, -.05, .46), (.4, -.1, .58)], [(-.12, 0, .62), (-.3, .04, .5), (-.3, .0, .34)]])
    for x, z in ((-.48, .52), (-.44, .7), (-.5, .88)): m.tube([(x, .05, z), (x - .36, .05, z)], (.026, .008), "sky", sides=6, steps=1, fade=0)


@word(-12, 10)
def jump(m):
    m.slab(disc(28, .5, .26), .05, "8CD252", (0, .02, -.42), steps=1, r=.02, fade=0)
    person(m, "skin", "F2A33A", "yellow", "teal", "red", leg=.22, legs=[(.08, -.02, .3), (.25, -.1, .2), (.26, .04, .06)], arms=[(.12, 0, .58), (.28, -.02, .68), (.36, -.04, .86)], laugh=.1)


@word(-10, 18)
def swim(m):
    a = np.linspace(0, 2 * math.pi, 40, endpoint=False)
    m.slab(np.column_stack([np.cos(a) * .78 * (1 + .03 * np.sin(a * 9)), np.sin(a) * .5 * (1 + .05 * np.sin(a * 9))]), .16, "4DB4E8", steps=1, r=.05, fade=.3)
    m.lathe([(.3, .15), (.36, .17), (.3, .185)], "white", (0, 0, 0), sides=24, steps=1, oval=.9, fade=0)
    m.lathe([(.2, .1), (.19, .2), (.1, .28)], "skin", sides=16, steps=1, fade=0)
    m.ball((0, .03, .52), (.56, .5, .5), "red", n=8)
    m.ball((0, -.05, .46), (.5, .45, .44), "skin", n=9, fade=.1)
    m.line([(-.22, .56), (0, .63), (.22, .56)], (.03, .045, .03), "red", fade=0)
    face(m, .46, gap=.105, eye=.085, mouth=.08, drop=.095)
    m.tube([(.16, .0, .18), (.4, -.02, .42), (.6, -.12, .34), (.66, -.18, .22)], (.065, .065, .06, .05), "skin", sides=9, steps=3); m.ball((.67, -.19, .19), (.13, .13, .1), "skin", n=5)
    m.tube([(-.16, -.1, .17), (-.42, -.2, .2)], (.06, .055), "skin", sides=9, steps=1); m.ball((-.47, -.22, .2), (.13, .13, .1), "skin", n=5)
    for x, y, z in ((.74, -.16, .34), (.8, -.12, .24), (-.58, -.2, .32)): m.ball((x, y, z), (.05, .05, .07), "sky", n=4, fade=0)


@word(-16, 24)
def sleep(m):
    m.box((.3, 0, .16), (1.5, .7, .18), "wood", r=.04, n=5, fade=.15)
    m.box((.3, 0, .28), (1.42, .64, .14), "white", r=.05, n=5, fade=.05)
    m.box((-.46, .02, .42), (.1, .7, .62), "wood", r=.05, n=5, fade=.15)
    m.ball((-.04, .1, .38), (.66, .56, .2), "sky", n=7, fade=.1)
    m.cloud([(.46, .0, .34, .22), (.72, .0, .33, .2), (.9, -.02, .33, .17), (.3, 0, .36, .2)], "blue", n=10, blend=.05, fade=.2)
    m.lathe([(.18, 0), (.23, .03), (.19, .07)], "white", (.2, .0, .38), rot=(0, 78, 0), sides=18, steps=1, fade=0)
    m.ball((-.02, .05, .54), (.5, .46, .5), "5A3626", n=8)
    m.ball((0, -.03, .5), (.46, .43, .44), "skin", n=9, fade=.1)
    for s in (1, -1): m.line([(s * .1 + x, .5 + z) for x, z in ((-.045, .012), (0, -.018), (.045, .012))], .012, "ink", fade=0)
    m.stick(.15, .42, (.08, .03, .055), "blush", n=4, mirror=True, out=-.004); grin(m, .42, .04, deep=.5)
    for x, z, s in ((.34, .78, .14), (.5, .95, .2), (.72, 1.12, .27)): letter(m, "Z", (x, -.1, z), s, "purple")


@word(-8, 14)
def eat(m):
    m.lathe([(.16, .1), (.22, .2), (.17, .38), (.1, .46)], "green", (0, .04, 0), sides=16, steps=2)
    m.ball((0, .1, .72), (.56, .5, .52), "4A2E22", n=8); m.ball((0, -.01, .66), (.5, .45, .46), "tan", n=9, fade=.1)
    for s in (1, -1): m.line([(s * .0, .825), (s * .11, .815), (s * .2, .745)], (.03, .05, .03), "4A2E22", sides=7)
    m.eyes(.105, .68, .085); m.stick(.175, .59, (.085, .03, .055), "blush", n=4, mirror=True, out=-.004)
    m.stick(0, .55, (.13, .04, .12), "8E2F3C", n=6, fade=0)
    m.patch(0, .36, [(-.13, .07), (-.14, -.08), (0, -.14), (.14, -.08), (.13, .07)], "white", thick=.03, r=.012, steps=2)
    m.slab(disc(30, .56, .38), .07, "wood", (0, -.2, .08), steps=1, r=.03)
    m.lathe([(.08, 0), (.12, .02), (.2, .1), (.21, .12), (.18, .115), (0, .1)], "white", (-.06, -.34, .15), sides=24, steps=1, fade=.1)
    for k in range(7): m.ball((-.06 + math.cos(k * 2.4) * .04 * k ** .6, -.34 + math.sin(k * 2.4) * .04 * k ** .6, .265), (.075, .075, .06), ("red", "yellow", "orange")[k % 3], n=4, fade=0)
    m.tube([(.16, .0, .4), (.32, -.1, .38), (.27, -.28, .46)], (.06, .06, .05), "green", sides=9, steps=2); m.ball((.26, -.3, .47), (.11, .11, .11), "tan", n=5)
    m.tube([(.3, -.34, .42), (.14, -.34, .53)], .014, "stone", sides=7, steps=1, fade=0); m.ball((.08, -.33, .56), (.13, .08, .06), "stone", n=5, rot=(0, -28, 0), fade=0); m.ball((.08, -.335, .585), (.09, .06, .05), "red", n=4, fade=0)
    m.tube([(-.16, .0, .4), (-.32, -.1, .3), (-.34, -.26, .2)], (.06, .06, .05), "green", sides=9, steps=2); m.ball((-.34, -.29, .19), (.11, .11, .1), "tan", n=5)


@word(-8, 14)
def read(m):
    person(m, "skin", "2B2028", "orange", "navy", "red", leg=.06, body=.36, style="long", legs=[(.1, -.04, .12), (.24, -.26, .12), (.12, -.42, .09)], arms=[(.12, 0, .42), (.27, -.1, .28), (.19, -.3, .3)])
    m.box((0, -.385, .335), (.07, .04, .33), "blue", r=.016, n=3, rot=(-28, 0, 0), fade=0)
    for s in (1, -1):
        turn = Euler((math.radians(62), 0, math.radians(s * 16))).to_quaternion()
        m.box((s * .13, -.36, .34), (.27, .34, .035), "blue", r=.012, n=3, rot=turn, fade=0)
        m.box((s * .13, -.335, .35), (.24, .3, .04), "white", r=.012, n=3, rot=turn, fade=0)
    heart(m, -.13, .34, .12, "yellow", y=-.4); m.ball((.13, -.42, .34), (.11, .03, .11), "red", n=5, fade=0)


@word(-6, 4)
def yell(m):
    mood(m, "E08A2E")
    for s in (1, -1): m.line([(s * .25, .56), (s * .14, .5), (s * .25, .45)], .018, "ink", fade=0)
    cheeks(m, "E8604E", z=.4)
    m.stick(0, .25, (.34, .06, .3), "7A2632", n=8, fade=0); m.stick(0, .16, (.22, .04, .12), "F0707A", n=5, out=.018, fade=0)
    m.patch(0, .355, [(-.1, .012), (-.085, -.022), (.085, -.022), (.1, .012)], "white", thick=.02, r=.006, steps=1, fade=0, out=.02)
    for s in (1, -1):
        for k, (r, c) in enumerate(((.68, "red"), (.82, "orange"), (.96, "yellow"))):
            m.tube([(s * r * math.cos(a), -.1, .3 + r * math.sin(a)) for a in (-.34, -.17, 0, .17, .34)], .026, c, sides=7, steps=2, fade=0)


@word(-6, 4)
def kiss(m):
    mood(m, "8A4A2B")
    for s in (1, -1): m.line([(s * .18 + x, .46 + z) for x, z in ((-.075, .02), (-.04, -.02), (0, -.032), (.04, -.02), (.075, .02))], .018, "ink", fade=0)
    cheeks(m)
    m.stick(0, .265, (.11, .08, .07), "red", n=5, fade=0); m.stick(0, .215, (.12, .08, .065), "D93A45", n=5, fade=0)
    for x, z, s in ((.52, .3, .17), (.66, .56, .24), (.56, .9, .3)): heart(m, x, z, s, ("pink", "red", "red")[int(s * 10) - 1])
