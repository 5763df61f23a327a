namespace ZVQMiniGames.Finder.Bug;

/// <summary>A bug's colour and shape, and how it walks: straight on for a while, and then a turn. Whoever has it says when it takes a step.</summary>
public sealed class ColorShapeBug(int color, int shape, int id, SceneObject bug)
{
    private const float BUG_SPEED_MIN = .01f;
    private const float BUG_SPEED_MAX = .07f;

    private bool mStopped = true;
    private bool mBugRotate;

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
        if (mBugRotate)
        {
            mBugRotationCount += mBugRotationStep;
            pHeading += mBugRotationDir < 1 ? -mBugRotationStep : mBugRotationStep;
            mBugRotate = mBugRotationCount < mBugRotation;
        }
        else
        {
            mBugSteps--;
        }
        TurnBack();
        pHeading %= 360;
        var way = pHeading * MathF.PI / 180;
        bug.Transform.Position -= new Vector3(MathF.Sin(way), 0, MathF.Cos(way)) * mBugSpeed;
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

    /// <summary>A bug that has left the blanket turns back to it.</summary>
    private void TurnBack()
    {
        var place = bug.Transform.Position;
        var area = BugBehavior.mPlayArea;
        if (area.Contains(new Vector2(place.X, place.Z)))
            return;
        pHeading =
            place.X > area.Max.X ? Chance.Range(10f, 170f)
            : place.X < area.Min.X ? Chance.Range(170f, 350f)
            : place.Z > area.Max.Y ? Chance.Range(280f, 440f)
            : Chance.Range(100f, 260f);
        mBugRotate = false;
        mBugSteps = ChooseSteps();
    }
}
