namespace MyFriends;

/// <summary>Voice-over that plays when the pointer hovers over a film of this name.</summary>
[SceneRecord]
public class ActorRollOverVO
{
    public string _Actor = "";
    public SoundClip? _RollOverVo;
}
