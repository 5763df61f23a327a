namespace MyFriends;

using DEZidaz;

/// <summary>The films of a school year.</summary>
[SceneRecord]
public class GradeCutsceneData
{
    public string _Name = "";
    public Grade _Grade;

    /// <summary>In the order of the lands.</summary>
    public MapData[] _MapData = [];
}
