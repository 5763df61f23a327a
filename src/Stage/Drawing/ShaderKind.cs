namespace Zidaz;

/// <summary>What a shader makes of a surface.</summary>
internal enum ShaderKind
{
    /// <summary>Soft light of sun and sky, with shadows and fog.</summary>
    Lit,

    /// <summary>Lit, with pictures laid over one another: skin, eyes, paint.</summary>
    Figure,

    /// <summary>Own colours, whatever the light.</summary>
    Unlit,

    Water,

    /// <summary>Sprites, texts, lines and particles: pictures with soft edges.</summary>
    Flat,

    /// <summary>Adds its light to what stands behind.</summary>
    Glow,

    /// <summary>A soft shadow below a projector.</summary>
    Spot,

    /// <summary>A rim over the look that the material had before.</summary>
    Highlight,

    /// <summary>Writes only the alpha of a whole picture.</summary>
    Alpha,

    /// <summary>Makes a whole picture brighter or darker.</summary>
    Flash,

    /// <summary>Shows nothing, yet hides what is drawn behind it afterwards.</summary>
    Hole,
}
