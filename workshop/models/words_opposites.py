"""Picture words: opposites, parts of a whole, and young animals."""
from wordkit import *
from words_acting import beside
from words_animals import bear, cat, elephant, fish, sheep
from words_outside import house, moon
from words_people import shirt


def pale(m, much=.62):
    """Lightens everything made so far except for dark eyes, so that later parts stand out."""
    m.c = [np.where(c.max(1, keepdims=True) < .1, c, c * (1 - much) + linear("F4F1EC") * much) for c in m.c]
    return m


def arrow(m, up, color):
    k = 1 if up else -1
    m.box((0, 0, .56 - k * .22), (.42, .26, .72), color, r=.08, n=7, fade=.1)
    # A triangle whose corners are round: an arc about each.
    head = [(x + .09 * math.cos(a), k * z + .09 * math.sin(a)) for x, z, middle in ((0, .34, 90), (-.4, -.12, 205), (.4, -.12, 335)) for a in np.radians(k * np.linspace(middle - 58, middle + 58, 6))]
    plate(m, head, .3, color, (0, .15, .56 + k * .3), r=.06, steps=1, fade=.1)
    z = .5 if up else .8
    m.eyes(.1, z, .12); m.stick(.165, z - .11, (.09, .03, .065), "blush", n=4, mirror=True, out=-.004); smile(m, z - .13, .075)


# ---- opposites: two of a kind, of which the right one is in color
def pair(m, is_big):
    big, small = Clay("big"), Clay("small")
    elephant(big); elephant(small)
    if is_big:
        m.place(big, (-.32, .1, 0), 6, 1.15); m.place(pale(small), (.62, -.16, 0), -6, .42)
    else:
        m.place(pale(big, .7), (-.3, .3, 0), 6, 1.05); m.place(small, (.4, -.42, 0), -6, .56)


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


@word(-12, 8)
def shut(m):
    m.box((0, .06, .56), (.72, .1, 1.14), "white", r=.03, n=5, fade=.1)
    m.box((0, .0, .55), (.57, .1, 1.05), "teal", r=.03, n=5, fade=.15)
    for z, h in ((.3, .3), (.74, .38)): m.box((0, -.05, z), (.4, .03, h), "5CC9C6", r=.014, n=3, fade=0)
    m.box((0, -.1, .02), (.84, .4, .06), "stone", r=.028, n=5)
    m.ball((.22, -.08, .52), (.085, .085, .085), "yellow", n=5, fade=0)


def drop(m, x, y, z, s): m.lathe([(0, 0), (s * .5, s * .25), (s * .48, s * .6), (s * .2, s * 1.05), (0, s * 1.35)], "4DB4E8", (x, y, z), sides=12, steps=2, fade=0)


def line(m, color):
    """Adds a shirt on a clothes line."""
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
def up(m): arrow(m, True, "blue")


@word(-14, 6)
def down(m): arrow(m, False, "orange")


def window(m, sky, hill, home):
    """Adds a round picture of the countryside."""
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


# ---- parts: only the named one is in color
@word(-14, 10)
def fin(m):
    fish(m); pale(m)
    plate(m, [(-.26, 0), (.26, 0), (.32, .26), (.16, .42), (-.08, .28)], .11, "red", (.02, .05, .64), r=.045, fade=.1)


@word(-8, 6)
def wing(m):
    for layer, (n, color, long, wide) in enumerate(((8, "3C86F0", (.5, .95), .17), (6, "8AD4F8", (.34, .6), .17), (5, "C9E8FA", (.2, .32), .17))):
        for k in range(n):
            t = k / (n - 1); a = math.radians(-104 + 74 * t ** 1.2); h = long[0] + (long[1] - long[0]) * t
            x, z = -.36 + .46 * t, .66 + .26 * math.sin(t * math.pi / 2)
            m.ball((x + math.cos(a) * h / 2, -.045 * layer - .006 * k, z + math.sin(a) * h / 2), (h, .07, wide), mix(color, "ink", .1 * (k % 2)) if layer < 2 else color, n=6, rot=(0, -math.degrees(a), 0), fade=0)
    m.tube([(-.44, -.1, .52), (-.38, -.1, .72), (-.14, -.1, .92), (.16, -.1, .97)], (.07, .1, .09, .05), "5BB5F0", sides=10, steps=3, fade=0)


@word(-14, 10)
def tail(m):
    made = Clay("cat"); cat(made); m.place(pale(made), turn=180)                                            # the cat looks away, so that its face doesn't distract
    way = [(-.1, -.22, .1), (-.38, -.24, .1), (-.54, -.2, .3), (-.48, -.16, .56), (-.58, -.14, .8), (-.5, -.14, .98)]
    m.tube(way, (.06, .085, .095, .095, .09, .06), "orange", sides=12, steps=4, fade=.1)
    c = spline(way, 6); d = np.gradient(c, axis=0)
    for i in (9, 13, 17, 21, 25): m.lathe([(.088, -.035), (.1, 0), (.088, .035)], "C2551A", c[i], rot=Vector(d[i]).to_track_quat("Z", "Y"), sides=12, steps=1, fade=0)


@word(-10, 8)
def hair(m):
    m.lathe([(.5, -.42), (.52, -.2), (.44, .02), (.2, .16), (.12, .2)], "8FCBEF", (0, .1, 0), sides=22, steps=2, oval=.5, fade=.1)     # a child seen from behind
    m.tube([(0, .12, .1), (0, .12, .4)], .13, "skin", sides=10, steps=1, fade=0)
    m.ball((0, .1, .7), (.68, .6, .7), "B8501F", n=9, fade=.1)
    for s in (1, -1): m.ball((s * .36, .1, .62), (.14, .15, .2), "skin", n=5, fade=0)
    for k, x in enumerate(np.linspace(-.31, .31, 9)):
        y = -.3 * math.sqrt(max(0, 1 - (x / .4) ** 2))
        m.tube([(x * .15, .02, 1.07), (x * .8, y * .8 + .02, .94), (x, y - .02, .66), (x * .98, y - .06, .4), (x * 1.0 + .03 * math.sin(k * 2), y - .1, .18), (x * .9, y - .1, -.02)], (.05, .08, .088, .086, .075, .014), ("E0622E", "CF5422", "EB7440")[k % 3], sides=8, steps=3, fade=.1)


@word(-8, 8)
def lip(m):
    m.ball((0, .04, .3), (.98, .26, .24), "8E2F3C", n=8, fade=0)
    m.tube([(-.56, .0, .3), (-.32, -.1, .4), (-.1, -.14, .45), (0, -.14, .41), (.1, -.14, .45), (.32, -.1, .4), (.56, .0, .3)], (.03, .1, .125, .11, .125, .1, .03), "E8404F", sides=12, steps=3, fade=.15)
    m.tube([(-.56, .0, .3), (-.34, -.1, .2), (0, -.15, .14), (.34, -.1, .2), (.56, .0, .3)], (.03, .1, .14, .1, .03), "F0545F", sides=12, steps=3, fade=.15)


@word(-6, 6)
def elbow(m):
    m.tube([(-.62, 0, .34), (-.3, 0, .24), (.02, 0, .18)], (.15, .135, .12), "skin", sides=14, steps=3, fade=.1)
    m.tube([(.02, 0, .18), (.1, 0, .44), (.14, 0, .74)], (.12, .115, .085), "skin", sides=14, steps=3, fade=.1)
    m.box((.16, 0, .88), (.24, .14, .22), "skin", r=.07, n=5, fade=0)
    for x, z in ((.07, 1.1), (.135, 1.14), (.2, 1.13), (.262, 1.07)): m.tube([(x * .8 + .03, 0, .92), (x, 0, z)], (.04, .035), "skin", sides=8, steps=1, fade=0)
    m.tube([(.08, -.03, .84), (-.02, -.05, .95)], (.045, .038), "skin", sides=8, steps=1, fade=0)
    m.lathe([(.17, 0), (.2, .03), (.2, .26), (.17, .28)], "blue", (-.84, 0, .4), rot=(0, 106, 0), sides=18, steps=1, fade=.1)
    m.ball((.07, -.02, .13), (.27, .27, .25), mix("skin", "red", .42), n=7, fade=0)
    for a in (10, -25, -60, -95): r = math.radians(a); m.tube([(.07 + math.cos(r) * .22, -.02, .13 + math.sin(r) * .22), (.07 + math.cos(r) * .36, -.02, .13 + math.sin(r) * .36)], .026, "yellow", sides=7, steps=1, fade=0)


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


@word(-16, 8)
def cub(m):
    coat = "A8683F"
    mother = Clay("bear"); bear(mother); m.place(pale(mother, .6), (-.24, .5, 0), 10, 1.3)                  # it sits before its mother
    made = Clay("cub")
    sitting(made, coat, "F3D3A0")
    round_ears(made, coat, "F3D3A0", x=.25, z=.93, r=.1, y=-.02)
    made.ball((0, -.05, .7), (.62, .52, .52), coat, n=9, fade=.15)
    made.ball((0, -.27, .6), (.28, .18, .2), "F3D3A0", n=6); made.eyes(.15, .73, .115); made.stick(0, .655, (.1, .06, .065), "ink", n=5)
    grin(made, .575, .05, deep=.5)
    made.stick(.22, .61, (.09, .03, .06), "blush", n=4, mirror=True, out=-.004)
    m.place(made, (.2, -.3, 0), -4, .92)