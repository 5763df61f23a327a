namespace ZVQMiniGames.SearchMode;

using DEZidaz.Tween;

/// <summary>Sticker that hides in a land and can be seen only through the telescope.</summary>
public class UiSearchItem : ZVBehaviour, IPointerClick
{
    public UIWidget _AnswerIcon;

    /// <summary>Card behind a word, which would be unreadable on the picture.</summary>
    public SceneObject _AnswerText;

    private SceneObject? mSparkleParticles;
    private double mSeenAt;

    public UiSearchMode? pUiSearchMode { get; private set; }

    public Answer? pAnswer { get; private set; }

    public bool pIsCorrect => pAnswer!.IsCorrectAnswer;

    public bool pIsVisible { get; private set; }

    public Rect pArea =>
        new(
            Transform.Position.X - Owner.Rect!.Rect.Width / 2,
            Transform.Position.Y - Owner.Rect.Rect.Height / 2,
            Owner.Rect.Rect.Width,
            Owner.Rect.Rect.Height
        );

    public void Init(UiSearchMode searchMode, Answer answer)
    {
        pAnswer = answer;
        DisplayAnswerContent(searchMode);
    }

    public void DisplayAnswerContent(UiSearchMode searchMode)
    {
        pUiSearchMode = searchMode;
        Owner.Active = true;
        _AnswerIcon.Initialize(searchMode, null);
        pAnswer.ShowOn(_AnswerIcon);
        _AnswerText.Active = _AnswerIcon.pText.Length > 0;
    }

    /// <summary>Shows or removes the sparkles; only right answers have any.</summary>
    public void ShowSparkle(bool isShown)
    {
        if (isShown == (mSparkleParticles != null) || isShown && !pIsCorrect)
            return;
        if (isShown)
            mSparkleParticles = pUiSearchMode!._SparkleParticles.Copy(Owner);
        else
            Destroy(mSparkleParticles);
    }

    public void Shake() => Tween.Shake2D(_AnswerIcon.Owner, .5f, 8, null);

    public void OnPointerClick(PointerEvent eventData) => pUiSearchMode!.ClickSticker(this);

    protected override void Update()
    {
        var wasVisible = pIsVisible;
        pIsVisible = pUiSearchMode!._Binoculars.Covers(pArea.Center);
        if (!wasVisible)
            mSeenAt = Clock.Game;
        ShowSparkle(pIsVisible && Clock.Game - mSeenAt >= pUiSearchMode.pSparkleDelay);
    }
}
