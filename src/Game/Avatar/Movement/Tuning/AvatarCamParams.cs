namespace DEZidaz.Avatar;

/// <summary>Settings of the camera for an avatar.</summary>
[SceneRecord]
public class AvatarCamParams
{
    public const float _MinCameraDistance = 2;

    /// <summary>Yaw, pitch and distance.</summary>
    public Vector3 _Polar = new(0, 30, -5);
    public float _FocusHeight = 2;
    public float _Speed = 5;
    public float _MaxCameraDistance = 15;
    public bool _IgnoreCollision;

    public AvatarCamParams Clone() => (AvatarCamParams)MemberwiseClone();
}
