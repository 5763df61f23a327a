/*
 * Puts the model of a part onto a bone of a figure, replaces or removes it, and colours it. A worn
 * part is a container named after the part below its bone, with the model inside; that path is how
 * a later call finds what an earlier one put on. Attach with a geometry name sorts out the special
 * values of a record and loads a template, which the other Attach swaps in or, if null, uses as
 * the order to remove. New objects then go through Place and Colour, which rely on FindRenderer
 * and FindSlot to reach the right material. The archive of a geometry must be loaded beforehand.
 */
namespace DEZidaz;

/// <summary>The objects of parts on a figure: puts them onto its bones, takes them off, and finds what draws them.</summary>
internal static class FigureParts
{
    private const string HairBone = "HairScale_J";
    private static readonly Vector3 BroadShoulders = new(0, .025f, -.015f);

    /// <summary>
    /// An empty bone means directly below the figure: bone "A/B" and name "Hat" search for
    /// "A/B/Hat", an empty bone for "Hat".
    /// </summary>
    public static Transform? Find(SceneObject figure, string bone, string name) =>
        figure.FindChild(bone.Length == 0 ? name : $"{bone}/{name}").OrNull()?.Transform;

    /// <param name="geometry">As in a record. "NULL" takes the part off; what isn't loaded leaves the figure as it is.</param>
    public static void Attach(SceneObject figure, string? geometry, PartFit fit)
    {
        if (geometry is null or AvatarData.INVALID_DATA or AvatarDataPart.PLACEHOLDER)
            return;
        if (AvatarDataPart.IsBare(geometry))
            Attach(figure, null as Template, fit);
        else if (AvatarDataPart.IsResourceValid(geometry) && Load(geometry) is { } template)
            Attach(figure, template, fit);
        else
            ZVDebug.LogError("Geometry file not found in the bundle = " + geometry);
    }

    public static void Attach(SceneObject figure, Template? template, PartFit fit)
    {
        // Looked up before the new container exists, because both have the same name below the
        // same bone and a later search could return either.
        var old = Find(figure, fit.Bone, fit.Name);
        var parent = fit.Bone.Length == 0 ? figure : figure.FindChild(fit.Bone);
        if (parent == null)
        {
            ZVDebug.Log("GET PARENT BONE FAILED!!");
            return;
        }
        if (template != null)
        {
            var geometry = new AvatarData.Geometry(template);
            // The player's rank colour is read back from the old material, so it must be fetched
            // before the old part is dropped. Null leaves the colour of the new material alone.
            var rankColor = old == null ? null : RankColorOf(FindRenderer(old));
            if (fit.SwapsMesh && old != null)
            {
                // Only the mesh changes here; the object, its place and its materials stay.
                // Inactive renderers count too, so a hidden part is also updated.
                if (old.Owner.GetBelow<SkinnedRenderer>(inactive: true) is { } worn)
                {
                    if (geometry.pMesh != null)
                        worn.Mesh = geometry.pMesh;
                    Colour(worn, fit.Skin, rankColor);
                }
                // Leaving here skips the Drop below, which would remove the object that was just
                // given its new mesh.
                return;
            }
            if (geometry.Instantiate(figure, fit.ClonedPart) is { } made)
                Place(made, new SceneObject(fit.Name, parent), figure, fit, rankColor);
            else
                ZVDebug.LogError("NEW PART CREATE FAILED!!!");
        }
        if (old != null)
            Drop(old.Owner);
    }

    public static void Drop(SceneObject part)
    {
        // Detaching takes the part out of the figure's paths at once, so Find no longer meets it,
        // whenever the destruction takes effect.
        part.SetParent(null);
        StageObject.Destroy(part);
    }

    /// <summary>Its own skinned renderer, its plain one, or the first of those below it.</summary>
    public static Renderer? FindRenderer(Transform? transform)
    {
        if (transform != null)
            return OwnRenderer(transform.Owner) ?? FindRendererBelow(transform);
        ZVDebug.LogError("Input object is null");
        return null;
    }

    /// <summary>
    /// Searches level by level at each node: direct children come before deeper ones. If child A
    /// has a renderer only on its own child, and its sibling B has one itself, B's is returned. The
    /// given object itself isn't examined.
    /// </summary>
    public static Renderer? FindRendererBelow(Transform transform)
    {
        foreach (var child in transform.Owner.Children)
            if (OwnRenderer(child) is { } renderer)
                return renderer;
        foreach (var child in transform.Owner.Children)
            if (FindRendererBelow(child.Transform) is { } renderer)
                return renderer;
        return null;
    }

    /// <summary>The material slot of a kind, and the property that takes its picture; -1 without one.</summary>
    public static int FindSlot(Renderer? renderer, AvatarMatType kind, out string property)
    {
        var shader = AvatarData.pShaderSettings;
        property = shader.SHADER_PROP_PART;
        var materials = renderer == null ? [] : renderer.SharedMaterials;
        // A single material serves the whole part, so its name doesn't matter and slot 0 is
        // returned with the property of the kind. Rank and main have no slot of their own there
        // and give -1.
        if (materials.Length == 1)
        {
            property = kind switch
            {
                AvatarMatType.EYES => shader.SHADER_PROP_EYES,
                AvatarMatType.MOUTH => shader.SHADER_PROP_MOUTH,
                AvatarMatType.SKIN => shader.SHADER_PROP_NON_GLOBAL_SKIN,
                _ => property,
            };
            return kind is AvatarMatType.RANK or AvatarMatType.MAIN ? -1 : 0;
        }
        if (kind == AvatarMatType.MOUTH)
            Log.Error("mouth????");
        var marker = kind switch
        {
            AvatarMatType.MAIN => "maintex",
            AvatarMatType.RANK => "ranktex",
            _ => "skintex",
        };
        // With several materials the name decides, and case counts: "a_maintex" and "a_skintex"
        // give 1 for SKIN and -1 for RANK. A null renderer has an empty list and gives -1 too.
        return Array.FindIndex(materials, material => material.Name.Contains(marker, StringComparison.Ordinal));
    }

    public static void PaintRank(Renderer renderer, Color color)
    {
        if (FindSlot(renderer, AvatarMatType.RANK, out _) is >= 0 and var slot)
            renderer.Materials[slot].Set(AvatarData.pShaderSettings.SHADER_PROP_RANK_COLOR, color);
    }

    private static void Place(
        SceneObject made,
        SceneObject container,
        SceneObject figure,
        PartFit fit,
        Color? rankColor
    )
    {
        // The model takes on the container's position, rotation and scale; whatever offset the
        // template's root had is cleared.
        made.SetParent(container, keepWorld: false);
        var place = made.Transform;
        place.LocalPosition = default;
        place.LocalRotation = Quaternion.Identity;
        place.LocalScale = Vector3.One;
        // Without a renderer the model stays at the container's origin, and the offsets, the
        // message and the colours below are skipped.
        if (FindRenderer(place) is not { } renderer)
            return;
        var part = AvatarData.pPartSettings;
        // Headgear follows the hair bone, looked up below the same bone as the item; without one
        // it stays at the origin.
        if (
            (fit.Name == part.AVATAR_PART_HAT || fit.Name == part.AVATAR_PART_FACEMASK)
            && Find(figure, fit.Bone, HairBone) is { } hair
        )
            place.LocalPosition = hair.LocalPosition;
        // Replaces the zero position set above, moving the pad .025 along y and -.015 along z
        // inside its container.
        if (
            fit.Gender == Gender.Male
            && (fit.Name == part.AVATAR_PART_SHOULDERPAD_LEFT || fit.Name == part.AVATAR_PART_SHOULDERPAD_RIGHT)
        )
            place.LocalPosition = BroadShoulders;
        if (fit.Name == part.AVATAR_PART_BACK)
        {
            // Hidden figures hear nothing.
            var isActive = figure.Active;
            figure.Active = true;
            made.Send("ApplyViewInfo", "AvatarBack");
            figure.Active = isActive;
        }
        Colour(renderer, fit.Skin, rankColor);
    }

    private static void Colour(Renderer renderer, Texture? skin, Color? rankColor)
    {
        // A null skin leaves the texture that the material already has.
        if (skin != null && FindSlot(renderer, AvatarMatType.SKIN, out var property) is >= 0 and var slot)
            renderer.Materials[slot].Set(property, skin);
        if (rankColor is { } color)
            PaintRank(renderer, color);
    }

    /// <summary>
    /// The renderer can't be null where it is read, since FindSlot returns -1 for null.
    /// </summary>
    private static Color? RankColorOf(Renderer? renderer) =>
        FindSlot(renderer, AvatarMatType.RANK, out _) is >= 0 and var slot
            ? renderer!.SharedMaterials[slot].GetColor(AvatarData.pShaderSettings.SHADER_PROP_RANK_COLOR)
            : null;

    private static Renderer? OwnRenderer(SceneObject o) =>
        o.Get<SkinnedRenderer>() is { } skinned ? skinned : o.Get<MeshRenderer>();

    /// <summary>Out of an archive that is loaded already; null without it.</summary>
    private static Template? Load(string name)
    {
        // Exactly one slash is required: "hats/cap" is asset "cap" in archive "hats", while "cap"
        // or "a/b/c" give null, which Attach logs as not found.
        if (name.Split('/') is not [var archive, var asset])
            return null;
        var path = AvatarData.DATA_LOCATION_PREFIX + archive;
        if (ResourceManager.LoadAssetFromBundle(path, asset, typeof(Template)) is not { } found)
            return null;
        // The look's own list holds the archive.
        ResourceManager.Unload(path);
        return found as Template;
    }
}
