"""Icons of 96 x 96 units. White ones are symbols for colored buttons and can be tinted by the game; all others are toys in full color."""
from drawing import *

SIZE = 96
ALL = {}
INK = PALETTE["ink"][1]

def icon(draw):
    ALL[draw.__name__.strip("_").replace("_", "-")] = draw
    return draw

def sign(name, width, *lines):
    """Registers a symbol of thick white lines."""
    def draw(p):
        for d in lines: p.stroke(d, width, PALETTE["white"][2], 1, "translate(0 4)")
        for d in lines: p.stroke(d, width, "#ffffff")
    ALL[name] = draw

def slab(name, *shapes):
    """Registers a symbol of white shapes."""
    def draw(p):
        for d in shapes: p.fill(d, PALETTE["white"][2], 1, "evenodd", "translate(0 4)")
        for d in shapes: p.fill(d, "#ffffff", 1, "evenodd")
    ALL[name] = draw

# ---------- symbols
LEFT, RIGHT = "M60 18 L32 46 L60 74", "M36 18 L64 46 L36 74"
sign("arrow-left", 17, LEFT)
sign("arrow-right", 17, RIGHT)
sign("arrow-up", 17, "M20 60 L48 32 L76 60")
sign("arrow-down", 17, "M20 32 L48 60 L76 32")
sign("back", 15, "M78 46 L20 46", "M42 22 L18 46 L42 70")
sign("next", 15, "M18 46 L76 46", "M54 22 L78 46 L54 70")
sign("close", 17, "M24 22 L72 70", "M72 22 L24 70")
sign("no", 17, "M24 22 L72 70", "M72 22 L24 70")
sign("yes", 17, "M17 48 L39 70 L79 24")
sign("plus", 18, "M48 18 L48 74", "M20 46 L76 46")
sign("minus", 18, "M20 46 L76 46")
sign("menu", 14, "M20 24 L76 24", "M20 46 L76 46", "M20 68 L76 68")
sign("undo", 13, "M22 36 L56 36 A17 17 0 0 1 56 70 L34 70", "M38 18 L20 36 L38 54")
sign("redo", 13, "M74 36 L40 36 A17 17 0 0 0 40 70 L62 70", "M58 18 L76 36 L58 54")
sign("download", 14, "M48 14 L48 54", "M28 38 L48 58 L68 38", "M18 76 L78 76")
sign("full-screen", 13, "M18 36 L18 18 L36 18", "M60 18 L78 18 L78 36", "M78 58 L78 76 L60 76", "M36 76 L18 76 L18 58")
slab("play", soft([(26, 12), (82, 46), (26, 80)], 9))
slab("pause", box(20, 14, 22, 64, 9), box(54, 14, 22, 64, 9))
slab("stop", box(20, 18, 56, 56, 12))
slab("home", soft([(48, 8), (90, 46), (78, 52, 2), (78, 80), (58, 80, 3), (58, 56), (38, 56), (38, 80, 3), (18, 80), (18, 52, 2), (6, 46)], 7))

@icon
def replay(p):
    for move, paint in (("translate(0 4)", PALETTE["white"][2]), (None, "#ffffff")):
        p.stroke(arc(48, 50, 28, 62, 352), 13, paint, 1, move); p.fill(soft([(46, 3), (74, 22), (46, 41)], 5), paint, 1, None, move)
@icon
def question(p):
    for move, paint in (("translate(0 4)", PALETTE["white"][2]), (None, "#ffffff")):
        p.stroke("M30 32 C30 8 68 8 68 32 C68 46 49 44 49 58", 16, paint, 1, move); p.fill(circle(49, 78, 9), paint, 1, None, move)
@icon
def info(p):
    for move, paint in (("translate(0 4)", PALETTE["white"][2]), (None, "#ffffff")):
        p.stroke("M38 42 L50 42 L50 74 M36 74 L64 74", 14, paint, 1, move); p.fill(circle(48, 19, 9.5), paint, 1, None, move)

def toothed(x, y, r, hole, teeth=8, width=.36):
    """Returns a gear with rounded teeth."""
    ring = []
    for i in range(teeth):
        for k, q in ((-width, .78), (-width*.72, 1), (width*.72, 1), (width, .78)):
            a = 2*math.pi*(i+k*.8)/teeth; ring.append((x+r*q*math.sin(a), y-r*q*math.cos(a)))
    return soft(ring, r*.09)+" "+circle(x, y, hole)
slab("gear", toothed(48, 46, 40, 13))

SPEAKER = soft([(8, 32), (22, 32), (44, 14), (44, 78), (22, 60), (8, 60)], 6)
def speaker_with(p, *waves):
    for move, paint in (("translate(0 4)", PALETTE["white"][2]), (None, "#ffffff")):
        p.fill(SPEAKER, paint, 1, None, move)
        for w in waves: p.stroke(w, 9, paint, 1, move)
@icon
def speaker(p): speaker_with(p, arc(42, 46, 20, 50, 130), arc(42, 46, 38, 52, 128))
@icon
def speaker_silent(p): speaker_with(p)
@icon
def speaker_soft(p): speaker_with(p, arc(42, 46, 20, 50, 130))

def crossed(p):
    """Draws a red bar across a symbol: switched off."""
    p.line("M18 78 L78 18", 17, "white", 0)
    p.line("M18 78 L78 18", 11, "red", 1, depth=3)
@icon
def speaker_off(p): speaker_with(p, arc(42, 46, 20, 50, 130), arc(42, 46, 38, 52, 128)); crossed(p)

NOTES = ("M34 68 L34 22 L76 14 L76 60", circle(25, 68, 13, 11), circle(67, 60, 13, 11))
@icon
def music(p):
    for move, paint in (("translate(0 4)", PALETTE["white"][2]), (None, "#ffffff")):
        p.stroke("M34 68 L34 24 L76 15 L76 60", 8, paint, 1, move); p.stroke("M34 29 L76 20", 12, paint, 1, move)
        for d in NOTES[1:]: p.fill(d, paint, 1, None, move)
@icon
def music_off(p): music(p); crossed(p)

# ---------- faces
HAIR = {"brown": PALETTE["brown"], "black": PALETTE["ink"], "red": PALETTE["orange"], "grey": PALETTE["grey"], "fair": PALETTE["yellow"]}
def face(p, x, y, r, skin="skin", hair="brown", style="short", mouth="smile", glasses=False):
    """Draws the face of a child in the style of the game: big head, dots for eyes, pink cheeks."""
    P = lambda dx, dy: (x+dx*r, y+dy*r)
    dark = HAIR[hair]
    if style == "buns":
        for s in (-1, 1): p.fill(circle(*P(s*.78, -.72), r*.36), dark[1])
    if style == "long": p.fill(box(x-1.08*r, y-.95*r, 2.16*r, 2.0*r, (r, r, r*.45, r*.45)), dark[2])
    if style != "long":
        for s in (-1, 1): p.fill(circle(*P(s*.98, .12), r*.2), PALETTE[skin][1])
    p.fill(circle(x, y+r*.08, r), PALETTE[skin][2])
    p.part(circle(x, y, r), skin)
    cap = path("M", *P(-1.04, .08), "C", *P(-1.2, -1.45), *P(1.2, -1.45), *P(1.04, .08), "C", *P(.92, -.12), *P(.88, -.3), *P(.72, -.42),
               "C", *P(.3, -.28), *P(-.2, -.4), *P(-.4, -.58), "C", *P(-.6, -.34), *P(-.9, -.3), *P(-1.04, .08), "Z")
    p.fill(cap, p.shade(dark[0], dark[1]))
    for s in (-1, 1):
        p.fill(circle(*P(s*.4, .1), r*.115, r*.15), INK)
        p.fill(circle(*P(s*.4+.04, .05), r*.045), "#ffffff")
        p.fill(circle(*P(s*.64, .38), r*.15, r*.11), PALETTE["red"][0], .45)
        if glasses: p.stroke(circle(*P(s*.4, .1), r*.27), r*.075, PALETTE["purple"][1])
    if glasses: p.stroke(path("M", *P(-.13, .08), "L", *P(.13, .08)), r*.075, PALETTE["purple"][1])
    if mouth == "smile": p.stroke(path("M", *P(-.22, .42), "Q", *P(0, .64), *P(.22, .42)), r*.09, "#8a2f3c")
    elif mouth == "sad": p.stroke(path("M", *P(-.22, .6), "Q", *P(0, .38), *P(.22, .6)), r*.09, "#8a2f3c")
    else:
        p.fill(path("M", *P(-.3, .36), "Q", *P(0, .42), *P(.3, .36), "C", *P(.3, .86), *P(-.3, .86), *P(-.3, .36), "Z"), "#8a2f3c")
        p.fill(circle(*P(0, .64), r*.15, r*.08), PALETTE["red"][0])

def shoulders(p, x, y, w, h, colour): p.toy(box(x-w/2, y, w, h, (h*.8, h*.8, 5, 5)), colour, 3)
@icon
def child(p): shoulders(p, 48, 68, 52, 20, "blue"); face(p, 48, 44, 33, mouth="open")
@icon
def boy(p): shoulders(p, 48, 68, 52, 20, "green"); face(p, 48, 44, 33, hair="fair")
@icon
def girl(p): shoulders(p, 48, 70, 52, 18, "pink"); face(p, 48, 46, 32, "tan", "black", "buns")
@icon
def parent(p):
    shoulders(p, 36, 58, 58, 30, "purple"); face(p, 36, 34, 26, hair="black", style="long", glasses=True)
    shoulders(p, 70, 80, 34, 10, "yellow"); face(p, 70, 64, 18, hair="black", mouth="open")
@icon
def friends(p):
    shoulders(p, 24, 66, 38, 20, "green"); face(p, 24, 46, 20, "tan", "black", "buns")
    shoulders(p, 72, 66, 38, 20, "red"); face(p, 72, 46, 20, "skin", "red", "long")
    shoulders(p, 48, 78, 42, 12, "yellow"); face(p, 48, 58, 23, "skin", "brown", mouth="open")
@icon
def voice(p):
    face(p, 36, 48, 30, mouth="open")
    for r in (16, 30): p.line(arc(62, 56, r, 55, 115), 7, "white", 0, depth=3)
@icon
def voice_off(p): voice(p); crossed(p)

def smiley(p, colour, draw_mouth):
    p.toy(circle(48, 46, 38), colour, 5)
    for s in (-1, 1): p.fill(circle(48+s*14, 38, 5, 7), INK); p.fill(circle(48+s*14+1.8, 35.5, 1.8), "#fff"); p.fill(circle(48+s*26, 52, 6, 4.5), PALETTE["red"][0], .6)
    draw_mouth()
@icon
def happy(p): smiley(p, "yellow", lambda: p.fill("M30 53 Q48 58 66 53 C66 76 30 76 30 53 Z", "#8a2f3c") or p.fill(circle(48, 67, 8, 4), PALETTE["red"][0]))
@icon
def sad(p): smiley(p, "blue", lambda: p.stroke("M35 66 Q48 54 61 66", 5.5, INK))

@icon
def angry(p): smiley(p, "red", lambda: p.stroke("M36 66 Q48 56 60 66 M22 24 L40 31 M74 24 L56 31", 5.5, INK))
@icon
def surprised(p): smiley(p, "orange", lambda: p.fill(circle(48, 64, 9, 11), "#8a2f3c") or p.stroke("M27 24 Q34 18 41 22 M55 22 Q62 18 69 24", 4.5, INK))
@icon
def sleepy(p):
    p.toy(circle(46, 50, 36), "purple", 5); p.stroke("M24 48 Q32 56 40 48 M52 48 Q60 56 68 48", 5, INK); p.fill(circle(46, 68, 7, 6), "#4a2a6b")
    p.line("M68 8 L84 8 L68 24 L84 24", 6, "white", 0, depth=2); p.line("M54 6 L62 6 L54 14 L62 14", 4, "white", 0, depth=1.5)

# ---------- rewards and money
@icon
def star_(p): p.toy(star(48, 49, 44), "yellow", 5); p.fill(star(48, 47, 30), "#ffffff", .28)
@icon
def star_bright(p): p.fill(star(48, 49, 46), "#ffe06a"); p.fill(star(48, 49, 37), "#fffbe6")
@icon
def star_empty(p): p.fill(star(48, 49, 44), "#9aa6c9"); p.fill(star(48, 52, 38), "#cfd7ea")
@icon
def coin(p):
    p.fill(circle(48, 48, 39, 42), "#b8610c"); p.part(circle(48, 45, 35.5), "yellow")
    p.fill(circle(48, 45, 28), PALETTE["yellow"][2], .55); p.fill(circle(48, 46.5, 27), PALETTE["yellow"][1])
    p.fill(star(48, 48, 20), "#b8610c"); p.fill(star(48, 46, 20), "#fff3bd")
@icon
def gem(p):
    p.toy(soft([(26, 14), (70, 14), (90, 38), (48, 86), (6, 38)], 6), "teal", 4)
    p.fill("M27 16 L69 16 L62 37 L34 37 Z", "#ffffff", .5)
    p.fill("M34 37 L62 37 L48 80 Z", "#ffffff", .25); p.fill("M10 37 L34 37 L27 17 Z", "#ffffff", .18); p.fill("M62 37 L87 37 L48 82 Z", PALETTE["teal"][2], .35)
@icon
def ticket(p):
    d = "M12 24 L84 24 A6 6 0 0 1 90 30 L90 38 A9 9 0 0 0 90 56 L90 64 A6 6 0 0 1 84 70 L12 70 A6 6 0 0 1 6 64 L6 56 A9 9 0 0 0 6 38 L6 30 A6 6 0 0 1 12 24 Z"
    p.raw('<g transform="rotate(-14 48 47)">'); p.toy(d, "pink", 5)
    for y in (31, 43, 55): p.line(path("M", 68, y, "L", 68, y+4), 4, "white")
    p.fill(star(38, 48, 17), PALETTE["pink"][2]); p.fill(star(38, 46.5, 17), "#ffffff"); p.raw("</g>")
@icon
def trophy(p):
    for s in ("M26 22 L14 22 C8 46 20 50 32 50", "M70 22 L82 22 C88 46 76 50 64 50"): p.stroke(s, 8, PALETTE["yellow"][2])
    p.toy(box(41, 54, 14, 20, 3), "orange", 2)
    p.toy(box(26, 72, 44, 14, 5), "brown", 4)
    p.toy("M22 10 L74 10 C76 44 66 62 48 62 C30 62 20 44 22 10 Z", "yellow", 3)
    p.fill(box(19, 7, 58, 9, 4.5), PALETTE["yellow"][0]); p.fill(star(48, 36, 14), "#fff6cf")
@icon
def medal(p):
    p.part(soft([(24, 4), (44, 4), (56, 40), (40, 46)], 3), "blue"); p.part(soft([(72, 4), (52, 4), (40, 40), (56, 46)], 3), "red")
    p.toy(circle(48, 60, 27), "yellow", 4); p.fill(circle(48, 60, 20), PALETTE["yellow"][0]); p.fill(star(48, 61, 15), PALETTE["orange"][1])
@icon
def crown(p):
    p.toy(soft([(10, 30), (29, 46), (48, 16), (67, 46), (86, 30), (78, 76), (18, 76)], 5), "yellow", 5)
    for x, y in ((10, 28), (48, 14), (86, 28)): p.toy(circle(x, y, 7), "red", 2)
    for x in (32, 48, 64): p.fill(circle(x, 63, 5), PALETTE["blue" if x == 48 else "red"][1])
@icon
def heart_(p): p.toy(heart(48, 48, 41), "red", 5); p.fill(circle(29, 29, 9, 7), "#ffffff", .35, None, "rotate(-35 29 29)")
@icon
def gift(p):
    p.toy(box(14, 42, 68, 42, 7), "red", 4); p.fill(box(40, 42, 16, 42, 0.1), PALETTE["yellow"][1])
    p.toy(box(8, 28, 80, 18, 6), "red", 3); p.fill(box(39, 28, 18, 18, 0.1), PALETTE["yellow"][0])
    for s in (-1, 1): p.fill(path("M", 48, 28, "C", 48+s*6, 6, 48+s*34, 2, 48+s*30, 18, "C", 48+s*28, 27, 48+s*14, 28, 48, 28, "Z"), PALETTE["yellow"][1 if s > 0 else 0])
    p.fill(circle(48, 26, 7, 6), PALETTE["yellow"][2])
@icon
def flag(p):
    p.line("M22 12 L22 86", 8, "brown", 0, depth=2)
    p.toy("M26 14 C42 6 52 24 80 14 A3 3 0 0 1 84 17 L84 50 A4 4 0 0 1 81 54 C54 64 44 44 26 54 Z", "red", 4)
@icon
def balloon(p):
    p.stroke("M48 70 C40 78 56 82 48 92", 3.5, PALETTE["white"][2])
    p.toy("M48 6 C72 6 80 24 78 38 C75 56 60 68 48 70 C36 68 21 56 18 38 C16 24 24 6 48 6 Z", "red", 3); p.fill(soft([(48, 67), (55, 77), (41, 77)], 2), PALETTE["red"][2])
    p.fill(circle(34, 26, 6, 10), "#ffffff", .45, None, "rotate(25 34 26)")

# ---------- locks and hints
@icon
def lock(p):
    p.line("M30 44 L30 30 A18 18 0 0 1 66 30 L66 44", 11, "grey", 0, depth=2); p.toy(box(16, 40, 64, 44, 13), "yellow", 5)
    p.fill(circle(48, 57, 8), INK); p.fill(soft([(44, 58), (52, 58), (55, 73), (41, 73)], 2), INK)
@icon
def unlock(p):
    p.line("M30 44 L30 26 A18 18 0 0 1 65 20", 11, "grey", 0, depth=2); p.toy(box(16, 40, 64, 44, 13), "green", 5)
    p.fill(circle(48, 57, 8), INK); p.fill(soft([(44, 58), (52, 58), (55, 73), (41, 73)], 2), INK)
@icon
def key(p):
    p.raw('<g transform="rotate(-40 48 48)">'); p.line("M40 48 L86 48 M74 48 L74 62 M86 48 L86 60", 11, "yellow", 1, depth=4)
    p.toy(circle(26, 48, 22)+" "+circle(24, 48, 8), "yellow", 4, "evenodd"); p.raw("</g>")
@icon
def hint(p):
    for a in (-100, -60, 60, 100): p.line(path("M", 48+35*math.sin(math.radians(a)), 38-35*math.cos(math.radians(a)), "L", 48+42*math.sin(math.radians(a)), 38-42*math.cos(math.radians(a))), 6, "yellow")
    p.toy("M48 8 C66 8 76 21 76 36 C76 50 62 54 61 68 L35 68 C34 54 20 50 20 36 C20 21 30 8 48 8 Z", "yellow", 2)
    p.stroke("M38 42 L44 50 L48 42 L52 50 L58 42 M44 50 L44 66 M52 50 L52 66", 3.6, PALETTE["yellow"][2])
    p.toy(box(34, 68, 28, 16, 6), "grey", 3); p.stroke("M36 76 L60 76", 3, PALETTE["grey"][2]); p.fill(circle(34, 26, 5, 8), "#ffffff", .7, None, "rotate(30 34 26)")
@icon
def hand(p):
    """Guide hand that shows the child what to do; its fingertip is at 34, 8."""
    d = "M25 15 A9 9 0 0 1 43 15 L43 40 C46 35 56 35 58 41 C62 37 71 38 72 45 C76 42 84 44 84 52 L84 64 C84 80 73 89 57 89 C43 89 36 83 29 73 L13 53 C8 46 17 38 24 44 L25 46 Z"
    p.fill(d, "#ffffff"); p.stroke(d, 7, "#ffffff"); p.fill(d, PALETTE["skin"][2], 1, None, "translate(0 1.5)"); p.part(d, "skin")
    p.stroke("M43 40 L43 54 M58 42 L58 55 M72 46 L72 56", 3.2, PALETTE["skin"][2])
@icon
def spinner(p):
    p.toy(toothed(48, 48, 44, 15), "yellow", 0, "evenodd")
    for i in range(8): p.fill(circle(48+25*math.sin(i*math.pi/4), 48-25*math.cos(i*math.pi/4), 4.5), PALETTE["orange"][1], .25+.75*i/7)

# ---------- drawing and making
@icon
def pencil(p):
    p.raw('<g transform="rotate(45 48 48)">')
    p.toy(box(37, 0, 22, 14, (7, 7, 1, 1)), "pink", 0); p.fill(box(37, 11, 22, 8, .1), PALETTE["grey"][0])
    p.fill(box(37, 19, 22, 50, .1), PALETTE["yellow"][1]); p.fill(box(37, 19, 7, 50, .1), PALETTE["yellow"][0]); p.fill(box(52, 19, 7, 50, .1), PALETTE["orange"][2])
    p.fill(soft([(37, 69, .1), (59, 69, .1), (48, 97, 3)], 1), PALETTE["cream"][1]); p.fill(soft([(43.5, 86, .1), (52.5, 86, .1), (48, 97, 2.5)], 1), INK); p.raw("</g>")
@icon
def brush(p):
    p.raw('<g transform="rotate(42 48 48)">')
    p.toy(soft([(43, -4), (53, -4), (56, 46), (40, 46)], 5), "red", 0); p.fill(box(39, 44, 18, 14, 2), PALETTE["grey"][0]); p.fill(box(51, 44, 6, 14, 2), PALETTE["grey"][1])
    p.part("M38 58 L58 58 C64 74 56 84 48 98 C40 84 32 74 38 58 Z", "blue"); p.raw("</g>")
@icon
def eraser(p):
    p.raw('<g transform="rotate(-35 48 48)">'); p.toy(box(8, 30, 80, 38, 9), "pink", 6); p.toy(box(38, 30, 50, 38, (0.1, 9, 9, 0.1)), "blue", 6); p.raw("</g>")
@icon
def bucket(p):
    p.stroke("M18 36 C20 4 76 4 78 36", 6, PALETTE["grey"][1])
    p.toy(soft([(14, 34), (82, 34), (74, 84), (22, 84)], 7), "sky", 3); p.fill(circle(48, 34, 34, 10), PALETTE["purple"][2]); p.fill(circle(48, 35, 30, 7.5), PALETTE["purple"][0])
    p.part("M22 36 L50 42 L50 58 A6 6 0 0 1 38 58 L38 52 A4 4 0 0 0 30 52 L30 66 A5 5 0 0 1 20 66 Z", "purple")
@icon
def palette(p):
    p.toy("M48 10 C74 10 92 26 90 46 C88 62 70 56 64 62 C56 70 70 84 48 84 C24 84 6 68 6 47 C6 26 24 10 48 10 Z", "brown", 4)
    for x, y, c in ((26, 36, "red"), (46, 25, "yellow"), (68, 32, "green"), (24, 58, "blue")): p.fill(circle(x, y+1.5, 9), PALETTE["brown"][2]); p.part(circle(x, y, 8.5), c)
    p.fill(circle(46, 68, 7), PALETTE["brown"][2])
@icon
def bin(p):
    p.toy(soft([(18, 32), (78, 32), (72, 86), (24, 86)], 8), "grey", 3)
    for x in (36, 48, 60): p.line(path("M", x+(x-48)*.12, 46, "L", x, 72), 5, "grey", 2)
    p.line("M38 16 L38 12 L58 12 L58 16", 6, "grey", 2); p.toy(box(10, 16, 76, 14, 7), "grey", 3)
@icon
def puzzle(p):
    p.toy("M14 30 L34 30 C26 8 62 8 54 30 L76 30 A4 4 0 0 1 80 34 L80 82 A4 4 0 0 1 76 86 L14 86 A4 4 0 0 1 10 82 L10 66 C32 74 32 40 10 48 L10 34 A4 4 0 0 1 14 30 Z", "green", 4)

# ---------- things to see and read
@icon
def camera(p):
    p.toy(soft([(34, 14), (62, 14), (68, 28), (28, 28)], 4), "grey", 0); p.toy(box(8, 24, 80, 56, 14), "red", 5); p.fill(box(8, 36, 80, 8, .1), "#ffffff", .35)
    p.toy(circle(48, 53, 22), "white", 2); p.part(circle(48, 53, 16), "ink"); p.part(circle(48, 53, 10), "blue"); p.fill(circle(43, 48, 4), "#fff"); p.part(circle(76, 34, 4.5), "yellow")
@icon
def video(p):
    p.line("M36 6 L48 20 L62 4", 5, "grey"); p.toy(box(6, 20, 84, 62, 14), "orange", 5); p.toy(box(14, 28, 68, 46, 9), "blue", 0); p.fill(soft([(38, 36), (64, 51), (38, 66)], 4), "#ffffff")
@icon
def map_(p):
    p.toy(soft([(6, 22), (34, 12), (34, 74), (6, 84)], 3), "green", 3); p.toy(soft([(34, 12), (62, 22), (62, 84), (34, 74)], 3), "cream", 3); p.toy(soft([(62, 22), (90, 12), (90, 74), (62, 84)], 3), "blue", 3)
    p.raw(f'<path d="M16 68 C30 50 40 72 52 56 C58 48 58 44 66 42" fill="none" stroke="{PALETTE["red"][1]}" stroke-width="5" stroke-linecap="round" stroke-dasharray="1 9"/>')
    p.fill("M73 48 C60 32 60 12 73 12 C86 12 86 32 73 48 Z", PALETTE["red"][1]); p.fill(circle(73, 25, 5), "#fff")
@icon
def book(p):
    p.toy(box(4, 18, 88, 64, 8), "red", 4)
    for s in (-1, 1): p.fill(path("M", 48, 20, "C", 48+s*10, 10, 48+s*28, 10, 48+s*38, 15, "L", 48+s*38, 72, "C", 48+s*28, 67, 48+s*10, 68, 48, 77, "Z"), p.shade("#ffffff", PALETTE["cream"][1]))
    p.stroke("M48 21 L48 75", 2.5, PALETTE["cream"][2])
    for y in (30, 42, 54): p.line(path("M", 58, y, "Q", 68, y-5, 78, y-2), 4, "cream", 2)
    p.part(circle(29, 34, 9), "yellow"); p.part("M15 60 Q22 42 29 54 Q36 44 43 62 Q28 56 15 60 Z", "green")
@icon
def letter_(p):
    p.toy(box(6, 18, 84, 60, 9), "cream", 5); p.stroke("M12 74 L38 50 M84 74 L58 50", 3.5, PALETTE["cream"][2]); p.fill(soft([(8, 22), (88, 22), (48, 60, 10)], 7), PALETTE["cream"][2]); p.fill(soft([(8, 19), (88, 19), (48, 57, 10)], 7), "#ffffff")
    p.toy(heart(48, 51, 13), "red", 2)
@icon
def calendar(p):
    p.toy(box(10, 14, 76, 70, 11), "white", 5); p.part(box(10, 14, 76, 22, (11, 11, 0.1, 0.1)), "red")
    for x in (30, 66): p.line(path("M", x, 8, "L", x, 20), 7, "grey", 0)
    for i in range(8): p.fill(box(19+i % 4*16, 44+i//4*18, 11, 11, 3.5), PALETTE["yellow" if i == 5 else "sky"][1])
@icon
def clock(p):
    p.toy(circle(48, 46, 40), "blue", 5); p.fill(circle(48, 46, 31), "#ffffff")
    for i in range(12): p.fill(circle(48+25*math.sin(i*math.pi/6), 46-25*math.cos(i*math.pi/6), 3 if i % 3 == 0 else 1.6), PALETTE["ink"][0])
    p.line("M48 46 L48 28", 6, "ink", 1); p.line("M48 46 L60 52", 6, "red", 1); p.fill(circle(48, 46, 4.5), INK)
@icon
def search(p):
    p.line("M64 62 L82 80", 15, "brown", 1, depth=3); p.fill(circle(40, 38, 25), PALETTE["sky"][0], .9); p.line(circle(40, 38, 27), 10, "blue", 1, depth=3); p.stroke(arc(40, 38, 16, -80, -20), 5, "#ffffff")
@icon
def chart(p):
    p.toy(box(8, 10, 80, 74, 12), "white", 5)
    for x, h, c in ((20, 22, "red"), (41, 38, "yellow"), (62, 54, "green")): p.part(box(x, 76-h, 15, h, 5), c)

# ---------- places
@icon
def house(p):
    p.part(box(64, 14, 12, 24, 3), "grey"); p.toy(box(18, 40, 60, 44, 5), "cream", 3)
    p.part(box(28, 54, 18, 30, (9, 9, 0.1, 0.1)), "teal"); p.fill(circle(42, 70, 2), PALETTE["yellow"][0]); p.fill(box(53, 54, 18, 17, 4), "#ffffff"); p.fill(box(55.5, 56.5, 13, 12, 2), PALETTE["blue"][0]); p.line("M62 57 L62 68 M56 62.5 L68 62.5", 2, "white")
    p.line("M12 46 L48 14 L84 46", 14, "red", 1, depth=4)
@icon
def shop(p):
    p.toy(box(14, 40, 68, 44, 5), "cream", 3); p.part(box(22, 56, 18, 28, (5, 5, .1, .1)), "teal"); p.fill(box(47, 54, 28, 19, 4), PALETTE["blue"][0])
    for i in range(5):
        x = 6+i*16.8; d = path("M", x+(48-x)*.14, 12, "L", x+16.8+(48-x-16.8)*.14, 12, "L", x+16.8, 38, "A", 8.4, 9, 0, 0, 1, x, 38, "Z")
        c = "white" if i % 2 else "red"; p.fill(d, PALETTE[c][2], 1, None, "translate(0 3)"); p.fill(d, p.shade(*PALETTE[c][:2]))
@icon
def door(p):
    p.toy(box(18, 8, 60, 78, (28, 28, 5, 5)), "brown", 2); p.part(box(26, 16, 44, 70, (21, 21, .1, .1)), "teal"); p.fill(circle(61, 54, 4.5), PALETTE["yellow"][0]); p.fill(circle(48, 36, 9), PALETTE["sky"][0])
@icon
def boat(p):
    p.line("M48 10 L48 60", 6, "brown", 0); p.toy("M54 14 C74 22 82 40 82 54 L54 54 Z", "white", 2); p.toy("M42 20 C28 28 20 42 18 54 L42 54 Z", "red", 2)
    p.toy("M8 60 L88 60 C86 76 76 84 64 84 L32 84 C20 84 10 76 8 60 Z", "orange", 4); p.fill(box(10, 64, 76, 5, .1), "#ffffff", .6)
@icon
def tree(p): p.toy(soft([(41, 54), (55, 54), (59, 88), (37, 88)], 3), "brown", 2); p.toy("M48 6 C64 6 70 18 69 24 C84 26 88 42 80 52 C74 64 58 66 48 62 C38 66 22 64 16 52 C8 42 12 26 27 24 C26 18 32 6 48 6 Z", "leaf", 4); [p.toy(circle(x, y, 6), "red", 1.5) for x, y in ((34, 30), (60, 26), (52, 46), (30, 50), (70, 45))]
@icon
def island(p):
    p.part("M4 70 C20 62 76 62 92 70 C90 82 70 90 48 90 C26 90 6 82 4 70 Z", "blue"); p.toy("M16 70 C24 50 72 50 80 70 C66 78 30 78 16 70 Z", "yellow", 2)
    p.stroke("M50 62 C50 46 52 36 58 28", 8, PALETTE["brown"][1])
    for d in ("M58 28 C44 14 30 18 24 32 C36 26 48 26 58 30 Z", "M58 28 C62 10 78 8 88 20 C76 20 66 24 58 30 Z", "M57 27 C74 24 84 32 84 46 C76 36 66 32 57 31 Z", "M58 27 C44 28 36 38 38 50 C44 40 50 34 58 31 Z"): p.part(d, "leaf")

# ---------- pets
@icon
def paw(p):
    for x, y, r, a in ((18, 42, 10, -24), (37, 22, 11, -8), (61, 22, 11, 8), (80, 42, 10, 24)): p.fill(circle(x, y+4, r, r*1.25), PALETTE["brown"][2], 1, None, f"rotate({a} {x} {y})"); p.fill(circle(x, y, r, r*1.25), PALETTE["brown"][0], 1, None, f"rotate({a} {x} {y})")
    p.toy("M49 42 C62 42 76 58 74 72 C72 84 60 82 49 79 C38 82 26 84 24 72 C22 58 36 42 49 42 Z", "brown", 4)
@icon
def saddle(p):
    p.toy("M14 78 C10 44 22 26 48 26 C74 26 86 44 82 78 C82 86 66 86 66 78 C66 54 62 46 48 46 C34 46 30 54 30 78 C30 86 14 86 14 78 Z", "red", 4)
    p.toy("M24 22 C26 10 36 16 42 22 C50 26 58 24 64 14 C70 6 78 12 74 24 C70 38 60 42 48 42 C36 42 24 36 24 22 Z", "brown", 0)

@icon
def egg(p):
    p.toy("M48 6 C66 6 80 32 80 52 C80 72 66 84 48 84 C30 84 16 72 16 52 C16 32 30 6 48 6 Z", "cream", 5)
    for x, y, r, c in ((38, 28, 9, "pink"), (63, 40, 8, "blue"), (32, 56, 8, "yellow"), (55, 66, 10, "pink"), (53, 20, 4, "yellow")): p.part(circle(x, y, r), c)
@icon
def bowl(p):
    for x, y in ((30, 34), (42, 26), (55, 28), (66, 35), (48, 36)): p.toy(circle(x, y, 10), "brown", 1)
    p.toy(soft([(14, 42), (82, 42), (90, 80), (6, 80)], 8), "blue", 4); p.toy(path("M34 56 A6 6 0 0 1 42 54 L54 54 A6 6 0 1 1 60 62 A6 6 0 1 1 54 68 L42 68 A6 6 0 1 1 36 62 A6 6 0 0 1 34 56 Z"), "white", 0)
@icon
def bottle(p):
    p.toy(box(28, 34, 40, 52, 13), "white", 3); p.fill(box(31, 52, 34, 31, (2, 2, 10, 10)), PALETTE["cream"][1]); p.toy(box(30, 24, 36, 12, 5), "pink", 2); p.part("M40 24 C38 14 43 14 43 8 C43 4 53 4 53 8 C53 14 58 14 56 24 Z", "orange")
    for y in (50, 60, 70): p.line(path("M", 58, y, "L", 65, y), 3, "blue")
@icon
def apple(p):
    p.stroke("M48 28 C47 18 50 12 54 8", 6, PALETTE["brown"][1]); p.part("M54 20 C58 6 72 4 82 8 C80 20 68 26 54 20 Z", "green")
    p.toy("M48 28 C58 20 84 20 84 48 C84 70 70 86 60 86 C54 86 52 83 48 83 C44 83 42 86 36 86 C26 86 12 70 12 48 C12 20 38 20 48 28 Z", "red", 3); p.fill(circle(27, 42, 5, 9), "#ffffff", .45, None, "rotate(18 27 42)")
@icon
def milkshake(p):
    p.line("M52 34 L62 4 L74 4", 6, "red", 0); p.toy(soft([(22, 34), (74, 34), (66, 86), (30, 86)], 7), "pink", 3)
    for x, y, r in ((34, 30, 13), (60, 30, 13), (47, 24, 14)): p.part(circle(x, y, r), "white")
    p.part(circle(40, 10, 7), "red"); p.toy(box(16, 31, 64, 10, 5), "white", 2)
@icon
def ball(p):
    p.toy(circle(48, 46, 39), "white", 5)
    for a, c in ((0, "red"), (120, "yellow"), (240, "blue")): p.fill("M48 44 C36 32 36 16 42 7.6 A39 39 0 0 1 74 17 C68 30 60 40 48 44 Z", PALETTE[c][1], 1, None, f"rotate({a} 48 46)")
    p.fill(circle(48, 45, 6), "#fff")
@icon
def bath(p):
    for x, y, r in ((26, 36, 11), (42, 28, 13), (58, 34, 11), (70, 26, 6), (34, 14, 6)): p.fill(circle(x, y, r), PALETTE["sky"][2]); p.fill(circle(x, y-1, r-1), "#f4fbff")
    p.toy("M8 44 L88 44 C88 70 80 80 64 80 L32 80 C16 80 8 70 8 44 Z", "white", 3); p.fill(box(4, 40, 88, 9, 4.5), PALETTE["blue"][0]); p.fill(circle(26, 85, 5), PALETTE["yellow"][2]); p.fill(circle(70, 85, 5), PALETTE["yellow"][2])
@icon
def shower(p):
    p.stroke("M20 12 L42 12 Q54 12 54 24 L54 34", 9, PALETTE["grey"][1]); p.toy("M20 54 C20 40 34 32 54 32 C74 32 88 40 88 54 Z", "white", 3)
    for x, y in ((30, 66), (46, 66), (62, 66), (78, 66), (26, 82), (44, 82), (64, 82), (82, 82)): p.fill(f"M{x} {y-7} C{x+4} {y} {x+5} {y+2} {x+5} {y+4} A5 5 0 0 1 {x-5} {y+4} C{x-5} {y+2} {x-4} {y} {x} {y-7} Z", "#c9f1ff")
@icon
def saddle(p):
    p.toy("M22 40 L74 40 L82 66 C83 74 76 76 70 74 L26 74 C20 76 13 74 14 66 Z", "blue", 3)
    p.toy("M6 18 C10 8 24 10 28 22 C36 32 56 32 66 20 C72 6 88 4 91 14 C93 30 84 48 68 50 L30 50 C12 50 3 32 6 18 Z", "red", 4)
    p.stroke("M48 50 L48 68", 6, PALETTE["white"][2]); p.stroke("M38 84 C38 62 58 62 58 84 Z", 5.5, "#ffffff")

# ---------- clothes, the tabs of the dressing room
SHIRT = soft([(34, 14), (42, 20), (54, 20), (62, 14), (92, 30), (82, 50), (70, 46), (70, 82), (26, 82), (26, 46), (14, 50), (4, 30)], 5)
@icon
def hanger(p):
    p.stroke("M48 30 L48 24 C60 20 56 6 46 10", 6, PALETTE["grey"][1]); p.line("M48 30 L84 54 L12 54 Z", 7, "brown", 0, depth=3)
    p.toy(soft([(36, 38), (48, 44), (60, 38), (84, 54), (76, 68), (68, 64), (68, 88), (28, 88), (28, 64), (20, 68), (12, 54)], 4), "yellow", 3)
@icon
def shirt(p): p.toy(SHIRT, "blue", 4); p.fill(star(48, 50, 13), PALETTE["yellow"][0])
@icon
def trousers(p):
    p.toy(soft([(22, 10), (74, 10), (82, 82), (56, 82), (48, 42), (40, 82), (14, 82)], 5), "blue", 4)
    p.part(box(20, 8, 56, 12, 5), "brown"); p.fill(box(42, 8, 12, 12, 3), PALETTE["yellow"][0]); p.stroke("M48 24 L48 36", 3, PALETTE["blue"][2])
@icon
def shoe(p):
    p.toy("M13 24 C22 31 34 31 42 23 L48 33 C55 46 68 47 79 51 C89 55 91 62 91 72 L7 72 L8 29 C8 24 10 22 13 24 Z", "red", 2)
    p.toy(box(5, 68, 88, 13, 6), "white", 3); p.line("M43 41 L52 35 M51 48 L60 41 M61 52 L68 45", 4.5, "white"); p.fill(circle(22, 54, 8), "#ffffff", .85)
@icon
def wings(p):
    for s in (-1, 1):
        lower = path("M", 48, 50, "C", 48+s*22, 46, 48+s*40, 58, 48+s*33, 74, "C", 48+s*26, 88, 48+s*6, 78, 48, 50, "Z")
        upper = path("M", 48, 52, "C", 48+s*4, 20, 48+s*28, 2, 48+s*40, 12, "C", 48+s*50, 24, 48+s*38, 50, 48, 52, "Z")
        p.toy(lower, "purple", 4); p.fill(circle(48+s*21, 66, 6), "#ffffff", .55)
        p.toy(upper, "pink", 4); p.fill(circle(48+s*28, 26, 8), "#ffffff", .6); p.fill(circle(48+s*17, 39, 4.5), "#ffffff", .6)
    p.toy(heart(48, 50, 9), "yellow", 2)
@icon
def hat(p): p.toy(circle(48, 66, 44, 14), "yellow", 4); p.toy("M22 64 C20 30 30 18 48 18 C66 18 76 30 74 64 C64 70 32 70 22 64 Z", "yellow", 0); p.fill("M21.6 54 C36 61 60 61 74.4 54 L74 65 C62 71 34 71 22 65 Z", PALETTE["red"][1])
@icon
def bag(p):
    p.stroke("M36 22 C36 6 60 6 60 22", 7, PALETTE["blue"][2]); p.toy(box(12, 44, 16, 32, 7), "blue", 3); p.toy(box(68, 44, 16, 32, 7), "blue", 3)
    p.toy(box(18, 16, 60, 68, (26, 26, 12, 12)), "blue", 4); p.toy(box(27, 50, 42, 27, 8), "yellow", 2); p.stroke("M34 59 L62 59", 3.5, PALETTE["yellow"][2]); p.fill(box(30, 30, 36, 7, 3.5), PALETTE["blue"][2])
@icon
def hair(p): face(p, 48, 52, 32, hair="red", style="buns")

# ---------- learning
def block(p, char, colour, x, y, size):
    p.toy(box(x, y, size, size, size*.2), colour, 4); p.fill(box(x+size*.12, y+size*.12, size*.76, size*.76, size*.12), "#ffffff", .28)
    s = size*.56/700; p.stroke(letter(char), 150, "#ffffff", 1, f"translate({num(x+size/2-WIDE[char]/2*s)} {num(y+size*.78)}) scale({s:.4f} {-s:.4f})")
WIDE = {"A": 560, "B": 420, "C": 560, "1": 190, "2": 400, "3": 400}
@icon
def letters(p): block(p, "A", "red", 27, 4, 42); block(p, "B", "blue", 4, 46, 42); block(p, "C", "green", 50, 46, 42)
@icon
def numbers(p): block(p, "1", "yellow", 27, 4, 42); block(p, "2", "purple", 4, 46, 42); block(p, "3", "teal", 50, 46, 42)
@icon
def shapes(p): p.toy(soft([(48, 6), (72, 44), (24, 44)], 5), "yellow", 3); p.toy(circle(25, 67, 20), "red", 3); p.toy(box(52, 49, 37, 37, 7), "blue", 3)
@icon
def dice(p):
    p.raw('<g transform="rotate(-10 48 47)">'); p.toy(box(13, 12, 70, 68, 15), "red", 5)
    for x, y in ((30, 28), (66, 28), (48, 46), (30, 64), (66, 64)): p.fill(circle(x, y, 7.5), "#ffffff")
    p.raw("</g>")
@icon
def eye(p): p.toy("M4 46 C20 18 76 18 92 46 C76 76 20 76 4 46 Z", "white", 4); p.part(circle(48, 46, 19), "blue"); p.fill(circle(48, 46, 10), INK); p.fill(circle(42, 39, 5), "#fff")
@icon
def microphone(p):
    p.line("M22 46 A26 26 0 0 0 74 46 M48 74 L48 84 M32 86 L64 86", 7, "grey", 0, depth=2); p.toy(box(32, 6, 32, 56, 16), "red", 3); p.stroke("M42 20 L54 20 M42 31 L54 31 M42 42 L54 42", 4.5, PALETTE["red"][2])
@icon
def thumb_up(p): p.toy("M32 44 C42 38 44 24 46 12 C48 4 62 6 62 18 C62 26 60 32 58 38 L80 38 C90 38 92 50 84 54 C90 58 88 68 80 69 C83 76 78 82 70 82 L44 82 C38 82 36 78 32 76 Z", "skin", 4); p.toy(box(8, 40, 24, 44, 7), "blue", 3)
@icon
def rocket(p):
    p.raw('<g transform="rotate(40 48 48)">'); p.part("M38 78 L58 78 C58 88 52 92 48 100 C44 92 38 88 38 78 Z", "orange")
    p.part("M32 50 C18 56 16 70 18 82 L36 74 Z", "red"); p.part("M64 50 C78 56 80 70 78 82 L60 74 Z", "red")
    p.part("M48 -2 C66 14 70 44 62 78 L34 78 C26 44 30 14 48 -2 Z", "white"); p.part("M48 -2 C56 5 60 13 62.4 20 L33.6 20 C36 13 40 5 48 -2 Z", "red"); p.fill(circle(48, 38, 10), PALETTE["blue"][2]); p.fill(circle(48, 38, 7), PALETTE["blue"][0]); p.raw("</g>")

# ---------- weather, time of day, the net
@icon
def sun(p):
    for i in range(8): p.fill(soft([(40, 18), (56, 18), (48, 1)], 3), PALETTE["orange"][0], 1, None, f"rotate({i*45} 48 47)")
    p.toy(circle(48, 47, 27), "yellow", 3)
@icon
def moon(p): p.toy("M58 8 C38 8 16 24 16 48 C16 72 36 86 56 86 C70 86 80 78 84 70 C60 74 44 58 44 40 C44 26 50 16 58 8 Z", "yellow", 4); p.part(star(74, 30, 12), "yellow")
CLOUD = "M26 74 C8 74 4 50 22 46 C20 26 44 18 54 32 C66 22 84 32 80 48 C96 52 92 74 76 74 Z"
@icon
def cloud(p): p.toy(CLOUD, "white", 5)
def radio(p, colour, tone):
    for r in (20, 38, 56): p.line(arc(48, 76, r, -42, 42), 11, colour, tone, depth=3)
    p.fill(circle(48, 79, 8), PALETTE[colour][2]); p.fill(circle(48, 76, 8), PALETTE[colour][tone])
@icon
def connection(p): radio(p, "white", 0)
@icon
def no_connection(p): radio(p, "white", 0); p.toy(circle(72, 70, 20), "red", 3); p.line("M65 62 L79 76 M79 62 L65 76", 7, "white")
@icon
def globe(p):
    p.toy(circle(48, 46, 39), "blue", 5)
    p.part("M20 20 C34 10 50 14 48 26 C46 34 34 32 34 42 C34 52 22 52 11 42 C11 34 14 26 20 20 Z", "green"); p.part("M56 40 C68 32 82 38 86 48 C84 62 74 74 64 78 C52 74 60 62 54 56 C48 50 50 44 56 40 Z", "green")

# ---------- answers
@icon
def right(p): p.toy(circle(48, 45, 40), "green", 5); p.line("M28 47 L42 61 L69 31", 12, "white", 0, depth=3)
@icon
def wrong(p): p.toy(circle(48, 45, 40), "red", 5); p.line("M32 29 L64 61 M64 29 L32 61", 12, "white", 0, depth=3)

# ---------- icons in full color for colored buttons get a white outline, like stickers
RIM = 4
class Rim(Picture):
    """Draws all shapes in white and slightly larger, as an outline."""
    def raw(self, text):
        if text.startswith(("<g", "</g")): super().raw(text)
    def fill(self, d, paint, opacity=1, rule=None, move=None): self.stroke(d, 0, paint, opacity, move)
    def stroke(self, d, width, paint, opacity=1, move=None):
        if opacity == 1: super().stroke(d, width+2*RIM, "#ffffff", 1, move)

def sticker(draw):
    def rimmed(p):
        rim = Rim(SIZE, SIZE); draw(rim)
        p.raw('<g transform="translate(3.84 3.84) scale(.92)">'); p.body += rim.body; draw(p); p.raw("</g>")
    return rimmed

for name in """apple bag ball bath bin boat book bowl brush camera coin crown dice door egg eye friends gift hair happy hat house island map medal
               moon palette paw saddle shapes shirt shoe shop sun trophy trousers video wings""".split():
    ALL[name] = sticker(ALL[name])
