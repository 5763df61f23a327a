namespace DEZidaz.Pet;

/// <summary>
/// Sets the shader properties of a pet's materials: the three coat colors and the textures over them. If a material has no property for a
/// pattern or a detail texture, its main texture is replaced.
/// </summary>
internal static class CoatMaterials
{
    private const string ColorMask = "_ColorMask";
    private const string Detail = "_DetailTex";
    private const string Bumps = "_BumpMap";
    private const string Pattern = "_PatternTexture";
    private const string Marks = "_Decal1";
    private const string MarkColor = "_WarColor";
    private const string Stamp = "_DecalMap";
    private const string StampOpacity = "_DecalOpacity";
    private const float StampStrength = .75f;

    /// <summary>Sorts the colors of a record by their order field.</summary>
    public static Color[] Sort(RaisedPetColor[] kept)
    {
        var colors = new Color[kept.Length];
        foreach (var color in kept)
            if ((uint)color.Order < (uint)colors.Length)
                colors[color.Order] = new Color(color.Red, color.Green, color.Blue);
        return colors;
    }

    /// <summary>Sets the colors and returns the mask texture that assigns them to areas.</summary>
    public static Texture? Dye(Material coat, string[] names, Color[] colors)
    {
        foreach (var (name, color) in names.Zip(colors))
            coat.Set(name, color);
        return coat.GetTexture(ColorMask);
    }

    public static void ShowColors(IEnumerable<Renderer> body, string[] names, Color[] colors)
    {
        foreach (var material in body.SelectMany(part => part.Materials))
        foreach (var (name, color) in names.Zip(colors))
            if (material.Has(name))
                material.Set(name, color);
    }

    /// <summary>
    /// Reads the colors from the first renderer that isn't white; properties that no material has are white.
    /// </summary>
    public static Color[] ReadColors(IEnumerable<Renderer> body, string[] names)
    {
        Color[] colors = [Color.White, Color.White, Color.White];
        foreach (var part in body)
        {
            foreach (var material in part.Materials)
                for (var i = 0; i < Math.Min(colors.Length, names.Length); i++)
                    if (material.Has(names[i]))
                        colors[i] = material.GetColor(names[i]);
            if (colors[0] != Color.White)
                break;
        }
        return colors;
    }

    public static void ShowTexture(Renderer body, Texture? texture)
    {
        foreach (var material in body.Materials)
            Show(material, Detail, texture);
    }

    public static Texture? ReadTexture(Material coat) => coat.Has(Detail) ? coat.GetTexture(Detail) : coat.MainTexture;

    /// <summary>Replaces the normal map and returns the previous one.</summary>
    public static Texture? ShowBumps(Renderer body, Texture? texture)
    {
        Texture? former = null;
        foreach (var material in body.Materials)
        {
            if (!material.Has(Bumps))
                continue;
            former = former.OrNull() ?? material.GetTexture(Bumps);
            material.Set(Bumps, texture);
        }
        return former;
    }

    public static void ShowPattern(Material coat, Texture? texture) => Show(coat, Pattern, texture);

    /// <summary>Shows white marks in a color, whatever the color of the coat below them.</summary>
    public static void ShowMarks(Renderer body, Texture? marks, Color coat, Color color)
    {
        foreach (var material in body.Materials)
        {
            material.Set(Marks, marks);
            material.Set(MarkColor, new Color(Tint(coat.R, color.R), Tint(coat.G, color.G), Tint(coat.B, color.B)));
        }

        // The shader multiplies all textures by the color of the coat.
        static float Tint(float below, float wanted) => wanted / Math.Max(below, .1f);
    }

    public static bool HasStamp(Material coat) => coat.Has(Stamp);

    public static void ShowStamp(Material coat, Texture? texture)
    {
        if (!coat.Has(Stamp))
            return;
        coat.Set(Stamp, texture);
        coat.Set(StampOpacity, texture == null ? 0 : StampStrength);
    }

    private static void Show(Material material, string property, Texture? texture)
    {
        if (material.Has(property))
            material.Set(property, texture);
        else
            material.MainTexture = texture;
    }
}
