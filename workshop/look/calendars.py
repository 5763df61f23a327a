"""Blender script that renders the two calendars of the games: the one with pockets on the school's wall, and the sticker page on Pip's desk.
One meter is 100 screen units from the middle of the picture, so that objects which the games put on top fit exactly.
Run: blender -b -P workshop/look/calendars.py [-- calendar-wall sticker-page]; add "quick" for small drafts in the folder for temporary files."""
import pathlib, sys
sys.path.insert(0, str(pathlib.Path(__file__).parent))
from school import *

at = lambda x, y: ((x-640)/100, (360-y)/100)                # converts a screen position, measured from the top left

def card(left, top, wide, high, y, color, round=.1, deep=.06, soft=.02):
    """Adds a flat card with round corners at a screen position; its front is at depth y."""
    (x, z), w, h = at(left+wide/2, top+high/2), wide/200, high/200
    curve = bpy.data.curves.new("Card", "CURVE"); curve.dimensions, curve.fill_mode = "2D", "BOTH"
    curve.extrude, curve.bevel_depth, curve.offset, curve.bevel_resolution = deep/2-soft, soft, -soft, 3
    ring = [(sx*(w-round)+round*math.cos(a), sz*(h-round)+round*math.sin(a)) for sx, sz, turn in ((1, 1, 0), (-1, 1, 1), (-1, -1, 2), (1, -1, 3)) for a in (math.pi/2*(turn+k/6) for k in range(7))]
    line = curve.splines.new("POLY"); line.use_cyclic_u = True; line.points.add(len(ring)-1)
    for p, (u, v) in zip(line.points, ring): p.co = (u, v, 0, 1)
    curve.materials.append(clay("Card", colour))
    o = bpy.data.objects.new("Card", curve); bpy.context.scene.collection.objects.link(o)
    o.location, o.rotation_euler = (x, y+deep/2, z), (math.pi/2, 0, 0)
    return o

def disc(x, y, z, radius, colour, deep=.06, turn=(math.pi/2, 0, 0)):
    bpy.ops.mesh.primitive_cylinder_add(vertices=48, radius=radius, depth=deep, location=(x, y, z), rotation=turn)
    o = bpy.context.object
    soft = o.modifiers.new("Round", "BEVEL"); soft.width, soft.segments = .015, 3
    o.data.materials.append(clay("Disc", colour))
    return o

def stitches(left, top, wide, y, colour="#ffffff"):
    for k in range(int(wide/14)): card(left+4+k*14, top, 8, 3, y, colour, .012, .02, .004)

def wall_calendar():
    """Layout in screen units: pockets of 126 x 84, 130 and 88 apart, the first at 24, 166; names of the days in 126 x 52 above them; stickers hang
    next to them."""
    for k in range(22): box((-6.93+k*.66, 1.2, 0), (.66, .1, 8), mix("#f6dcae", "#f3d5a2", k % 2), .01)
    for k in range(26): box((-6.9+k*.55, 1.1, -2.75), (.53, .14, 2.6), "#8fcfda", .05)
    box((0, 1.13, -1.42), (14, .2, .12), "#ffffff", .04)
    for left, top, wide, high in ((10, 26, 938, 684), (972, 130, 156, 576)):
        x, z = at(left+wide/2, top)
        card(left, top, wide, high, .98, "#2f86e0", .2, .1, .04)
        rod((x-wide/200-.1, .9, z), (x+wide/200+.1, .9, z), .085, "#c98850")
        for side in (-1, 1): disc(x+side*(wide/200+.12), .9, z, .13, "#e0a067", .12, (0, math.pi/2, 0))
    x, z = at(1050, 130)
    for side in (-1, 1): rod((x+side*.6, .95, z), (x, 1.05, z+.42), .018, "#ffffff")
    disc(x, 1.02, z+.42, .07, "#f04a45", .16)
    card(240, 46, 600, 52, .9, "#fff6e0", .25)
    for word, x in (("flower", 162), ("sun", 206), ("leaf", 874), ("snowman", 918)): flat(word, x, 74, .5 if word != "sun" else .46, 0)
    for column in range(7):
        x = 24+column*130
        card(x, 108, 126, 52, .9, "#f78f86" if column in (0, 6) else "#ffcb45", .14)
        for row in range(6):
            y = 166+row*88
            card(x, y, 126, 84, .93, "#f9ecd0", .12)
            card(x, y+66, 126, 18, .88, "#79b9f2", .07); stitches(x+6, y+70, 114, .865)
    card(984, 150, 132, 544, .92, "#cfe3f7", .16)
    flat("bear", 1222, 338, .9, 0); box((5.82, .85, .17), (1.1, .5, .09), "#d99a62", .03)                 # the game's green arrow comes below

def sticker_page():
    """Top view. Layout in screen units: cells 122.2 and 91 apart, the middle of the first at 93, 193; names of the days 65 above the first row; the
    sheet with the stickers is 188 wide."""
    for k in range(9): box((0, 1.2, 3.7-k*.93), (14, .2, .91), mix("#d99c62", "#d29359", k % 2), .03)
    card(8, 22, 904, 690, 1.06, "#f04a45", .24, .08, .03)
    for k in range(3): card(20+k*3, 30+k*2, 880, 670, 1.02-k*.03, "#f7ecd2", .16, .03, .01)
    for k in range(11):
        x = -5.0+k*.72
        disc(x, .94, 3.16, .05, "#a9845a", .02); rod((x, .9, 3.15), (x, .82, 3.46), .03, "#b9c3d6")
    for column in range(7):
        left = 93+column*122.2-56
        card(left, 110, 112, 36, .93, "#f78f86" if column in (0, 6) else "#64b9ee", .1, .03, .01)
        for row in range(6): card(left, 193+row*91-41, 112, 82, .945, "#fbd9cb" if column in (0, 6) else "#d7eaf6", .14, .02, .008)
    card(920, 120, 208, 586, 1.02, "#ffffff", .2, .05); card(930, 130, 188, 566, .99, "#ffdf8a", .15, .03, .01)

def flat(word, x, y, size, turn, away=.9):
    """Adds the model of a picture word with its foot at a screen position."""
    parts = load(f"words/{word}.glb")
    place, (px, pz) = bpy.data.objects.new("Place", None), at(x, y)
    bpy.context.scene.collection.objects.link(place)
    for o in parts:
        if o.type == "MESH":
            o.data.materials.clear(); o.data.materials.append(clay("Thing"))
            for p in o.data.polygons: p.use_smooth = True
            o.modifiers.new("Smooth", "SUBSURF").render_levels = 1
        if o.parent is None: o.parent = place
    place.location, place.scale, place.rotation_euler = (px, away, pz), (size,)*3, (0, math.radians(turn), 0)

def desk():
    sticker_page()
    for thing in (("scissors", 1228, 346, .95, 14),): flat(*thing)

PICTURES = {"calendar-wall": (wall_calendar, "Calendar"), "sticker-page": (desk, "Days")}

def front():
    """Adds an orthographic camera that sees 12.8 x 7.2 meters."""
    camera = stage((0, -12, 0), (0, 0, 0), 50)
    camera.data.type, camera.data.ortho_scale = "ORTHO", 12.8
    bpy.context.scene.view_settings.exposure = -.3
    return camera

if __name__ == "__main__":
    for name, (build, game) in PICTURES.items():
        if set(ARGS) & set(PICTURES) and name not in ARGS: continue
        bpy.ops.wm.read_factory_settings(use_empty=True)
        build()
        front()
        denoise.render((pathlib.Path(tempfile.gettempdir()) if QUICK else ROOT/"src/Games"/game)/f"{name}.jpg")
