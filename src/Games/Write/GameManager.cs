namespace ZVQMiniGames.TraceMode.Name;

using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>
/// Write: the child traces the words of its lesson, or its own name, letter by letter; the letters of the name are then counted.
/// </summary>
public partial class GameManager : MiniGameManager
{
    private const int LongestName = 12;

    /// <summary>Used for a name without any letter that can be traced.</summary>
    private const string Nobody = "child";

    public UINameTrace _UIMain;

    /// <summary>If true, the child traces its own name instead of the lesson's words.</summary>
    public bool m_IsName;

    /// <summary>Said before the name is traced, and after it.</summary>
    public AudioSequencer _NameIntroVO = Voice();
    public AudioSequencer _SuccessVO = Voice();

    /// <summary>Said before the number of letters in the name.</summary>
    public SoundClip? _NameCompleteVO;

    /// <summary>Pause after each number, in seconds.</summary>
    public float m_LetterCountDelay = 1;

    /// <summary>Seconds between the complete name and the praise, in which the ants walk in.</summary>
    public float m_SuccessVODelay = 5;

    /// <summary>
    /// Returns the name as it is traced: letters without accents, one capital, and only the first part of a very long name.
    /// </summary>
    public static string GetTracedName(string name)
    {
        name = string.Concat(
            name.ToLowerInvariant()
                .Replace("æ", "ae")
                .Replace("œ", "oe")
                .Replace("ß", "ss")
                .Replace("þ", "th")
                .Select(StringUtil.PlainLetter)
        );
        var letters = NoLetters().Replace(name, "");
        if (letters.Length > LongestName)
            letters = NoLetters().Replace(name.FirstPart(), "");
        if (letters.Length == 0)
            letters = Nobody;
        return char.ToUpperInvariant(letters[0]) + letters[1..Math.Min(letters.Length, LongestName)];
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
        mPromptVos = [.. _NameIntroVO._Clips];
        TraceName();
        PlayTutorial();
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => _UIMain.FindMove();

    public override void PlayHint() => _UIMain.ShowWayOn(_HintManager!);

    private void TraceName()
    {
        _UIMain.SetTraceText(GetTracedName(LoginManager.GetUserName()));
        EnableUiWidgets(true);
        StartIdle();
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse)
    {
        base.OnContentLoaded(inQuestionResponse);
        var texts = (inQuestionResponse.Rounds ?? [])
            .SelectMany(round => round.Questions ?? [])
            .Select(TextOf)
            .Where(text => text.Length > 0)
            .ToArray();
        if (texts.Length == 0)
        {
            // There is nothing to write, so use the child's own name.
            m_IsName = true;
            mPromptVos = mBasePromptVos = [.. _NameIntroVO._Clips];
            // If there is a tutorial, the introduction follows after it.
            if (!mIsTutorialPlaying)
                _NameIntroVO.Play(null);
            BeginQuestion();
            TraceName();
            return;
        }
        foreach (var text in texts)
            _UIMain.Prepare(text);
        SetupQuestions();
    }

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        if (BeginQuestion() is not { } question)
            return;
        PlayPromptVO(question);
        _UIMain.SetTraceText(TextOf(question), question.GetLetterSounds());
        StartIdle();
    }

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

    private static string TextOf(Question question) =>
        question.Parts?.Find(part => part.AssetType == nameof(AssetType.Text))?.Description ?? "";

    [GeneratedRegex("[^A-Za-z]")]
    private static partial Regex NoLetters();

    /// <summary>Everything is written. Until the next word or the reward, the child only watches.</summary>
    private void OnNameTracingDone()
    {
        EnableUiWidgets(false);
        if (m_IsName || pIsLastQuestion)
            BeginPraise();
        StartRoutine(m_IsName ? CountLetters() : SayWord());
    }

    private IEnumerator SayWord()
    {
        var word = TextOf(mQuestion!);
        yield return _UIMain.ShowWholeWord(PictureWord.All.FirstOrDefault(other => other.Name == word)?.Picture);
        foreach (var (i, sound) in mQuestion!.GetLetterSounds().Index())
        {
            _UIMain.Highlight(i);
            if (ContentParts.IsSound(sound))
                yield return Speech.Say(Library.Load<SoundClip>(sound));
        }
        for (var i = 0; i < _UIMain.pLetters.Count; i++)
            _UIMain.Highlight(i);
        yield return Admire(Speech.Say([.. mQuestion!.GetVOs()]));
        SetAnswer(mQuestion, null, null, true);
        SetupQuestions();
    }

    private IEnumerator CountLetters()
    {
        StopIdle();
        yield return _UIMain.ShowWholeWord();
        SetUpAnts();
        LetAntsWalkIn();
        yield return Wait.Seconds(m_SuccessVODelay);
        AnalyticAgent.LogEvent(
            "AppsFlyer",
            "af_level_achieved",
            new Dictionary<string, object> { ["af_level"] = "Name Trace" }
        );
        yield return Speech.End(_SuccessVO.Play(null) as SoundChannel);
        var count = _UIMain.pLetters.Count;
        for (var i = 0; i < count; i++)
        {
            _UIMain.Highlight(i);
            CountAnt(i);
            yield return Speech.Say(NumberOf(i + 1));
            yield return Wait.Seconds(m_LetterCountDelay);
        }
        yield return Speech.Say(_NameCompleteVO, NumberOf(count));
        ClearAnts();
        if (FUEManager.OnStepComplete())
            yield break;
        SetAnswer(mQuestion, null, null, true);
        if (mQuestion == null)
            ShowResultDB(true);
        else
            SetResult(true);
    }

    private static SoundClip? NumberOf(int count) =>
        Library.Load<SoundClip>(string.Create(CultureInfo.InvariantCulture, $"number-{count}"));
}
