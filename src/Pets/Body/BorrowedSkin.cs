namespace DEZidaz.Pet;

/// <summary>Temporarily replaces a pet's materials and meshes, and restores the originals.</summary>
internal sealed class BorrowedSkin
{
    /// <summary>Marks low-detail renderers by name.</summary>
    private const string Coarse = "LOD";

    private readonly Dictionary<SkinnedRenderer, (Material[] Materials, Mesh? Mesh)> mOwn = [];

    /// <summary>Applies a skin and returns the renderers that it covers.</summary>
    public List<SkinnedRenderer> PutOn(PetSkin skin, RaisedPetStage stage, Dictionary<string, SkinnedRenderer> body)
    {
        var (near, far, mesh) = skin.GetLook(stage);
        var covered = new List<SkinnedRenderer>();
        foreach (var (name, part) in body)
        {
            if (part == null || !skin.IsRendererAllowedToChange(name))
                continue;
            covered.Add(part);
            mOwn.TryAdd(part, (part.Materials, part.Mesh));
            if (near.Length > 0)
                part.Materials = far.Length > 0 && name.Contains(Coarse, StringComparison.Ordinal) ? far : near;
            if (mesh != null)
                part.Mesh = mesh;
        }
        return covered;
    }

    /// <summary>
    /// Restores the original materials. They can't be reloaded from the model, since the child has painted them.
    /// </summary>
    public void TakeOff()
    {
        foreach (var (part, own) in mOwn)
        {
            if (part == null)
                continue;
            part.SharedMaterials = own.Materials;
            part.Mesh = own.Mesh;
        }
        mOwn.Clear();
    }
}
