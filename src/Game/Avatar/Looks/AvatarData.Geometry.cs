namespace DEZidaz;

/// <summary>Part of the class that finds renderers and materials, and creates the models of parts.</summary>
public partial class AvatarData
{
    /// <summary>Returns the object's own renderer, skinned before plain, or else the first one below it.</summary>
    public static Renderer? FindRenderer(Transform? transform)
    {
        if (transform != null)
            return OwnRenderer(transform.Owner) ?? FindRendererInChildren(transform);
        ZVDebug.LogError("Input object is null");
        return null;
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

    /// <summary>Returns the material slot of a kind (-1 if there is none) and the property that takes its texture.</summary>
    public static int GetMaterialIndex(Renderer? meshRenderer, AvatarMatType t, out string texName)
    {
        texName = pShaderSettings.SHADER_PROP_PART;
        var materials = meshRenderer == null ? [] : meshRenderer.SharedMaterials;
        if (materials.Length == 1)
        {
            texName = t switch
            {
                AvatarMatType.EYES => pShaderSettings.SHADER_PROP_EYES,
                AvatarMatType.MOUTH => pShaderSettings.SHADER_PROP_MOUTH,
                AvatarMatType.SKIN => pShaderSettings.SHADER_PROP_NON_GLOBAL_SKIN,
                _ => texName,
            };
            return t is AvatarMatType.RANK or AvatarMatType.MAIN ? -1 : 0;
        }
        if (t == AvatarMatType.MOUTH)
            Log.Error("mouth????");
        var marker = t switch
        {
            AvatarMatType.MAIN => "maintex",
            AvatarMatType.RANK => "ranktex",
            _ => "skintex",
        };
        return Array.FindIndex(materials, material => material.Name.Contains(marker, StringComparison.Ordinal));
    }

    private static Renderer? OwnRenderer(SceneObject o) =>
        o.Get<SkinnedRenderer>() is { } skinned ? skinned : o.Get<MeshRenderer>();

    /// <summary>Geometry of a part: its template with mesh and materials.</summary>
    public class Geometry(Template? template)
    {
        public string _Name = template == null ? "" : template.Name;

        public Mesh? pMesh => pRenderer is SkinnedRenderer skinned ? skinned.Mesh : null;

        public Material[]? pMaterials => pRenderer is SkinnedRenderer skinned ? skinned.SharedMaterials : null;

        private Renderer? pRenderer => template == null ? null : FindRenderer(template.Root.Transform);

        /// <summary>
        /// Creates the part for a figure. A skinned part uses the figure's own skeleton, so only the renderer is copied, not its bones.
        /// </summary>
        /// <param name="figure">Figure that wears the part.</param>
        /// <param name="clonedPart">Name of an object of the figure that is copied instead of the template's.</param>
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
