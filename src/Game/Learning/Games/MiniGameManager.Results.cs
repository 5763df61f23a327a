namespace ZVQMiniGames;

using System.Collections;

/// <summary>Results of a game: from a single answer to the report and the reward, and the ways out of the game.</summary>
public partial class MiniGameManager
{
    private const string ProgressKey = "Lesson_Progress";

    /// <summary>Number of mistakes since the last right answer.</summary>
    protected int mMisses => mMistakes.pCount;

    protected bool mResultGameWon;
    protected int mCachedSleepTime = Device.SleepAsSystem;

    /// <summary>Number of times that reports were sent again, over all games in this scene.</summary>
    protected int mSetAnswerRetryCount;
    protected int m_SetAnswerRetryLimit = 3;

    /// <summary>True from the last right answer until the result is reported.</summary>
    private bool mIsPraising;

    /// <summary>The last question that was answered completely.</summary>
    private Question? mAnswered;

    /// <summary>True if the child has just had time to look at the finished stage, so that the reward needn't wait.</summary>
    protected bool mIsAdmired;

    /// <summary>True from the last question on. What it leaves on the stage stays there behind the reward.</summary>
    protected bool pIsLastQuestion => _ContentManager.pIsLastQuestion;

    /// <summary>True while the child has nothing to do until it hears the next task. The last one would then be cut off.</summary>
    protected virtual bool pIsBetweenTasks => IsAnswered;

    /// <summary>True from the end of a question until the next one comes.</summary>
    private bool IsAnswered => mAnswered != null && mAnswered == mQuestion;

    /// <summary>The different right answers of all questions, from the last back. Games can show them again at the end.</summary>
    protected IEnumerable<Answer> pAllRight =>
        (_ContentManager.pQuestionResponse?.Rounds ?? [])
            .SelectMany(round => round.Questions ?? [])
            .SelectMany(question => question.Answers ?? [])
            .Where(answer => answer.IsCorrectAnswer)
            .DistinctBy(answer => (answer.Name, answer.GetText()))
            .Reverse();

    public virtual void EndRound() => SetResult(true);

    /// <summary>Called when a question is answered. After the last one, the praise begins.</summary>
    public void LockAtTheEnd()
    {
        mAnswered = mQuestion;
        if (pIsLastQuestion)
            BeginPraise();
    }

    /// <summary>Locks the buttons after the last right answer: who leaves during the praise would lose the reward.</summary>
    protected void BeginPraise()
    {
        EnableUiWidgets(false);
        mIsPraising = !Stage.IsClosing;
    }

    /// <summary>Reports a game that is closed during the last praise. The reward is credited on the next visit.</summary>
    protected override void OnQuit()
    {
        if (mIsPraising)
            EndRound();
    }

    /// <summary>True if an answer is right at this moment.</summary>
    protected virtual bool IsRight(Answer answer) => answer.IsCorrectAnswer;

    /// <summary>Records an answer and may end the attempt. The id is empty for a mistake that isn't one of the answers.</summary>
    public virtual void SetAnswer(Question? inQuestion, string? inAnswerID, string? inAnswerInput, bool inAttemptDone)
    {
        if (inQuestion == null)
            return;
        mAnswers++;
        _ContentManager.SetQuestionAnswer(inQuestion);
        inQuestion.SetAnswer(inAnswerID, pIsOwnMove ? UserAnswerDetail.Shown : inAnswerInput, inAttemptDone);
        // Only the game itself can judge an answer without an id.
        if (inQuestion.Answers?.Find(answer => answer.Id == inAnswerID) is not { } answer)
            return;
        if (IsRight(answer))
            ForgetMistakes();
        else
            AddMistake(answer);
    }

    /// <summary>Called when the game is over: saves and reports the result, then shows the reward or offers another try.</summary>
    public virtual void SetResult(bool inGameWon)
    {
        // The praise may go on while the program is closing, but the game has been reported.
        if (Stage.IsClosing && !mIsPraising)
            return;
        mIsPraising = false;
        if (inGameWon && Map.pIsStepOfLesson)
            mPairData?.SetValueAndSave(ProgressKey, "True");
        StopHints();
        UICursorManager.ShowExclusiveLoadingGear(true);
        Device.SleepTimeout = Device.SleepAsSystem;
        mResultGameWon = inGameWon;
        // Without a selected game, the scene tells its name: a friend's book from another grade counts as well.
        if (
            inGameWon
            && (OrvaloContentManager.pSelectedGame?.GameName ?? MiniGamesConfig.FindName(ResourceManager.pCurrentLevel))
                is { } game
        )
            Owner.Send("SetAchievement", game);
        var reward = HasLargeReward ? _UIRewardDB : _UISimpleRewardsDBZVQ;
        if (inGameWon && reward != null)
            reward.PromisePayout(GetScore());
        // Free play isn't assessed, so nothing is reported.
        if (Map.pIsFreePlayMode)
            ShowResultDB(inGameWon);
        else
            ReportResult();
    }

    public virtual void SetResultEventHandler(bool hasFailed)
    {
        // The child may have left the game in the meantime.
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
            StartRoutine(LookBack());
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

    /// <summary>Opens the menu with all games of the lesson, to play one again.</summary>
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

    /// <summary>Leaves the game.</summary>
    public virtual void OnExit()
    {
        Device.SleepTimeout = mCachedSleepTime;
        Map.LeaveGame(mResultGameWon);
    }

    /// <summary>Starts again with new questions in the same scene. Games override this to reset their own state.</summary>
    public virtual void OnPlayAgain()
    {
        mCurrentShortIntroVO = null;
        InitializeContent();
    }

    /// <summary>Called after the reward; a game that was lost doesn't lead on.</summary>
    public virtual void OnNext() => Map.OnGameComplete();

    /// <summary>Score that the reward shows, and on which the coins depend.</summary>
    public virtual int GetScore() => Math.Max(mScore, 1);

    /// <summary>
    /// True while something runs that the child only watches, such as a story or a film, so that it isn't taken for absent.
    /// </summary>
    protected virtual bool IsShowing() => Speech.pIsSpeaking;

    /// <summary>Sends the report again, or goes on after too many retries. The report stays on the device until it has arrived.</summary>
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

    /// <summary>Coroutine that lets the game rest while the child is away. One that is won has nothing left to ask and is left.</summary>
    private IEnumerator AwaitAbsence()
    {
        while (true)
        {
            yield return Absence.Begin(IsShowing);
            if (mResultGameWon)
            {
                OnExit();
                yield break;
            }
            yield return Absence.Rest();
        }
    }

    /// <summary>
    /// Coroutine that leaves what the child has made in view before the reward covers its middle. A touch ends the wait.
    /// </summary>
    private IEnumerator LookBack()
    {
        var end = Clock.Game + (mIsAdmired ? 0 : LookTime);
        while (Clock.Game < end && !Inputs.AnyBusy)
            yield return null;
        ShowRewards(true);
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
