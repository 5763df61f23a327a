namespace DEZidaz.Pet;

/// <summary>Maps shop items to accessory types; None for items that pets can't wear.</summary>
internal static class PetGoods
{
    private const int SaddleCategory = 380;
    private const int MaterialsCategory = 667;

    public static RaisedPetAccType KindOf(int category) =>
        category switch
        {
            SaddleCategory => RaisedPetAccType.Saddle,
            MaterialsCategory => RaisedPetAccType.Materials,
            _ => RaisedPetAccType.None,
        };

    /// <summary>A coat consists of materials, or of a texture only.</summary>
    public static RaisedPetAccType KindOf(ItemData good) =>
        good.HasCategory(SaddleCategory) ? RaisedPetAccType.Saddle
        : !good.HasCategory(MaterialsCategory) ? RaisedPetAccType.None
        : string.IsNullOrEmpty(good.AssetName) && good.Texture is { Length: > 0 } ? RaisedPetAccType.Texture
        : RaisedPetAccType.Materials;

    public static RaisedPetAccType KindOf(string name)
    {
        for (var kind = RaisedPetAccType.Hat; kind <= RaisedPetAccType.Bowties; kind++)
            if (kind.ToString() == name)
                return kind;
        Log.Error("Accessory type not found");
        return RaisedPetAccType.None;
    }
}
