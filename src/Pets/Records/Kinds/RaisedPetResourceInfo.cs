namespace DEZidaz.Pet;

/// <summary>One of the models of an age.</summary>
[SceneRecord]
public class RaisedPetResourceInfo
{
    public string _Name = "";
    public Gender _Gender = Gender.Male;

    /// <summary>The model's address, which pets keep as their Geometry.</summary>
    public string _Prefab = "";
    public string _TextureTypeName = "WyrmlingBoyBashFul";

    /// <summary>The shelf with colours for it.</summary>
    public int _ColorKitCatID = 279;
}
