"""Blender script that renders the backgrounds of games with flat objects: fields and waters to cross, tables seen from above, the painter's hut.
Run: blender -b -P workshop/look/stages.py [-- NAME ...]; add "quick" for small drafts in the folder for temporary files.
content/pictures/stages/README.md lists the positions for the objects of the games."""
import pathlib, random, sys
sys.path.insert(0, str(pathlib.Path(__file__).parent))
from places import *
from school import rod

STAGES = ROOT/"content/pictures/stages"

# ---------- seen from above: 100 pixels are one meter, and the origin is the middle of the picture
LEAN = 62                                                  # camera angle in degrees; 90 would be straight down
def down(v, lean=LEAN): return v/math.sin(math.radians(lean))   # depth that appears this long in the picture

def above(lean=LEAN, light=-.22):
    """Adds an orthographic camera, so that rectangles stay rectangles."""
    a = math.radians(lean)
    camera = stage((0, -40*math.cos(a), 40*math.sin(a)), (0, 0, 0), 34)
    camera.data.type, camera.data.ortho_scale = "ORTHO", 12.8
    bpy.context.scene.view_settings.exposure = light
    return camera

def planks(wide, deep, each, colours, z=0):
    n = round(deep/each)
    for k in range(n): box((0, (k+.5-n/2)*each, z-.1), (wide, each*.985, .2), mix(*colours, k % 2), .025)

def rounded(wide, deep, r, n=8):
    """Returns a rectangle with round corners, counterclockwise."""
    return [(sx*(wide/2-r)+r*math.cos(a), sy*(deep/2-r)+r*math.sin(a)) for k, (sx, sy) in enumerate(((1, 1), (-1, 1), (-1, -1), (1, -1))) for a in np.linspace(k, k+1, n)*math.pi/2]

def solid(name, faces, high, at, colour, soft=.05):
    """Extrudes flat faces of (x, y) points to a solid with soft edges."""
    mesh, shape = bpy.data.meshes.new(name), bmesh.new()
    corners = {p: shape.verts.new((*p, 0)) for p in dict.fromkeys(p for face in faces for p in face)}
    for face in faces: shape.faces.new([corners[p] for p in face])
    top = bmesh.ops.extrude_face_region(shape, geom=shape.faces[:])
    bmesh.ops.translate(shape, verts=[v for v in top["geom"] if isinstance(v, bmesh.types.BMVert)], vec=(0, 0, high))
    bmesh.ops.recalc_face_normals(shape, faces=shape.faces); shape.to_mesh(mesh); mesh.materials.append(clay(name, colour))
    o = bpy.data.objects.new(name, mesh); bpy.context.scene.collection.objects.link(o)
    o.location = at
    if soft:
        bevel = o.modifiers.new("Round", "BEVEL"); bevel.width, bevel.segments, bevel.limit_method = soft, 4, "ANGLE"
    for p in mesh.polygons: p.use_smooth = True
    mesh.use_auto_smooth = True
    return o

def tray(x, y, wide, deep, colour, ground, rim=.24, high=.26, r=.2):
    """Adds a board with a raised rim. wide and deep are the free space inside, as it appears from above."""
    y, deep = down(y), down(deep)
    outer, inner = rounded(wide+2*rim, deep+2*rim, r+rim), rounded(wide, deep, r)
    n = len(outer)
    solid("Ground", [rounded(wide+rim, deep+rim, r)], .05, (x, y, 0), ground, 0)
    solid("Rim", [(outer[k], outer[(k+1) % n], inner[(k+1) % n], inner[k]) for k in range(n)], high, (x, y, 0), colour, .09)

def around(*things):
    """Adds objects near the edges: word, x, y, size, turn."""
    for word, x, y, size, turn in things: model(word, x, down(y), .02, size, turn)

def lay(word, x, y, size, turn=0, z=.06):
    """Adds an object that lies on its back."""
    for o in load(f"words/{word}.glb"):
        if o.type == "MESH":
            o.data.materials.clear(); o.data.materials.append(clay("Thing"))
            for p in o.data.polygons: p.use_smooth = True
        if o.parent is None: o.matrix_world = Matrix.Translation((x, down(y), z)) @ Matrix.Rotation(math.radians(turn), 4, "Z") @ Matrix.Rotation(-math.pi/2, 4, "X") @ Matrix.Scale(size, 4) @ o.matrix_world

def cloth(x, y, wide, deep, colours, each=.6, turn=0):
    """Adds a checked cloth."""
    wide, deep = round(wide/each), round(down(deep)/each)
    for k in range(wide):
        for j in range(deep): box((x+(k+.5-wide/2)*each, down(y)+(j+.5-deep/2)*each, .012), (each, each, .024), colours[(k % 2)+(j % 2)], .004)

def bench():
    """Background of Shapes: the carpenter's bench, with a board for the page and a tray for the pieces."""
    planks(15, 10, .95, ("#dba264", "#d2985a"))
    tray(-2.92, -.76, 6.4, 4.8, "#a8683f", "#fff6e2", .18); tray(2.84, -.27, 4.16, 5.8, "#a8683f", "#c98f55", .18)
    lay("hammer", -3.5, 2.65, 1.4, 76); lay("pencil", -2.2, 2.7, 1.1, -80); lay("nail", -1.2, 2.85, .42, 50); lay("nail", -.95, 2.5, .42, 110); lay("saw", .05, 2.8, 1.3, 95)
    return above()

def table():
    """Background of Jigsaw: the kitchen table at home."""
    planks(15, 10, .95, ("#f2d3a0", "#ecc990"))
    cloth(0, 0, 13.4, 9, ("#fdf7ea", "#cbe9f3", "#9fd8ea"), .7)
    tray(-2.92, -.76, 6.4, 4.8, "#3f93e0", "#e9f6fd", .18); tray(2.84, -.27, 4.16, 5.8, "#f7b62f", "#c98f55", .18)
    around(("plant", -4.4, 2.4, 1.1, 0), ("cookie", -3.1, 2.5, .65, 0), ("cup", -1.9, 2.4, 1, -20), ("milk", -.6, 2.4, 1.05, 15), ("pear", .25, 2.4, .75, 0))
    return above()

def counter():
    """Background of Lunch: a tin with three compartments, and a cloth in front of it for the food."""
    planks(15, 12, 1.1, ("#f4dcb4", "#efd3a6"))
    back = down(2.35)
    for k in range(-8, 9):
        for j in range(5): box((k*.85, back+.1, .43+j*.85), (.83, .1, .83), ("#d9f1f4", "#c3e8ee")[(k+j) % 2], .03)
    tray(0, .85, 9.6, 2.6, "#f0645c", "#fff3dc", .22, .5, .3)
    for x in (-1.62, 1.62): box((x, down(.85), .22), (.13, down(2.6), .42), "#f7857c", .05)
    cloth(0, -2.05, 9.6, 2.5, ("#fffaf0", "#cfeccb", "#9bd793"), .6)
    around(("bread", -5.75, -.7, 1.1, 20), ("apple", -5.75, -2.2, .85, 0), ("jug", 5.75, -.5, 1.1, -15))
    return above()

def straw(x, y, wide, deep, count, free=(0, 0), long=.3, high=.03):
    """Scatters stalks over an oval. free: half width and depth of the empty area in the middle."""
    for k in range(count):
        a, r, t, l = random.uniform(0, 6.3), random.uniform(0, 1.06)**.5, random.uniform(0, 3.14), random.uniform(.6, 1.3)*long
        px, py = x+wide*r*math.cos(a), y+deep*r*math.sin(a)
        if abs(px-x) < free[0] and abs(py-y) < free[1]: continue
        rod((px-l*math.cos(t), py-l*math.sin(t), high), (px+l*math.cos(t), py+l*math.sin(t), high+.02), .024, ("#ffe08a", "#e2b04a", "#f5cf6a")[k % 3])

def coil(x, y, z, r, thick, colour):
    bpy.ops.mesh.primitive_torus_add(major_radius=r, minor_radius=thick, major_segments=64, minor_segments=16, location=(x, y, z))
    bpy.context.object.data.materials.append(clay("Coil", colour))
    for p in bpy.context.object.data.polygons: p.use_smooth = True

def nest():
    """Background of Hatching: a board in the straw, and the egg that waits in its nest."""
    planks(15, 11, 1.3, ("#d99f63", "#d0955a"))
    random.seed(3)
    patch(0, 0, 6.2, down(3.4), ("#f3cf74", "#ecc465"), .01)
    straw(0, 0, 6.2, down(3.4), 420, (3.5, down(2.85)))
    tray(0, .05, 5.9, 4.6, "#c98b4f", "#fff6e2", .3, .3, .3)
    x, y = 5.35, down(-2.4)
    for k in range(4): coil(x, y, .08+.1*k, .5+.05*k, .11, mix("#e9b84e", "#f5cf6a", k % 2))
    straw(x, y, .75, .75, 40, (.5, .5), .2, .34)
    for o in load("pets/hopper-egg.glb"):
        if o.type == "MESH": o.data.materials.clear(); o.data.materials.append(clay("Egg", "#ffd7e4"))
        for p in o.data.polygons if o.type == "MESH" else (): p.use_smooth = True
        if o.parent is None: o.location, o.scale = (x, y, .12), (1.9,)*3
    return above()

# ---------- fields and waters to cross
def field():
    """Background of Bee: three paths between rows of flowers. Behind them is space for the large flowers with the answers."""
    lean = 50
    y = lambda v: down(v, lean)
    patch(0, 0, 40, 40, ("#84c94a", "#78c042"), 0, .3)
    for k, v in enumerate((-.22, -1.1, -1.98)): box((0, y(v), 0), (15, y(.64), .04), mix("#e9c98d", "#e6c486", k % 2), .02)
    random.seed(5)
    for v in (.17, -.71, -1.59, -2.47):
        for k in range(24): kit(("flower-pink", "flower-yellow", "flower-purple")[random.randrange(3)], -6.5+k*.56+random.uniform(-.1, .1), y(v)+random.uniform(-.05, .05), random.uniform(-40, 40), random.uniform(.78, .95))
    for x, v, size in ((-6, 3.1, 1), (-4.2, 3.3, 1.1), (-2.2, 3.4, 1), (2.3, 3.4, 1), (4.3, 3.3, 1.1), (6.1, 3.1, 1)): kit(("bush", "bush-pink")[size > 1], x, y(v), 40*x, size)
    for k in range(7): coil(-5.3, y(-3.3), .1+.17*k, (.5, .58, .6, .57, .49, .36, .18)[k], .12, mix("#f3bd4b", "#e9a93a", k % 2))
    return above(lean)

HILLS = (-14, 19, 15), (-3, 22, 17), (8, 21, 12)          # those behind the harbor: x, y, width

def islands(*hills):
    """Adds a beach around each hill in the sea, which would seem to float when seen from above."""
    for k, (x, y, wide) in enumerate(hills):
        for more, colours, z in ((1.5, ("#f4ffff", "#f4ffff"), .01), (1, SAND, .04)): patch(x, y, wide/2+more, wide/2.6+more, colours, z-.32+.002*k)

def bay():
    """Background of Ships: the bay seen from the lighthouse. The ships' houses are on the beach."""
    landscape("harbour-village"); islands(*HILLS)
    for o in list(bpy.data.objects):
        if o.name.startswith(("Village", "Door", "Sign", "Gate", "Board", "Lamp", "Boat1", "Boat2", "Cloud")): bpy.data.objects.remove(o)
    random.seed(2)
    for k in range(46):
        x, y = random.uniform(-11, 9), random.uniform(-33, -8)
        patch(x, y, random.uniform(.25, .6), .06, ("#c9ecfb", "#c9ecfb"), -.3+.0005*k)
    for x, y, size, name in ((-11.6, 3, 1, "tree-round"), (-9.4, 6.5, 1.2, "tree-pine"), (-7.6, 7.5, 1.1, "tree-pine"), (-5.4, 4, 1.1, "tree-apple"), (-3.4, 8, 1.2, "tree-pine"), (-1.2, 6.8, 1, "tree-round"), (1, 8.4, 1.2, "tree-pine"),
                             (2.6, 4, 1, "tree-apple"), (4.6, 8, 1.1, "tree-pine"), (6.6, 6, 1, "tree-round"), (8, 7.6, 1, "tree-pine"), (-8.4, 2, 1, "bush-pink"), (5.3, 3, 1, "bush")): kit(name, x, y, 30*x, size)
    return stage((-1.4, -46, 14.5), (-1.4, -10.2, 0), 52)

def terraces():
    """Background of Present: a meadow with three terraces, each with space for four pets and their boxes."""
    random.seed(7)
    lean, low = 15, -3.46
    for row in range(3):                                   # from the lowest one
        front, top = 1.63*row, low+1.86*row
        box((0, front+1.4, top-3), (16, 2.8, 6), mix("#8fd455", "#86cc4e", row % 2), .16)
        for k in range(15): box((-6.6+k*.94+.47*(row % 2), front-.1, top-.98), (.97, .5, 1.56), ("#5aa94b", "#64b352", "#54a046")[(k+row) % 3], .2)
        for k in range(9): kit(("grass", "flower-pink", "grass", "flower-yellow")[(k+row) % 4], (-5.9, -4.6, -4.1, 4.2, 4.7, 5.3, 6, -5.2, 5.8)[k], front+.2+.05*k, 40*k, .5, top)
    for x, size, name in ((-5.3, 1, "tree-apple"), (-2.6, .8, "tree-round"), (2.2, .85, "tree-birch"), (5.2, 1, "tree-round"), (0, .9, "bush-pink"), (-4, .9, "bush"), (3.7, .9, "bush")): kit(name, x, 5.2, 30*x, size, -.04)
    for x, size in ((-5, .9), (1, 1.1), (6, .8)): kit("hill", x, 12, 0, size, -2)
    return above(lean, -.1)

# ---------- by night
def festival():
    """Background of Slice: the harbor's festival, with lanterns that rise into the dark sky."""
    landscape("harbour-village")
    for o in list(bpy.data.objects):
        if o.name.startswith("Cloud"): bpy.data.objects.remove(o)
    camera = stage((-1, -19, 2.4), (-1, 0, 6.1), 32, ("#161d52", "#6a5db4"))
    s = bpy.context.scene
    for o in s.objects:
        if o.type == "LIGHT": o.data.energy *= .3; o.data.color = (.5, .6, 1)
    sky = s.world.node_tree.nodes["Background"]; sky.inputs[0].default_value, sky.inputs[1].default_value = (.36, .4, .9, 1), .4
    for x, y, z, power in ((1.1, .9, 2.3, 260), (-3.5, .9, 2.3, 260), (-6.4, -.6, 2.4, 300), (5.2, 1.2, 2.4, 320), (-1.1, -1, 3.2, 360), (-10.5, -1, 2.4, 260), (9, 1, 2.6, 200)):
        lamp = bpy.data.lights.new("Warm", "POINT"); lamp.energy, lamp.color, lamp.shadow_soft_size = power, (1, .66, .3), .5
        o = bpy.data.objects.new("Warm", lamp); s.collection.objects.link(o); o.location = (x, y, z)
    ends = [(-13, .5, 3.6), (-8.6, .2, 3.9), (-3.5, .9, 3.6), (1.1, .9, 3.6), (6.5, .4, 3.9), (11.5, .5, 3.6)]
    for n, (a, b) in enumerate(zip(ends, ends[1:])):
        a, b = np.array(a), np.array(b)
        at = lambda t: a+(b-a)*t-np.array((0, 0, .8*math.sin(math.pi*t)))
        for k in range(10): rod(at(k/10), at((k+1)/10), .018, "#3a3566")
        for k in range(1, 10, 2): glow(at(k/10)-np.array((0, .05, .2)), (.16, .16, .19), BRIGHT[(n*5+k) % 7], 3)
    for o in load("words/moon.glb"):
        if o.type != "MESH": continue
        m = clay("Moon"); shader, baked = m.node_tree.nodes["Principled BSDF"], next(n for n in m.node_tree.nodes if n.type == "VERTEX_COLOR")
        m.node_tree.links.new(baked.outputs["Color"], shader.inputs["Emission"]); shader.inputs["Emission Strength"].default_value = .85
        o.data.materials.clear(); o.data.materials.append(m)
        for p in o.data.polygons: p.use_smooth = True
        o.parent = None; o.matrix_world = Matrix.Translation((-13.6, 24, 15.2)) @ Matrix.Scale(4.4, 4) @ o.matrix_world
    return camera

def glow(at, size, colour, power=2.):
    """Adds a glowing ball."""
    bpy.ops.mesh.primitive_uv_sphere_add(segments=32, ring_count=20, location=at); o = bpy.context.object; o.scale = size
    m = clay("Glow", colour); light = m.node_tree.nodes["Principled BSDF"]
    light.inputs["Emission"].default_value, light.inputs["Emission Strength"].default_value = linear(colour), power
    o.data.materials.append(m)
    for p in o.data.polygons: p.use_smooth = True

def stars(sky):
    random.seed(1)
    height, width = sky.shape[:2]
    sky = sky.copy()
    for _ in range(240):
        x, y, r = random.randrange(width), int(random.uniform(0, .62)*height), random.choice((1, 2, 2, 3))*width//1280 or 1
        sky[y:y+r, x:x+r] = (.75, .8, 1)
    return sky

# ---------- the painter's hut: at depth 0, one meter is 151 pixels
def pixel(x, y, depth=0.): return ((x-640)/1209*(8+depth), depth, 1.6+(360-y)/1209*(8+depth))

def plate_at(left, top, right, bottom, depth, thick, colour, round=.05):
    (x0, _, z1), (x1, _, z0) = pixel(left, top, depth), pixel(right, bottom, depth)
    return box(((x0+x1)/2, depth+thick/2, (z0+z1)/2), (x1-x0, thick, z1-z0), colour, round)

def hut():
    """Background of Colour: an easel in front of a wide window, hooks for the tools, shelves for the paints."""
    patch(0, 48, 90, 45, GRASS, -.7)
    for x, y, size in ((-9, 30, 1.5), (5, 36, 1.8), (16, 30, 1.5)): kit("hill", x, y, 0, size, -.6)
    kit("tree-apple", -4.2, 13, 0, 1.1); kit("tree-round", 4.4, 14, 0, 1.1)
    for k in range(30):                                    # the wall has a window in its middle
        x = -8.7+k*.6
        if abs(x) > 2.9: box((x, 1.2, 2), (.6, .12, 7), mix("#edc48d", "#e7bb81", k % 2), .02)
        else: box((x, 1.2, -.9), (.601, .12, 3), mix("#edc48d", "#e7bb81", k % 2), .02)
    for x in (-3.3, -1.1, 1.1, 3.3): box((x, 1.1, 2.8), (.14, .2, 5), "#ffffff", .04)
    for z in (.62, 3.55): rod((-3.36, 1.1, z), (3.36, 1.1, z), .08, "#ffffff")
    box((0, .95, .5), (7, .6, .12), "#ffffff", .04)
    for k in range(12): box((0, 1.1-k*.62, -.75), (18, .6, .2), mix("#c98f5c", "#c18655", k % 2), .03)
    for s in (-1, 1): rod((s*1.7, .3, 2), (s*2.3, -.1, -.75), .09, "#b97a45")
    rod((0, .3, 3.4), (0, .9, -.7), .08, "#a86b3b")
    plate_at(276, 86, 984, 624, .02, .12, "#b97a45", .06); plate_at(290, 100, 970, 610, -.02, .05, "#ffffff", .01)
    plate_at(560, 66, 700, 98, -.08, .16, "#a86b3b", .05); plate_at(270, 612, 990, 636, -.2, .34, "#a86b3b", .05)
    plate_at(22, 122, 254, 606, .16, .06, "#e0b27a", .03)
    for x in (14, 132, 250): plate_at(x, 118, x+12, 610, .06, .16, "#b97a45", .04)
    for y in (114, 276, 438, 600): plate_at(14, y, 262, y+14, .04, .18, "#b97a45", .04)
    for y in (218, 316, 414, 512, 604): plate_at(1004, y, 1262, y+13, -.1, .5, "#b97a45", .04)
    plate_at(1004, 118, 1262, 606, .36, .06, "#e0b27a", .03)
    return stage((0, -8, 1.6), (0, 0, 1.6), 34)

def gallery():
    """Background of Colour: another wall of the hut, on which the pictures hang."""
    for k in range(30): box((-8.7+k*.6, 1.2, 2), (.601, .12, 7), mix("#edc48d", "#e7bb81", k % 2), .02)
    for k in range(12): box((0, 1.1-k*.62, -.75), (18, .6, .2), mix("#c98f5c", "#c18655", k % 2), .03)
    box((0, 1.08, -.42), (18, .16, .4), "#ffffff", .04)
    rod((-9, .95, 3.25), (9, .95, 3.25), .05, "#b97a45")
    for word, x, size, turn in (("bucket", -4.3, 1, 0), ("plant", 4.4, 1.3, 0), ("chair", 3.2, 1.3, -25)): thing(word, x, .3, -.64, size, turn)
    return stage((0, -8, 1.6), (0, 0, 1.6), 34)

# ---------- Search: the view through the telescope
def look(land, x, y):
    """Adds a land without its clouds, as their shadows would lie on it, and a camera that looks down at it."""
    landscape(land)
    for o in list(bpy.data.objects):
        if o.name.startswith("Cloud"): bpy.data.objects.remove(o)
    return stage((x, -17, 13), (x, y, 0), 27)

def look_harbour():
    islands(*HILLS); return look("harbour-village", -1.2, 1.6)

def look_forest():
    patch(0, 30, 90, 45, ("#7cc94e", "#62b84c"), -.05, .2)     # meadow up to the hills
    return look("forest", 0, 1.8)

def look_beach():
    islands((-17, 22, 16), (-27, 19, 16)); return look("beach", -2.5, 1)

PICTURES = {"shapes-bench": bench, "jigsaw-table": table, "lunch-counter": counter, "hatch-nest": nest, "bee-field": field, "ships-bay": bay, "present-meadow": terraces,
    "slice-festival": festival, "colour-hut": hut, "colour-gallery": gallery, "search-harbour": look_harbour, "search-forest": look_forest, "search-beach": look_beach}

# ---------- moving objects of the games, with a transparent background
def turned(points, at, colour, lean=0, sides=48):
    """Turns a profile of (radius, height) points around a vertical axis (lathe)."""
    mesh, shape = bpy.data.meshes.new("Turned"), bmesh.new()
    rings = [[shape.verts.new((max(r, .001)*math.cos(a), max(r, .001)*math.sin(a), z)) for a in np.arange(sides)*2*math.pi/sides] for r, z in points]
    for a, b in zip(rings, rings[1:]):
        for k in range(sides): shape.faces.new((a[k], a[(k+1) % sides], b[(k+1) % sides], b[k]))
    bmesh.ops.recalc_face_normals(shape, faces=shape.faces); shape.to_mesh(mesh); mesh.materials.append(clay("Turned", colour) if isinstance(colour, str) else colour)
    o = bpy.data.objects.new("Turned", mesh); bpy.context.scene.collection.objects.link(o)
    o.location, o.rotation_euler = at, (0, math.radians(lean), 0)
    for p in mesh.polygons: p.use_smooth = True
    mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.radians(50)
    return o

def paint():
    """Adds a material for parts that take on the selected color."""
    return clay("Paint", "#dcdcdc", .3)

def pot():
    turned([(0, -.42), (.34, -.42), (.41, -.36), (.42, .16), (.46, .18), (.46, .27), (.43, .29), (.38, .27), (.37, .12)], (0, 0, 0), paint()); turned([(0, .17), (.385, .17)], (0, 0, 0), paint())

def brush():
    turned([(0, -.62), (.035, -.6), (.06, -.3), (.05, .02)], (0, 0, 0), "#f04a45", 35); turned([(.07, .02), (.09, .2)], (0, 0, 0), "#c9d2e3", 35)
    turned([(.09, .19), (.13, .34), (.1, .5), (0, .66)], (0, 0, 0), paint(), 35)

def crayon():
    turned([(0, -.6), (.13, -.6), (.14, -.57), (.14, .3), (.13, .32)], (0, 0, 0), paint(), 35); turned([(.13, .31), (.06, .5), (.05, .56), (0, .58)], (0, 0, 0), paint(), 35)
    for z in (-.46, .18): turned([(.143, z), (.146, z+.01), (.146, z+.07), (.143, z+.08)], (0, 0, 0), "#3a2e4d", 35)

def pail():
    turned([(0, -.45), (.3, -.45), (.42, .2), (.46, .22), (.46, .28), (.4, .28), (.38, .16)], (.05, 0, -.05), "#c9d2e3", -24); turned([(0, .2), (.4, .2)], (.05, 0, -.05), paint(), -24)
    turned([(0, .62), (.07, .5), (.1, .38), (.06, .3), (0, .28)], (-.53, -.2, -.55), paint())

def glass_ring():
    """Eyepiece of the telescope."""
    for r, thick, colour in ((2.72, .2, "#b97a2f"), (2.5, .14, "#ffc94a"), (2.94, .12, "#ffc94a")):
        bpy.ops.mesh.primitive_torus_add(major_radius=r, minor_radius=thick, major_segments=160, minor_segments=24, rotation=(math.pi/2, 0, 0))
        bpy.context.object.data.materials.append(clay("Brass", colour, .25))
        for p in bpy.context.object.data.polygons: p.use_smooth = True
    for k in range(12): glow((2.72*math.cos(k*math.pi/6), -.2, 2.72*math.sin(k*math.pi/6)), (.07, .05, .07), "#ffe9a8", .3)

def picture_frame():
    outer, inner = rounded(3.7, 2.9, .16), rounded(3.2, 2.4, .06)
    n = len(outer)
    o = solid("Frame", [(outer[k], outer[(k+1) % n], inner[(k+1) % n], inner[k]) for k in range(n)], .2, (0, 0, 0), "#d8924f", .07); o.rotation_euler = (math.pi/2, 0, 0); o.location.z = -.45
    for side in (-1, 1): rod((0, -.05, 1.8), (side*1.3, -.05, .98), .025, "#a8683f")
    glow((0, -.08, 1.8), (.08, .08, .08), "#ffc94a", .1)

def lantern(colour, paper):
    """Glowing paper lantern with space for an answer on its front."""
    m = clay("Paper", paper, .8); light = m.node_tree.nodes["Principled BSDF"]; light.inputs["Emission"].default_value, light.inputs["Emission Strength"].default_value = linear(paper), .42
    turned([(.5*1.9*math.cos(a)**.55*(1+.012*math.cos(a*40)), .88*math.sin(a)) for a in np.linspace(-1.25, 1.25, 120)], (0, 0, 0), m)
    solid("Card", [[(.6*math.cos(a), .6*math.sin(a)) for a in np.arange(64)*math.pi/32]], .06, (0, -.94, 0), "#fffaf0", .02).rotation_euler = (math.pi/2, 0, 0)
    for z in (-.86, .86): turned([(.5, z-.09), (.56, z-.08), (.56, z+.08), (.5, z+.09), (0, z+.09)], (0, 0, 0), colour)
    for z, r in ((-.66, .765), (.66, .765)): turned([(r, z-.035), (r+.03, z), (r, z+.035)], (0, 0, 0), colour)
    rod((0, 0, .9), (0, 0, 1.16), .03, "#fff0cf")
    for x in (-.2, 0, .2): rod((x, 0, -.95), (x*1.2, 0, -1.2), .035, colour)

def cracker():
    """Unlit firework that the child should not touch."""
    turned([(.86*math.cos(a), .86*math.sin(a)) for a in np.linspace(-1.57, 1.57, 40)], (0, 0, -.12), "#7a55cf")
    turned([(.3, .6), (.34, .62), (.3, .8), (0, .82)], (0, 0, -.02), "#ffc52e")
    for a, b in (((0, 0, .78), (.08, 0, .95)), ((.08, 0, .95), (.2, 0, 1.04))): rod(a, b, .035, "#f7e3c0")
    glow((.24, 0, 1.07), (.1, .1, .1), "#ff9a3c", 1.5)
    for s in (-1, 1):
        for k in range(9):
            a = math.pi*(1.12+.76*k/8)
            glow((s*.3+.15*math.cos(a), -.84, .1+.15*math.sin(a)), (.032, .03, .032), "#2c1d57", 0)
        glow((s*.47, -.74, -.16), (.1, .05, .07), "#ff8fb0", .1)
    glow((0, -.86, -.13), (.06, .03, .05), "#2c1d57", 0)
    for x, z in ((-.62, .3), (.6, .34), (0, -.68), (-.3, .62)): glow((x, -math.sqrt(max(.74-x*x-(z+.12)**2, 0))-.0, z), (.05, .05, .05), "#ffd34d", .6)

def halves(file):
    """Writes two more pictures with the halves of a sliced lantern, each as large as the whole one."""
    image = bpy.data.images.load(f"{file}.png"); width, height = image.size
    pixels = np.array(image.pixels[:], np.float32).reshape(height, width, 4)
    y, x = np.mgrid[:height, :width]
    left = np.clip(width/2+7*np.sin(y*.16)+(y-height/2)*.1-x+.5, 0, 1)
    for side, part in (("left", left), ("right", 1-left)):
        half = pixels.copy(); half[..., 3] *= part
        out = bpy.data.images.new(side, width, height, alpha=True); out.pixels.foreach_set(half.ravel())
        out.filepath_raw, out.file_format = f"{file}-{side}.png", "PNG"; out.save()
        yield f"{file}-{side}.png"

def cut(name, build, width, height, wide, up=0, tint=False):
    """wide: width of the picture in meters; tint: also writes a mask (-paint) of the parts that take on a color."""
    bpy.ops.wm.read_factory_settings(use_empty=True)
    build()
    a = math.radians(up)
    camera = stage((0, -30*math.cos(a), 30*math.sin(a)), (0, 0, 0), 34); camera.data.type, camera.data.ortho_scale = "ORTHO", wide*max(1, height/width)
    s = bpy.context.scene
    s.render.resolution_x, s.render.resolution_y, s.render.threads = width, height, 2
    s.render.image_settings.file_format, s.render.image_settings.color_mode, s.view_settings.exposure = "PNG", "RGBA", -.1
    target = (pathlib.Path(tempfile.gettempdir()) if QUICK else STAGES)/name
    denoise.render(f"{target}.png")
    files = [f"{target}.png"]
    if tint:
        for m in bpy.data.materials:
            if m.node_tree and not m.name.startswith("Paint"):
                nodes = m.node_tree.nodes; m.node_tree.links.new(nodes.new("ShaderNodeHoldout").outputs[0], next(n for n in nodes if n.type == "OUTPUT_MATERIAL").inputs["Surface"])
        denoise.render(f"{target}-paint.png"); files.append(f"{target}-paint.png")
    if "lantern" in name: files += halves(target)
    subprocess.run(["pngquant", "--force", "--speed", "1", "--ext", ".png", "96", *files])

CUT = {"colour-pot": (pot, 120, 120, 1.1, 32), "colour-brush": (brush, 120, 120, 1.2, 0, True), "colour-crayon": (crayon, 120, 120, 1.2, 0, True), "colour-bucket": (pail, 120, 120, 1.3, 20, True),
    "colour-frame": (picture_frame, 380, 390, 3.8), "search-telescope": (glass_ring, 640, 640, 6.4),
    **{f"slice-lantern-{name}": (lambda colours=colours: lantern(*colours), 220, 264, 2.1) for name, colours in (("red", ("#d93a36", "#ff8f73")), ("yellow", ("#e08a1e", "#ffcf5e")), ("green", ("#3c9a35", "#a5df74")))}, "slice-cracker": (cracker, 200, 240, 2.0)}

if __name__ == "__main__":
    STAGES.mkdir(parents=True, exist_ok=True)
    chosen = [a for a in ARGS if a in PICTURES or a in CUT] or [*PICTURES, *CUT]
    for name in chosen:
        if name in CUT: cut(name, *CUT[name]); continue
        build = PICTURES[name]
        bpy.ops.wm.read_factory_settings(use_empty=True)
        camera = build()
        bpy.context.scene.render.threads = 2
        sky = sky_behind(camera)
        denoise.render((pathlib.Path(tempfile.gettempdir()) if QUICK else STAGES)/f"{name}.jpg", stars(sky) if build == festival else sky)
