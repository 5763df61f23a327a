namespace MyFriends;

/// <summary>The films of a land.</summary>
[SceneRecord]
public class MapData
{
    public string _Name = "";

    /// <summary>An archive, and the picture in it.</summary>
    public string _IconPath = "";
    public SoundClip? _RollOverVo;

    /// <summary>In the order in which the child meets them.</summary>
    public CutsceneData[] _Cutscenes = [];
}
