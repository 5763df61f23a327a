"""Blender script that renders the inside of the school: the room behind the choice of games, the wall with the cork board, and the baskets of its
balloons.
Run: blender -b -P workshop/look/school.py [-- school-room cork-board basket]; add "quick" for small drafts in the folder for temporary files."""
import pathlib, subprocess, sys
sys.path.insert(0, str(pathlib.Path(__file__).parent))
from shop import *

FLAGS = ["#f04a45", "#ffc52e", "#3fa5ee", "#64c136", "#8f68e6"]

def rod(a, b, radius, colour):
    a, b = Vector(a), Vector(b)
    bpy.ops.mesh.primitive_cylinder_add(vertices=20, radius=radius, depth=(b-a).length, location=(a+b)/2)
    o = bpy.context.object
    o.rotation_euler = (b-a).to_track_quat("Z", "Y").to_euler()
    o.data.materials.append(clay("Rod", colour))
    for p in o.data.polygons: p.use_smooth = len(p.vertices) == 4
    return o

def flags(y, top, wide, sag, swags=3, each=6):
    """Adds bunting: small flags on a string with several swags."""
    n = swags*each
    hang = lambda t: top-sag*math.sin(math.pi*(t*swags % 1))
    for k in range(n):
        rod((wide*(k/n-.5), y, hang(k/n)), (wide*((k+1)/n-.5), y, hang((k+1)/n)), .014, "#ffffff")
        bpy.ops.mesh.primitive_cylinder_add(vertices=3, radius=.22, depth=.035, location=(wide*((k+.5)/n-.5), y-.02, hang((k+.5)/n)-.12), rotation=(-math.pi/2, 0, 0))
        o = bpy.context.object
        soft = o.modifiers.new("Round", "BEVEL"); soft.width, soft.segments = .012, 2
        o.data.materials.append(clay("Flag", FLAGS[k % len(FLAGS)]))

def wall(colour, other):
    for k in range(20): box((-6.27+k*.66, 1.2, 1.5), (.66, .1, 7), mix(colour, other, k % 2), .01)

def room():
    wall("#f8dcb2", "#f5d5a5")
    for k in range(22): box((-5.8+k*.55, 1.1, .22), (.53, .1, .95), "#8fcfda", .05)
    box((0, 1.06, .74), (13, .16, .09), "#ffffff", .04)
    for k in range(9): box((0, 1.1-k*.55, -.35), (13, .53, .2), mix("#e6ad70", "#dfa263", k % 2), .03)
    flags(.95, 4.16, 9.6, .26)
    for word, x, y, size, turn in (("bear", -3.6, .3, .95, 18), ("drum", -2.75, .1, .6, 0), ("train", -1.55, .25, 1, 12), ("ball", -.45, 0, .5, 0), ("xylophone", .55, .1, .8, -8),
                                   ("robot", 1.6, .35, .95, -8), ("top", 2.4, 0, .5, 0), ("rocket", 3.05, .45, 1, -10), ("duck", 3.85, .1, .65, -25)):
        thing(word, x, y, -.25, size, turn)

def cork():
    """The grain of the cork is a texture, so the denoiser, which only smooths the lighting, preserves it."""
    wall("#a9dbe6", "#9fd4e1")
    flags(.9, 4.2, 9.4, .2)
    middle, wide, high = 1.39, 8.1, 4.5
    board = box((0, 1.02, middle), (wide-.2, .1, high-.2), "#e6b878", .01)
    nodes, links = board.data.materials[0].node_tree.nodes, board.data.materials[0].node_tree.links
    place, grain, ramp = nodes.new("ShaderNodeTexCoord"), nodes.new("ShaderNodeTexNoise"), nodes.new("ShaderNodeValToRGB")
    grain.inputs["Scale"].default_value, grain.inputs["Detail"].default_value = 7, 12
    ramp.color_ramp.elements[0].position, ramp.color_ramp.elements[1].position = .35, .68
    for stop, colour in zip(ramp.color_ramp.elements, ("#cf9d62", "#e0b57d")): stop.color = linear(colour)
    links.new(place.outputs["Object"], grain.inputs["Vector"]); links.new(grain.outputs["Fac"], ramp.inputs["Fac"])
    links.new(ramp.outputs["Color"], nodes["Principled BSDF"].inputs["Base Color"])
    for side in (-1, 1):
        box((side*(wide/2-.12), .95, middle), (.26, .32, high), "#c98850", .1)
        box((0, .95, middle+side*(high/2-.12)), (wide, .32, .26), "#c98850", .1)
    for x in (-1, 1):
        for z in (-1, 1):
            bpy.ops.mesh.primitive_uv_sphere_add(radius=.1, location=(x*(wide/2-.12), .8, middle+z*(high/2-.12)))
            bpy.context.object.data.materials.append(clay("Knob", "#c98850"))
            for p in bpy.context.object.data.polygons: p.use_smooth = True
    box((0, .8, middle-high/2+.1), (wide-.7, .5, .1), "#d99a62", .04)
    for k, x in enumerate((-3.2, -2.75, -2.2, 2.3, 2.9)): rod((x, .66, middle-high/2+.2), (x+.36, .68, middle-high/2+.2), .05, FLAGS[k])

def basket(rim):
    """Adds a basket of coiled straw on two strings."""
    def coil(radius, z, thick, colour):
        bpy.ops.mesh.primitive_torus_add(major_radius=radius, minor_radius=thick, major_segments=72, minor_segments=14, location=(0, 0, z))
        o = bpy.context.object; o.scale = (1, .7, 1)
        o.data.materials.append(clay("Coil", colour))
        for p in o.data.polygons: p.use_smooth = True
    for k in range(7): coil(1.02+.05*k, .09+.155*k, .1, mix("#e9b36c", "#d99a55", k % 2))
    coil(1.4, 1.2, .14, rim)
    for side in (-1, 1):
        rod((side*1.3, 0, 1.2), (0, 0, 2.15), .025, "#f7e3c0")
        bpy.ops.mesh.primitive_uv_sphere_add(radius=.11, location=(side*1.3, -.2, 1.24)); bpy.context.object.data.materials.append(clay("Knot", "#f7e3c0"))

def cut(path, width):
    s = bpy.context.scene
    s.render.film_transparent, s.render.image_settings.file_format, s.render.image_settings.color_mode, s.cycles.samples = True, "PNG", "RGBA", 160
    s.render.resolution_x, s.render.resolution_y = width, width*11//14
    s.render.filepath = path; bpy.ops.render.render(write_still=True)
    subprocess.run(["pngquant", "--force", "--speed", "1", "--ext", ".png", "64", path])

if __name__ == "__main__":
    draft = pathlib.Path(tempfile.gettempdir())
    pictures = {"school-room": (room, OUT), "cork-board": (cork, ROOT/"src/Games/Cork"), "basket": (None, ROOT/"src/Games/Baskets")}
    for name, (build, folder) in pictures.items():
        if set(ARGS) & set(pictures) and name not in ARGS: continue
        if QUICK: folder = draft
        if build:
            bpy.ops.wm.read_factory_settings(use_empty=True)
            build()
            denoise.render(f"{folder/name}.jpg", sky_behind(stage((0, -8, 1.6), (0, 0, 1.6), 34)))
            continue
        for state, rim in (("still", "#c27f45"), ("lit", "#ffe022"), ("right", "#64c136"), ("wrong", "#f0716b")):
            bpy.ops.wm.read_factory_settings(use_empty=True)
            basket(rim)
            stage((0, -30, 1.06), (0, 0, 1.06), 340)
            cut(f"{folder}/basket-{state}.png", 420)
