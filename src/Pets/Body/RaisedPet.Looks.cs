namespace DEZidaz.Pet;

/// <summary>Its coat: three colours, the texture that is made of them, and its own places, sizes and bones.</summary>
public partial class RaisedPet
{
    private const string ColorMask = "_ColorMask";
    private const string Detail = "_DetailTex";

    private static readonly string[] BathBones =
    [
        "LWing04",
        "RWing04",
        "FaceL",
        "FaceR",
        "HeadJ",
        "LElb",
        "RElb",
        "LAnkl",
        "RAnkl",
        "Chst",
        "Hip",
        "Tail02",
        "Tail03",
        "Tail04",
        "Tail05",
    ];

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
    public string m_ColorMapMaterialName;
    public string[] m_ColorNames = ["_PrimaryColor", "_SecondaryColor", "_TertiaryColor"];

    /// <summary>For coats that are painted on the processor: where each colour lies.</summary>
    public Texture[] _ColorMasks;
    public Texture? _HighLightTex;
    public Texture? _ShadowTex;

    [NotInScene]
    public Dictionary<string, SkinnedRenderer> mRendererMap = [];

    public void InitTextureFromData()
    {
        if (pData is not { } data)
            return;
        if (data.pTexture == null && !pIsEggling && data.Colors is { } colors)
        {
            data.pTexture = GenerateTexture(colors);
            data.pTextureBMP = null;
        }
        if (data.pTexture != null)
            UpdateTexture(Owner, data.pTexture);
    }

    /// <summary>Null for a pet without anything to colour.</summary>
    public Texture? GenerateTexture(RaisedPetColor[] inColors)
    {
        var colors = new Color[inColors.Length];
        foreach (var color in inColors)
            if ((uint)color.Order < (uint)colors.Length)
                colors[color.Order] = new Color(color.Red, color.Green, color.Blue);
        if (m_ColorMapRenderer == null || m_ColorNames.Length == 0)
            return Owner.GetBelow<Renderer>() is { } renderer
                ? CoatPainter.Paint(renderer.Materials[0].MainTexture, colors, _ColorMasks, _HighLightTex, _ShadowTex)
                : null;
        if (FindColorMapMaterial() is not { } material)
            return null;
        for (var i = 0; i < Math.Min(colors.Length, m_ColorNames.Length); i++)
            material.Set(m_ColorNames[i], colors[i]);
        return material.GetTexture(ColorMask);
    }

    public void UpdateTexture(SceneObject inObject, Texture? inTexture)
    {
        if (FindCoat(inObject) is not { } coat)
            return;
        foreach (var name in m_SkinMaterialsName)
            if (Utilities.FindMaterialIdx(coat.Owner, name) is >= 0 and var index)
                Utilities.SetObjectTexture(coat.Owner, index, inTexture);
    }

    /// <summary>Colours every part that knows the three colours.</summary>
    public void SetColors(bool inSave, Color inPrimary, Color inSecondary, Color inTertiary)
    {
        Color[] colors = [inPrimary, inSecondary, inTertiary];
        foreach (
            var material in mRendererMap
                .Values.Where(renderer => renderer != null)
                .SelectMany(renderer => renderer.Materials)
        )
            for (var i = 0; i < Math.Min(colors.Length, m_ColorNames.Length); i++)
                if (material.Has(m_ColorNames[i]))
                    material.Set(m_ColorNames[i], colors[i]);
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
        if (data.Colors is { Length: >= 3 })
            SetColors(false, data.GetColor(0), data.GetColor(1), data.GetColor(2));
        else
            SetColorsFromMaterial();
    }

    /// <summary>Takes the colours that the model brings.</summary>
    public void SetColorsFromMaterial()
    {
        Color[] colors = [Color.White, Color.White, Color.White];
        foreach (var renderer in mRendererMap.Values)
        {
            if (renderer == null)
                continue;
            foreach (var material in renderer.Materials)
                for (var i = 0; i < Math.Min(colors.Length, m_ColorNames.Length); i++)
                    if (material.Has(m_ColorNames[i]))
                        colors[i] = material.GetColor(m_ColorNames[i]);
            if (colors[0] != Color.White)
                break;
        }
        SetColors(false, colors[0], colors[1], colors[2]);
    }

    /// <summary>Head, and the places where it can be stroked.</summary>
    public virtual void InitBones()
    {
        if (!pIsEggling)
            SetHeadBoneFind(_Bone_HeadScale);
        var type = pTypeInfo ?? RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(pData?.PetTypeID ?? 0);
        foreach (var part in GetPettingParts(type))
            SetPettingBone(part._ParentBone, part._BoneName, part._Offset, part._CollRadius);
        SetSparePart(null);
    }

    public virtual string[] GetBathBoneArray() => [.. BathBones];

    public string GetHeadBoneName() => _Bone_Head;

    public void RestoreScale() => SetScale(1);

    public void SetBirthScale() => SetScale(pChosenType?._BirthScale ?? 1);

    public void SetPlayScale() => SetScale(pCurAgeData?._PlayScale ?? 1);

    public void SetBathScale() => SetScale(pCurAgeData?._BathScale ?? 1);

    private void SetScale(float scale) => transform.LocalScale = new Vector3(scale);

    private void MapRenderers()
    {
        foreach (var renderer in Owner.GetAllBelow<SkinnedRenderer>(inactive: true))
            mRendererMap[renderer.Name] = renderer;
        if (m_ColorMapRenderer == null)
            m_ColorMapRenderer = Owner.GetBelow<SkinnedRenderer>(inactive: true);
        if (_Colors.Length >= 3)
            SetColors(false, _Colors[0], _Colors[1], _Colors[2]);
    }

    /// <summary>Boys have a curl, girls a bow; below a hat neither.</summary>
    private void ShowTuft(bool on)
    {
        var isGirl = pData?.Gender == Gender.Female;
        foreach (var (name, isOwn) in new[] { ("He", !isGirl), ("She", isGirl) })
            if (Utilities.FindChildTransform(Owner, name, includeInactive: true) is { } tuft)
                tuft.LocalScale = new Vector3(on && isOwn ? 1 : Hidden);
    }

    // Nothing at all would leave the bone without a direction.
    private const float Hidden = .001f;

    private Material? FindColorMapMaterial() =>
        m_ColorMapRenderer == null
            ? null
            : Array.Find(m_ColorMapRenderer.Materials, material =>
                material.Name.Contains(m_ColorMapMaterialName, StringComparison.Ordinal)
            );
}
