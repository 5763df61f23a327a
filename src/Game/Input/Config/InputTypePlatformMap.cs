namespace DEZidaz;

[SceneRecord]
public class InputTypePlatformMap
{
    public InputType _InputType;
    public List<Platform.PlatformType> _Platforms = [];
}
