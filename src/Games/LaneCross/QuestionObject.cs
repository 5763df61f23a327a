namespace ZVQMiniGames.LaneCross;

using DEZidaz.Tween;

/// <summary>What the child brings across the lanes. It hops, or flies where it is sent, and tells what it touches on the way.</summary>
public abstract class QuestionObject : ZVBehaviour
{
    private const float Arrived = .001f;

    /// <summary>Seconds: not every hop is heard.</summary>
    private const float SoundPause = 1.5f;

    /// <summary>Units of the world, seconds, and units a second.</summary>
    public float _MoveDistance = .5f;
    public float _MovementPauseDuration = .05f;
    public float _MoveSpeed = 2;

    /// <summary>Units a second when it comes in, or goes back to its place.</summary>
    public float _AnimSpeed = 1;

    /// <summary>Nothing can stop it.</summary>
    public bool _IsGodMode;
    public SoundClip? _FallSFX;
    public SoundClip? _MoveSFX;
    public Animator? _Animator;

    private Vector2 mPositionToMoveTo;
    private bool mIsReached = true;
    private float mTimeElapsed;
    private double mNextSound;

    public delegate void QuestionCollisionEvent(SceneObject other);

    public event QuestionCollisionEvent? pOnQuestionReachesToAnswerBox;
    public event QuestionCollisionEvent? pOnQuestionCollidesWithObstacle;

    /// <summary>What is asked of the child that steers it.</summary>
    public Question? _QuestionData { get; set; }

    /// <summary>The child steers it, and it hasn't been sent anywhere.</summary>
    public bool mMovingByInput { get; protected set; }

    /// <summary>On its way to an answer.</summary>
    protected bool mIsSent { get; private set; }

    protected Vector2 mPlace
    {
        get => Transform.Position.AsVector2();
        set => Transform.Position = new Vector3(value, Transform.Position.Z);
    }

    /// <summary>The right answer takes it away, a wrong one back.</summary>
    public abstract void OnCollisionWithAnswerBox(bool reachedCorrectAnswer);

    /// <summary>Flies there; what it touches first counts.</summary>
    public void MoveToAnswerBox(Vector2 place)
    {
        _Animator.OrNull()?.Trigger("Move");
        FlyTo(place, _MoveSpeed, EaseType.EaseOutQuad, OnAnimationDone);
        mIsSent = true;
    }

    /// <summary>Flies to the answer that lies there.</summary>
    public void FindAnswerBoxAndMove(Vector2 place)
    {
        if (FlatWorld.At(place).OrNull()?.Owner.GetAbove<AnswerObject>() is { pIsVisible: true } box)
            MoveToAnswerBox(box.Transform.Position.AsVector2());
    }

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

    /// <summary>It has come to its place: the child may go on.</summary>
    protected virtual void OnAnimationDone()
    {
        Tween.Stop(Owner);
        Transform.LocalEuler = Vector3.Zero;
        mPositionToMoveTo = mPlace;
        mMovingByInput = true;
        mIsReached = true;
        mIsSent = false;
    }

    /// <summary>One step, or the next part of it; each of the direction's numbers is -1, 0 or 1.</summary>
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

    /// <summary>A step further, but never beyond the edge.</summary>
    /// <param name="edge">The farthest place to the upper right; the opposite one lies as far to the lower left.</param>
    internal static Vector2 GetNextPositionToMove(Vector2 place, Vector2 direction, float step, Vector2 edge) =>
        Vector2.Clamp(place + direction * step, -edge, edge);

    protected override void OnFlatTriggerEnter(FlatCollider other) => ProcessCollision(other.Owner);

    private void ProcessCollision(SceneObject other)
    {
        // On its way in or back it meets nobody.
        if (!mMovingByInput && !mIsSent)
            return;
        var met =
            other.Tag == Obstacle.OBSTACLE_TAG && !_IsGodMode ? pOnQuestionCollidesWithObstacle
            : other.Tag == AnswerObject.COLLECTIBLE_TAG ? pOnQuestionReachesToAnswerBox
            : null;
        if (met == null)
            return;
        Tween.Stop(Owner);
        mMovingByInput = mIsSent = false;
        met(other);
    }
}
