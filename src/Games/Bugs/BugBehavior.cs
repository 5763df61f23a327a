namespace ZVQMiniGames.Finder.Bug;

/// <summary>A bug: it wanders over the blanket, follows a finger, and rests in the box.</summary>
public class BugBehavior : ZVBehaviour
{
    private const float BUG_SPEED_MIN = .01f, BUG_SPEED_MAX = .07f, Above = 5, Deep = 100, Height = .5f;

    /// <summary>Units in a tick by which they make room for each other.</summary>
    private const float Shove = .07f;

    /// <summary>The blanket as far as a bug is seen whole, and the box beside it: x and z.</summary>
    public static readonly Rect mPlayArea = new(-14.5f, -14.2f, 17.7f, 21.4f), mBoxRect = new(5, -7, 10, 13.5f);

    private UIMain mBuMain = null!;
    private Renderer? mMainRootRenderer;
    private int mColor, mShape, mBugID;
    private bool mStopped = true, mBugRotate;

    /// <summary>Degrees: of a turn, in a tick, and so far.</summary>
    private float mBugRotation, mBugRotationStep = .3f, mBugRotationCount;
    private int mBugRotationDir = -1;

    /// <summary>Units in a tick, and ticks until the next turn.</summary>
    private float mBugSpeed = .04f;
    private int mBugSteps;
    private float mHeading;

    [NotInScene] public bool pIsCarried { get; set; }

    private int mSlotID;

    public int GetColor() => mColor;

    public int GetShape() => mShape;

    public int GetID() => mBugID;

    public int GetSlotID() => mSlotID;

    public void SetSlotID(int slot) => mSlotID = slot;

    /// <summary>They come from the four edges in turn.</summary>
    public static Vector3 GetStartLocation(int id) => (id % 4) switch
    {
        0 => new Vector3(Chance.Range(-8f, 3f), 0, 9),
        1 => new Vector3(-16, 0, Chance.Range(-14f, -8f)),
        2 => new Vector3(Chance.Range(-8f, 3f), 0, -16),
        _ => new Vector3(3, 0, Chance.Range(-8f, 7f)),
    };

    public void SetBugProperties(UIMain screen, int color, int shape, int id)
    {
        (mBuMain, mColor, mShape, mBugID) = (screen, color, shape, id);
        SetMainRoot(Owner.FindBelow("MainRoot")!);
        mMainRootRenderer!.Materials[0].MainTexture = screen._BugColors[color];
    }

    public void SetMainRoot(SceneObject root) => mMainRootRenderer = root.Get<Renderer>();

    public void StartBug()
    {
        (mBugSteps, mStopped) = (Chance.Range(30, 200), false);
        if (animation != null) animation.Play("BugWalk");
    }

    public void StopBug()
    {
        mStopped = true;
        if (animation != null) animation.Stop();
        mHeading = 0;
        Transform.Rotation = Quaternion.Identity;
    }

    protected override void Update()
    {
        if (mStopped || pIsCarried) return;
        if (mBugSteps == 0) BeginLeg();
        if (mBugRotate)
        {
            mBugRotationCount += mBugRotationStep;
            mHeading += mBugRotationDir < 1 ? -mBugRotationStep : mBugRotationStep;
            mBugRotate = mBugRotationCount < mBugRotation;
        }
        else
        {
            mBugSteps--;
        }
        TurnBack();
        mHeading %= 360;
        var way = mHeading * MathF.PI / 180;
        Transform.Position -= new Vector3(MathF.Sin(way), 0, MathF.Cos(way)) * mBugSpeed;
        Transform.Position += mBuMain.FindWayOut(this) * Shove;
        FollowGround();
    }

    private void BeginLeg()
    {
        (mBugSteps, mBugSpeed, mBugRotate) = (Chance.Range(30, 200), Chance.Range(BUG_SPEED_MIN, BUG_SPEED_MAX), true);
        (mBugRotationStep, mBugRotation, mBugRotationCount, mBugRotationDir) = (Chance.Range(5f, 30f), Chance.Range(0f, 360f), 0, Chance.Range(-10, 10));
    }

    /// <summary>Who has left the blanket looks inwards.</summary>
    private void TurnBack()
    {
        var place = Transform.Position;
        if (mPlayArea.Contains(new Vector2(place.X, place.Z))) return;
        mHeading = place.X > mPlayArea.Max.X ? Chance.Range(10f, 170f) : place.X < mPlayArea.Min.X ? Chance.Range(170f, 350f) : place.Z > mPlayArea.Max.Y ? Chance.Range(280f, 440f) : Chance.Range(100f, 260f);
        (mBugRotate, mBugSteps) = (false, Chance.Range(30, 200));
    }

    /// <summary>It stands on what lies below, and leans as that does.</summary>
    private void FollowGround()
    {
        var heading = Quaternion.CreateFromAxisAngle(Vector3.UnitY, mHeading * MathF.PI / 180);
        if (!PhysicsWorld.Ray(new Ray(Transform.Position + Vector3.UnitY * Above, -Vector3.UnitY), out var hit, Deep, mBuMain._Ground))
        {
            Transform.Rotation = heading;
            return;
        }
        Transform.Position = hit.Point + Vector3.UnitY * Height;
        var forward = Vector3.Cross(Vector3.Cross(hit.Normal, Vector3.Transform(Vector3.UnitZ, heading)), hit.Normal);
        Transform.LookAt(Transform.Position + forward, hit.Normal);
    }
}
