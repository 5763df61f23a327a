namespace DEZidaz;

/// <summary>Which kinds of sources an input may use on which platform.</summary>
[SceneRecord]
public class PlatformConfig
{
    public GroupType _GroupType;
    public List<InputTypePlatformMap> _InputTypePlatformMap = [];
}
