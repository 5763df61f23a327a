namespace ZVQMiniGames.LaneCross;

using DEZidaz.Tween;

/// <summary>
/// Base class for what the child brings across the lanes. It hops, or flies where it is sent, and reports what it touches on the way.
/// </summary>
public abstract class QuestionObject : ZVBehaviour
{
    private const float Arrived = .001f;

    /// <summary>Seconds between two sounds, as not every hop is heard.</summary>
    private const float SoundPause = 1.5f;

    /// <summary>Length of a hop, in world units.</summary>
    public float _MoveDistance = .5f;

    /// <summary>Pause between two hops, in seconds.</summary>
    public float _MovementPauseDuration = .05f;

    /// <summary>Speed of a hop or flight, in world units per second.</summary>
    public float _MoveSpeed = 2;

    /// <summary>Speed with which it comes in or returns to its place, in world units per second.</summary>
    public float _AnimSpeed = 1;

    /// <summary>True while no obstacle can stop it.</summary>
    public bool _IsGodMode;
    public SoundClip? _FallSFX;
    public SoundClip? _MoveSFX;
    public Animator? _Animator;

    private Vector2 mPositionToMoveTo;
    private Vector2 mSentTo;
    private bool mIsReached = true;
    private float mTimeElapsed;
    private double mNextSound;

    public delegate void QuestionCollisionEvent(SceneObject other);

    public event QuestionCollisionEvent? pOnQuestionReachesToAnswerBox;
    public event QuestionCollisionEvent? pOnQuestionCollidesWithObstacle;

    /// <summary>Question whose answer it has to reach.</summary>
    public Question? _QuestionData { get; set; }

    /// <summary>True while the child controls it, and it isn't flying anywhere.</summary>
    public bool mMovingByInput { get; protected set; }

    /// <summary>True while it is flying to an answer.</summary>
    protected bool mIsSent { get; private set; }

    protected Vector2 mPlace
    {
        get => Transform.Position.AsVector2();
        set => Transform.Position = new Vector3(value, Transform.Position.Z);
    }

    /// <summary>Called when it reaches an answer. A right one takes it away, a wrong one sends it back.</summary>
    public abstract void OnCollisionWithAnswerBox(bool reachedCorrectAnswer);

    /// <summary>Flies to a place, past the answers that lie on the way.</summary>
    public void MoveToAnswerBox(Vector2 place)
    {
        _Animator.OrNull()?.Trigger("Move");
        FlyTo(place, _MoveSpeed, EaseType.EaseOutQuad, OnAnimationDone);
        mSentTo = place;
        mIsSent = true;
    }

    /// <summary>Flies to the answer at this point, if there is one.</summary>
    public void FindAnswerBoxAndMove(Vector2 place)
    {
        if (FlatWorld.At(place).OrNull()?.Owner.GetAbove<AnswerObject>() is { pIsVisible: true } box)
            MoveToAnswerBox(box.Transform.Position.AsVector2());
    }

    /// <summary>Flies to a place without being controlled by the child.</summary>
    protected void FlyTo(Vector2 place, float speed, EaseType ease, Action? then, float delay = 0)
    {
        mMovingByInput = mIsSent = false;
        Tween.Stop(Owner);
        var from = mPlace;
        if (from == place)
            then?.Invoke();
        else
            Tween.MoveTo(
                Owner,
                from,
                place,
                new TweenParam(Vector2.Distance(from, place) / speed, delay, ease, _ => then?.Invoke())
            );
    }

    /// <summary>Called when it has arrived: the child can control it.</summary>
    protected virtual void OnAnimationDone()
    {
        Tween.Stop(Owner);
        Transform.LocalEuler = Vector3.Zero;
        mPositionToMoveTo = mPlace;
        mMovingByInput = true;
        mIsReached = true;
        mIsSent = false;
    }

    /// <summary>Starts a hop or continues the current one. Both parts of the direction are -1, 0 or 1.</summary>
    protected void MoveTo(Vector2 direction)
    {
        if (mTimeElapsed < _MovementPauseDuration)
        {
            mTimeElapsed += Clock.Delta;
            return;
        }
        if (direction != Vector2.Zero && mIsReached)
        {
            _Animator.OrNull()?.Trigger("Move");
            if (Clock.Game >= mNextSound)
            {
                Effects.Play(_MoveSFX);
                mNextSound = Clock.Game + SoundPause;
            }
            mPositionToMoveTo = GetNextPositionToMove(
                mPlace,
                direction,
                _MoveDistance,
                LaneView.Corner - new Vector2(_MoveDistance)
            );
            mIsReached = false;
        }
        mPlace = Maths
            .MoveTowards(new Vector3(mPlace, 0), new Vector3(mPositionToMoveTo, 0), _MoveSpeed * Clock.Delta)
            .AsVector2();
        if (mIsReached || Vector2.Distance(mPlace, mPositionToMoveTo) > Arrived)
            return;
        mIsReached = true;
        mTimeElapsed = 0;
    }

    /// <summary>Returns the end of a hop, which never lies beyond the edge.</summary>
    /// <param name="edge">Upper right limit. The lower left one is opposite.</param>
    internal static Vector2 GetNextPositionToMove(Vector2 place, Vector2 direction, float step, Vector2 edge) =>
        Vector2.Clamp(place + direction * step, -edge, edge);

    /// <summary>True while it only passes this answer on its way to another one.</summary>
    protected virtual bool IsPassing(AnswerObject answer) =>
        mIsSent && answer.Transform.Position.AsVector2() != mSentTo;

    protected override void OnFlatTriggerEnter(FlatCollider other) => ProcessCollision(other.Owner);

    private void ProcessCollision(SceneObject other)
    {
        // Collisions don't count while it comes in or returns.
        if (!mMovingByInput && !mIsSent)
            return;
        var met =
            other.Tag == Obstacle.OBSTACLE_TAG && !_IsGodMode ? pOnQuestionCollidesWithObstacle
            : other.Tag == AnswerObject.COLLECTIBLE_TAG ? pOnQuestionReachesToAnswerBox
            : null;
        if (met == null || other.Get<AnswerObject>() is { } answer && IsPassing(answer))
            return;
        Tween.Stop(Owner);
        mMovingByInput = mIsSent = false;
        met(other);
    }
}
