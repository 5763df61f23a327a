namespace ZVQMiniGames.Sequence.Tank;

using DEZidaz.Tween;

/// <summary>An answer that drifts through the tank under small random pushes.</summary>
[Needs(typeof(UIWidget))]
public class Bubble : ZVBehaviour
{
    private const float GrowTime = .5f;

    /// <summary>The part of its speed that the water takes each second.</summary>
    private const float Drag = .5f;

    /// <summary>Units a second that a push adds at most.</summary>
    public float _Force = 45;

    private UIWidget mWidget = null!;
    private RectTransform? mWater;
    private Vector2 mVelocity;
    private double mNextPush;
    private bool mIsPaused;

    public bool pIsFloating => mWater != null && mWidget.pVisible && !mWidget.pIsAttachedToPointer;

    private float Radius => ((RectTransform)Transform).Rect.Width / 2;

    protected override void OnCreate() => mWidget = Get<UIWidget>()!;

    /// <summary>Comes out small, and is blown into the middle of the water.</summary>
    public void InitBubble(RectTransform water, Vector3 from)
    {
        mWater = water;
        mWidget.pVisible = true;
        mWidget.pPosition = from;
        var way = water.Position - from;
        mVelocity = new Vector2(way.X, way.Y) * Chance.Range(.5f, 1f);
        Tween.ScaleTo(Owner, new Vector2(.2f), Vector2.One, new TweenParam(GrowTime, EaseType.EaseOutQuad));
    }

    public void PauseBubble(bool pause) => mIsPaused = pause;

    /// <summary>Two bubbles that touch push each other away.</summary>
    public void Meet(Bubble other)
    {
        var way = new Vector2(Transform.Position.X - other.Transform.Position.X, Transform.Position.Y - other.Transform.Position.Y);
        var overlap = Radius + other.Radius - way.Length();
        if (overlap <= 0 || way == Vector2.Zero) return;
        var push = Vector2.Normalize(way) * overlap * 4 * Clock.Delta;
        mVelocity += push * 4;
        other.mVelocity -= push * 4;
        Move(push);
        other.Move(-push);
    }

    protected override void Update()
    {
        if (!pIsFloating || mIsPaused) return;
        if (Clock.Game > mNextPush)
        {
            mNextPush = Clock.Game + Chance.Range(.5f, 2.5f);
            var push = Chance.InSphere() * _Force;
            mVelocity += new Vector2(push.X, push.Y);
        }
        mVelocity *= 1 - Drag * Clock.Delta;
        Move(mVelocity * Clock.Delta);
    }

    // The glass throws it back.
    private void Move(Vector2 way)
    {
        var (area, place) = (mWater!.Rect, mWidget.pPosition + new Vector3(way, 0));
        var inside = Vector3.Transform(place, mWater.WorldInverse);
        var kept = new Vector3(Keep(inside.X, area.Min.X, area.Max.X, ref mVelocity.X), Keep(inside.Y, area.Min.Y, area.Max.Y, ref mVelocity.Y), 0);
        mWidget.pPosition = place + kept - inside with { Z = 0 };
    }

    private float Keep(float value, float least, float most, ref float speed)
    {
        var kept = Math.Clamp(value, least + Radius, Math.Max(most - Radius, least + Radius));
        if (kept != value) speed = MathF.Abs(speed) * MathF.Sign(kept - value);
        return kept;
    }
}
