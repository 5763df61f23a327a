namespace ZVQMiniGames.RetellStory.Storybook;

using System.Collections;

/// <summary>Narration: reads the open page aloud and highlights its words.</summary>
public partial class StoryBookAnimation
{
    private IEnumerator<string>? mHighlightWords;
    private float mTimeToHighlightWord;
    private int mWordCount;
    private double mLastInputTimer;
    private bool mCanAutoTurnPage;
    private Routine? mReading;
    private Routine? mEnumerator;

    /// <summary>Seconds before the page turns by itself. Children who learn to read have time to read it, too.</summary>
    private float Pause =>
        MathF.Max(m_AutoTurnPageInterval, mPageData[mPageNum]._HighlightTime.Length * mSecondsPerWord);

    protected override void Update()
    {
        base.Update();
        if (mIsStoryRead)
            return;
        if (mHighlightWords != null)
        {
            if ((mTimeToHighlightWord -= Clock.Delta) <= 0)
                HighlightNextWord();
        }
        else if (mCanAutoTurnPage && !mIsDragging && Clock.Game - mLastInputTimer > Pause)
        {
            PlayTurnSound();
            TurnPage();
        }
    }

    public void PlayPageVO()
    {
        if (!mIsPromptDone || mIsDragging && mIsDragInitialized || mPageNum >= mPageData.Length)
            return;
        var page = mPageData[mPageNum];
        // Whoever hears again that the sun goes down sees it again, too.
        if (mReadingPageIndex == mPageNum)
            page.RestartAnimatedPage();
        StopReading();
        EnableHint(false);
        ShowSpeaking(true);
        mReading = StartRoutine(Read(page));
        if (mIsTitlePageExist && mPageNum == 0)
            return;
        mWordCount = 0;
        mTimeToHighlightWord = 0;
        mHighlightWords = _WordHighlighter.HighlightWords(page._text).GetEnumerator();
    }

    public void HighlightNextWord()
    {
        var times = mPageData[mPageNum]._HighlightTime;
        if (mHighlightWords!.MoveNext() && mWordCount < times.Length)
        {
            mTimeToHighlightWord = times[mWordCount++];
            mReadText?.RenderText(mHighlightWords.Current, false);
            return;
        }
        StopHighlighting();
    }

    public override void OnHelp()
    {
        StopReading();
        base.OnHelp();
        mEnumerator = StartRoutine(WaitForDelay(m_PageVODelayAfterInterruption));
    }

    public override void OnSpeakerClick()
    {
        StopWaiting();
        PlayPageVO();
        _ContentManager.SetInterventionUsed(mQuestion);
    }

    public void ResetInputTimer() => mLastInputTimer = Clock.Game;

    /// <summary>Coroutine: plays the narration of a page. Without a voice, it lasts as long as the words would take.</summary>
    private IEnumerator Read(SrPageData page)
    {
        var end = Clock.Game + page._HighlightTime.Sum();
        if (page.IsAudioClipPresent && SoundChannel.Play(page._VOs, Speech.Pool, 0, true, null) is { } channel)
            yield return Speech.End(channel);
        while (Clock.Game < end)
            yield return null;
        mReading = null;
        ShowSpeaking(false);
        // No hand asks for the next page while the child may still be reading this one.
        if (_HintManager != null)
            _HintManager._HintShowDelay = MathF.Max(_HintManager._HintShowDelay, Pause + 1);
        EnableHint(true);
        mLastInputTimer = Clock.Game;
        mCanAutoTurnPage = true;
    }

    /// <summary>Coroutine: reads the page again some seconds after another voice has ended.</summary>
    private IEnumerator WaitForDelay(float seconds)
    {
        while (Speech.pIsSpeaking)
            yield return null;
        yield return Wait.Seconds(seconds);
        mEnumerator = null;
        PlayPageVO();
    }

    private void StopWaiting()
    {
        mEnumerator?.Stop();
        mEnumerator = null;
    }

    private void StopReading()
    {
        mReading?.Stop();
        mReading = null;
        mCanAutoTurnPage = false;
        StopWaiting();
        SoundChannel.StopPool(Speech.Pool);
        StopHighlighting();
        ShowSpeaking(false);
    }

    private void StopHighlighting()
    {
        if (mHighlightWords == null)
            return;
        mHighlightWords = null;
        mReadText?.RenderText(mPageData[mPageNum]._text, false);
    }
}
