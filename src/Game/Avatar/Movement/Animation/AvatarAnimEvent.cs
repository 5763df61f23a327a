namespace DEZidaz.Avatar;

/// <summary>Messages that go out at moments of a clip.</summary>
[SceneRecord]
public class AvatarAnimEvent
{
    public string _Animation = "";
    public AnimData[] _Times = [];
    public string _Function = "";
    public SceneObject? _Target;
    public SceneObject? _Parent;

    /// <summary>The moment that is being told.</summary>
    [NotInScene]
    public AnimData? mData;
}
