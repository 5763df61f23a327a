namespace DEZidaz.Pet;

/// <summary>An accessory type that a kind of pet can wear: attachment point and shop category.</summary>
[SceneRecord]
public class RaisedPetAccInfo
{
    public RaisedPetAccType _Type = RaisedPetAccType.Hat;
    public int _CatID = 280;
    public string _BoneName = "";
    public Vector3 _PositionOffset;
    public Vector3 _Rotation;
    public Vector3 _Scale = Vector3.One;

    /// <summary>Animation played when the accessory is put on.</summary>
    public string _AnimName = "Dance01";
}
