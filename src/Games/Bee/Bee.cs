namespace ZVQMiniGames.LaneCross.Bee;

using DEZidaz.Tween;

/// <summary>
/// The youngest tap a flower, and the bee flies there. Later it hops: towards a finger that rests on the screen, or to the place that was
/// tapped, or by the keys.
/// </summary>
public class Bee : QuestionObject
{
    /// <summary>Seconds; a longer touch leads the bee only while it lasts.</summary>
    private const float Tap = .35f;

    /// <summary>Where it comes from, and where it waits for the child.</summary>
    public Transform _OffScreenStartMarker, _OnScreenStartMarker;
    public string _HorizontalAxis = "Horizontal", _VerticalAxis = "Vertical";

    /// <summary>The lanes through which it is carried, if the game has to show the way.</summary>
    private Vector2? mGoal;
    private int mLatestFingerID = -1;
    private double mTouchedAt;
    private float mSpin;

    protected override bool pCanTouch => mMovingByInput || mIsFlying;

    private static bool IsFlying => ProductSettingsZVQ.pGrade == Grade.Preschool;

    /// <summary>On its way to a flower.</summary>
    public bool mIsFlying { get; private set; }

    protected override void Start()
    {
        TouchManager.Init();
        TouchManager.OnFingerDownEvent += OnFingerDown;
        TouchManager.OnFingerUpEvent += OnFingerUp;
        ResetToOffScreenPosition();
    }

    protected override void OnDestroy()
    {
        TouchManager.OnFingerDownEvent -= OnFingerDown;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
    }

    protected override void Update()
    {
        if (mSpin != 0) Transform.Rotate(new Vector3(0, 0, mSpin * 360 * Clock.Delta));
        if (mMovingByInput) MoveTo(GetDirectionToMove());
    }

    /// <summary>The game itself shows the way, and nothing stops it.</summary>
    public void Lead(AnswerObject flower)
    {
        _IsGodMode = mIsFlying = true;
        MoveToAnswerBox(flower.Transform.Position.AsVector2());
    }

    public void ResetToOffScreenPosition()
    {
        mPlace = _OffScreenStartMarker.Position.AsVector2();
        Transform.LocalEuler = Vector3.Zero;
        Forget();
        FlyTo(_OnScreenStartMarker.Position.AsVector2(), _AnimSpeed, EaseType.EaseOutBack, OnAnimationDone);
    }

    /// <summary>Tumbles back to its place.</summary>
    public void ResetToOnScreenPosition(int sense)
    {
        Forget();
        mSpin = sense == 0 ? 1 : Math.Sign(sense);
        Effects.Play(_FallSFX);
        FlyTo(_OnScreenStartMarker.Position.AsVector2(), _AnimSpeed, EaseType.Linear, OnAnimationDone);
    }

    public override void OnCollisionWithAnswerBox(bool reachedCorrectAnswer)
    {
        if (!reachedCorrectAnswer)
        {
            ResetToOnScreenPosition(1);
            return;
        }
        Forget();
        _Animator.OrNull()?.Trigger("Cheer");
    }

    /// <summary>With what it has found, over the upper edge, and in again from below.</summary>
    public void Leave()
    {
        Forget();
        FlyTo(mPlace with { Y = -_OffScreenStartMarker.Position.Y }, _AnimSpeed * 2, EaseType.Linear, ResetToOffScreenPosition);
    }

    protected override void OnAnimationDone()
    {
        Forget();
        base.OnAnimationDone();
    }

    private void Forget() => (mGoal, mLatestFingerID, mSpin, mIsFlying, mMovingByInput, _IsGodMode) = (null, -1, 0, false, false, false);

    private void OnFingerDown(int finger, Vector2 fromTop)
    {
        if (!mMovingByInput || UI._GlobalExclusiveUI != null || TouchManager.pInstance!.TouchStartedOnUI(finger)) return;
        var place = LaneView.ToWorld(new Vector2(fromTop.X, Screen.Height - fromTop.Y));
        if (!IsFlying)
        {
            (mLatestFingerID, mGoal, mTouchedAt) = (finger, place, Clock.Game);
            return;
        }
        if (FlatWorld.At(place).OrNull()?.Get<AnswerObject>() is not { } flower) return;
        mIsFlying = true;
        _Animator.OrNull()?.Trigger("Move");
        MoveToAnswerBox(flower.Transform.Position.AsVector2());
    }

    private void OnFingerUp(int finger, Vector2 fromTop)
    {
        if (finger != mLatestFingerID) return;
        if (Clock.Game - mTouchedAt > Tap) mGoal = null;
        mLatestFingerID = -1;
    }

    /// <summary>Along the longer way, until the goal is less than a step away.</summary>
    private Vector2 GetDirectionToMove()
    {
        var keys = new Vector2(Math.Sign(ZVInput.GetAxis(_HorizontalAxis)), Math.Sign(ZVInput.GetAxis(_VerticalAxis)));
        if (keys != Vector2.Zero) return keys;
        if (mLatestFingerID >= 0 && ZVInput.GetFingerOrMousePos(mLatestFingerID) is { } finger) mGoal = LaneView.ToWorld(finger.AsVector2());
        if (mGoal is not { } goal) return Vector2.Zero;
        var way = goal - mPlace;
        if (way.Length() >= _MoveDistance) return MathF.Abs(way.X) > MathF.Abs(way.Y) ? new Vector2(Math.Sign(way.X), 0) : new Vector2(0, Math.Sign(way.Y));
        if (mLatestFingerID < 0) mGoal = null;
        return Vector2.Zero;
    }
}
