namespace ZVQMiniGames;

/// <summary>From an answer to the reward, and the ways out of the game.</summary>
public partial class MiniGameManager
{
    private const string ProgressKey = "Lesson_Progress";

    /// <summary>Seconds without a touch or a voice, after which nobody plays any more.</summary>
    public float _AloneTime = Absence.Usual;

    /// <summary>Mistakes since the last right answer.</summary>
    protected int mMisses => mMistakes.pCount;

    protected bool mResultGameWon;
    protected int mCachedSleepTime = Device.SleepAsSystem;

    /// <summary>How often a report was sent again, in all games of this scene.</summary>
    protected int mSetAnswerRetryCount;
    protected int m_SetAnswerRetryLimit = 3;

    public virtual void EndRound() => SetResult(true);

    /// <summary>Whether an answer is right at this moment.</summary>
    protected virtual bool IsRight(Answer answer) => answer.IsCorrectAnswer;

    /// <summary>Notes what the child did, which may end the attempt. Something wrong without an id of its own is "".</summary>
    public virtual void SetAnswer(Question? inQuestion, string? inAnswerID, string? inAnswerInput, bool inAttemptDone)
    {
        if (inQuestion == null)
            return;
        mAnswers++;
        _ContentManager.SetQuestionAnswer(inQuestion);
        inQuestion.SetAnswer(inAnswerID, inAnswerInput, inAttemptDone);
        // Only the game knows what an answer without a name was worth.
        if (inQuestion.Answers?.Find(answer => answer.Id == inAnswerID) is not { } answer)
            return;
        if (IsRight(answer))
            ForgetMistakes();
        else
            AddMistake(answer);
    }

    /// <summary>The game is over: keeps and reports it, then shows the reward or offers another try.</summary>
    public virtual void SetResult(bool inGameWon)
    {
        if (inGameWon && Map.pIsStepOfLesson)
            mPairData?.SetValueAndSave(ProgressKey, "True");
        StopHints();
        UICursorManager.ShowExclusiveLoadingGear(true);
        Device.SleepTimeout = Device.SleepAsSystem;
        mResultGameWon = inGameWon;
        // A friend's book from another school year counts, too.
        if (
            inGameWon
            && (OrvaloContentManager.pSelectedGame?.GameName ?? MiniGamesConfig.FindName(ResourceManager.pCurrentLevel))
                is { } game
        )
            Owner.Send("SetAchievement", game);
        var reward = HasLargeReward ? _UIRewardDB : _UISimpleRewardsDBZVQ;
        if (inGameWon && reward != null)
            reward.PromisePayout(GetScore());
        // Who plays for fun isn't judged: nobody hears how it went.
        if (Map.pIsFreePlayMode)
            ShowResultDB(inGameWon);
        else
            ReportResult();
    }

    public virtual void SetResultEventHandler(bool hasFailed)
    {
        // The child may have left meanwhile.
        if (this == null)
            return;
        if (!hasFailed)
        {
            ShowResultDB(mResultGameWon);
            return;
        }
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (
            GameUtilities.Tell(
                this,
                _SetResultErrorText.GetLocalizedString(),
                OnSetResultDBClose,
                voice: Library.Load<SoundClip>("result-unsent")
            ) == null
        )
            OnSetResultDBClose();
    }

    public virtual void OnSetResultDBClose() => RetrySetAnswer();

    public virtual void ShowResultDB(bool inGameWon)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (inGameWon)
            ShowRewards(true);
        else
            ShowGameOverDB();
    }

    public virtual void ShowRewards(bool inGameWon)
    {
        if (HasLargeReward)
            _UIRewardDB!.Show(GetScore(), ShowMiniGamesMenu, OnNext, inGameWon);
        else if (_UISimpleRewardsDBZVQ != null)
            _UISimpleRewardsDBZVQ.Show(GetScore(), null, OnNext, inGameWon);
        else
            OnNext();
    }

    /// <summary>Another game of the lesson, or this one again.</summary>
    public virtual void ShowMiniGamesMenu()
    {
        if (Map.pCurrentMap?.SubGroup?.ElementAtOrDefault(Map._ActivatedDotIndex) is not { } lesson)
            return;
        if (_UIMiniGamesMenu == null)
            _UIMiniGamesMenu = Library.Load<Template>("PfUIGamesPerDot")!.Copy().Get<UIGamesPerDot>()!;
        _UIMiniGamesMenu.ShowGamesInfo(lesson);
    }

    public virtual void ShowGameOverDB()
    {
        if (
            GameUtilities.Ask(
                this,
                _GameOverText.GetLocalizedString(),
                OnPlayAgain,
                OnExit,
                voice: Library.Load<SoundClip>("game-lost")
            ) == null
        )
            OnExit();
    }

    /// <summary>The child leaves; nothing of the game counts.</summary>
    public virtual void OnExit()
    {
        Device.SleepTimeout = mCachedSleepTime;
        Map.LeaveGame();
    }

    /// <summary>New questions in the same scene. Games reset what is their own.</summary>
    public virtual void OnPlayAgain()
    {
        mCurrentShortIntroVO = null;
        InitializeContent();
    }

    /// <summary>Only who has won goes on.</summary>
    public virtual void OnNext() => Map.OnGameComplete();

    /// <summary>What the reward shows and pays for.</summary>
    public virtual int GetScore() => Math.Max(mScore, 1);

    /// <summary>Something goes on by itself, such as a story or a film, for which a child sits still.</summary>
    protected virtual bool IsShowing() => Speech.pIsSpeaking;

    /// <summary>Sends the report again, or goes on: it stays on the device until it has arrived.</summary>
    public void RetrySetAnswer()
    {
        if (mSetAnswerRetryCount >= m_SetAnswerRetryLimit)
        {
            // A lost game doesn't lead on, whatever the server does.
            if (mResultGameWon)
                OnNext();
            else
                ShowGameOverDB();
            return;
        }
        mSetAnswerRetryCount++;
        ReportResult();
    }

    // An empty room plays no lesson to its end.
    private void OnLeftAlone()
    {
        if (Map.pPlayedFrom != PlayedFrom.Assignment)
        {
            OnExit();
            return;
        }
        Device.SleepTimeout = mCachedSleepTime;
        AssignmentsProgressManager.OnLeftAlone(mResultGameWon);
    }

    private bool HasLargeReward => Map.ShowFullScreenRewardDB() && _UIRewardDB != null;

    private void ReportResult() =>
        _ContentManager.SetResult(
            Reply<object>.Then((_, hasFailed) => SetResultEventHandler(hasFailed)),
            null,
            AssignmentsProgressManager.pAssignmentInprogress?.Id
        );

    private void StopHints()
    {
        if (_HintManager == null)
            return;
        _HintManager.Stop();
        EnableHint(false);
        // With a current step, the next touch would count as an interruption and start the hints again.
        _HintManager.pCurrentStep = null;
    }
}
