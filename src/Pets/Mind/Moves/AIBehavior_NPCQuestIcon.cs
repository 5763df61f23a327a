/*
 * Swaps the texture and visibility of the actor's child object QuestIcon on start and puts both
 * back on terminate, doing nothing if that child is missing.
 */
namespace DEZidaz.AI;

/// <summary>Shows a quest icon above the actor's head while active.</summary>
public class AIBehavior_NPCQuestIcon : AIBehavior
{
    public Texture? _Icon;

    [Living]
    private SceneObject? mQuestIcon
    {
        get => field.OrNull();
        set;
    }

    private Texture? mPreviousIcon;
    private bool mActiveBefore;

    [Living]
    private Material? pMaterial => mQuestIcon?.Get<Renderer>()?.Material.OrNull();

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        mQuestIcon = inActor.Owner.FindChild("QuestIcon");
        if (mQuestIcon == null)
            return;
        // Both old values must be read before Show overwrites them, or OnTerminate would restore
        // the quest icon itself.
        mPreviousIcon = pMaterial?.MainTexture;
        mActiveBefore = mQuestIcon.Active;
        Show(_Icon, true);
    }

    /// <summary>
    /// Doesn't finish by itself; the icon stays until the parent terminates this node.
    /// </summary>
    public override AIBehaviorState Think(AIActor inActor) => State = AIBehaviorState.ACTIVE;

    public override void OnTerminate(AIActor inActor)
    {
        if (mQuestIcon != null)
            Show(mPreviousIcon, mActiveBefore);
        base.OnTerminate(inActor);
    }

    private void Show(Texture? icon, bool isOn)
    {
        if (pMaterial is { } material)
            material.MainTexture = icon;
        mQuestIcon!.Active = isOn;
    }
}
