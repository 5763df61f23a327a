namespace ZVQMiniGames.Connect.Stars;

using DEZidaz.Tween;

/// <summary>Comet that flies from star to star, draws a line behind it and finally circles the last star.</summary>
public class Comet : ZVBehaviour
{
    private const float Near = 4;
    private const float Speed = 4;
    private const float OrbitRadius = 62;

    /// <summary>Share of the distance to its orbit that is left after each tick.</summary>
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

    /// <summary>Adds the line that the comet draws next.</summary>
    public void SetLR(CometLine line) => mLines.Add(line);

    /// <summary>Sends the comet to a star, or queues the star while the comet is still flying.</summary>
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

    /// <summary>
    /// Prepares the comet for a new set of stars. It waits beside the last star of the old set, so that it doesn't cover a new one in the
    /// same place.
    /// </summary>
    public void ResetComet()
    {
        Transform.LocalPosition = mLines.Count == 0 ? originalPosition : mDest + new Vector3(OrbitRadius, 0, 0);
        mOrbit = false;
        pIsMoving = false;
        mRadAngle = 0;
        Get<CanvasGroup>()!.Alpha = 1;
        mQueue.Clear();
    }

    /// <summary>Fades out the comet and its lines.</summary>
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
        // Fly faster while stars are queued, so that a quick child doesn't have to wait.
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
