namespace ZVQMiniGames.SearchMode;

using DEZidaz.Tween;

/// <summary>Something that hides in a land.</summary>
public class UiSearchItem : ZVBehaviour
{
    private const float GlowSpeed = 6;

    public UIWidget _AnswerIcon;

    /// <summary>Tells that this is one to be found.</summary>
    public CanvasGroup _Sparkle;

    public Answer? pAnswer { get; private set; }

    public bool pIsCorrect => pAnswer!.IsCorrectAnswer;

    public void Init(Answer answer)
    {
        pAnswer = answer;
        answer.ShowOn(_AnswerIcon);
    }

    public void ShowSparkle(bool isShown) => _Sparkle.Owner.Active = isShown && pIsCorrect;

    public void Shake() => Tween.Shake2D(_AnswerIcon.Owner, .5f, 8, null);

    protected override void Update()
    {
        if (_Sparkle.Owner.Active) _Sparkle.Alpha = .5f + MathF.Sin((float)Clock.Game * GlowSpeed) / 2;
    }
}
