namespace Zidaz.Desktop;

/// <summary>
/// Throttles the frame rate while nobody is playing: a few seconds after the last input or camera movement, idle
/// animations are drawn at a fraction of the full rate. The rate is higher while somebody speaks, and when something
/// moves across the screen.
/// </summary>
/// <param name="step">Number of ticks per frame while throttled.</param>
internal sealed class Calm(int step)
{
    // Ticks until throttling starts: long after input, because more is likely to follow, but short after a widget has moved.
    private const int Patience = 3 * Clock.Rate;
    private const int ShortPatience = Clock.Rate / 2;

    private Matrix4x4 mView;
    private int mLively;

    /// <summary>True if there has been no input for some seconds and nothing is moving across the screen.</summary>
    public bool IsCalm => IsUntouched && !HasTraffic && Clock.Tick - Picture.LastJourney >= ShortPatience;

    /// <summary>True if the 3D worlds should be redrawn in this tick.</summary>
    public bool WantsWorlds =>
        !IsUntouched
        || Clock.Tick
            % (
                HasTraffic ? step / 2
                : SoundMixer.IsTelling ? step * 3 / 4
                : step
            )
            == 0;

    private bool IsUntouched => Clock.Tick - mLively >= Patience;

    private static bool HasTraffic => Camera.Main is { IsLively: true };

    /// <summary>Checks for activity and returns true if a frame should be drawn. Call it once per tick.</summary>
    public bool WantsPicture()
    {
        var view = Camera.Main is { } camera ? camera.Transform.World : default;
        if (
            view != mView
            || FilmPlayer.IsAnyPlaying
            || Inputs.Touches.Count > 0
            || Inputs.AnyHeld
            || Inputs.Wheel != default
        )
            mLively = Clock.Tick;
        mView = view;
        return WantsWorlds || !IsCalm && Clock.Tick % (step / 2) == 0;
    }
}
