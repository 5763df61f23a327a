namespace Zidaz.Desktop;

/// <summary>
/// Throttles the frame rate while nobody is playing: a few seconds after the last input or camera movement, idle
/// animations are drawn at a fraction of the full rate. The rate is higher while somebody speaks, and when something
/// moves across the screen. Without the focus, only a few frames a second are drawn in silence.
/// </summary>
/// <param name="step">Number of ticks per frame while throttled.</param>
internal sealed class FrameThrottle(int step)
{
    // Ticks until throttling starts: long after input, because more is likely to follow, but short after a widget has moved.
    private const int DelayAfterInput = 3 * Clock.Rate;
    private const int DelayAfterMovement = Clock.Rate / 2;

    // Ticks per frame if hardly anybody is watching. A multiple of all the other steps.
    private const int SlowStep = 12;

    private Matrix4x4 mLastView;
    private int mLastActivity;

    // The last tick in which the camera was moving or a film was playing.
    private int mLastFlight;

    /// <summary>False while the player is using another window. A change brings back the full rate for some seconds.</summary>
    public bool HasFocus
    {
        get;
        set
        {
            if (field != value)
                mLastActivity = Clock.Tick;
            field = value;
        }
    } = true;

    /// <summary>True if there has been no input for some seconds and nothing is moving across the screen.</summary>
    public bool IsIdle =>
        HasNoInput && !HasTraffic && Clock.Tick - FramePainter.LastWidgetMovement >= DelayAfterMovement;

    /// <summary>True if the 3D worlds should be redrawn in this tick. Behind a dialog that happens only a few times a second.</summary>
    public bool ShouldDrawWorlds =>
        ShouldDrawModels
        && (Clock.Tick % SlowStep == 0 || Clock.Tick - mLastFlight < DelayAfterMovement || !CanvasOrder.DimsWorlds);

    /// <summary>True if the 3D models on the screen should be redrawn in this tick, and what cameras film for it.</summary>
    public bool ShouldDrawModels =>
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
        if (view != mLastView || FilmPlayer.IsAnyPlaying)
            mLastFlight = Clock.Tick;
        if (mLastFlight == Clock.Tick || Inputs.Touches.Count > 0 || Inputs.AnyHeld || Inputs.Wheel != default)
            mLastActivity = Clock.Tick;
        mLastView = view;
        if (!HasFocus && HasNoInput && !SoundMixer.IsSpeaking)
            return Clock.Tick % SlowStep == 0;
        return ShouldDrawModels || !IsIdle && Clock.Tick % (step / 2) == 0;
    }
}
