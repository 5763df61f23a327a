namespace DEZidaz;

/// <summary>Where the parts of a figure hang, and what draws them. <see cref="FigureParts"/> puts them there.</summary>
public partial class AvatarData
{
    public static SceneObject? GetPartObject(Transform? root, string type, int index) =>
        root != null
        && GetPartInstance(root.Owner, GetParentBone(type, index), GetPartInstanceName(type, index)) is { } part
            ? part.Owner
            : null;

    public static string GetParentBone(string partType) => GetParentBone(partType, 0);

    /// <param name="partType">In any letter case, as in all of these tables.</param>
    /// <param name="index">0 is left, all others are right.</param>
    public static string GetParentBone(string partType, int index) =>
        AvatarPartPlace.Of(partType) is var place && index == 0 ? place.Bone : place.BoneRight;

    public static string GetPartInstanceName(string partType, int index) =>
        (AvatarPartPlace.Of(partType) is var place && index == 0 ? place.Name : place.NameRight) ?? partType;

    public static bool IsMeshSwap(string partType) => AvatarPartPlace.Of(partType).SwapsMesh;

    public static int GetPartTypeEnumIdx(string partType) => GetPartTypeEnumIdx(partType, 0);

    public static int GetPartTypeEnumIdx(string partType, int idx) =>
        AvatarPartPlace.Of(partType) is var place && idx == 0 ? place.Index : place.IndexRight;

    public static Transform? GetPartInstance(SceneObject inAvatar, string inParent, string inName) =>
        FigureParts.Find(inAvatar, inParent, inName);

    /// <summary>Its own skinned renderer, its plain one, or the first of those below it.</summary>
    public static Renderer? FindRenderer(Transform? transform) => FigureParts.FindRenderer(transform);

    public static Renderer? FindRendererInChildren(Transform transform) => FigureParts.FindRendererBelow(transform);

    /// <summary>The material slot of a kind, and the property that takes its picture; -1 without one.</summary>
    public static int GetMaterialIndex(Renderer? meshRenderer, AvatarMatType t, out string texName) =>
        FigureParts.FindSlot(meshRenderer, t, out texName);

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
    ) =>
        FigureParts.Attach(
            inAvatar,
            inGeoName,
            new PartFit(inParent, inName, inMeshSwap, inSkin, partBoneAttribute, GetGender())
        );

    public static void ApplyAvatarGeometry(
        SceneObject inAvatar,
        Template? inPreFab,
        string inParent,
        string inName,
        bool inMeshSwap,
        Texture? inSkin = null,
        string? partBoneAttribute = null
    ) =>
        FigureParts.Attach(
            inAvatar,
            inPreFab,
            new PartFit(inParent, inName, inMeshSwap, inSkin, partBoneAttribute, GetGender())
        );

    public static void ApplyColorToObject(Transform? transform, Color color)
    {
        if (transform == null)
            return;
        foreach (var renderer in transform.Owner.GetAllBelow<Renderer>())
        foreach (var material in renderer.Materials)
            material.Set(pShaderSettings.SHADER_PROP_COLOR, color);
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
            renderer.Mesh = surface.Mesh;
            renderer.SharedMaterials = surface.SharedMaterials;
            renderer.Skeleton = figure;
            return copy;
        }
    }
}
