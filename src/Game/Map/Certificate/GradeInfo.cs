namespace DEZidaz.Certificate;

/// <summary>Pictures of the certificates in one grade.</summary>
[SceneRecord]
public class GradeInfo
{
    public string _Name = "";
    public Grade _Grade;
    public MapsData[] _MapInformation = [];
}
