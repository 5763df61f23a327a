namespace DEZidaz.Avatar;

/// <summary>
/// How an avatar moves in one medium: metres, degrees and seconds. Items change the numbers by their names, so those are part
/// of the data.
/// </summary>
[SceneRecord]
public class AvatarStateData
{
    /// <summary>The share of its speed that is left to somebody who carries something.</summary>
    private const float LoadedSpeed = .5f;

    public AvatarSubState _State;

    /// <summary>Share of the missing speed that is gained in a second.</summary>
    public float _Acceleration = 10;
    public float _RotSpeed = 100;

    /// <summary>Below this speed an avatar counts as standing still.</summary>
    public float _RestThreshold = .1f;
    public float _WalkThreshold = 3;
    public float _WalkAnimScale = .3f;
    public float _RunAnimScale = .2f;
    public float _MaxForwardSpeed = 6;

    /// <summary>Sideways on a wall.</summary>
    public float _MinForwardSpeed;
    public float _MaxBackwardSpeed = 2.5f;
    public float _MaxAirSpeed = 4.25f;

    /// <summary>Below 0 it pulls down.</summary>
    public float _Gravity = -16;
    public float _MaxForwardBackwardTilt;
    public float _MaxSidewaysTilt;

    /// <summary>How fast a pushed thing goes.</summary>
    public float _PushPower;
    public float _FidgetTimeMin = 8;
    public float _FidgetTimeMax = 12;

    /// <summary>How deep a swimmer floats.</summary>
    public float _Height = .35f;
    public AvatarCamParams _AvatarCameraParams = new();

    /// <summary>Upwards (y) and forwards (z).</summary>
    public Vector3 _JumpBack;
    public AvatarJump _JumpValues = new();
    public AvatarStateAnims _StateAnims = new();

    /// <summary>The speed that a stick asks for, from -1 to 1.</summary>
    public float GetSpeed(float ahead, bool isLoaded) =>
        ahead <= 0 ? ahead * _MaxBackwardSpeed : ahead * _MaxForwardSpeed * (isLoaded ? LoadedSpeed : 1);

    /// <summary>Shares only the names of animations.</summary>
    public AvatarStateData Clone()
    {
        var copy = (AvatarStateData)MemberwiseClone();
        copy._AvatarCameraParams = _AvatarCameraParams.Clone();
        copy._JumpValues = _JumpValues.Clone();
        return copy;
    }
}
