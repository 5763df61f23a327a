namespace DEZidaz.Pet;

/// <summary>A character's head follows a thing or a point, as far as a neck can.</summary>
internal sealed class Gaze(Character body)
{
    /// <summary>Back to its rest the head turns so many times faster than to a thing.</summary>
    private const float Haste = 3;

    /// <summary>Degrees from its rest that nobody sees.</summary>
    private const float AtRest = 1;

    public List<Character.LookAtHeadBoneData> Heads { get; } = [];

    public bool IsOn { get; private set; }

    /// <summary>What it looks at; null for a point.</summary>
    public Transform? Thing { get; private set; }

    public Vector3 Point { get; private set; }

    /// <summary>From the thing or point.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>The head turns little by little.</summary>
    public bool IsSlow { get; private set; }

    /// <summary>False while the head is still on its way back.</summary>
    public bool IsBack { get; private set; } = true;

    /// <summary>The bones are to be put as they were.</summary>
    public bool Resets { get; private set; }

    /// <summary>Where it looked last.</summary>
    public Vector3 Latest { get; private set; }

    /// <summary>Of a turn, that it makes in this tick.</summary>
    private float Share => Math.Min(Clock.Delta * body._HeadRotateSpeed, 1);

    private Vector3 Target => (Thing == null ? Point : Thing.Position) + Offset;

    public Character.LookAtHeadBoneData Add(Transform bone)
    {
        if (Heads.Find(head => head.mHeadBone == bone) is { } known)
            return known;
        var added = new Character.LookAtHeadBoneData(bone);
        Heads.Add(added);
        return added;
    }

    /// <summary>Nothing ends the look.</summary>
    public void Follow(Transform? thing, bool isSlow, Vector3 offset)
    {
        if (thing != null ? thing == Thing : !IsOn)
            return;
        Thing = thing;
        Offset = offset;
        IsSlow = isSlow;
        if (!IsOn)
            RememberHeadings();
        IsOn = thing != null;
        IsBack = !isSlow || IsOn;
        if (!IsOn)
            Resets = true;
    }

    public void Fix(Vector3 point, bool isSlow)
    {
        Thing = null;
        Point = point;
        Offset = default;
        IsOn = true;
        IsSlow = isSlow;
        IsBack = true;
    }

    /// <summary>The head turns back little by little.</summary>
    public void End() => Follow(null, true, default);

    /// <summary>Once a tick, over what the clip has done to the bone.</summary>
    public void Turn(Character.LookAtHeadBoneData head)
    {
        if (head.mHeadBone == null)
            return;
        if (!IsOn)
        {
            Return(head);
            return;
        }
        // It looks ahead rather than at what lies beside or behind it.
        var ahead = body.transform.Forward;
        var way = Neck.Follow(ahead, Target - head.mHeadBone.Position, ahead, body._MaxAngle, 1);
        var before = head.mHeadBone.LocalRotation;
        body.SetHeadBoneLookAt(head, head.mHeadBone.Position + way, Vector3.UnitY);
        if (IsSlow)
            head.mHeadBone.LocalRotation = Quaternion.Slerp(before, head.mHeadBone.LocalRotation, Share);
        Latest = head.mPrevAt = head.mHeadBone.Forward;
    }

    // The clips leave the head's own turn alone.
    private void Return(Character.LookAtHeadBoneData head)
    {
        var bone = head.mHeadBone;
        if (!IsBack)
        {
            bone.LocalRotation = Quaternion.Slerp(bone.LocalRotation, head.mOldHeadBoneRotation, Share * Haste);
            IsBack = Maths.Angle(bone.LocalRotation, head.mOldHeadBoneRotation) < AtRest;
            Latest = bone.Forward;
        }
        else if (Resets)
        {
            Resets = false;
            bone.LocalRotation = head.mOldHeadBoneRotation;
            Latest = default;
            body.TweenOutDone();
        }
        head.mPrevAt = bone.Forward;
    }

    private void RememberHeadings()
    {
        foreach (var head in Heads)
            if (head.mHeadBone != null)
                head.mPrevAt = head.mHeadBone.Forward;
    }
}
