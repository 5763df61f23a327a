"""Picture words: animals."""
from wordkit import *


@word(-12, 8)
def cat(m):
    sitting(m, "orange", "white")
    m.tube([(.12, .2, .08), (.36, .18, .1), (.44, .12, .3), (.36, .1, .46)], (.05, .05, .05, .045), "orange", sides=8, steps=3)
    m.ball((0, -.04, .66), (.6, .48, .47), "orange", n=9, fade=.3)
    ears(m, "orange", "pink")
    m.stick(.055, .57, (.15, .1, .115), "white", n=5, mirror=True)
    m.stick(0, .525, (.12, .06, .07), "white", n=4)
    m.eyes(.15, .695, .105)
    m.stick(0, .625, (.06, .035, .04), "pink", n=4)
    for x in (-.09, 0, .09): m.line([(x, .87 - abs(x) * .3), (x * .9, .78)], (.02, .012), "D96A1E", sides=6)
    for z, y in ((.6, .615), (.55, .545)): m.tube([(.16, -.25, z), (.37, -.22, y + (y - z) * 1.5)], (.009, .006), "white", sides=5, steps=1, mirror=True)


@word(-18, 8)
def dog(m):
    sitting(m, "wood", "cream")
    m.tube([(.1, .22, .1), (.3, .24, .2), (.36, .2, .36)], (.05, .045, .03), "wood", sides=8, steps=2)
    m.lathe([(.13, .42), (.165, .445), (.165, .475), (.13, .5)], "red", (0, .02, 0), sides=14, steps=1)
    m.ball((0, -.15, .43), (.075, .04, .075), "yellow", n=4)
    m.ball((0, -.04, .7), (.54, .46, .46), "wood", n=9, fade=.3)
    m.tube([(.2, -.02, .88), (.31, -.04, .8), (.34, -.06, .62), (.32, -.07, .52)], (.05, .085, .1, .07), "cocoa", sides=9, steps=2, flat=.5, mirror=True)
    m.stick(.13, .75, (.2, .05, .22), "cream", n=5, out=-.012)
    m.ball((0, -.24, .61), (.27, .22, .18), "cream", n=6)
    m.eyes(.125, .745, .1)
    m.stick(0, .665, (.095, .06, .065), "ink", n=5)
    m.line([(-.07, .585), (-.035, .57), (0, .595), (.035, .57), (.07, .585)], .009, "ink", fade=0)
    m.tube([(0, -.335, .58), (0, -.36, .54), (0, -.355, .5)], (.03, .036, .03), "pink", sides=8, steps=2, flat=.5)


@word(-14, 10)
def fish(m):
    size = (.86, .36, .6)
    m.ball((0, 0, .4), size, "teal", n=10, fade=.3)
    for t, w in ((-.07, .17), (.46, .14)): band(m, "yellow", (0, 0, .4), size, 0, t, w)
    plate(m, [(0, -.07), (.2, -.25), (.32, -.22), (.26, 0), (.32, .22), (.2, .25), (0, .07)], .1, "teal", (.36, .05, .4), r=.045, fade=.4)
    plate(m, [(-.2, 0), (.2, 0), (.22, .12), (.1, .17), (-.08, .14)], .08, "orange", (.02, .04, .66), r=.035)
    plate(m, [(-.1, 0), (.08, 0), (.14, -.13), (.04, -.14)][::-1], .07, "orange", (0, .035, .13), r=.03)
    m.slab([(0, -.04), (.15, -.1), (.2, 0), (.13, .09), (0, .05)], .05, "orange", (.03, -.17, .34), rot=(75, 0, -18), r=.022, steps=2)
    m.stick(-.22, .48, (.19, .07, .19), "white", n=5)
    m.stick(-.235, .48, (.11, .05, .12), "ink", n=5, out=.012, fade=0)
    m.stick(-.215, .505, (.04, .03, .04), "white", n=3, out=.03, fade=0)
    m.line([(-.385, .36), (-.34, .315), (-.28, .305)], .012, "ink", fade=0)
    m.stick(-.25, .37, (.09, .02, .06), "blush", n=3)


@word(-24, 10)
def duck(m):
    m.ball((0, .08, .27), (.52, .74, .46), "yellow", n=8, fade=.35)
    m.tube([(0, .34, .34), (0, .47, .48), (0, .5, .56)], (.14, .09, .03), "yellow", sides=9, steps=2)
    m.ball((0, -.16, .64), (.42, .4, .4), "yellow", n=8, fade=.2)
    m.ball((.25, .1, .3), (.1, .42, .26), mix("yellow", "orange", .35), n=6, rot=(12, 0, 8), mirror=True)
    m.ball((0, -.36, .6), (.22, .24, .07), "orange", n=5, rot=(8, 0, 0))
    m.ball((0, -.34, .555), (.17, .18, .05), mix("orange", "red", .4), n=4, rot=(16, 0, 0))
    m.eyes(.115, .7, .085)
    m.tube([(0, -.16, .82), (.03, -.1, .9), (.0, -.05, .93)], (.04, .03, .012), "yellow", sides=7, steps=2)
    m.tube([(.12, .02, .14), (.13, -.06, .03)], .035, "orange", sides=7, steps=1, mirror=True)
    m.ball((.13, -.13, .03), (.19, .3, .06), "orange", n=4, mirror=True)


@word(-16, 8)
def lion(m):
    sitting(m, "F2B04A", "cream")
    m.tube([(.14, .2, .08), (.36, .18, .12), (.44, .12, .32)], (.04, .035, .03), "F2B04A", sides=8, steps=3)
    m.ball((.44, .11, .38), (.14, .14, .18), "C8642A", n=4)
    for k in range(13):
        a = k * 2 * math.pi / 13
        m.ball((math.sin(a) * .3, .02, .68 + math.cos(a) * .28), (.24, .26, .24), "C8642A", n=4, fade=.2)
    round_ears(m, "F2B04A", "cream", x=.22, z=.9, r=.085, y=-.08)
    m.ball((0, -.1, .68), (.5, .42, .44), "F2B04A", n=9, fade=.2)
    m.stick(.055, .585, (.15, .11, .12), "cream", n=5, mirror=True)
    m.stick(0, .54, (.12, .07, .08), "cream", n=4)
    m.eyes(.125, .72, .095)
    m.stick(0, .64, (.085, .05, .055), "cocoa", n=4)


@word(-10, 10)
def octopus(m):
    m.cloud([(0, 0, .62, .34), (0, 0, .42, .24)], "purple", n=10, blend=.05, fade=.25)
    for k in range(8):
        a = (k + .5) * math.pi / 4
        d = np.array([math.sin(a), -math.cos(a), 0])
        up = (0, 0, 1)
        m.tube([d * .14 + (0, 0, .3), d * .32 + (0, 0, .1), d * .5 + (0, 0, .06), d * .6 + (0, 0, .17), d * .52 + (0, 0, .24)], (.11, .09, .075, .055, .03), "purple", sides=8, steps=2, fade=.4)
    face(m, .64, gap=.13, eye=.12, mouth=.1, cheeks="pink", drop=.13)


@word(-14, 8)
def pig(m):
    sitting(m, "pink", "FFB3C9", feet="E86C93")
    m.tube([(0, .24, .2), (.08, .32, .26), (.02, .36, .32), (-.05, .34, .27), (.02, .34, .2)], .022, "pink", sides=6, steps=3)
    m.ball((0, -.04, .66), (.58, .48, .48), "pink", n=9, fade=.25)
    for s in (1, -1): m.slab([(-.1, 0), (.1, 0), (.07, .12), (0, .2), (-.07, .12)], .05, "E86C93", (s * .2, -.06, .83), rot=(62, 0, s * 14), steps=2, r=.022)
    m.ball((0, -.28, .62), (.25, .16, .19), "FFB3C9", n=6)
    for s in (1, -1): m.stick(s * .05, .625, (.05, .03, .075), "A83E64", n=3, out=-.005, fade=0)
    m.eyes(.155, .72, .09)
    grin(m, .5, .06)
    m.stick(.22, .6, (.1, .03, .07), "F0507A", n=4, mirror=True, out=-.006)


@word(-14, 8)
def rabbit(m):
    sitting(m, "C9B8E8", "white")
    m.ball((0, .26, .16), (.2, .18, .2), "white", n=5)
    for s in (1, -1):
        m.tube([(s * .1, -.02, .8), (s * .14, .0, 1.0), (s * .17, .0, 1.22)], (.06, .088, .055), "C9B8E8", sides=9, steps=3, flat=.55)
        m.tube([(s * .105, -.055, .86), (s * .14, -.045, 1.02), (s * .165, -.04, 1.18)], (.03, .052, .028), "pink", sides=8, steps=2, flat=.4)
    m.ball((0, -.04, .66), (.54, .46, .46), "C9B8E8", n=9, fade=.25)
    m.stick(.05, .585, (.13, .1, .11), "white", n=5, mirror=True)
    m.box((0, -.29, .52), (.07, .03, .07), "white", r=.015, n=3, fade=0)
    m.eyes(.135, .7, .1)
    m.stick(0, .64, (.06, .04, .045), "pink", n=4)
    m.stick(.21, .6, (.1, .03, .07), "blush", n=4, mirror=True, out=-.006)


@word(-42, 6)
def whale(m):
    m.cloud([(0, -.2, .36, .37), (0, .12, .33, .33), (0, .42, .3, .2)], "blue", n=10, blend=.08, fade=.2)
    m.cloud([(0, -.24, .25, .34), (0, .1, .22, .28)], "E4F3FF", n=9, blend=.08, fade=.1)
    m.tube([(0, .5, .3), (0, .72, .44), (0, .82, .58)], (.15, .09, .06), "blue", sides=10, steps=2)
    for s in (1, -1): m.ball((s * .17, .84, .64), (.36, .17, .09), "blue", n=5, rot=(30, s * -18, s * 20))
    m.ball((.38, -.06, .2), (.34, .2, .08), "blue", n=5, rot=(0, 28, 18), mirror=True)
    m.eyes(.25, .44, .1)
    m.stick(.31, .34, (.09, .03, .06), "blush", n=4, mirror=True, out=-.004)
    for s in (1, -1): m.tube([(0, -.2, .7), (s * .03, -.2, .86), (s * .13, -.2, .95), (s * .22, -.2, .86)], (.035, .04, .045, .025), "sky", sides=7, steps=2)


@word(-16, 8)
def fox(m):
    sitting(m, "F07A2C", "white", feet="cocoa")
    m.tube([(.12, .2, .1), (.36, .22, .14), (.46, .18, .36)], (.06, .11, .1), "F07A2C", sides=10, steps=3)
    m.ball((.47, .165, .45), (.19, .19, .22), "white", n=5)
    m.cloud([(0, -.02, .7, .24), (.17, -.08, .62, .14), (-.17, -.08, .62, .14), (0, -.2, .6, .1)], "F07A2C", n=9, blend=.05, fade=.2)
    ears(m, "F07A2C", "cocoa", x=.17, z=.83, lean=14, size=1.15)
    for s in (1, -1): m.ball((s * .16, -.16, .59), (.26, .2, .17), "white", n=6, rot=(0, s * -22, 0))
    m.tube([(0, -.2, .6), (0, -.33, .585)], (.08, .045), "white", sides=9, steps=1)
    m.ball((0, -.375, .6), (.075, .06, .06), "ink", n=4)
    m.eyes(.125, .7, .095)


def hoofed(m, coat, muzzle, tail, legs=.3, hoof="ink"):
    """Adds the body, neck and head of a horse-like animal, with ears and eyes but no mane."""
    standing(m, coat, hoof, legs=legs, tail=tail)
    d = legs - .3
    m.tube([(0, -.1, .55 + d), (0, -.2, .72 + d), (0, -.24, .84 + d)], (.16, .14, .12), coat, sides=12, steps=2, fade=0)
    m.cloud([(0, -.26, .93 + d, .21), (0, -.42, .84 + d, .14)], coat, n=9, blend=.04, fade=0)
    m.ball((0, -.5, .81 + d), (.25, .19, .2), muzzle, n=6)
    m.ball((.055, -.59, .84 + d), (.035, .03, .04), "ink", n=2, mirror=True, fade=0)
    m.ball((.15, -.18, 1.13 + d), (.09, .07, .19), coat, n=4, rot=(0, 24, 0), mirror=True)
    m.ball((.152, -.21, 1.13 + d), (.05, .04, .12), "pink", n=3, rot=(0, 24, 0), mirror=True)
    m.eyes(.125, .97 + d, .09)


MANE = [(0, -.34, 1.16), (0, -.2, 1.17), (0, -.07, 1.02), (0, -.0, .84), (0, .04, .7)]


@word(-44, 8)
def zebra(m):
    hoofed(m, "white", "6E6184", "ink")
    at, size = (0, .12, .3 + .44 * .42), (.4, .72, .44)
    for t in (-.62, -.33, -.04, .25, .54): band(m, "ink", at, size, 1, t, .065, over=1.025)
    for p, r in (((0, -.15, .64), .16), ((0, -.21, .75), .14)): m.lathe([(r * .95, -.03), (r * 1.02, -.02), (r * 1.02, .02), (r * .95, .03)], "ink", p, rot=(24, 0, 0), sides=14, steps=1, fade=0)
    m.tube(MANE, (.04, .06, .06, .05, .03), "ink", sides=7, steps=2)
    for y in (.12 - .216, .12 + .216):
        for z in (.15, .24): m.lathe([(.08, -.02), (.09, -.012), (.09, .012), (.08, .02)], "ink", (.116, y, z), sides=9, steps=1, fade=0, mirror=True)


@word(-44, 8)
def horse(m):
    hoofed(m, "B8733F", "F0CFA0", "cocoa", hoof="cocoa")
    m.tube([(0, .46, .58), (.02, .58, .5), (.03, .6, .26), (.02, .56, .16)], (.05, .08, .09, .03), "cocoa", sides=8, steps=2)
    m.tube(MANE, (.05, .08, .085, .075, .04), "cocoa", sides=8, steps=2)
    m.tube([(0, -.3, 1.17), (.01, -.44, 1.1), (.02, -.49, 1.0)], (.07, .06, .02), "cocoa", sides=7, steps=2)


@word(-44, 8)
def unicorn(m):
    hoofed(m, "FFF6F8", "FFC4D6", "purple", hoof="FFC933")
    for k, c in enumerate(("pink", "purple", "teal")):
        d = (k - 1) * .05
        m.tube([(d, .46, .58), (d * 1.6, .6, .5), (d * 1.8, .62, .3), (d, .56, .14 + k * .03)], (.04, .055, .06, .02), c, sides=7, steps=2)
    for (x, y, z), c in zip(((0, -.32, 1.15), (0, -.18, 1.18), (0, -.07, 1.08), (0, -.01, .96), (0, .03, .83), (0, .06, .71)), ("pink", "purple", "teal", "pink", "purple", "teal")):
        m.ball((x, y, z), (.17, .18, .19), c, n=5)
    m.lathe([(.055, 0), (.045, .06), (.035, .12), (.018, .2), (0, .27)], "yellow", (0, -.36, 1.12), rot=(22, 0, 0), sides=10, steps=1, fade=0)
    m.stick(.16, .88, (.08, .03, .06), "pink", n=4, mirror=True, out=-.004)


@word(-40, 8)
def giraffe(m):
    coat, spot = "FFD05A", "C8742F"
    standing(m, coat, "cocoa", long=.62, wide=.36, high=.38, legs=.46, tail="cocoa", leg=.06)
    m.tube([(0, -.06, .66), (0, -.2, 1.0), (0, -.26, 1.36)], (.13, .09, .08), coat, sides=12, steps=3, fade=0)
    m.cloud([(0, -.27, 1.44, .15), (0, -.4, 1.38, .105)], coat, n=9, blend=.04, fade=0)
    m.ball((0, -.46, 1.355), (.2, .14, .15), "FFE9C4", n=6)
    m.ball((.04, -.53, 1.375), (.03, .025, .03), "cocoa", n=2, mirror=True, fade=0)
    m.tube([(.06, -.24, 1.55), (.07, -.23, 1.68)], (.025, .02), coat, sides=7, steps=1, mirror=True)
    m.ball((.07, -.23, 1.7), (.07, .07, .07), "cocoa", n=4, mirror=True)
    m.ball((.17, -.2, 1.52), (.17, .06, .09), coat, n=4, rot=(0, -18, 0), mirror=True)
    m.eyes(.09, 1.475, .075)
    for y, z, r in ((-.05, .68, .12), (.12, .73, .13), (.28, .67, .11), (.04, .56, .1), (.22, .54, .1)):
        m.ball((.165 - abs(z - .64) * .5, y, z), (.05, r, r), spot, n=4, mirror=True, fade=0)
    for y, z, r, x in ((-.1, .88, .1, .085), (-.17, 1.02, .095, .075), (-.2, 1.17, .085, .068), (-.24, 1.3, .075, .062)): m.ball((x, y, z), (.05, r, r * 1.15), spot, n=4, mirror=True, fade=0)
    for x, z, r in ((.0, .9, .09), (.02, 1.1, .08)): m.stick(x, z, (r, .04, r), spot, n=4, fade=0)


@word(-34, 8)
def cow(m):
    standing(m, "white", "7C6A7A", wide=.48, long=.74, high=.48, legs=.28, tail="ink")
    for x, y, z, w, h in ((.21, .3, .56, .26, .24), (.2, -.0, .42, .2, .2), (.06, .1, .7, .24, .2)): m.ball((x, y, z), (.09, w, h) if x > .1 else (.26, w, .08), "ink", n=5, mirror=True, fade=0)
    m.ball((0, .26, .28), (.2, .2, .14), "pink", n=5)
    m.cloud([(0, -.3, .8, .22), (0, -.42, .68, .16)], "white", n=10, blend=.05, fade=.1)
    m.ball((0, -.5, .64), (.36, .22, .24), "pink", n=7)
    m.ball((.075, -.605, .67), (.055, .03, .06), "A83E64", n=3, mirror=True, fade=0)
    m.stick(.12, .83, (.17, .05, .2), "ink", n=5, out=-.012, fade=0)
    for s in (1, -1): m.ball((s * .27, -.25, .86), (.22, .07, .12), "ink" if s > 0 else "white", n=5, rot=(0, s * 15, 0))
    m.tube([(.12, -.24, .96), (.17, -.24, 1.05), (.15, -.25, 1.12)], (.045, .035, .012), "FFE9C4", sides=8, steps=2, mirror=True)
    for s in (1, -1): m.stick(s * .115, .83, (.1, .03, .115), "white", n=4, out=.004, fade=0)
    m.eyes(.115, .83, .085, out=.012)


@word(-36, 8)
def goat(m):
    coat = "EADFD0"
    standing(m, coat, "7C6A7A", wide=.36, long=.64, high=.4, legs=.3)
    m.tube([(0, .42, .56), (0, .5, .66)], (.05, .03), coat, sides=7, steps=1)
    m.tube([(0, -.1, .54), (0, -.22, .74)], (.14, .12), coat, sides=10, steps=1, fade=0)
    m.cloud([(0, -.25, .86, .18), (0, -.4, .77, .12)], coat, n=9, blend=.04, fade=0)
    m.ball((0, -.47, .735), (.2, .14, .15), "FFF8EC", n=6)
    m.stick(0, .765, (.07, .04, .045), "pink", n=4)
    m.tube([(0, -.43, .67), (0, -.45, .58), (0, -.42, .5)], (.06, .045, .012), "white", sides=8, steps=2)
    m.tube([(.075, -.2, 1.0), (.1, -.14, 1.14), (.14, .0, 1.18), (.17, .08, 1.1)], (.05, .045, .035, .014), "8C7A6C", sides=8, steps=3, mirror=True)
    m.ball((.22, -.2, .9), (.24, .06, .1), coat, n=5, rot=(0, 22, 0), mirror=True)
    m.eyes(.105, .9, .08)


@word(-30, 8)
def sheep(m):
    for x in (.13, -.13):
        for y in (-.08, .3): m.tube([(x, y, .3), (x, y, .04)], (.05, .055), "5B4B60", sides=8, steps=1)
    m.ball((0, .12, .46), (.5, .66, .46), "white", n=7)
    for k in range(26):
        z = 1 - 2 * (k + .5) / 26; a = k * 2.399963; r = math.sqrt(1 - z * z)
        m.ball((math.cos(a) * r * .23, .12 + math.sin(a) * r * .31, .47 + z * .2), (.24, .24, .22), "white", n=4, fade=.12)
    m.ball((0, -.32, .6), (.3, .3, .36), "5B4B60", n=7, fade=.1)
    for x, y, z in ((0, -.26, .8), (.1, -.23, .76), (-.1, -.23, .76), (0, -.35, .76)): m.ball((x, y, z), (.19, .18, .16), "white", n=4, fade=.1)
    m.ball((.2, -.27, .66), (.19, .07, .1), "5B4B60", n=4, rot=(0, 24, 0), mirror=True)
    for s in (1, -1): m.stick(s * .07, .64, (.09, .03, .1), "white", n=4, fade=0)
    m.eyes(.07, .64, .07, out=.012)
    m.stick(0, .52, (.06, .03, .04), "pink", n=4)


@word(-34, 8)
def yak(m):
    coat = "7A5038"
    standing(m, coat, "ink", wide=.46, long=.74, high=.5, legs=.26, tail=coat)
    m.ball((0, .0, .68), (.4, .4, .28), coat, n=6)
    for k in range(9):
        y = -.2 + k * .08
        m.tube([(.18, y, .56), (.245, y, .38), (.24, y + .02, .13)], (.06, .065, .014), mix(coat, "wood", .35 * (k % 2)), sides=6, steps=1, mirror=True)
    m.cloud([(0, -.36, .66, .21), (0, -.47, .55, .14)], coat, n=9, blend=.05, fade=.1)
    m.ball((0, -.55, .52), (.27, .16, .19), "E8C9A6", n=6)
    m.ball((.055, -.625, .54), (.04, .025, .045), "cocoa", n=2, mirror=True, fade=0)
    m.tube([(.13, -.32, .8), (.3, -.32, .84), (.36, -.33, 1.0), (.29, -.34, 1.08)], (.05, .045, .035, .012), "FFE9C4", sides=8, steps=3, mirror=True)
    for x in (-.1, -.035, .035, .1): m.tube([(x * .6, -.36, .87), (x, -.53, .82), (x * 1.25, -.555, .71)], (.05, .05, .014), mix(coat, "wood", .35), sides=6, steps=2)
    m.eyes(.13, .655, .08)


@word(-18, 8)
def bear(m):
    sitting(m, "A8683F", "E8C08C")
    m.ball((0, -.04, .67), (.58, .48, .48), "A8683F", n=9, fade=.25)
    round_ears(m, "A8683F", "E8C08C")
    m.ball((0, -.25, .6), (.26, .2, .19), "E8C08C", n=6)
    m.stick(0, .645, (.1, .05, .065), "ink", n=5)
    grin(m, .575, .045, deep=.5)
    m.eyes(.14, .72, .085)


@word(-14, 8)
def panda(m):
    sitting(m, "white", "white", feet="ink", arms=False)
    m.tube([(.19, .0, .42), (.21, -.12, .3), (.09, -.22, .27)], (.075, .075, .07), "ink", sides=9, steps=2, mirror=True)
    m.tube([(.06, -.26, .18), (.01, -.29, .34), (-.05, -.3, .52)], .025, "lime", sides=7, steps=1)
    for z, s in ((.42, 1), (.5, -1)): m.ball((-.04 + s * .07, -.3, z), (.16, .04, .06), "green", n=4, rot=(0, s * -30, 0))
    m.ball((0, -.04, .7), (.6, .48, .48), "white", n=9, fade=.1)
    round_ears(m, "ink", "ink", z=.9)
    for s in (1, -1): m.stick(s * .135, .72, (.15, .05, .18), "ink", n=5, out=-.008, fade=0)
    for s in (1, -1): m.stick(s * .125, .735, (.065, .03, .075), "white", n=4, out=.01, fade=0)
    m.eyes(.125, .735, .05, out=.022)
    m.stick(0, .635, (.075, .04, .05), "ink", n=4)
    grin(m, .58, .04, deep=.5)


@word(-14, 8)
def monkey(m):
    coat, skin = "8A5638", "F3C99B"
    sitting(m, coat, skin)
    m.tube([(.12, .22, .08), (.38, .22, .1), (.5, .16, .3), (.42, .1, .46), (.32, .12, .38), (.38, .14, .3)], .035, coat, sides=8, steps=3)
    for s in (1, -1):
        m.ball((s * .3, -.0, .68), (.2, .1, .22), coat, n=5); m.ball((s * .31, -.045, .68), (.12, .06, .14), skin, n=4)
    m.ball((0, -.04, .68), (.54, .48, .5), coat, n=9, fade=.25)
    for s in (1, -1): m.stick(s * .09, .73, (.22, .08, .24), skin, n=6, out=-.015)
    m.ball((0, -.22, .585), (.38, .22, .22), skin, n=7)
    m.eyes(.09, .735, .085)
    for s in (1, -1): m.stick(s * .025, .645, (.022, .015, .02), "cocoa", n=2, fade=0)
    smile(m, .575, .085)
    m.tube([(0, -.04, .92), (.03, -.06, 1.0), (.08, -.06, .99)], (.05, .03, .01), coat, sides=7, steps=2)


@word(-14, 8)
def tiger(m):
    coat = "FF9A2E"
    sitting(m, coat, "white")
    tail = [(.12, .2, .08), (.36, .18, .1), (.44, .12, .3), (.38, .1, .5)]
    m.tube(tail, .05, coat, sides=8, steps=3)
    for p in ((.41, .155, .2), (.435, .115, .34)): m.ball(p, (.125, .125, .055), "ink", n=4, fade=0)
    m.ball((.38, .1, .5), (.115, .115, .1), "ink", n=4)
    for s in (1, -1):
        for z in (.27, .36): m.tube([(s * .2, .0, z), (s * .2, -.1, z - .02), (s * .13, -.15, z - .035)], (.012, .02, .008), "ink", sides=5, steps=2, fade=0)
    m.ball((0, -.04, .67), (.6, .48, .48), coat, n=9, fade=.2)
    round_ears(m, coat, "white", z=.86, r=.095)
    for s in (1, -1): m.stick(s * .17, .585, (.2, .09, .17), "white", n=5, out=-.012)
    m.stick(.055, .57, (.15, .11, .12), "white", n=5, mirror=True)
    m.eyes(.14, .715, .095)
    m.stick(0, .63, (.085, .045, .055), "pink", n=4)
    for z, w in ((.87, .07), (.81, .05)): m.line([(-w, z), (0, z - .015), (w, z)], (.008, .018, .008), "ink", fade=0)
    for s in (1, -1):
        for z, x in ((.69, .285), (.62, .29)): m.line([(s * x, z + .01), (s * (x - .07), z)], (.016, .006), "ink", fade=0)


@word(-14, 8)
def mouse(m):
    coat = "B9C2D6"
    sitting(m, coat, "white", feet="pink")
    m.tube([(.1, .24, .05), (.36, .24, .05), (.52, .14, .12), (.5, .06, .26), (.58, .04, .34)], (.028, .025, .022, .018, .01), "pink", sides=7, steps=3)
    round_ears(m, coat, "pink", x=.27, z=.9, r=.17)
    m.cloud([(0, -.03, .67, .24), (0, -.2, .6, .14)], coat, n=9, blend=.05, fade=.2)
    m.ball((0, -.345, .62), (.08, .07, .07), "pink", n=4)
    m.eyes(.11, .71, .09)
    for z, y in ((.6, .62), (.57, .55)): m.tube([(.08, -.3, z), (.28, -.27, y)], (.007, .005), "white", sides=5, steps=1, mirror=True)
    grin(m, .53, .045, deep=.5)


@word(-58, 10)
def rat(m):
    coat = "8D7F86"
    m.cloud([(0, .16, .27, .27), (0, -.08, .25, .22)], coat, n=10, blend=.06, fade=.3)
    m.cloud([(0, -.26, .37, .17), (0, -.43, .31, .09), (0, -.52, .29, .055)], coat, n=9, blend=.04, fade=.15)
    m.ball((0, -.59, .3), (.08, .07, .07), "pink", n=4)
    for s in (1, -1): m.ball((s * .14, -.18, .55), (.18, .06, .2), coat, n=5, rot=(0, s * 25, 0)); m.ball((s * .142, -.21, .55), (.12, .04, .14), "pink", n=4, rot=(0, s * 25, 0))
    m.tube([(0, .38, .14), (0, .54, .08), (0, .64, .2), (0, .58, .36), (0, .64, .52), (0, .74, .56)], (.045, .04, .034, .028, .022, .01), "F2A0B4", sides=7, steps=3)
    for y, x in ((-.16, .11), (.24, .19)): m.ball((x, y, .03), (.11, .18, .06), "F2A0B4", n=4, mirror=True)
    m.eyes(.1, .42, .08)
    for z, y in ((.28, .3), (.265, .22)): m.tube([(.045, -.52, z), (.22, -.48, y)], (.008, .005), "white", sides=5, steps=1, mirror=True)
    for s in (1, -1): m.box((s * .015, -.55, .225), (.026, .02, .06), "white", r=.006, n=3, fade=0)


@word(-16, 8)
def elephant(m):
    coat = "9DB2D6"
    sitting(m, coat, "B9C9E6", feet="B9C9E6")
    for s in (1, -1):
        m.ball((s * .4, .03, .7), (.44, .1, .5), coat, n=7, rot=(0, s * 10, s * -18)); m.ball((s * .41, -.015, .69), (.31, .07, .36), "pink", n=6, rot=(0, s * 10, s * -18))
    m.ball((0, -.04, .7), (.54, .48, .5), coat, n=9, fade=.2)
    m.tube([(0, -.24, .66), (0, -.36, .54), (0, -.4, .36), (0, -.46, .24), (0, -.57, .24), (.0, -.61, .31)], (.1, .09, .075, .065, .058, .05), coat, sides=10, steps=3)
    m.tube([(.09, -.24, .56), (.12, -.34, .49), (.12, -.4, .51)], (.035, .03, .01), "white", sides=8, steps=2, mirror=True)
    m.eyes(.145, .75, .09)
    m.stick(.2, .64, (.09, .03, .06), "blush", n=4, mirror=True, out=-.006)


@word(-14, 8)
def frog(m):
    m.cloud([(0, .04, .22, .25), (0, 0, .34, .2)], "green", n=9, blend=.05, fade=.3)
    m.ball((0, -.13, .22), (.32, .24, .32), "D9F2A6", n=6)
    m.ball((.23, .04, .14), (.2, .34, .28), "green", n=6, mirror=True)
    m.tube([(.12, -.12, .26), (.15, -.2, .06)], (.05, .045), "green", sides=8, steps=1, mirror=True)
    for s in (1, -1):
        for x, y in ((.16, -.26), (.1, -.28), (.21, -.24), (.33, -.12), (.28, -.16), (.37, -.07)): m.ball((s * x, y, .03), (.07, .12, .05), "lime", n=3)
    m.ball((0, -.06, .52), (.58, .46, .36), "green", n=9, fade=.2)
    for s in (1, -1): m.ball((s * .17, -.1, .69), (.21, .2, .21), "green", n=6); m.stick(s * .17, .7, (.15, .05, .15), "white", n=5, out=-.005, fade=0)
    m.eyes(.17, .7, .1, out=.015)
    m.line([(-.2, .51), (-.12, .465), (0, .45), (.12, .465), (.2, .51)], .012, "1F6B3A", fade=0)
    m.stick(.22, .54, (.08, .03, .06), "blush", n=4, mirror=True, out=-.004)


@word(-32, 8)
def kangaroo(m):
    coat, light = "C98A52", "F5D9B0"
    m.cloud([(0, .06, .36, .24), (0, .0, .58, .17)], coat, n=10, blend=.06, fade=.3)
    m.ball((0, -.1, .42), (.28, .24, .44), light, n=7)
    m.tube([(0, .2, .28), (0, .42, .1), (0, .66, .06), (0, .84, .1)], (.13, .09, .06, .025), coat, sides=10, steps=2)
    m.ball((.19, .04, .24), (.18, .34, .34), coat, n=6, mirror=True)
    m.ball((.19, -.12, .045), (.13, .44, .09), coat, n=5, mirror=True)
    m.tube([(.13, -.04, .66), (.18, -.16, .58), (.12, -.25, .58)], (.05, .042, .045), coat, sides=8, steps=2, mirror=True)
    m.cloud([(0, -.06, .92, .165), (0, -.2, .86, .1)], coat, n=9, blend=.04, fade=.1)
    m.ball((0, -.3, .86), (.09, .07, .07), "ink", n=4)
    for s in (1, -1): m.ball((s * .09, -.0, 1.14), (.11, .07, .29), coat, n=5, rot=(0, s * 12, 0)); m.ball((s * .092, -.03, 1.14), (.065, .04, .2), "pink", n=4, rot=(0, s * 12, 0))
    m.eyes(.09, .965, .075)
    m.tube([(-.15, -.17, .42), (0, -.27, .37), (.15, -.17, .42)], .028, coat, sides=7, steps=3)                     # the pouch and who looks out of it
    m.ball((0, -.23, .47), (.16, .15, .15), coat, n=6)
    m.ball((.05, -.22, .57), (.05, .04, .11), coat, n=4, rot=(0, 14, 0), mirror=True)
    m.eyes(.04, .49, .04)
    m.stick(0, .455, (.035, .02, .025), "ink", n=3)


@word(-44, 10)
def dinosaur(m):
    coat = "5FBF62"
    m.ball((0, .14, .42), (.44, .74, .46), coat, n=9, fade=.3)
    m.ball((0, .12, .35), (.36, .66, .36), "D9F2A6", n=7)
    for y in (-.08, .34):
        m.tube([(.15, y, .36), (.16, y, .06)], (.1, .09), coat, sides=9, steps=1, mirror=True)
        for x in (.11, .17, .22): m.ball((x, y - .085, .035), (.05, .05, .06), "white", n=3, mirror=True)
    m.tube([(0, .42, .42), (0, .66, .3), (0, .86, .28), (0, 1.0, .36)], (.16, .1, .06, .025), coat, sides=10, steps=3)
    m.tube([(0, -.1, .5), (0, -.28, .7), (0, -.34, .96)], (.15, .105, .09), coat, sides=11, steps=3)
    m.cloud([(0, -.38, 1.08, .15), (0, -.5, 1.03, .11)], coat, n=9, blend=.05, fade=.1)
    for y, z, r in ((-.24, 1.12, .07), (-.22, .96, .08), (-.16, .8, .09), (-.03, .68, .1), (.14, .68, .11), (.32, .64, .1), (.48, .52, .09), (.64, .41, .07)):
        m.lathe([(r * .7, 0), (r * .55, r * .7), (0, r * 1.6)], "orange", (0, y, z - .03), rot=(-25 if y < .1 else -45, 0, 0), sides=8, steps=1, oval=1.2)
    m.eyes(.105, 1.12, .08)
    grin(m, 1.0, .07, deep=.4)


@word(-70, 8)
def dolphin(m):
    coat, belly = "5AA7E0", "E8F4FF"
    spine = [(0, -.5, .5), (0, -.28, .62), (0, 0, .64), (0, .3, .5), (0, .52, .28)]
    m.tube([(x, y, z - .035) for x, y, z in spine[:4]], (.1, .19, .19, .1), belly, sides=12, steps=3, fade=0)
    m.tube(spine, (.12, .2, .21, .13, .045), coat, sides=12, steps=3, fade=.1)
    m.tube([(0, -.5, .46), (0, -.68, .4)], (.085, .05), coat, sides=9, steps=2, flat=1.3)
    m.ball((0, -.32, .5), (.3, .42, .22), belly, n=7, rot=(20, 0, 0))
    m.slab([(-.1, 0), (.14, 0), (.2, .2), (.13, .2)], .06, coat, (.03, 0, .8), rot=(90, 0, 90), r=.025, steps=2)
    for s in (1, -1): m.ball((s * .13, .58, .23), (.3, .15, .06), coat, n=5, rot=(-40, s * 6, s * 28))
    m.ball((.22, -.12, .42), (.1, .2, .32), coat, n=5, rot=(35, 35, 0), mirror=True)
    for s in (1, -1):
        m.ball((s * .155, -.4, .62), (.04, .07, .08), "ink", n=4, fade=0); m.ball((s * .175, -.415, .64), (.012, .024, .024), "white", n=2, fade=0)
        m.tube([(s * .05, -.7, .4), (s * .1, -.58, .435), (s * .145, -.46, .5)], .01, "2F6FA8", sides=5, steps=2, fade=0)


@word(-12, 8)
def owl(m):
    coat, light = "9A6238", "F3D3A0"
    m.cloud([(0, 0, .34, .3), (0, 0, .66, .28)], coat, n=10, blend=.08, fade=.3)
    m.ball((0, -.17, .33), (.46, .36, .5), light, n=8)
    for r, z in enumerate((.42, .33, .24)):
        for k in range(3 - r % 2): m.stick((k - (1 - (r % 2) / 2)) * .11, z, (.08, .025, .07), "C98F55", n=3, out=-.002)
    m.ball((.28, .0, .4), (.12, .34, .46), "7A4A28", n=6, rot=(0, 8, 0), mirror=True)
    for s in (1, -1): m.lathe([(.09, 0), (.06, .08), (0, .2)], coat, (s * .18, -.02, .85), rot=(0, s * 28, 0), sides=9, steps=2, oval=.7)
    for s in (1, -1): m.stick(s * .125, .7, (.27, .08, .27), light, n=7, out=-.005, fade=0); m.stick(s * .12, .7, (.19, .04, .19), "yellow", n=6, out=.025, fade=0)
    m.eyes(.118, .7, .12, out=.035)
    m.lathe([(.045, 0), (.035, .06), (0, .12)], "orange", (0, -.3, .66), rot=(150, 0, 0), sides=8, steps=1, fade=0)
    for s in (1, -1):
        for x in (.07, .13, .19): m.ball((s * x, -.14, .085), (.065, .2, .08), "orange", n=4)


@word(-14, 8)
def penguin(m):
    coat = "3B4A78"
    m.cloud([(0, .02, .34, .3), (0, 0, .68, .25)], coat, n=10, blend=.08, fade=.2)
    m.ball((0, -.12, .34), (.42, .4, .56), "white", n=8)
    for s in (1, -1): m.stick(s * .085, .68, (.23, .09, .25), "white", n=6, out=-.02, fade=0)
    m.ball((.32, .0, .42), (.1, .24, .42), coat, n=6, rot=(0, -24, 0), mirror=True)
    m.lathe([(.06, 0), (.045, .06), (0, .13)], "orange", (0, -.22, .64), rot=(98, 0, 0), sides=9, steps=1, fade=0)
    m.ball((.12, -.14, .035), (.19, .28, .07), "orange", n=5, mirror=True)
    m.eyes(.095, .72, .085)
    m.stick(.16, .62, (.08, .03, .055), "pink", n=4, mirror=True, out=-.004)


@word(-46, 10)
def hen(m):
    m.cloud([(0, .08, .36, .27), (0, .3, .46, .16), (0, -.14, .46, .17)], "white", n=10, blend=.06, fade=.25)
    for k in range(3): m.ball((0, .46 + k * .02, .52 + k * .07 - .05), (.09, .2, .14), ("white", "F2E3D0", "white")[k], n=5, rot=(35 + k * 14, 0, 0))
    m.ball((0, -.24, .7), (.3, .3, .34), "white", n=7, fade=.1)
    for y, z, r in ((-.33, .86, .1), (-.24, .89, .12), (-.14, .86, .1)): m.ball((0, y, z), (.06, r, .14), "red", n=4, fade=0)
    m.lathe([(.05, 0), (.035, .06), (0, .12)], "orange", (0, -.37, .69), rot=(95, 0, 0), sides=8, steps=1, fade=0)
    m.ball((.025, -.385, .6), (.05, .06, .1), "red", n=4, mirror=True, fade=0)
    m.ball((.25, .1, .38), (.09, .36, .24), "F2E3D0", n=6, rot=(14, 0, 6), mirror=True)
    m.tube([(.1, .06, .16), (.1, .04, .03)], .025, "orange", sides=6, steps=1, mirror=True)
    for s in (1, -1):
        for d in (-.05, 0, .05): m.tube([(s * .1, .04, .025), (s * .1 + d, -.08, .02)], .02, "orange", sides=5, steps=1)
    m.eyes(.095, .74, .065)


@word(-46, 10)
def bird(m):
    m.cloud([(0, .04, .32, .24), (0, -.12, .52, .19)], "blue", n=10, blend=.06, fade=.2)
    m.ball((0, -.12, .3), (.34, .32, .34), "FFD9A0", n=7)
    m.tube([(0, .22, .34), (0, .42, .44), (0, .56, .54)], (.09, .07, .05), "navy", sides=9, steps=2, flat=.6)
    m.ball((.225, .1, .34), (.08, .38, .22), "navy", n=6, rot=(24, 0, 8), mirror=True)
    m.lathe([(.05, 0), (.035, .06), (0, .13)], "yellow", (0, -.29, .53), rot=(95, 0, 0), sides=8, steps=1, fade=0)
    m.tube([(.08, .02, .12), (.08, .0, .03)], .018, "orange", sides=6, steps=1, mirror=True)
    for s in (1, -1):
        for d in (-.04, 0, .04): m.tube([(s * .08, .0, .02), (s * .08 + d, -.1, .016)], .015, "orange", sides=5, steps=1)
    m.eyes(.1, .59, .07)
    m.tube([(0, -.1, .7), (0, -.06, .79), (0, .0, .82)], (.03, .025, .01), "blue", sides=7, steps=2)


@word(-8, 6)
def bat(m):
    coat = "6C4FA0"
    wing = corners([(.1, .62), (.34, .86), (.78, .72), (.8, .46), (.66, .52), (.56, .36), (.44, .46), (.32, .3), (.1, .36)][::-1], .2)
    for s in (1, -1): m.slab((wing * (s, 1))[::s], .05, "54398A", (0, .06, 0), rot=(90, 0, 0), steps=1, r=.02, fade=.2)
    m.cloud([(0, 0, .44, .2), (0, -.02, .66, .2)], coat, n=9, blend=.05, fade=.25)
    m.ball((0, -.13, .42), (.22, .16, .24), "A78BD6", n=6)
    ears(m, coat, "pink", x=.13, z=.78, lean=14, size=1.05, deep=-.04)
    m.eyes(.08, .69, .09)
    smile(m, .61, .07)
    for s in (1, -1): m.patch(s * .035, .605, [(-.014, .014), (0, -.028), (.014, .014)], "white", thick=.02, r=.004, steps=1, fade=0, out=.008)
    m.ball((.07, -.06, .24), (.08, .12, .07), "54398A", n=4, mirror=True)


@word(-50, 14)
def bee(m):
    size = (.46, .66, .46)
    m.ball((0, .1, .4), size, "yellow", n=9, fade=.2)
    for t in (-.08, .34): band(m, "ink", (0, .1, .4), size, 1, t, .13, over=1.03)
    m.lathe([(.1, 0), (.05, .06), (0, .16)], "ink", (0, .41, .4), rot=(-90, 0, 0), sides=8, steps=1)
    m.ball((0, -.24, .44), (.4, .36, .38), "yellow", n=8, fade=.1)
    for s in (1, -1): m.ball((s * .17, .12, .74), (.1, .3, .4), "D6F1FF", n=6, rot=(-24, s * 38, 0), fade=0)
    m.tube([(.07, -.26, .6), (.1, -.34, .74), (.13, -.42, .77)], .016, "ink", sides=6, steps=2, mirror=True)
    m.ball((.135, -.43, .775), (.06, .06, .06), "ink", n=3, mirror=True)
    face(m, .48, gap=.095, eye=.085, mouth=.06, drop=.09)


@word(-36, 24)
def bug(m):
    m.cloud([(0, .1, .2, .34), (0, .2, .18, .3)], "red", n=10, blend=.06, fade=.2)
    m.ball((0, .1, .08), (.66, .74, .14), "ink", n=7)
    m.ball((0, -.28, .22), (.38, .28, .32), "ink", n=7)
    m.tube([(0, -.22, .42), (0, -.02, .55), (0, .2, .54), (0, .42, .35)], .014, "ink", sides=6, steps=3, fade=0)
    tree = m.tree()
    for x, y, r in ((.16, -.04, .15), (.24, .2, .14), (.12, .36, .12)):
        for s in (1, -1):
            p, n, *_ = tree.ray_cast(Vector((s * x, y, 5)), Vector((0, 0, -1)))
            m.ball(p, (r, r, .04), "ink", n=5, rot=n.to_track_quat("Z", "Y"), fade=0)
    for s in (1, -1): m.stick(s * .095, .26, (.12, .04, .13), "white", n=5, fade=0)
    m.eyes(.09, .26, .08, out=.018)
    m.tube([(.07, -.3, .36), (.1, -.36, .48), (.15, -.42, .52)], .014, "ink", sides=6, steps=2, mirror=True)
    m.ball((.155, -.425, .525), (.05, .05, .05), "ink", n=3, mirror=True)
    for y in (-.1, .1, .3): m.tube([(.28, y, .09), (.42, y - .02, .08), (.46, y - .03, .01)], .025, "ink", sides=6, steps=1, mirror=True)


@word(-8, 6)
def butterfly(m):
    wing = lambda x, z, w, h, c, tilt, d: m.ball((x, d, z), (w, .07, h), c, n=8, rot=(0, tilt, 0), mirror=True, fade=.15)
    wing(.27, .62, .46, .52, "pink", 28, .04); wing(.22, .25, .36, .38, "purple", -24, .02)
    for x, z, r, c in ((.31, .66, .2, "yellow"), (.3, .67, .09, "white"), (.24, .24, .15, "sky"), (.42, .8, .08, "white"), (.45, .52, .07, "white")): m.stick(x, z, (r, .03, r), c, n=5, mirror=True, fade=0)
    m.tube([(0, 0, .16), (0, 0, .34), (0, 0, .6)], (.035, .065, .06), "navy", sides=9, steps=2)
    m.ball((0, -.02, .7), (.19, .18, .18), "navy", n=6)
    m.tube([(.03, -.02, .77), (.07, -.02, .9), (.15, -.02, .96)], .013, "navy", sides=6, steps=2, mirror=True)
    m.ball((.155, -.02, .965), (.045, .045, .045), "yellow", n=3, mirror=True)
    for s in (1, -1): m.stick(s * .04, .715, (.055, .02, .065), "white", n=4, fade=0)
    m.eyes(.04, .712, .04, out=.01)


@word(-10, 14)
def crab(m):
    m.ball((0, 0, .3), (.72, .46, .38), "red", n=10, fade=.25)
    for k in range(3): m.tube([(.26, .05 + k * .07, .24), (.42 + k * .02, .06 + k * .1, .26), (.52, .06 + k * .12, .02)], (.04, .035, .015), "red", sides=7, steps=2, mirror=True)
    m.tube([(.26, -.1, .32), (.46, -.16, .36), (.5, -.18, .5)], .05, "red", sides=8, steps=2, mirror=True)
    for s in (1, -1):
        m.ball((s * .47, -.18, .62), (.16, .14, .28), "red", n=6, rot=(0, s * -22, 0)); m.ball((s * .59, -.18, .6), (.1, .12, .22), "red", n=5, rot=(0, s * 22, 0))
        m.tube([(s * .1, -.1, .44), (s * .11, -.12, .58)], .03, "red", sides=7, steps=1); m.ball((s * .11, -.12, .63), (.15, .14, .15), "white", n=5, fade=0)
    m.eyes(.108, .635, .08, out=-.002)
    smile(m, .29, .09)
    m.stick(.2, .33, (.1, .03, .07), "blush", n=4, mirror=True, out=-.004)


@word(-8, 8)
def jellyfish(m):
    m.lathe([(0, .56), (.24, .58), (.36, .56), (.4, .62), (.38, .78), (.25, .95), (0, 1.02)], "pink", sides=20, steps=3, fade=.3)
    for k in range(12):
        a = k * math.pi / 6
        m.ball((math.cos(a) * .34, math.sin(a) * .34, .58), (.17, .17, .12), "FFB9D0", n=4)
    for k in range(7):
        a = k * 2 * math.pi / 7 + .3; x, y = math.cos(a) * .22, math.sin(a) * .22
        m.tube([(x + math.sin(z * 14 + k * 2) * .045, y, .58 - z) for z in np.linspace(0, .5 + .08 * (k % 2), 7)], (.045, .042, .04, .036, .032, .025, .012), ("FF8DB0", "D77FD6")[k % 2], sides=7, steps=2)
    face(m, .78, gap=.12, eye=.1, mouth=.08, cheeks="F0507A", drop=.1)


@word(-64, 10)
def snail(m):
    m.tube([(0, -.34, .42), (0, -.36, .16), (0, -.18, .08), (0, .2, .07), (0, .52, .03)], (.11, .12, .11, .1, .02), "FFCF7A", sides=11, steps=3, fade=.2)
    m.ball((0, -.35, .46), (.27, .26, .26), "FFCF7A", n=7)
    for s in (1, -1):
        m.tube([(s * .06, -.36, .55), (s * .11, -.4, .72)], (.03, .025), "FFCF7A", sides=7, steps=1); m.ball((s * .115, -.41, .76), (.12, .12, .12), "white", n=5, fade=0)
        m.ball((s * .12, -.46, .765), (.06, .04, .07), "ink", n=4, fade=0)
    grin(m, .41, .05, deep=.5)
    m.ball((0, .12, .43), (.34, .68, .68), "C4553E", n=9, fade=.2)
    for s in (1, -1):
        turn = np.linspace(0, 4.4 * math.pi, 22)
        m.tube([(s * (.17 - .00 * t - .1 * (r / .3) ** 2), .12 + math.cos(t) * r, .43 + math.sin(t) * r) for t, r in zip(turn, np.linspace(.02, .29, 22))], .03, "FFB45A", sides=6, steps=1, fade=0)


@word(-16, 12)
def snake(m):
    coat = "6CC24A"
    a = np.linspace(-.6, 4.1 * math.pi, 30)
    coil = [(math.cos(t) * r, math.sin(t) * r * .9, .1 + h) for t, r, h in zip(a, np.linspace(.44, .2, 30), np.linspace(0, .3, 30))]
    path = coil + [(.12, -.14, .52), (.06, -.2, .68), (0, -.2, .82)]
    m.tube(path, [.02 + .09 * min(1, i / 6) for i in range(len(path))], coat, sides=10, steps=1, fade=.3)
    for i in range(5, len(path) - 1, 2): m.ball(np.array(path[i]) + np.array((*(np.array(path[i][:2]) * .12), .06)), (.12, .12, .1), "yellow", n=3, fade=0)
    m.ball((0, -.26, .9), (.32, .36, .24), coat, n=8, fade=.1)
    m.eyes(.09, .95, .09)
    m.tube([(0, -.4, .87), (0, -.52, .85)], .016, "red", sides=5, steps=1, fade=0)
    m.tube([(0, -.52, .85), (.035, -.58, .87)], (.014, .008), "red", sides=5, steps=1, mirror=True, fade=0)


@word(-10, 14)
def spider(m):
    m.ball((0, .2, .4), (.56, .54, .52), "6A4C93", n=9, fade=.25)
    m.ball((0, -.16, .34), (.42, .36, .38), "6A4C93", n=8, fade=.1)
    for a in (-38, -12, 16, 46):
        d = np.array([math.cos(math.radians(a)), math.sin(math.radians(a)) * .8, 0])
        m.tube([d * .14 + (0, .03, .34), d * .42 + (0, .03, .58), d * .64 + (0, .03, .34), d * .74 + (0, .03, .02)], (.04, .04, .034, .022), "4B3470", sides=7, steps=3, mirror=True)
    for s in (1, -1): m.stick(s * .09, .4, (.14, .04, .16), "white", n=5, fade=0)
    m.eyes(.085, .4, .1, out=.015)
    smile(m, .265, .065)


@word(-48, 14)
def turtle(m):
    skin = "8CCB5E"
    m.cloud([(0, .1, .22, .36), (0, .1, .3, .3)], "2F8F5B", n=10, blend=.05, fade=.3)
    m.lathe([(.36, .12), (.42, .15), (.42, .2), (.36, .23)], "E8C98A", (0, .1, 0), sides=22, steps=2)
    tree = m.tree()
    for x, y, r in ((0, .08, .2), (.2, .2, .15), (-.2, .2, .15), (.2, -.04, .15), (-.2, -.04, .15), (0, .32, .15), (0, -.16, .14)):
        p, n, *_ = tree.ray_cast(Vector((x, y, 5)), Vector((0, 0, -1)))
        m.ball(p, (r, r, .05), "7CCB6E", n=5, rot=n.to_track_quat("Z", "Y"), fade=0)
    m.tube([(0, -.2, .2), (0, -.36, .26)], (.1, .09), skin, sides=9, steps=1)
    m.ball((0, -.46, .34), (.3, .3, .28), skin, n=8, fade=.1)
    for y in (-.16, .36): m.ball((.28, y, .08), (.18, .2, .18), skin, n=5, mirror=True)
    m.lathe([(.05, 0), (0, .12)], skin, (0, .46, .14), rot=(-100, 0, 0), sides=7, steps=1)
    m.eyes(.08, .38, .075)
    grin(m, .28, .06, deep=.45)


@word(-30, 8)
def worm(m):
    pts = [(.56, .1, .06), (.34, .1, .1), (.14, .06, .3), (-.06, .0, .32), (-.2, -.04, .12), (-.34, -.08, .12), (-.46, -.12, .34), (-.46, -.14, .52)]
    m.tube(pts, (.05, .1, .11, .115, .115, .115, .115, .12), "FF9BAE", sides=12, steps=3, fade=.25)
    c = spline(pts, 6); d = np.gradient(c, axis=0)
    for i in range(6, len(c) - 4, 5): m.lathe([(.1, -.022), (.125, 0), (.1, .022)], "F27890", c[i], rot=Vector(d[i]).to_track_quat("Z", "Y"), sides=12, steps=1, fade=0)
    m.ball((-.46, -.15, .58), (.3, .28, .28), "FF9BAE", n=8, fade=0)
    for s in (1, -1): m.stick(-.46 + s * .065, .62, (.1, .04, .11), "white", n=4, fade=0); m.stick(-.46 + s * .06, .62, (.055, .03, .065), "ink", n=4, out=.014, fade=0)
    smile(m, .535, .055, x=-.46)


@word(-58, 14)
def ant(m):
    c = "A8432F"
    m.ball((0, .36, .36), (.36, .48, .36), c, n=8, fade=.25)
    m.ball((0, .02, .3), (.22, .3, .22), c, n=7, fade=.25)
    m.ball((0, -.28, .38), (.34, .34, .32), c, n=8, fade=.15)
    for y0, y1 in ((-.06, -.16), (.02, .06), (.1, .3)): m.tube([(.08, y0, .28), (.26, (y0 + y1) / 2, .34), (.36, y1, .02)], (.025, .024, .018), "6E2A22", sides=6, steps=2, mirror=True)
    m.tube([(.07, -.34, .52), (.1, -.38, .66), (.16, -.5, .7)], .016, "6E2A22", sides=6, steps=2, mirror=True)
    m.ball((.163, -.51, .7), (.05, .05, .05), "6E2A22", n=3, mirror=True)
    for s in (1, -1): m.stick(s * .085, .42, (.11, .04, .12), "white", n=4, fade=0)
    m.eyes(.08, .42, .075, out=.014)
    grin(m, .31, .05, deep=.5)
