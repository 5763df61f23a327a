namespace ZVQMiniGames.LaneCross;

using DEZidaz.Tween;

/// <summary>A place in the world with an answer, which can be reached while the answer is visible.</summary>
public class AnswerObject : ZVBehaviour
{
    public const string COLLECTIBLE_TAG = "Collectible";
    public const string Right = "CorrectAnswer";
    public const string Wrong = "WrongAnswer";
    public const string Prompt = "Prompt";

    /// <summary>Length of a picture's longer side, in world units.</summary>
    public float _IconSize = 1;

    /// <summary>Width available for a word, in world units.</summary>
    public float _TextMeshFitSize = 1.1f;
    public float _MinCharSize = .002f;
    public float _MaxCharSize = .006f;
    public float _StepSize = .0002f;
    public TextMesh _Text;
    public SpriteRenderer _Icon;
    public TweenParam animParameter = new(.5f);

    private Animator? mAnimator;

    /// <summary>Animates the place, for example when it is reached.</summary>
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

    /// <summary>Shows or hides the answer. A hidden one can't be reached, either.</summary>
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
