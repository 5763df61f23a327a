namespace Zidaz.Desktop;

/// <summary>
/// Throttles the frame rate while nobody is playing: a few seconds after the last input or camera movement, idle
/// animations are drawn at a fraction of the full rate. The rate is higher while somebody speaks, and when something
/// moves across the screen.
/// </summary>
/// <param name="step">Number of ticks per frame while throttled.</param>
internal sealed class FrameThrottle(int step)
{
    // Ticks until throttling starts: long after input, because more is likely to follow, but short after a widget has moved.
    private const int DelayAfterInput = 3 * Clock.Rate;
    private const int DelayAfterMovement = Clock.Rate / 2;

    private Matrix4x4 mLastView;
    private int mLastActivity;

    /// <summary>True if there has been no input for some seconds and nothing is moving across the screen.</summary>
    public bool IsIdle =>
        HasNoInput && !HasTraffic && Clock.Tick - FramePainter.LastWidgetMovement >= DelayAfterMovement;

    /// <summary>True if the 3D worlds should be redrawn in this tick.</summary>
    public bool ShouldDrawWorlds =>
        !HasNoInput
        || Clock.Tick
            % (
                HasTraffic ? step / 2
                : SoundMixer.IsSpeaking ? step * 3 / 4
                : step
            )
            == 0;

    private bool HasNoInput => Clock.Tick - mLastActivity >= DelayAfterInput;

    private static bool HasTraffic => Camera.Main is { IsLively: true };

    /// <summary>Checks for activity and returns true if a frame should be drawn. Call it once per tick.</summary>
    public bool ShouldDrawFrame()
    {
        var view = Camera.Main is { } camera ? camera.Transform.World : default;
        if (
            view != mLastView
            || FilmPlayer.IsAnyPlaying
            || Inputs.Touches.Count > 0
            || Inputs.AnyHeld
            || Inputs.Wheel != default
        )
            mLastActivity = Clock.Tick;
        mLastView = view;
        return ShouldDrawWorlds || !IsIdle && Clock.Tick % (step / 2) == 0;
    }
}
