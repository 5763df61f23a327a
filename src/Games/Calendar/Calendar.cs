namespace ZVQMiniGames.Calendar;

/// <summary>Holds the mode of the calendar game, and plays the voices that belong to it.</summary>
public class Calendar : Component
{
    public ModeData[] m_ModeData;
    public AudioSequencerWithAction m_AudioSequencer;
    public UICalendarMain m_UICalendarMain;

    private GameMode mCurrentMode;

    /// <summary>Setting a new mode plays its introduction.</summary>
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
