namespace DEZidaz.Pet;

/// <summary>A character's head follows a thing or a point, as far as a neck can.</summary>
internal sealed class Gaze(Character body)
{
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

    public void End()
    {
        IsOn = false;
        Thing = null;
        Resets = true;
    }

    /// <summary>Once a tick, over what the clip has done to the bone.</summary>
    public void Turn(Character.LookAtHeadBoneData head)
    {
        if (head.mHeadBone == null)
            return;
        var rest = head.mHeadBone.Forward;
        if (!IsOn && IsBack)
        {
            head.mPrevAt = rest;
            Latest = default;
            if (!Resets)
                return;
            Resets = false;
            head.mHeadBone.LocalRotation = head.mOldHeadBoneRotation;
            body.TweenOutDone();
            return;
        }
        var share = Math.Min(Clock.Delta * body._HeadRotateSpeed, 1);
        var at = IsOn
            ? Neck.Follow(
                head.mPrevAt,
                Target - head.mHeadBone.Position,
                body.transform.Forward,
                body._MaxAngle,
                IsSlow ? share : 1
            )
            : Neck.Turn(head.mPrevAt, rest, share);
        // The clip has the head again once both agree.
        if (!IsOn && Neck.IsAtRest(at, rest))
            IsBack = true;
        head.mPrevAt = at;
        Latest = at;
        body.SetHeadBoneLookAt(head, head.mHeadBone.Position + at, Vector3.UnitY);
    }

    private void RememberHeadings()
    {
        foreach (var head in Heads)
            if (head.mHeadBone != null)
                head.mPrevAt = head.mHeadBone.Forward;
    }
}
