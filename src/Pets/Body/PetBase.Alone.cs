namespace DEZidaz.Pet;

/// <summary>Its habits: it keeps to its avatar, faces as that does, and looks where the child taps. Its mind calls on them, if it has one.</summary>
public partial class PetBase
{
    /// <summary>Metres that the place beside its avatar may move away before it follows.</summary>
    private const float Patience = .8f;
    private const float SecondsOfLook = 2.5f;

    private readonly List<PointerHit> mTouched = [];
    private Quaternion? mTurnAfterStep;
    private double mLookUntil;

    public override void UpdateAI()
    {
        if (pAIActor is { IsActive: true, pIsAtWork: true })
            return;
        LookAtTap();
        KeepBeside();
    }

    public void KeepBeside()
    {
        if (!FollowingAvatar() || mAvatarTarget == null)
            return;
        if (Vector3.Distance(mAvatarTarget.Position with { Y = 0 }, transform.Position with { Y = 0 }) > Patience)
            DoMoveTo(mAvatarTarget, true, false);
        else
            FaceAsAvatar();
    }

    public void LookAtTap()
    {
        if (ZVInput.GetMouseButtonDown(0) && mCamera != null && UI._GlobalExclusiveUI == null)
        {
            var pointer = ZVInput.mousePosition.AsVector2();
            Pointers.HitAll(pointer, mTouched);
            if (
                !mTouched.Exists(touched => touched.Object.Rect != null)
                && PhysicsWorld.Ray(mCamera.ScreenRay(pointer), out var hit)
                && !hit.Collider.Owner.IsBelow(Owner)
            )
            {
                SetLookAt(hit.Point, true);
                mLookUntil = Clock.Game + SecondsOfLook;
            }
        }
        if (mLookUntil == 0 || Clock.Game < mLookUntil)
            return;
        mLookUntil = 0;
        SetLookAtObject(null, true, default);
    }

    // Unless somebody else turns it.
    private void FaceAsAvatar()
    {
        if (mTurnAfterStep is not { } last || last == transform.Rotation)
            TurnInto(mAvatar!.Forward);
        mTurnAfterStep = transform.Rotation;
    }
}
