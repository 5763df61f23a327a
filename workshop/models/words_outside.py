"""Sky, weather, plants, buildings and what drives, sails and flies."""
from wordkit import *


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
    m.tube([(-.565, -.09, .385), (-.58, 0, .355), (-.565, .09, .385)], .014, "ink", sides=6, steps=2)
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