namespace DEZidaz;

[SceneRecord]
public class TouchConfig
{
    public TouchID[] _Touches = [];
    public Values _Values = new();
}
