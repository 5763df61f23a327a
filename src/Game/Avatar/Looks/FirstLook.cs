namespace DEZidaz;

/// <summary>What a new child may begin with instead of what all begin with; nothing keeps that.</summary>
[SceneRecord]
public class FirstLook
{
    /// <summary>Unknown for everybody.</summary>
    public Gender _Gender;
    public string _Hair = "", _HairPicture = "", _Top = "", _TopPicture = "", _Legs = "", _LegsPicture = "";
}
