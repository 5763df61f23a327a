namespace DEZidaz.Certificate;

[SceneRecord]
public class GradeInfo
{
    public string _Name = "";
    public Grade _Grade;
    public MapsData[] _MapInformation = [];
}
