/*
 * Asks the questions of one group that the profile has no answer to, one after another, and closes
 * when both the quiz and the download are done. OnEnable requests the questions, OnQuestions
 * starts the introduction and shows the first one, and OnClick stores an answer and moves on to
 * the next. When none is left, the closing voice-over leads to EndQuiz. Two flags, one for the
 * quiz and one for the download, meet in CheckCompletion, whichever is set last. mChannel holds
 * the introduction or the closing words, while questions and answer names go through Speech.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>
/// Quiz that asks a new child what it likes while the first download is running. Each question is only asked until it has been answered.
/// </summary>
public class UiQuiz : UI
{
    public int _QuestionGroupID = 11;
    public UIMenu _UIMenu;
    public UIWidget _TxtQuestion;
    public UIWidget _BtnOK;

    /// <summary>Button that repeats the question.</summary>
    public UIWidget? _BtnListen;
    public UIAnim2D? _BtnSpeaker;
    public QuizDataConfig? _QuizDataConfig;
    public AudioSequencer _IntroVO = new();
    public AudioSequencer _CompletionVO = new();
    public ZVQMiniGames.HintManager? _HintManager;

    private ProfileQuestionList? mQuestionList;
    private ProfileQuestion? mCurrentQuestion;
    /// <summary>
    /// Answer that is marked but not yet confirmed. It goes back to null with each confirmed
    /// question, which also sends the hint back to the pictures.
    /// </summary>
    private ProfileAnswer? mSelectedAnswer;
    /// <summary>
    /// While this channel plays, PlayQuestionVO keeps silent. It has to be cleared or finished
    /// before a question can be heard.
    /// </summary>
    private ISoundChannel? mChannel;

    /// <summary>True once the current question has been spoken, or at least begun.</summary>
    private bool mIsAsked;
    private bool mPrefetchCompleted;
    private bool mQuizCompleted;

    private SoundClip? QuestionVO =>
        mCurrentQuestion == null ? null : _QuizDataConfig.OrNull()?.GetQuestionData(mCurrentQuestion.ID)?._VO;

    public Action? pOnQuizEnd { get; set; }

    /// <summary>Called on sound events: asks the question after the introduction, and closes the quiz after the last voice-over.</summary>
    public void OnSnEvent(SoundEvent soundEvent)
    {
        // The current question tells the two sequences apart: there is one during the introduction
        // and none during the closing words.
        if (mCurrentQuestion != null && _IntroVO.CheckForCompletion(soundEvent))
        {
            pState = WidgetState.INTERACTIVE;
            // Cleared first, or PlayQuestionVO could take the introduction for still playing and
            // say nothing.
            mChannel = null;
            PlayQuestionVO();
        }
        else if (mCurrentQuestion == null && !mQuizCompleted && _CompletionVO.CheckForCompletion(soundEvent))
        {
            EndQuiz();
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        SetExclusive();
        UICursorManager.SetCursor("Loading", true);
        SoundChannel.TurnOffPools(false, PoolGroup.SOUND);
        ProfileService.GetQuestions(true, Reply<ProfileQuestionData>.Then(this, OnQuestions), null);
        if (_HintManager != null)
        {
            _HintManager.OnHintPlay += PlayHint;
            _HintManager.EnableHint(true);
            // The routine watches the pair of question and choice, so a new question or another
            // choice counts as a change. Null stands for no question being open.
            StartRoutine(
                BusyHands.Await(
                    () => mCurrentQuestion == null ? null : (mCurrentQuestion, mSelectedAnswer),
                    _HintManager.Insist,
                    _HintManager.Relent
                )
            );
        }
        // A missing prefetch manager counts as a finished download, so the quiz alone then decides
        // when to close.
        if (PrefetchManager.pInstance.OrNull() is { pPrefetchState: not PrefetchManager.PrefetchState.DONE })
            PrefetchManager.pOnPrefetchingDone = OnPrefetchingDone;
        else
            OnPrefetchingDone();
    }

    protected override void Update()
    {
        base.Update();
        var isAsking = Speech.IsSaying(QuestionVO);
        // Stays true once set, until OnClick moves on. OnSelected reads it to decide whether the
        // question still has to follow the answer's name.
        mIsAsked |= isAsking;
        if (_BtnSpeaker != null)
            _BtnSpeaker.PlayWhile(mChannel is { pIsPlaying: true } || isAsking, "AnimQuestionVO");
    }

    protected override void OnDisable()
    {
        if (_HintManager != null)
            _HintManager.OnHintPlay -= PlayHint;
        RemoveExclusive();
        base.OnDisable();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget.OrNull()?.pData is not ProfileAnswer answer)
            return;
        mSelectedAnswer = answer;
        _BtnOK.pState = WidgetState.INTERACTIVE;
        // The answer's name cuts off the introduction, so the question follows it, however many answers are tapped.
        Speech.Say(_QuizDataConfig.OrNull()?.GetAnswerData(answer.ID)?._VO, mIsAsked ? null : QuestionVO);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnListen)
            PlayQuestionVO();
        if (widget != _BtnOK || mSelectedAnswer is not { } answer)
            return;
        // Remembered now, because another child may be playing by the time the reply or a retry
        // comes.
        var child = UserInfo.pInstance?.UserID;
        // The next question is found by looking for one without an answer in the profile, so the
        // answer has to be stored before ShowNextQuestion runs, or the same question would come
        // again.
        UserProfile.pProfileData?.SetQuestionAnswer(
            new ProfileUserAnswer(answer.QuestionID, answer.ID),
            Reply<object>.Then(
                (_, hasFailed) =>
                {
                    // The retry runs on RoutineRunner, since this quiz may be destroyed long
                    // before the server answers.
                    if (hasFailed)
                        RoutineRunner.RunRoutine(SendAgain(child, answer.ID));
                }
            ),
            null
        );
        mCurrentQuestion = null;
        mSelectedAnswer = null;
        mIsAsked = false;
        // A quick child can confirm during the introduction. Stopping it and dropping the channel
        // lets the next question be spoken at once.
        mChannel?.Stop();
        mChannel = null;
        _BtnOK.pState = WidgetState.DISABLED;
        ShowNextQuestion();
    }

    // Coroutine that keeps trying to send an answer, since the question isn't asked again. It stops when another child plays.
    private static IEnumerator SendAgain(string? child, int answer)
    {
        // The wait comes before the first resend too, with a count of 0, and the count goes up
        // with each failed attempt.
        for (var failures = 0; ; failures++)
        {
            yield return Wait.RealSeconds(Retry.PauseAfter(failures));
            if (UserInfo.pInstance?.UserID != child)
                yield break;
            var sent = new Reply<object>(hear => ProfileService.SetUserProfileAnswers([answer], hear, null));
            yield return sent.pEnd;
            if (!sent.pHasFailed)
                yield break;
        }
    }

    private void OnQuestions(ProfileQuestionData? questions)
    {
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        if (questions != null)
            UserProfile.pQuestionData = questions;
        else
            ZVDebug.LogError("Get profile question data failed");
        mQuestionList =
            questions == null || UserProfile.pProfileData == null
                ? null
                : UserProfile.GetQuestionList(_QuestionGroupID);
        // Without questions the quiz is skipped.
        if (mQuestionList == null)
        {
            EndQuiz();
            return;
        }
        // The introduction has to start before the question is displayed. DisplayQuestion then
        // finds the channel playing and leaves the question to OnSnEvent. If nothing plays, the
        // question is spoken immediately.
        mChannel = _IntroVO.Play(Owner);
        ShowNextQuestion();
    }

    private void ShowNextQuestion()
    {
        // Takes the first gap in list order: with 111 answered and 112 not, it is 112. A list
        // without questions goes straight to the closing words.
        mCurrentQuestion = mQuestionList!.Questions?.FirstOrDefault(question =>
            UserProfile.pProfileData!.FindQuestionAnswer(question.ID) == null
        );
        if (mCurrentQuestion != null)
        {
            DisplayQuestion(mCurrentQuestion);
            return;
        }
        pState = WidgetState.DISABLED;
        mChannel = _CompletionVO.Play(Owner);
        // Without closing words no sound event would come to end the quiz, so it ends here.
        if (mChannel is null)
            EndQuiz();
    }

    private void DisplayQuestion(ProfileQuestion question)
    {
        PlayQuestionVO();
        _UIMenu.ClearChildren();
        _TxtQuestion.pText = question.DisplayText ?? "";
        foreach (var answer in question.Answers ?? [])
        {
            var widget = _UIMenu.AddWidget($"Answer{answer.ID}");
            // OnSelected recognises an answer by this data and ignores widgets without it.
            widget.pData = answer;
            // Pictures arrive later and in any order, so each callback keeps hold of its own
            // widget.
            ResourceManager.LoadAssetFromBundle(
                answer.ImageURL ?? "",
                Loaded<Texture>.Then(widget, picture => ShowPicture(widget, picture)),
                typeof(Texture)
            );
        }
    }

    private static void ShowPicture(UIWidget answer, Texture? picture)
    {
        if (picture != null)
            answer.pTexture = picture;
    }

    // The introduction isn't interrupted, since the question follows at its end. The name of an answer is.
    private void PlayQuestionVO()
    {
        if (mChannel is not { pIsPlaying: true })
            Speech.Say(QuestionVO);
    }

    private void PlayHint()
    {
        if (mCurrentQuestion == null)
            return;
        // Points at the first picture until something is chosen, then at the button that confirms
        // it.
        var next = mSelectedAnswer == null ? _UIMenu.pChildWidgets.FirstOrDefault() : _BtnOK;
        if (next == null)
            return;
        _HintManager!.ShowTap(next.Transform.Position, Transform);
        // The question is repeated along with the hand if nothing is chosen and nobody is
        // speaking.
        if (mSelectedAnswer == null && !Speech.pIsSpeaking)
            PlayQuestionVO();
    }

    /// <summary>
    /// Reached without a question list, without closing words, or at their end. The flag has to be
    /// set before CheckCompletion, which does nothing without it.
    /// </summary>
    private void EndQuiz()
    {
        pState = WidgetState.INTERACTIVE;
        mChannel = null;
        pOnQuizEnd?.Invoke();
        mQuizCompleted = true;
        CheckCompletion();
        AnalyticAgent.LogEvent(
            AppsFlyerAnalyticAgent.AgentName,
            "af_level_achieved",
            new Dictionary<string, object> { ["af_level"] = "Quiz" }
        );
    }

    private void OnPrefetchingDone()
    {
        mPrefetchCompleted = true;
        PrefetchManager.Kill();
        CheckCompletion();
    }

    /// <summary>
    /// Runs after either half is done. If the download finishes first, nothing happens until the
    /// quiz ends; if the quiz ends first, the loading screen takes over and OnPrefetchingDone calls
    /// this again.
    /// </summary>
    private void CheckCompletion()
    {
        if (!mQuizCompleted)
            return;
        if (mPrefetchCompleted)
        {
            RemoveExclusive();
            Destroy(Owner);
            FUEManager.OnStepComplete();
        }
        else if (PrefetchManager.pInstance.OrNull() is PrefetchManagerZVQ screen)
        {
            screen.ShowFullLoadingScreen();
        }
    }
}
