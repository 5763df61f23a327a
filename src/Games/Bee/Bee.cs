namespace ZVQMiniGames.LaneCross.Bee;

using DEZidaz.Tween;

/// <summary>
/// The bee that the child steers. In preschool a tap on a flower sends it there. Later it hops step by step: toward a resting finger, to a
/// tapped place, or by the arrow keys.
/// </summary>
public class Bee : QuestionObject
{
    /// <summary>Longest touch that counts as a tap, in seconds. A longer one steers the bee only while it lasts.</summary>
    private const float Tap = .35f;

    /// <summary>Seconds before the bee appears.</summary>
    private const float EntryDelay = 1;

    /// <summary>Shortest duration of a tumble back to the start, in seconds.</summary>
    private const float TumbleTime = .35f;

    /// <summary>Half the distance between two flowers, in world units.</summary>
    private const float Beside = 1.65f;

    /// <summary>Starting point of the bee, off screen.</summary>
    public Transform _OffScreenStartMarker;

    /// <summary>Place on the screen where the bee waits for the child.</summary>
    public Transform _OnScreenStartMarker;
    public string _HorizontalAxis = "Horizontal";
    public string _VerticalAxis = "Vertical";

    /// <summary>Target of the current hops, or null.</summary>
    private Vector2? mGoal;
    private double mTouchedAt;

    /// <summary>IDs of the fingers on the screen, in the order of their touch; the latest steers.</summary>
    private readonly List<int> mRegisteredFingerID = [];

    /// <summary>
    /// Palm rejection: where older fingers were when a new one touched the screen. They steer again only after they have moved.
    /// </summary>
    private readonly Dictionary<int, Vector2> mResting = [];

    /// <summary>True in preschool, where a tap sends the bee to a flower; in higher grades it is steered hop by hop.</summary>
    public static bool pIsSentByTaps => ProductSettingsZVQ.pGrade == Grade.Preschool;

    /// <summary>True while the child can send or steer the bee.</summary>
    public bool pIsSteered => mMovingByInput && Enabled;

    /// <summary>Place to which the child is steering the bee, or where it has left it.</summary>
    public Vector2 pGoal => mGoal ?? mPlace;

    public bool pIsOnItsWay => mGoal is { } goal && Vector2.Distance(goal, mPlace) >= 1.5f * _MoveDistance;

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
        if (mMovingByInput)
            MoveTo(GetDirectionToMove());
    }

    /// <summary>Flies the bee to a flower as help. Obstacles can't stop it.</summary>
    public void Lead(AnswerObject flower)
    {
        MoveToAnswerBox(flower.Transform.Position.AsVector2());
        _IsGodMode = true;
    }

    public void ResetToOffScreenPosition()
    {
        mPlace = _OffScreenStartMarker.Position.AsVector2();
        Transform.LocalEuler = Vector3.Zero;
        Forget();
        // A finger still resting on the last answer must not choose the next one.
        mRegisteredFingerID.Clear();
        mResting.Clear();
        FlyTo(_OnScreenStartMarker.Position.AsVector2(), _AnimSpeed, EaseType.EaseOutBack, OnAnimationDone, EntryDelay);
    }

    /// <summary>Sends the bee back to its start after a collision. It makes one full turn, so that it arrives upright.</summary>
    public void ResetToOnScreenPosition(int sense)
    {
        Forget();
        Effects.Play(_FallSFX);
        var place = _OnScreenStartMarker.Position.AsVector2();
        var way = Vector2.Distance(mPlace, place);
        var time = Math.Max(way / _AnimSpeed, TumbleTime);
        FlyTo(place, way / time, EaseType.Linear, OnAnimationDone);
        if (way > 0)
            Tween.RotateLocalTo(
                Owner,
                Vector3.Zero,
                new Vector3(0, 0, sense < 0 ? -360 : 360),
                new TweenParam(time, EaseType.Linear)
            );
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

    /// <summary>Leaves over the top of the screen and comes in again from below.</summary>
    public void Leave()
    {
        Forget();
        FlyTo(
            mPlace with
            {
                Y = -_OffScreenStartMarker.Position.Y,
            },
            _AnimSpeed * 2,
            EaseType.Linear,
            ResetToOffScreenPosition
        );
    }

    /// <summary>Takes up a touch that began before the bee had arrived.</summary>
    protected override void OnAnimationDone()
    {
        var place = mGoal;
        Forget();
        base.OnAnimationDone();
        if (!pIsSentByTaps)
            mGoal = place;
        else if (place != null && Enabled)
            FindAnswerBoxAndMove(place.Value);
    }

    /// <summary>On the way to a place that was tapped, the bee also passes the flowers beside it.</summary>
    protected override bool IsPassing(AnswerObject answer) =>
        base.IsPassing(answer)
        || mMovingByInput && mGoal != null && !IsGoal(answer) && (FindLeader() < 0 || Clock.Game - mTouchedAt <= Tap);

    protected override void OnFlatTriggerStay(FlatCollider other)
    {
        // The child may tap the flower that the bee is just passing.
        if (other.Owner.Get<AnswerObject>() is { } answer && IsGoal(answer))
            OnFlatTriggerEnter(other);
    }

    private bool IsGoal(AnswerObject answer) =>
        mGoal is { } goal && MathF.Abs(goal.X - answer.Transform.Position.X) < Beside;

    private void Forget()
    {
        mGoal = null;
        mMovingByInput = false;
        _IsGodMode = false;
    }

    private void OnFingerDown(int finger, Vector2 fromTop)
    {
        if (UI._GlobalExclusiveUI != null || TouchManager.pInstance!.TouchStartedOnUI(finger))
            return;
        var place = LaneView.ToWorld(new Vector2(fromTop.X, Screen.Height - fromTop.Y));
        if (pIsSentByTaps && pIsSteered)
            FindAnswerBoxAndMove(place);
        else
        {
            mGoal = place;
            mTouchedAt = Clock.Game;
        }
        if (pIsSentByTaps)
            return;
        mRegisteredFingerID.Remove(finger);
        foreach (var other in mRegisteredFingerID)
            mResting.TryAdd(other, PlaceOf(other));
        mResting.Remove(finger);
        mRegisteredFingerID.Add(finger);
    }

    private void OnFingerUp(int finger, Vector2 fromTop)
    {
        mResting.Remove(finger);
        if (mRegisteredFingerID.Remove(finger) && FindLeader() < 0 && Clock.Game - mTouchedAt > Tap)
            mGoal = null;
    }

    /// <summary>Returns the ID of the finger that steers the bee, or -1.</summary>
    private int FindLeader()
    {
        for (var i = mRegisteredFingerID.Count - 1; i >= 0; i--)
        {
            var finger = mRegisteredFingerID[i];
            if (
                mResting.TryGetValue(finger, out var place)
                && Vector2.Distance(place, PlaceOf(finger)) < TapOrDrag.Reach
            )
                continue;
            mResting.Remove(finger);
            return finger;
        }
        return -1;
    }

    private static Vector2 PlaceOf(int finger) => ZVInput.GetTouchByFingerID(finger)?.position ?? default;

    /// <summary>
    /// Direction of the next hop: by the arrow keys, or else along the longer axis toward the goal. Zero if that is less than a hop away.
    /// </summary>
    private Vector2 GetDirectionToMove()
    {
        var keys = new Vector2(Math.Sign(ZVInput.GetAxis(_HorizontalAxis)), Math.Sign(ZVInput.GetAxis(_VerticalAxis)));
        if (keys != Vector2.Zero)
        {
            mGoal = null;
            return keys;
        }
        var leader = FindLeader();
        if (leader >= 0 && ZVInput.GetFingerOrMousePos(leader) is { } finger)
            mGoal = LaneView.ToWorld(finger.AsVector2());
        if (mGoal is not { } goal)
            return Vector2.Zero;
        var way = goal - mPlace;
        if (way.Length() >= _MoveDistance)
            return MathF.Abs(way.X) > MathF.Abs(way.Y)
                ? new Vector2(Math.Sign(way.X), 0)
                : new Vector2(0, Math.Sign(way.Y));
        if (leader < 0)
            mGoal = null;
        return Vector2.Zero;
    }
}
