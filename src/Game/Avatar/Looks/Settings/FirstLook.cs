namespace DEZidaz;

/// <summary>A look that a new child can choose to begin with. An empty part stays as all children have it.</summary>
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
