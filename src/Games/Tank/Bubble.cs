namespace ZVQMiniGames.Sequence.Tank;

using DEZidaz.Tween;

/// <summary>
/// Bubble with an answer. It drifts through the tank under small random pushes and bounces off the glass and other bubbles.
/// </summary>
[Needs(typeof(UIWidget)), Needs(typeof(FlatBody)), Needs(typeof(FlatCircleCollider))]
public class Bubble : ZVBehaviour
{
    private const float GrowTime = .5f;
    private const float BlowTime = .8f;
    private const float BackTime = .4f;

    /// <summary>Amplitude of the picture's swaying in units, and its speed.</summary>
    private const float Sway = 3;
    private const float SwaySpeed = 2.2f;

    /// <summary>Seconds without pushes after a collision or a pause.</summary>
    private const float StillTime = 1;

    /// <summary>Number of random places that are compared to find the one with most room.</summary>
    private const int Tries = 20;

    /// <summary>Greatest speed that a push adds, in units per second.</summary>
    public float _Force = 45;

    /// <summary>Color while a finger is on the bubble.</summary>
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

    /// <summary>
    /// Seed of the pushes. They have a random generator of their own, so that they don't affect other uses of chance, such as shuffling.
    /// </summary>
    [NotInScene]
    public int pSeed
    {
        get => mSeed;
        set => mChance = new Random(mSeed = value);
    }

    /// <summary>True while it is being blown to its place in the water.</summary>
    public bool pIsBlown => Clock.Game < mInWaterAt;

    private bool IsFloating =>
        mWater != null && mWidget.pVisible && !mWidget.pIsAttachedToPointer && !mIsPaused && !pIsBlown;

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

    /// <summary>
    /// Blows the bubble from a point into the water, to a place away from the others, so that each can be read and taken at once.
    /// </summary>
    public void InitBubble(RectTransform water, Vector3 from)
    {
        mWater = water;
        mWidget.pVisible = true;
        DriftTo(Enumerable.Range(0, Tries).Select(_ => FindPlace(water.Rect)).MaxBy(FindRoom), from, BlowTime);
        Tween.ScaleTo(Owner, new Vector2(.2f), Vector2.One, new TweenParam(GrowTime, EaseType.EaseOutQuad));
        StartPushes(BlowTime);
    }

    /// <summary>Restarts the pushes with another seed; the bubble's own applies again after a second.</summary>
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
            // The child has caught the bubble before it reached the water.
            Tween.Stop(Owner);
            Transform.LocalScale = Vector3.One;
            mInWaterAt = 0;
        }
        // A bubble that is dragged gets no hover events.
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
        // Only the bubble rolls, its content stays upright: a 6 must not become a 9.
        content.Rotation = Quaternion.Identity;
    }

    /// <summary>Bubbles that collide take over each other's pushes for a moment.</summary>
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

    /// <summary>Distance to the nearest bubble, or to where that one is being blown.</summary>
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
