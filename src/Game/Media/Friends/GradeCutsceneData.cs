namespace MyFriends;

using DEZidaz;

/// <summary>Films for a school year.</summary>
[SceneRecord]
public class GradeCutsceneData
{
    public string _Name = "";
    public Grade _Grade;

    /// <summary>Films by land, in the order of the lands.</summary>
    public MapData[] _MapData = [];
}
