namespace DEZidaz.Pet;

/// <summary>
/// Appearance of a pet's body: three colors, the texture generated from them, overlays, and temporary skins.
/// </summary>
internal sealed class PetCoat(RaisedPet pet)
{
    /// <summary>Pet attribute with the mark that the child has painted on the egg: "stars", "dots" or "zigzag".</summary>
    public const string Mark = "CoatMark";

    private readonly BorrowedSkin mBorrowed = new();
    private string? mOwnSkinName;

    /// <summary>All renderers of the body, by name.</summary>
    public Dictionary<string, SkinnedRenderer> Parts { get; } = [];

    /// <summary>Name of the current skin; empty for the pet's own coat.</summary>
    public string Skin { get; private set; } = "";

    /// <summary>
    /// Name of the original material for the three colors; null if the pet has never worn another skin.
    /// </summary>
    public string? OwnMaterial { get; private set; }

    /// <summary>The original normal map, stored when another one covers it.</summary>
    public Texture? OwnBumps { get; private set; }

    public Texture? Stamp { get; private set; }

    private IEnumerable<SkinnedRenderer> Body => Parts.Values.Where(part => part != null);

    public void FindParts()
    {
        foreach (var part in pet.Owner.GetAllBelow<SkinnedRenderer>(inactive: true))
            Parts[part.Name] = part;
        if (pet.m_ColorMapRenderer == null)
            pet.m_ColorMapRenderer = pet.Owner.GetBelow<SkinnedRenderer>(inactive: true);
        if (pet._Colors.Length >= 3)
            ShowColors([.. pet._Colors.Take(3)]);
    }

    /// <summary>Applies the texture of the pet's record; generates it from the colors if there is none.</summary>
    public void Begin()
    {
        if (pet.pData is not { } data)
            return;
        if (data.pTexture == null && !pet.pIsEggling && data.Colors is { } colors)
        {
            data.pTexture = Make(colors);
            data.pTextureBMP = null;
        }
        if (data.pTexture != null)
            Show(pet.Owner, data.pTexture);
    }

    /// <summary>Scatters the mark of the egg over the coat, in the second color. A bought coat covers it.</summary>
    public void ShowMark(bool on)
    {
        if (
            !pet.pIsEggling
            && pet.pData is { Colors.Length: > 1 } data
            && data.FindAttrData(Mark)?.Value is { Length: > 0 } name
            && Library.Load<Texture>($"mark-{name}").OrNull() is { } mark
            && FindBody(pet.Owner) is SkinnedRenderer skin
            && skin.Mesh.OrNull() is { } body
        )
            CoatMaterials.ShowMarks(skin, on ? CoatTailor.Sew(body, mark) : null, data.GetColor(0), data.GetColor(1));
    }

    /// <summary>Generates the coat texture; null if the pet has nothing to color.</summary>
    public Texture? Make(RaisedPetColor[] kept)
    {
        var colors = CoatMaterials.Sort(kept);
        if (pet.m_ColorMapRenderer == null || pet.m_ColorNames.Length == 0)
            return pet.Owner.GetBelow<Renderer>() is { } renderer
                ? CoatPainter.Paint(
                    renderer.Materials[0].MainTexture,
                    colors,
                    pet._ColorMasks,
                    pet._HighLightTex,
                    pet._ShadowTex
                )
                : null;
        return FindColored() is { } coat ? CoatMaterials.Dye(coat, pet.m_ColorNames, colors) : null;
    }

    public void Show(SceneObject body, Texture? texture)
    {
        if (FindBody(body) is not { } coat)
            return;
        foreach (var name in pet.m_SkinMaterialsName)
            if (Utilities.FindMaterialIdx(coat.Owner, name) is >= 0 and var index)
                Utilities.SetObjectTexture(coat.Owner, index, texture);
    }

    /// <summary>Applies the colors to every renderer that supports them.</summary>
    public void ShowColors(Color[] colors) => CoatMaterials.ShowColors(Body, pet.m_ColorNames, colors);

    /// <summary>Reads the colors from the body's materials and applies them to all of its renderers.</summary>
    public void ShowOwnColors() => ShowColors(CoatMaterials.ReadColors(Body, pet.m_ColorNames));

    /// <summary>Applies a skin; null restores the pet's own coat.</summary>
    public void Wear(PetSkin? skin)
    {
        if (skin == null)
        {
            if (Skin.Length == 0)
                return;
            TakeOff();
        }
        else
        {
            if (skin.Name == Skin)
                return;
            if (Skin.Length > 0)
                TakeOff();
            PutOn(skin);
        }
        pet.UpdateShaders();
    }

    public void PutOn(PetSkin skin)
    {
        foreach (var part in mBorrowed.PutOn(skin, pet.pData?.pStage ?? RaisedPetStage.NONE, Parts))
            if (Array.Find(part.Materials, material => material.Has(pet.m_ColorNames[0])) is { } colored)
                Color(colored);
        Skin = skin.Name;
    }

    public void TakeOff()
    {
        mBorrowed.TakeOff();
        Skin = "";
        if (OwnMaterial != null)
            pet.m_ColorMapMaterialName = OwnMaterial;
        if (mOwnSkinName != null)
            pet.m_SkinMaterialsName[0] = mOwnSkinName;
        if (pet.HasAccessory(RaisedPetAccType.Stamp))
            ShowStamp(Stamp);
    }

    /// <summary>Applies a texture over the colors.</summary>
    public void ShowTexture(SceneObject body, Texture? texture)
    {
        if (FindBody(body) is { } coat)
            CoatMaterials.ShowTexture(coat, texture);
    }

    public void ShowBumps(Texture? texture)
    {
        if (pet.m_ColorMapRenderer == null)
            return;
        var former = CoatMaterials.ShowBumps(pet.m_ColorMapRenderer, texture);
        if (OwnBumps == null)
            OwnBumps = former;
    }

    /// <summary>Skipped on mobile devices.</summary>
    public void ShowPattern(Texture? texture)
    {
        if (!Platform.IsMobile() && FindColored() is { } coat)
            CoatMaterials.ShowPattern(coat, texture);
    }

    public void ShowStamp(Texture? texture)
    {
        Stamp = texture;
        if (FindColored() is { } coat)
            CoatMaterials.ShowStamp(coat, texture);
    }

    /// <summary>Returns the texture that currently covers the colors.</summary>
    public Texture? ReadTexture()
    {
        if (FindBody(pet.Owner) is not { } body)
            return null;
        var index = Math.Max(0, Utilities.FindMaterialIdx(body.Owner, pet.m_ColorMapMaterialName));
        return CoatMaterials.ReadTexture(body.Materials[index]);
    }

    // The first renderer below the pet might belong to a saddle, so prefer the known one.
    public Renderer? FindBody(SceneObject body) =>
        body == pet.Owner && pet.m_ColorMapRenderer != null ? pet.m_ColorMapRenderer : body.GetBelow<Renderer>();

    private Material? FindColored() =>
        pet.m_ColorMapRenderer == null
            ? null
            : Array.Find(pet.m_ColorMapRenderer.Materials, material =>
                material.Name.Contains(pet.m_ColorMapMaterialName, StringComparison.Ordinal)
            );

    /// <summary>Makes this material the one that receives the three colors.</summary>
    private void Color(Material material)
    {
        OwnMaterial ??= pet.m_ColorMapMaterialName;
        pet.m_ColorMapMaterialName = material.Name;
        if (pet.m_SkinMaterialsName.Length > 0)
        {
            mOwnSkinName ??= pet.m_SkinMaterialsName[0];
            pet.m_SkinMaterialsName[0] = material.Name;
        }
        if (CoatMaterials.HasStamp(material) && pet.HasAccessory(RaisedPetAccType.Stamp))
            ShowStamp(Stamp);
    }
}
