namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>Screen on which the child chooses a level: how much is missing on the page, and how difficult the questions are.</summary>
public class UILesson : UI
{
    /// <summary>Said when the screen opens.</summary>
    public SoundClip _Intro;

    /// <summary>The name of each level.</summary>
    public SoundClip[] _LevelRollover;
    public UIToggleButton[] mBtnLvl;
    public UIWidget _OKBtn;
    public UIMain mKnMain;

    /// <summary>The chosen level, from 1 to 3.</summary>
    [NotInScene]
    public int mCurLevel { get; private set; } = 1;

    /// <summary>Opens the screen with the usual level selected: a child that only taps the green button plays that.</summary>
    public void Open(int usualLevel)
    {
        mCurLevel = usualLevel;
        Owner.Active = true;
        mBtnLvl[mCurLevel - 1].pChecked = true;
        PlayIntro();
    }

    public void PlayIntro() => Speech.Say(_Intro);

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _OKBtn)
        {
            SoundChannel.StopPool(Speech.Pool);
            Owner.Active = false;
            mKnMain.LessonMenuDone();
        }
        else if (Array.IndexOf(mBtnLvl, widget) is >= 0 and var level)
        {
            mCurLevel = level + 1;
            Speech.Say(_LevelRollover[level]);
        }
    }
}
