namespace ZVQMiniGames.Calendar;

/// <summary>Which mode the game is in, and what each says.</summary>
public class Calendar : Component
{
    public ModeData[] m_ModeData;
    public AudioSequencerWithAction m_AudioSequencer;
    public UICalendarMain m_UICalendarMain;

    private GameMode mCurrentMode;

    /// <summary>A new one introduces itself.</summary>
    public GameMode pCurrentMode
    {
        get => mCurrentMode;
        set
        {
            if (mCurrentMode == value)
                return;
            mCurrentMode = value;
            PlayIntro();
        }
    }

    public AudioSequencerWithAction pAudioSequencer => m_AudioSequencer;
    public ModeData[] pModeData => m_ModeData;

    public QAData? pQAData => Current?.pQAData;

    private ModeData? Current => Array.Find(m_ModeData, mode => mode.m_Mode == mCurrentMode);

    public void PlayIntro()
    {
        if (Current is { } mode)
            m_AudioSequencer.Play(mode.pIntroVO);
    }
}
