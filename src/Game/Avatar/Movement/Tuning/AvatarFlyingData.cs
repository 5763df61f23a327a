namespace DEZidaz.Avatar;

/// <summary>Flight record: how an avatar flies. Roll and pitch are fractions of a full turn, limits are in degrees.</summary>
[SceneRecord]
public class AvatarFlyingData
{
    public float _RollTurnRate = 1.3f;
    public float _RollDampRate = 1.8f;
    public float _YawTurnRate = 2;

    /// <summary>Fraction of the turning that is left at full speed.</summary>
    public float _YawTurnFactor = .3f;
    public float _PitchTurnRate = 1.5f;
    public float _PitchDampRate = 1.5f;
    public MinMax _Speed = new(4, 16);
    public float _Acceleration = 1.5f;
    public float _ManualFlapAccel = 2;

    /// <summary>Seconds for which a wing beat speeds up the flight.</summary>
    public float _ManualFlapTimer = 1;
    public float _SpeedDampRate = 10;
    public float _BrakeDecel = .5f;
    public float _ClimbAccelRate = .2f;
    public float _DiveAccelRate = 1;
    public float _SpeedModifierOnCollision = 1;
    public float _BounceOnCollision = 3;
    public float _GlideDownMultiplier = .5f;
    public float _GravityModifier;
    public float _GravityClimbMultiplier = 1;
    public float _GravityDiveMultiplier = 1;
    public float _FlyingMaxUpPitch = 40;
    public float _FlyingMaxDownPitch = 50;
    public float _GlidingMaxUpPitch = 30;
    public float _GlidingMaxDownPitch = 50;
    public float _MaxRoll = 40;
    public float _FlyingPositionBoostFactor = 1;

    /// <summary>Returns a copy for another avatar, with the default gravity.</summary>
    public AvatarFlyingData Clone()
    {
        var usual = new AvatarFlyingData();
        var copy = Copy();
        copy._GravityModifier = usual._GravityModifier;
        copy._GravityClimbMultiplier = usual._GravityClimbMultiplier;
        copy._GravityDiveMultiplier = usual._GravityDiveMultiplier;
        return copy;
    }

    internal AvatarFlyingData Copy()
    {
        var copy = (AvatarFlyingData)MemberwiseClone();
        copy._Speed = new MinMax(_Speed.Min, _Speed.Max);
        return copy;
    }
}
