"""Picture words: sky, weather, plants, buildings and vehicles."""
from wordkit import *
import words_animals


@word(-10, 4)
def sun(m):
    for k in range(12):
        a, big = k * math.pi / 6, k % 2 == 0
        d = np.array([math.cos(a), 0, math.sin(a)])
        m.tube([d * .3 + (0, 0, .6), d * (.5 if big else .46) + (0, 0, .6), d * (.6 if big else .53) + (0, 0, .6)], (.11, .08, .035) if big else (.085, .06, .03), "orange", sides=8, steps=2)
    m.ball((0, 0, .6), (.78, .42, .78), "yellow", n=10, fade=.25)
    m.eyes(.13, .65, .11)
    m.stick(.225, .54, (.12, .03, .08), "orange", n=4, mirror=True, out=-.004)
    smile(m, .53)


@word(-8, 4)
def star(m):
    puff(m, spline(star_shape(.52), 3, closed=True), .42, "yellow", (0, 0, .5), fade=.25)
    face(m, .54, gap=.11, eye=.1, mouth=.08, cheeks="orange", drop=.1)


@word(-6, 4)
def moon(m):
    a = np.linspace(-2.1, 2.1, 11)
    r = .17 * np.cos(a / 2.1 * math.pi / 2) ** .8 + .012
    m.tube([(-math.cos(t) * (.5 - q) + .1, 0, .5 + math.sin(t) * .42) for t, q in zip(a, r)], r, "FFDF6B", sides=14, steps=2, flat=.8, fade=.2)
    m.line([(-.33, .6), (-.3, .575), (-.26, .573), (-.225, .595)], .012, "ink", fade=0)
    m.line([(-.29, .42), (-.25, .395), (-.2, .405)], .012, "ink", fade=0)
    m.stick(-.33, .49, (.09, .03, .065), "blush", n=4, out=-.004)


@word(-14, 10)
def igloo(m):
    dome = [(.5, 0), (.5, .08), (.47, .24), (.37, .41), (.2, .51), (0, .54)]
    m.lathe(dome, "E6F4FF", (0, .1, 0), sides=24, steps=2, fade=.4)
    line, rows = "8FBCE2", (.02, .16, .3, .42, .5)
    for z in rows[1:]:
        r = reach(dome, z)
        m.tube([(math.sin(a) * r, .1 - math.cos(a) * r, z) for a in np.linspace(0, 2 * math.pi, 25)], .012, line, sides=5, steps=1, fade=0)
    for i, (low, high) in enumerate(zip(rows, rows[1:])):
        n = (11, 11, 9, 6)[i]
        for k in range(n):
            a = (k + (i % 2) / 2) * 2 * math.pi / n
            m.tube([(math.sin(a) * reach(dome, z), .1 - math.cos(a) * reach(dome, z), z) for z in np.linspace(low, high, 4)], .012, line, sides=5, steps=1, fade=0)
    arch = lambda w, h: [(-w, 0), (w, 0)] + [(w * math.cos(t), h - w + w * math.sin(t)) for t in np.linspace(0, math.pi, 9)]
    plate(m, corners(arch(.22, .34), .1), .34, "F4FAFF", (0, -.3, 0), r=.04, steps=1, fade=.3)
    plate(m, corners(arch(.145, .26), .1), .03, "4C6FA8", (0, -.62, 0), r=.008, steps=1, fade=0)


@word(-14, 24)
def nest(m):
    m.lathe([(.16, .02), (.36, .05), (.48, .2), (.46, .3), (.38, .3), (.3, .17), (.1, .12), (0, .12)], "wood", sides=20, steps=2, fade=.4)
    twig = ("A8683F", "C99357", "8A5230")
    for k in range(26):
        a, tilt = k * 2.4, ((k * 37) % 10 - 5) / 60
        z = .08 + (k % 6) * .045; r = .43 + .045 * min(1, z * 4) if z < .28 else .44
        m.tube([(math.cos(a + d) * (r + .02 * (1 - abs(d) * 3)), math.sin(a + d) * (r + .02 * (1 - abs(d) * 3)), z + tilt * d * 3) for d in (-.42, -.14, .14, .42)], (.012, .02, .02, .01), twig[k % 3], sides=5, steps=1)
    for x, y, turn in ((-.13, -.05, 20), (.14, -.04, -25), (0, .14, 5)): m.ball((x, y, .27), (.23, .23, .31), "8FD9E8", n=7, rot=(12, turn, 0), fade=.3)


@word(-10, 8)
def tree(m):
    m.lathe([(.19, 0), (.11, .07), (.085, .25), (.09, .5), (.06, .7)], "wood", sides=12, steps=2, fade=.3)
    m.cloud([(0, 0, .98, .32), (.26, 0, .76, .24), (-.26, .02, .78, .25), (0, -.18, .74, .24), (0, .2, .78, .24), (.1, .02, 1.14, .2)], "green", n=12, blend=.03, fade=.5)
    for x, z in ((-.25, .84), (.05, .72), (.2, .95), (-.08, 1.1), (.36, .74)): m.ball(m.front(x, z, .015)[0], (.1, .1, .1), "red", n=4)


@word(-34, 14)
def bus(m):
    m.box((0, 0, .46), (1.12, .6, .68), "yellow", r=.14, n=7, fade=.3)
    m.box((0, 0, .78), (1.0, .5, .1), "white", r=.045, n=5)
    m.box((0, 0, .27), (1.15, .63, .09), "red", r=.04, n=5)
    for x in (-.02, .24): m.box((x, -.29, .56), (.21, .05, .22), "sky", r=.024, n=5, fade=.6)
    m.box((.44, -.285, .56), (.1, .05, .22), "sky", r=.024, n=5, fade=.6)
    m.box((-.31, -.29, .46), (.22, .05, .42), "white", r=.024, n=5); m.box((-.31, -.305, .5), (.15, .05, .28), "sky", r=.024, n=5, fade=.6)
    m.box((-.55, 0, .58), (.05, .44, .26), "sky", r=.024, n=5, fade=.6)
    for y in (.2, -.2): m.ball((-.565, y, .37), (.06, .11, .11), "white", n=4)
    for x in (-.32, .32):
        for y in (-.26, .26): wheel(m, x, y)


@word(-34, 14)
def car(m):
    m.box((0, 0, .3), (1.1, .56, .3), "red", r=.13, n=7, fade=.3)
    m.box((.06, 0, .5), (.62, .5, .32), "red", r=.1, n=7, taper=.78, fade=0)
    m.box((.06, 0, .67), (.46, .4, .05), "white", r=.024, n=5)
    for x in (-.09, .2): m.box((x, -.22, .52), (.2, .05, .17), "sky", r=.022, n=5, rot=(-10, 0, 0), fade=.6)
    m.box((-.235, 0, .51), (.05, .36, .18), "sky", r=.022, n=5, rot=(0, 13, 0), fade=.6)
    for y in (.18, -.18): m.ball((-.54, y, .33), (.07, .12, .12), "FFF3B0", n=4, fade=0)
    m.tube([(-.55, -.09, .25), (-.565, 0, .225), (-.55, .09, .25)], .015, "ink", sides=6, steps=2)
    for x in (-.32, .33):
        for y in (-.25, .25): wheel(m, x, y, .15, .15)


@word(-30, 12)
def van(m):
    side = corners([(-.58, .2), (.58, .2), (.58, .78), (.5, .84), (-.18, .84), (-.42, .52), (-.58, .46)], .12)
    plate(m, side, .56, "teal", (0, .28, 0), r=.07, steps=1, round_steps=4, fade=.25)
    m.box((0, 0, .25), (1.2, .6, .1), "white", r=.045, n=5)
    m.box((-.325, 0, .68), (.05, .44, .28), "sky", r=.022, n=5, rot=(0, 37, 0), fade=.6)
    m.slab(corners([(-.3, .5), (-.06, .5), (-.06, .75), (-.14, .75)], .1), .04, "sky", (0, -.265, 0), rot=(90, 0, 0), r=.015, steps=1, fade=.3)
    for x, w in ((.11, .26), (.4, .24)): m.box((x, -.285, .625), (w, .05, .25), "sky", r=.022, n=5, fade=.6)
    m.box((0, -.285, .4), (.03, .02, .2), "17807F", r=.008, n=3)
    m.box((.08, -.29, .43), (.1, .03, .03), "white", r=.01, n=3)
    for y in (.18, -.18): m.ball((-.575, y, .36), (.06, .11, .11), "FFF3B0", n=4, fade=0)
    m.tube([(-.585, -.08, .3), (-.595, 0, .275), (-.585, .08, .3)], .014, "ink", sides=6, steps=2)
    for x in (-.34, .35):
        for y in (-.25, .25): wheel(m, x, y)

# ---- weather
def fluff(m, color="white", z=.5, s=1.):
    m.cloud([(0, 0, z + .1 * s, .3 * s), (.3 * s, 0, z, .21 * s), (-.3 * s, .02, z, .23 * s), (.12 * s, -.06, z - .06 * s, .22 * s), (-.14 * s, -.06, z - .06 * s, .22 * s)], color, n=11, blend=.03, fade=.25)


@word(-8, 6)
def cloud(m):
    fluff(m, "F4FAFF", .3, 1.1)
    face(m, .36, gap=.12, eye=.1, mouth=.08, drop=.11)


@word(-8, 6)
def rain(m):
    fluff(m, "A9BFE0", .78)
    for x, z in ((-.3, .36), (-.1, .3), (.1, .38), (.3, .32), (-.2, .12), (0, .06), (.2, .14)): m.lathe([(0, 0), (.05, .035), (.045, .08), (0, .18)], "3C9CF0", (x, 0, z), rot=(0, 8, 0), sides=10, steps=3, fade=0)


@word(-8, 6)
def storm(m):
    fluff(m, "6F7CA8", .8)
    plate(m, corners([(.02, .56), (-.16, .3), (-.03, .3), (-.1, .02), (.18, .37), (.05, .37), (.16, .56)], .08), .11, "FFD02E", (0, -.02, 0), r=.035, steps=1, fade=0)
    for x, z in ((-.32, .34), (.32, .36), (-.26, .12), (.3, .14)): m.lathe([(0, 0), (.045, .03), (.04, .07), (0, .16)], "3C9CF0", (x, 0, z), rot=(0, 14, 0), sides=10, steps=2, fade=0)


@word(-8, 6)
def rainbow(m):
    for k, c in enumerate(("red", "orange", "yellow", "green", "blue", "purple")):
        r = .6 - k * .072
        m.tube([(math.cos(a) * r, 0, .1 + math.sin(a) * r) for a in np.linspace(0, math.pi, 19)], .042, c, sides=8, steps=1, flat=1.3, fade=0)
    for s in (1, -1): m.cloud([(s * .42, -.04, .12, .15), (s * .55, -.03, .1, .11), (s * .29, -.04, .09, .11)], "F4FAFF", n=8, blend=.03, fade=.2)


@word(-6, 6)
def snow(m):
    c = np.array((0, 0, .5))
    for k in range(6):
        a = k * math.pi / 3
        at = lambda r, w=0: c + np.array((math.sin(a) * r + math.cos(a) * w, 0, math.cos(a) * r - math.sin(a) * w))
        m.tube([c, at(.48)], .045, "A8DCF8", sides=8, steps=1, fade=.1)
        for r, l in ((.2, .12), (.34, .13)):
            for s in (1, -1): m.tube([at(r), at(r + l * .75, s * l)], .034, "A8DCF8", sides=7, steps=1, fade=0)
        m.ball(at(.5), (.11, .1, .11), "D6F1FF", n=4, fade=0)
    m.ball(c, (.2, .14, .2), "D6F1FF", n=6, fade=0)


@word(-14, 6)
def snowman(m):
    m.ball((0, 0, .3), (.66, .62, .6), "F4FAFF", n=9, fade=.25); m.ball((0, 0, .72), (.5, .47, .46), "F4FAFF", n=8, fade=.1)
    m.ball((0, 0, 1.08), (.42, .4, .4), "F4FAFF", n=8, fade=.05)
    m.lathe([(.27, 0), (.29, .02), (.27, .045), (.19, .05), (.18, .25), (0, .27)], "ink", (0, 0, 1.2), sides=18, steps=1, fade=0); m.lathe([(.19, 0), (.2, .01), (.19, .07)], "red", (0, 0, 1.25), sides=18, steps=1, fade=0)
    m.lathe([(.035, 0), (.0, .22)], "orange", (0, -.19, 1.07), rot=(92, 0, 0), sides=9, steps=1, fade=0)
    m.eyes(.075, 1.14, .06)
    for x, z in ((-.09, 1.0), (-.045, .975), (0, .965), (.045, .975), (.09, 1.0)): m.stick(x, z, (.025, .02, .025), "ink", n=3, fade=0)
    m.tube([(math.cos(a) * .2, math.sin(a) * .19, .9) for a in np.linspace(0, 2 * math.pi, 17)], .055, "red", sides=8, steps=1, fade=0)
    m.tube([(.1, -.19, .88), (.14, -.25, .74), (.15, -.26, .6)], (.05, .05, .055), "red", sides=8, steps=2, flat=.6, fade=0)
    for z in (.72, .58): m.stick(-.02, z, (.055, .03, .055), "ink", n=4, fade=0)
    for s in (1, -1):
        m.tube([(s * .22, 0, .78), (s * .42, -.02, .88), (s * .56, -.02, 1.02)], (.022, .018, .012), "cocoa", sides=6, steps=1); m.tube([(s * .46, -.02, .92), (s * .6, -.02, .92)], (.013, .008), "cocoa", sides=5, steps=1)


# ---- plants and stones
@word(-10, 8)
def acorn(m):
    m.lathe([(0, 0), (.05, .04), (.2, .14), (.29, .36), (.28, .5)], "D99345", sides=20, steps=3, fade=.3)
    m.lathe([(.3, .44), (.35, .48), (.34, .58), (.22, .7), (.06, .75), (0, .75)], "8A5A38", sides=20, steps=3, fade=.2)
    for i, (z, r, n) in enumerate(((.52, .35, 16), (.6, .31, 14), (.67, .23, 10))):
        for k in range(n): a = (k + i / 2) * 2 * math.pi / n; m.ball((math.cos(a) * r, math.sin(a) * r, z), (.12, .12, .07), ("9C6A44", "7A4E30")[i % 2], n=3, fade=0)
    m.tube([(0, 0, .72), (.02, 0, .84), (.08, 0, .9)], (.035, .03, .034), "7A4E30", sides=7, steps=2)
    leaf(m, (.3, .04, .86), (.42, .06, .2), "green", rot=(10, -18, 0))


@word(-10, 8)
def cactus(m):
    m.lathe([(.22, 0), (.3, .24), (.33, .25), (.33, .31), (.28, .32)], "C8693A", sides=20, steps=1, fade=.2); m.lathe([(.28, .3), (0, .31)], "8A5A38", sides=18, steps=1, fade=0)
    m.tube([(0, 0, .3), (0, 0, .95)], .17, "4DB35A", sides=14, steps=2, fade=.2)
    for s, z, h in ((1, .54, .9), (-1, .66, .98)): m.tube([(s * .1, 0, z), (s * .3, 0, z), (s * .35, 0, z + .1), (s * .35, 0, h)], (.08, .085, .085, .085), "4DB35A", sides=11, steps=2, fade=.1)
    for k in range(5):
        z = .42 + k * .14
        for x in (-.1, 0, .1): m.stick(x + .03 * (k % 2), z, (.022, .05, .022), "FFF3D0", n=2, fade=0)
    for k in range(6): a = k * math.pi / 3; m.ball((math.cos(a) * .06, math.sin(a) * .06, 1.13), (.12, .12, .1), "pink", n=4, fade=0)
    m.ball((0, 0, 1.17), (.08, .08, .06), "yellow", n=4)


@word(-10, 6)
def feather(m):
    a = np.linspace(0, 1, 21)
    spine = np.column_stack([-.36 + a * .66 + .09 * np.sin(a * 3), 0 * a, .0 + a * 1.0])
    d = np.gradient(spine, axis=0); d /= np.linalg.norm(d, axis=1)[:, None]; side = np.column_stack([d[:, 2], 0 * a, -d[:, 0]])
    for i in range(5, 21):                                       # barbs with two gaps, and down at the foot
        t = (i - 5) / 15; h = .07 + .19 * math.sin(math.pi * min(1, .12 + t * .86)) ** .7
        for s in (1, -1):
            k = h * (.62 if (i, s) in ((10, 1), (14, -1)) else 1)
            color = "FFF3D0" if i < 7 else ("FF8DB0", "F0689A")[i % 2] if t < .7 else ("8D62D0", "7A50BE")[i % 2]
            m.tube([spine[i], spine[i] + side[i] * s * k * .6 + d[i] * k * .45, spine[i] + side[i] * s * k + d[i] * k * 1.1], (.03, .046, .012), color, sides=7, steps=2, flat=.5, fade=0)
    m.tube(spine[::2], np.linspace(.03, .012, 11), "FFF3D0", sides=6, steps=2, fade=0); m.v[-1][:, 1] -= .03


@word(-10, 6)
def flower(m):
    m.tube([(0, 0, 0), (.03, 0, .3), (0, 0, .62)], .03, "green", sides=8, steps=2)
    leaf(m, (.15, -.02, .26), (.3, .07, .14), "green", rot=(0, -32, 0)); leaf(m, (-.13, -.02, .17), (.3, .07, .14), "green", rot=(0, 32, 0))
    for k in range(8): a = k * math.pi / 4; m.ball((math.sin(a) * .21, -.02, .82 + math.cos(a) * .21), (.2, .09, .27), ("pink", "FF7BA4")[k % 2], n=6, rot=(0, math.degrees(a), 0), fade=.1)
    m.ball((0, -.05, .82), (.27, .15, .27), "yellow", n=7)
    m.eyes(.05, .845, .05); smile(m, .79, .045)


@word(-8, 8)
def rose(m):
    m.tube([(0, 0, 0), (.03, 0, .3), (0, 0, .6)], .028, "leaf", sides=8, steps=2)
    leaf(m, (.15, -.02, .3), (.3, .07, .16), "leaf", rot=(0, -30, 0)); leaf(m, (-.14, -.02, .2), (.3, .07, .16), "leaf", rot=(0, 30, 0))
    for k in range(5): a = k * 2 * math.pi / 5; m.ball((math.cos(a) * .13, math.sin(a) * .13, .58), (.22, .1, .05), "leaf", n=4, rot=(0, 25, math.degrees(a)))
    m.lathe([(0, .56), (.16, .6), (.22, .76), (.16, .9), (0, .92)], "D92B4B", sides=18, steps=2, fade=.2)
    for k, (r, z, s, t, c) in enumerate(((.17, .74, .34, 0, "E83A58"), (.17, .74, .34, 2.1, "E83A58"), (.17, .74, .34, 4.2, "E83A58"), (.1, .82, .28, 1, "F25470"), (.1, .82, .28, 3.1, "F25470"), (.1, .82, .28, 5.2, "F25470"))):
        a = t - math.pi / 2; m.ball((math.cos(a) * r, math.sin(a) * r, z), (.1, s, s * .92), c, n=6, rot=(0, 12, math.degrees(a)), fade=.15)
    t = np.linspace(.4, 3.4 * math.pi, 18)
    m.tube([(math.cos(a) * r, math.sin(a) * r, .965 - r * .25) for a, r in zip(t, np.linspace(.015, .12, 18))], .026, "FF8095", sides=6, steps=1, fade=0)


@word(-8, 6, "leaf")
def green_leaf(m):
    o = [(0, -.42), (.16, -.3), (.3, -.08), (.3, .14), (.18, .34), (0, .52), (-.18, .34), (-.3, .14), (-.3, -.08), (-.16, -.3)]
    puff(m, spline(o, 3, closed=True), .12, "green", (0, 0, .56), fade=.2)
    m.line([(0, .14), (0, .5), (0, 1.0)], (.02, .016, .006), "A6E07A", out=.002, fade=0)
    for z in (.32, .5, .68):
        for s in (1, -1): m.line([(0, z), (s * .1, z + .08), (s * .2, z + .13)], (.012, .011, .004), "A6E07A", out=.002, fade=0)
    m.tube([(0, 0, .18), (.0, 0, .06), (.05, 0, -.04)], (.02, .024, .028), "leaf", sides=7, steps=2)


@word(-52, 14)
def log(m):
    m.tube([(-.52, 0, .24), (.52, 0, .24)], .24, "8A5A38", sides=16, steps=3, ends=(0, 2), fade=.2)
    turn = (0, -90, 0)
    m.lathe([(.24, .0), (.245, .02), (.215, .03), (0, .03)], "F0CD98", (-.52, 0, .24), rot=turn, sides=20, steps=1, fade=0)
    for r in (.15, .07): m.tube([(-.552, math.cos(a) * r, .24 + math.sin(a) * r) for a in np.linspace(0, 2 * math.pi, 15)], .012, "C08A52", sides=5, steps=1, fade=0)
    for k in range(6): a = -2.6 + k * .42; m.tube([(x, math.cos(a) * .245, .24 - math.sin(a) * .245) for x in (-.42 + .1 * (k % 3), 0, .3 + .07 * (k % 2))], (.006, .014, .006), "6E4428", sides=4, steps=1, fade=0)
    m.tube([(.18, -.08, .42), (.24, -.14, .62)], (.07, .055), "8A5A38", sides=9, steps=1); leaf(m, (.33, -.16, .68), (.22, .05, .12), "green", rot=(0, -20, 0))


@word(-14, 12)
def rock(m):
    m.box((0, 0, .3), (.86, .66, .62), "A3AEC6", r=.24, n=5, taper=.72, rot=(4, 5, 14), fade=.5)
    m.box((.4, -.16, .14), (.36, .32, .3), "B7C0D4", r=.12, n=5, taper=.75, rot=(0, -6, -25), fade=.4)
    m.box((-.4, -.2, .09), (.26, .24, .2), "95A1BC", r=.08, n=5, taper=.8, rot=(0, 4, 30), fade=.4)


@word(-8, 10)
def shell(m):
    n = 9
    for k in range(n):
        a = (k - (n - 1) / 2) * .27
        tip = np.array((math.sin(a) * .56, 0, .12 + math.cos(a) * .74))
        m.tube([(math.sin(a) * .05, 0, .12), np.array((math.sin(a) * .3, -.07, .12 + math.cos(a) * .42)), tip], (.03, .075, .095), ("FFB9A8", "FF9C8C")[k % 2], sides=9, steps=2, flat=.8, fade=.3)
    m.ball((0, .0, .09), (.36, .16, .16), "FF8C7C", n=6)


@word(-14, 12, smooth=0)
def gem(m):
    ring = lambda r, z, n=8, o=0: [(math.cos((k + o) * 2 * math.pi / n) * r, math.sin((k + o) * 2 * math.pi / n) * r, z) for k in range(n)]
    facets(m, [ring(0, 0), ring(.5, .44), ring(.5, .5), ring(.31, .68)], "45C4F2", much=(.0, .38, .14))
    m.add(np.array(ring(.31, .68)), [list(range(8))], "D6F6FF", fade=0)


@word(-20, 16)
def ice(m):
    for at, s, turn in (((-.22, -.06, .24), .48, 12), ((.3, .06, .22), .44, -20), ((.03, .02, .66), .42, 34)):
        m.box(at, (s, s, s), "A8E0FA", r=.07, n=5, rot=(0, 0, turn), fade=.3)
        r = Euler((0, 0, math.radians(turn))).to_matrix()
        m.tube([Vector(at) + r @ Vector((-s * .3, -s * .5, s * .05)), Vector(at) + r @ Vector((-s * .1, -s * .5, s * .3))], .022, "white", sides=6, steps=1, fade=0)
        m.box(Vector(at) + Vector((0, 0, s * .49)), (s * .72, s * .72, .03), "DDF4FF", r=.012, n=3, rot=(0, 0, turn), fade=0)


@word(-14, 20)
def island(m):
    m.lathe([(.74, 0), (.76, .03), (.6, .04), (0, .045)], "5BC8F0", sides=28, steps=1, oval=.8, fade=0)
    m.cloud([(0, 0, 0, .4), (.24, .04, 0, .26), (-.26, .02, 0, .28)], "F6DCA2", n=9, blend=.05, fade=0); m.v[-1][:, 2] = .03 + m.v[-1][:, 2].clip(0) * .42
    m.tube([(-.05, 0, .12), (0, 0, .4), (.1, 0, .64), (.2, 0, .84)], (.065, .055, .048, .045), "wood", sides=9, steps=2)
    for k in range(7):
        a = k * 2 * math.pi / 7; d = np.array((math.cos(a), math.sin(a), 0)); top = np.array((.2, 0, .86))
        m.tube([top, top + d * .2 + (0, 0, .09), top + d * .38 + (0, 0, -.02), top + d * .44 + (0, 0, -.14)], (.03, .07, .06, .008), ("green", "leaf")[k % 2], sides=7, steps=2, flat=.6, fade=.1)
    for x, y in ((.14, -.07), (.24, -.08)): m.ball((x, y, .8), (.12, .12, .12), "cocoa", n=5)


@word(-10, 12)
def volcano(m):
    m.lathe([(.6, 0), (.58, .05), (.42, .26), (.26, .52), (.2, .66), (.15, .67), (.1, .6), (0, .58)], "8A6250", sides=22, steps=2, fade=.3)
    m.lathe([(.16, .64), (0, .655)], "FF9238", sides=18, steps=1, fade=0)
    for a, l in ((-1.5, .42), (-2.4, .26), (-.7, .3), (.4, .24), (2.6, .2)):
        q = [(math.cos(a) * reach([(.6, 0), (.58, .05), (.42, .26), (.26, .52), (.2, .66)], z), math.sin(a) * reach([(.6, 0), (.58, .05), (.42, .26), (.26, .52), (.2, .66)], z), z) for z in np.linspace(.66, .66 - l, 5)]
        m.tube(q, (.05, .055, .05, .05, .06), "FF6A2B", sides=8, steps=1, fade=0)
    for x, z, l in ((-.16, .94, .1), (.02, 1.06, .1), (.18, .92, .09)): m.tube([(x * .3, 0, .62), (x * .7, 0, (z + .6) / 2), (x, 0, z)], (.06, .05, .03), ("FF9238", "FFC933", "F0504A")[int(x * 5) % 3], sides=8, steps=2, fade=0)
    m.cloud([(0, .06, 1.24, .16), (.16, .06, 1.2, .12), (-.17, .06, 1.19, .13)], "B9B2C4", n=8, blend=.03, fade=.1)
    for x, z in ((-.34, .86), (.36, .82), (.3, 1.02)): m.ball((x, -.04, z), (.08, .08, .08), "FF6A2B", n=4, fade=0)


@word(-6, 4)
def web(m):
    c = np.array((0, 0, .56)); n = 8
    at = lambda k, r: c + np.array((math.sin(k * 2 * math.pi / n + .39) * r, 0, math.cos(k * 2 * math.pi / n + .39) * r))
    for k in range(n): m.tube([c, at(k, .56)], .018, "7C90B4", sides=5, steps=1, fade=0)
    for r in (.14, .25, .36, .47):
        for k in range(n): m.tube([at(k, r), (at(k, r) + at(k + 1, r)) / 2 * .9 + c * .1, at(k + 1, r)], .015, "7C90B4", sides=5, steps=2, fade=0)
    m.ball((.2, -.05, .3), (.1, .08, .1), "6A4C93", n=5, fade=0)                                           # whose it is stays small
    for s in (1, -1):
        for dz in (.07, .025, -.025, -.07): m.tube([(.2 + s * .03, -.05, .3), (.2 + s * .09, -.07, .31 + dz), (.2 + s * .12, -.03, .28 + dz * 1.4)], .008, "4B3470", sides=5, steps=1, fade=0)


# ---- vehicles
@word(-12, 8)
def bike(m):
    for x in (-.42, .42):
        m.tube([(x + math.cos(a) * .27, 0, .3 + math.sin(a) * .27) for a in np.linspace(0, 2 * math.pi, 25)], .034, "ink", sides=8, steps=1, fade=0)
        for k in range(4): a = k * math.pi / 4; m.tube([(x + math.cos(a) * .26, 0, .3 + math.sin(a) * .26), (x - math.cos(a) * .26, 0, .3 - math.sin(a) * .26)], .007, "A9B4C8", sides=4, steps=1, fade=0)
        m.ball((x, 0, .3), (.08, .1, .08), "A9B4C8", n=4)
    p = dict(rear=(.42, 0, .3), low=(.02, 0, .26), seat=(.14, 0, .72), head=(-.28, 0, .74), front=(-.42, 0, .3))
    for a, b in (("rear", "low"), ("low", "seat"), ("seat", "rear"), ("seat", "head"), ("low", "head"), ("head", "front")): m.tube([p[a], p[b]], .034, "green", sides=8, steps=1, fade=0)
    m.tube([(.14, 0, .7), (.16, 0, .82)], .024, "A9B4C8", sides=7, steps=1); m.ball((.17, 0, .86), (.28, .17, .09), "ink", n=6)
    m.tube([(-.28, 0, .72), (-.24, 0, .92)], .024, "A9B4C8", sides=7, steps=1)
    for s in (1, -1): m.tube([(-.24, 0, .92), (-.24, s * .16, .96), (-.15, s * .2, .95)], .026, "ink", sides=7, steps=2, fade=0)
    m.lathe([(0, -.015), (.085, -.015), (.085, .015), (0, .015)], "yellow", (.02, -.05, .26), rot=(90, 0, 0), sides=12, steps=1, fade=0); m.tube([(.02, -.07, .26), (.08, -.08, .12)], .018, "A9B4C8", sides=6, steps=1); m.box((.08, -.12, .11), (.12, .08, .035), "ink", r=.014, n=3)


@word(-12, 8)
def unicycle(m):
    m.tube([(math.cos(a) * .3, 0, .34 + math.sin(a) * .3) for a in np.linspace(0, 2 * math.pi, 29)], .04, "ink", sides=9, steps=1, fade=0)
    for k in range(6): a = k * math.pi / 6; m.tube([(math.cos(a) * .29, 0, .34 + math.sin(a) * .29), (-math.cos(a) * .29, 0, .34 - math.sin(a) * .29)], .007, "A9B4C8", sides=4, steps=1, fade=0)
    m.ball((0, 0, .34), (.1, .18, .1), "yellow", n=5)
    for s in (1, -1):
        m.tube([(0, s * .085, .34), (0, s * .085, .7), (0, 0, .78)], .03, "red", sides=8, steps=1, fade=0)
        m.tube([(0, s * .12, .34), (s * .13, s * .13, .34 - .09)], .02, "A9B4C8", sides=6, steps=1); m.box((s * .13, s * .19, .25), (.15, .1, .045), "yellow", r=.02, n=3, fade=0)
    m.tube([(0, 0, .76), (0, 0, .98)], .035, "red", sides=8, steps=1, fade=0)
    m.tube([(-.16, 0, 1.08), (0, 0, 1.02), (.17, 0, 1.08)], (.06, .08, .09), "blue", sides=10, steps=3, fade=0)


def hull(m, shape, color, layers, **kw):
    """Stacks scaled copies of an outline, for boats and the like. layers: (scale, height)."""
    s = np.asarray(shape, float)
    m.add(*loft([np.column_stack([s * k, np.full(len(s), z)]) for k, z in layers]), color, **kw)


@word(-20, 10)
def boat(m):
    side = spline([(-.52, -.16), (-.1, -.24), (.34, -.2), (.68, 0), (.34, .2), (-.1, .24), (-.52, .16)], 2, closed=True)
    hull(m, side, "red", ((.6, 0), (.82, .08), (.98, .28), (1.02, .31), (1.0, .34), (.9, .33), (.86, .24)), fade=.3)
    hull(m, side, "wood", ((.88, .24), (.86, .27)), fade=0)
    m.tube([(.04, 0, .2), (.04, 0, 1.18)], .026, "cocoa", sides=7, steps=1)
    plate(m, corners([(-.02, .42), (-.02, 1.12), (-.5, .46)], .06), .06, "white", (0, .03, 0), r=.022, steps=1, fade=.1)
    plate(m, corners([(.1, .44), (.5, .46), (.1, 1.0)], .06), .05, "yellow", (0, .025, 0), r=.02, steps=1, fade=.1)
    plate(m, corners([(.06, 1.08), (.26, 1.14), (.06, 1.2)], .06), .03, "red", (0, .015, 0), r=.01, steps=1, fade=0)


@word(-24, 16)
def rowing_boat(m):
    """For a song only; not a word to read."""
    side = spline([(-.52, -.16), (-.1, -.24), (.34, -.2), (.68, 0), (.34, .2), (-.1, .24), (-.52, .16)], 2, closed=True)
    hull(m, side, "red", ((.6, 0), (.82, .08), (.98, .28), (1.02, .31), (1.0, .34), (.9, .33), (.86, .24)), fade=.3)
    hull(m, side, "wood", ((.88, .24), (.86, .27)), fade=0)
    for x in (-.3, .14): m.box((x, 0, .31), (.13, .4, .04), "cocoa", r=.015, n=2)
    for s in (1, -1):
        m.tube([(-.12, s * .08, .46), (.06, s * .28, .36), (.23, s * .54, .16)], .024, "yellow", sides=7, steps=1, fade=0)
        m.ball((.24, s * .56, .14), (.13, .13, .22), "yellow", n=5, fade=0)


@word(-24, 8)
def submarine(m):
    m.tube([(-.44, 0, .36), (-.1, 0, .36), (.3, 0, .36), (.52, 0, .36)], (.22, .28, .25, .1), "yellow", sides=16, steps=2, fade=.3)
    m.lathe([(.2, 0), (.18, .2), (.14, .24), (0, .25)], "yellow", (-.06, 0, .58), sides=16, steps=1, oval=.7, fade=0)
    m.tube([(-.02, 0, .8), (-.02, 0, 1.0), (-.14, 0, 1.02)], .032, "red", sides=8, steps=2, fade=0)
    for x in (-.34, -.08, .18): m.lathe([(.1, 0), (.1, .05), (.07, .06)], "red", (x, -.24, .4), rot=(80, 0, 0), sides=16, steps=1, fade=0); m.stick(x, .41, (.13, .04, .13), "8AD4F8", n=6, out=.005, fade=0)
    for k in range(4): a = k * math.pi / 2 + .5; m.ball((.68, math.cos(a) * .11, .36 + math.sin(a) * .11), (.05, .17, .1), "red", n=5, rot=(math.degrees(a), 0, 0), fade=0)
    m.ball((.66, 0, .36), (.14, .1, .1), "red", n=5, fade=0)
    for s in (1, -1): m.ball((.46, 0, .36 + s * .2), (.18, .05, .17), "red", n=5, fade=0)
    for x, z, r in ((-.62, .86, .1), (-.52, 1.02, .07), (-.68, 1.08, .05)): m.ball((x, 0, z), (r, r, r), "BFE6FA", n=4, fade=0)


@word(-34, 12)
def truck(m):
    m.box((.2, 0, .56), (.82, .56, .62), "FFF3DA", r=.05, n=5, fade=.15)
    for x in (-.04, .2, .44): m.box((x, -.28, .56), (.025, .02, .5), "E3C99A", r=.008, n=1, fade=0)
    m.box((-.42, 0, .46), (.36, .52, .46), "blue", r=.08, n=7, fade=.15)
    m.box((0, 0, .2), (1.16, .5, .1), "ink", r=.03, n=3)
    m.box((-.59, 0, .56), (.05, .4, .2), "sky", r=.022, n=5, fade=.5); m.box((-.44, -.25, .56), (.2, .05, .19), "sky", r=.022, n=5, fade=.5)
    for y in (.17, -.17): m.ball((-.6, y, .34), (.06, .1, .1), "FFF3B0", n=4, fade=0)
    m.box((-.6, 0, .24), (.07, .5, .08), "A9B4C8", r=.03, n=3)
    for x in (-.4, .12, .42):
        for y in (-.23, .23): wheel(m, x, y, .15, .15)


@word(-34, 12)
def tractor(m):
    m.box((-.22, 0, .44), (.58, .3, .3), "green", r=.07, n=5, fade=.2)
    m.box((.22, 0, .42), (.4, .4, .28), "green", r=.06, n=5, fade=.1)
    for x, y in ((.06, .17), (.06, -.17), (.4, .17), (.4, -.17)): m.tube([(x, y, .5), (x, y, .96)], .024, "ink", sides=6, steps=1)
    m.box((.23, 0, 1.0), (.52, .5, .07), "yellow", r=.03, n=5, fade=0)
    m.box((.24, 0, .62), (.2, .24, .08), "ink", r=.03, n=3); m.tube([(.02, 0, .58), (.08, 0, .74)], .016, "ink", sides=5, steps=1); m.tube([(.08 + math.cos(a) * .03, math.sin(a) * .09, .75 + math.cos(a) * .05) for a in np.linspace(0, 2 * math.pi, 13)], .016, "ink", sides=5, steps=1)
    m.tube([(-.3, 0, .56), (-.3, 0, .82)], .034, "ink", sides=8, steps=1); m.ball((-.3, 0, .85), (.1, .1, .07), "A9B4C8", n=4)
    for y in (.1, -.1): m.ball((-.51, y, .5), (.05, .09, .09), "FFF3B0", n=4, fade=0)
    for y in (-.28, .28):
        wheel(m, .3, y, .31, .31, .17, hub="yellow"); wheel(m, -.34, y * .85, .17, .17, .13, hub="yellow")
        for k in range(14): a = k * math.pi / 7; m.box((.3 + math.cos(a) * .315, y, .31 + math.sin(a) * .315), (.05, .17, .04), "ink", r=.01, n=1, rot=(0, 90 - math.degrees(a), 0), fade=0)


@word(-36, 12)
def train(m):
    m.tube([(-.5, 0, .5), (.16, 0, .5)], .2, "red", sides=16, steps=2, fade=.2)
    m.box((.34, 0, .58), (.4, .5, .58), "blue", r=.05, n=5, fade=.15); m.box((.34, 0, .9), (.52, .6, .08), "yellow", r=.036, n=5, fade=0)
    m.box((.34, -.24, .68), (.22, .05, .2), "sky", r=.02, n=5, fade=.5)
    m.box((-.08, 0, .28), (1.06, .4, .1), "ink", r=.03, n=3)
    m.lathe([(.07, 0), (.07, .2), (.12, .26), (.12, .3), (.08, .3)], "ink", (-.42, 0, .66), sides=14, steps=1, fade=0)
    m.lathe([(.08, 0), (.08, .06), (0, .12)], "yellow", (-.1, 0, .68), sides=12, steps=1, fade=0)
    for x in (-.56, -.22, .08): m.lathe([(.19, -.02), (.212, -.015), (.212, .015), (.19, .02)], "yellow", (x, 0, .5), rot=(0, 90, 0), sides=18, steps=1, fade=0)
    m.lathe([(.0, .03), (.18, .0)], "F27A72", (-.7, 0, .5), rot=(0, -90, 0), sides=16, steps=1, fade=0); m.ball((-.71, 0, .54), (.06, .12, .12), "FFF3B0", n=5, fade=0)
    m.slab([(-.2, 0), (.2, 0), (.12, .14), (-.12, .14)], .06, "yellow", (-.66, 0, .08), rot=Euler((math.radians(70), 0, math.radians(-90))).to_quaternion(), steps=1, r=.02, fade=0)
    for x, r in ((-.46, .12), (-.18, .12), (.32, .19)):
        for y in (-.2, .2): wheel(m, x, y, r + .01, r, .08, color="navy", hub="yellow")
    m.tube([(-.46, -.27, .13), (-.18, -.27, .13), (.3, -.27, .17)], .02, "A9B4C8", sides=6, steps=1, fade=0)
    m.cloud([(-.4, 0, 1.1, .11), (-.28, 0, 1.2, .12), (-.1, 0, 1.26, .09)], "F0F4FA", n=8, blend=.03, fade=.1)


def wing(m, points, color, at, thick=.05, mirror=True, **kw):
    for s in (1, -1) if mirror else (1,):
        o = np.array([(x, y * s) for x, y in points])
        area = sum(a[0] * b[1] - a[1] * b[0] for a, b in zip(o, np.roll(o, -1, 0)))
        m.slab(corners(o if area > 0 else o[::-1], .12), thick, color, at, r=thick * .4, steps=1, **{"fade": 0, **kw})


@word(-38, 18)
def plane(m):
    m.tube([(-.6, 0, .36), (-.3, 0, .38), (.2, 0, .38), (.64, 0, .48)], (.13, .17, .16, .05), "white", sides=14, steps=2, fade=.2)
    m.ball((-.63, 0, .36), (.26, .25, .25), "red", n=7, fade=.1)
    wing(m, [(-.16, .1), (.12, .1), (.26, .72), (.1, .72)], "blue", (0, 0, .32), thick=.055)
    wing(m, [(.46, .03), (.6, .03), (.7, .28), (.58, .28)], "blue", (0, 0, .45), thick=.04)
    plate(m, corners([(.42, .48), (.64, .5), (.74, .82), (.6, .82)], .1), .05, "red", (0, .025, 0), r=.02, steps=1, fade=0)
    for x in (-.3, -.16, -.02, .12, .26): m.stick(x, .43, (.07, .03, .08), "8AD4F8", n=4, fade=0)
    m.box((-.47, 0, .48), (.12, .2, .07), "8AD4F8", r=.03, n=5, rot=(0, 24, 0), fade=0)
    for s in (1, -1): m.tube([(-.12, s * .34, .27), (.1, s * .34, .27)], (.07, .055), "yellow", sides=10, steps=1, fade=0)


@word(-38, 20)
def jet(m):
    m.tube([(-.86, 0, .3), (-.6, 0, .33), (-.1, 0, .36), (.46, 0, .36)], (.015, .08, .14, .11), "red", sides=12, steps=2, fade=.15)
    m.ball((-.36, 0, .45), (.36, .15, .15), "8AD4F8", n=7, fade=0)
    wing(m, [(-.26, .08), (.38, .08), (.42, .6), (.28, .6)], "yellow", (0, 0, .31), thick=.05)
    wing(m, [(.34, .06), (.54, .06), (.62, .28), (.52, .28)], "yellow", (0, 0, .38), thick=.04)
    for s in (1, -1): plate(m, corners([(.2, .42), (.46, .42), (.58, .74), (.46, .74)], .1), .04, "yellow", (0, s * .07 + .02, 0), r=.016, steps=1, fade=0)
    m.lathe([(.11, 0), (.12, .07), (.08, .08), (0, .04)], "ink", (.5, 0, .36), rot=(0, 90, 0), sides=14, steps=1, fade=0)
    m.lathe([(.08, 0), (.075, .06), (0, .3)], "FF9238", (.54, 0, .36), rot=(0, 90, 0), sides=12, steps=2, fade=0); m.lathe([(.045, 0), (0, .18)], "FFE08A", (.56, -.05, .38), rot=(0, 90, 0), sides=8, steps=1, fade=0)


@word(-14, 6)
def rocket(m):
    m.lathe([(.16, .2), (.22, .3), (.25, .6), (.2, .84)], "yellow", sides=20, steps=3, fade=.2)
    m.lathe([(.21, .8), (.16, .96), (.07, 1.12), (0, 1.18)], "red", sides=20, steps=2, fade=0)
    for k in range(4):
        a = k * math.pi / 2 + math.pi / 4 * 0 - math.pi / 2
        m.slab(corners([(.12, .12), (.42, -.02), (.44, .2), (.22, .5), (.14, .5)], .12), .06, "red", (math.sin(a) * .03, -math.cos(a) * .03, .1), rot=Euler((math.pi / 2, 0, a + math.pi / 4 * 0)).to_quaternion(), steps=1, r=.024, fade=0) if k != 0 else m.ball((0, -.2, .28), (.06, .14, .36), "red", n=5, fade=0)
    m.lathe([(.14, .0), (.15, .08), (.12, .1)], "A9B4C8", (0, 0, .14), sides=14, steps=1, fade=0)
    m.lathe([(.11, 0), (.12, -.06), (0, -.32)][::-1], "FF9238", (0, 0, .16), sides=14, steps=2, fade=0); m.ball((0, -.06, .06), (.1, .08, .22), "FFE08A", n=5, fade=0)
    for z, r in ((.68, .2), (.47, .12)): m.stick(0, z, (r, .05, r), "blue", n=7, fade=0); m.stick(0, z, (r * .72, .04, r * .72), "8AD4F8", n=6, out=.018, fade=0)


@word(-36, 12)
def helicopter(m):
    m.cloud([(-.22, 0, .42, .27), (.06, 0, .42, .22)], "red", n=10, blend=.06, fade=.25)
    m.ball((-.33, 0, .45), (.4, .46, .36), "8AD4F8", n=8, fade=.2)
    m.tube([(.18, 0, .46), (.5, 0, .54), (.78, 0, .6)], (.1, .06, .045), "red", sides=10, steps=1, fade=0)
    plate(m, corners([(.68, .56), (.84, .56), (.94, .84), (.8, .84)], .1), .045, "yellow", (0, .022, 0), r=.018, steps=1, fade=0)
    for k in range(3): a = k * math.pi / 1.5 + .4; m.tube([(.8, -.06, .62), (.8 + math.cos(a) * .13, -.06, .62 + math.sin(a) * .13)], .016, "ink", sides=5, steps=1, fade=0)
    m.tube([(-.06, 0, .66), (-.06, 0, .82)], .03, "ink", sides=7, steps=1)
    for a in (.35, .35 + math.pi / 2): c, s = math.cos(a), math.sin(a); m.tube([(-.06 - c * .66, -s * .66, .83), (-.06, 0, .84), (-.06 + c * .66, s * .66, .83)], (.045, .03, .045), "navy", sides=6, steps=1, flat=.3, fade=0)
    m.ball((-.06, 0, .86), (.11, .11, .08), "yellow", n=5)
    for y in (.2, -.2):
        m.tube([(-.46, y, .1), (-.38, y, .05), (.22, y, .05)], .024, "ink", sides=6, steps=1)
        for x in (-.26, .08): m.tube([(x, y * .7, .24), (x, y, .06)], .018, "ink", sides=5, steps=1)


@word(-32, 16)
def sled(m):
    for k in range(4): m.box((0, (k - 1.5) * .14, .3), (.96, .12, .05), ("red", "F27A72")[k % 2], r=.022, n=5, fade=0)
    for x in (-.28, .28): m.box((x, 0, .255), (.09, .54, .05), "wood", r=.02, n=3)
    for y in (.2, -.2):
        m.tube([(.54, y, .04), (0, y, .03), (-.46, y, .04), (-.66, y, .14), (-.68, y, .32), (-.54, y, .38)], .03, "yellow", sides=8, steps=3, fade=0)
        for x in (-.28, .28): m.tube([(x, y, .05), (x, y, .24)], .026, "wood", sides=7, steps=1)
    m.tube([(-.56, .2, .38), (-.56, -.2, .38)], .03, "yellow", sides=8, steps=1, fade=0)
    m.tube([(-.56, 0, .38), (-.76, -.1, .26), (-.86, -.2, .1), (-.74, -.34, .03), (-.54, -.4, .02)], .016, "FFF3D0", sides=6, steps=3, fade=0)


# ---- buildings
@word(-22, 10)
def house(m):
    m.box((0, 0, .3), (.8, .62, .6), "FFE9C4", r=.03, n=5, fade=.1)
    m.slab(corners([(-.38, 0), (.38, 0), (0, .36)], .06), .58, "FFE9C4", (0, .29, .58), rot=(90, 0, 0), steps=1, r=.02, fade=0)
    for s in (1, -1): m.box((s * .25, 0, .79), (.68, .78, .08), "red", r=.036, n=5, rot=(0, s * 43, 0), fade=.1)
    m.box((.24, .1, .98), (.13, .13, .3), "B5673F", r=.02, n=3); m.box((.24, .1, 1.13), (.17, .17, .05), "white", r=.02, n=3)
    m.box((-.16, -.31, .2), (.2, .05, .4), "blue", r=.02, n=5, fade=0); m.ball((-.1, -.345, .2), (.035, .035, .035), "yellow", n=3)
    m.box((.18, -.31, .3), (.24, .05, .24), "white", r=.02, n=5, fade=0); m.box((.18, -.325, .3), (.18, .04, .18), "sky", r=.012, n=3, fade=.4); m.box((.18, -.335, .3), (.02, .04, .2), "white", r=.008, n=1, fade=0); m.box((.18, -.335, .3), (.2, .04, .02), "white", r=.008, n=1, fade=0)
    m.lathe([(.09, 0), (.085, .05), (0, .05)], "white", (0, -.27, .72), rot=(90, 0, 0), sides=14, steps=1, fade=0); m.stick(0, .72, (.11, .03, .11), "sky", n=5, fade=0)
    m.slab(disc(24, .68, .54), .05, "8CD252", (0, 0, -.04), steps=1, r=.02, fade=0)
    m.ball((.42, -.34, .07), (.2, .18, .18), "green", n=5); m.ball((-.42, -.34, .06), (.18, .16, .16), "green", n=5)


@word(-16, 14)
def hut(m):
    m.lathe([(.36, 0), (.36, .4)], "8A5A30", sides=20, steps=1, fade=0)
    for k in range(20): a = k * math.pi / 10; m.tube([(math.cos(a) * .38, math.sin(a) * .38, .0), (math.cos(a) * .38, math.sin(a) * .38, .4)], .056, ("C98F4A", "D9A05B")[k % 2], sides=7, steps=1, fade=.1)
    for i, (low, high, z, h) in enumerate(((.64, .3, .34, .32), (.48, .17, .54, .32), (.32, .0, .74, .36))):
        m.lathe([(low - .05, z - .01), (low, z), (low * .98, z + .05), ((low + high) / 2, z + h * .56), (high + .02, z + h), (0, z + h)], "EDBE55", sides=26, steps=1, fade=.2)
        n = 30 - i * 7
        for k in range(n):
            a = (k + i / 2) * 2 * math.pi / n; q = .03 * (k % 3)
            m.tube([(math.cos(a) * r, math.sin(a) * r, y) for r, y in ((high + .05, z + h - .02), ((low + high) / 2 + .01, z + h * .55), (low + .02, z + .02 - q))], (.012, .022, .026), ("F7D27A", "D9A23C", "F2C45A")[k % 3], sides=5, steps=1, fade=0)
    arch = [(-.12, 0), (.12, 0), (.12, .2), (.08, .28), (0, .31), (-.08, .28), (-.12, .2)]
    plate(m, corners(np.array(arch) * 1.2, .2), .05, "8A5A30", (0, -.39, 0), r=.02, steps=1, fade=0); plate(m, corners(arch, .2), .06, "4A2A20", (0, -.405, 0), r=.02, steps=1, fade=0)
    m.slab(disc(24, .7, .64), .05, "F6DCA2", (0, 0, -.045), steps=1, r=.02, fade=0)


@word(-18, 10)
def castle(m):
    wall, dark = "B9C2DA", "A3AEC9"
    m.box((0, 0, .28), (.8, .6, .56), wall, r=.02, n=5, fade=.2)
    for x in np.linspace(-.3, .3, 5): m.box((x, -.26, .6), (.085, .08, .1), wall, r=.012, n=3, fade=0)
    for x, y, h, c in ((-.42, -.28, .74, "red"), (.42, -.28, .74, "red"), (0, .16, 1.02, "blue")):
        r = .15 if y < 0 else .17
        m.lathe([(r + .01, 0), (r, .05), (r, h - .06), (r + .04, h - .03), (r + .04, h + .02)], wall, (x, y, 0), sides=16, steps=1, fade=.15)
        m.lathe([(r + .06, h), (r + .05, h + .03), (0, h + .34)], c, (x, y, 0), sides=16, steps=1, fade=.1)
        m.tube([(x, y, h + .3), (x, y, h + .5)], .01, "cocoa", sides=5, steps=1)
        plate(m, corners([(x + .01, h + .38), (x + .16, h + .43), (x + .01, h + .49)], .06), .02, "yellow", (0, y + .01, 0), r=.006, steps=1, fade=0)
        if y < 0: m.stick(x, h * .72, (.07, .04, .13), "navy", n=5, fade=0)
    arch = [(-.13, 0), (.13, 0), (.13, .22), (.09, .31), (0, .35), (-.09, .31), (-.13, .22)]
    plate(m, corners(np.array(arch) * 1.25, .2), .06, dark, (0, -.28, 0), r=.02, steps=1, fade=0); plate(m, corners(arch, .2), .05, "cocoa", (0, -.325, 0), r=.015, steps=1, fade=0)
    for x in (-.05, .05): m.line([(x, .04), (x, .28)], .006, "ink", fade=0)


@word(-24, 12)
def tent(m):
    v = np.array([(-.5, -.42, 0), (.5, -.42, 0), (0, -.42, .76), (-.5, .5, 0), (.5, .5, 0), (0, .5, .76)])
    for s in (1, -1):
        m.box((s * .27, .04, .38), (.95, .96, .05), "orange", r=.02, n=5, rot=(0, s * 56.5, 0), fade=.15)
        for y in (-.2, .28): m.box((s * .275, y, .388), (.95, .12, .055), "yellow", r=.02, n=3, rot=(0, s * 56.5, 0), fade=0)
    m.slab(corners([(-.48, 0), (.48, 0), (0, .74)], .05), .03, "7A3A20", (0, .34, 0), rot=(90, 0, 0), steps=1, r=.01, fade=0)
    for s in (1, -1):
        o = np.array([(.47, .01), (.14, .01), (.02, .7)]) * (s, 1)
        m.slab(corners(o if s < 0 else o[::-1], .05), .04, "FFB45A", (0, -.36, .0), rot=(90, 0, 0), steps=1, r=.015, fade=0)
    m.tube([(0, -.48, .78), (0, .56, .78)], .026, "cocoa", sides=7, steps=1)
    for s in (1, -1): m.tube([(0, -.46, .78), (s * .3, -.62, .02)], .009, "FFF3D0", sides=4, steps=1, fade=0); m.ball((s * .3, -.62, .02), (.05, .05, .07), "cocoa", n=3)
    m.slab(disc(24, .78, .72), .05, "8CD252", (0, .0, -.045), steps=1, r=.02, fade=0)


@word(-10, 8)
def zoo(m):
    for x in (-.56, .56): m.lathe([(.09, 0), (.085, .08), (.07, .1), (.07, .72), (.1, .76), (.08, .84), (0, .86)], "wood", (x, 0, 0), sides=12, steps=1, fade=.2)
    m.box((0, 0, .86), (1.24, .1, .36), "green", r=.045, n=5, fade=.1)
    for x, c, ink in ((-.36, "Z", "yellow"), (0, "O", "white"), (.36, "O", "white")): letter(m, c, (x, -.055, .86), .21, ink, thick=.26, depth=.6, sides=7, steps=6)
    for name, x, y, turn, size in (("giraffe", .3, .42, 25, .86), ("lion", -.26, -.02, 5, .58), ("elephant", .24, -.1, -5, .52)):
        animal = Clay(name); getattr(words_animals, name)(animal)
        m.place(animal, (x, y, 0), turn, size)
    m.slab(disc(24, .74, .56), .05, "8CD252", (0, .06, -.045), steps=1, r=.02, fade=0)