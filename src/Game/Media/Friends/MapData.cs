namespace MyFriends;

/// <summary>Films of a land.</summary>
[SceneRecord]
public class MapData
{
    public string _Name = "";

    /// <summary>Path of the archive, followed by the name of the picture in it.</summary>
    public string _IconPath = "";
    public SoundClip? _RollOverVo;

    /// <summary>Films in the order in which the child meets them.</summary>
    public CutsceneData[] _Cutscenes = [];
}
