namespace DEZidaz;

/// <summary>How a part is put on.</summary>
/// <param name="Bone">The path of its parent below the figure.</param>
/// <param name="Name">Of the part's object.</param>
/// <param name="SwapsMesh">Only the mesh changes if there is such a part.</param>
/// <param name="Skin">Goes onto the skin's material.</param>
/// <param name="ClonedPart">An object of the figure whose skeleton the part shares.</param>
internal readonly record struct PartFit(
    string Bone,
    string Name,
    bool SwapsMesh,
    Texture? Skin,
    string? ClonedPart,
    Gender Gender
);
