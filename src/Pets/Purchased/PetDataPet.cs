namespace DEZidaz.Pet;

/// <summary>Record of a purchased pet: the resource addresses of its model, skin and accessory.</summary>
public class PetDataPet
{
    public string Geometry = "";
    public string Texture = "";
    public string Type = "";
    public string Name = "";

    /// <summary>From 0.01 to 0.99.</summary>
    public float Dirtiness;

    /// <summary>Empty without an accessory; "/" while in transit.</summary>
    public string AccessoryGeometry = "";
    public string AccessoryTexture = "";
}
