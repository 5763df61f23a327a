namespace ZVQMiniGames.Recognition.Letters;

using System.Collections;

/// <summary>Screen of the balloon game: the sky with its balloons, and the question's picture or text.</summary>
public class UIMain : UI
{
    public GameManager _GameManager;
    public UIButton? _NextButton;
    public UIWidget _QuestionItem;

    /// <summary>Parent of the balloons.</summary>
    public SceneObject _WidgetGroup;
    public UIGameHUD _UIGameHUD;

    /// <summary>Shortest time in which a balloon crosses the screen, in seconds.</summary>
    public float m_MinTimeToCrossScreen = 7;

    /// <summary>Longest time in which a balloon crosses the screen, in seconds.</summary>
    public float m_MaxTimeToCrossScreen = 9;

    /// <summary>Delay between the first rises of two balloons, in seconds.</summary>
    public float _RisePause = 1.1f;
    public int _MinClicksRequired;

    private Question? mQuestion;
    private int mBursts;
    private Routine? mRising;

    public delegate void SetAnswerHandler(Question? question, string? answerId, string? answerInput, bool attemptDone);

    public event SetAnswerHandler? _SetAnswer;

    public List<AnswerWidget> pWidgetPool { get; } = [];

    protected override void OnInitialize()
    {
        base.OnInitialize();
        foreach (var child in _WidgetGroup.Children)
        {
            if (child.Get<AnswerWidget>() is not { } balloon)
                continue;
            pWidgetPool.Add(balloon);
            balloon.OnKill += ProcessAnswerKill;
        }
        if (_NextButton != null)
            _NextButton.pState = WidgetState.NOT_INTERACTIVE;
        pState = WidgetState.NOT_INTERACTIVE;
    }

    public void SetQuestion(Question question, int numAnswersToReveal)
    {
        mQuestion = question;
        mBursts = 0;
        if (_NextButton != null)
            _NextButton.pState = WidgetState.DISABLED;
        var picture = question.GetPicture();
        var text = question.FindPart(AssetType.Image) == null ? question.GetText() : "";
        _QuestionItem.pVisible = picture != null || text.Length > 0;
        _QuestionItem._RawImageBackground!.Enabled = picture != null;
        _QuestionItem.pTexture = picture;
        _QuestionItem.pText = text;
        // A question about a color tints its balloons.
        if (Color.TryParse(question.GetAttribute("Color"), out var color))
            foreach (var balloon in pWidgetPool)
                balloon.pColor = color;
        var answers = question.Answers ?? [];
        InitializeAnswers([.. answers], Math.Min(numAnswersToReveal, answers.Count));
    }

    /// <summary>Assigns the answers to the balloons of the pool and hides the rest.</summary>
    public void InitializeAnswers(Answer[] answers, int count)
    {
        for (var i = 0; i < pWidgetPool.Count; i++)
        {
            var balloon = pWidgetPool[i];
            balloon.pData = i < count ? answers[i] : null;
            balloon.Owner.Active = i < count;
            if (i >= count)
                continue;
            balloon.pVisible = true;
            balloon.Refill();
            var picture = answers[i].GetPicture();
            balloon._IconGraphic!.Enabled = picture != null;
            balloon.pIconTexture = picture;
            balloon.pText = picture == null ? answers[i].GetText() : "";
        }
    }

    /// <summary>Starts the balloons one after another, so that they keep apart.</summary>
    public void ShowAnswers()
    {
        StopRoutine(mRising);
        mRising = StartRoutine(LetRise());
    }

    /// <summary>Called when a balloon and its answer have disappeared.</summary>
    public void ProcessAnswerKill()
    {
        mBursts++;
        _UIGameHUD.pState = WidgetState.INTERACTIVE;
        if (mBursts >= _MinClicksRequired)
            OnMinimumAnswersClicked();
        if (mBursts >= _GameManager._NumAnswersToReveal)
            OnAllAnswersClicked();
        PauseBalloons(false);
        _GameManager.AskUnheard();
    }

    public void OnAllAnswersClicked() => _GameManager.ProcessGameCompletion();

    public void OnMinimumAnswersClicked()
    {
        if (_NextButton != null)
            _NextButton.pState = WidgetState.INTERACTIVE;
    }

    public void HoldBalloons(bool hold)
    {
        foreach (var balloon in pWidgetPool.Where(balloon => !balloon.pPopped))
            balloon.Hold(hold);
    }

    /// <summary>Stops the balloons and ignores taps on them.</summary>
    public void PauseBalloons(bool pause)
    {
        foreach (var balloon in pWidgetPool.Where(balloon => !balloon.pPopped))
            balloon.pPaused = pause;
    }

    public void HideContentWidgets()
    {
        _QuestionItem.pVisible = false;
        foreach (var balloon in pWidgetPool)
            balloon.pVisible = false;
    }

    /// <summary>Lets the last balloons hang in the sky, half of them on each side of the reward.</summary>
    public void ShowAllBalloons()
    {
        AnswerWidget[] balloons = [.. pWidgetPool.Where(balloon => balloon.pData is Answer)];
        foreach (var (i, balloon) in balloons.Index())
        {
            balloon.Owner.Active = balloon.pVisible = true;
            var side = i % 2 == 0 ? -1 : 1;
            balloon.Hang(new Vector2(.5f + side * (.42f - i / 2 * .14f), i / 2 % 2 == 0 ? .55f : .37f));
        }
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _NextButton)
            OnAllAnswersClicked();
        if (widget is not AnswerWidget balloon)
            return;
        _GameManager.StopAsking();
        balloon.Owner.MoveToFront();
        balloon.InitiatePop(_GameManager._AnswerPopScale);
        _UIGameHUD.pState = WidgetState.NOT_INTERACTIVE;
        PauseBalloons(true);
        if (balloon.pData is Answer answer)
            _SetAnswer?.Invoke(mQuestion, answer.Id, null, true);
    }

    private IEnumerator LetRise()
    {
        foreach (var balloon in pWidgetPool.Where(balloon => balloon.IsActive).ToArray())
        {
            balloon.Begin(m_MinTimeToCrossScreen, m_MaxTimeToCrossScreen);
            yield return Wait.Seconds(_RisePause);
        }
    }
}
