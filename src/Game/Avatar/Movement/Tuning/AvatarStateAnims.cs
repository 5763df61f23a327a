/*
 * Names the animations for an AvatarStateData, whose Clone shares this object, so a change here
 * reaches the clones too.
 */
namespace DEZidaz.Avatar;

/// <summary>Animations of an avatar in one medium.</summary>
[SceneRecord]
public class AvatarStateAnims
{
    public string _Idle = "";
    public string _Walk = "";
    public string _Run = "";
    public string _RunLeft = "";
    public string _RunRight = "";
    public string _FaceIn = "";
    public string _FaceIdle = "";
    public string[] _Fidgets = [];
}
