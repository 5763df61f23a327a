"""Blender script that renders the inside of Bruno's shop: the shelves behind him, and the counter in front of him with a transparent background; also
the wall of the lighthouse.
Run: blender -b -P workshop/look/shop.py [-- shop shop-counter trophy-room]; add "quick" for small drafts in the folder for temporary files."""
import pathlib, random, subprocess, sys
sys.path.insert(0, str(pathlib.Path(__file__).parent))
from backgrounds import *

WOOD, DARK, WALL = "#e3a765", "#b97a45", "#ffe9c9"

def box(at, size, colour, round=.04):
    bpy.ops.mesh.primitive_cube_add(size=1, location=at)
    o = bpy.context.object
    o.scale = size; bpy.ops.object.transform_apply(location=False, scale=True)
    soft = o.modifiers.new("Round", "BEVEL"); soft.width, soft.segments = min(round, min(size)*.45), 4
    o.data.materials.append(clay("Box", colour))
    for p in o.data.polygons: p.use_smooth = True
    o.data.use_auto_smooth = True
    return o

def thing(word, x, y, z, size, turn=0):
    parts = load(f"words/{word}.glb")
    for o in parts:
        if o.type == "MESH":
            o.data.materials.clear(); o.data.materials.append(clay("Thing"))
            for p in o.data.polygons: p.use_smooth = True
        if o.parent is None:
            o.location, o.scale, o.rotation_mode = (x, y, z), (size,)*3, "XYZ"
            o.rotation_euler = (o.rotation_euler[0], 0, math.radians(turn))

def whole(word):
    """Creates the word's model in full detail, since the simplified one of the game looks dented at this size."""
    sys.path.insert(0, str(ROOT/"workshop/models"))
    import words
    shape, _, smooth = words.WORDS[word]
    m = words.Clay(word); shape(m); m.build(rays=40, floor=True)
    for o in [o for o in bpy.data.objects if o.name.startswith("Floor")]: bpy.data.objects.remove(o)
    for i in range(len(m.object.data.materials)): m.object.data.materials[i] = words.material()
    m.object.modifiers.new("Smooth", "SUBSURF").render_levels = smooth
    return m.object

def model(word, x, y, z, size, turn=0):
    """Like thing, but in full detail. size: length of the largest side."""
    o = whole(word); o.modifiers.clear()                   # smoothing would shrink the drink in a cup
    p = np.array([v.co for v in o.data.vertices]); low, high = p.min(0), p.max(0)
    o.matrix_world = Matrix.Translation((x, y, z)) @ Matrix.Rotation(math.radians(turn), 4, "Z") @ Matrix.Scale(size/(high-low).max(), 4) @ Matrix.Translation((*-(low+high)[:2]/2, -low[2]))

def shelves():
    for k in range(16): box((-4.9+k*.66, 1.2, 2), (.64, .1, 5), mix(WALL, "#ffd9a8", k % 2), .03)
    box((0, -.4, -.3), (12, 4, .1), "#d99a62")
    goods = ["robot", "hat", "ball", "vase", "drum", "boat", "honey", "kite", "lamp", "crown", "train", "teapot", "jam", "book", "top", "clock", "yarn", "bear", "trumpet", "jug", "scarf", "rocket", "milk", "umbrella", "dice", "plane", "boot", "cake"]
    goods = [g for g in goods if (MODELS/f"words/{g}.glb").exists()]
    random.seed(4); random.shuffle(goods)
    for row, z in enumerate((.75, 1.75, 2.75)):
        box((0, .85, z), (9.6, .62, .09), WOOD)
        for x in (-4.6, -1.55, 1.55, 4.6): box((x, .95, z-.5), (.1, .5, .95), DARK)
        for k in range(9): thing(goods[(row*9+k) % len(goods)], -4.1+k*1.02, .78, z+.045, .66, random.uniform(-25, 25))
    for k in range(19): box((-4.95+k*.55, .2, 3.93), (.55, 1.1, .42), ["#f04a45", "#ffffff"][k % 2], .12)

def counter():
    """Top view, so that items can lie on it: purchases on a cloth in the middle."""
    for k in range(4): box((0, -1.86-k*.44, .58), (8, .435, .14), mix("#dc9f5c", "#e2a868", k % 2), .03)
    box((0, -3.44, .42), (8, .1, .34), WOOD, .04)
    for size, up, colour in ((0, 0, "#e8635c"), (.12, .004, "#f3ece0"), (.24, .008, "#e8635c"), (.28, .012, "#f3ece0")):
        box((-.04, -2.52, .652+up), (2.26-size, 1.16-size, .022), colour, .01)

def tower():
    for k in range(16): box((-4.9+k*.66, 1.2, 2), (.64, .1, 5), mix("#f6e3c6", "#f1d7b0", k % 2), .03)
    box((0, -.4, -.3), (12, 4, .1), "#d99a62")
    for radius, y, colour in ((.86, 1.12, "#f04a45"), (.7, 1.05, "#8fd3f7")):               # a round window, with the sea in it
        bpy.ops.mesh.primitive_cylinder_add(vertices=64, radius=radius, depth=.1, location=(3.36, y, 2.15), rotation=(math.pi/2, 0, 0))
        bpy.context.object.data.materials.append(clay("Window", colour))
    bpy.ops.mesh.primitive_cylinder_add(vertices=64, radius=.7, depth=.04, location=(3.36, .98, 2.15), rotation=(math.pi/2, 0, 0))
    sea = bpy.context.object; sea.data.materials.append(clay("Sea", "#2f8fd8"))
    cut = box((3.36, .98, 2.95), (2, .4, 1.6), "#2f8fd8", .001); cut.hide_render = True
    half = sea.modifiers.new("Half", "BOOLEAN"); half.operation, half.object = "DIFFERENCE", cut
    thing("boat", 3.26, .86, 2.0, .46, 20)

def mix(a, b, t): return a if not t else b

if __name__ == "__main__":
    pictures = {"shop": shelves, "shop-counter": counter, "trophy-room": tower}
    for name, build in pictures.items():
        if set(ARGS) & set(pictures) and name not in ARGS: continue
        bpy.ops.wm.read_factory_settings(use_empty=True)
        build()
        camera = stage((0, -7.2, 1.75), (0, 0, 1.62), 34)
        s = bpy.context.scene
        target = (pathlib.Path(tempfile.gettempdir()) if QUICK else OUT)/name
        if name != "shop-counter": denoise.render(f"{target}.jpg", sky_behind(camera)); continue
        s.view_settings.exposure = -.3                                                      # it is in full light
        s.render.film_transparent, s.render.image_settings.file_format, s.render.image_settings.color_mode, s.cycles.samples = True, "PNG", "RGBA", 160
        s.render.filepath = f"{target}.png"; bpy.ops.render.render(write_still=True)
        subprocess.run(["convert", f"{target}.png", "-trim", "+repage", f"{target}.png"])
        subprocess.run(["pngquant", "--force", "--speed", "1", "--ext", ".png", "56", f"{target}.png"])
