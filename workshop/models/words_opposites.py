"""Opposites, parts of a whole, and young animals."""
from wordkit import *
from words_acting import beside
from words_animals import bird, cat, dog, elephant, fish, sheep
from words_outside import house, moon
from words_people import mood, shirt


def pale(m, much=.8):
    """Takes the colour from all that is there, so that what follows stands out."""
    light = linear("E6EAF2")
    m.c = [c * (1 - much) + (c.mean(1, keepdims=True) * .45 + light * .55) * much for c in m.c]
    return m


def arrow(m, up, color):
    k = 1 if up else -1
    m.box((0, 0, .56 - k * .22), (.42, .26, .72), color, r=.08, n=7, fade=.1)
    # A triangle whose corners are round: an arc about each.
    head = [(x + .09 * math.cos(a), k * z + .09 * math.sin(a)) for x, z, middle in ((0, .34, 90), (-.4, -.12, 205), (.4, -.12, 335)) for a in np.radians(k * np.linspace(middle - 58, middle + 58, 6))]
    plate(m, head, .3, color, (0, .15, .56 + k * .3), r=.06, steps=1, fade=.1)
    z = .5 if up else .8
    m.eyes(.1, z, .12); m.stick(.165, z - .11, (.09, .03, .065), "blush", n=4, mirror=True, out=-.004); smile(m, z - .13, .075)


# ---- opposites: two of a kind, and the one that is meant in colour
def pair(m, is_big):
    big, small = Clay("big"), Clay("small")
    elephant(big); elephant(small)
    m.place(big if is_big else pale(big), (-.32, .1, 0), 6, 1.15)
    m.place(pale(small) if is_big else small, (.62, -.16, 0), -6, .42)


@word(-6, 10)
def big(m): pair(m, True)


@word(-6, 10)
def small(m): pair(m, False)


def bowl(m):
    m.lathe([(.2, 0), (.24, .02), (.22, .07), (.34, .14), (.5, .38), (.53, .42), (.5, .43), (.46, .39), (.3, .18), (0, .13)], "blue", sides=32, steps=2, fade=.2)
    m.lathe([(.45, .25), (.475, .28), (.47, .31)], "white", sides=32, steps=1, ends=False, fade=0)


@word(-14, 32)
def full(m):
    bowl(m)
    for k, c in enumerate(("red", "red", "green", "red", "yellow", "green", "red", "yellow", "red", "green", "red")):
        ring, a = (0, 0) if k == 10 else (1, k * math.pi / 5)
        x, y, z = math.cos(a) * .33 * ring, math.sin(a) * .33 * ring, .45 + (.12 if not ring else 0)
        m.ball((x, y, z), (.25, .25, .23), c, n=6, fade=.15); m.tube([(x, y, z + .09), (x + .015, y, z + .16)], .012, "cocoa", sides=5, steps=1, fade=0)
    for a in range(5): m.ball((math.cos(a * 1.257 + .3) * .16, math.sin(a * 1.257 + .3) * .16, .56), (.23, .23, .21), ("yellow", "red", "green")[a % 3], n=6, fade=.15)


@word(-14, 32)
def empty(m): bowl(m)


@word(-12, 8)
def open_(m):
    m.box((0, .06, .56), (.72, .1, 1.14), "white", r=.03, n=5, fade=.1)
    m.box((0, .03, .54), (.56, .1, 1.04), "FFE38A", r=.02, n=5, fade=0)
    m.box((0, -.1, .02), (.84, .4, .06), "stone", r=.028, n=5)
    turn = math.radians(58); x, y = -.28 - math.cos(turn) * .27, -.04 - math.sin(turn) * .27
    m.box((x, y, .56), (.54, .07, 1.02), "teal", r=.025, n=5, rot=(0, 0, 58), fade=.15)
    m.ball((x - .14, y - .27, .52), (.09, .09, .09), "yellow", n=5, fade=0)
    beside(m, cat, (.08, -.14, .05), .5)


@word(-12, 8)
def shut(m):
    m.box((0, .06, .56), (.72, .1, 1.14), "white", r=.03, n=5, fade=.1)
    m.box((0, .0, .55), (.57, .1, 1.05), "teal", r=.03, n=5, fade=.15)
    for z, h in ((.3, .3), (.74, .38)): m.box((0, -.05, z), (.4, .03, h), "5CC9C6", r=.014, n=3, fade=0)
    m.box((0, -.1, .02), (.84, .4, .06), "stone", r=.028, n=5)
    m.ball((.22, -.08, .52), (.085, .085, .085), "yellow", n=5, fade=0)
    m.tube([(-.07, -.13, .56), (-.07, -.13, .66), (.07, -.13, .66), (.07, -.13, .56)], .022, "stone", sides=8, steps=3, fade=0); m.box((0, -.13, .5), (.2, .07, .16), "yellow", r=.025, n=5, fade=.1); m.ball((0, -.17, .5), (.04, .02, .05), "ink", n=4, fade=0)


def drop(m, x, y, z, s): m.lathe([(0, 0), (s * .5, s * .25), (s * .48, s * .6), (s * .2, s * 1.05), (0, s * 1.35)], "4DB4E8", (x, y, z), sides=12, steps=2, fade=0)


def line(m, color):
    """A shirt on a clothes line."""
    for s in (1, -1): m.tube([(s * .78, .05, -.25), (s * .78, .05, 1.02)], .035, "wood", sides=9, steps=1)
    m.tube([(-.78, .05, .96), (0, .05, .88), (.78, .05, .96)], .014, "white", sides=6, steps=3, fade=0)
    made = Clay("shirt"); shirt(made)
    made.c = [c * np.array(color) for c in made.c]
    m.place(made, (0, 0, .06), 0, .98)
    for s in (1, -1): m.box((s * .2, -.02, .91), (.05, .12, .14), "red", r=.015, n=3, fade=0)


@word(-10, 10)
def wet(m):
    line(m, (.5, .55, .72))
    m.slab(disc(30, .5, .26), .03, "4DB4E8", (0, -.02, -.27), steps=1, r=.012, fade=0)
    for x, z in ((-.3, -.08), (-.1, -.16), (.12, -.04), (.3, -.16), (-.46, .22), (.46, .18)): drop(m, x, -.08, z, .1)


@word(-10, 10)
def dry(m):
    line(m, (1.1, 1.05, 1))
    m.slab(disc(30, .66, .3), .03, "8CD252", (0, 0, -.27), steps=1, r=.012, fade=0)
    m.ball((.52, .1, 1.32), (.4, .3, .4), "yellow", n=7, fade=0)
    for k in range(9): a = k * math.tau / 9; m.lathe([(.05, 0), (.035, .07), (0, .13)], "orange", (.52 + math.cos(a) * .23, .1, 1.32 + math.sin(a) * .23), rot=(0, 90 - math.degrees(a), 0), sides=7, steps=1, fade=0)


@word(-14, 6)
def up(m): arrow(m, True, "green")


@word(-14, 6)
def down(m): arrow(m, False, "orange")


def window(m, sky, hill, home):
    """A round view of the land."""
    plate(m, disc(48, .66), .1, "white", (0, .06, .66), r=.04, fade=0)
    plate(m, disc(48, .59), .05, sky, (0, -.03, .66), r=.015, fade=.1)
    a = np.linspace(math.pi * 1.08, math.pi * 1.92, 20)
    top = [(x, -.16 + .06 * math.sin(x * 5)) for x in np.linspace(.55, -.55, 12)]
    plate(m, [*np.column_stack([np.cos(a) * .57, np.sin(a) * .57]), *top], .05, hill, (0, -.07, .66), r=.015, steps=1, fade=.1)
    made = Clay("house"); house(made)
    made.c = [c * np.array(home) for c in made.c]
    m.place(made, (-.18, -.16, .36), 0, .36)


@word(-6, 4)
def day(m):
    window(m, "8AD4F8", "7CCB6E", (1, 1, 1))
    m.ball((.24, -.1, .95), (.28, .12, .28), "yellow", n=7, fade=0)
    for k in range(9): a = k * math.tau / 9; m.lathe([(.035, 0), (.025, .05), (0, .095)], "orange", (.24 + math.cos(a) * .165, -.1, .95 + math.sin(a) * .165), rot=(0, 90 - math.degrees(a), 0), sides=6, steps=1, fade=0)
    m.cloud([(-.24, -.1, .98, .09), (-.13, -.1, .96, .07), (-.35, -.1, .96, .07)], "white", n=7, blend=.02, fade=0)


@word(-6, 4)
def night(m):
    window(m, "2A3A7D", "2F6E5B", (.45, .5, .75))
    m.ball((-.115, -.3, .47), (.1, .03, .1), "FFE38A", n=4, fade=0)
    beside(m, moon, (.2, -.1, .76), .36)
    for x, z, s in ((-.34, .98, .07), (-.1, 1.1, .055), (-.42, .74, .045), (.0, .84, .045), (.42, .66, .05)): plate(m, star_shape(s), .04, "yellow", (x, -.08, z), r=.01, steps=1, fade=0)


# ---- one part in colour
@word(-14, 10)
def fin(m):
    fish(m); pale(m)
    plate(m, [(-.24, 0), (.24, 0), (.27, .2), (.14, .34), (-.06, .24)], .1, "red", (.02, .05, .64), r=.04, fade=.1)


@word(-32, 10)
def wing(m):
    bird(m); pale(m)
    for k, (length, color) in enumerate(((.6, "red"), (.52, "orange"), (.42, "yellow"))):
        m.ball((-.25 - k * .02, .17 - k * .05, .29 + k * .09), (.09, length, .18), color, n=7, rot=(-24, 0, 8), fade=.1)


@word(24, 10)
def tail(m):
    cat(m); pale(m)
    m.tube([(.12, .22, .08), (.38, .2, .08), (.52, .14, .3), (.44, .1, .56), (.54, .08, .72)], (.06, .075, .085, .08, .05), "orange", sides=10, steps=4, fade=.1)
    for z, x in ((.3, .52), (.44, .48), (.57, .445)): m.ball((x, .12, z), (.19, .19, .06), "D96A1E", n=5, fade=0)


@word(-6, 4)
def hair(m):
    m.ball((0, 0, .5), (.86, .78, .84), "skin", n=10, fade=.1); face(m, .46, gap=.17, eye=.12, mouth=.11, drop=.16); pale(m, .7)
    k = [(math.cos(a) * .47, .1, .56 + math.sin(a) * .46, .19) for a in np.linspace(-.75, math.pi + .75, 12)]
    for x, y, z, r in k: m.ball((x, y, z), (r * 2.3, r * 2.2, r * 2.2), "E0622E", n=6, fade=.15)
    for x in (-.3, -.1, .1, .3): m.ball((x, -.2 - (.1 if abs(x) < .2 else 0), .88 - abs(x) * .2), (.3, .26, .24), "E0622E", n=6, fade=.1)
    for x in (-.2, .0, .2): m.ball((x, .0, 1.0), (.36, .4, .28), "EB7440", n=6, fade=.1)


@word(-8, 8)
def lip(m):
    m.ball((0, .12, .3), (.98, .3, .5), "7A2632", n=8, fade=0)
    m.patch(0, .4, [(-.28, .05), (-.26, -.05), (.26, -.05), (.28, .05)], "white", thick=.05, r=.02, steps=1, fade=0, out=.02)
    m.tube([(-.56, .0, .34), (-.32, -.1, .5), (-.1, -.14, .56), (0, -.14, .52), (.1, -.14, .56), (.32, -.1, .5), (.56, .0, .34)], (.03, .08, .095, .08, .095, .08, .03), "E8404F", sides=12, steps=3, fade=.15)
    m.tube([(-.56, .0, .34), (-.34, -.1, .14), (0, -.15, .07), (.34, -.1, .14), (.56, .0, .34)], (.03, .095, .12, .095, .03), "F0545F", sides=12, steps=3, fade=.15)
    m.tube([(-.16, -.27, .1), (0, -.28, .08), (.1, -.275, .09)], .014, "FFC2C2", sides=6, steps=2, fade=0)


@word(-6, 6)
def elbow(m):
    m.tube([(-.62, 0, .34), (-.3, 0, .24), (.02, 0, .18)], (.15, .135, .12), "skin", sides=14, steps=3, fade=.1)
    m.tube([(.02, 0, .18), (.1, 0, .44), (.14, 0, .74)], (.12, .115, .085), "skin", sides=14, steps=3, fade=.1)
    m.cloud([(.15, -.02, .9, .12), (.2, -.04, .96, .08), (.09, -.04, .97, .08)], "skin", n=8, blend=.04, fade=.1)
    for k in range(4): m.ball((.07 + k * .055, -.11, .9), (.07, .08, .15), "skin", n=5, fade=.05)
    m.lathe([(.17, 0), (.2, .03), (.2, .26), (.17, .28)], "blue", (-.84, 0, .4), rot=(0, 106, 0), sides=18, steps=1, fade=.1)
    m.ball((.07, -.02, .13), (.24, .25, .22), mix("skin", "red", .5), n=7, fade=0)
    for a in (-10, -45, -80): r = math.radians(a); m.tube([(.07 + math.cos(r) * .2, -.02, .13 + math.sin(r) * .2), (.07 + math.cos(r) * .34, -.02, .13 + math.sin(r) * .34)], .022, "red", sides=7, steps=1, fade=0)


@word(-8, 10)
def dot(m):
    m.box((0, .04, .5), (.98, .05, 1.06), "FFF8EC", r=.02, n=5, fade=.05)
    m.ball((-.08, 0, .5), (.44, .06, .44), "purple", n=9, fade=0)
    way = np.array((.62, -.12, .58)); tip = np.array((.1, -.04, .62))
    m.tube([tip + way * .16, tip + way * .86], .075, "purple", sides=12, steps=1, ends=(0, 1), fade=.1)
    m.tube([tip, tip + way * .16], (.012, .07), "purple", sides=12, steps=1, fade=0)
    m.tube([tip + way * .3, tip + way * .74], .078, "CDB4F0", sides=12, steps=1, ends=(0, 0), fade=0)


# ---- young ones
@word(-16, 8)
def ram(m):
    sheep(m)
    for s in (1, -1):
        a = np.linspace(0, 5.0, 11)
        m.tube([(s * (.15 + .03 * t), -.26 - math.sin(t) * (.15 - .016 * t), .66 + math.cos(t) * (.16 - .018 * t)) for t in a],
               [.065 - .005 * t for t in range(11)], "D9A05A", sides=10, steps=2, fade=.1)


@word(-14, 10)
def pup(m):
    coat = "F5D9A8"
    sitting(m, coat, "white")
    m.tube([(.1, .2, .1), (.26, .22, .18), (.3, .18, .32)], (.05, .045, .03), coat, sides=8, steps=2)
    m.ball((0, -.05, .7), (.62, .52, .52), coat, n=9, fade=.15)
    m.tube([(.24, -.02, .9), (.36, -.06, .84), (.38, -.1, .7)], (.05, .085, .06), "C98A4B", sides=9, steps=2, flat=.5, mirror=True)
    m.stick(-.15, .74, (.22, .05, .24), "C98A4B", n=5, out=-.012)
    m.ball((0, -.28, .6), (.26, .16, .17), "white", n=6); m.eyes(.15, .73, .125); m.stick(0, .65, (.09, .06, .06), "ink", n=5)
    m.line([(-.06, .575), (-.03, .56), (0, .582), (.03, .56), (.06, .575)], .009, "ink", fade=0)
    m.stick(.22, .61, (.09, .03, .06), "blush", n=4, mirror=True, out=-.004)
    m.ball((-.42, -.24, .14), (.28, .28, .28), "red", n=7, fade=.1); band(m, "white", (-.42, -.24, .14), (.28, .28, .28), 2, 0, .14)


@word(-14, 10)
def cub(m):
    coat = "8A5A3B"
    sitting(m, coat, "D9A878")
    round_ears(m, coat, "D9A878", x=.25, z=.93, r=.1, y=-.02)
    m.ball((0, -.05, .7), (.62, .52, .52), coat, n=9, fade=.15)
    m.ball((0, -.27, .6), (.28, .18, .2), "D9A878", n=6); m.eyes(.15, .73, .115); m.stick(0, .655, (.1, .06, .065), "ink", n=5)
    m.line([(-.06, .575), (-.03, .56), (0, .582), (.03, .56), (.06, .575)], .009, "ink", fade=0)
    m.stick(.22, .61, (.09, .03, .06), "blush", n=4, mirror=True, out=-.004)
    m.lathe([(0, 0), (.1, .01), (.13, .1), (.12, .2), (.1, .22)], "yellow", (.36, -.22, 0), sides=18, steps=1, fade=.15); m.lathe([(.105, .2), (.125, .22), (.1, .25), (0, .25)], "F0A22E", (.36, -.22, 0), sides=18, steps=1, fade=0)
