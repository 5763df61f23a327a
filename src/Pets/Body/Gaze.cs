namespace DEZidaz.Pet;

/// <summary>
/// Look-at controller: turns a character's head toward an object or a point, within the limits of its neck.
/// </summary>
internal sealed class Gaze(Character body)
{
    /// <summary>Speed factor for turning back to the rest pose.</summary>
    private const float Haste = 3;

    /// <summary>Angle in degrees below which the head counts as being at rest.</summary>
    private const float AtRest = 1;

    public List<Character.LookAtHeadBoneData> Heads { get; } = [];

    public bool IsOn { get; private set; }

    /// <summary>The object to look at; null for a fixed point.</summary>
    public Transform? Thing { get; private set; }

    public Vector3 Point { get; private set; }

    /// <summary>Offset from the object or point.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>True if the head turns smoothly instead of at once.</summary>
    public bool IsSlow { get; private set; }

    /// <summary>False while the head is still returning to its rest pose.</summary>
    public bool IsBack { get; private set; } = true;

    /// <summary>True if the bones still have to be reset to their rest pose.</summary>
    public bool Resets { get; private set; }

    /// <summary>Direction of the head after the last update.</summary>
    public Vector3 Latest { get; private set; }

    /// <summary>Share of the remaining turn to make in this tick.</summary>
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

    /// <summary>Looks at an object; null stops looking.</summary>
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

    /// <summary>Stops looking; the head returns smoothly to its rest pose.</summary>
    public void End() => Follow(null, true, default);

    /// <summary>Called every tick after the animation, whose pose it overrides.</summary>
    public void Turn(Character.LookAtHeadBoneData head)
    {
        if (head.mHeadBone == null)
            return;
        if (!IsOn)
        {
            Return(head);
            return;
        }
        // If the target is beside or behind the body, the head looks straight ahead instead.
        var ahead = body.transform.Forward;
        var way = Neck.Follow(ahead, Target - head.mHeadBone.Position, ahead, body._MaxAngle, 1);
        var before = head.mHeadBone.LocalRotation;
        body.SetHeadBoneLookAt(head, head.mHeadBone.Position + way, Vector3.UnitY);
        if (IsSlow)
            head.mHeadBone.LocalRotation = Quaternion.Slerp(before, head.mHeadBone.LocalRotation, Share);
        Latest = head.mPrevAt = head.mHeadBone.Forward;
    }

    // Turns the head back to its rest pose. Needed because the clips don't animate the head's own rotation.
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
