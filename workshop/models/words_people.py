"""People, clothes, the body, feelings."""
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
    """A king or queen down to the robe's hem."""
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
    royal(m, "skin", "8A4A2B", "purple", "red", True)
    for s in (1, -1): m.line([(s * .02, .945), (s * .12, .93), (s * .2, .86)], (.03, .05, .03), "8A4A2B", sides=7)
    face(m, .79, gap=.105, eye=.085, mouth=.07, drop=.095)
