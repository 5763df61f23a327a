namespace ZVQMiniGames.Sequence.Tank;

using DEZidaz.Tween;

/// <summary>An answer that drifts through the tank under small random pushes. Bubbles and glass throw each other back.</summary>
[Needs(typeof(UIWidget)), Needs(typeof(FlatBody)), Needs(typeof(FlatCircleCollider))]
public class Bubble : ZVBehaviour
{
    private const float GrowTime = .5f;
    private const float BlowTime = .8f;
    private const float BackTime = .4f;

    /// <summary>How far its picture sways, in units, and how fast.</summary>
    private const float Sway = 3;
    private const float SwaySpeed = 2.2f;

    /// <summary>Seconds without a push after a touch or a rest.</summary>
    private const float StillTime = 1;

    /// <summary>Places from which it takes the one with most room.</summary>
    private const int Tries = 20;

    /// <summary>Units a second that a push adds at most.</summary>
    public float _Force = 45;

    /// <summary>While a finger is on it.</summary>
    public Color _HighlightColor = Color.White;

    private UIWidget mWidget = null!;
    private FlatBody mBody = null!;
    private FlatCircleCollider mEdge = null!;
    private RectTransform? mContent;
    private RectTransform? mWater;
    private Random mChance = new(0);
    private int mSeed;
    private float mPushPeriod;
    private double mNextPush;
    private double mOwnSeedAt;
    private double mInWaterAt;
    private Vector3 mGoal;
    private float mPhase;
    private bool mIsPaused;
    private bool mIsTouched;
    private bool mIsLit;

    /// <summary>Its pushes follow from it, and nothing else: whoever shuffles cards meanwhile is not disturbed.</summary>
    [NotInScene]
    public int pSeed
    {
        get => mSeed;
        set => mChance = new Random(mSeed = value);
    }

    private bool IsFloating =>
        mWater != null && mWidget.pVisible && !mWidget.pIsAttachedToPointer && !mIsPaused && Clock.Game >= mInWaterAt;

    private float Radius => ((RectTransform)Transform).Rect.Width / 2;

    protected override void OnCreate()
    {
        mWidget = Get<UIWidget>()!;
        mBody = Get<FlatBody>()!;
        mEdge = Get<FlatCircleCollider>()!;
        mContent = mWidget.FindWidget("ChildWidget")?.Transform as RectTransform;
        mBody.Enabled = mEdge.Enabled = false;
        mPhase = Chance.Range(0f, MathF.Tau);
    }

    /// <summary>Comes out small, and is blown into the water, away from the others: each can be read and taken at once.</summary>
    public void InitBubble(RectTransform water, Vector3 from)
    {
        mWater = water;
        mWidget.pVisible = true;
        DriftTo(Enumerable.Range(0, Tries).Select(_ => FindPlace(water.Rect)).MaxBy(FindRoom), from, BlowTime);
        Tween.ScaleTo(Owner, new Vector2(.2f), Vector2.One, new TweenParam(GrowTime, EaseType.EaseOutQuad));
        StartPushes(BlowTime);
    }

    /// <summary>Begins its pushes anew, as another seed has them; the own one is back in a second.</summary>
    public void ReInitiateInvoke(int seed)
    {
        mChance = new Random(seed);
        mOwnSeedAt = Clock.Game + StillTime;
        StartPushes(StillTime);
    }

    public void PauseBubble(bool pause)
    {
        if (mIsPaused == pause)
            return;
        mIsPaused = pause;
        if (!pause)
            ReInitiateInvoke(mSeed);
    }

    public void Highlight(bool on) => mIsTouched = on;

    protected override void Update()
    {
        if (mContent != null)
            Rock(mContent);
        if (mWidget.pIsAttachedToPointer && Clock.Game < mInWaterAt)
        {
            // The finger was faster than the starfish.
            Tween.Stop(Owner);
            Transform.LocalScale = Vector3.One;
            mInWaterAt = 0;
        }
        // A carried one no longer hears the finger.
        if (mIsLit != (mIsTouched || mWidget.pIsAttachedToPointer))
        {
            mIsLit = !mIsLit;
            mWidget.pColor = mIsLit ? _HighlightColor : Color.White;
        }
        var isFloating = IsFloating;
        if (
            isFloating
            && !mEdge.Enabled
            && Inside(mWidget.pPosition) is var place
            && Vector3.Distance(place, mWidget.pPosition) > 1
        )
        {
            DriftTo(place, mWidget.pPosition, BackTime);
            return;
        }
        if (mEdge.Enabled != isFloating)
            Float(isFloating);
        if (Clock.Game >= mOwnSeedAt)
        {
            pSeed = mSeed;
            mOwnSeedAt = double.MaxValue;
        }
        if (isFloating && Clock.Game >= mNextPush)
            MoveBubble();
    }

    private void Rock(RectTransform content)
    {
        var time = Clock.Scene * SwaySpeed + mPhase;
        content.AnchoredPosition = new Vector2(MathF.Sin(time), MathF.Cos(time * .7f)) * Sway;
        // Only the bubble rolls: a 6 must not become a 9.
        content.Rotation = Quaternion.Identity;
    }

    /// <summary>Two that meet go on as the other one would have.</summary>
    protected override void OnFlatContact(FlatCollider other)
    {
        if (other.Get<Bubble>() is { } bubble)
            bubble.ReInitiateInvoke(mSeed);
    }

    private void MoveBubble()
    {
        mNextPush = Clock.Game + mPushPeriod;
        var way = mChance.NextSingle() * MathF.Tau;
        var strength = MathF.Sqrt(mChance.NextSingle()) * _Force;
        mBody.Velocity += new Vector2(MathF.Cos(way), MathF.Sin(way)) * strength;
    }

    private void StartPushes(float after)
    {
        mNextPush = Clock.Game + after;
        mPushPeriod = .5f + mChance.NextSingle() * 2;
    }

    private void Float(bool on)
    {
        mEdge.Radius = Radius;
        mBody.Enabled = mEdge.Enabled = on;
        mBody.Velocity = Vector2.Zero;
    }

    private Vector3 FindPlace(Rect area) =>
        Inside(
            mWater!.ToWorld(new Vector3(Chance.Range(area.Min.X, area.Max.X), Chance.Range(area.Min.Y, area.Max.Y), 0))
        );

    /// <summary>To the next bubble, or to where that is blown.</summary>
    private float FindRoom(Vector3 place) =>
        Owner
            .Parent!.Children.Select(child => child.Get<Bubble>())
            .Where(other => other != null && other != this && other.mWater != null && other.mWidget.pVisible)
            .Select(other =>
                Vector3.Distance(place, Clock.Game < other!.mInWaterAt ? other.mGoal : other.mWidget.pPosition)
            )
            .DefaultIfEmpty(0)
            .Min();

    private void DriftTo(Vector3 place, Vector3 from, float time)
    {
        mGoal = place;
        mInWaterAt = Clock.Game + time;
        Tween.MoveTo(Owner, from, place, new TweenParam(time, EaseType.EaseOutQuad));
    }

    private Vector3 Inside(Vector3 place)
    {
        var area = mWater!.Rect;
        var local = Vector3.Transform(place, mWater.WorldInverse);
        var edge = new Vector2(Radius);
        var inside = Vector2.Clamp(
            new Vector2(local.X, local.Y),
            area.Min + edge,
            Vector2.Max(area.Max - edge, area.Min + edge)
        );
        return mWater.ToWorld(new Vector3(inside, local.Z));
    }
}
