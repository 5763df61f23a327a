namespace DEZidaz;

/// <summary>Puts one part's geometry onto a figure.</summary>
public partial class AvatarData
{
    private const string HairBone = "HairScale_J";
    private static readonly Vector3 BroadShoulders = new(0, .025f, -.015f);

    public static string GetParentBone(string partType) => GetParentBone(partType, 0);

    /// <param name="partType">In any letter case, as in all of these tables.</param>
    /// <param name="index">0 is left, all others are right.</param>
    public static string GetParentBone(string partType, int index) =>
        AvatarPartPlace.Of(partType) is var place && index == 0 ? place.Bone : place.BoneRight;

    public static string GetPartInstanceName(string partType, int index) =>
        (AvatarPartPlace.Of(partType) is var place && index == 0 ? place.Name : place.NameRight) ?? partType;

    public static bool IsMeshSwap(string partType) => AvatarPartPlace.Of(partType).SwapsMesh;

    public static string GetParentPartType(string partType) => AvatarPartPlace.Of(partType).ParentType;

    public static int GetPartTypeEnumIdx(string partType) => GetPartTypeEnumIdx(partType, 0);

    public static int GetPartTypeEnumIdx(string partType, int idx) =>
        AvatarPartPlace.Of(partType) is var place && idx == 0 ? place.Index : place.IndexRight;

    public static Transform? GetPartInstance(SceneObject inAvatar, string inParent, string inName) =>
        inAvatar.FindChild(inParent.Length == 0 ? inName : $"{inParent}/{inName}").OrNull()?.Transform;

    /// <summary>Its own skinned renderer, its plain one, or the first of those below it.</summary>
    public static Renderer? FindRenderer(Transform? transform)
    {
        if (transform == null)
        {
            ZVDebug.LogError("Input object is null");
            return null;
        }
        return OwnRenderer(transform.Owner) ?? FindRendererInChildren(transform);
    }

    public static Renderer? FindRendererInChildren(Transform transform)
    {
        foreach (var child in transform.Owner.Children)
            if (OwnRenderer(child) is { } renderer)
                return renderer;
        foreach (var child in transform.Owner.Children)
            if (FindRendererInChildren(child.Transform) is { } renderer)
                return renderer;
        return null;
    }

    /// <summary>The material slot of a kind, and the property that takes its picture; -1 without one.</summary>
    public static int GetMaterialIndex(Renderer? meshRenderer, AvatarMatType t, out string texName)
    {
        var shader = pShaderSettings;
        texName = shader.SHADER_PROP_PART;
        var materials = meshRenderer == null ? [] : meshRenderer.SharedMaterials;
        if (materials.Length == 1)
        {
            texName = t switch
            {
                AvatarMatType.EYES => shader.SHADER_PROP_EYES,
                AvatarMatType.MOUTH => shader.SHADER_PROP_MOUTH,
                AvatarMatType.SKIN => shader.SHADER_PROP_NON_GLOBAL_SKIN,
                _ => texName,
            };
            return t is AvatarMatType.RANK or AvatarMatType.MAIN ? -1 : 0;
        }
        var marker = t switch
        {
            AvatarMatType.MAIN => "maintex",
            AvatarMatType.RANK => "ranktex",
            _ => "skintex",
        };
        return Array.FindIndex(materials, material => material.Name.Contains(marker, StringComparison.Ordinal));
    }

    public static void ApplyAvatarRankStyle(SceneObject? inAvatar, Color rColor)
    {
        if (inAvatar == null)
            return;
        foreach (var renderer in inAvatar.GetAllBelow<Renderer>())
            Paint(renderer, rColor);
    }

    /// <param name="inAvatar">The figure.</param>
    /// <param name="inGeoName">As in a record. "NULL" takes the part off; what isn't loaded leaves the figure as it is.</param>
    /// <param name="inParent">The path of its bone.</param>
    /// <param name="inName">Of the part's object.</param>
    /// <param name="inMeshSwap">Only the mesh changes if there is such a part.</param>
    /// <param name="inSkin">Goes onto the skin's material.</param>
    /// <param name="partBoneAttribute">An object of the figure whose skeleton the part shares.</param>
    public static void ApplyAvatarGeometry(
        SceneObject inAvatar,
        string? inGeoName,
        string inParent,
        string inName,
        bool inMeshSwap,
        Texture? inSkin = null,
        string? partBoneAttribute = null
    ) => Attach(inAvatar, inGeoName, inParent, inName, inMeshSwap, inSkin, partBoneAttribute, GetGender());

    public static void ApplyAvatarGeometry(
        SceneObject inAvatar,
        Template? inPreFab,
        string inParent,
        string inName,
        bool inMeshSwap,
        Texture? inSkin = null,
        string? partBoneAttribute = null
    ) => Attach(inAvatar, inPreFab, inParent, inName, inMeshSwap, inSkin, partBoneAttribute, GetGender());

    private static void Attach(
        SceneObject figure,
        string? geometry,
        string bone,
        string name,
        bool swapsMesh,
        Texture? skin,
        string? clonedPart,
        Gender gender
    )
    {
        if (geometry is null or INVALID_DATA or AvatarDataPart.PLACEHOLDER)
            return;
        Template? template = null;
        if (!AvatarDataPart.IsBare(geometry))
        {
            template = AvatarDataPart.IsResourceValid(geometry)
                ? LoadPart(geometry, typeof(Template)) as Template
                : null;
            if (template == null)
            {
                ZVDebug.LogError("Geometry file not found in the bundle = " + geometry);
                return;
            }
        }
        Attach(figure, template, bone, name, swapsMesh, skin, clonedPart, gender);
    }

    private static void Attach(
        SceneObject figure,
        Template? template,
        string bone,
        string name,
        bool swapsMesh,
        Texture? skin,
        string? clonedPart,
        Gender gender
    )
    {
        var old = GetPartInstance(figure, bone, name);
        var parent = bone.Length == 0 ? figure : figure.FindChild(bone);
        if (parent == null)
        {
            ZVDebug.Log("GET PARENT BONE FAILED!!");
            return;
        }
        if (template != null)
        {
            var geometry = new Geometry(template);
            var rankColor = old == null ? null : RankColorOf(FindRenderer(old));
            if (swapsMesh && old != null)
            {
                if (old.Owner.GetBelow<SkinnedRenderer>(inactive: true) is { } worn)
                    Finish(worn, geometry.pMesh, skin, rankColor);
                return;
            }
            if (geometry.Instantiate(figure, clonedPart) is { } made)
                Place(made, new SceneObject(name, parent), figure, bone, name, skin, rankColor, gender);
            else
                ZVDebug.LogError("NEW PART CREATE FAILED!!!");
        }
        if (old != null)
            Drop(old.Owner);
    }

    private static void Place(
        SceneObject made,
        SceneObject container,
        SceneObject figure,
        string bone,
        string name,
        Texture? skin,
        Color? rankColor,
        Gender gender
    )
    {
        made.SetParent(container, keepWorld: false);
        var place = made.Transform;
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (default, Quaternion.Identity, Vector3.One);
        if (FindRenderer(place) is not { } renderer)
            return;
        var part = pPartSettings;
        if (
            (name == part.AVATAR_PART_HAT || name == part.AVATAR_PART_FACEMASK)
            && GetPartInstance(figure, bone, HairBone) is { } hair
        )
            place.LocalPosition = hair.LocalPosition;
        if (
            gender == Gender.Male
            && (name == part.AVATAR_PART_SHOULDERPAD_LEFT || name == part.AVATAR_PART_SHOULDERPAD_RIGHT)
        )
            place.LocalPosition = BroadShoulders;
        if (name == part.AVATAR_PART_BACK)
        {
            var isActive = figure.Active;
            figure.Active = true;
            made.Send("ApplyViewInfo", "AvatarBack");
            figure.Active = isActive;
        }
        Finish(renderer, null, skin, rankColor);
    }

    private static void Finish(Renderer renderer, Mesh? mesh, Texture? skin, Color? rankColor)
    {
        if (mesh != null && renderer is SkinnedRenderer skinned)
            skinned.Mesh = mesh;
        if (skin != null && GetMaterialIndex(renderer, AvatarMatType.SKIN, out var property) is >= 0 and var slot)
            renderer.Materials[slot].Set(property, skin);
        if (rankColor is { } color)
            Paint(renderer, color);
    }

    private static void Paint(Renderer renderer, Color rankColor)
    {
        if (GetMaterialIndex(renderer, AvatarMatType.RANK, out _) is >= 0 and var slot)
            renderer.Materials[slot].Set(pShaderSettings.SHADER_PROP_RANK_COLOR, rankColor);
    }

    private static Color? RankColorOf(Renderer? renderer) =>
        GetMaterialIndex(renderer, AvatarMatType.RANK, out _) is >= 0 and var slot
            ? renderer!.SharedMaterials[slot].GetColor(pShaderSettings.SHADER_PROP_RANK_COLOR)
            : null;

    private static Renderer? OwnRenderer(SceneObject o) =>
        o.Get<SkinnedRenderer>() is { } skinned ? skinned : o.Get<MeshRenderer>();

    private static void Drop(SceneObject part)
    {
        part.SetParent(null);
        StageObject.Destroy(part);
    }

    /// <summary>Out of an archive that is loaded already; null without it.</summary>
    private static Asset? LoadPart(string name, Type type)
    {
        if (name.Split('/') is not [var archive, var asset])
            return null;
        var found = ResourceManager.LoadAssetFromBundle(DATA_LOCATION_PREFIX + archive, asset, type);
        // The look's own list holds the archive.
        if (found != null)
            ResourceManager.Unload(DATA_LOCATION_PREFIX + archive);
        return found;
    }

    /// <summary>A part's template and what it holds.</summary>
    public class Geometry(Template? template)
    {
        public string _Name = template == null ? "" : template.Name;

        public Mesh? pMesh => pRenderer is SkinnedRenderer skinned ? skinned.Mesh : null;

        public Material[]? pMaterials => pRenderer is SkinnedRenderer skinned ? skinned.SharedMaterials : null;

        private Renderer? pRenderer => template == null ? null : FindRenderer(template.Root.Transform);

        /// <summary>A skinned part hangs on the figure's own skeleton, so only its surface is copied.</summary>
        /// <param name="figure">Who wears it.</param>
        /// <param name="clonedPart">An object of the figure to copy instead of the template's.</param>
        public SceneObject? Instantiate(SceneObject figure, string? clonedPart = null)
        {
            if (template == null)
                return null;
            if (pRenderer is not SkinnedRenderer surface)
                return template.Root.Copy(figure);
            var model =
                clonedPart is { Length: > 0 } && Utilities.FindChildTransform(figure, clonedPart) is { } twin
                    ? FindRenderer(twin) as SkinnedRenderer
                    : null;
            var copy = (model == null ? surface : model).Owner.Copy(figure);
            var renderer = copy.Get<SkinnedRenderer>()!;
            (renderer.Mesh, renderer.SharedMaterials, renderer.Skeleton) = (
                surface.Mesh,
                surface.SharedMaterials,
                figure
            );
            return copy;
        }
    }
}
