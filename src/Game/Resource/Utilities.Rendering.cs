/*
 * Scales textures, turns them into sprites, and changes the materials, shaders, shadows and clips
 * of scene objects. Most methods for objects begin with one of the two private lookups at the end:
 * Renderers gathers a list of renderers, FirstRenderer takes a single one. Methods with a material
 * index and no part name therefore touch one renderer, while the shadow, self-lit and shader
 * reassignment methods go through the whole list. The class part keeps no state; changes go
 * straight to the objects passed in or found on the stage.
 */
namespace DEZidaz;

/// <summary>Textures, materials and renderers.</summary>
public static partial class Utilities
{
    /// <summary>Greatest width and height at which this device downloads images, in pixels; -1 for no limit.</summary>
    public static int GetTextureResolution() => ProductConfig.GetPlatformSettings()?.DownloadTextureSize ?? -1;

    /// <summary>
    /// With a size of 512, "a.png" becomes "a.png;width=512;height=512;". A size of 0 is appended
    /// too; only a negative one leaves the address as it is.
    /// </summary>
    public static string GetImageURL(string url) =>
        GetTextureResolution() is >= 0 and var size ? $"{url};width={size};height={size};" : url;

    /// <summary>
    /// Builds a new texture and leaves the source unchanged, so the caller has both to look after.
    /// </summary>
    public static Texture ScaleTexture(Texture source, int targetWidth, int targetHeight)
    {
        var scaled = new Texture(targetWidth, targetHeight, mipmaps: true)
        {
            Name = source.Name,
            Format = source.Format,
        };
        // Each target pixel takes the source at its relative position: a width of 4 samples at 0,
        // .25, .5 and .75, never at 1. Without the casts to float, integer division would make
        // every position 0.
        for (var y = 0; y < targetHeight; y++)
        for (var x = 0; x < targetWidth; x++)
            scaled.SetPixel(x, y, source.Sample(x / (float)targetWidth, y / (float)targetHeight));
        scaled.Apply();
        return scaled;
    }

    /// <summary>
    /// The height keeps the proportions: a source of 200 x 100 at width 50 gives 50 / 200 * 100 =
    /// 25. The cast drops any fraction.
    /// </summary>
    public static Texture ScaleTextureByWidth(Texture source, int targetWidth) =>
        ScaleTexture(source, targetWidth, (int)(targetWidth / (float)source.Width * source.Height));

    /// <summary>
    /// Mirror of ScaleTextureByWidth: a source of 200 x 100 at height 50 gives a width of 50 / 100
    /// * 200 = 100.
    /// </summary>
    public static Texture ScaleTextureByHeight(Texture source, int targetHeight) =>
        ScaleTexture(source, (int)(targetHeight / (float)source.Height * source.Width), targetHeight);

    /// <summary>Returns null for the output of a camera.</summary>
    public static Sprite? ToSprite(this Texture? texture, Vector2 pivot)
    {
        // The sprite covers the whole texture. A missing texture and a camera's output both end in
        // the logged error below, so callers must be ready for null.
        if (texture != null && texture is not CameraTexture)
            return Sprite.Create(texture, new Rect(0, 0, texture.Width, texture.Height), pivot);
        ZVDebug.LogError("Cannot convert Texture to sprite: " + (texture == null ? "" : texture.Name));
        return null;
    }

    /// <summary>Returns the index of the first material whose name contains the text, or -1.</summary>
    public static int FindMaterialIdx(SceneObject obj, string matName) =>
        FirstRenderer(obj) is { } renderer
            ? Array.FindIndex(renderer.Materials, material => material.Name.Contains(matName, StringComparison.Ordinal))
            : -1;

    /// <summary>
    /// The index must be valid for the first renderer's materials; the logged error covers only an
    /// object without a renderer.
    /// </summary>
    public static Shader? GetMaterialShader(SceneObject obj, int idx)
    {
        if (FirstRenderer(obj) is { } renderer)
            return renderer.Materials[idx].Shader;
        Log.Error($"Missing Shader on material {idx}");
        return null;
    }

    /// <summary>
    /// An object without a renderer is passed over silently, whereas an unknown shader name is
    /// logged and the material keeps its present shader.
    /// </summary>
    public static void SetMaterialShader(SceneObject obj, int idx, string shaderName)
    {
        if (FirstRenderer(obj) is not { } renderer)
            return;
        if (Shader.Find(shaderName) is { } shader)
            renderer.Materials[idx].Shader = shader;
        else
            Log.Error("Missing Shader " + shaderName);
    }

    /// <summary>
    /// Needs an object with a renderer and an index within its materials. The result is null if the
    /// material has no main texture.
    /// </summary>
    public static Texture? GetObjectTexture(SceneObject obj, int idx) => FirstRenderer(obj)!.Materials[idx].MainTexture;

    /// <summary>
    /// Does nothing if there is no renderer or the index is past the last material, so callers
    /// needn't check the number of materials first.
    /// </summary>
    public static void SetObjectTexture(SceneObject obj, int idx, Texture? texture)
    {
        if (FirstRenderer(obj) is { } renderer && idx < renderer.Materials.Length)
            renderer.Materials[idx].MainTexture = texture;
    }

    /// <summary>
    /// Sets a texture property by its name instead of the main texture. A null name or a material
    /// without that property is skipped, but the index must be within the materials.
    /// </summary>
    public static void SetObjectTexture(SceneObject obj, int idx, string? propertyName, Texture? texture)
    {
        if (propertyName != null && FirstRenderer(obj) is { } renderer && renderer.Materials[idx].Has(propertyName))
            renderer.Materials[idx].Set(propertyName, texture);
    }

    /// <summary>Replaces a texture. Returns the previous one.</summary>
    public static Texture? SetObjectTexture(SceneObject obj, string partName, int idx, Texture? texture)
    {
        // Picks the renderer by its exact name instead of taking the first one. A null result can
        // mean that the part is missing or that it had no texture before; only the first case is
        // logged.
        if (Renderers(obj).Find(renderer => renderer.Name == partName) is not { } part)
        {
            Log.Error(
                $"{partName} not found in object {obj.Name} for setting texture {(texture == null ? "" : texture.Name)}"
            );
            return null;
        }
        var old = part.Materials[idx].MainTexture;
        part.Materials[idx].MainTexture = texture;
        return old;
    }

    /// <summary>Gives a downloaded object the program's own shaders of the same names.</summary>
    public static void ReAssignShader(SceneObject? obj)
    {
        if (obj == null)
            return;
        // The lookup goes by the name of the shader that each material already has. If nothing is
        // found under that name, the material keeps the shader it came with.
        foreach (var material in Renderers(obj).SelectMany(renderer => renderer.Materials))
            if (Shader.Find(material.Shader.Name) is { } shader)
                material.Shader = shader;
    }

    /// <summary>
    /// Puts one shader on the materials of all renderers found, whatever they had before. Passing
    /// false sets "Diffuse"; it doesn't bring back earlier shaders.
    /// </summary>
    public static void SetObjectSelfLit(SceneObject obj, bool selfLit)
    {
        var shader = Shader.Find(selfLit ? "Self-Illumin/Diffuse" : "Diffuse")!;
        foreach (var material in Renderers(obj).SelectMany(renderer => renderer.Materials))
            material.Shader = shader;
    }

    public static void SetObjectCastShadow(SceneObject obj, bool castShadow) =>
        Renderers(obj).ForEach(renderer => renderer.CastsShadow = castShadow);

    public static void SetObjectReceiveShadow(SceneObject obj, bool receiveShadow) =>
        Renderers(obj).ForEach(renderer => renderer.ReceivesShadow = receiveShadow);

    /// <summary>
    /// Switches only the renderers, so the object itself stays active and its other components keep
    /// working.
    /// </summary>
    public static void HideObject(SceneObject obj, bool hide) =>
        Renderers(obj).ForEach(renderer => renderer.Enabled = !hide);

    /// <summary>
    /// Affects only the first renderer, unlike HideObject, and needs the object to have one.
    /// </summary>
    public static void SetObjectVisibility(SceneObject obj, bool visible) => FirstRenderer(obj)!.Enabled = visible;

    /// <summary>Turns off the shadows of all lights, for devices that are too slow for them.</summary>
    public static void SetRealTimeShadowDisabled() => Stage.FindAll<Light>().ForEach(light => light.HasShadows = false);

    /// <summary>
    /// Reaches the cameras found at the time of the call; one that is created later keeps its own
    /// setting.
    /// </summary>
    public static void SetOcclusionCulling(bool enable) =>
        Stage.FindAll<Camera>().ForEach(camera => camera.OcclusionCulling = enable);

    /// <summary>Returns the index of a quality level, or -1 if the name is unknown.</summary>
    public static int GetQualityByName(string qualityName) => Array.IndexOf(Quality.Names, qualityName);

    /// <summary>
    /// Takes the clips that lie directly in the archive and adds them without comparing names.
    /// ObAddAnimationFromBundle instead reads them from the players of templates and skips names
    /// already present.
    /// </summary>
    public static void AddAnimationClipsFromBundle(SceneObject? obj, Archive? archive)
    {
        if (obj == null || archive == null)
        {
            Log.Error("!!!!!!!!  UtUtilities::AddAnimation ==> No valid params are passed  ");
            return;
        }
        var player = obj.Get<ClipPlayer>();
        if (player == null)
            Log.Info("  UtUtilities::AddAnimation ==> no animation Component attached to : " + obj.Name);
        else
            foreach (var clip in archive.LoadAll().OfType<Clip>())
                player.Add(clip);
    }

    public static void RemoveAllAnimationClips(ClipPlayer? animation)
    {
        if (animation == null)
            return;
        // The loop runs over a copy, because removing clips from the collection being enumerated
        // could break the enumeration.
        foreach (var clip in animation.Clips.ToArray())
            animation.Remove(clip.Name);
    }

    /// <summary>Destroys all components of a type, the materials of any renderers, and optionally the object itself.</summary>
    public static void DestroyObjectOfType(SceneObject obj, Type componentType, bool destroyObjToo)
    {
        ZVDebug.Log($" @@@@@@@@@ Try cleanup of type : {componentType.Name}");
        // Inactive components are included, and IsInstanceOfType also accepts types derived from
        // the requested one.
        var found = obj.GetAllBelow<Component>(inactive: true).FindAll(componentType.IsInstanceOfType);
        if (found.Count == 0)
            return;
        foreach (var component in found)
        {
            // Materials are destroyed only when the requested type is exactly Renderer; a request
            // for a derived type leaves them. They go before their component, since they are
            // reached through it.
            if (component is Renderer renderer && componentType == typeof(Renderer))
                for (var i = 0; i < renderer.Materials.Length; i++)
                {
                    ZVDebug.Log($" Remove material : {i}");
                    StageObject.Destroy(renderer.Materials[i]);
                }
            ZVDebug.Log(" ======== removing : " + component.Name);
            StageObject.Destroy(component);
        }
        ResourceManager.UnloadUnusedAssets(true);
        if (destroyObjToo)
            StageObject.Destroy(obj);
    }

    private static List<Renderer> Renderers(SceneObject obj) => obj.GetAllBelow<Renderer>();

    /// <summary>
    /// Null if there is no renderer. Callers that use the result with "!" rely on the object having
    /// one.
    /// </summary>
    private static Renderer? FirstRenderer(SceneObject obj) => obj.GetBelow<Renderer>();
}
