namespace AvatarMapData;

using DEZidaz;

/// <summary>How the avatar travels over a map: on foot.</summary>
[SceneRecord]
public class AvatarMapCustomization
{
    public PathFollower? GetAvatarSpline()
    {
        if (AvAvatar.pObject == null)
        {
            AvAvatar.pObject = Library.Load<Template>("child-girl")!.Copy();
            AvAvatar.pObject.Add<SphereCollider>().Radius = .3f;
        }
        var follower = AvAvatar.pObject.Get<PathFollower>();
        return follower == null ? AvAvatar.pObject.Add<PathFollower>() : follower;
    }

    public void Customize() { }

    public void PlayAnimation(string avatarAnimName, string childAnimName, bool play)
    {
        if (AvAvatar.pObject != null && AvAvatar.pObject.GetBelow<ClipPlayer>() is { } clips) clips.CrossFade(play ? "Walk" : "Idle", .2f);
    }

    public void Reset() { }
}
