namespace DEZidaz;

/// <summary>Hair and clothes of a new child.</summary>
[SceneRecord]
public class FirstLook
{
    /// <summary>Gender that can get this look; Unknown for all.</summary>
    public Gender _Gender;
    public string _Hair = "";
    public string _HairPicture = "";
    public string _Top = "";
    public string _TopPicture = "";
    public string _Legs = "";
    public string _LegsPicture = "";
}
