namespace DEZidaz.Avatar;

/// <summary>
/// Movement record: how an avatar moves in one medium, in meters, degrees and seconds. Attributes of items refer to the fields by their
/// names, so those are part of the data.
/// </summary>
[SceneRecord]
public class AvatarStateData
{
    /// <summary>Fraction of its speed that is left to an avatar that carries something.</summary>
    private const float LoadedSpeed = .5f;

    public AvatarSubState _State;

    /// <summary>Fraction of the missing speed that is gained per second.</summary>
    public float _Acceleration = 10;
    public float _RotSpeed = 100;

    /// <summary>Speed below which an avatar counts as standing still.</summary>
    public float _RestThreshold = .1f;
    public float _WalkThreshold = 3;
    public float _WalkAnimScale = .3f;
    public float _RunAnimScale = .2f;
    public float _MaxForwardSpeed = 6;

    /// <summary>Sideways speed on a wall.</summary>
    public float _MinForwardSpeed;
    public float _MaxBackwardSpeed = 2.5f;
    public float _MaxAirSpeed = 4.25f;

    /// <summary>Negative values pull down.</summary>
    public float _Gravity = -16;
    public float _MaxForwardBackwardTilt;
    public float _MaxSidewaysTilt;

    /// <summary>Speed of objects that the avatar pushes.</summary>
    public float _PushPower;
    public float _FidgetTimeMin = 8;
    public float _FidgetTimeMax = 12;

    /// <summary>Depth at which a swimmer floats.</summary>
    public float _Height = .35f;
    public AvatarCamParams _AvatarCameraParams = new();

    /// <summary>Height (y) and forward speed (z) of a recoil.</summary>
    public Vector3 _JumpBack;
    public AvatarJump _JumpValues = new();
    public AvatarStateAnims _StateAnims = new();

    /// <summary>Returns the speed for a stick position from -1 to 1.</summary>
    public float GetSpeed(float ahead, bool isLoaded) =>
        ahead <= 0 ? ahead * _MaxBackwardSpeed : ahead * _MaxForwardSpeed * (isLoaded ? LoadedSpeed : 1);

    /// <summary>Returns a copy that shares only the names of animations.</summary>
    public AvatarStateData Clone()
    {
        var copy = (AvatarStateData)MemberwiseClone();
        copy._AvatarCameraParams = _AvatarCameraParams.Clone();
        copy._JumpValues = _JumpValues.Clone();
        return copy;
    }
}
