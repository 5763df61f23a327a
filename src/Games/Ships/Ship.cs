namespace ZVQMiniGames.LaneCross.OneToOne;

using DEZidaz.Tween;

/// <summary>Ship with a question on its sail, which the child brings to its house.</summary>
public class Ship : QuestionObject
{
    /// <summary>Tag of the ships that lie at anchor; only these can be dragged.</summary>
    public const string Anchored = "Ship";

    /// <summary>
    /// Distance below its anchorage from which a ship sails in, in world units, and the delay before it does, in seconds.
    /// </summary>
    private const float Depth = 2;
    private const float EntryDelay = .5f;
    private const float MooredSize = .8f;

    /// <summary>Size of the picture on the sail, in world units.</summary>
    public float m_SpriteDisplaySize = 1;

    /// <summary>Seconds that the ship takes to sink.</summary>
    public float _OnCollisionDisappearSpeed = .5f;
    public TextMesh _Text;
    public SpriteRenderer _Icon;

    /// <summary>Raised when the ship has sailed into its harbor.</summary>
    public event Action? OnQuestionDisabled;

    /// <summary>The ship's anchorage, and the point from which it sails in.</summary>
    public Vector2 pInitialPosition { get; private set; }
    private Vector2 offsetPosition;

    /// <summary>Place in front of its house.</summary>
    public Vector2 pHome { get; set; }

    public bool IsVisible() => Owner.IsActive && _QuestionData != null;

    /// <summary>Makes the current position the ship's anchorage.</summary>
    /// <param name="offset">Greatest distance to the side from which it sails in.</param>
    public void SetInitialPosition(float offset)
    {
        pInitialPosition = mPlace;
        offsetPosition = pInitialPosition - new Vector2(Chance.Range(-offset, offset), Depth);
    }

    /// <summary>Shows a question on the sail and lets the ship sail in.</summary>
    public void DisplayContent(Question question)
    {
        _QuestionData = question;
        LaneContent.Show(question, _Icon, m_SpriteDisplaySize, _Text);
        if (_Text.Content.Length > 0)
            Lettering.Fit(_Text, _Text.Content, m_SpriteDisplaySize * 1.15f);
        Owner.Active = true;
        SailIn(EntryDelay, EaseType.EaseOutBack);
    }

    /// <summary>Stops a ship that was sent to a house, so that the child can take it over.</summary>
    public void StopOnWay()
    {
        if (mIsSent)
            OnAnimationDone();
    }

    /// <summary>Lets the ship sink and then sail in to its anchorage again.</summary>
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

    /// <summary>Comes out of its house again and lies in front of it.</summary>
    public void Moor()
    {
        Owner.Active = true;
        mPlace = pHome;
        Tween.ScaleTo(Owner, new Vector3(.3f), new Vector3(MooredSize), new TweenParam(.6f, EaseType.EaseOutBack));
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
