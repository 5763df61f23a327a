namespace DEZidaz.Pet;

/// <summary>A body in another skin, until it gets its own again.</summary>
internal sealed class BorrowedSkin
{
    /// <summary>In the names of parts that are seen from afar.</summary>
    private const string Coarse = "LOD";

    private readonly Dictionary<SkinnedRenderer, (Material[] Materials, Mesh? Mesh)> mOwn = [];

    /// <summary>Gives the parts that it covers.</summary>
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

    /// <summary>Its own coat bears what the child has painted; a new one from its model wouldn't.</summary>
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
