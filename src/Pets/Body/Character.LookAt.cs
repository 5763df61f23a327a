/*
 * Turns the registered head bones toward an object or a fixed point, and back to the clip's pose
 * when the look ends. The methods that start or end a look only prepare the state; UpdateHeadBone
 * then moves one bone by one step. It has to run after the animation has posed the bones, since it
 * takes the bone's forward direction as the rest heading. The target and tween fields are shared
 * by the bones, while each bone's mPrevAt keeps its own latest heading.
 */
namespace DEZidaz.Pet;

/// <summary>Its head follows a thing or a point, as far as a neck can.</summary>
public partial class Character
{
    /// <summary>The least agreement of the way to the target with its own heading (a cosine); what lies further behind isn't followed.</summary>
    public float _MaxAngle = .1f;

    /// <summary>How quickly a tweened head turns.</summary>
    public float _HeadRotateSpeed = 2;

    [NotInScene]
    public Vector3 mLookAtPos;

    [NotInScene]
    public bool mLookAt;

    [NotInScene]
    public Transform? mLookAtObj;

    [NotInScene]
    public Vector3 mLookAtOffset;

    [NotInScene]
    public bool mDoTween;

    /// <summary>False while the head is still on its way back.</summary>
    [NotInScene]
    public bool mTweenOutDone = true;

    /// <summary>
    /// Direction the head was last turned to, or zero while it is at rest.
    /// </summary>
    [NotInScene]
    public Vector3 mTweenOutAt;

    [NotInScene]
    public bool mResetHeadBone;

    private readonly List<LookAtHeadBoneData> mHeadBonesLookAtData = [];

    public List<LookAtHeadBoneData> pHeadBonesLookAtData => mHeadBonesLookAtData;

    /// <summary>
    /// A bone that is registered already gets its existing data back, so it is never turned twice
    /// per update.
    /// </summary>
    public LookAtHeadBoneData SetHeadBone(Transform inBone)
    {
        if (mHeadBonesLookAtData.Find(data => data.mHeadBone == inBone) is { } known)
            return known;
        var added = new LookAtHeadBoneData(inBone);
        mHeadBonesLookAtData.Add(added);
        return added;
    }

    /// <summary>By a path of names below it.</summary>
    public LookAtHeadBoneData? SetHeadBone(string inPath) =>
        SetFoundHeadBone(Owner.FindChild(inPath) is { } bone ? bone.Transform : null);

    /// <summary>By its name alone.</summary>
    public virtual LookAtHeadBoneData? SetHeadBoneFind(string inName) => SetFoundHeadBone(FindBoneTransform(inName));

    /// <summary>
    /// Leaves mTweenOutDone alone: where that is true, the next update puts the head back at once,
    /// without a tween.
    /// </summary>
    public virtual void StopLookAtObject()
    {
        mLookAt = false;
        mLookAtObj = null;
        mResetHeadBone = true;
    }

    /// <summary>Nothing ends the look.</summary>
    public virtual void SetLookAtObject(Transform? inObject, bool inTween, Vector3 inOffset)
    {
        // Asking for the same object again changes nothing, not even offset or tween, so idling
        // can ask for the camera every tick.
        if (inObject != null ? inObject == mLookAtObj : !mLookAt)
            return;
        mLookAtObj = inObject;
        mLookAtOffset = inOffset;
        mDoTween = inTween;
        // Only a new look starts from the bones' present headings; a change of target goes on from
        // mPrevAt, so the head doesn't jump.
        if (!mLookAt)
            RememberHeadings();
        mLookAt = inObject != null;
        // False only for null with a tween, which makes UpdateHeadBone turn the head back step by
        // step; without a tween it is reset in one go.
        mTweenOutDone = !inTween || mLookAt;
        if (!mLookAt)
            mResetHeadBone = true;
    }

    public virtual void SetLookAt(Vector3 inPosition, bool inTween)
    {
        mLookAtObj = null;
        mLookAtPos = inPosition;
        mLookAtOffset = default;
        mLookAt = true;
        mDoTween = inTween;
        mTweenOutDone = true;
    }

    /// <summary>The head is back at rest.</summary>
    public virtual void TweenOutDone() { }

    public virtual void SetHeadBoneLookAt(LookAtHeadBoneData? inBone, Vector3 inPosition, Vector3 inUp)
    {
        if (inBone is { mHeadBone: var bone } && bone != null)
            bone.LookAt(inPosition, inUp);
    }

    public virtual void UpdateHeadBone(LookAtHeadBoneData inBone)
    {
        if (inBone.mHeadBone == null)
            return;
        var rest = inBone.mHeadBone.Forward;
        if (!mLookAt && mTweenOutDone)
        {
            // Follows the clip while nothing is looked at, so that a later tween starts from the
            // pose on screen.
            inBone.mPrevAt = rest;
            mTweenOutAt = default;
            if (!mResetHeadBone)
                return;
            mResetHeadBone = false;
            inBone.mHeadBone.LocalRotation = inBone.mOldHeadBoneRotation;
            TweenOutDone();
            return;
        }
        // At a speed of 2, a tick of 0.1 s gives a share of 0.2; from 0.5 s on it stays at 1, so a
        // long tick can't overshoot.
        var share = Math.Min(Clock.Delta * _HeadRotateSpeed, 1);
        var at = mLookAt
            ? Neck.Follow(
                inBone.mPrevAt,
                GetLookTarget() - inBone.mHeadBone.Position,
                transform.Forward,
                _MaxAngle,
                mDoTween ? share : 1
            )
            : Neck.Turn(inBone.mPrevAt, rest, share);
        // The clip has the head again once both agree.
        if (!mLookAt && Neck.IsAtRest(at, rest))
            mTweenOutDone = true;
        inBone.mPrevAt = at;
        mTweenOutAt = at;
        SetHeadBoneLookAt(inBone, inBone.mHeadBone.Position + at, Vector3.UnitY);
    }

    private void RememberHeadings()
    {
        foreach (var bone in mHeadBonesLookAtData)
            if (bone.mHeadBone != null)
                bone.mPrevAt = bone.mHeadBone.Forward;
    }

    /// <summary>
    /// The offset is added along the world's axes, whether the target is an object or a point.
    /// </summary>
    private Vector3 GetLookTarget() => (mLookAtObj == null ? mLookAtPos : mLookAtObj.Position) + mLookAtOffset;

    private LookAtHeadBoneData? SetFoundHeadBone(Transform? bone)
    {
        if (bone != null)
            return SetHeadBone(bone);
        Log.Error("Wyrmling head bone not found.");
        return null;
    }
}
