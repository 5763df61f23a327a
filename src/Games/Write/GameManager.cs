namespace ZVQMiniGames.TraceMode.Name;

using System.Collections;
using System.Text.RegularExpressions;

/// <summary>The child writes words of its lesson, or its own name, whose letters are counted in the end.</summary>
public partial class GameManager : MiniGameManager
{
    private const int LongestName = 12;

    /// <summary>For a name without a letter that can be traced.</summary>
    private const string Nobody = "Child";

    public UINameTrace _UIMain;

    /// <summary>Traces who plays instead of the lesson's words.</summary>
    public bool m_IsName;

    /// <summary>Said before the name, and after it.</summary>
    public AudioSequencer _NameIntroVO = Voice(), _SuccessVO = Voice();

    public static string GetTracedName(string name)
    {
        var letters = NoLetters().Replace(name, "");
        if (letters.Length > LongestName) letters = NoLetters().Replace(name.FirstPart(), "");
        if (letters.Length == 0) letters = Nobody;
        return char.ToUpperInvariant(letters[0]) + letters[1..Math.Min(letters.Length, LongestName)].ToLowerInvariant();
    }

    public override void InitializeContent()
    {
        if (!m_IsName)
        {
            base.InitializeContent();
            return;
        }
        ResourceManager.DestroyLoadScreen();
        PlayBackgroundMusic();
        _NameIntroVO.Play(null);
        _UIMain.SetTraceText(GetTracedName(LoginManager.GetUserName()));
        EnableUiWidgets(true);
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        foreach (var question in (inQuestionResponse.Rounds ?? []).SelectMany(round => round.Questions ?? [])) _UIMain.Prepare(TextOf(question));
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        if (_ContentManager.GetQuestion() is not { } question) return;
        mQuestion = question;
        question.StartAttempt();
        PlayPromptVO(question);
        _UIMain.SetTraceText(TextOf(question));
        StartIdle();
    }

    public override void StartNextRound()
    {
        base.StartNextRound();
        SetupQuestions();
    }

    public override int GetScore() => mScore = 1;

    protected override void Start()
    {
        base.Start();
        _UIMain.onGameComplete += OnNameTracingDone;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _UIMain.onGameComplete -= OnNameTracingDone;
    }

    private static string TextOf(Question question) => question.Parts?.Find(part => part.AssetType == nameof(AssetType.Text))?.Description ?? "";

    [GeneratedRegex("[^A-Za-z]")]
    private static partial Regex NoLetters();

    private void OnNameTracingDone() => StartRoutine(m_IsName ? CountLetters() : SayWord());

    private IEnumerator SayWord()
    {
        yield return Speech.Say([.. mQuestion!.GetVOs()]);
        SetAnswer(mQuestion, null, null, true);
        SetupQuestions();
    }

    private IEnumerator CountLetters()
    {
        for (var i = 0; i < _UIMain.pLetters.Count; i++)
        {
            _UIMain.Highlight(i);
            yield return Speech.Say(Library.Load<SoundClip>($"number-{i + 1}"));
        }
        _SuccessVO.Play(null);
        ShowResultDB(true);
    }
}
