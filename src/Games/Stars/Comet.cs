namespace ZVQMiniGames.Connect.Stars;

using DEZidaz.Tween;

/// <summary>Flies from star to star and leaves a line behind it; afterwards it circles the last one.</summary>
public class Comet : ZVBehaviour
{
    private const float Near = 4;
    private const float Speed = 4;
    private const float OrbitRadius = 62;

    /// <summary>The part of the way out to its circle that is left after each tick.</summary>
    private const float Drift = .9f;
    private const float TicksOfOrbit = 100;

    private readonly Queue<(Vector3 Place, Star Star, Vector3 From)> mQueue = [];
    private readonly List<CometLine> mLines = [];
    private Vector3 mDest;
    private Vector3 originalPosition;
    private Star? mStar;
    private bool mOrbit;
    private bool mDrawLine;
    private float mRadAngle;
    private float mRadius;

    public bool pIsMoving { get; private set; }

    protected override void OnCreate() => originalPosition = Transform.LocalPosition;

    /// <summary>The line that is drawn from now on.</summary>
    public void SetLR(CometLine line) => mLines.Add(line);

    /// <summary>After those that it still has to reach.</summary>
    public void MoveComet(Vector3 place, Star star, Vector3 from)
    {
        if (pIsMoving)
        {
            mQueue.Enqueue((place, star, from));
            return;
        }
        pIsMoving = true;
        mOrbit = false;
        mDest = place;
        mStar = star;
        mDrawLine = place != from;
        if (mDrawLine)
            mLines[^1].AddVertex(from);
    }

    public void StopOrbit() => mOrbit = false;

    /// <summary>Between two sets it waits beside its last star: the next one to tap lies in the same place.</summary>
    public void ResetComet()
    {
        Transform.LocalPosition = mLines.Count == 0 ? originalPosition : mDest + new Vector3(OrbitRadius, 0, 0);
        mOrbit = false;
        pIsMoving = false;
        mRadAngle = 0;
        Get<CanvasGroup>()!.Alpha = 1;
        mQueue.Clear();
    }

    /// <summary>With all that it has drawn.</summary>
    public void FadeOut(float seconds)
    {
        foreach (var line in mLines)
            Tween.AlphaTo(line.Owner, 1, 0, new TweenParam(seconds));
        Tween.AlphaTo(Owner, 1, 0, new TweenParam(seconds));
        mLines.Clear();
    }

    protected override void Update()
    {
        if (pIsMoving)
            Fly();
        else if (mOrbit)
            Circle();
    }

    private void Fly()
    {
        // Quick hands needn't wait for it.
        Transform.LocalPosition = Vector3.Lerp(
            Transform.LocalPosition,
            mDest,
            Math.Min(Clock.Delta * Speed * (mQueue.Count + 1), 1)
        );
        var hasArrived = Vector3.Distance(Transform.LocalPosition, mDest) < Near;
        if (mDrawLine)
            mLines[^1].MoveEnd(hasArrived ? mDest : Transform.LocalPosition);
        if (!hasArrived)
            return;
        mStar!.StopSpin();
        pIsMoving = false;
        if (mQueue.TryDequeue(out var next))
            MoveComet(next.Place, next.Star, next.From);
        else
        {
            mOrbit = true;
            mRadius = 0;
        }
    }

    private void Circle()
    {
        mRadAngle += MathF.Tau / TicksOfOrbit;
        mRadius = Maths.Lerp(OrbitRadius, mRadius, Drift);
        Transform.LocalPosition = mDest + new Vector3(MathF.Cos(mRadAngle), MathF.Sin(mRadAngle), 0) * mRadius;
    }
}
