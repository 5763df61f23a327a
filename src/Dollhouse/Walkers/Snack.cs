namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Food in the avatar's right hand, which moves to the mouth at regular intervals.</summary>
public class Snack : Component
{
    private const string Arm = "R_Arm_J";
    private const string Hand = "R_Hand_J";
    private const string Mouth = "Mouth_J";

    /// <summary>Scale of the food's model, which is one meter high.</summary>
    private const float Size = .17f;

    /// <summary>Time from one bite to the next, in seconds.</summary>
    private const float Pause = 2.6f;

    /// <summary>Part of that time for which the hand stays up.</summary>
    private const float Bite = .45f;

    /// <summary>Time in which the hand moves up or down, in seconds.</summary>
    private const float Way = .4f;

    /// <summary>Distance from the wrist to the middle of the food, in meters. The arms are too short to reach the mouth itself.</summary>
    private const float BeyondHand = .1f;

    private static readonly Vector3 BeforeMouth = new(0, -.02f, .16f);

    public Template _Food;

    private Transform? mArm;
    private Transform? mMouth;
    private Vector3 mHanging;
    private SceneObject? mPiece;
    private double mBegin;

    protected override void Start()
    {
        mBegin = Clock.Game;
        mArm = Find(Arm);
        mMouth = Find(Mouth);
        if (mArm == null || Find(Hand) is not { } hand)
            return;
        mHanging = Vector3.Normalize(Vector3.Transform(hand.Position, mArm.WorldInverse));
        mPiece = _Food.Copy(hand.Owner);
        mPiece.Transform.LocalScale = new Vector3(Size);
        mPiece.Transform.LocalPosition = mHanging * BeyondHand;
    }

    // Changes the pose of the arm after the animation has set it.
    protected override void LateUpdate()
    {
        if (mArm == null || mMouth == null)
            return;
        var time = (float)((Clock.Game - mBegin) % Pause);
        var part = Math.Clamp(Math.Min(time, Pause * Bite + Way - time) / Way, 0, 1);
        if (part <= 0)
            return;
        var way = Vector3.Normalize(
            Vector3.Transform(mMouth.Position, mArm.Parent!.WorldInverse) + BeforeMouth - mArm.LocalPosition
        );
        var lifted = Quaternion.CreateFromAxisAngle(
            Vector3.Normalize(Vector3.Cross(mHanging, way)),
            MathF.Acos(Vector3.Dot(mHanging, way))
        );
        mArm.LocalRotation = Quaternion.Slerp(mArm.LocalRotation, lifted, EaseCurve.EaseInOutSine(0, 1, part));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Destroy(mPiece);
    }

    private Transform? Find(string bone) => Utilities.FindChildTransform(Owner, bone);
}
