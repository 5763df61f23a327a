namespace MyFriends;

/// <summary>What is heard when a finger comes to a film of this name.</summary>
[SceneRecord]
public class ActorRollOverVO
{
    public string _Actor = "";
    public SoundClip? _RollOverVo;
}
