namespace ZVQMiniGames.LaneCross.OneToOne;

using DEZidaz.Tween;

/// <summary>A ship with a question on its sail. The child brings it home.</summary>
public class Ship : QuestionObject
{
    /// <summary>The drag takes only ships that lie at anchor.</summary>
    public const string Anchored = "Ship";

    /// <summary>Units of the world from a ship's place to below the screen, and seconds until it comes from there.</summary>
    private const float Depth = 2;
    private const float EntryDelay = .5f;

    /// <summary>Units of the world: its picture's side.</summary>
    public float m_SpriteDisplaySize = 1;

    /// <summary>Seconds in which it goes under.</summary>
    public float _OnCollisionDisappearSpeed = .5f;
    public TextMesh _Text;
    public SpriteRenderer _Icon;

    /// <summary>It has sailed into its harbour.</summary>
    public event Action? OnQuestionDisabled;

    /// <summary>Its place in the level, and where it comes from.</summary>
    public Vector2 pInitialPosition { get; private set; }
    private Vector2 offsetPosition;

    public bool IsVisible() => Owner.IsActive && _QuestionData != null;

    /// <summary>Where it lies now is its place.</summary>
    /// <param name="offset">How far to the side it may come from.</param>
    public void SetInitialPosition(float offset)
    {
        pInitialPosition = mPlace;
        offsetPosition = pInitialPosition - new Vector2(Chance.Range(-offset, offset), Depth);
    }

    /// <summary>Comes in with a question.</summary>
    public void DisplayContent(Question question)
    {
        _QuestionData = question;
        LaneContent.Show(question, _Icon, m_SpriteDisplaySize, _Text);
        if (_Text.Content.Length > 0)
            Lettering.Fit(_Text, _Text.Content, m_SpriteDisplaySize * 1.15f);
        Owner.Active = true;
        SailIn(EntryDelay, EaseType.EaseOutBack);
    }

    /// <summary>The child takes it over, even if it was sent to a house.</summary>
    public void StopOnWay()
    {
        if (mIsSent)
            OnAnimationDone();
    }

    /// <summary>Goes under and comes up again at its place.</summary>
    public void ResetToOnScreenPosition()
    {
        mMovingByInput = false;
        Owner.Tag = "";
        Effects.Play(_FallSFX);
        Tween.Stop(Owner);
        Tween.ScaleTo(
            Owner,
            Vector3.One,
            new Vector3(.01f),
            new TweenParam(_OnCollisionDisappearSpeed, _ => OnQuestionDisappeared())
        );
    }

    public override void OnCollisionWithAnswerBox(bool reachedCorrectAnswer)
    {
        if (!reachedCorrectAnswer)
        {
            ResetToOnScreenPosition();
            return;
        }
        Tween.ScaleTo(Owner, Vector3.One, new Vector3(.3f), new TweenParam(.8f));
        Sail(mPlace + new Vector2(0, 1), 1.2f, EaseType.Linear, () =>
        {
            Owner.Active = false;
            OnQuestionDisabled?.Invoke();
        });
    }

    protected override void OnAnimationDone()
    {
        base.OnAnimationDone();
        Owner.Tag = Anchored;
        _IsGodMode = false;
    }

    private void OnQuestionDisappeared() => SailIn(0, EaseType.EaseOutQuad);

    private void SailIn(float delay, EaseType ease)
    {
        mPlace = offsetPosition;
        Transform.LocalScale = Vector3.One;
        Sail(pInitialPosition, _AnimSpeed, ease, OnAnimationDone, delay);
    }

    private void Sail(Vector2 place, float speed, EaseType ease, Action then, float delay = 0)
    {
        Owner.Tag = "";
        _Animator.OrNull()?.Trigger("Move");
        FlyTo(place, speed, ease, then, delay);
    }
}
