namespace DEZidaz.Avatar;

/// <summary>Events of a clip: the moments at which a message is sent, and its receiver.</summary>
[SceneRecord]
public class AvatarAnimEvent
{
    public string _Animation = "";
    public AnimData[] _Times = [];
    public string _Function = "";
    public SceneObject? _Target;
    public SceneObject? _Parent;

    /// <summary>Moment for which the message is being sent.</summary>
    [NotInScene]
    public AnimData? mData;
}
