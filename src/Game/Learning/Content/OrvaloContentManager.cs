namespace DEZidaz;

/// <summary>
/// Component that supplies a mini-game with its questions, pictures and sounds, and reports the answers. The selected game is static, so it
/// survives scene changes.
/// </summary>
public class OrvaloContentManager : Component
{
    /// <summary>Reads the questions from the local file "RS_DATA/" + game id, and reports nothing.</summary>
    public bool m_UseLocalContentResponseJSON;

    /// <summary>Repeats random answers until each question offers as many as the game is configured for.</summary>
    public bool _AllowDuplicates;
    public bool _IgnoreGetQuestionError;

    /// <summary>Name of a local question set to fall back on if none can be fetched; empty for none.</summary>
    public string _SampleQuestions = "";

    /// <summary>Kinds of asset that may fail to load. If the list is empty, all of them may.</summary>
    public List<string> _IgnoreLoadFailureAssetTypes = [nameof(AssetType.Sound)];
    public LocaleString _QuestionErrorText = new("[Review]Get Question Failed");

    private static UserProductMap? mSelectedGame;

    private UserQuestionResponse? mQuestionResponse;
    private Action<UserQuestionResponse>? mOnContentLoaded;
    private bool mPreDownloadAssets = true;
    private bool mIsAsking;
    private Action? mReport;
    private UserAnswer? mUserAnswer;
    private UIGenericDB? mErrorDialog;

    static OrvaloContentManager() => Stage.Resetting += ResetValues;

    public static UserProductMap? pSelectedGame
    {
        get => mSelectedGame;
        set
        {
            mSelectedGame = value;
            pSelectedGameID = value?.Id;
        }
    }

    /// <summary>Id of the selected game. Can be set on its own if the game isn't in the product map.</summary>
    public static string? pSelectedGameID { get; set; }

    public int pRoundIndex { get; private set; }

    /// <summary>Index of the current question within the round; -1 before the first.</summary>
    public int pQuestionIndex { get; private set; } = -1;

    /// <summary>
    /// Called when a round is complete. After the last round, <see cref="pOnGameComplete"/> is called instead if it is set.
    /// </summary>
    public Action? pOnRoundComplete { get; set; }

    /// <summary>Called when the last round is complete.</summary>
    public Action? pOnGameComplete { get; set; }

    /// <summary>True if no question follows the current one, in this round or another.</summary>
    public bool pIsLastQuestion => pQuestionIndex + 1 >= RoundQuestions.Count && !IsRoundValid(pRoundIndex + 1);

    /// <summary>Report with the child's answers to the current question set.</summary>
    public UserAnswer pUserAnswer =>
        mUserAnswer ??= new UserAnswer { GameId = pSelectedGameID, SetID = mQuestionResponse?.SetID };

    public UserQuestionResponse? pQuestionResponse => mQuestionResponse;

    private List<Question> RoundQuestions =>
        IsRoundValid() ? mQuestionResponse!.Rounds![pRoundIndex].Questions ?? [] : [];

    public static void ResetValues() => pSelectedGame = null;

    /// <summary>Returns the URL of a path below the content location.</summary>
    public static string GetContentURL(string partialURL) =>
        ProductConfig.pInstance?.ContentDataURL is [var location, ..]
            ? $"{location}/{(partialURL.StartsWith('/') ? partialURL[1..] : partialURL)}"
            : partialURL;

    public static bool CanLoadAsset(Content.Asset asset) =>
        asset.AssetType is nameof(AssetType.Image) or nameof(AssetType.Sound) && !string.IsNullOrEmpty(asset.Url);

    /// <summary>Fetches a new question set for the selected game, and by default all of its pictures and sounds.</summary>
    public void Init(Action<UserQuestionResponse>? onContentLoaded, bool preDownloadAssets = true)
    {
        mOnContentLoaded = onContentLoaded;
        mPreDownloadAssets = preDownloadAssets;
        pQuestionIndex = -1;
        pRoundIndex = 0;
        mIsAsking = true;
        ContentService.GetUserQuestions(
            new UserQuestionRequest { GameID = pSelectedGameID },
            Reply<UserQuestionResponse>.Then(this, OnAnswered),
            m_UseLocalContentResponseJSON
        );
    }

    public void UseLocalContentResponseJSON(bool useLocal) => m_UseLocalContentResponseJSON = useLocal;

    /// <summary>Returns the assets that are spoken before every question.</summary>
    public List<Content.Asset>? GetPrompt() => mQuestionResponse?.Prompt;

    public void GetPrompt(Action<List<Content.Asset>?> onPromptAssetsLoaded) =>
        Download(Loadable(GetPrompt()), () => onPromptAssetsLoaded(GetPrompt()));

    /// <summary>
    /// Returns the next question of the round. After the last one it reports the end of the round or game and returns null.
    /// </summary>
    public Question? GetQuestion()
    {
        if (!IsRoundValid())
            return null;
        if (++pQuestionIndex < RoundQuestions.Count)
            return RoundQuestions[pQuestionIndex];
        OnRoundComplete();
        return null;
    }

    /// <summary>Loads the next question with its pictures and sounds.</summary>
    public void GetQuestion(Action<Question?> onQuestionLoaded)
    {
        if (pQuestionIndex + 1 < RoundQuestions.Count)
            LoadQuestions(1, questions => onQuestionLoaded(questions.FirstOrDefault()));
        else
            OnRoundComplete();
    }

    /// <summary>Loads the next questions of the round with their pictures and sounds. A negative count stands for a whole round.</summary>
    public void GetQuestions(Action<List<Question>> onAllQuestionLoaded, int count)
    {
        if (count < 0)
            count = RoundQuestions.Count;
        if (RoundQuestions.Count < pQuestionIndex + count)
            OnRoundComplete();
        else
            LoadQuestions(count, onAllQuestionLoaded);
    }

    public bool IsRoundValid(int roundIndex) => roundIndex >= 0 && roundIndex < mQuestionResponse?.Rounds?.Count;

    public bool IsRoundValid() => IsRoundValid(pRoundIndex);

    /// <summary>True if as many questions have been given as the game plays in a round.</summary>
    public bool IsRoundComplete() =>
        pQuestionIndex >= 0
        && mQuestionResponse?.GameSetup?.QuestionsPerRound is > 0 and var count
        && (pQuestionIndex + 1) % count == 0;

    public void OnRoundComplete()
    {
        pQuestionIndex = -1;
        pRoundIndex++;
        if (!IsRoundValid() && pOnGameComplete != null)
            pOnGameComplete();
        else
            pOnRoundComplete?.Invoke();
    }

    public void SetInterventionUsed(Question? question) => question?.SetInterventionUsed();

    public void SetHelpUsed(Question? question) => question?.SetHelpUsed();

    /// <summary>Adds the answers to a question to the report. Further calls for the same question have no effect.</summary>
    public void SetQuestionAnswer(Question question)
    {
        if (question.pUserQuestionAnswer is { } answer && !pUserAnswer.UserQuestionAnswers.Contains(answer))
            pUserAnswer.UserQuestionAnswers.Add(answer);
    }

    /// <summary>Sends the report. The handler receives the outcome.</summary>
    public void SetResult(ServiceEventHandler? eventHandler, object? userData = null, string? assignmentId = null)
    {
        // Games without questions, such as dressing up, may end before the set has arrived. Wait for it, since the server only accepts
        // reports that name their set.
        if (mIsAsking)
        {
            mReport = () => SetResult(eventHandler, userData, assignmentId);
            return;
        }
        if (m_UseLocalContentResponseJSON)
        {
            eventHandler?.Invoke(ContentService.SET_USER_ANSWERS, ServiceEvent.COMPLETE, 1, null, userData);
            return;
        }
        if (!string.IsNullOrEmpty(assignmentId))
        {
            pUserAnswer.Type = QuestionType.Assignment;
            pUserAnswer.TypeReferenceID = assignmentId;
        }
        // Outside the map (in the school, on the friends' shelf and behind doors), games of all lands can be played. A finished game
        // completes all games before it, so one that is ahead of the child's progress is reported as free play.
        else if (!Map.pIsLesson && UserProductMap.pProductMapData is { } all && all.IsAhead(pUserAnswer.GameId))
            pUserAnswer.Type = QuestionType.FreePlay;
        ContentService.SetUserAnswers(pUserAnswer, eventHandler, userData);
        if (pUserAnswer.UserQuestionAnswers.Count == 0)
            ZVDebug.LogError("Set results : Question Id is null", 10);
    }

    public void ResetResult() => mUserAnswer = null;

    /// <summary>Shows the message about missing questions, unless it is already open.</summary>
    public void ShowQustionLoadError()
    {
        if (mErrorDialog != null)
            return;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        mErrorDialog = GameUtilities.Tell(
            this,
            _QuestionErrorText.GetLocalizedString(),
            OnGoToMap,
            voice: Library.Load<SoundClip>("questions-missing")
        );
    }

    public void OnGoToMap() => Map.OnGameExit();

    private void OnAnswered(UserQuestionResponse? response)
    {
        mIsAsking = false;
        OnQuestionSet(response);
        var report = mReport;
        mReport = null;
        report?.Invoke();
    }

    private void OnQuestionSet(UserQuestionResponse? response)
    {
        mQuestionResponse = response;
        if (mQuestionResponse == null)
        {
            ZVDebug.LogError("UserQuestionResponse is Null!", 1);
            if (_SampleQuestions.Length > 0)
            {
                var sample = _SampleQuestions;
                // The sample is tried only once.
                _SampleQuestions = "";
                m_UseLocalContentResponseJSON = true;
                LocalQuestions.Load(sample, Reply<UserQuestionResponse>.Then(this, OnQuestionSet));
                return;
            }
            // A game that waits for the set would stay behind the loading screen for ever.
            if (!_IgnoreGetQuestionError || mOnContentLoaded != null)
                ShowQustionLoadError();
            return;
        }
        if (
            mQuestionResponse.Rounds?.Exists(round => round.Questions is { Count: > 0 }) != true
            && !_IgnoreGetQuestionError
        )
        {
            // Without questions the game would wait for ever, or count as won without being played.
            ZVDebug.LogError("Questions is Null!", 1);
            ShowQustionLoadError();
            return;
        }
        // Answers to a new question set need a new report.
        ResetResult();
        if (mPreDownloadAssets)
            Download(
                [
                    .. Loadable(GetPrompt()),
                    .. (mQuestionResponse.Rounds ?? []).SelectMany(round => round.Questions ?? []).SelectMany(AssetsOf),
                ],
                TellContent
            );
        else
            TellContent();
    }

    private void TellContent()
    {
        var handler = mOnContentLoaded;
        mOnContentLoaded = null;
        handler?.Invoke(mQuestionResponse!);
    }

    private void LoadQuestions(int count, Action<List<Question>> onLoaded)
    {
        var questions = RoundQuestions.Skip(pQuestionIndex + 1).Take(count).ToList();
        if (questions.Count < count)
            ZVDebug.LogError("========== All questions have already been displayed =========");
        pQuestionIndex += questions.Count;
        Download([.. questions.SelectMany(AssetsOf)], () => onLoaded(questions));
    }

    private IEnumerable<Content.Asset> AssetsOf(Question question)
    {
        if (_AllowDuplicates && question.Answers != null)
        {
            AddCopies(question.Answers, true, mQuestionResponse!.GameSetup?.CorrectAnswer);
            AddCopies(question.Answers, false, mQuestionResponse.GameSetup?.InCorrectAnswer);
        }
        return [.. Loadable(question.Parts), .. (question.Answers ?? []).SelectMany(answer => Loadable(answer.Parts))];
    }

    private static void AddCopies(List<Answer> answers, bool isCorrect, int? count)
    {
        var originals = answers.FindAll(answer => answer.IsCorrectAnswer == isCorrect);
        for (var i = originals.Count; i < count && originals.Count > 0; i++)
            answers.Add(originals[Chance.Range(0, originals.Count)]);
    }

    private static List<Content.Asset> Loadable(List<Content.Asset>? parts) => (parts ?? []).FindAll(CanLoadAsset);

    /// <summary>Loads assets in parallel and calls back when all are done; never if one is missing that the game needs.</summary>
    private void Download(List<Content.Asset> assets, Action onLoaded)
    {
        assets = [.. assets.Distinct()];
        var waiting = assets.Count;
        if (waiting == 0)
            onLoaded();
        foreach (var asset in assets)
            asset.LoadAsset(OnAssetLoaded, null);

        void OnAssetLoaded(object? userData, Content.Asset asset, bool isLoaded)
        {
            if (this == null)
                return;
            if (
                !isLoaded
                && _IgnoreLoadFailureAssetTypes.Count > 0
                && !_IgnoreLoadFailureAssetTypes.Contains(asset.AssetType!)
            )
            {
                ShowQustionLoadError();
                return;
            }
            waiting--;
            ResourceManager.UpdateLoadProgress(ResourceManager.READY_PROGRESS_TASK, 1 - (float)waiting / assets.Count);
            if (waiting == 0)
                onLoaded();
        }
    }
}
