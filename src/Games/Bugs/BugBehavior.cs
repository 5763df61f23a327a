namespace ZVQMiniGames.Finder.Bug;

/// <summary>A bug that wanders over the picnic blanket, can be dragged, and rests in the box.</summary>
public class BugBehavior : ZVBehaviour
{
    private const float Above = 5;
    private const float Deep = 100;
    private const float Height = .5f;

    /// <summary>Speed at which crowded bugs push each other apart, in world units per tick.</summary>
    private const float Shove = .07f;

    /// <summary>Area of the blanket (x and z) in which a bug is completely visible.</summary>
    public static readonly Rect mPlayArea = new(-14.5f, -13.2f, 17.7f, 19.4f);

    /// <summary>Area of the box next to the blanket (x and z).</summary>
    public static readonly Rect mBoxRect = new(5.6f, -7.4f, 14.2f, 15.5f);

    /// <summary>Half the length of a head, which sticks out in front, in world units at normal size.</summary>
    private const float HalfHead = .45f;

    private UIMain mScreen = null!;
    private Renderer? mMainRootRenderer;
    private ColorShapeBug mWalker = null!;
    private int mSlotID;

    [NotInScene]
    public bool pIsCarried { get; set; }

    /// <summary>Middle of the whole bug, with its head. The position is that of its shell.</summary>
    public Vector3 pMiddle => Transform.Position - Transform.Forward * HalfHead * Transform.LocalScale.Z;

    public int GetColor() => mWalker.GetColor();

    public int GetShape() => mWalker.GetShape();

    public int GetID() => mWalker.GetID();

    public int GetSlotID() => mSlotID;

    public void SetSlotID(int slot) => mSlotID = slot;

    public static Vector3 GetStartLocation(int id) => ColorShapeBug.GetStartLocation(id);

    public void SetBugProperties(UIMain screen, int color, int shape, int id)
    {
        mScreen = screen;
        mWalker = new ColorShapeBug(color, shape, id, Owner);
        SetMainRoot(Owner.FindBelow("MainRoot")!);
        mMainRootRenderer!.Materials[0].MainTexture = screen._BugColors[color];
    }

    public void SetMainRoot(SceneObject root) => mMainRootRenderer = root.Get<Renderer>();

    public void StartBug()
    {
        mWalker.StartBug();
        MoveLegs(true);
    }

    public void StopBug()
    {
        mWalker.StopBug();
        MoveLegs(false);
        Transform.Rotation = Quaternion.Identity;
    }

    protected override void Update()
    {
        if (pIsCarried)
            return;
        var isWalking = !mScreen.pAreBugsWaiting && mWalker.UpdateBugLoc(mScreen.pIsQuiet);
        MoveLegs(isWalking);
        // Those that rest still make room for others.
        if (!isWalking && !mScreen.pIsQuiet)
            return;
        MakeRoom();
        FollowGround();
    }

    private void MoveLegs(bool isWalking)
    {
        if (animation == null || animation.IsPlaying() == isWalking)
            return;
        if (isWalking)
            animation.Play("BugWalk");
        else
            animation.Stop();
    }

    /// <summary>Moves away from bugs that are too near, but never further off the blanket.</summary>
    private void MakeRoom()
    {
        var from = Transform.Position;
        var to = from + mScreen.FindWayOut(this) * Shove;
        to.X = Math.Clamp(to.X, Math.Min(from.X, mPlayArea.Min.X), Math.Max(from.X, mPlayArea.Max.X));
        to.Z = Math.Clamp(to.Z, Math.Min(from.Z, mPlayArea.Min.Y), Math.Max(from.Z, mPlayArea.Max.Y));
        Transform.Position = to;
    }

    /// <summary>Raycast downwards: stands the bug on the ground and aligns it with the slope.</summary>
    private void FollowGround()
    {
        var heading = Quaternion.CreateFromAxisAngle(Vector3.UnitY, mWalker.pHeading * MathF.PI / 180);
        if (
            !PhysicsWorld.Ray(
                new Ray(Transform.Position + Vector3.UnitY * Above, -Vector3.UnitY),
                out var hit,
                Deep,
                mScreen._Ground
            )
        )
        {
            Transform.Rotation = heading;
            return;
        }
        Transform.Position = hit.Point + Vector3.UnitY * Height;
        var forward = Vector3.Cross(Vector3.Cross(hit.Normal, Vector3.Transform(Vector3.UnitZ, heading)), hit.Normal);
        Transform.LookAt(Transform.Position + forward, hit.Normal);
    }
}
