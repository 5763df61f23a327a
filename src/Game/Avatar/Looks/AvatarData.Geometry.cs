namespace DEZidaz;

public partial class AvatarData
{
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
