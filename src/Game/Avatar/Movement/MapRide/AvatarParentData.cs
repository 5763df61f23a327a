namespace AvatarMapData;

/// <summary>What the child's figure rides along the paths of a map.</summary>
[SceneRecord]
public class AvatarParentData
{
    private const string Place = "ZVQAvatar";

    /// <summary>Has a path follower and a child "ZVQAvatar" where the figure sits.</summary>
    public Template? m_ParentTemplate;

    /// <summary>The ride's animated body.</summary>
    public string m_ChildName = "";
    public Vector3 m_ChildScale = Vector3.One;
    public List<AnimInfo> m_ChildAnimatorInfo = [];

    private SceneObject? mAvatarParent;
    private Animator? mChildAnimator;

    /// <summary>Makes the ride, if there is one.</summary>
    public PathFollower? GetParentSpline()
    {
        if (m_ParentTemplate == null)
            return null;
        if (mAvatarParent == null)
            mAvatarParent = m_ParentTemplate.Copy();
        return mAvatarParent.Get<PathFollower>();
    }

    /// <summary>Puts the figure on something that moves it, or on its own feet again.</summary>
    public void ConfigureAvatar(Transform? inParent, bool inEnableComponents)
    {
        if (AvAvatar.pObject == null)
            return;
        AvAvatar.SetParentTransform(inParent);
        if (AvAvatar.pObject.Get<PathFollower>() is { } follower)
            follower.Enabled = inEnableComponents;
        if (AvAvatar.pObject.Get<Walker>() is { } walker)
            walker.Enabled = inEnableComponents;
    }

    public void PlayAnimation(string inName) => AnimInfo.Apply(m_ChildAnimatorInfo, inName, mChildAnimator);

    internal void AttachRide()
    {
        if (GetParentSpline() == null || AvAvatar.pObject == null)
            return;
        var ride = mAvatarParent!;
        ConfigureAvatar(ride.Transform, false);
        if (ride.FindBelow(Place) is { } place)
        {
            AvAvatar.pObject.Transform.Position = place.Transform.Position;
            AvAvatar.pObject.Transform.Rotation = place.Transform.Rotation;
            place.Active = false;
        }
        if (m_ChildName.Length > 0 && ride.FindBelow(m_ChildName) is { } body)
        {
            body.Transform.LocalScale = m_ChildScale;
            mChildAnimator = body.Get<Animator>();
        }
        // It carries the figure, which outlives the scene.
        ride.Keep();
    }

    internal void RemoveRide()
    {
        if (mAvatarParent == null)
            return;
        ConfigureAvatar(null, true);
        StageObject.Destroy(mAvatarParent);
        mAvatarParent = null;
        mChildAnimator = null;
    }
}
