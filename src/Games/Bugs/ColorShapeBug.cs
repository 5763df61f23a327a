namespace ZVQMiniGames.Finder.Bug;

/// <summary>A bug's colour and shape, and how it walks: straight on for a while, and then a turn. Whoever has it says when it takes a step.</summary>
public sealed class ColorShapeBug(int color, int shape, int id, SceneObject bug)
{
    private const float BUG_SPEED_MIN = .01f;
    private const float BUG_SPEED_MAX = .07f;

    /// <summary>Degrees in a tick for who turns back, and how far from straight back it may go.</summary>
    private const float BACK_STEP = 12;
    private const float BACK_RANGE = 80;

    private bool mStopped = true;
    private bool mBugRotate;
    private bool mIsTurningBack;

    /// <summary>Degrees: of a turn, in a tick, and so far.</summary>
    private float mBugRotation;
    private float mBugRotationStep = .3f;
    private float mBugRotationCount;
    private int mBugRotationDir = -1;

    /// <summary>Units in a tick, and ticks until the next turn.</summary>
    private float mBugSpeed = .04f;
    private int mBugSteps;

    /// <summary>Degrees.</summary>
    public float pHeading { get; private set; }

    private Vector2 pWay
    {
        get
        {
            var (x, z) = MathF.SinCos(pHeading * Maths.DegreesToRadians);
            return new Vector2(-x, -z);
        }
    }

    public int GetColor() => color;

    public int GetShape() => shape;

    public int GetID() => id;

    public SceneObject GetBugObject() => bug;

    /// <summary>They come from the four edges in turn.</summary>
    public static Vector3 GetStartLocation(int id) =>
        (id % 4) switch
        {
            0 => new Vector3(Chance.Range(-8f, 3f), 0, 9),
            1 => new Vector3(-16, 0, Chance.Range(-14f, -8f)),
            2 => new Vector3(Chance.Range(-8f, 3f), 0, -16),
            _ => new Vector3(3, 0, Chance.Range(-8f, 7f)),
        };

    public void StartBug()
    {
        mBugSteps = ChooseSteps();
        mStopped = false;
    }

    public void StopBug()
    {
        mStopped = true;
        pHeading = 0;
    }

    /// <summary>A step; false if it rests.</summary>
    public bool UpdateBugLoc()
    {
        if (mStopped)
            return false;
        if (mBugSteps == 0)
            BeginLeg();
        TurnBack();
        if (mBugRotate)
        {
            mBugRotationCount += mBugRotationStep;
            pHeading += mBugRotationDir < 1 ? -mBugRotationStep : mBugRotationStep;
            mBugRotate = mBugRotationCount < mBugRotation;
            mIsTurningBack &= mBugRotate;
        }
        else
        {
            mBugSteps--;
        }
        pHeading %= 360;
        bug.Transform.Position += new Vector3(pWay.X, 0, pWay.Y) * mBugSpeed;
        return true;
    }

    private static int ChooseSteps() => Chance.Range(30, 200);

    private void BeginLeg()
    {
        mBugSteps = ChooseSteps();
        mBugSpeed = Chance.Range(BUG_SPEED_MIN, BUG_SPEED_MAX);
        mBugRotate = true;
        mBugRotationStep = Chance.Range(5f, 30f);
        mBugRotation = Chance.Range(0f, 360f);
        mBugRotationCount = 0;
        mBugRotationDir = Chance.Range(-10, 10);
    }

    /// <summary>A bug that has left the blanket turns back to it, unless it is on its way there.</summary>
    private void TurnBack()
    {
        var place = new Vector2(bug.Transform.Position.X, bug.Transform.Position.Z);
        var outwards = place - Vector2.Clamp(place, BugBehavior.mPlayArea.Min, BugBehavior.mPlayArea.Max);
        if (outwards == Vector2.Zero || mIsTurningBack || (!mBugRotate && Vector2.Dot(pWay, outwards) < 0))
            return;
        var back = MathF.Atan2(outwards.X, outwards.Y) * Maths.RadiansToDegrees;
        var turn = Maths.AngleBetween(pHeading, back + Chance.Range(-BACK_RANGE, BACK_RANGE));
        mIsTurningBack = mBugRotate = true;
        mBugRotationStep = BACK_STEP;
        mBugRotation = MathF.Abs(turn);
        mBugRotationCount = 0;
        mBugRotationDir = Math.Sign(turn);
        mBugSteps = ChooseSteps();
    }
}
