namespace DEZidaz.Avatar;

/// <summary>Settings of an avatar for climbing walls.</summary>
[SceneRecord]
public class AvatarWallClimbParams
{
    /// <summary>Greatest angle in degrees between the avatar's direction and the wall when it takes hold.</summary>
    public float _AttachAngle;

    /// <summary>Distance from the wall in meters.</summary>
    public float _AttachOffset;

    /// <summary>Distance in front of and behind the avatar in which a raycast looks for the wall.</summary>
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

    /// <summary>Distance in meters beyond the edge at which it looks for a place to stand.</summary>
    public float _PullUpForwardDistance = .15f;
}
