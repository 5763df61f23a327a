namespace DEZidaz.Avatar;

/// <summary>How an avatar climbs walls.</summary>
[SceneRecord]
public class AvatarWallClimbParams
{
    /// <summary>Degrees that it may look past the wall when it takes hold.</summary>
    public float _AttachAngle;

    /// <summary>Metres between it and the wall.</summary>
    public float _AttachOffset;

    /// <summary>How far before and behind itself it feels for the wall.</summary>
    public float _RaycastDistance;
    public float _DetachOffset;
    public string _UpAnim = "";
    public string _DownAnim = "";
    public string _LeftAnim = "";
    public string _RightAnim = "";
    public string _PullUpAnim = "";
    public float _UpDownAnimScale = .5f;
    public float _LeftRightAnimScale = .5f;
    public float _PullUpSpeed = 2;

    /// <summary>Metres beyond the edge where it looks for a place to stand.</summary>
    public float _PullUpForwardDistance = .15f;
}
