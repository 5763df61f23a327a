namespace DEZidaz;

/// <summary>Types of sources that an input may use on each platform.</summary>
[SceneRecord]
public class PlatformConfig
{
    public GroupType _GroupType;
    public List<InputTypePlatformMap> _InputTypePlatformMap = [];
}
