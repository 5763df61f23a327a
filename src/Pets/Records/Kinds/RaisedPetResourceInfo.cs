namespace DEZidaz.Pet;

/// <summary>A model for pets of one age.</summary>
[SceneRecord]
public class RaisedPetResourceInfo
{
    public string _Name = "";
    public Gender _Gender = Gender.Male;

    /// <summary>Address of the model; a pet's record stores it as Geometry.</summary>
    public string _Prefab = "";
    public string _TextureTypeName = "WyrmlingBoyBashFul";

    /// <summary>Shop category with colors for this model.</summary>
    public int _ColorKitCatID = 279;
}
