namespace DEZidaz.Pet;

/// <summary>A pet that is bought as it is: its model, its skin and what it wears, by their addresses.</summary>
public class PetDataPet
{
    public string Geometry = "";
    public string Texture = "";
    public string Type = "";
    public string Name = "";

    /// <summary>From .01 to .99.</summary>
    public float Dirtiness;

    /// <summary>Empty, or "/" on its way, without one.</summary>
    public string AccessoryGeometry = "";
    public string AccessoryTexture = "";
}
