namespace DEZidaz;

/// <summary>What a new child may begin with instead of what all begin with; nothing keeps that.</summary>
[SceneRecord]
public class FirstLook
{
    /// <summary>Unknown for everybody.</summary>
    public Gender _Gender;
    public string _Hair = "";
    public string _HairPicture = "";
    public string _Top = "";
    public string _TopPicture = "";
    public string _Legs = "";
    public string _LegsPicture = "";
}
