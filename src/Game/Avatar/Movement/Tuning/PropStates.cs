namespace DEZidaz.Avatar;

/// <summary>Prop that an avatar can use, with its sound and its animation, such as a flute.</summary>
[SceneRecord]
public class PropStates
{
    public string _Name = "";
    public EquipObject[] _Objects = [];
    public SoundClip? _SoundClip;

    /// <summary>Name of the canned animation.</summary>
    public string _AnimState = "";
    public bool _QuitOnAnimEnd;
    public bool _QuitOnPlayerMove;
    public bool _FreezePlayer;
}
