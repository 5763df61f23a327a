"""Denoiser for Cycles renderings, for Blender builds without one, so that few samples are enough. It only smooths the lighting, on surfaces of
similar direction and depth, so that colors and edges stay sharp."""
import pathlib, tempfile
import bpy, numpy as np

PASSES = {"Image": "Image", "Normal": "Normal", "DiffCol": "DiffCol", "Depth": "Depth"}

def render(path, sky=None, steps=4, light=.35):
    """Renders the scene to a file in the scene's format. sky: background picture (height, width, 3) in linear light."""
    scene = bpy.context.scene
    scene.render.film_transparent = True
    layer = scene.view_layers[0]
    layer.use_pass_normal = layer.use_pass_diffuse_color = layer.use_pass_z = True
    scene.use_nodes = True
    nodes, links = scene.node_tree.nodes, scene.node_tree.links
    nodes.clear()
    source, files = nodes.new("CompositorNodeRLayers"), nodes.new("CompositorNodeOutputFile")
    links.new(source.outputs["Image"], nodes.new("CompositorNodeComposite").inputs[0])
    files.format.file_format, files.format.color_mode, files.format.color_depth = "OPEN_EXR", "RGBA", "32"
    files.file_slots.clear()
    for name in PASSES:
        files.file_slots.new(name)
        links.new(source.outputs[name], files.inputs[name])
    with tempfile.TemporaryDirectory() as folder:
        files.base_path = folder
        bpy.ops.render.render()
        read = {name: _pixels(next(pathlib.Path(folder).glob(name+"*"))) for name in PASSES}
    colour, normal, albedo, depth = read["Image"], read["Normal"][..., :3], read["DiffCol"][..., :3], read["Depth"][..., :1]
    solid = albedo.max(-1, keepdims=True) > .004
    base = np.where(solid, np.maximum(albedo, .004), 1)
    lit = _smooth(colour[..., :3]/base, normal, np.log(np.maximum(depth, .01)), solid, steps, light)
    colour[..., :3] = np.where(solid, lit*base, colour[..., :3])
    height, width = colour.shape[:2]
    if sky is not None: colour[..., :3] += sky*(1-colour[..., 3:]); colour[..., 3] = 1
    image = bpy.data.images.new("Clean", width, height, alpha=True, float_buffer=True)
    image.pixels.foreach_set(colour.astype(np.float32).ravel())
    image.save_render(str(path), scene=scene)
    bpy.data.images.remove(image)

def _pixels(file):
    image = bpy.data.images.load(str(file)); image.colorspace_settings.name = "Non-Color"
    width, height = image.size
    out = np.empty(width*height*4, np.float32); image.pixels.foreach_get(out)
    bpy.data.images.remove(image)
    return out.reshape(height, width, 4)

def _smooth(light, normal, depth, solid, steps, tolerance):
    """Applies 5x5 blurs of increasing width that stop at edges (à-trous filter)."""
    kernel = (1/16, 1/4, 3/8, 1/4, 1/16)
    light = np.minimum(light, 8)
    for step in range(steps):
        far = 2**step; pad = 2*far
        wide = lambda a: np.pad(a, ((pad, pad), (pad, pad), (0, 0)), "edge")
        tone = np.log(light.mean(-1, keepdims=True)+.05)
        L, N, D, S, T = map(wide, (light, normal, depth, solid.astype(np.float32), tone))
        total, weight = np.zeros_like(light), np.zeros_like(depth)
        height, width = light.shape[:2]
        for i, a in enumerate(kernel):
            for j, b in enumerate(kernel):
                at = (slice(i*far, i*far+height), slice(j*far, j*far+width))
                w = a*b*S[at]*np.exp(-((N[at]-normal)**2).sum(-1, keepdims=True)*18-np.abs(D[at]-depth)*40/far-np.abs(T[at]-tone)/(tolerance*.6**step if step else 9))
                total += L[at]*w; weight += w
        light = np.where(weight > 1e-5, total/np.maximum(weight, 1e-5), light)
    return light
