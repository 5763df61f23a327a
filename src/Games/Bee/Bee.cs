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

    /// <summary>Seconds in which nobody is to be seen.</summary>
    private const float EntryDelay = 1;

    /// <summary>Seconds, at least.</summary>
    private const float TumbleTime = .35f;

    /// <summary>Where it comes from, and where it waits for the child.</summary>
    public Transform _OffScreenStartMarker;
    public Transform _OnScreenStartMarker;
    public string _HorizontalAxis = "Horizontal";
    public string _VerticalAxis = "Vertical";

    /// <summary>Where it hops.</summary>
    private Vector2? mGoal;
    private double mTouchedAt;

    /// <summary>In the order in which they were put down; the last one leads.</summary>
    private readonly List<int> mRegisteredFingerID = [];

    /// <summary>Where fingers lay when another one came, as those of a hand that holds the device. They lead again when they move.</summary>
    private readonly Dictionary<int, Vector2> mResting = [];

    /// <summary>The youngest send it to a flower; all others steer it hop by hop.</summary>
    public static bool pIsSentByTaps => ProductSettingsZVQ.pGrade == Grade.Preschool;

    /// <summary>The child can send or steer it now.</summary>
    public bool pIsSteered => mMovingByInput && Enabled;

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

    /// <summary>The game itself shows the way, and nothing stops it.</summary>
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
        // A finger that still rests on the last answer doesn't choose the next.
        mRegisteredFingerID.Clear();
        mResting.Clear();
        FlyTo(_OnScreenStartMarker.Position.AsVector2(), _AnimSpeed, EaseType.EaseOutBack, OnAnimationDone, EntryDelay);
    }

    /// <summary>Tumbles back to its place, once round on the way: it arrives upright.</summary>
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

    /// <summary>With what it has found, over the upper edge, and in again from below.</summary>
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

    /// <summary>A finger that lay on the screen before the bee came can lead it now.</summary>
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

    /// <summary>The finger to which the bee flies; -1 if none leads.</summary>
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

    /// <summary>Along the longer way, until the goal is less than a step away.</summary>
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
