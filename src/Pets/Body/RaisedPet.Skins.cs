/*
 * Swaps the materials and mesh of the pet's renderers for those of a PetSkin, and can put its own
 * back. UpdateMaterials decides which: null resets, another skin first resets the one worn and
 * then calls SetSkinData, and the same skin changes nothing. mOwnLook holds what each changed
 * renderer had before, and UpdateMaterials ends a change with UpdateShaders.
 */
namespace DEZidaz.Pet;

/// <summary>Wears another skin, or its own again.</summary>
public partial class RaisedPet
{
    private const string Coarse = "LOD";
    private const string Stamp = "_DecalMap";
    private const string StampOpacity = "_DecalOpacity";

    /// <summary>The name of the skin; empty for its own.</summary>
    [NotInScene]
    public string mSkinApplied = "";

    [NotInScene]
    public string? mDefaultColorMapMaterialName;

    private readonly Dictionary<SkinnedRenderer, (Material[] Materials, Mesh? Mesh)> mOwnLook = [];
    private string? mOwnSkinName;

    /// <summary>Nothing brings its own skin back.</summary>
    public void UpdateMaterials(SceneObject? inObject)
    {
        if (inObject == null)
        {
            if (mSkinApplied.Length == 0)
                return;
            ResetSkinData();
        }
        else
        {
            if (inObject.Get<PetSkin>() is not { } skin || skin.Name == mSkinApplied)
                return;
            if (mSkinApplied.Length > 0)
                ResetSkinData();
            SetSkinData(skin);
        }
        UpdateShaders();
    }

    public void SetSkinData(PetSkin inSkin)
    {
        var (near, far, mesh) = inSkin.GetLook(pData?.pStage ?? RaisedPetStage.NONE);
        foreach (var (name, renderer) in mRendererMap)
        {
            if (renderer == null || !inSkin.IsRendererAllowedToChange(name))
                continue;
            // Must come before the renderer is changed. TryAdd keeps the first entry, so a second
            // skin set without a reset can't pass for the pet's own look.
            mOwnLook.TryAdd(renderer, (renderer.Materials, renderer.Mesh));
            // A renderer with LOD in its name takes the far materials if there are any, else the
            // near ones; without near ones it keeps what it has.
            if (near.Length > 0)
                renderer.Materials = far.Length > 0 && name.Contains(Coarse, StringComparison.Ordinal) ? far : near;
            if (Array.Find(renderer.Materials, material => material.Has(m_ColorNames[0])) is { } colored)
                TakeColorMap(colored);
            if (mesh != null)
                renderer.Mesh = mesh;
        }
        mSkinApplied = inSkin.Name;
    }

    public void ResetSkinData()
    {
        // Its own coat bears what the child has painted; a new one from its model wouldn't.
        foreach (var (renderer, (materials, mesh)) in mOwnLook)
            if (renderer != null)
                (renderer.SharedMaterials, renderer.Mesh) = (materials, mesh);
        mOwnLook.Clear();
        mSkinApplied = "";
        if (mDefaultColorMapMaterialName != null)
            m_ColorMapMaterialName = mDefaultColorMapMaterialName;
        if (mOwnSkinName != null)
            m_SkinMaterialsName[0] = mOwnSkinName;
        // The renderers have just got other materials, so the stamp is put on again.
        if (HasAccessory(RaisedPetAccType.Stamp))
            ApplyStampTexture(mStampTexture);
    }

    private void TakeColorMap(Material material)
    {
        // Runs for each renderer with a colour map: ??= saves the pet's own name only once, before
        // a skin's name replaces it.
        mDefaultColorMapMaterialName ??= m_ColorMapMaterialName;
        m_ColorMapMaterialName = material.Name;
        if (m_SkinMaterialsName.Length > 0)
        {
            mOwnSkinName ??= m_SkinMaterialsName[0];
            m_SkinMaterialsName[0] = material.Name;
        }
        if (material.Has(Stamp) && HasAccessory(RaisedPetAccType.Stamp))
            ApplyStampTexture(mStampTexture);
    }
}
