namespace DEZidaz;

[SceneRecord]
public class GradeData
{
    public string _Name = "";
    public Grade _Grade;
    public ParentUI[] _ParentUI = [];
}
