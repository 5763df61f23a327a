namespace DEZidaz.Avatar;

/// <summary>
/// Rides on paths that a level has defined, such as slides and zip lines: which states are rides, and what happens at their end.
/// </summary>
internal sealed class Rides(AvatarController figure, Feet feet)
{
    private const int LaunchCameraSpeed = 100;

    public static bool IsRide(AvatarState state) =>
        state
            is AvatarState.ZIPLINE
                or AvatarState.SLIDING
                or AvatarState.SPRINGBOARD
                or AvatarState.DIVING
                or AvatarState.CANNON
                or AvatarState.ONSPLINE;

    /// <summary>Speeds up the camera, which has to keep up.</summary>
    public void Launch() => figure.TellCamera("SetSpeed", LaunchCameraSpeed);

    /// <summary>Called when the avatar leaves a state, to clean up after a ride.</summary>
    public void Leave(AvatarState ride)
    {
        // After a dive, the avatar goes on along its path.
        if (!IsRide(ride) || ride == AvatarState.DIVING)
            return;
        var wasAtEnd = figure.mEndReached;
        figure.ClearSpline();
        if (figure.pIsPlayer && ride is AvatarState.ZIPLINE or AvatarState.SLIDING or AvatarState.SPRINGBOARD)
            GiveBackControl();
        if (ride == AvatarState.ZIPLINE && figure.transform.Parent is { } carrier)
        {
            feet.LeaveCarrier();
            StageObject.Destroy(carrier.Owner);
        }
        figure.StandUpright();
        if (!wasAtEnd && ride is AvatarState.ZIPLINE or AvatarState.SLIDING)
            SoundChannel.StopPool(SoundChannel.MusicPool);
        if (ride is AvatarState.SPRINGBOARD or AvatarState.CANNON)
        {
            figure.TellCamera("ResetSpeed");
            SoundChannel.StopPool(Effects.Pool);
        }
        if (ride == AvatarState.ONSPLINE)
        {
            figure.CurrentPos = 0;
            figure.Speed = 0;
        }
    }

    public void TellEnd()
    {
        var listener = figure.pEndSplineMessageObject;
        figure.pEndSplineMessageObject = null;
        if (listener != null)
            listener.Send("OnSplineEnded", figure.Owner, required: true);
    }

    /// <summary>Lets the child steer the avatar again.</summary>
    public static void GiveBackControl()
    {
        AvAvatar.SetUIActive(true);
        AvAvatar.pInputEnabled = true;
        if (AvatarController.pCamera is { } camera)
            camera._IgnoreCollision = false;
    }
}
