/*
 * Builds and shows the coat, from the three colours through the mud to a borrowed skin, and sets
 * the pet's sizes and the bones for head and petting. Colours go either straight into the
 * materials (SetColors) or into a texture (GenerateTexture), which UpdateTexture puts on the
 * materials named in m_SkinMaterialsName. Mud is laid over a copy of that texture once its archive
 * has loaded. A borrowed skin changes the material names that these methods search by, so
 * ResetSkinData has to restore them before another skin is put on. MapRenderers fills the map of
 * body parts that colouring and skins work on.
 */
namespace DEZidaz.Pet;

using DEZidaz.Graphics;

/// <summary>
/// Its coat: three colours, the texture that is made of them, mud over that, and another skin in its place. And its own sizes and bones.
/// </summary>
public partial class RaisedPet
{
    /// <summary>Nothing at all would leave a bone without a direction.</summary>
    private const float Hidden = .001f;

    public string _Bone_Head = "Head_J";
    public string _Bone_HeadScale = "HeadJScale";
    public string _Bone_Nose = "Nose";
    public string _Bone_RFinger = "RFinger";

    /// <summary>Coat, belly and marks of a pet that nobody has painted.</summary>
    public Color[] _Colors;

    /// <summary>Parts of the names of materials that show the coat; without more the first one.</summary>
    public string[] m_SkinMaterialsName = [""];

    /// <summary>Carries the material that takes the three colours, known by a part of its name; the body unless the template says otherwise.</summary>
    public Renderer? m_ColorMapRenderer;
    /// <summary>
    /// Compared as a part of the name, with case. While a borrowed skin with a colourable material
    /// is worn, this is that material's name.
    /// </summary>
    public string m_ColorMapMaterialName;
    /// <summary>
    /// The order is that of the colours: primary, secondary, tertiary. The first name also serves
    /// to recognise the colourable material of a borrowed skin.
    /// </summary>
    public string[] m_ColorNames = ["_PrimaryColor", "_SecondaryColor", "_TertiaryColor"];

    /// <summary>For coats that are painted on the processor: where each colour lies.</summary>
    public Texture[] _ColorMasks;
    public Texture? _HighLightTex;
    public Texture? _ShadowTex;

    /// <summary>
    /// By the renderer's name; of two with the same name the one found later stays.
    /// </summary>
    [NotInScene]
    public Dictionary<string, SkinnedRenderer> mRendererMap = [];

    /// <summary>How clean it looks.</summary>
    [NotInScene]
    public float _Cleaness = 1;

    [NotInScene]
    public bool mDirtTextureLoaded;

    /// <summary>
    /// Null until the archive has arrived; single entries can be null, too.
    /// </summary>
    [NotInScene]
    public Texture?[]? mDirtyTextures;

    [NotInScene]
    public Bitmap?[] mDirtyTexturesBMP = new Bitmap?[Mud.Layers];

    /// <summary>
    /// Coat and mud together, made once in the size of the coat and painted anew at each change of
    /// layer.
    /// </summary>
    [NotInScene]
    public Bitmap? mSkinTextureDirtyBMP;

    /// <summary>The layer that shows; -1 for a clean coat.</summary>
    [NotInScene]
    public int mDirtyIdx = -1;

    /// <summary>The name of the skin; empty for its own.</summary>
    [NotInScene]
    public string mSkinApplied = "";

    /// <summary>
    /// What m_ColorMapMaterialName was before the first borrowed skin; null as long as none has
    /// changed it.
    /// </summary>
    [NotInScene]
    public string? mDefaultColorMapMaterialName;

    private readonly BorrowedSkin mSkin = new();
    /// <summary>
    /// The same for the first entry of m_SkinMaterialsName.
    /// </summary>
    private string? mOwnSkinName;

    private IEnumerable<SkinnedRenderer> pBodyParts => mRendererMap.Values.Where(part => part != null);

    public void InitTextureFromData()
    {
        if (pData is not { } data)
            return;
        // Makes a texture only where there is none yet, and not for an egg. A texture already in
        // the data is just shown.
        if (data.pTexture == null && !pIsEggling && data.Colors is { } colors)
        {
            data.pTexture = GenerateTexture(colors);
            // The bitmap belongs to the former coat; dropped, it is built from the new texture
            // when mud is next laid.
            data.pTextureBMP = null;
        }
        if (data.pTexture != null)
            UpdateTexture(Owner, data.pTexture);
    }

    /// <summary>Null for a pet without anything to colour.</summary>
    public Texture? GenerateTexture(RaisedPetColor[] inColors)
    {
        var colors = CoatMaterials.Sort(inColors);
        // Without a renderer or names for the colours, the coat is painted on the processor from
        // the masks, over the main texture of the first material found. Otherwise the matching
        // material is dyed, and no match gives null.
        if (m_ColorMapRenderer == null || m_ColorNames.Length == 0)
            return Owner.GetBelow<Renderer>() is { } renderer
                ? CoatPainter.Paint(renderer.Materials[0].MainTexture, colors, _ColorMasks, _HighLightTex, _ShadowTex)
                : null;
        return FindColorMapMaterial() is { } coat ? CoatMaterials.Dye(coat, m_ColorNames, colors) : null;
    }

    public void UpdateTexture(SceneObject inObject, Texture? inTexture)
    {
        if (FindCoat(inObject) is not { } coat)
            return;
        // A name that fits no material gives an index below 0 and is passed over.
        foreach (var name in m_SkinMaterialsName)
            if (Utilities.FindMaterialIdx(coat.Owner, name) is >= 0 and var index)
                Utilities.SetObjectTexture(coat.Owner, index, inTexture);
    }

    /// <summary>Colours every part that knows the three colours.</summary>
    public void SetColors(bool inSave, Color inPrimary, Color inSecondary, Color inTertiary)
    {
        Color[] colors = [inPrimary, inSecondary, inTertiary];
        CoatMaterials.ShowColors(pBodyParts, m_ColorNames, colors);
        // The colours show in either case; only with inSave, and with data to hold them, are they
        // stored and saved.
        if (!inSave || pData is not { } data)
            return;
        data.SetColors(colors);
        SaveData();
    }

    /// <summary>Shows its own colours again.</summary>
    public void UpdateShaders()
    {
        if (pData is not { } data)
            return;
        // With fewer than three stored colours there is no full set, so the model's own are used.
        // Neither way saves.
        if (data.Colors is { Length: >= 3 })
            SetColors(false, data.GetColor(0), data.GetColor(1), data.GetColor(2));
        else
            SetColorsFromMaterial();
    }

    /// <summary>Takes the colours that the model brings.</summary>
    public void SetColorsFromMaterial()
    {
        var colors = CoatMaterials.ReadColors(pBodyParts, m_ColorNames);
        SetColors(false, colors[0], colors[1], colors[2]);
    }

    public void SetCleaness(float inCleaness)
    {
        if (pIsEggling)
            return;
        // Kept even when the method returns early: OnTextureResLoadingEvent calls again with this
        // value once the mud is there.
        _Cleaness = inCleaness;
        if (pTypeInfo is not { } type)
            return;
        // A clean pet needs no mud yet.
        if (!mDirtTextureLoaded && Mud.LayerOf(inCleaness) < 0)
            return;
        if (!mDirtTextureLoaded)
        {
            // Set ahead of the load, so that only one is started however often cleanness changes
            // meanwhile.
            mDirtTextureLoaded = true;
            ResourceManager.Load(type._PetTextureRes, OnTextureResLoadingEvent, inDontDestroy: true);
            return;
        }
        if (mDirtyTextures == null)
        {
            Log.Warn("Please setup pet dirty skin texture array.");
            return;
        }
        _Cleaness = Math.Clamp(inCleaness, 0, 1);
        var layer = Mud.LayerOf(_Cleaness);
        // Cleanness sinks in small steps, but the coat is painted again only when another layer is
        // due.
        if (layer == mDirtyIdx)
            return;
        mDirtyIdx = layer;
        ShowDirt(layer);
    }

    public void OnTextureResLoadingEvent(
        string inURL,
        ResourceLoadEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        // Loading takes time, and the pet may be gone when it ends; progress and failures are
        // passed over as well.
        if (inEvent != ResourceLoadEvent.COMPLETE || inObject is not Archive archive || this == null)
            return;
        mDirtyTextures =
        [
            .. Enumerable
                .Range(1, Mud.Layers)
                .Select(layer => archive.Load($"PetDirtTex0{layer}", typeof(Texture)) as Texture),
        ];
        SetCleaness(_Cleaness);
    }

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
            // Something without a PetSkin, or the skin that is already on, changes nothing.
            if (inObject.Get<PetSkin>() is not { } skin || skin.Name == mSkinApplied)
                return;
            // The old skin comes off first, so that the new one is put on over the pet's own
            // materials and names.
            if (mSkinApplied.Length > 0)
                ResetSkinData();
            SetSkinData(skin);
        }
        // The parts carry other materials now, which don't show the pet's colours yet.
        UpdateShaders();
    }

    public void SetSkinData(PetSkin inSkin)
    {
        // PutOn gives back the parts it dressed. A material that knows the first colour name
        // becomes the one to colour; if several parts have one, the last counts.
        foreach (var part in mSkin.PutOn(inSkin, pData?.pStage ?? RaisedPetStage.NONE, mRendererMap))
            if (Array.Find(part.Materials, material => material.Has(m_ColorNames[0])) is { } colored)
                TakeColorMap(colored);
        mSkinApplied = inSkin.Name;
    }

    public void ResetSkinData()
    {
        mSkin.TakeOff();
        mSkinApplied = "";
        // Without the old names, later searches would look for materials of the skin that has just
        // been taken off.
        if (mDefaultColorMapMaterialName != null)
            m_ColorMapMaterialName = mDefaultColorMapMaterialName;
        if (mOwnSkinName != null)
            m_SkinMaterialsName[0] = mOwnSkinName;
        // Done after the skin is off, so that the stamp goes on the pet's own materials.
        if (HasAccessory(RaisedPetAccType.Stamp))
            ApplyStampTexture(mStampTexture);
    }

    /// <summary>Head, and the places where it can be stroked.</summary>
    public virtual void InitBones()
    {
        // An egg has no head to look for, though its petting places are still set below.
        if (!pIsEggling)
            SetHeadBoneFind(_Bone_HeadScale);
        foreach (var part in FindPettingParts())
            SetPettingBone(part._ParentBone, part._BoneName, part._Offset, part._CollRadius);
        SetSparePart(null);
    }

    public string GetHeadBoneName() => _Bone_Head;

    public void RestoreScale() => SetScale(1);

    /// <summary>
    /// The size at birth comes from the child's chosen kind, while those for play and bath come
    /// from the pet's present age. Each is 1 where nothing is given.
    /// </summary>
    public void SetBirthScale() => SetScale(pChosenType?._BirthScale ?? 1);

    public void SetPlayScale() => SetScale(pCurAgeData?._PlayScale ?? 1);

    public void SetBathScale() => SetScale(pCurAgeData?._BathScale ?? 1);

    private void SetScale(float scale) => transform.LocalScale = new Vector3(scale);

    private void MapRenderers()
    {
        // Hidden parts are included, so that they have the right colours when they are shown
        // later.
        foreach (var renderer in Owner.GetAllBelow<SkinnedRenderer>(inactive: true))
            mRendererMap[renderer.Name] = renderer;
        // The template's choice wins; otherwise the first skinned renderer below the pet is taken.
        if (m_ColorMapRenderer == null)
            m_ColorMapRenderer = Owner.GetBelow<SkinnedRenderer>(inactive: true);
        // Fewer than three colours leave the model as it came. The parts must be in the map by
        // now, since SetColors goes through it.
        if (_Colors.Length >= 3)
            SetColors(false, _Colors[0], _Colors[1], _Colors[2]);
    }

    /// <summary>Boys have a curl, girls a bow; below a hat neither.</summary>
    private void ShowTuft(bool on)
    {
        // Without data this is false, so such a pet gets the curl, "He".
        var isGirl = pData?.Gender == Gender.Female;
        // Both are set each time: for a girl with on true, "She" gets 1 and "He" .001; with on
        // false both get .001.
        foreach (var (name, isOwn) in new[] { ("He", !isGirl), ("She", isGirl) })
            if (Utilities.FindChildTransform(Owner, name, includeInactive: true) is { } tuft)
                tuft.LocalScale = new Vector3(on && isOwn ? 1 : Hidden);
    }

    // Below a pet there may be a saddle, too.
    private Renderer? FindCoat(SceneObject body) =>
        body == Owner && m_ColorMapRenderer != null ? m_ColorMapRenderer : body.GetBelow<Renderer>();

    private Material? FindColorMapMaterial() =>
        m_ColorMapRenderer == null
            ? null
            : Array.Find(m_ColorMapRenderer.Materials, material =>
                material.Name.Contains(m_ColorMapMaterialName, StringComparison.Ordinal)
            );

    private void ShowDirt(int layer)
    {
        if (pData is not { } data)
            return;
        // The clean coat is made into a bitmap once and kept with the data. A pet without a
        // texture gets a plain coat, so that mud has something to lie on.
        if (data.pTextureBMP == null || data.pTextureBMP.GetTexture() == null)
            data.pTextureBMP = new Bitmap(data.pTexture ?? Mud.MakePlainCoat());
        var coat = data.pTextureBMP;
        mSkinTextureDirtyBMP ??= new Bitmap(new Texture(coat._Width, coat._Height, mipmaps: true));
        // Always starts from the clean coat. Below 0 no mud is passed, which is how a washed pet
        // gets its coat back.
        Mud.Lay(coat, layer < 0 ? null : FindMud(layer), mSkinTextureDirtyBMP);
        UpdateTexture(Owner, mSkinTextureDirtyBMP.GetTexture());
    }

    /// <summary>
    /// Null when the archive had no texture for this layer. The layers must have loaded before;
    /// SetCleaness sees to that.
    /// </summary>
    private Bitmap? FindMud(int layer)
    {
        if (mDirtyTextures![layer].OrNull() is not { } mud)
            return null;
        // Fitted to the mesh if the coat is a skinned one, then kept for the next time this layer
        // shows.
        return mDirtyTexturesBMP[layer] ??= new Bitmap(
            FindCoat(Owner) is SkinnedRenderer skin && skin.Mesh != null ? CoatTailor.Soil(skin.Mesh, mud) : mud
        );
    }

    private void TakeColorMap(Material material)
    {
        // Only the first change stores the pet's own name; a second coloured part of the same skin
        // would otherwise overwrite it with a borrowed one.
        mDefaultColorMapMaterialName ??= m_ColorMapMaterialName;
        m_ColorMapMaterialName = material.Name;
        if (m_SkinMaterialsName.Length > 0)
        {
            mOwnSkinName ??= m_SkinMaterialsName[0];
            m_SkinMaterialsName[0] = material.Name;
        }
        // The skin's material has a place for the stamp but not this pet's stamp, so it is applied
        // again.
        if (CoatMaterials.HasStamp(material) && HasAccessory(RaisedPetAccType.Stamp))
            ApplyStampTexture(mStampTexture);
    }
}
