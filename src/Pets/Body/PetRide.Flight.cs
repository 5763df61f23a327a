namespace DEZidaz.Pet;

/// <summary>The ridden pet flies one round over the place and comes down where it rose, sooner if the child wants it.</summary>
public partial class PetRide
{
    /// <summary>Metres above the ground at which it comes back when it is called down.</summary>
    private const float ReturnHeight = 2.5f;

    public UIButton? m_BtnFly;

    /// <summary>Its children, sorted by name, lie on the way.</summary>
    public Transform? _Round;
    public float _FlightSpeed = 4.5f;

    private Sprite? mFlyIcon;
    private Vector3 mStart;
    private bool mIsFlying;
    private bool mIsCalledDown;
    private bool mHasLanded;

    /// <summary>Hears of the end of the way.</summary>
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

    /// <summary>Ends the ride also when something else has ended the flight, such as a dialog; otherwise the pet would stay in the air.</summary>
    private void WatchFlight(AvatarController rider)
    {
        // On the way nobody walks into a door below.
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
        // Also below a screen that was opened on the way: nobody else would wake the village once that is closed.
        ObjectClickable.pGlobalActive = true;
        m_BtnFly!.pIconSprite = mFlyIcon;
    }
}
