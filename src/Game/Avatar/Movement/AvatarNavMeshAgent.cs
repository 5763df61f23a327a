namespace DEZidaz.Avatar;

/// <summary>
/// Pathfinding for avatars in rooms: walks to a point over the navigation mesh, in place of the avatar's own movement. It walks for as long
/// as it is enabled, so scenes have to define it as disabled.
/// </summary>
[Needs(typeof(NavigationAgent))]
public class AvatarNavMeshAgent : Component
{
    private NavigationAgent mNavMeshAgent = null!;
    private AvatarController? mAvatarController;
    private AvatarAnim? mAvatarAnim;
    private Animator? mAvatarAnimator;

    public Vector3 pTargetPos { get; set; }

    /// <summary>Receives a message at the end of the walk.</summary>
    public SceneObject? pMessageObject { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        mNavMeshAgent = Get<NavigationAgent>()!;
        mAvatarController = Get<AvatarController>();
        mAvatarAnim = Owner.GetBelow<AvatarAnim>(true);
        mAvatarAnimator = Owner.GetBelow<Animator>(true);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        mNavMeshAgent.Enabled = true;
        EnableAvatarControlling(false);
        mNavMeshAgent.Destination = pTargetPos;
        if (mNavMeshAgent.Status == NavigationStatus.Complete)
            return;
        ZVDebug.Log("Path cannot be reached!!!!");
        Transform.Position = pTargetPos;
        mNavMeshAgent.ResetPath();
    }

    protected override void Update()
    {
        if (mNavMeshAgent.RemainingDistance <= mNavMeshAgent.StoppingDistance)
            Enabled = false;
    }

    protected override void LateUpdate()
    {
        if (mNavMeshAgent.RemainingDistance > 0 && mAvatarAnimator != null)
            mAvatarAnimator.Set("fSpeed", 1f);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (pMessageObject != null)
            pMessageObject.Send("OnPathEndReached", Owner, required: true);
        mNavMeshAgent.Enabled = false;
        EnableAvatarControlling(true);
    }

    public void EnableAvatarControlling(bool inIsEnable)
    {
        if (mAvatarAnim != null)
            mAvatarAnim.Enabled = inIsEnable;
        if (mAvatarController != null)
            mAvatarController.Enabled = inIsEnable;
    }
}
