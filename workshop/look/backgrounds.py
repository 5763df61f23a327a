"""Blender script that renders the pictures for the title, load and welcome screens from the game's own landscapes and characters.
Run: blender -b -P workshop/look/backgrounds.py [-- NAME ...]; add "quick" for small drafts in the folder for temporary files."""
import math, pathlib, sys, tempfile
import numpy as np
np.bool = bool                                          # Blender 3.4's glTF importer still uses this old name
import bmesh, bpy
sys.path.insert(0, str(pathlib.Path(__file__).parent))
import denoise
from mathutils import Matrix, Vector

ROOT = pathlib.Path(__file__).resolve().parents[2]
MODELS, OUT = ROOT/"content/models", ROOT/"content/pictures/backgrounds"
ARGS = sys.argv[sys.argv.index("--")+1:] if "--" in sys.argv else []
QUICK = "quick" in ARGS
SIZE = (1280, 720)

def linear(colour):
    s = [int(colour[i:i+2], 16)/255 for i in (1, 3, 5)]
    return (*(c/12.92 if c <= .04045 else ((c+.055)/1.055)**2.4 for c in s), 1)

# ---------- materials
def clay(name, colour=None, rough=.5):
    """Creates a matt clay material with one color, or with the model's vertex colors."""
    m = bpy.data.materials.new(name); m.use_nodes = True
    shader = m.node_tree.nodes["Principled BSDF"]
    shader.inputs["Roughness"].default_value, shader.inputs["Specular"].default_value = rough, .3
    if colour: shader.inputs["Base Color"].default_value = linear(colour)
    else:
        baked = m.node_tree.nodes.new("ShaderNodeVertexColor"); baked.layer_name = "Col"
        m.node_tree.links.new(baked.outputs["Color"], shader.inputs["Base Color"])
    return m

# ---------- contents of a picture
def load(file):
    before = set(bpy.data.objects)
    bpy.ops.import_scene.gltf(filepath=str(MODELS/file))
    return [o for o in bpy.data.objects if o not in before]

UNSEEN = "SignOptions", "SignCredits"                      # hidden, as the game shows buttons of its own there

def landscape(name):
    ground, water = clay("Land"), clay("Sea", rough=.25)
    for o in load(f"world/{name}.glb"):
        if o.type != "MESH": continue
        if o.name in UNSEEN: o.hide_render = True
        o.data.materials.clear(); o.data.materials.append(water if o.name.startswith("Water") else ground)
        for p in o.data.polygons: p.use_smooth = True

def figure(file, clip, moment, at, turn=0, size=1):
    """Adds a character frozen at one moment of a clip. With turn 0 it faces the camera, with 90 the right edge of the picture."""
    parts = load(file)
    rig = next(o for o in parts if o.type == "ARMATURE")
    for o in parts:
        if o.type == "MESH":
            o.data.materials.clear(); o.data.materials.append(clay("Figure"))
            o.modifiers.new("Smooth", "SUBSURF").render_levels = 1
    action = next(a for a in bpy.data.actions if a.name.split("_")[0] == clip)
    for track in rig.animation_data.nla_tracks: track.mute = True
    rig.animation_data.action = action
    # make a static copy, since each character is frozen at a moment of its own
    bpy.context.scene.frame_set(round(action.frame_range[0]+moment*(action.frame_range[1]-action.frame_range[0])))
    now = bpy.context.evaluated_depsgraph_get()
    for o in [o for o in parts if o.type == "MESH"]:
        mesh = bpy.data.meshes.new_from_object(o.evaluated_get(now), preserve_all_data_layers=True, depsgraph=now)
        copy = bpy.data.objects.new("Still", mesh); bpy.context.scene.collection.objects.link(copy)
        eye = bpy.context.scene.camera.location
        sunk = min(0, min(v.co.z for v in mesh.vertices))  # keeps feet above the ground
        copy.location, copy.rotation_euler, copy.scale = (at[0], at[1], at[2]-sunk*size), (0, 0, math.radians(turn)+math.atan2(eye.x-at[0], at[1]-eye.y)), (size,)*3
    for o in parts: bpy.data.objects.remove(o)
    for a in list(bpy.data.actions): bpy.data.actions.remove(a)

BRIGHT = ["#f04a45", "#ffc52e", "#3fa5ee", "#64c136", "#ff8ab5", "#8f68e6", "#f98f2b"]
def puffy(curve, colour):
    """Turns a flat shape into a cushion."""
    curve.extrude, curve.bevel_depth, curve.offset, curve.bevel_resolution, curve.resolution_u = .04, .075, -.035, 7, 16
    curve.materials.append(clay("Puffy", colour, rough=.32))
    o = bpy.data.objects.new("Puffy", curve); bpy.context.scene.collection.objects.link(o)
    mesh = bpy.data.meshes.new_from_object(o.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    bpy.data.objects.remove(o)
    o = bpy.data.objects.new("Puffy", mesh); bpy.context.scene.collection.objects.link(o)
    if len(mesh.polygons):                                 # merges overlapping strokes into one surface
        skin = o.modifiers.new("Skin", "REMESH"); skin.mode, skin.voxel_size, skin.use_smooth_shade = "VOXEL", .012, True
        soft = o.modifiers.new("Soft", "SMOOTH"); soft.factor, soft.iterations = .5, 12
    return o

def smile(letter, x, y, z):
    """Adds eyes and a mouth to a round part of a letter, in the letter's own units."""
    ink, white = clay("Ink", "#322f5c", .25), clay("Glint", "#ffffff", .25)
    def add(data, colour, place=Matrix()):
        data.materials.append(colour)
        o = bpy.data.objects.new("Smile", data); bpy.context.scene.collection.objects.link(o)
        o.matrix_world = letter.matrix_world @ Matrix.Translation((x, y, z)) @ place
    def ball(dx, dy, dz, wide, high, colour):
        mesh, shape = bpy.data.meshes.new("Ball"), bmesh.new()
        bmesh.ops.create_uvsphere(shape, u_segments=20, v_segments=12, radius=1); shape.to_mesh(mesh)
        for p in mesh.polygons: p.use_smooth = True
        add(mesh, colour, Matrix.Translation((dx, dy, dz)) @ Matrix.Diagonal((wide, high, .012, 1)))
    for side in (-1, 1):
        ball(side*.038, .018, 0, .017, .024, ink)
        ball(side*.038+.006, .027, .008, .006, .007, white)
    mouth = bpy.data.curves.new("Mouth", "CURVE"); mouth.dimensions, mouth.bevel_depth, mouth.bevel_resolution = "3D", .007, 5
    line = mouth.splines.new("POLY"); line.points.add(15)
    for p, a in zip(line.points, np.linspace(-1.1, 1.1, 16)): p.co = (.034*math.sin(a), -.014-.028*math.cos(a), 0, 1)
    add(mouth, ink)

def plate(width, height, colour):
    """Adds a cushion with round ends, centered at the origin."""
    curve = bpy.data.curves.new("Plate", "CURVE"); curve.dimensions, curve.fill_mode = "2D", "BOTH"
    line = curve.splines.new("POLY"); line.use_cyclic_u = True
    r = height/2
    ring = [(s*(width/2-r)+r*math.sin(a), r*math.cos(a)) for s, turn in ((1, 0), (-1, math.pi)) for a in (turn+math.pi*k/24 for k in range(25))]
    line.points.add(len(ring)-1)
    for p, (x, y) in zip(line.points, ring): p.co = (x, y, 0, 1)
    return puffy(curve, colour)

def word(text, camera, middle, height, colours, back=None, distance=3.4, gap=.02):
    """Writes puffy letters that face the camera, on a plate if `back` has a color. middle: position in the picture (0 to 1 from the top left);
    height: cap height as a fraction of the picture's height."""
    font = bpy.data.fonts.load(str(ROOT/"content/typeface/ZidazSchool-Bold.ttf"))
    tan = 18/camera.data.lens
    tall = 2*tan*distance*SIZE[1]/SIZE[0]                  # height of the picture at that distance
    size = height*tall/.7
    letters = []
    for i, char in enumerate(text):
        curve = bpy.data.curves.new(char, "FONT"); curve.font, curve.body, curve.size = font, char, 1
        letters.append(puffy(curve, colours[i % len(colours)]))
    bpy.context.view_layer.update()
    spans = [(min(v[0] for v in o.bound_box), max(v[0] for v in o.bound_box)) if c != " " else (0, .3) for o, c in zip(letters, text)]
    x = long = -(sum(b-a for a, b in spans)+gap*(len(text)-1))/2
    put = lambda o, dx, dy, turn=0, away=0: setattr(o, "matrix_world", camera.matrix_world @ Matrix.Translation(
        ((middle[0]-.5)*2*tan*distance+dx*size, (.5-middle[1])*tall+dy*size, -distance-away*size)) @ Matrix.Rotation(math.radians(turn), 4, "Z") @ Matrix.Scale(size, 4))
    for i, (o, (a, b)) in enumerate(zip(letters, spans)):
        put(o, x+(b-a)/2, 0 if back else (-1)**i*.05, 0 if back else -6*(-1)**i)
        o.matrix_world = o.matrix_world @ Matrix.Translation((-(a+b)/2, -.35, 0))
        if text[i] == "i" and not back: smile(o, (a+b)/2, .662, .112)
        o.visible_shadow = bool(back)                      # letters in the sky cast no shadows on the landscape
        x += b-a+gap
    if back: put(plate(-2*long+.9, 1.3, back), 0, 0, 0, .16)

# ---------- light, sky and camera
def stage(eye, at, lens, sky=("#6fc4f4", "#dff4fd")):
    s = bpy.context.scene
    s.render.engine, s.cycles.device, s.cycles.samples = "CYCLES", "CPU", 16 if QUICK else 56
    s.cycles.use_denoising, s.cycles.max_bounces, s.cycles.sample_clamp_indirect = False, 4, 2
    s.cycles.use_adaptive_sampling, s.cycles.adaptive_threshold = True, .012
    s.render.threads_mode, s.render.threads = "FIXED", 4
    s.render.resolution_x, s.render.resolution_y = SIZE
    s.render.resolution_percentage = 50 if QUICK else 100
    s.render.image_settings.file_format, s.render.image_settings.quality = "JPEG", 82
    s.view_settings.view_transform, s.view_settings.exposure = "Standard", .1
    s.world = bpy.data.worlds.new("Sky"); s.world.use_nodes = True
    light = s.world.node_tree.nodes["Background"]
    light.inputs[0].default_value, light.inputs[1].default_value = (.9, .95, 1, 1), .62
    for turn, up, power, angle, colour in ((-35, 46, 2.5, 8, (1, .95, .86)), (140, 30, .8, 20, (1, .9, .95)), (10, 4, .7, 30, (1, .98, .95))):
        lamp = bpy.data.lights.new("Sun", "SUN"); lamp.energy, lamp.angle, lamp.color, lamp.use_shadow = power, math.radians(angle), colour, up > 10
        o = bpy.data.objects.new("Sun", lamp); s.collection.objects.link(o)
        t, u = math.radians(turn)+math.atan2(eye[0]-at[0], at[1]-eye[1]), math.radians(up)   # the light follows the camera, so that letters and faces are always lit
        o.rotation_euler = Vector((math.sin(t)*math.cos(u), -math.cos(t)*math.cos(u), math.sin(u))).to_track_quat("Z", "Y").to_euler()
    camera = bpy.data.objects.new("Camera", bpy.data.cameras.new("Camera")); s.collection.objects.link(camera); s.camera = camera
    camera.data.lens, camera.data.clip_end = lens, 500
    camera.location = eye
    camera.rotation_euler = (Vector(at)-Vector(eye)).to_track_quat("-Z", "Y").to_euler()
    bpy.context.view_layer.update()
    camera["sky"] = sky
    return camera

def sky_behind(camera):
    """Adds a sky with a gradient from blue at the top to light at the horizon."""
    width, height = (k*bpy.context.scene.render.resolution_percentage//100 for k in SIZE)
    low, high = (np.array(linear(c)[:3]) for c in camera["sky"][::-1])
    ahead = camera.matrix_world.to_3x3() @ Vector((0, 0, -1))
    horizon = .5-math.tan(math.asin(ahead.z))*camera.data.lens/36*SIZE[0]/SIZE[1]
    t = np.clip((np.arange(height)/height-horizon)/.75, 0, 1)[:, None, None]**.8
    return np.broadcast_to(low*(1-t)+high*t, (height, width, 3))

BOY, GIRL, PET = "people/child-boy.glb", "people/child-girl.glb", "pets/pet-hopper-child.glb"

# ---------- the pictures: camera (position, target, lens), words (text, middle, height, colors), figures (who, clip, moment, position, turn, size)
DAY, MORNING, EVENING, SUNNY = ("#6fc4f4", "#dff4fd"), ("#8fd3f7", "#fff0d8"), ("#8fa8f2", "#ffe0d2"), ("#58b9f2", "#e6f8ff")
WHITE = ["#ffffff"]
def edition(name, colour, camera, sky, figures):
    return dict(land="harbour-village", camera=camera, sky=sky, words=[("Zidaz", (.5, .145), .175, BRIGHT), (name, (.5, .325), .058, ["#ffffff"], colour)], figures=figures)

PICTURES = {
    "logo": dict(words=[("Zidaz", (.5, .5), .235, BRIGHT)]),                 # only the name, without a background
    "title-zidaz": dict(land="harbour-village", camera=((-.6, -13.4, 3.1), (-.6, 0, 3.2), 29), sky=DAY, words=[("Zidaz", (.5, .175), .235, BRIGHT)],
        figures=[(BOY, "Wave", .4, (-2.75, -3.9, 0), 8, 1.3), (GIRL, "Cheer", .3, (1.35, -3.9, 0), -8, 1.3), (PET, "IdleSit", .3, (-.6, -3.9, 0), 0, 1.3)]),
    "welcome": dict(land="harbour-village", camera=((-6.5, -5.4, 1.5), (3.4, 3.2, 2.5), 26), sky=DAY, words=[("Hello!", (.64, .22), .2, BRIGHT)],
        figures=[(GIRL, "Wave", .4, (-3.9, -1.9, 0), 8, 1), (BOY, "Cheer", .3, (-2.5, -3.0, 0), -8, 1), (PET, "IdleSit", .4, (-3.15, -1.95, 0), 0, 1)]),
    "load-harbour": dict(land="harbour-village", camera=((14, -7, 2.2), (4, 3, 1.5), 28), sky=SUNNY, words=[],
        figures=[(BOY, "Wave", .4, (7.6, .6, .1), 0, 1.2), (PET, "IdleStand", .3, (6.6, .5, .1), 20, 1.2)]),
    "load-village": dict(land="harbour-village", camera=((-12, -6, 2.4), (-3, 4, 1), 28), sky=MORNING, words=[],
        figures=[(GIRL, "Run", .2, (-5.5, .1, 0), 50, 1.2), (PET, "Run", .2, (-4.2, -.1, 0), 50, 1.2), (BOY, "Run", .7, (-7.0, .35, 0), 50, 1.2)]),
    "load-lighthouse": dict(land="harbour-village", camera=((1.5, -3.2, 1.9), (11, 6, .7), 26), sky=EVENING, words=[],
        figures=[(GIRL, "Cheer", .3, (6.6, .6, .1), 0, 1), (PET, "PicturePose", .5, (5.5, .5, .1), 10, 1)]),
    "TitleScreen_Preschool": edition("Preschool", "#f04a45", ((8.5, -7, 1.6), (0, 4, 4.1), 26), DAY, [(GIRL, "Cheer", .3, (2.2, -.4, 0), 0, 1.2), (PET, "IdleSit", .3, (3.5, -.6, 0), 0, 1.2)]),
    "TitleScreen_Kindergarten": edition("Kindergarten", "#7b56d8", ((-12, -7, 2.2), (-3, 4, 4.1), 26), MORNING, [(BOY, "Wave", .4, (-6.3, -.4, 0), 0, 1.2), (PET, "PicturePose", .5, (-5.0, -.6, 0), 0, 1.2)]),
    "TitleScreen_First": edition("First Grade", "#3fa5ee", ((14, -7.5, 2.2), (4, 3, 4), 26), SUNNY, [(GIRL, "Wave", .4, (7.2, .6, .1), 0, 1.2), (BOY, "Cheer", .3, (8.4, .5, .1), 0, 1.2)]),
    "TitleScreen_Second": edition("Second Grade", "#2a9a57", ((-1, -16.5, 6), (-1, 4, 3.3), 28), EVENING,
        [(BOY, "Jump", .5, (-2.4, -3.4, 0), 10, 1.4), (GIRL, "Dance", .3, (1, -3.2, 0), -10, 1.4), (PET, "Run", .3, (-.7, -3.8, 0), 30, 1.4)]),
}

def draw(picture):
    if "land" not in picture:
        camera = stage((0, -10, 0), (0, 0, 0), 29)
        word(*picture["words"][0][:1], camera, *picture["words"][0][1:])
        look = bpy.context.scene.render
        look.image_settings.file_format, look.image_settings.color_mode = "PNG", "RGBA"
        look.use_border = look.use_crop_to_border = True
        look.border_min_x, look.border_max_x, look.border_min_y, look.border_max_y = .25, .75, .3, .7
        return
    landscape(picture["land"])
    camera = stage(*picture["camera"], picture["sky"])
    for text, middle, height, *colours in picture["words"]: word(text, camera, middle, height, *colours)
    for who in picture["figures"]: figure(*who)

if __name__ == "__main__":
    OUT.mkdir(parents=True, exist_ok=True)
    for name in [a for a in ARGS if a in PICTURES] or PICTURES:
        bpy.ops.wm.read_factory_settings(use_empty=True)
        draw(PICTURES[name])
        has_sky = "land" in PICTURES[name]
        denoise.render((pathlib.Path(tempfile.gettempdir()) if QUICK else OUT)/f"{name}.{'jpg' if has_sky else 'png'}", sky_behind(bpy.context.scene.camera) if has_sky else None)
