namespace Zidaz.Desktop;

/// <summary>
/// Saves pictures while nobody plays. Some seconds after the last touch or key and the last journey of the camera, a few are enough for
/// what only breathes, waves and drifts; somebody who speaks gets some more, and whoever crosses the screen twice as many.
/// </summary>
/// <param name="step">Ticks from one picture to the next while it is calm.</param>
internal sealed class Calm(int step)
{
    // Who has just touched something will do it again; what hops or waves by itself comes to rest.
    private const int Patience = 3 * Clock.Rate;
    private const int ShortPatience = Clock.Rate / 2;

    private Matrix4x4 mView;
    private int mLively;

    /// <summary>For some seconds nobody has touched anything, and nothing has crossed the screen.</summary>
    public bool IsCalm => IsUntouched && !HasTraffic && Clock.Tick - Picture.LastJourney >= ShortPatience;

    /// <summary>The worlds have moved enough since their last picture.</summary>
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

    /// <summary>Looks round, once in a tick; true if a picture is worth its time.</summary>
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
