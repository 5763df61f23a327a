namespace ZVQMiniGames.Sequence.Chest;

/// <summary>The chest on the beach. A crab looks on, and falls asleep when nothing happens.</summary>
public class GameManager : RowGame
{
    private const float SleepAfter = 10;

    /// <summary>Knows "CrabIdle", "CrabLose", "CrabSleepy" and "CrabWin".</summary>
    public ClipPlayer m_Crab;
    public SoundClip[] _CrabWinSFX, _CrabLoseSFX;

    private float mCrabIdleTime;

    protected override void Update()
    {
        base.Update();
        mCrabIdleTime = Inputs.AnyHeld ? 0 : mCrabIdleTime + Clock.Delta;
        if (!m_Crab.IsPlaying()) m_Crab.Play(mCrabIdleTime > SleepAfter ? "CrabSleepy" : "CrabIdle");
    }

    protected override void React(bool isCorrect)
    {
        m_Crab.Play(isCorrect ? "CrabWin" : "CrabLose");
        var sounds = isCorrect ? _CrabWinSFX : _CrabLoseSFX;
        if (sounds.Length > 0) SoundChannel.Play(sounds[Chance.Range(0, sounds.Length)], "SFX_Pool", true);
    }
}
