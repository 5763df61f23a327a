namespace DEZidaz.Avatar;

/// <summary>
/// Flight controller of an avatar, on a pet or on its own wings: passes stick and buttons to its <see cref="Flight"/>, and applies the
/// results.
/// </summary>
internal sealed class Flyer(AvatarController figure, Flight flight, Glider glider)
{
    private const float TakeOffLift = 10;
    private const float TakeOffPush = 15;

    /// <summary>Distance in meters at which a flying pet detects obstacles.</summary>
    private const float Sight = 10;

    /// <summary>Stands for a side if no obstacle is in sight.</summary>
    private const int NoSide = 255;

    /// <summary>Distance in meters above and below the feet within which there must be ground for a landing.</summary>
    private const float LandingProbe = .5f;

    /// <summary>Rate at which a rider tilts with the ground.</summary>
    private const float LeanRate = 5;

    /// <summary>Attitude of another player, estimated from the speed.</summary>
    private Vector3 mOthersLean;

    private Transform? Bone => figure._FlyingBone;
    private Vector3 Nose => Bone == null ? figure.transform.Forward : Bone.Forward;

    public void Enter(FlyingState state)
    {
        if (state is FlyingState.TakeOff or FlyingState.TakeOffGliding)
        {
            AvatarController.mForceBraking = false;
            if (state == FlyingState.TakeOff)
                TakeOff();
            else
                glider.TakeOff();
        }
        flight.Phase = state;
        if (figure.pIsPlayer && Companion.pCurrent is { } pet && pet.pFlyCollider is { } collider)
            collider.Owner.Active = state != FlyingState.Grounded;
    }

    /// <summary>Simulates one tick in the air; both axes range from -1 to 1.</summary>
    public void Fly(float sideways, float ahead)
    {
        flight.Recover(Clock.Delta);
        var phase = flight.Phase;
        figure.pVelocity = flight.Step(ReadControls(sideways, ahead), Nose, figure.pVelocity, Clock.Delta);
        if (flight.Phase != phase)
            figure.SetFlyingState(flight.Phase);
        glider.Show();
        if (Bone != null)
            Bone.LocalEuler = flight.Attitude;
        figure.transform.Rotate(new Vector3(0, flight.GetTurn(figure.pVelocity, Clock.Delta), 0));
    }

    public void Steer(float sideways, float ahead) =>
        figure.pVelocity = flight.Steer(ReadControls(sideways, ahead), Nose, figure.pVelocity, Clock.Delta);

    /// <summary>Tilts an avatar that isn't steered here.</summary>
    public void Lean()
    {
        if (Bone == null)
            return;
        mOthersLean = Flight.Lean(mOthersLean, figure.pVelocity.Y, figure.pRotVel, Clock.Delta);
        Bone.LocalEuler = mOthersLean;
    }

    /// <summary>Tilts a rider with the ground.</summary>
    public void LeanWith(Vector3 ground)
    {
        if (!figure.pPlayerMounted || Bone == null || ground.LengthSquared() <= float.Epsilon)
            return;
        var forward = figure.transform.Forward;
        if (Vector3.Dot(ground, forward) >= 1)
            return;
        var ahead = Vector3.Cross(Vector3.Cross(ground, forward), ground);
        var share = Math.Min(Clock.Delta * LeanRate, 1);
        Bone.Rotation = Quaternion.Slerp(Bone.Rotation, Maths.Look(ahead, ground), share);
    }

    /// <summary>Loses speed by running into something.</summary>
    public void Bump(Transform body, WalkerContact contact)
    {
        var isWater = contact.Object.Tag == Swimmer.WaterName;
        var share = Math.Clamp(-Vector3.Dot(body.Forward, contact.Normal), 0, 1);
        if (!isWater)
            flight.Rub(share, Clock.Delta);
        if (contact.Normal.Y > AvatarController.SteepestLean)
            flight.TouchDown(share, !isWater && AvAvatar.pLevelState == AvatarLevelState.NORMAL, Clock.Delta);
    }

    /// <summary>Bounces off an obstacle that the pet has detected. Returns false if the flight goes past it.</summary>
    public bool Hit(Vector3 nose, Collider other)
    {
        if (flight.Phase != FlyingState.Normal || flight.Data == null || !Look(nose, out var point, out var side))
            return false;
        var way = Vector3.Clamp(point, other.WorldBox.Min, other.WorldBox.Max) - figure.transform.Position;
        flight.Hit(Maths.Angle(figure.pHeading, way with { Y = 0 }), side, Clock.Delta);
        return true;
    }

    /// <summary>
    /// Looks for obstacles ahead and to both sides, by raycasts; the side is -1 for left, 1 for right and 0 for straight ahead.
    /// </summary>
    public bool Look(Vector3 from, out Vector3 point, out int seen)
    {
        point = default;
        seen = NoSide;
        var nearest = float.PositiveInfinity;
        var place = figure.transform;
        foreach (var side in (ReadOnlySpan<int>)[0, 1, -1])
        {
            if (!PhysicsWorld.Ray(new Ray(from, place.Forward + place.Right * side), out var hit, Sight))
                continue;
            seen = side;
            if (hit.Distance >= nearest)
                continue;
            nearest = hit.Distance;
            point = hit.Point;
        }
        return seen != NoSide;
    }

    /// <summary>Called while the avatar touches the ground: lands, unless the flight is too fast.</summary>
    public void LandIfSlow()
    {
        var pet = Companion.pCurrent;
        if (figure._NoFlyingLanding || !flight.IsGliding && (pet == null || flight.Speed >= pet.pRunSpeed))
            return;
        var above = figure.transform.Position + Vector3.UnitY * LandingProbe;
        if (
            !Feet.FindGround(above, 2 * LandingProbe, out var ground)
            || ground.Collider.Owner.Tag is Swimmer.WaterName or "NoLanding"
        )
            return;
        Level();
        var wasGliding = figure.pSubState == AvatarSubState.GLIDING;
        Land();
        if (wasGliding)
            glider.End();
    }

    public void Land()
    {
        if (figure.pPlayerMounted)
            figure.Owner.SendBelow("OnFlyLanding", figure.Owner);
        else
            glider.Land();
    }

    private void TakeOff()
    {
        figure.pVelocity =
            figure.transform.Forward * (ZVInput.GetValue("Vertical") * TakeOffPush) + Vector3.UnitY * TakeOffLift;
        flight.TakeOff(figure.pVelocity);
        figure.SetFlyingAvatarCamParams(null, null);
    }

    private FlightControls ReadControls(float sideways, float ahead)
    {
        var pet = Companion.pCurrent;
        var isForced = AvatarController.mForceBraking;
        return new FlightControls
        {
            Sideways = sideways,
            Ahead = ahead,
            Aim = Platform.IsHandheldDevice() && AvatarController.mAimControlMode ? figure._JoySensitivity : null,
            Brakes = AvAvatar.pInputEnabled && ZVInput.GetButton("WyrmlingBrake") || isForced,
            HasPower = pet != null && !isForced,
            Flaps = AvAvatar.pInputEnabled && ZVInput.GetButton("WingFlap"),
            Swiftness =
                pet == null || AvAvatar.pLevelState == AvatarLevelState.RACING ? 1 : pet.GetFlightSpeedModifer(),
            CatchUp = figure.pFlyingPositionBoost,
            BoostSpeed = figure._BonusMaxSpeedWithBoost,
            BoostPush = figure._AccelValueWithBoost,
            WaterDrag = figure._WaterDrag,
        };
    }

    private void Level()
    {
        if (Bone == null)
            return;
        var euler = Bone.LocalEuler;
        var pivot = figure.pFlyingRotationPivot;
        if (pivot == null)
        {
            Bone.LocalEuler = new Vector3(0, euler.Y, 0);
            return;
        }
        Bone.RotateAround(pivot.Position, Bone.Right, -euler.X);
        Bone.RotateAround(pivot.Position, Bone.Forward, -euler.Z);
    }
}
