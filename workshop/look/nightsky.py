"""Blender script that renders the night sky above the harbor and its star pictures: the model of a word at 800 x 600, and for stars.tsv the
positions of 6, 8 or 12 stars on its outline, clockwise from the top and measured from its top left.
Run: blender -b -P workshop/look/nightsky.py [-- night-sky whale ...]; add "quick" for small drafts."""
import pathlib, sys
sys.path.insert(0, str(pathlib.Path(__file__).parent))
from calendars import *

GAME = ROOT/"src/Games/Stars"
NIGHT = ("#17205c", "#7a62b8")
FIGURES = {"whale": -38, "fish": 0, "duck": 40, "boat": -20, "house": 0, "rocket": 0, "elephant": -35, "butterfly": 0, "tree": 0, "snail": 72, "umbrella": 0, "rabbit": 0}

def glow(x, y, z, size, colour="#ffcf5e", power=1.15):
    o = box((x, y, z), size, colour, .01)
    shader = o.data.materials[0].node_tree.nodes["Principled BSDF"]
    shader.inputs["Emission"].default_value, shader.inputs["Emission Strength"].default_value = linear(colour), power
    return o

def night():
    landscape("harbour-village")
    for x in (-2.38, .18): glow(x, 2.462, 1.35, (.54, .02, .68))
    for (x, y), turn in (((-6.3, 3.3), 14), ((5.9, 5.3), -14)):
        a = math.radians(turn)
        glow(x+.75*math.cos(a)+1.237*math.sin(a), y+.75*math.sin(a)-1.237*math.cos(a), 1.3, (.6, .02, .64)).rotation_euler = (0, 0, a)
    for x in (1.1, -3.5): glow(x, 1.5, 2.25, (.3, .3, .34), "#ffe9a0", 1.3)
    glow(13, 10.5, 4.55, (.8, .8, .5), "#fff0a8", 1.4)
    thing("moon", 9.3, 6, 11.6, 2.3, -15)
    camera = stage((-.2, -19, 1.3), (-.2, 0, 7.9), 27, NIGHT)
    for o in bpy.data.objects:
        if o.name.startswith("Cloud"): o.hide_render = True
        if o.type == "LIGHT": o.data.energy *= .3; o.data.color = (.62, .7, 1)
    world = bpy.context.scene.world.node_tree.nodes["Background"]; world.inputs[0].default_value, world.inputs[1].default_value = (.42, .5, .95, 1), .42
    sky = np.array(sky_behind(camera))
    rng = np.random.default_rng(3); height, width = sky.shape[:2]
    yy, xx = np.mgrid[0:height, 0:width]
    for _ in range(170):                                   # small stars that can't be tapped
        x, y, r = rng.uniform(0, width), height*(.25+.75*rng.random()), rng.uniform(.5, 1.5)*width/1280
        sky += np.exp(-((xx-x)**2+(yy-y)**2)/(2*r*r))[..., None]*np.array((.9, .9, 1))*rng.uniform(.25, .8)
    return sky

def figure_of(word, turn):
    """Scales the model to fit 600 x 400, with its middle slightly above that of the picture."""
    o = whole(word)
    place = bpy.data.objects.new("Place", None); bpy.context.scene.collection.objects.link(place)
    o.parent = place
    place.rotation_euler = (math.radians(8), 0, math.radians(turn))
    bpy.context.view_layer.update()
    p = np.array([o.matrix_world @ v.co for v in o.data.vertices])
    size = min(6/np.ptp(p[:, 0]), 4/np.ptp(p[:, 2])); middle = (p.max(0)+p.min(0))/2*size
    place.scale, place.location = (size,)*3, (-middle[0], -middle[1], .55-middle[2])
    camera = front(); camera.data.ortho_scale = 8
    s = bpy.context.scene; s.render.resolution_x, s.render.resolution_y = 800, 600
    s.view_settings.exposure = 0

def outline(path):
    """Returns the points that matter most for the outline of a picture."""
    image = bpy.data.images.load(str(path)); width, height = image.size
    full = np.array(image.pixels[:], np.float32).reshape(height, width, 4)[::-1, :, 3] > .5
    step = width//200 or 1
    small = np.pad(full[::step, ::step], 3)
    for _ in range(3): small = small | np.roll(small, 1, 0) | np.roll(small, -1, 0) | np.roll(small, 1, 1) | np.roll(small, -1, 1)
    around = [(0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1), (-1, 0), (-1, 1)]
    def walk(y, x):
        """Traces the outline of the shape, keeping one hand on the wall, until it is back at the start."""
        ring, way = [], 0
        while len(ring) < 4000 and (len(ring) < 2 or (y, x) != ring[0]):
            ring.append((y, x))
            way = next(d for d in ((way+5+k) % 8 for k in range(8)) if small[y+around[d][0], x+around[d][1]])
            y, x = y+around[way][0], x+around[way][1]
        return ring
    middle = int(np.argwhere(small)[:, 1].mean())
    ring = max(walk(*np.argwhere(small)[0]), walk(small[:, middle].argmax(), middle), key=len)
    p = (np.array(ring, float)[:, ::-1]-3)*800/(width/step)
    p = p[::max(1, len(p)//160)]
    def matters(k):
        """Rates a corner: first whether other stars are too close, then how much of the shape depends on it."""
        a, b, c = p[k-1], p[k], p[(k+1) % len(p)]
        return np.sort(np.hypot(*(p-b).T))[1] >= 92, abs(np.cross(b-a, c-a))
    def less(enough):
        nonlocal p
        while len(p) > 5:
            worst = min(range(len(p)), key=matters)
            if enough(worst): return
            p = np.delete(p, worst, 0)
    less(lambda k: matters(k)[0])
    out = []
    for n in (12, 8, 6):
        less(lambda k: len(p) <= n)
        out.append(" ".join("%d,%d" % tuple(q) for q in np.clip(np.roll(p, -int(p[:, 1].argmin()), 0), 50, (750, 520))))
    return out[::-1]

if __name__ == "__main__":
    folder = pathlib.Path(tempfile.gettempdir()) if QUICK else GAME
    chosen = [a for a in ARGS if a != "quick"] or ["night-sky", *FIGURES]
    if "night-sky" in chosen:
        bpy.ops.wm.read_factory_settings(use_empty=True)
        denoise.render(folder/"night-sky.jpg", night())
    table = (folder if QUICK else ROOT/"content/curriculum")/"stars.tsv"
    rows = dict(line.split("\t", 1) for line in table.read_text().splitlines()[1:]) if table.exists() else {}
    for word in [w for w in chosen if w in FIGURES]:
        bpy.ops.wm.read_factory_settings(use_empty=True)
        figure_of(word, FIGURES[word])
        path = (folder if QUICK else folder/"pictures")/f"stars-{word}.png"
        s = bpy.context.scene; s.render.film_transparent, s.render.image_settings.file_format, s.render.image_settings.color_mode = True, "PNG", "RGBA"
        denoise.render(path)
        rows[word] = "\t".join(outline(path))
        subprocess.run(["pngquant", "--force", "--speed", "1", "--ext", ".png", "64", path])
    if rows: table.write_text("word\t6\t8\t12\n"+"".join(f"{w}\t{rows[w]}\n" for w in FIGURES if w in rows))
