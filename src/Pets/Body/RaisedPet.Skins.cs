namespace DEZidaz.Pet;

/// <summary>Wears another skin, or its own again.</summary>
public partial class RaisedPet
{
    private const string Coarse = "LOD", Stamp = "_DecalMap", StampOpacity = "_DecalOpacity";

    /// <summary>The name of the skin; empty for its own.</summary>
    [NotInScene]
    public string mSkinApplied = "";

    [NotInScene]
    public string? mDefaultColorMapMaterialName;

    /// <summary>Nothing brings its own skin back.</summary>
    public void UpdateMaterials(SceneObject? inObject)
    {
        if (inObject == null)
        {
            if (mSkinApplied.Length == 0) return;
            ResetSkinData();
        }
        else
        {
            if (inObject.Get<PetSkin>() is not { } skin || skin.Name == mSkinApplied) return;
            if (mSkinApplied.Length > 0) ResetSkinData();
            SetSkinData(skin);
        }
        UpdateShaders();
    }

    public void SetSkinData(PetSkin inSkin)
    {
        var (near, far, mesh) = inSkin.GetLook(pData?.pStage ?? RaisedPetStage.NONE);
        foreach (var (name, renderer) in mRendererMap)
        {
            if (renderer == null || !inSkin.IsRendererAllowedToChange(name)) continue;
            if (near.Length > 0) renderer.Materials = far.Length > 0 && name.Contains(Coarse, StringComparison.Ordinal) ? far : near;
            if (Array.Find(renderer.Materials, material => material.Has(m_ColorNames[0])) is { } colored) TakeColorMap(colored);
            if (mesh != null) renderer.Mesh = mesh;
        }
        mSkinApplied = inSkin.Name;
    }

    public void ResetSkinData()
    {
        if (pCurAgeData?._PetResList is not [var first, var second, ..])
        {
            Log.Error($"pCurAgeData._PetResList empty for pet {Name}");
            return;
        }
        var own = first._Gender == pData?.Gender ? first : second;
        if (ResourceManager.LoadAssetFromBundle(own._Prefab, typeof(Template)) is not Template template) return;
        foreach (var original in template.Root.GetAllBelow<SkinnedRenderer>(inactive: true))
            if (mRendererMap.TryGetValue(original.Name, out var renderer) && renderer != null) (renderer.Materials, renderer.Mesh) = (original.SharedMaterials, original.Mesh);
        mSkinApplied = "";
        if (!string.IsNullOrEmpty(mDefaultColorMapMaterialName)) m_ColorMapMaterialName = mDefaultColorMapMaterialName;
        if (HasAccessory(RaisedPetAccType.Stamp)) ApplyStampTexture(mStampTexture);
    }

    private void TakeColorMap(Material material)
    {
        mDefaultColorMapMaterialName ??= m_ColorMapMaterialName;
        m_ColorMapMaterialName = material.Name;
        if (m_SkinMaterialsName.Length > 0) m_SkinMaterialsName[0] = material.Name;
        if (material.Has(Stamp) && HasAccessory(RaisedPetAccType.Stamp)) ApplyStampTexture(mStampTexture);
    }
}
