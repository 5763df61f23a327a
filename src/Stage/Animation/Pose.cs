namespace Zidaz;

/// <summary>
/// Pose of all objects that the clips of one player animate. Each sampling starts from the rest pose, applies clips on
/// top of it, and then moves the objects.
/// </summary>
internal sealed class Pose(SceneObject root)
{
    private readonly Dictionary<string, Joint> mJoints = [];
    private readonly Dictionary<Clip, (Joint? Joint, TrackTarget? Other)[]> mBindings = [];

    /// <summary>Copies the rest pose from the original, because an object may be copied in the middle of an animation.</summary>
    public void CopyRestPose(Pose original)
    {
        foreach (var (path, joint) in original.mJoints)
            if (FindJoint(path) is { } own)
                own.Rest = joint.Rest;
    }

    /// <summary>Registers the objects that a clip animates, so that other clips return them to their rest pose.</summary>
    public void Register(Clip clip) => Bind(clip);

    /// <summary>Clears the cached objects, because child objects may have been added or removed.</summary>
    public void ClearBindings()
    {
        mBindings.Clear();
        foreach (var (path, joint) in mJoints.ToArray())
            if (joint.Target == null)
                mJoints.Remove(path);
    }

    public void Begin()
    {
        foreach (var joint in mJoints.Values)
        {
            joint.Moves = !joint.IsRoot;
            joint.Now = joint.Rest;
        }
    }

    /// <summary>Blends a clip into the pose, for the objects that it animates.</summary>
    public void Apply(Clip clip, float time, float weight = 1)
    {
        if (weight <= 0)
            return;
        Span<float> value = stackalloc float[4];
        var bound = Bind(clip);
        for (var i = 0; i < bound.Length; i++)
        {
            var track = clip.Tracks[i];
            track.Sample(time, value);
            if (bound[i].Other is { } other && weight > .5f)
                other.Set(value);
            if (bound[i].Joint is not { } joint)
                continue;
            if (!joint.Moves)
                joint.Now = Joint.Read(joint.Target);
            joint.Moves = true;
            var to = joint.Now;
            if (track.Property == "at")
                to.At = new Vector3(value[0], value[1], value[2]);
            else if (track.Property == "size")
                to.Size = new Vector3(value[0], value[1], value[2]);
            else
                to.Turn =
                    track.Width == 4
                        ? Quaternion.Normalize(new Quaternion(value[0], value[1], value[2], value[3]))
                        : Maths.Turn(value[0], value[1], value[2]);
            joint.Now = weight >= 1 ? to : joint.Blend(joint.Now, to, weight);
        }
    }

    /// <summary>Saves the current pose as the start of a cross-fade.</summary>
    public void SaveForFade()
    {
        foreach (var joint in mJoints.Values)
            if (joint.Target != null)
                joint.Before = Joint.Read(joint.Target);
    }

    /// <summary>Cross-fades between the saved pose (0) and the new one (1).</summary>
    public void Fade(float fraction)
    {
        foreach (var joint in mJoints.Values)
            if (joint.Moves)
                joint.Now = joint.Blend(joint.Before, joint.Now, fraction);
    }

    public void End()
    {
        foreach (var joint in mJoints.Values)
            joint.Write();
    }

    private (Joint? Joint, TrackTarget? Other)[] Bind(Clip clip)
    {
        if (mBindings.TryGetValue(clip, out var bound))
            return bound;
        bound = new (Joint? Joint, TrackTarget? Other)[clip.Tracks.Count];
        for (var i = 0; i < bound.Length; i++)
        {
            var track = clip.Tracks[i];
            if (track.Property is "at" or "turn" or "size")
            {
                var joint = FindJoint(track.Path);
                bound[i] = (joint, null);
                if (joint != null && track is { Property: "at", Steps: true })
                    joint.Jumps = true;
            }
            else if (FindObject(track.Path) is { } target)
                bound[i] = (null, TrackTarget.Find(target, track.Property));
        }
        return mBindings[clip] = bound;
    }

    private Joint? FindJoint(string path)
    {
        if (mJoints.TryGetValue(path, out var joint))
            return joint;
        if (FindObject(path) is not { } target)
            return null;
        return mJoints[path] = new Joint(target.Transform) { IsRoot = path.Length == 0 };
    }

    private SceneObject? FindObject(string path) => path.Length == 0 ? root : root.FindChild(path);
}
