namespace DEZidaz;

/// <summary>What a pet can wear; others count from here on.</summary>
public enum RaisedPetAccType
{
    None = 0,
    Saddle = 4,
}
