namespace DEZidaz.Pet;

/// <summary>What a pet can wear; others count from here on.</summary>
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
