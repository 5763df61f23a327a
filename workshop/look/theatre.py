"""Blender script that renders the puppet theatre on the beach and its curtain. One meter is 100 screen units; the stage opening spans 184, 84 to
1076, 560, and puppets stand on two steps.
Run: blender -b -P workshop/look/theatre.py [-- theatre curtain]; add "quick" for small drafts in the folder for temporary files."""
import pathlib, sys
sys.path.insert(0, str(pathlib.Path(__file__).parent))
from calendars import *

def beach():
    """Adds a picture of the beach from the stories, far in the background."""
    image = bpy.data.images.load(str(ROOT/"content/pictures/places/place-beach.jpg"))
    percent = bpy.context.scene.render.resolution_percentage
    width, height = (k*percent//100 for k in SIZE)
    image.scale(width, height)
    pixels = np.array(image.pixels[:], np.float32).reshape(height, width, 4)[..., :3]
    return np.where(pixels <= .04045, pixels/12.92, ((pixels+.055)/1.055)**2.4)*2**-bpy.context.scene.view_settings.exposure

def rays():
    """Adds rays of sunlight on the backdrop."""
    edge = lambda a: min(4.6/max(abs(math.cos(a)), .01), 2.6/max(math.sin(a), .01))
    for k in range(14):
        a, b = math.pi*k/14, math.pi*(k+1)/14
        mesh = bpy.data.meshes.new("Ray"); mesh.from_pydata([(0, 1.6, .6), *((edge(t)*math.cos(t), 1.6, .6+edge(t)*math.sin(t)) for t in (a, b))], [], [(0, 1, 2)])
        mesh.materials.append(clay("Ray", "#ffe6ad" if k % 2 else "#ffd88a"))
        bpy.context.scene.collection.objects.link(bpy.data.objects.new("Ray", mesh))

def theatre():
    rays()
    card(174, 60, 912, 520, 1.7, "#ffe0a0", .02)
    card(180, 318, 900, 260, 1.1, "#bfe4f3", .02, .3, .01)
    card(180, 310, 900, 20, 1, "#ffffff", .05, .35)
    card(180, 550, 900, 30, .4, "#ffffff", .05, .3)
    for side in (142, 1076):
        for k in range(2): card(side+k*21, 40, 21, 690, .2, ("#f04a45", "#ffffff")[k == (side > 600)], .04, .4)
    card(130, 566, 1000, 170, .1, "#3fa5ee", .06, .5); card(120, 556, 1020, 26, -.1, "#ffcb45", .12, .7, .04)
    for x in (350, 630, 910): card(x-130, 596, 260, 112, .07, "#2f86d0", .2)
    for k in range(17):
        x = 124+k*59.5
        card(x, 10, 59.5, 60, -.1, ("#f04a45", "#ffffff")[k % 2], .03, .3)
        disc(*((lambda p: (p[0], .12, p[1]))(at(x+29.7, 70))), .297, ("#f04a45", "#ffffff")[k % 2], .3)
    card(118, -6, 1024, 30, -.2, "#ffcb45", .12, .5, .04)
    disc(*(lambda p: (p[0], -.5, p[1]))(at(630, 48)), .42, "#ffcb45", .12)
    flat("star", 630, 74, .6, 0, -.9)

def curtain():
    """One half of the curtain, 440 x 480 in the lower left corner of the picture."""
    n = 200
    v = [(-6.4+4.4*k/n, .18*math.sin(k/n*math.pi*2*5.5), z) for z in (-3.6, 1.4) for k in range(n+1)]
    mesh = bpy.data.meshes.new("Curtain"); mesh.from_pydata(v, [], [(k, k+1, n+2+k, n+1+k) for k in range(n)])
    for p in mesh.polygons: p.use_smooth = True
    mesh.materials.append(clay("Curtain", "#e5433f"))
    bpy.context.scene.collection.objects.link(bpy.data.objects.new("Curtain", mesh))
    card(0, 690, 440, 24, -.3, "#ffcb45", .05, .1)

if __name__ == "__main__":
    for name, build in (("theatre", theatre), ("curtain", curtain)):
        if {"theatre", "curtain"} & set(ARGS) and name not in ARGS: continue
        bpy.ops.wm.read_factory_settings(use_empty=True)
        build(); front()
        render = bpy.context.scene.render
        if name == "curtain": render.use_border = render.use_crop_to_border = True; render.border_min_x, render.border_max_x, render.border_min_y, render.border_max_y = 0, 440/1280, 0, 480/720
        denoise.render((pathlib.Path(tempfile.gettempdir()) if QUICK else ROOT/"src/Games/Critters")/f"{name}.jpg", beach() if name == "theatre" else None)
