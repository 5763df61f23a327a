namespace DEZidaz;

/// <summary>Input source: touch gestures.</summary>
[SceneRecord]
public class TouchConfig
{
    public TouchID[] _Touches = [];
    public Values _Values = new();
}
