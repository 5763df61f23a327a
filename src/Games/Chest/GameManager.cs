namespace ZVQMiniGames.Sequence.Chest;

using DEZidaz.Tween;

/// <summary>
/// Manager of the chest game: on a beach, the child drags the missing things into a row. A crab reacts to each check, and falls asleep when
/// nothing happens.
/// </summary>
public class GameManager : RowGame
{
    private const float SleepAfter = 10;

    /// <summary>Plays the clips "CrabIdle", "CrabLose", "CrabSleepy" and "CrabWin".</summary>
    public ClipPlayer m_Crab;

    /// <summary>Jewels on the chest; each completed row reveals one more.</summary>
    public SceneObject m_Jewels;
    public SoundClip[] _CrabWinSFX;
    public SoundClip[] _CrabLoseSFX;
    public SoundClip? _CrabIdleSFX;
    public SoundClip? _CrabSleepSFX;

    /// <summary>Confetti for a completed row.</summary>
    public Particles? _Party;

    private float mCrabIdleTime;

    /// <summary>On touch screens, a thing dropped onto a filled gap returns home instead of swapping places.</summary>
    protected override bool Swaps => !Platform.IsMobile();

    protected override void Update()
    {
        base.Update();
        mCrabIdleTime = Inputs.AnyHeld ? 0 : mCrabIdleTime + Clock.Delta;
        // A touch wakes the crab.
        if (m_Crab.IsPlaying() && !(mCrabIdleTime == 0 && m_Crab.IsPlaying("CrabSleepy")))
            return;
        var isAsleep = mCrabIdleTime > SleepAfter;
        m_Crab.Play(isAsleep ? "CrabSleepy" : "CrabIdle");
        var sound = isAsleep ? _CrabSleepSFX : _CrabIdleSFX;
        if (sound != null)
            SoundChannel.Play(sound, Effects.Pool, 0, false, null);
    }

    protected override void React(bool isCorrect)
    {
        m_Crab.Play(isCorrect ? "CrabWin" : "CrabLose");
        if (isCorrect && _Party != null)
            _Party.Play();
        if (isCorrect && m_Jewels.Children.FirstOrDefault(jewel => !jewel.IsActive) is { } won)
        {
            won.Active = true;
            Tween.ScaleTo(won, new Vector2(3), Vector2.One, new TweenParam(.5f, EaseType.EaseOutBack));
        }
        var sounds = isCorrect ? _CrabWinSFX : _CrabLoseSFX;
        Effects.PlayOneOf(sounds);
    }
}
