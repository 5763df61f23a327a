namespace DEZidaz.Avatar;

/// <summary>Something that an avatar can take and do, such as a flute to play.</summary>
[SceneRecord]
public class PropStates
{
    public string _Name = "";
    public EquipObject[] _Objects = [];
    public SoundClip? _SoundClip;

    /// <summary>Played as a canned animation.</summary>
    public string _AnimState = "";
    public bool _QuitOnAnimEnd;
    public bool _QuitOnPlayerMove;
    public bool _FreezePlayer;
}
