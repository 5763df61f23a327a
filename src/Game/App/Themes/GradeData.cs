namespace DEZidaz;

/// <summary>Colors of the screens in one grade.</summary>
[SceneRecord]
public class GradeData
{
    public string _Name = "";
    public Grade _Grade;
    public ParentUI[] _ParentUI = [];
}
