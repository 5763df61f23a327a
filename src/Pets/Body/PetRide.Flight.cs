namespace DEZidaz.Pet;

/// <summary>
/// Flight on a pet: one round over the scene and back to the start, or straight down if the child asks for it.
/// </summary>
public partial class PetRide
{
    /// <summary>Minimum height in meters of the way back when the pet is called down.</summary>
    private const float ReturnHeight = 2.5f;

    public UIButton? m_BtnFly;

    /// <summary>Waypoints of the flight: its children, sorted by name.</summary>
    public Transform? _Round;
    public float _FlightSpeed = 4.5f;

    private Sprite? mFlyIcon;
    private Vector3 mStart;
    private bool mIsFlying;
    private bool mIsCalledDown;
    private bool mHasLanded;

    /// <summary>Called when the avatar has reached the end of its spline.</summary>
    public void OnSplineEnded() => mHasLanded = true;

    private void TakeOff(AvatarController rider)
    {
        var places = _Round!.Owner.Children.Select(child => child.Transform).ToArray();
        rider.SortTransformsByName(ref places);
        mStart = rider.transform.Position;
        mIsFlying = true;
        mIsCalledDown = false;
        mHasLanded = false;
        rider.ClearSpline();
        AvAvatar.pSubState = AvatarSubState.FLYING;
        Fly(rider, [mStart, .. places.Select(place => place.Position), mStart]);
        AvAvatar.pState = AvatarState.ONSPLINE;
        m_BtnFly!.pIconSprite = Library.Load<Sprite>(DownIcon);
    }

    private void CallDown(AvatarController rider)
    {
        mIsCalledDown = true;
        var here = rider.transform.Position;
        Fly(
            rider,
            [
                here,
                Vector3.Lerp(mStart, here, .3f) with
                {
                    Y = Math.Max(here.Y * .65f, mStart.Y + ReturnHeight),
                },
                mStart,
            ]
        );
    }

    private void Fly(AvatarController rider, Vector3[] way)
    {
        rider.SetSpline(new Spline(way, null, null, false, true, true));
        rider.Speed = _FlightSpeed;
        rider.pEndSplineMessageObject = Owner;
        rider.pVelocity = rider.transform.Forward * _FlightSpeed;
    }

    /// <summary>
    /// Also ends the ride if something else has ended the flight, such as a dialog; otherwise the pet would stay in the
    /// air.
    /// </summary>
    private void WatchFlight(AvatarController rider)
    {
        // Block taps on the scene during the flight, so that the avatar doesn't walk off into a house.
        ObjectClickable.pGlobalActive = false;
        if (AvAvatar.pState != AvatarState.ONSPLINE)
            Land(rider);
    }

    private void Land(AvatarController rider)
    {
        mIsFlying = false;
        rider.ClearSpline();
        rider.transform.Position = mStart;
        AvAvatar.pSubState = AvatarSubState.NORMAL;
        if (mHasLanded)
            AvAvatar.pState = AvatarState.IDLE;
        // Unblock taps even if a screen is open now, since nothing would do so when it closes.
        ObjectClickable.pGlobalActive = true;
        m_BtnFly!.pIconSprite = mFlyIcon;
    }
}
