namespace DEZidaz.Pet;

/// <summary>What a pet can wear, one thing of each kind. Its record has them by name.</summary>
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
