namespace ZVQMiniGames.LaneCross;

using DEZidaz.Tween;

/// <summary>A place of the world that shows an answer, and can be reached while it does.</summary>
public class AnswerObject : ZVBehaviour
{
    public const string COLLECTIBLE_TAG = "Collectible";
    public const string Right = "CorrectAnswer";
    public const string Wrong = "WrongAnswer";
    public const string Prompt = "Prompt";

    /// <summary>Units of the world: the side of a picture, and the width of a word.</summary>
    public float _IconSize = 1;
    public float _TextMeshFitSize = 1.1f;
    public float _MinCharSize = .002f;
    public float _MaxCharSize = .006f;
    public float _StepSize = .0002f;
    public TextMesh _Text;
    public SpriteRenderer _Icon;
    public TweenParam animParameter = new(.5f);

    private Animator? mAnimator;

    /// <summary>What moves when it is reached.</summary>
    public Animator? pAnimator => mAnimator == null ? mAnimator = Owner.GetBelow<Animator>() : mAnimator;

    public Answer? pAnswerContent { get; private set; }

    public bool pIsVisible { get; private set; }

    public void DisplayContent(Answer answer, bool playAnim)
    {
        pAnswerContent = answer;
        LaneContent.Show(answer, _Icon, _IconSize, _Text);
        if (_Text.Content.Length > 0)
            _Text.CharacterSize = TextMeshUtil.GetBestFitCharacterSize(
                _Text,
                _TextMeshFitSize,
                Lettering.FindWidest(_Text.Content),
                _MinCharSize,
                _MaxCharSize,
                _StepSize
            );
        SetVisibilty(true);
        if (playAnim)
            Tween.AlphaTo(_Icon.Sprite == null ? _Text.Owner : _Icon.Owner, 0, 1, animParameter);
    }

    /// <summary>Hides the answer, which then can't be reached, either.</summary>
    public void SetVisibilty(bool isVisible)
    {
        if (this == null)
            return;
        pIsVisible = _Text.Enabled = _Icon.Enabled = isVisible;
        if (collider2D != null)
            collider2D.Enabled = isVisible;
    }

    public void Play(string move) => pAnimator.OrNull()?.Trigger(move);
}
