namespace DEZidaz.Avatar;

/// <summary>
/// Flight model, for pets as well as for an avatar's own wings: stick, slope, wing beats and brakes change the speed, and the flight goes
/// where the nose points. Roll and pitch are fractions of a full turn; a negative pitch is nose up.
/// </summary>
public sealed class Flight
{
    /// <summary>Speed below which a flight becomes a hover.</summary>
    public const float MinHoverSpeed = 1;

    private const float FullTurn = 360;
    private const float TakeOffSeconds = .5f;
    private const float SpeedPerVelocity = 1.2f;

    /// <summary>Rate at which the attitude follows an aiming stick.</summary>
    private const float AimRate = 5;

    /// <summary>Full turns per second for each unit of a turn rate.</summary>
    private const float TurnPerRate = .2f;

    /// <summary>Fraction of the attitude that is lost per second for each unit of a damp rate.</summary>
    private const float DampPerRate = 1.2f;
    private const float LeastPitchTurn = .5f;

    /// <summary>Degrees per second for a roll of a full turn.</summary>
    private const float BankTurn = 750;

    /// <summary>Speed at which turning is slowest.</summary>
    private const float FastestTurner = 120;

    private const float SpeedDamp = .02f;
    private const float GlideDamp = .25f;
    private const float SlopePush = 100;
    private const float FlapPush = 10;
    private const float BoostPush = 20;
    private const float BrakeForce = 3;
    private const float GlideStart = 500;
    private const float CatchUpSpeed = .4f;
    private const float LeastSinking = 10;
    private const float Level = .001f;
    private const float ImpactRate = 5;

    /// <summary>Pitch of other players in degrees, for each meter per second at which they rise.</summary>
    private const float OthersPitch = -5;

    /// <summary>Roll of other players in degrees, for each degree that they turn.</summary>
    private const float OthersRoll = 25;
    private const float OthersMostLean = 45;
    private const float OthersRollRate = .5f;

    private float mTurnFactor = 1;
    private float mSlowness;
    private float mSlownessFade;
    private float mGlideTakeOffLeft;

    /// <summary>Flight record; without one, the flight can't be steered.</summary>
    public AvatarFlyingData? Data { get; set; } = new();
    public FlyingState Phase { get; set; } = FlyingState.TakeOff;

    /// <summary>True if the flight sinks like a glider.</summary>
    public bool IsGliding { get; set; }

    /// <summary>True if the avatar flies on its own wings, with which it can neither brake nor hover.</summary>
    public bool HasOwnWings { get; set; }
    public float Speed { get; set; }
    public float Roll { get; set; }
    public float Pitch { get; set; }
    public float FlapLeft { get; set; }
    public float BoostLeft { get; set; }
    public float TakeOffLeft { get; set; } = 3;
    public bool IsBraking { get; private set; }

    /// <summary>Top speed for the latest wing beats.</summary>
    public float MaxSpeed { get; private set; }

    /// <summary>In Euler angles.</summary>
    public Vector3 Attitude => new(Pitch * FullTurn, 0, Roll * FullTurn);

    /// <summary>Calculates the attitude of another player, of whose flight only the speed is known.</summary>
    /// <param name="lean">Current attitude.</param>
    public static Vector3 Lean(Vector3 lean, float rising, float turning, float delta)
    {
        var pitch = Math.Clamp(rising * OthersPitch, -OthersMostLean, OthersMostLean);
        var roll = Math.Clamp(turning * OthersRoll, -OthersMostLean, OthersMostLean);
        return new Vector3(Maths.Lerp(lean.X, pitch, delta), 0, Maths.Lerp(lean.Z, roll, delta * OthersRollRate));
    }

    /// <summary>Starts the flight level, at the speed that the avatar has.</summary>
    public void TakeOff(Vector3 velocity)
    {
        TakeOffLeft = TakeOffSeconds;
        Launch(velocity);
    }

    public void TakeOffGliding(Vector3 velocity, float seconds)
    {
        mGlideTakeOffLeft = seconds;
        Launch(velocity);
    }

    /// <summary>Advances the flight by one tick and returns the new velocity.</summary>
    /// <param name="nose">Direction in which the nose points.</param>
    /// <param name="velocity">Current velocity.</param>
    public Vector3 Step(in FlightControls controls, Vector3 nose, Vector3 velocity, float delta)
    {
        switch (Phase)
        {
            case FlyingState.TakeOff:
                TakeOffLeft -= delta;
                if (TakeOffLeft > 0)
                    return velocity with { Y = velocity.Y * (1 - delta) };
                Phase = velocity.Length() < MinHoverSpeed ? FlyingState.Hover : FlyingState.Normal;
                return velocity;
            case FlyingState.TakeOffGliding:
                mGlideTakeOffLeft -= delta;
                if (mGlideTakeOffLeft < 0)
                    Phase = FlyingState.Normal;
                return velocity;
            case FlyingState.Normal or FlyingState.Hover:
                return Steer(controls, nose, velocity, delta);
            case FlyingState.SkimOverWater:
                velocity = Steer(controls with { Ahead = Math.Max(controls.Ahead, 0) }, nose, velocity, delta);
                Speed = Math.Max(Speed - controls.WaterDrag * delta, 0);
                return velocity with { Y = Math.Max(velocity.Y, 0) };
            default:
                return velocity;
        }
    }

    public Vector3 Steer(in FlightControls controls, Vector3 nose, Vector3 velocity, float delta)
    {
        if (Data is not { } data)
            return velocity;
        IsBraking = controls.Brakes;
        Tilt(data, controls, delta);
        if (Speed > data._Speed.Min)
            Speed *= 1 - SpeedDamp * data._SpeedDampRate * (IsGliding ? GlideDamp : 1) * delta;
        if (!IsBraking && Phase != FlyingState.Hover)
            FollowSlope(data, delta);
        if (controls.HasPower)
            Flap(data, controls, delta);
        if (!HasOwnWings)
            BrakeAndHover(data, delta);
        var swiftness = controls.Swiftness;
        if (IsGliding)
        {
            if (controls.Ahead > 0 && Phase == FlyingState.Hover)
                Speed += delta * GlideStart * controls.Ahead;
            swiftness = Math.Max(swiftness, 1);
        }
        velocity = nose * (swiftness * Speed * (1 - mSlowness) * (1 + CatchUpSpeed * controls.CatchUp));
        if (IsGliding)
            velocity.Y -= GetSinkSpeed(data);
        if (HasOwnWings)
            Speed = Math.Min(Speed, data._Speed.Max);
        return velocity;
    }

    /// <summary>Returns the turn for this tick in degrees: a roll makes the flight turn, in a wider curve at high speed.</summary>
    public float GetTurn(Vector3 velocity, float delta)
    {
        if (Data is not { } data)
            return 0;
        mTurnFactor = Maths.Lerp(1, data._YawTurnFactor, velocity.Length() / FastestTurner);
        return delta * mTurnFactor * Roll * data._YawTurnRate * -BankTurn;
    }

    /// <summary>Reduces the speed by a fraction, which recovers gradually.</summary>
    public void Slow(float share, float seconds)
    {
        mSlowness = seconds > 0 ? share : 0;
        mSlownessFade = seconds > 0 ? share / seconds : 0;
    }

    public void Recover(float delta) => mSlowness = Math.Max(0, mSlowness - mSlownessFade * delta);

    /// <summary>Bounces off an obstacle that the pet has detected.</summary>
    /// <param name="angle">Angle in degrees between the way and the obstacle; 0 is head-on.</param>
    /// <param name="side">-1 for an obstacle on the left, 1 for one on the right.</param>
    public void Hit(float angle, int side, float delta)
    {
        if (Data is not { } data)
            return;
        Speed *= MathF.Sin(angle * Maths.DegreesToRadians) * data._SpeedModifierOnCollision;
        var most = data._MaxRoll / FullTurn;
        Roll = Math.Clamp(data._BounceOnCollision * side * delta, -most, most);
    }

    /// <summary>Loses speed by brushing against something.</summary>
    /// <param name="share">From 0 for a graze to 1 for head-on.</param>
    public void Rub(float share, float delta)
    {
        if (Data is { } data)
            Speed = Maths.Lerp(Speed, data._Speed.Min, share * delta * ImpactRate);
    }

    /// <summary>Levels out on ground toward which the flight goes.</summary>
    public void TouchDown(float share, bool stops, float delta)
    {
        if (Pitch <= 0)
            return;
        if (stops)
            Speed = Maths.Lerp(Speed, 0, share * delta * ImpactRate);
        Pitch = Maths.Lerp(Pitch, 0, delta * ImpactRate);
    }

    private void Launch(Vector3 velocity)
    {
        Speed = SpeedPerVelocity * (velocity with { Y = 0 }).Length();
        Roll = 0;
        Pitch = 0;
        IsBraking = false;
    }

    private void Tilt(AvatarFlyingData data, in FlightControls controls, float delta)
    {
        if (controls.Aim is { } aim)
        {
            var steepest = Math.Max(data._FlyingMaxUpPitch, data._FlyingMaxDownPitch);
            Roll = Maths.Lerp(Roll, -data._MaxRoll * aim * controls.Sideways / FullTurn, delta * AimRate);
            Pitch = Maths.Lerp(Pitch, -steepest * aim * controls.Ahead / FullTurn, delta * AimRate);
        }
        else
        {
            var pitchTurn = Math.Max(mTurnFactor, LeastPitchTurn);
            Roll =
                (Roll - data._RollTurnRate * controls.Sideways * delta * TurnPerRate)
                * (1 - DampPerRate * data._RollDampRate * delta);
            Pitch =
                (Pitch - data._PitchTurnRate * controls.Ahead * pitchTurn * delta * TurnPerRate)
                * (1 - DampPerRate * data._PitchDampRate * delta);
        }
        var up = IsGliding ? data._GlidingMaxUpPitch : data._FlyingMaxUpPitch;
        var down = IsGliding ? data._GlidingMaxDownPitch : data._FlyingMaxDownPitch;
        Pitch = Math.Clamp(Pitch, -up / FullTurn, down / FullTurn);
        Roll = Math.Clamp(Roll, -data._MaxRoll / FullTurn, data._MaxRoll / FullTurn);
    }

    /// <summary>Speeds up in a dive, and slows down in a climb.</summary>
    private void FollowSlope(AvatarFlyingData data, float delta)
    {
        var rate =
            Pitch >= 0 ? data._DiveAccelRate
            : Speed > data._Speed.Min ? data._ClimbAccelRate
            : 0;
        if (rate > 0)
            Speed += rate * Pitch * delta * SlopePush;
    }

    private void Flap(AvatarFlyingData data, in FlightControls controls, float delta)
    {
        if (controls.Flaps && !IsGliding && data._ManualFlapTimer > FlapLeft)
            FlapLeft = data._ManualFlapTimer;
        if (FlapLeft <= 0)
            return;
        FlapLeft -= delta;
        BoostLeft -= delta;
        var isBoosted = BoostLeft > 0;
        MaxSpeed = data._Speed.Max * (isBoosted ? 1 + controls.BoostSpeed : 1);
        if (Speed < MaxSpeed)
            Speed += (isBoosted ? BoostPush * controls.BoostPush : FlapPush * data._ManualFlapAccel) * delta;
    }

    private void BrakeAndHover(AvatarFlyingData data, float delta)
    {
        if (IsBraking)
        {
            Speed *= 1 - BrakeForce * data._BrakeDecel * delta;
            FlapLeft = 0;
        }
        if (Speed > MinHoverSpeed && Phase == FlyingState.Hover)
        {
            Phase = FlyingState.Normal;
        }
        else if (Speed < MinHoverSpeed && Phase == FlyingState.Normal)
        {
            Speed = 0;
            Phase = FlyingState.Hover;
        }
    }

    private float GetSinkSpeed(AvatarFlyingData data)
    {
        var sinking = Math.Max(Speed, LeastSinking) * data._GlideDownMultiplier * (Pitch > 0 ? 1 : 1 - 2 * Pitch);
        var slope =
            Pitch < -Level ? data._GravityClimbMultiplier
            : Pitch > Level ? data._GravityDiveMultiplier
            : 1;
        return sinking + data._GravityModifier * (1 + slope * MathF.Sin(Pitch * MathF.PI));
    }
}
