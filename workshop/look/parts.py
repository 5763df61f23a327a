"""Building blocks for buttons, panels and lists, each drawn at its usual size in screen units. Stretchable ones have borders for nine-slice scaling:
left, bottom, right, top."""
import icons
from drawing import *

# Text on buttons has a contrast of at least 3:1: white on these colors, whose highlight ends above the letters, and dark on yellow and white.
DEEP = {
    "green":  ("#a0e862", "#3ca832", "#28792a"),
    "blue":   ("#80d2fc", "#2f96ea", "#1f6fbe"),
    "red":    ("#ff887c", "#df3b40", "#a52633"),
    "purple": ("#b094f6", "#764fd4", "#4f32a6"),
}
BUTTONS = ["green", "yellow", "blue", "red", "purple", "white"]
OFF = ("#e6e9f4", "#d3d8e9", "#b2b9d3")         # disabled
ALL = {}

def add(name, width, height, draw, borders=None):
    ALL[name] = (width, height, draw, borders)

def mix(a, b, t):
    p, q = (([int(c[i:i+2], 16) for i in (1, 3, 5)]) for c in (a, b))
    return "#"+"".join(f"{round(x+(y-x)*t):02x}" for x, y in zip(p, q))

def block(pic, shape, tones, depth, pressed=False, shine=1):
    """Draws a toy block seen from above. shape(inset, drop) returns its face, shrunk by inset and moved down by drop. Its highlight ends at shine."""
    light, main, edge = tones
    sunk = depth*.6 if pressed else 0
    pic.fill(shape(0, depth), pic.shade(edge, mix(edge, "#1f1d3d", .16)))
    pic.fill(shape(0, depth*.5), edge)
    pic.fill(shape(0, sunk), mix(main, edge, .25) if pressed else mix(light, "#ffffff", .4))
    pic.fill(shape(.9, sunk+(.4 if pressed else .9)), pic.shade(mix(main, edge, .12), main) if pressed else pic.shade(light, main, f"0 0 0 {shine}"))

def disc(x, y, r): return lambda inset, drop: circle(x, y+drop, r-inset)
def slab(x, y, w, h, r): return lambda inset, drop: box(x+inset, y+inset+drop, w-2*inset, h-2*inset, max(1, r-inset) if not isinstance(r, tuple) else tuple(max(1, k-inset) for k in r))

def states(name, width, height, shape, depth, tones, borders=None, shine=1):
    add(name, width, height, lambda p: block(p, shape, tones, depth, False, shine), borders)
    add(name+"-pressed", width, height, lambda p: block(p, shape, tones, depth, True), borders)

SHAPES = {      # width, height, face, thickness, borders
    "button-round": (96, 96, disc(48, 45.5, 43), 7, None),
    "button-pill": (80, 72, slab(2, 4, 76, 60, 30), 7, (36, 36, 36, 35)),
    "button-square": (72, 72, slab(2, 3, 68, 61, 18), 7, (24, 28, 24, 24)),
}
for shape, (w, h, face, depth, borders) in SHAPES.items():
    for colour in BUTTONS: states(f"{shape}-{colour}", w, h, face, depth, DEEP.get(colour, PALETTE[colour]), borders, .28 if colour in DEEP else 1)
    add(f"{shape}-disabled", w, h, lambda p, face=face, depth=depth: block(p, face, OFF, depth), borders)

def chosen(p):
    """Selected button in a group of purple ones."""
    block(p, disc(48, 45.5, 43), PALETTE["yellow"], 7)
    p.fill(circle(48, 45.5, 35.5), DEEP["purple"][1])
add("button-round-chosen", 96, 96, chosen)

def plain(name, width, height, face, depth, tones, borders):
    add(name, width, height, lambda p: block(p, face, tones, depth), borders)

# ---------- surfaces
PAPER = ("#ffffff", "#fff9ee", "#e7cfa6")
plain("panel-white", 96, 96, slab(2, 2, 92, 84, 30), 8, PAPER, (36, 44, 36, 36))
plain("panel-blue", 96, 96, slab(2, 2, 92, 84, 30), 8, PALETTE["sky"], (36, 44, 36, 36))
plain("panel-title", 96, 72, slab(2, 2, 92, 61, 26), 7, PALETTE["bay"], (34, 36, 34, 34))
plain("list-row", 64, 64, slab(1, 1, 62, 58, 16), 4, ("#ffffff", "#fdf4e3", "#ecd9b8"), (20, 24, 20, 20))
plain("list-row-selected", 64, 64, slab(1, 1, 62, 58, 16), 4, PALETTE["yellow"], (20, 24, 20, 20))
plain("tooltip", 56, 56, slab(2, 2, 52, 48, 16), 4, PALETTE["ink"], (20, 24, 20, 20))

def card(tones, ring=None, width=6):
    def draw(p):
        face = slab(2, 2, 92, 86, 20)
        if ring:
            block(p, face, PALETTE[ring], 6)
            p.fill(box(2+width, 2+width, 92-2*width, 86-2*width, 20-width*.8), p.shade(*tones[:2]))
        else: block(p, face, tones, 6)
    return draw
WHITE = ("#ffffff", "#ffffff", "#cfd8ee")
# Whoever can't tell red from green still sees a light ring and a dark one.
for name, ring in {"card-white": None, "card-selected": "yellow", "card-right": "green", "card-wrong": "berry"}.items():
    add(name, 96, 96, card(WHITE, ring), (28, 34, 28, 28))

def card_back(p):
    block(p, slab(2, 2, 92, 86, 20), PALETTE["purple"], 6)
    p.fill(box(10, 10, 76, 70, 13), PALETTE["purple"][0], .55)
    p.toy(star(48, 46, 25), "yellow", 3)
add("card-back", 96, 96, card_back)

def frame(colour, width=9):
    def draw(p):
        light, main, edge = PALETTE[colour]
        ring = lambda drop, k=0: box(2+k, 2+drop+k, 92-2*k, 87-2*k, 24-k)+" "+box(2+width-k, 2+width+drop-k, 92-2*width+2*k, 87-2*width+2*k, 24-width*.8+k)
        p.fill(ring(5), edge, 1, "evenodd")
        p.fill(ring(0), mix(light, "#ffffff", .45), 1, "evenodd")
        p.fill(ring(.8, 1.2), p.shade(light, main), 1, "evenodd")
    return draw
for colour in ("white", "yellow", "green", "blue"):
    add(f"frame-{colour}", 96, 96, frame(colour), (32, 38, 32, 32))

def bubble(p):
    """Speech, with its tail at the lower left; mirror the picture for the other side."""
    light, main, edge = WHITE
    for drop, paint in ((5, edge), (0, p.shade(light, main))):
        p.fill(box(2, 2+drop, 116, 84, 28), paint)
        p.fill(path("M", 28, 78+drop, "C", 28, 92+drop, 22, 102+drop, 14, 107+drop, "C", 12, 109+drop, 14, 111+drop, 17, 110.5+drop, "C", 36, 108+drop, 50, 98+drop, 56, 80+drop, "Z"), paint)
add("speech-bubble", 120, 117, bubble, (62, 62, 34, 34))

# ---------- what is filled in, moved and switched
def hollow(x, y, w, h, r, tones=("#c9d3ea", "#e8edf8")):
    """A trough pressed into the surface."""
    def draw(p):
        p.fill(box(x, y, w, h, r), "#ffffff", .85)
        p.fill(box(x, y, w, h-2, r), tones[0])
        p.fill(box(x+1, y+3.5, w-2, h-6, max(1, r-2)), tones[1])
    return draw
def field(ring=None):
    def draw(p):
        p.fill(box(2, 2, 60, 60, 18), PALETTE[ring][1] if ring else "#c9d3ea")
        p.fill(box(5, 5.5 if ring else 6.5, 54, 53.5 if ring else 53, 15), "#ffffff")
    return draw
add("text-field", 64, 64, field(), (22, 22, 22, 22))
add("text-field-active", 64, 64, field("blue"), (22, 22, 22, 22))
add("scroll-bar", 20, 64, hollow(2, 2, 16, 60, 8), (9, 12, 9, 12))
states("scroll-thumb", 20, 48, slab(2, 2, 16, 40, 8), 3, PALETTE["blue"], (9, 16, 9, 13))
add("slider-trough", 64, 24, hollow(2, 2, 60, 20, 10), (14, 11, 14, 11))
add("slider-fill", 64, 24, lambda p: (p.fill(box(2, 2, 60, 18, 9), PALETTE["green"][0]), p.fill(box(3, 5, 58, 15, 7.5), p.shade(*PALETTE["green"][:2]))), (14, 11, 14, 11))
states("slider-thumb", 56, 56, disc(28, 26, 24), 5, PALETTE["yellow"])
add("progress-trough", 80, 40, hollow(2, 2, 76, 36, 18), (22, 19, 22, 19))
def progress_fill(colour):
    def draw(p):
        light, main, edge = PALETTE[colour]
        p.fill(box(5, 5, 70, 29, 14.5), edge)
        p.fill(box(5, 5, 70, 26, 13), p.shade(light, main))
        p.fill(box(15, 9, 50, 6, 3), "#ffffff", .45)
    return draw
for colour in ("green", "yellow", "blue"): add(f"progress-fill-{colour}", 80, 40, progress_fill(colour), (22, 19, 22, 19))

def toggle(on, usable=True):
    def draw(p):
        light, main, edge = PALETTE["green"] if on else ("#b9c2dd", "#cbd3e9", "#9aa5c6")
        if not usable: light, main, edge = OFF
        p.fill(box(2, 6, 92, 46, 23), edge)
        p.fill(box(2, 9, 92, 43, 21.5), p.shade(main, light))
        block(p, disc(69 if on else 27, 28, 24), PALETTE["white"] if usable else OFF, 5)
        if on and usable: p.stroke("M60 28 L67 35 L79 22", 6, DEEP["green"][1])
    return draw
add("toggle-on", 96, 60, toggle(True)); add("toggle-off", 96, 60, toggle(False)); add("toggle-disabled", 96, 60, toggle(False, False))

def check_box(on):
    def draw(p):
        p.fill(box(2, 4, 52, 50, 15), "#c9d3ea"); p.fill(box(5, 9, 46, 42, 12), "#ffffff")
        if on: p.stroke("M17 31 L26 40 L42 19", 9, DEEP["green"][2]); p.stroke("M17 29 L26 38 L42 17", 9, DEEP["green"][1])
    return draw
add("check-box", 56, 56, check_box(False)); add("check-box-on", 56, 56, check_box(True))

def badge(p): block(p, disc(20, 18.5, 16.5), PALETTE["red"], 3.5)
add("badge-red", 40, 40, badge)
def dot(colour):
    return lambda p: block(p, disc(12, 11, 9.5), PALETTE[colour] if colour else OFF, 2.5)
add("page-dot", 24, 24, dot(None)); add("page-dot-on", 24, 24, dot("yellow"))
add("soft-glow", 128, 128, lambda p: p.fill(circle(64, 64, 64), p.glow("#fff3a8", .95, .35)))
add("white-glow", 128, 128, lambda p: p.fill(circle(64, 64, 64), p.glow("#ffffff", .95, .35)))
add("soft-shadow", 96, 32, lambda p: p.fill(circle(48, 16, 48, 16), p.glow("#1f1d3d", .38)))

def stick(p): p.fill(circle(80, 80, 78), "#ffffff", .4); p.fill(circle(80, 80, 66), PALETTE["ink"][1], .18)
add("joystick", 160, 160, stick)
add("joystick-thumb", 80, 80, lambda p: (block(p, disc(40, 37, 36), PALETTE["white"], 6), p.part(circle(40, 37, 20), "blue")))
add("colour-marker", 40, 40, lambda p: (p.stroke(circle(20, 20, 14), 8, PALETTE["ink"][1], .35), p.stroke(circle(20, 20, 14), 5, "#ffffff")))

# ---------- the pointer, 64 units square, and the window's icon
def pointer(p):
    """Its tip lies at 8, 6."""
    d = soft([(8, 6, 2), (52, 26, 5), (34, 34, 3), (26, 52, 5)], 4)
    p.fill(d, "#1f1d3d", .25, None, "translate(2 4)"); p.stroke(d, 9, "#ffffff"); p.toy(d, "blue", 2)
add("cursor-arrow", 64, 64, pointer)
def pointing(p):
    """Its fingertip lies at 23, 5."""
    p.raw('<g transform="scale(.667)">'); icons.ALL["hand"](p); p.raw("</g>")
add("cursor-hand", 64, 64, pointing)
def waiting(p):
    """An hourglass; the game may turn it."""
    d = soft([(14, 10), (50, 10), (50, 16), (37, 32), (50, 48), (50, 54), (14, 54), (14, 48), (27, 32), (14, 16)], 4)
    p.stroke(d, 8, "#ffffff"); p.fill(d, PALETTE["sky"][0]); p.part(soft([(21, 20), (43, 20), (32, 33)], 2), "yellow"); p.part(soft([(18, 50), (46, 50), (32, 37)], 4), "yellow")
    for y in (6, 50): p.toy(box(10, y, 44, 8, 4), "red", 1)
add("cursor-loading", 64, 64, waiting)
def window(p):
    """A Z like the one of the title."""
    p.part(box(0, 0, 128, 128, 30), "blue")
    p.part("M0 98 C40 78 88 78 128 98 A30 30 0 0 1 98 128 L30 128 A30 30 0 0 1 0 98 Z", "green")
    for y, paint, width in ((6, PALETTE["red"][2], 215), (0, PALETTE["red"][1], 215), (-1.5, PALETTE["red"][0], 150)):
        p.stroke(letter("Z"), width, paint, 1, f"translate(39 {num(98+y)}) scale(.11 -.11)")
add("window-icon", 128, 128, window)
