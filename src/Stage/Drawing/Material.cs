namespace Zidaz;

/// <summary>
/// Material: a shader with named property values. The values are kept when the shader changes. Setting a property that
/// the shader doesn't have is ignored.
/// </summary>
public sealed class Material : Asset
{
    private const int FirstCloth = 4;

    private static readonly Color Blush = new(1, .77f, .72f);
    private static readonly Color Rose = new(1, .48f, .4f);
    private static readonly Color EyeWhite = new(.95f, .89f, .85f);

    private static readonly Shader Diffuse = Shader.Find("Diffuse")!;
    private readonly Dictionary<string, MaterialValue> mValues = [];
    private Shader mShader = Diffuse;
    private Color mColor = Color.White;
    private Texture? mMainTexture;

    public Material() { }

    public Material(Shader shader)
    {
        Name = shader.Name;
        Shader = shader;
    }

    public Material(Material original)
    {
        Name = original.Name;
        mShader = original.mShader;
        ActiveShader = original.ActiveShader;
        mColor = original.mColor;
        mMainTexture = original.mMainTexture;
        MainOffset = original.MainOffset;
        MainScale = original.MainScale;
        foreach (var (name, value) in original.mValues)
            mValues[name] = value;
    }

    public Shader Shader
    {
        get => mShader;
        set
        {
            // A highlight draws a rim on top of the previous shader, which stays in use.
            if (value.Kind != ShaderKind.Highlight)
                ActiveShader = value;
            Write(ref mShader, value);
        }
    }

    public Color Color
    {
        get => mColor;
        set => Write(ref mColor, value);
    }

    public Texture? MainTexture
    {
        get => mMainTexture;
        set => Write(ref mMainTexture, value);
    }

    public Vector2 MainOffset
    {
        get;
        set => Write(ref field, value);
    }

    public Vector2 MainScale
    {
        get;
        set => Write(ref field, value);
    } = Vector2.One;

    /// <summary>The property "_RimColor". Set the shader first.</summary>
    public Color RimColor
    {
        get => GetColor("_RimColor");
        set => Set("_RimColor", value);
    }

    /// <summary>The property "_RimPower". Higher values make the rim narrower.</summary>
    public float RimPower
    {
        get => GetFloat("_RimPower");
        set => Set("_RimPower", value);
    }

    /// <summary>The shader in use, or the one underneath a highlight.</summary>
    internal Shader ActiveShader { get; private set; } = Diffuse;

    /// <summary>Version number. Rises with each change.</summary>
    internal int Version { get; private set; }

    /// <summary>Renderer that owns this copy, or null for a shared material.</summary>
    internal Renderer? Holder { get; set; }

    /// <summary>Color palette for clothes: the pixels of "_DetailTex". Shaders with layers treat a single pixel as a normal texture.</summary>
    internal Texture? Cloth =>
        GetTexture("_DetailTex") is { IsDestroyed: false } cloth
        && (ActiveShader.Kind == ShaderKind.Lit || cloth is { Width: > 1, Height: 1 })
            ? cloth
            : null;

    /// <summary>
    /// Gets the tint colors of a figure's regions. 1 to 3 are skin, hair and eyes of children, or coat, belly and
    /// markings of pets; 4 is body paint, and 5 the colored part of a toy block. Hair has a material of its own, in
    /// which its color is also called "_SkinColor". 6 are cheeks and lips, 7 the whites of the eyes: they show only on
    /// dark skin, where the eyes would be lost. The colors of <see cref="Cloth"/> start at 4.
    /// </summary>
    internal void GetRegions(Span<Color> regions)
    {
        regions.Fill(Color.White);
        if (mValues.Count == 0)
            return;
        regions[1] = GetColor("_SkinColor") * GetColor("_PrimaryColor");
        regions[2] = mValues.ContainsKey("_HairColor")
            ? GetColor("_HairColor")
            : GetColor("_SkinColor") * GetColor("_SecondaryColor");
        regions[3] = GetColor("_EyeColor") * GetColor("_TertiaryColor");
        regions[4] = GetColor("_WarColor");
        regions[5] = GetColor("_MaskColor");
        var skin = regions[1];
        var isDark = skin.Brightness < .5f;
        regions[6] = isDark ? Color.Lerp(skin, Rose, .5f) : skin * Blush;
        regions[7] = isDark ? EyeWhite : skin;
        if (Cloth is not { } cloth)
            return;
        for (var i = 0; i < Math.Min(cloth.Width, FirstCloth); i++)
            regions[FirstCloth + i] = cloth.GetPixel(i, 0);
    }

    public bool Has(string property) =>
        mShader.Properties.Contains(property) || ActiveShader.Properties.Contains(property);

    public Color GetColor(string property) => property == "_Color" ? mColor : Find(property).Color;

    public float GetFloat(string property) => Find(property).Number;

    public Texture? GetTexture(string property) => property == "_MainTex" ? mMainTexture : Find(property).Texture;

    public void Set(string property, Color value)
    {
        if (property == "_Color")
            Color = value;
        else
            Write(property, Find(property) with { Color = value });
    }

    public void Set(string property, float value) => Write(property, Find(property) with { Number = value });

    public void Set(string property, Texture? value)
    {
        if (property == "_MainTex")
            MainTexture = value;
        else
            Write(property, Find(property) with { Texture = value });
    }

    private void Write<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Version++;
        FramePainter.Invalidate();
    }

    private MaterialValue Find(string property) =>
        mValues.TryGetValue(property, out var value) ? value : MaterialValue.Unset;

    private void Write(string property, MaterialValue value)
    {
        if (!Has(property))
            return;
        mValues[property] = value;
        Version++;
        FramePainter.Invalidate();
    }
}
