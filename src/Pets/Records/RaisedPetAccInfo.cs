namespace DEZidaz.Pet;

/// <summary>Something a kind of pet can wear: where it sits and which shelf has it.</summary>
[SceneRecord]
public class RaisedPetAccInfo
{
    public RaisedPetAccType _Type = RaisedPetAccType.Hat;
    public int _CatID = 280;
    public string _BoneName = "";
    public Vector3 _PositionOffset;
    public Vector3 _Rotation;
    public Vector3 _Scale = Vector3.One;

    /// <summary>How the pet shows that it likes it.</summary>
    public string _AnimName = "Dance01";
}
