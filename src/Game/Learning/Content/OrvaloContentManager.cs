namespace DEZidaz;

/// <summary>
/// Gives a mini-game its questions, with their pictures and sounds, and reports the answers. Which game of the curriculum is
/// played outlives the scene.
/// </summary>
public class OrvaloContentManager : Component
{
    /// <summary>Takes the questions from "RS_DATA/" and the game's id, and reports nothing.</summary>
    public bool m_UseLocalContentResponseJSON;

    /// <summary>Repeats answers until each question offers as many as the game asks for.</summary>
    public bool _AllowDuplicates;
    public bool _IgnoreGetQuestionError;

    /// <summary>Questions that lie beside the content, for when no others come; empty for none.</summary>
    public string _SampleQuestions = "";

    /// <summary>Kinds of assets that the game can do without. If there are none, it can do without all.</summary>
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

    /// <summary>May be set alone.</summary>
    public static string? pSelectedGameID { get; set; }

    public int pRoundIndex { get; private set; }

    /// <summary>Index of the question that was given last; -1 before the first of a round.</summary>
    public int pQuestionIndex { get; private set; } = -1;

    /// <summary>Another round follows.</summary>
    public Action? pOnRoundComplete { get; set; }

    /// <summary>The last round is over.</summary>
    public Action? pOnGameComplete { get; set; }

    /// <summary>The report of this play through the questions.</summary>
    public UserAnswer pUserAnswer =>
        mUserAnswer ??= new UserAnswer { GameId = pSelectedGameID, SetID = mQuestionResponse?.SetID };

    public UserQuestionResponse? pQuestionResponse => mQuestionResponse;

    private List<Question> RoundQuestions =>
        IsRoundValid() ? mQuestionResponse!.Rounds![pRoundIndex].Questions ?? [] : [];

    public static void ResetValues() => pSelectedGame = null;

    /// <summary>The full address of a path below the content location.</summary>
    public static string GetContentURL(string partialURL) =>
        ProductConfig.pInstance?.ContentDataURL is [var location, ..]
            ? $"{location}/{(partialURL.StartsWith('/') ? partialURL[1..] : partialURL)}"
            : partialURL;

    public static bool CanLoadAsset(Content.Asset asset) =>
        asset.AssetType is nameof(AssetType.Image) or nameof(AssetType.Sound) && !string.IsNullOrEmpty(asset.Url);

    /// <summary>Fetches a new set for the selected game; with all pictures and sounds, unless the game wants them later.</summary>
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

    /// <summary>What is said before every question.</summary>
    public List<Content.Asset>? GetPrompt() => mQuestionResponse?.Prompt;

    public void GetPrompt(Action<List<Content.Asset>?> onPromptAssetsLoaded) =>
        Download(Loadable(GetPrompt()), () => onPromptAssetsLoaded(GetPrompt()));

    /// <summary>The next question of the round. After the last it tells that the round or game is complete, and gives null.</summary>
    public Question? GetQuestion()
    {
        if (!IsRoundValid())
            return null;
        if (++pQuestionIndex < RoundQuestions.Count)
            return RoundQuestions[pQuestionIndex];
        OnRoundComplete();
        return null;
    }

    /// <summary>The same with its pictures and sounds.</summary>
    public void GetQuestion(Action<Question?> onQuestionLoaded)
    {
        if (pQuestionIndex + 1 < RoundQuestions.Count)
            LoadQuestions(1, questions => onQuestionLoaded(questions.FirstOrDefault()));
        else
            OnRoundComplete();
    }

    /// <summary>The next ones of the round with their pictures and sounds; all of a round for a negative count.</summary>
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

    /// <summary>As many questions were given as the game plays in a round.</summary>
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

    /// <summary>Puts the answers to a question into the report, once.</summary>
    public void SetQuestionAnswer(Question question)
    {
        if (question.pUserQuestionAnswer is { } answer && !pUserAnswer.UserQuestionAnswers.Contains(answer))
            pUserAnswer.UserQuestionAnswers.Add(answer);
    }

    /// <summary>Sends the report; the handler hears how that ended.</summary>
    public void SetResult(ServiceEventHandler? eventHandler, object? userData = null, string? assignmentId = null)
    {
        // Dressing needs no questions, and may be over before they come. The server only counts a report that names them.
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
        // In the school, on the friends' shelf and behind doors lie games of all lands. What comes before a finished game counts as done: one of them would end whole lands.
        else if (!Map.pIsLesson && UserProductMap.pProductMapData is { } all && all.IsAhead(pUserAnswer.GameId))
            pUserAnswer.Type = QuestionType.FreePlay;
        ContentService.SetUserAnswers(pUserAnswer, eventHandler, userData);
        if (pUserAnswer.UserQuestionAnswers.Count == 0)
            ZVDebug.LogError("Set results : Question Id is null", 10);
    }

    public void ResetResult() => mUserAnswer = null;

    /// <summary>Once, however much is missing.</summary>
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
            // Who waits for the set would wait behind the load screen for ever.
            if (!_IgnoreGetQuestionError || mOnContentLoaded != null)
                ShowQustionLoadError();
            return;
        }
        if (
            mQuestionResponse.Rounds?.Exists(round => round.Questions is { Count: > 0 }) != true
            && !_IgnoreGetQuestionError
        )
        {
            // Without questions the game would wait for ever, or be won unseen.
            ZVDebug.LogError("Questions is Null!", 1);
            ShowQustionLoadError();
            return;
        }
        // Answers to new questions are a new report.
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

    /// <summary>Goes on when all have come; never, if one is missing that the game can't do without.</summary>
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
                ShowQustionLoadError();
            else if (--waiting == 0)
                onLoaded();
        }
    }
}
