namespace DEZidaz;

/// <summary>Type of input source, with the platforms to which a rule applies.</summary>
[SceneRecord]
public class InputTypePlatformMap
{
    public InputType _InputType;
    public List<Platform.PlatformType> _Platforms = [];
}
