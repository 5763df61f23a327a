"""Blender script that renders the settings of stories and jigsaws from the pieces of the lands, and the load screens for each type of game.
Run: blender -b -P workshop/look/places.py [-- NAME ...], afterward with "layers" for the animated story pages and "garden" for Munch; add "quick"
for small drafts in the folder for temporary files."""
import pathlib, sys
sys.path.insert(0, str(pathlib.Path(__file__).parent))
import shop
from shop import *

PLACES, KINDS = ROOT/"content/pictures/places", ROOT/"content/pictures/kinds"
GRASS, SAND, SEA, PATH = ("#79bf42", "#6db53b"), ("#ecd09a", "#e5c68c"), ("#3aa3d6", "#2f97cc"), ("#e6c68e", "#dfbb80")
DOORS = {"cottage": (-1.05, -1.34)}                         # position of a house's door

def kit(name, x, y, turn=0, size=1, z=0):
    if name in DOORS:
        (dx, dy), a = DOORS[name], math.radians(turn)
        kit("door", x+size*(dx*math.cos(a)-dy*math.sin(a)), y+size*(dx*math.sin(a)+dy*math.cos(a)), turn, size, z)
    for o in load(f"world/kit-{name}.glb"):
        if o.type == "MESH":
            o.data.materials.clear(); o.data.materials.append(clay("Kit"))
            for p in o.data.polygons: p.use_smooth = True
        if o.parent is None:
            o.location, o.scale, o.rotation_mode = (x, y, z), (size,)*3, "XYZ"
            o.rotation_euler = (o.rotation_euler[0], 0, math.radians(turn))

def patch(x, y, wide, deep, colours, z=0, scale=.35, rough=.6):
    """Adds a round piece of ground in two soft colors."""
    bpy.ops.mesh.primitive_circle_add(vertices=96, radius=1, fill_type="NGON", location=(x, y, z))
    o = bpy.context.object; o.scale = (wide, deep, 1)
    o.visible_diffuse = False                              # no green light on the clouds
    m = clay("Patch", colours[0], rough); nodes, links = m.node_tree.nodes, m.node_tree.links
    place, grain, ramp = nodes.new("ShaderNodeNewGeometry"), nodes.new("ShaderNodeTexNoise"), nodes.new("ShaderNodeValToRGB")
    grain.inputs["Scale"].default_value, grain.inputs["Detail"].default_value = scale, 0
    ramp.color_ramp.elements[0].position, ramp.color_ramp.elements[1].position = .46, .56
    for stop, colour in zip(ramp.color_ramp.elements, colours): stop.color = linear(colour)
    links.new(place.outputs["Position"], grain.inputs["Vector"]); links.new(grain.outputs["Fac"], ramp.inputs["Fac"])
    links.new(ramp.outputs["Color"], nodes["Principled BSDF"].inputs["Base Color"])
    o.data.materials.append(m)

def clouds():
    for x, y, z, size in ((-9, 26, 8.6, 1.5), (6, 30, 10.5, 1.7), (15, 28, 7.4, 1.2)): kit("cloud", x, y, 0, size, z)

def flowers(*spots, size=.9):
    for k, (x, y) in enumerate(spots): kit(("flower-pink", "flower-yellow", "flower-purple")[k % 3], x, y, 20*(k % 3)-20, size)

# ---------- the settings; the middle stays free for what is added later
def grassland():
    patch(0, 30, 90, 45, GRASS)
    for x, y, size in ((-17, 34, 2.2), (0, 42, 2.4), (16, 36, 2), (-34, 40, 2.4), (34, 40, 2.5)): kit("hill", x, y, 0, size)
    clouds()

def meadow():
    grassland()
    kit("cottage", -6.6, 12, 22); kit("windmill", 5.6, 14, -12); kit("windmill-sails", 5.6, 14, -12)
    for name, x, y, size in (("tree-apple", -9.6, 10, 1.1), ("tree-round", 9, 11.5, 1), ("tree-birch", 11.6, 13, 1.1), ("bush-pink", -3.6, 10.5, 1), ("bush", 3.6, 11, .9)): kit(name, x, y, 0, size)
    flowers((-3.6, -2.2), (-4.3, .2), (4.1, -.5), (3.5, -2.6), (5.2, 3), (-5.4, 3.4))

def orchard():
    grassland()
    for x, y, size in ((-8.4, 8, 1.2), (8.4, 8, 1.2), (-11.5, 14, 1.3), (11.5, 14, 1.3)): kit("tree-apple", x, y, 30*x, size)
    flowers((-4.3, .6), (4.6, .5), (-5, 3))

def forest():
    grassland()
    for name, x, y, size in (("tree-pine", -7, 9, 1.4), ("tree-pine", -3.8, 13, 1.3), ("tree-round", 7.2, 9, 1.3), ("tree-pine", 4.4, 13, 1.5), ("tree-birch", -9.8, 12, 1.4), ("tree-pine", 10.5, 12, 1.6), ("tree-round", 0, 16, 1.3)): kit(name, x, y, 0, size)
    for name, x, y in (("fern", -4.6, 2), ("mushroom", -3.9, .4), ("fern", 5, 2.5), ("mushroom", 4.3, .2)): kit(name, x, y)

def pond():
    meadow()
    patch(0, 1.6, 6.6, 5.4, ("#eadba6", "#e3d199"), .012); patch(0, 1.6, 6.1, 5, SEA, .02, .5, .25)
    for x, y in ((-5.4, 4), (-4.9, 4.7), (5.2, 4.3)): kit("reeds", x, y)
    for x, y in ((-4.9, -1.2), (4.7, -1.6)): kit("rock", x, y, 30, .5)

def road():
    meadow()
    patch(0, 0, 40, 2.5, PATH, .012, .6)
    for k in range(-4, 5): kit("fence", k*4.0, 5.2)

def shore():
    patch(0, 60, 180, 100, SEA, -.05, .12, .25); patch(0, -2, 34, 12.6, ("#e6f4f8", "#d9eef5"), -.03); patch(0, -2.3, 34, 12.3, SAND)
    clouds()

def beach():
    shore()
    kit("tree-palm", -6.3, 5.5, 20, 1.15); kit("beach-hut", 7, 6.4, -24, .95); kit("parasol", -3.9, 5, 0, .9); kit("sailboat", 6.4, 24, 30, 1.3, -.1)
    for name, x, y in (("starfish", -3.5, -2.3), ("starfish", 3.9, -1.4), ("rock", 5.2, 1.5), ("sandcastle", 4.3, 4.6)): kit(name, x, y, 20, .7)

def sea():
    patch(0, 60, 180, 100, SEA, 0, .14, .25)
    for k in range(34):
        x, y = (k*5.7 % 23)-11.5, -2.5+(k*3.1 % 19)
        patch(x, y, .55+.05*y, .05+.008*y, ("#bfe8f8", "#bfe8f8"), .01+.001*k)
    patch(11, 29, 8, 3.4, SAND, .05); kit("hill", 12, 31, 0, .9); kit("lighthouse", 9, 28, 0, 1.15); patch(-14, 34, 7, 3, SAND, .05); kit("hill", -15, 36, 0, 1); kit("tree-palm", -11.5, 33, 0, 1.3)
    clouds()

def coral(x, y, colour, size=1):
    """Adds a coral with round branches that fan out."""
    for turn, long in ((-58, .9), (-30, 1.35), (0, 1.6), (28, 1.3), (55, 1)):
        a = math.radians(turn)
        for k in range(12):
            t = k/11*long*size
            bpy.ops.mesh.primitive_uv_sphere_add(segments=20, ring_count=12, radius=size*(.13+.05*(k > 9)), location=(x+t*math.sin(a), y+.1*math.cos(3*a), t*math.cos(a)))
            bpy.context.object.data.materials.append(clay("Coral", colour))
            for p in bpy.context.object.data.polygons: p.use_smooth = True

def weed(x, y, high):
    """Adds a ribbon of seaweed."""
    for k in range(int(high*11)):
        bpy.ops.mesh.primitive_uv_sphere_add(segments=16, ring_count=10, radius=.15, location=(x+.17*math.sin(k*.5+x), y, k*.09))
        o = bpy.context.object; o.scale = (1-.55*k/(high*11), .35, 1)
        o.data.materials.append(clay("Weed", mix("#3fa76a", "#55b95f", round(x) % 2)))
        for p in o.data.polygons: p.use_smooth = True

def reef():
    patch(0, 30, 90, 45, SAND)
    for name, x, y, size in (("rock", -5.5, 6, 1.9), ("rock", 6.8, 8, 2.3), ("rock", -.5, 15, 2.6), ("rock", -13, 20, 4), ("rock", 13, 22, 4.6), ("starfish", -3.4, -1.6, .8), ("stones", 3.8, -1.3, .8)): kit(name, x, y, 20, size)
    for x, y, colour, size in ((-7.3, 5, "#f0637f", 1.3), (4.9, 5, "#f98f2b", 1.1), (8.3, 7, "#8f68e6", 1.5), (2.2, 12, "#f0637f", 1.2), (-3.6, 10, "#ffc52e", 1.1)): coral(x, y, colour, size)
    for x, y, high in ((-4.7, 3.4, 2.3), (-4.1, 3.8, 1.6), (6.3, 4, 2.6), (5.8, 4.4, 1.7), (-1.6, 13, 2.6), (7, 4.4, 1.9)): weed(x, y, high)

def chamber():
    for k in range(36): box((-11.55+k*.66, 5, 5), (.66, .1, 12), mix("#b7d6ee", "#abcde9", k % 2), .01)
    box((0, 4.9, .15), (24, .14, .3), "#ffffff", .04)
    for k in range(17): box((0, 4.7-k*.62, -.1), (24, .6, .2), mix("#e6ad70", "#dfa263", k % 2), .03)
    patch(0, .6, 4.4, 2.5, ("#ee8fa9", "#ee8fa9"), .03); patch(0, .6, 3.8, 2, ("#f0dcc0", "#f0dcc0"), .045)
    for x in (-3.9, 3.9):
        box((x, 4.92, 3), (2, .1, 2.1), "#ffffff", .06); box((x, 4.86, 3), (1.7, .08, 1.8), "#7cc8f5", .02)
        box((x, 4.8, 3), (.09, .08, 1.8), "#ffffff"); box((x, 4.8, 3), (1.7, .08, .09), "#ffffff"); box((x, 4.7, 1.92), (2.3, .4, .12), "#ffffff", .05)
    thing("plant", -3.9, 4.6, 1.98, .7); thing("ball", 4.6, 3.6, 0, .8); thing("robot", -4.9, 3.4, 0, 1.1, 25)

def moon():
    """Moon surface with round craters, and two planets above it."""
    patch(0, 30, 90, 45, ("#a9a3cf", "#9d96c5"))
    for x, y, wide in ((-3.4, .6, 1.1), (4.1, -.6, .9), (2.7, 6, 1.5), (-7.2, 7, 1.9), (8.6, 9, 1.8), (-1.6, 12, 1.6)):
        bpy.ops.mesh.primitive_torus_add(major_radius=wide, minor_radius=.2*wide, major_segments=64, minor_segments=20, location=(x, y, -.06*wide))
        bpy.context.object.data.materials.append(clay("Rim", "#b9b3db"))
        for p in bpy.context.object.data.polygons: p.use_smooth = True
        patch(x, y, wide, wide, ("#8a83b5", "#837caf"), .01)
    for x, y, z, wide, colour in ((-12, 34, 9.5, 2.1, "#f98f2b"), (15, 38, 13, 1.5, "#3fa5ee")):
        bpy.ops.mesh.primitive_uv_sphere_add(segments=64, ring_count=32, radius=wide, location=(x, y, z)); bpy.context.object.data.materials.append(clay("Planet", colour))
        for p in bpy.context.object.data.polygons: p.use_smooth = True
    bpy.ops.mesh.primitive_torus_add(major_radius=3.2, minor_radius=.2, major_segments=96, location=(-12, 34, 9.5), rotation=(1.2, .3, 0)); bpy.context.object.data.materials.append(clay("Ring", "#ffc52e"))

SCENES = {"space": (moon, ("#141b4d", "#5a4a9c")), "meadow": (meadow, DAY), "pond": (pond, DAY), "road": (road, DAY), "beach": (beach, DAY), "sea": (sea, DAY), "room": (chamber, DAY), "reef": (reef, ("#2c8fd0", "#8fdcee"))}

# ---------- boards of games, seen from above; the middle stays free
def lawn():
    patch(0, 0, 40, 40, ("#7fc548", "#74bb40"), 0, .22)
    for name, x, y, size in (("tree-apple", -8.3, 3.4, .8), ("tree-round", 8.4, 3.6, .8), ("bush-pink", -7.7, .3, 1), ("bush", 7.7, .2, 1.1), ("bush", -7.1, -3, 1.1), ("bush-pink", 7.1, -3, 1.1), ("bush", -7.5, -1.5, .8), ("bush-pink", 7.5, -1.5, .8)): kit(name, x, y, 20*x, size)
    flowers((-6.1, 2), (-6.5, 1.4), (6.3, 2.1), (6.2, -1), (-6.2, -1.2), (-5.9, -4), (6, -4), (-3, -4.3), (3, -4.3), (6.7, 1.5), (0, -4.5), size=1.7)

def glade():
    patch(0, 0, 40, 40, ("#62a848", "#569c40"), 0, .3)
    for name, x, y, size in (("tree-pine", -7.9, 3.2, .8), ("tree-pine", 8, 3.3, .85), ("tree-pine", -8.6, .3, .8), ("tree-round", 8.7, .2, .7), ("tree-pine", 8.6, -3, .75), ("tree-pine", -8.5, -3, .75), ("fern", -6.9, -.8, .9), ("fern", 6.9, -1, .9), ("stump", -6.9, 1.5, .7),
                             ("log", 6.9, -3.3, .7), ("mushroom", -6.6, -2.4, 1), ("mushroom", 6.7, 1.4, 1), ("mushroom", -7, -3.7, 1.2), ("fern", -5, -4.3, .8), ("fern", 4.8, -4.4, .8), ("mushroom", 3.4, -4.5, .9), ("tree-pine", -5.3, 6.6, .8), ("tree-pine", 5.4, 6.6, .8), ("tree-pine", -2, 7, .8), ("tree-pine", 2, 7, .8)): kit(name, x, y, 20*x, size)

# On the next three boards, a character walks along a large letter in the middle.
def playground():
    patch(0, 0, 40, 40, SAND, 0, .3)
    patch(30, 3, 22.7, 26, ("#ffffff", "#eef9fd"), .01); patch(30, 3, 22.2, 25.6, ("#7fd3ee", "#63c5e8"), .02, .5, .25); patch(30, 3, 21.2, 25, ("#4fb7e0", "#43add9"), .03, .5, .25)
    for name, x, y, turn, size in (("tree-palm", -7.9, 4.1, 30, 1), ("parasol", -6.3, -.4, 0, 1.15), ("sandcastle", -5.7, 2.9, 10, 1.1), ("beach-ball", -4.9, -3.6, 20, 1.1), ("starfish", 5.2, 3.6, 20, 1.3), ("starfish", -7.3, -4, 50, 1.2),
                                   ("rowing-boat", 7.9, 2.6, 70, .95), ("starfish", 5.3, -4.2, 70, 1)): kit(name, x, y, turn, size, .02)
    for k in range(5): box((-6.5+.28*k, -1.9, .03), (.28, 1.7, .05), mix("#17a398", "#ffffff", k % 2), .02)
    for word, x, y, turn, size in (("crab", 5.9, .6, -10, 1.2), ("shell", 5.4, -2, 20, .7), ("bucket", -4.8, 1.4, 10, .7), ("duck", 8.3, -1.6, -30, .9)): model(word, x, y, 0, size, turn)

def farm():
    patch(0, 0, 40, 40, ("#8dd053", "#82c64a"), 0, .22)
    patch(7.2, -1.4, 2.3, 2, ("#eadba6", "#e3d199"), .012); patch(7.2, -1.4, 2, 1.75, ("#5fc3ea", "#52b8e2"), .02, .5, .25)
    for name, x, y, turn, size in (("tree-apple", -7.9, 3.7, 0, .85), ("tree-round", 7.9, 4, 60, .85), ("hedge", -6.6, -4.1, 0, .8), ("bush-pink", -8.2, .6, 0, 1.1), ("reeds", 8.6, -.2, 0, .9), ("reeds", 5.5, -2.3, 0, .7), ("rock", 6.1, .3, 30, .45), ("bush", 7.6, -4.4, 0, 1)): kit(name, x, y, turn, size)
    flowers((-5.2, 3.4), (-4.9, -2.5), (5.2, 2.9), (4.9, -4.1), (-6.9, 1.9), (6.3, 2.2), (-4.7, .2), (-5, -4.2), size=1.7)
    for word, x, y, turn, size in (("sheep", -6.2, -1.1, 25, 1.5), ("sheep", -7.8, -2.4, -15, 1.05), ("duck", 7.4, -1.2, -30, .9), ("duck", 6.4, -1.9, -50, .55), ("duck", 8.3, -2.2, -10, .55)): model(word, x, y, .02, size, turn)

def snowfield():
    patch(0, 0, 40, 40, ("#cfe3f6", "#bfd8f0"), 0, .25, .6)
    for name, x, y, turn, size in (("tree-snow", -7.9, 3.9, 0, .85), ("tree-snow", -8.8, .9, 40, .75), ("tree-snow", 8.2, 3.9, 20, .9), ("tree-snow", 8.9, -.6, 70, .7), ("snowman", -6.1, 1, 15, 1.15), ("rock", 5.4, 3.7, 0, .6), ("rock", -5, -4, 50, .5)): kit(name, x, y, turn, size)
    for word, x, y, turn, size in (("igloo", 6.9, 1, -20, 2.1), ("penguin", 5.7, -1.5, -15, 1.1), ("penguin", 6.9, -2.4, -35, .8), ("sled", -6.3, -2.6, 30, 1.7)): model(word, x, y, 0, size, turn)

BOARDS = {"munch-meadow": (lawn, "Munch", (960, 540)), "spell-forest": (glade, "Spell", (960, 540)),
          "trace-beach": (playground, "Trace", (1280, 720)), "trace-meadow": (farm, "Trace", (1280, 720)), "trace-snow": (snowfield, "Trace", (1280, 720))}

def board(name):
    BOARDS[name][0]()
    return stage((0, -10, 13), (0, -.2, 0), 35), BOARDS[name][2]

def garden():
    """Renders the plants on Munch's meadow without the ground, as a layer that covers the tiles of the board."""
    bpy.ops.wm.read_factory_settings(use_empty=True)
    lawn()
    for o in bpy.data.objects: o.hide_render = o.name.startswith("Circle")
    stage((0, -10, 13), (0, -.2, 0), 35)
    cut(ROOT/"src/Games/Munch/munch-garden.png", 960, 540)

def cut(file, width, height):
    """Renders the scene with a transparent background."""
    s = bpy.context.scene
    s.render.resolution_x, s.render.resolution_y, s.render.image_settings.file_format, s.render.image_settings.color_mode = width, height, "PNG", "RGBA"
    denoise.render(file)
    subprocess.run(["pngquant", "--force", "--speed", "1", "--ext", ".png", "64", str(file)])

# ---------- layers of the animated story pages
LIVE = ROOT/"src/Games/Story/Live"
EVENING_GLASS, NIGHT_GLASS = ("#a07cd8", "#ffbe92", "#e0a8c4"), ("#2c3878", "#6074c0", "#5566b0")

def glass(place, name, colours, top=0, glow=0):
    """Tints a setting with colored glass, like the painter of the stories. top: fraction that is cut off at the top."""
    source = bpy.data.images.load(str(PLACES/f"place-{place}.jpg"))
    width, height = source.size
    pixels = np.array(source.pixels[:], np.float32).reshape(height, width, 4)[::-1, (width-640)//2:(width+640)//2]
    rgb = np.array([[int(c[i:i+2], 16)/255 for i in (1, 3, 5)] for c in colours])
    t = np.linspace(0, 1, height)
    pixels[..., :3] *= np.stack([np.interp(t, (0, .45, 1), rgb[:, k]) for k in range(3)], -1)[:, None]
    light = glow*np.interp(t, (.15, .44, .633), (0, 1, 0))[:, None, None]*np.array((1, .54, .3))
    pixels[..., :3] = 1-(1-pixels[..., :3])*(1-light)
    pixels = pixels[round(top*height):]
    image = bpy.data.images.new(name, 640, len(pixels)); image.pixels.foreach_set(pixels[::-1].astype(np.float32).ravel())
    image.filepath_raw, image.file_format = str(LIVE/f"{name}.jpg"), "JPEG"
    image.save()

def layers():
    glass("sea", "story-evening", EVENING_GLASS, 0, .5); glass("sea", "story-evening-sea", EVENING_GLASS, .49, .5); glass("sea", "story-night", NIGHT_GLASS)
    bpy.ops.wm.read_factory_settings(use_empty=True)
    meadow()
    for o in bpy.data.objects: o.hide_render = o.name.startswith("Cloud")
    stage((0, -8, 2), (0, 0, 1.65), 30)
    cut(LIVE/"story-meadow.png", 640, 480)

# ---------- load screens for each type of game
def piece(x, y, z, colour, turn=0, size=1):
    """Adds a jigsaw piece: knobs at the top and right, holes on the other sides."""
    ring = []
    for side, out in ((0, -1), (1, 1), (2, 1), (3, -1)):
        a = side*math.pi/2
        for t, d in [(-.5, 0)]+[(.17*math.sin(b), out*(.12-.17*math.cos(b))) for b in np.linspace(-.78, .78-2*math.pi, 24)]:
            ring.append((t*math.cos(a)+(.5+d)*math.sin(a), t*math.sin(a)-(.5+d)*math.cos(a)))
    mesh, shape = bpy.data.meshes.new("Piece"), bmesh.new()
    front = shape.faces.new([shape.verts.new((u, v, .12)) for u, v in ring])
    back = bmesh.ops.extrude_face_region(shape, geom=[front])
    bmesh.ops.translate(shape, verts=[v for v in back["geom"] if isinstance(v, bmesh.types.BMVert)], vec=(0, 0, -.24))
    bmesh.ops.triangulate(shape, faces=shape.faces); bmesh.ops.recalc_face_normals(shape, faces=shape.faces); shape.to_mesh(mesh)
    mesh.materials.append(clay("Piece", colour, .35))
    o = bpy.data.objects.new("Piece", mesh); bpy.context.scene.collection.objects.link(o)
    skin = o.modifiers.new("Skin", "REMESH"); skin.mode, skin.voxel_size, skin.use_smooth_shade = "VOXEL", .02, True
    soft = o.modifiers.new("Soft", "SMOOTH"); soft.factor, soft.iterations = .5, 14
    o.matrix_world = Matrix.Translation((x, y, z)) @ Matrix.Rotation(math.pi/2, 4, "X") @ Matrix.Rotation(math.radians(turn), 4, "Z") @ Matrix.Scale(size, 4)

def announce(place, figures, things, words=(), sky=DAY, more=None): return dict(place=place, figures=figures, things=things, words=words, sky=sky, more=more)

def campfire():
    kit("tent", 4.2, 4, -25, 1.1); kit("campfire", 1.9, .4); kit("flames", 1.9, .4)

def puzzle():
    for x, z, colour in ((0, 0, "#f04a45"), (1, 0, "#ffc52e"), (0, 1, "#3fa5ee")): piece(-.35+x*1.22, 0, .75+z*1.22, colour, 0, 1.2)
    piece(1.15, -.3, 2.15, "#64c136", -14, 1.2)

def bushes():
    kit("bush", -1.1, .2, 0, .85); kit("stump", 1, .3, 0, 1.2); kit("bush-pink", 3.1, .2, 0, .85)

ANNOUNCED = {
    "kind-avatar": announce(chamber, [(GIRL, "Dance", .3, (0, .2, .05), 0, 1.75)], [("hat", -1.9, .3, .05, 1.1, 15), ("dress", -3.1, .6, .05, 1.6, 15), ("crown", 1.8, .2, .05, 1), ("shirt", 3, .6, .05, 1.5, -15)]),
    "kind-draw": announce(beach, [(BOY, "Cheer", .3, (-2.3, 0, 0), 10, 1.7)], [("pencil", 2.5, .2, 0, 2.1, -10), ("brush", 3.5, .6, 0, 1.8, -15)], [("Aa", (.52, .43), .26, BRIGHT)]),
    "kind-find": announce(forest, [(BOY, "Point", .5, (-2.9, 0, 0), 35, 1.6)], [("fox", -1.1, .9, .35, 1.3, 0), ("owl", 1, .3, .62, 1.2, 0), ("rabbit", 3.1, .9, .4, 1.3, -10)], more=bushes),
    "kind-stories": announce(forest, [(GIRL, "Sit", .3, (-2.9, .4, 0), 15, 1.6), (PET, "IdleSit", .3, (3.3, .2, 0), -20, 1.4)], [("book", -.7, 0, 0, 2, 0)], sky=EVENING, more=campfire),
    "kind-order": announce(road, [], [("duck", -2.9, 0, 0, 2.2, 40), ("duck", -.8, 0, 0, 1.65, 40), ("duck", .9, 0, 0, 1.2, 40), ("duck", 2.2, 0, 0, .85, 40), ("duck", 3.2, 0, 0, .6, 40)]),
    "kind-match": announce(beach, [(GIRL, "Cheer", .3, (0, .2, 0), 0, 1.7)], [("ball", -2.9, .6, 0, 1.2, 0), ("crab", -1.6, -.3, 0, 1, 0), ("crab", 1.6, -.3, 0, 1, 0), ("ball", 2.9, .6, 0, 1.2, 0)]),
    "kind-count": announce(orchard, [], [("apple", x, y, 0, 1.1) for x, y in ((-2.9, 0), (-.9, 0), (.02, -.2), (1.85, .1), (2.75, -.2), (3.65, .1))],
        [("1", (.2, .33), .2, ["#f04a45"]), ("2", (.455, .33), .2, ["#3fa5ee"]), ("3", (.785, .33), .2, ["#8f68e6"])]),
    "kind-puzzles": announce(meadow, [(BOY, "Wave", .4, (-2.9, .2, 0), 10, 1.7), (PET, "IdleSit", .3, (3, 0, 0), -15, 1.5)], [], more=puzzle),
}

def backdrop(name):
    build, sky = SCENES[name]
    build()
    return stage((0, -8, 2), (0, 0, 1.65), 22.5, sky), (854, 480)

def kind(name):
    k = ANNOUNCED[name]
    k["place"]()
    camera = stage((0, -8, 2.1), (0, 0, 1.15), 30, k["sky"])
    for thing in k["things"]: shop.thing(*thing)
    if k["more"]: k["more"]()
    for who in k["figures"]: figure(*who)
    for text, middle, height, colours in k["words"]: word(text, camera, middle, height, colours)
    return camera, (800, 450)

def sky(camera, size):
    low, high = (np.array(linear(c)[:3]) for c in camera["sky"][::-1])
    height, width = (k*bpy.context.scene.render.resolution_percentage//100 for k in size[::-1])
    t = np.clip((np.arange(height)/height-.5)*2, 0, 1)[:, None, None]**.8
    return np.broadcast_to(low*(1-t)+high*t, (height, width, 3))

if __name__ == "__main__":
    if "layers" in ARGS: layers(); sys.exit()
    if "garden" in ARGS: garden(); sys.exit()
    for name in [a for a in ARGS if a in SCENES or a in BOARDS or a in ANNOUNCED] or [*SCENES, *BOARDS, *ANNOUNCED]:
        bpy.ops.wm.read_factory_settings(use_empty=True)
        camera, size = backdrop(name) if name in SCENES else board(name) if name in BOARDS else kind(name)
        render = bpy.context.scene.render
        render.resolution_x, render.resolution_y = size
        render.image_settings.quality = 66
        folder = pathlib.Path(tempfile.gettempdir()) if QUICK else PLACES if name in SCENES else ROOT/"src/Games"/BOARDS[name][1] if name in BOARDS else KINDS
        folder.mkdir(exist_ok=True)
        denoise.render(folder/f"{'place-' if name in SCENES else ''}{name}.jpg", sky(camera, size))
