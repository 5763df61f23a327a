namespace ZVQMiniGames.Finder.Bug;

/// <summary>
/// Color, shape and movement of a bug, which takes a random walk: straight stretches with turns in between. Each call of
/// <see cref="UpdateBugLoc"/> moves it by one tick.
/// </summary>
public sealed class ColorShapeBug(int color, int shape, int id, SceneObject bug)
{
    private const float BUG_SPEED_MIN = .01f;
    private const float BUG_SPEED_MAX = .07f;

    /// <summary>Turning speed of a bug that goes back to the blanket, in degrees per tick.</summary>
    private const float BACK_STEP = 12;

    /// <summary>Greatest deviation from the direct way back, in degrees.</summary>
    private const float BACK_RANGE = 80;

    private const int LONGEST_STEPS = 200;

    /// <summary>Ticks for which a bug that should rest walks on the blanket at most.</summary>
    private const int ENTRY_STEPS = 60;

    private bool mStopped = true;
    private bool mBugRotate;
    private bool mIsTurningBack;

    /// <summary>Size of the current turn, in degrees.</summary>
    private float mBugRotation;

    /// <summary>Turning speed, in degrees per tick.</summary>
    private float mBugRotationStep = .3f;

    /// <summary>Completed part of the turn, in degrees.</summary>
    private float mBugRotationCount;
    private int mBugRotationDir = -1;

    /// <summary>World units per tick.</summary>
    private float mBugSpeed = .04f;

    /// <summary>Ticks until the next turn.</summary>
    private int mBugSteps;

    /// <summary>In degrees.</summary>
    public float pHeading { get; private set; }

    private Vector2 pWay
    {
        get
        {
            var (x, z) = MathF.SinCos(pHeading * Maths.DegreesToRadians);
            return new Vector2(-x, -z);
        }
    }

    /// <summary>Way from the blanket to the bug; zero if it is on it.</summary>
    private Vector2 pOutwards
    {
        get
        {
            var place = new Vector2(bug.Transform.Position.X, bug.Transform.Position.Z);
            return place - Vector2.Clamp(place, BugBehavior.mPlayArea.Min, BugBehavior.mPlayArea.Max);
        }
    }

    public int GetColor() => color;

    public int GetShape() => shape;

    public int GetID() => id;

    public SceneObject GetBugObject() => bug;

    /// <summary>Random start position at one of the four edges of the blanket, each edge in turn.</summary>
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

    /// <summary>Moves the bug by one tick. Returns false if it is resting.</summary>
    /// <param name="isQuiet">True if it rests soon after it has come onto the blanket.</param>
    public bool UpdateBugLoc(bool isQuiet)
    {
        if (mStopped || isQuiet && mBugSteps < LONGEST_STEPS - ENTRY_STEPS && pOutwards == Vector2.Zero)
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

    private static int ChooseSteps() => Chance.Range(30, LONGEST_STEPS);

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

    /// <summary>Turns a bug round that has left the blanket, unless it is already on its way back.</summary>
    private void TurnBack()
    {
        var outwards = pOutwards;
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
