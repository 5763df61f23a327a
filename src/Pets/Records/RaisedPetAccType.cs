namespace DEZidaz.Pet;

/// <summary>Accessory types; a pet can wear one of each. Records store them by name.</summary>
public enum RaisedPetAccType
{
    None,
    Hat,
    Texture,
    BumpMap,
    Saddle,
    Horn,
    PatternTexture,
    Materials,
    Stamp,
    Glasses,
    Backpack,
    Shoes,
    Bowties,
}
