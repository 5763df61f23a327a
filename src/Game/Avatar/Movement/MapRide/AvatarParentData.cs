namespace AvatarMapData;

/// <summary>Ride of the child's avatar along the paths of a map.</summary>
[SceneRecord]
public class AvatarParentData
{
    private const string Place = "ZVQAvatar";

    /// <summary>Template of the ride, with a path follower and a child "ZVQAvatar" where the avatar sits.</summary>
    public Template? m_ParentTemplate;

    /// <summary>Name of the ride's animated body.</summary>
    public string m_ChildName = "";
    public Vector3 m_ChildScale = Vector3.One;
    public List<AnimInfo> m_ChildAnimatorInfo = [];

    private SceneObject? mAvatarParent;
    private Animator? mChildAnimator;

    /// <summary>Returns the path follower of the ride, which is created if necessary; null if there is no ride.</summary>
    public PathFollower? GetParentSpline()
    {
        if (m_ParentTemplate == null)
            return null;
        if (mAvatarParent == null)
            mAvatarParent = m_ParentTemplate.Copy();
        return mAvatarParent.Get<PathFollower>();
    }

    /// <summary>Attaches the avatar to something that moves it, or lets it walk by itself again.</summary>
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
        // The ride carries the avatar, which survives scene changes.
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
