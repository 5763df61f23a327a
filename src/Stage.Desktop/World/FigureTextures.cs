namespace Zidaz.Desktop;

/// <summary>Layered textures of children and pets. The shader is compiled for the layers that a material has; others cost nothing.</summary>
internal sealed class FigureTextures(Gpu gpu)
{
    private const int FirstUnit = 2;
    private const int FirstLayer = 5;
    private const int MaxLayers = 5;

    /// <summary>Coats that are darker than this also darken their pattern.</summary>
    private const float Darkest = .1f;

    public const uint LastUnit = FirstUnit + FirstLayer + MaxLayers;

    private static readonly string[] Samplers =
    [
        "detail",
        "mask",
        "eyes",
        "eyeMask",
        "bump",
        "layer1",
        "layer2",
        "layer3",
        "layer4",
        "layer5",
    ];
    private static readonly string[] LayerDefines =
    [
        "DETAIL",
        "MASK",
        "EYES",
        "EYEMASK",
        "BUMP",
        "LAYER1",
        "LAYER2",
        "LAYER3",
        "LAYER4",
        "LAYER5",
    ];

    /// <summary>Layers on top of the skin, from bottom to top, with the material properties that tint them.</summary>
    private static readonly (string Picture, string Tint)[] Layers =
    [
        ("_Highlight", ""),
        ("_PatternTexture", ""),
        ("_Decal1", "_WarColor"),
        ("_Decal2", "_WarColor"),
        ("_DecalMap", "_DecalOpacity"),
        ("_DecalTex", ""),
        ("_DecalTex2", ""),
    ];

    private readonly Dictionary<int, string> mDefines = [];
    private readonly uint[] mTextures = new uint[Samplers.Length];
    private readonly Vector4[] mTints = new Vector4[MaxLayers];
    private readonly Vector3[] mMaskColors = new Vector3[3];

    public static void NameSamplers(GpuProgram program)
    {
        for (var i = 0; i < Samplers.Length; i++)
            program.Set(Samplers[i], FirstUnit + i);
    }

    /// <summary>Uploads the textures and returns the preprocessor definitions that select the shader variant.</summary>
    public string Prepare(Material material)
    {
        Array.Clear(mTextures);
        if (material.Cloth == null)
            TrySetTexture(0, material, "_DetailTex");
        TrySetTexture(1, material, "_DetailMask");
        if (mTextures[1] == 0)
            TrySetTexture(1, material, "_ColorMask");
        TrySetTexture(2, material, "_DetailEyes");
        TrySetTexture(3, material, "_EyeColorMask");
        TrySetTexture(4, material, "_BumpMap");
        var count = 0;
        foreach (var (picture, tint) in Layers)
        {
            if (count == MaxLayers || !TrySetTexture(FirstLayer + count, material, picture))
                continue;
            var color =
                tint == "_WarColor"
                    ? material.GetColor(tint)
                    : Color.White.WithAlpha(tint.Length == 0 ? 1 : material.GetFloat(tint));
            mTints[count++] = new Vector4(color.R, color.G, color.B, color.A);
        }
        var key = 0;
        for (var i = 0; i < mTextures.Length; i++)
            if (mTextures[i] != 0)
                key |= 1 << i;
        if (!mDefines.TryGetValue(key, out var words))
            mDefines[key] = words = string.Join(
                ' ',
                ["TEXTURE", "FIGURE", .. LayerDefines.Where((_, i) => (key >> i & 1) != 0)]
            );
        return words;
    }

    /// <summary>Sets the uniforms of the shader. Call it after <see cref="Prepare"/> with the same material.</summary>
    public void Apply(GpuProgram program, Material material)
    {
        for (var i = 0; i < mTextures.Length; i++)
            if (mTextures[i] != 0)
                gpu.Bind(FirstUnit + i, mTextures[i]);
        var isPet = material.Has("_ColorMask");
        mMaskColors[0] = ColorOf(material, isPet ? "_PrimaryColor" : "_SkinColor");
        mMaskColors[1] = ColorOf(material, isPet ? "_SecondaryColor" : "_EyeColor");
        mMaskColors[2] = ColorOf(material, isPet ? "_TertiaryColor" : "_WarColor");
        program.Set("maskColors", mMaskColors);
        program.Set("eyeColor", ColorOf(material, "_EyeColor"));
        // The shader multiplies everything by the color of the coat, but the pattern of a pet's coat keeps its own colors.
        program.Set(
            "detailTint",
            isPet ? Vector3.One / Vector3.Max(ColorOf(material, "_PrimaryColor"), new Vector3(Darkest)) : Vector3.One
        );
        program.Set("tints", mTints);
    }

    private bool TrySetTexture(int index, Material material, string property)
    {
        if (!material.Has(property) || material.GetTexture(property) is not { } texture || texture == null)
            return false;
        mTextures[index] = GpuTexture.Of(gpu, texture);
        return true;
    }

    private static Vector3 ColorOf(Material material, string property)
    {
        var color = material.GetColor(property);
        return new Vector3(color.R, color.G, color.B);
    }
}
