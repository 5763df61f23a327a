/*
 * Steers a Walker towards the current marker in each Update, while callbacks track the ground and
 * water it touches. Update picks the marker and the horizontal speed; Move adds the vertical speed
 * mFall, which carries over between frames, and chooses the clip. The trigger callbacks reach Move
 * through mWater.
 */
namespace DEZidaz.Gallery;

/// <summary>
/// Child in the debug scene for movement: walks from marker to marker, jumps at those called "Jump", rides on platforms and swims.
/// </summary>
public sealed class MovesChild : Component
{
    private const float Gravity = -14;
    private const float JumpSpeed = 5;
    private const float Speed = 1.7f;
    private const float SwimDepth = .6f;

    /// <summary>Parent of the markers, which the child visits in a loop.</summary>
    public SceneObject _Path;

    /// <summary>Names of the markers that it has reached and of other things that it has done, for tests.</summary>
    public HashSet<string> pDone { get; } = [];

    private Walker mWalker;
    private ClipPlayer mPlayer;
    private SceneObject? mWater;
    private float mFall;
    private int mNext;

    protected override void Start()
    {
        base.Start();
        mWalker = Owner.Get<Walker>()!;
        mPlayer = Owner.GetBelow<ClipPlayer>()!;
    }

    protected override void Update()
    {
        base.Update();
        var marker = _Path.GetChild(mNext % _Path.ChildCount);
        var way = (marker.Transform.Position - Transform.Position) with { Y = 0 };
        // Height is ignored. Returning here also keeps a zero vector away from Normalize.
        if (way.Length() < .15f)
        {
            if (marker.Name == "Jump" && mWalker.IsGrounded)
                mFall = JumpSpeed;
            pDone.Add(marker.Name);
            mNext++;
            return;
        }
        Move(Vector3.Normalize(way) * Speed);
        if (way.Length() > .2f)
            Transform.Rotation = Maths.TurnTowards(Transform.Rotation, Maths.Look(way), 6);
    }

    protected override void OnWalkerContact(WalkerContact contact)
    {
        base.OnWalkerContact(contact);
        // Only contacts that face mostly upwards count as ground, so brushing a wall doesn't
        // change the parent.
        if (contact.Normal.Y < .5f)
            return;
        var isPlatform = contact.Object.Tag == "Platform";
        if (isPlatform)
            pDone.Add("Platform");
        // As a child of the platform it is carried along; other ground releases it.
        Owner.SetParent(isPlatform ? contact.Object : null);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        base.OnTriggerEnter(other);
        if (other.Owner.Layer == Layers.Number("Water"))
            mWater = other.Owner;
    }

    protected override void OnTriggerExit(Collider other)
    {
        base.OnTriggerExit(other);
        if (other.Owner == mWater)
            mWater = null;
    }

    private void Move(Vector3 speed)
    {
        var swims = mWater != null && Transform.Position.Y < mWater.Transform.Position.Y - SwimDepth + .05f;
        if (swims)
        {
            pDone.Add("Swim");
            // Speed is proportional to the distance from swimming depth: with water at 0 and the
            // child at -1, (0 - 0.6 + 1) * 4 = 1.6 upwards.
            mFall = (mWater!.Transform.Position.Y - SwimDepth - Transform.Position.Y) * 4;
        }
        else
        {
            mFall += Gravity * Clock.Delta;
        }
        mWalker.Move((speed + new Vector3(0, mFall, 0)) * Clock.Delta);
        // A small downward speed replaces the accumulated fall, so stepping off an edge starts
        // slowly. A jump that has just begun is positive and stays.
        if (mWalker.IsGrounded && mFall < 0)
            mFall = -1;
        Play(
            swims ? "Swim"
            : !mWalker.IsGrounded && MathF.Abs(mFall) > 2 ? "Fall"
            : "Walk"
        );
    }

    private void Play(string clip)
    {
        if (!mPlayer.IsPlaying(clip))
            mPlayer.CrossFade(clip, .2f);
    }
}
