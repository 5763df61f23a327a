"""Picture words: food and drinks."""
from wordkit import *


@word(12, 14)
def apple(m):
    m.lathe([(0, .07), (.12, .0), (.26, .06), (.38, .26), (.42, .48), (.33, .69), (.16, .74), (0, .63)], "red", sides=20, steps=3, fade=.45)
    m.tube([(0, 0, .6), (.01, 0, .76), (.06, 0, .9)], (.025, .024, .032), "cocoa", sides=7, steps=2)
    leaf(m, (.2, -.02, .86), (.34, .07, .16), rot=(15, -28, 0))


@word(-10, 12)
def egg(m):
    m.lathe([(.16, 0), (.24, .02), (.22, .07), (.1, .13), (.1, .18), (.24, .26), (.31, .42), (.28, .44)], "teal", sides=20, steps=2, fade=.3)
    m.lathe([(0, .2), (.2, .26), (.29, .42), (.285, .6), (.2, .8), (.09, .9), (0, .915)], "FFE3C2", sides=20, steps=3, fade=.25)


@word(0, 10)
def grapes(m):
    rows = ((.72, .17, 6, .22), (.56, .2, 7, .2), (.4, .15, 5, .12), (.26, .09, 3, .04), (.13, 0, 1, 0))
    for z, r, n, spin in rows:
        for k in range(n):
            a = k * 2 * math.pi / n + spin * 3
            m.ball((math.sin(a) * r, -math.cos(a) * r, z), (.22, .22, .23), mix("purple", "pink", .12 * ((k * 7 + n) % 3)), n=4, fade=.4)
    m.tube([(0, 0, .74), (.01, 0, .92), (.07, 0, 1.0)], (.028, .022, .03), "cocoa", sides=7, steps=2)
    plate(m, [(0, 0), (.16, -.07), (.2, .04), (.3, .08), (.2, .16), (.16, .27), (.04, .2), (-.05, .24), (-.06, .1)], .05, "green", (.03, -.06, .82), lean=-20, r=.02, fade=.4)


@word(-8, 14)
def jam(m):
    m.lathe([(.2, 0), (.31, .02), (.34, .08), (.34, .52), (.3, .63), (.27, .66), (.27, .72)], "E03A4E", sides=20, steps=2, fade=.4)
    m.lathe([(.3, .66), (.33, .68), (.33, .8), (.29, .83), (0, .84)], "FFD25E", sides=24, steps=2, fade=.3)
    m.patch(0, .32, disc(14, .22, .19), "cream", thick=.05, r=.015, fade=0)
    m.stick(0, .3, (.2, .06, .22), "red", n=6, out=.015, fade=0)
    for x in (-.055, 0, .055): m.stick(x, .4 - abs(x) * .3, (.07, .04, .07), "green", n=3, out=.012)

@word(-6, 10)
def banana(m):
    m.tube([(-.5, 0, .56), (-.4, 0, .3), (-.08, 0, .12), (.28, 0, .2), (.5, 0, .5), (.54, 0, .64)], (.03, .1, .14, .14, .08, .035), "yellow", sides=7, steps=4, fade=.35)
    m.ball((-.505, 0, .575), (.07, .07, .06), "cocoa", n=4)
    m.tube([(.54, 0, .64), (.55, 0, .74)], (.036, .04), "B99A2E", sides=7, steps=1)


LOAF = corners([(-.3, 0), (.3, 0), (.3, .28), (.37, .4), (.33, .54), (.16, .6), (-.16, .6), (-.33, .54), (-.37, .4), (-.3, .28)], .25)


@word(-34, 12)
def bread(m):
    plate(m, LOAF, .62, "C77B3A", (0, .42, 0), r=.05, steps=1, fade=.25)
    plate(m, LOAF * (.9, .9) + (0, .03), .03, "FFE7B8", (0, -.19, 0), r=.012, steps=1, fade=0)
    plate(m, LOAF, .09, "C77B3A", (-.06, -.3, 0), lean=-14, r=.03, steps=1, fade=.2)
    plate(m, LOAF * (.9, .9) + (0, .03), .03, "FFE7B8", (-.06, -.385, 0.02), lean=-14, r=.012, steps=1, fade=0)


@word(-10, 34)
def bun(m):
    m.lathe([(0, 0), (.36, .01), (.47, .1), (.47, .2), (.38, .36), (.2, .44), (0, .46)], "C9803A", sides=24, steps=3, fade=.3)
    tree = m.tree()
    top = lambda x, y: tree.ray_cast(Vector((x, y, 5)), Vector((0, 0, -1)))[0]
    for dx, dy in ((1, 0), (0, 1)): m.tube([top(dx * t, dy * t) for t in np.linspace(-.455, .455, 11)], .045, "FFF3D0", sides=8, steps=2, fade=0)
    for x, y in ((-.2, -.22), (.17, -.27), (.28, -.1), (-.3, .12), (.16, .2), (-.14, .24)): m.ball(top(x, y), (.07, .06, .045), "5A3020", n=4, fade=0)


@word(-10, 16)
def cake(m):
    m.lathe([(.5, 0), (.56, .02), (.5, .05)], "sky", sides=24, steps=1)
    m.lathe([(.44, .03), (.45, .06), (.45, .36), (.42, .4)], "F5D08E", sides=24, steps=1, fade=.2)
    m.lathe([(.46, .17), (.475, .2), (.46, .23)], "red", sides=24, steps=1, fade=0)
    m.lathe([(.44, .34), (.475, .36), (.47, .42), (.42, .46), (0, .46)], "pink", sides=24, steps=2, fade=.1)
    for k in range(12):
        a = k * math.pi / 6
        m.ball((math.cos(a) * .46, math.sin(a) * .46, .35 - .035 * (k % 2)), (.13, .13, .16 + .05 * (k % 2)), "pink", n=4, fade=0)
        if k % 2: m.ball((math.cos(a) * .36, math.sin(a) * .36, .48), (.12, .12, .11), "white", n=4)
    for k, c in enumerate(("blue", "yellow", "green")):
        a = k * 2 * math.pi / 3 + math.pi * .5
        x, y = math.cos(a) * .15, math.sin(a) * .15
        m.tube([(x, y, .45), (x, y, .68)], .03, c, sides=8, steps=1, fade=0)
        m.lathe([(.0, 0), (.034, .04), (.02, .09), (0, .13)], "orange", (x, y, .72), sides=8, steps=2, fade=0)


@word(-10, 8)
def carrot(m):
    d = np.array((-.42, 0, -.62)) / math.hypot(.42, .62)
    top = np.array((.16, 0, .7))
    m.tube([top, top + d * .1, top + d * .35, top + d * .62, top + d * .86], (.1, .155, .135, .085, .02), "FF8A2B", sides=13, steps=3, fade=.25)
    for t, s in ((.2, 1), (.34, -1), (.48, 1), (.6, -1)):
        r = .15 - t * .12
        c = top + d * t
        m.tube([c + np.array((s * r * .75, -r * .72, -s * r * .4)), c + np.array((s * r * .15, -r * 1.03, -s * r * .05))], (.007, .013), "D9661A", sides=5, steps=1, fade=0)
    for k, (x, z) in enumerate(((-.1, .32), (.04, .38), (.2, .33), (.3, .2), (.12, .26))):
        e = top + np.array((x, (k % 3 - 1) * .06, z))
        m.tube([top + (0, 0, .02), (top + e) / 2 + (0, 0, .02), e], (.024, .035, .05), ("green", "leaf")[k % 2], sides=7, steps=2)


@word(-22, 22)
def cheese(m):
    m.slab(corners([(-.5, -.18), (.48, -.36), (.48, .36), (-.5, .0)], .05), .44, "FFCF45", steps=1, r=.035, fade=.25)
    for x, z, r in ((-.18, .26, .13), (.1, .14, .17), (.3, .31, .12), (-.02, .36, .07), (.38, .12, .07)):
        p, n, *_ = m.tree().ray_cast(Vector((x, -5, z)), Vector((0, 1, 0)))
        m.ball(p - n * r * .12, (r, r * .34, r), "E59A1F", n=6, rot=(-n).to_track_quat("Y", "Z"), fade=0)
    for x, y, r in ((.2, .08, .16), (-.1, -.08, .1), (.36, -.16, .1)): m.ball((x, y, .44), (r, r, .03), "E59A1F", n=6, fade=0)


@word(-8, 8)
def cherry(m):
    for x, y, low in ((-.26, -.04, 0), (.27, .04, .1)):
        m.lathe([(0, .02), (.16, .03), (.26, .14), (.275, .28), (.2, .44), (.08, .455), (0, .41)], "D9263E", (x, y, low), sides=20, steps=3, fade=.35)
        m.stick(x - .1, .32 + low, (.06, .02, .1), "FFB3BC", n=4, out=-.002, fade=0)
        m.tube([(x, y, .42 + low), (x * .8, y, .66), (.04, 0, 1.02)], .02, "4E8A3A", sides=7, steps=3)
    m.ball((.04, 0, 1.04), (.09, .07, .07), "4E8A3A", n=4)
    leaf(m, (.24, -.02, 1.02), (.42, .07, .2), "green", rot=(10, 14, 0))


@word(-8, 8)
def cookie(m):
    a = np.linspace(0, 2 * math.pi, 29)[:-1]
    puff(m, np.column_stack([np.cos(a), np.sin(a)]) * (.5 + .008 * np.sin(a * 7))[:, None], .2, "D99A55", (0, 0, .5), n=6, lean=8, fade=.2)
    for x, z, r in ((-.22, .7, .13), (.1, .78, .11), (.3, .58, .12), (-.06, .52, .14), (-.33, .44, .11), (.16, .34, .13), (-.14, .24, .11), (.36, .36, .08)): m.stick(x, z, (r, .07, r), "5E3524", n=4, out=-.005)


@word(-8, 8)
def corn(m):
    m.lathe([(.1, .1), (.2, .22), (.215, .55), (.15, .92), (.0, 1.04)], "E9A91C", sides=14, steps=2, fade=0)
    for i in range(10):
        z = .3 + i * .068; r = reach([(.1, .1), (.2, .22), (.215, .55), (.15, .92), (.0, 1.04)], z)
        for k in range(9):
            a = math.pi + (k + (i % 2) / 2) * math.pi / 8.5
            m.ball((math.cos(a) * r, math.sin(a) * r, z), (.088, .07, .075), "FFD23F", n=2, fade=0)
    for s, t in ((1, 0), (-1, 0), (1, 1)):
        d = (s, -.35) if not t else (.1, -1)
        m.tube([(d[0] * .04, d[1] * .04, .02), (d[0] * .22, d[1] * .2, .2), (d[0] * .28, d[1] * .25, .46 - t * .16), (d[0] * .42, d[1] * .3, .72 - t * .34)], (.07, .13, .1, .015), ("green", "7CCB4E")[t], sides=9, steps=3, flat=.45, fade=.3)
    m.tube([(0, 0, .12), (0, 0, -.04)], .05, "7CCB4E", sides=8, steps=1)


@word(-12, 14)
def honey(m):
    m.lathe([(.24, 0), (.38, .04), (.43, .25), (.36, .48), (.29, .54), (.34, .58), (.34, .64), (.28, .65)], "F2A02E", sides=22, steps=2, fade=.35)
    m.lathe([(.3, .6), (.2, .66), (0, .67)], "FFD25E", sides=20, steps=2, fade=0)
    for a, d in ((-1.9, .2), (-1.2, .12), (-2.5, .1)): m.tube([(math.cos(a) * .3, math.sin(a) * .3, .65), (math.cos(a) * .365, math.sin(a) * .365, .62), (math.cos(a) * (.365 + d * .12), math.sin(a) * (.365 + d * .12), .6 - d)], (.05, .05, .055), "FFD25E", sides=8, steps=2, fade=0)
    m.tube([(.06, 0, .62), (.22, 0, .98)], .026, "wood", sides=8, steps=1)
    for k in range(4): m.lathe([(.05, -.02), (.09, 0), (.05, .02)], "wood", (.05 + .018 * k, 0, .66 + k * .045), rot=(0, 23, 0), sides=10, steps=1)
    m.patch(0, .25, disc(14, .17, .15), "FFF3D0", thick=.04, r=.012, fade=0)
    m.stick(0, .25, (.17, .05, .12), "yellow", n=5, out=.015, fade=0)
    for x in (-.02, .035): m.line([(x, .19), (x, .31)], .012, "ink", out=.004, fade=0)
    for s in (1, -1): m.stick(-.01 + s * .03, .325, (.06, .02, .08), "sky", n=3, out=.012, fade=0)


@word(-12, 12)
def juice(m):
    m.lathe([(.18, 0), (.21, .02), (.215, .1), (.275, .6), (.305, .62), (.31, .7), (.27, .7)], "D6F1FF", sides=22, steps=1, fade=0)
    m.lathe([(.21, .05), (.25, .06), (.257, .1), (.31, .55), (.315, .59), (.28, .6)], "FFA62B", sides=22, steps=1, fade=.25)
    m.lathe([(.285, .66), (0, .67)], "FFBE55", sides=22, steps=1, fade=0)
    m.tube([(-.04, .02, .5), (.06, .0, .86), (.2, -.0, .99)], .026, "red", sides=8, steps=2, fade=0)
    m.lathe([(0, -.025), (.17, -.025), (.18, 0), (.17, .025), (0, .025)], "orange", (-.27, -.04, .72), rot=(90, 0, 12), sides=18, steps=1, fade=0)
    m.lathe([(.14, .03), (0, .034)], "FFE0A0", (-.27, -.04, .72), rot=(90, 0, 12), sides=16, steps=1, fade=0)
    for k in range(6):
        a = k * math.pi / 3
        m.ball((-.27 + math.cos(a) * .075, -.078, .72 + math.sin(a) * .075), (.085, .015, .05), "FFA62B", n=3, rot=(0, -math.degrees(a), 0), fade=0)


@word(-10, 8)
def lemon(m):
    m.lathe([(0, -.52), (.05, -.49), (.08, -.43), (.24, -.33), (.33, -.1), (.33, .1), (.24, .33), (.09, .43), (.05, .47), (0, .48)], "FFDB3A", (0, 0, .36), rot=(0, -72, 0), sides=20, steps=2, fade=.35)
    m.tube([(-.44, 0, .5), (-.53, 0, .56)], (.03, .035), "cocoa", sides=7, steps=1)
    leaf(m, (-.34, -.05, .68), (.4, .06, .19), "green", rot=(10, -22, 0))


@word(-6, 4)
def lollipop(m):
    m.tube([(0, 0, 0), (0, 0, .6)], .032, "white", sides=8, steps=1)
    m.lathe([(0, -.08), (.28, -.08), (.36, -.04), (.36, .04), (.28, .08), (0, .08)], "pink", (0, 0, .84), rot=(90, 0, 0), sides=26, steps=1, fade=.1)
    t = np.linspace(.3, 5.1 * math.pi, 40)
    m.tube([(math.cos(a) * r, -.085, .84 + math.sin(a) * r) for a, r in zip(t, np.linspace(.02, .31, 40))], np.linspace(.018, .04, 40), "white", sides=6, steps=1, flat=.6, fade=0)


@word(-24, 12)
def milk(m):
    m.box((0, 0, .36), (.48, .48, .72), "white", r=.04, n=5, fade=.1)
    m.box((0, 0, .13), (.495, .495, .28), "blue", r=.04, n=5, fade=0)
    m.slab(corners([(-.24, 0), (.24, 0), (.035, .2), (-.035, .2)], .06), .48, "blue", (0, .24, .7), rot=Euler((math.pi / 2, 0, 0)).to_quaternion(), steps=1, r=.02, fade=.1)
    m.box((0, 0, .93), (.06, .48, .14), "white", r=.02, n=5, fade=0)
    m.patch(0, .48, [(0, -.12), (.09, -.08), (.1, .0), (0, .15), (-.1, .0), (-.09, -.08)], "sky", thick=.03, r=.01, fade=0)
    m.lathe([(.13, 0), (.155, .02), (.2, .46), (.175, .46)], "9FD6F2", (-.36, -.34, 0), sides=18, steps=1, fade=0)
    m.lathe([(.16, .08), (.17, .09), (.198, .36), (.17, .37)], "FFFDF8", (-.36, -.34, 0), sides=18, steps=1, fade=0); m.lathe([(.17, .4), (0, .41)], "FFFDF8", (-.36, -.34, 0), sides=18, steps=1, fade=0)


@word(-10, 8)
def mushroom(m):
    m.lathe([(.17, 0), (.2, .03), (.15, .22), (.14, .45)], "FFF0D6", sides=16, steps=2, fade=.3)
    m.lathe([(.12, .42), (.36, .37), (.47, .39), (.48, .46), (.38, .66), (.2, .78), (0, .81)], "red", sides=24, steps=3, fade=.25)
    for x, z, r in ((-.24, .57, .15), (.06, .67, .16), (.3, .53, .13), (.02, .47, .11), (-.37, .46, .08)): m.stick(x, z, (r, .05, r), "white", n=5, fade=0)
    m.eyes(.055, .24, .06)
    grin(m, .16, .035, deep=.5)


@word(0, 8)
def nut(m):
    shell = [(0, 0), (.16, .02), (.3, .2), (.27, .4), (.19, .54), (.24, .68), (.25, .84), (.14, 1.0), (0, 1.03)]
    m.lathe(shell, "DFA85F", sides=20, steps=3, fade=.3)
    for k in range(9):
        a = k * 2 * math.pi / 9
        m.tube([(math.cos(a) * reach(shell, z) * 1.0, math.sin(a) * reach(shell, z) * 1.0, z) for z in np.linspace(.08, .95, 9)], (.008, .016, .018, .016, .014, .016, .018, .016, .008), "B9803F", sides=5, steps=1, fade=0)
    for z in (.2, .34, .7, .84): m.tube([(math.cos(a) * reach(shell, z), math.sin(a) * reach(shell, z), z) for a in np.linspace(0, 2 * math.pi, 21)], .011, "B9803F", sides=5, steps=1, fade=0)


@word(-8, 8)
def onion(m):
    m.lathe([(0, .04), (.12, .04), (.34, .18), (.4, .38), (.3, .6), (.12, .74), (.055, .88), (.045, 1.0)], "DE9440", sides=20, steps=3, fade=.3)
    for k in range(10):
        a = k * math.pi / 5
        p = [(.1, .05), (.34, .17), (.405, .38), (.305, .6), (.12, .75)]
        m.tube([(math.cos(a) * r, math.sin(a) * r, z) for r, z in p], (.004, .012, .014, .012, .004), "B5692A", sides=4, steps=3, fade=0)
    for k in range(6): m.tube([(0, 0, .06), (math.cos(k) * .07, math.sin(k) * .07, .0), (math.cos(k) * .11, math.sin(k) * .11, -.05)], (.02, .012, .005), "F3DDBB", sides=5, steps=1)
    for x in (-.06, .0, .07): m.tube([(x * .3, 0, .94), (x, 0, 1.06), (x * 1.9, 0, 1.14 + abs(x))], (.034, .024, .006), "C98235", sides=7, steps=2, fade=0)


@word(-12, 10)
def orange(m):
    m.ball((.12, .16, .42), (.84, .84, .82), "orange", n=10, fade=.3)
    m.ball((.1, .14, .83), (.12, .12, .05), "green", n=4)
    leaf(m, (.28, .1, .88), (.34, .16, .06), "green", rot=(0, -14, 20))
    m.lathe([(0, .2), (.2, .17), (.32, .05), (.335, 0), (.3, -.02)], "orange", (-.24, -.42, .33), rot=(-72, 0, -14), sides=22, steps=2, fade=.1)
    turn = Euler((math.radians(-72), 0, math.radians(-14))).to_matrix()
    at = Vector((-.24, -.42, .33))
    m.lathe([(0, -.03), (.28, -.025), (.3, -.01)], "FFF0CF", at, rot=(-72, 0, -14), sides=22, steps=1, fade=0)
    for k in range(8):
        a = k * math.pi / 4 + .2
        p = at + turn @ Vector((math.cos(a) * .155, math.sin(a) * .155, -.032))
        m.ball(p, (.2, .105, .03), "FFA62B", n=4, rot=turn.to_quaternion() @ Euler((0, 0, a)).to_quaternion(), fade=0)


@word(-8, 8)
def pear(m):
    m.lathe([(0, .04), (.14, .0), (.32, .1), (.37, .28), (.29, .5), (.17, .7), (.14, .84), (.08, .92), (0, .92)], "B9D94B", sides=20, steps=3, fade=.4)
    m.tube([(0, 0, .88), (.02, 0, 1.0), (.07, 0, 1.09)], (.024, .022, .03), "cocoa", sides=7, steps=2)
    leaf(m, (.2, -.02, 1.0), (.32, .06, .15), "green", rot=(12, -22, 0))


@word(-10, 26)
def pie(m):
    m.lathe([(.34, 0), (.44, .04), (.53, .18), (.5, .2)], "teal", sides=24, steps=1, fade=.2)
    m.lathe([(.5, .16), (0, .2)], "C9304A", sides=24, steps=1, fade=0)
    for i in (-2, -1, 0, 1, 2):
        h = math.sqrt(.5 ** 2 - (i * .19) ** 2)
        m.tube([(i * .19, -h, .2), (i * .19, 0, .245), (i * .19, h, .2)], .055, "F0B55E", sides=7, steps=2, flat=1, fade=0)
        m.tube([(-h, i * .19, .21), (0, i * .19, .26), (h, i * .19, .21)], .055, "E5A34A", sides=7, steps=2, flat=1, fade=0)
    for k in range(20):
        a = k * math.pi / 10
        m.ball((math.cos(a) * .505, math.sin(a) * .505, .215), (.17, .17, .13), "E5A34A", n=4, fade=.1)


@word(0, 34)
def pizza(m):
    slice_ = corners([(0, -.62), (.4, .32), (.2, .4), (-.2, .4), (-.4, .32)], .08)
    m.slab(slice_, .07, "F0B55E", steps=1, r=.03)
    m.slab(slice_ * .9 + (0, -.01), .05, "FFD65C", (0, 0, .055), steps=1, r=.02, fade=0)
    m.tube([(-.42, .32, .09), (-.2, .42, .11), (0, .45, .11), (.2, .42, .11), (.42, .32, .09)], .09, "D98A3D", sides=9, steps=2, fade=.2)
    for x, y, r in ((-.13, .16, .2), (.15, .08, .2), (-.02, -.2, .18)): m.lathe([(r * .5, 0), (r * .52, .02), (r * .45, .035), (0, .035)], "D93C34", (x, y, .095), sides=14, steps=1, fade=0)
    for x, y, a in ((.03, .26, 20), (-.14, -.04, 60), (.1, -.14, -30), (.0, -.42, 10)): m.ball((x, y, .115), (.1, .05, .035), "green", n=4, rot=(0, 0, a), fade=0)


@word(-14, 8)
def plum(m):
    for s in (1, -1): m.ball((.02 + s * .05, 0, .4), (.72, .74, .78), "7B3FA0", n=10, fade=.35)              # two halves meet in its crease
    m.line([(.02, .77), (.0, .62), (.0, .42), (.01, .2), (.02, .05)], (.008, .018, .02, .014, .006), "4F2472", out=-.004)
    m.tube([(.02, 0, .76), (.03, 0, .87), (.07, 0, .94)], (.022, .02, .028), "cocoa", sides=7, steps=2)
    leaf(m, (.24, -.02, .86), (.38, .07, .17), "green", rot=(12, -14, 0))
    m.stick(-.24, .58, (.08, .02, .15), "B584D6", n=4, out=-.002, fade=0)


@word(-8, 10)
def pumpkin(m):
    for k in range(9):
        a = k * 2 * math.pi / 9 + math.pi / 2
        m.ball((math.cos(a) * .27, math.sin(a) * .25, .36), (.4, .4, .7), mix("orange", "red", .12 * (k % 2)), n=7, fade=.35)
    m.tube([(0, 0, .62), (.02, 0, .78), (.1, -.01, .88)], (.075, .055, .06), "leaf", sides=8, steps=2)
    leaf(m, (-.24, -.08, .75), (.32, .2, .06), "green", rot=(-20, -18, 0))
    m.tube([(.06, -.05, .7), (.24, -.14, .76), (.34, -.18, .68), (.28, -.22, .62)], .016, "green", sides=6, steps=3)


@word(-8, 8)
def strawberry(m):
    m.lathe([(0, 0), (.1, .04), (.28, .3), (.37, .56), (.32, .74), (.14, .8), (0, .79)], "F0414A", sides=20, steps=3, fade=.3)
    for z, n, o in ((.2, 5, 0), (.34, 7, .5), (.48, 9, 0), (.62, 9, .5)):
        for k in range(n):
            x = math.sin((k + o) * 2 * math.pi / n); y = -math.cos((k + o) * 2 * math.pi / n)
            r = reach([(0, 0), (.1, .04), (.28, .3), (.37, .56), (.32, .74), (.14, .8), (0, .79)], z)
            if y < .2: m.ball((x * r, y * r, z), (.035, .035, .055), "FFE08A", n=2, fade=0)
    for k in range(7):
        a = k * 2 * math.pi / 7
        m.ball((math.cos(a) * .19, math.sin(a) * .19, .8), (.32, .14, .05), "green", n=5, rot=(0, 16, math.degrees(a)), fade=.2)
    m.tube([(0, 0, .78), (.03, 0, .94)], .03, "green", sides=7, steps=1)


@word(-8, 14)
def tomato(m):
    m.lathe([(0, .05), (.14, .0), (.38, .1), (.47, .34), (.38, .58), (.16, .66), (0, .61)], "F0443A", sides=22, steps=3, fade=.35)
    for k in range(6):
        a = k * math.pi / 3 + .3
        m.tube([(0, 0, .64), (math.cos(a) * .16, math.sin(a) * .16, .69), (math.cos(a) * .3, math.sin(a) * .3, .66)], (.04, .05, .008), "green", sides=7, steps=2, fade=0)
    m.tube([(0, 0, .62), (.02, 0, .78)], (.03, .035), "leaf", sides=7, steps=1)


@word(-6, 8)
def watermelon(m):
    half = lambda r: [(r * math.cos(a), -r * math.sin(a)) for a in np.linspace(math.pi, 0, 17)]
    for r, w, c in ((.62, .26, "2F9E4F"), (.565, .275, "E6F7C8"), (.52, .29, "F4525A")): plate(m, corners(half(r), .1), w, c, (0, w / 2, .64), r=.02, steps=1, fade=.1)
    for x, z in ((-.3, .5), (-.1, .52), (.1, .52), (.3, .5), (-.2, .36), (0, .36), (.2, .36), (0, .2), (-.12, .24), (.12, .24)): m.stick(x, z, (.045, .03, .075), "ink", n=3, fade=0)


@word(-10, 18)
def yogurt(m):
    m.lathe([(.25, 0), (.27, .02), (.37, .55), (.41, .57), (.41, .61), (.36, .62)], "FFE0EA", sides=22, steps=1, fade=.1)
    m.lathe([(.39, .58), (.3, .64), (.14, .68), (0, .7)], "FF9DBC", sides=20, steps=2, fade=0)
    m.stick(-.02, .27, (.24, .06, .26), "red", n=6, fade=0)
    for x in (-.07, -.02, .03): m.stick(x, .39, (.08, .04, .08), "green", n=3, out=.01, fade=0)
    m.slab(disc(24, .4), .02, "B4C2D8", (-.02, .47, .9), rot=(74, 0, 0), r=.008, steps=1, fade=0)            # its lid is peeled off as far as the rim
    m.tube([(.1, -.04, .6), (.3, -.02, .96), (.36, -.01, 1.1)], (.03, .026, .05), "7F8DA8", sides=8, steps=2, flat=.6)