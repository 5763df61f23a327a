namespace DEZidaz.Avatar;

/// <summary>
/// Takes an avatar to a point by the walk surfaces of a room, in the place of its own movement: it walks for as long as it is
/// enabled. Scenes state it as disabled.
/// </summary>
[Needs(typeof(NavigationAgent))]
public class AvatarNavMeshAgent : Component
{
    private NavigationAgent mNavMeshAgent = null!;
    private AvatarController? mAvatarController;
    private AvatarAnim? mAvatarAnim;
    private Animator? mAvatarAnimator;

    public Vector3 pTargetPos { get; set; }

    /// <summary>Hears of the end of the walk.</summary>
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
