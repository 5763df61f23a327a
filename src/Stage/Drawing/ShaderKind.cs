namespace Zidaz;

/// <summary>Lighting model and blending of a shader.</summary>
internal enum ShaderKind
{
    /// <summary>Soft sunlight and ambient light, with shadows and fog.</summary>
    Lit,

    /// <summary>Like Lit, with several layered textures for skin, eyes and paint.</summary>
    Figure,

    /// <summary>Ignores lighting.</summary>
    Unlit,

    Water,

    /// <summary>Alpha blended: sprites, text, lines and particles.</summary>
    Flat,

    /// <summary>Additive blending for glowing effects.</summary>
    Glow,

    /// <summary>Blob shadow of a <see cref="Projector"/>.</summary>
    Spot,

    /// <summary>Rim light on top of the material's previous shader.</summary>
    Highlight,

    /// <summary>Post-processing: changes only the alpha of the image.</summary>
    Alpha,

    /// <summary>Post-processing: brightens or darkens the image.</summary>
    Flash,

    /// <summary>Invisible, but writes depth, so that it hides whatever is drawn behind it later.</summary>
    Hole,
}
