namespace DEZidaz.Pet.Activity;

using DEZidaz.AI;

/// <summary>Base class of toys that lend the pet a behavior tree while it plays with them.</summary>
public class PetToy : Component
{
    private AIEvaluator? mAIRoot;

    [Living]
    protected UiPetPlaySelect? mPlayUI
    {
        get => field.OrNull();
        private set;
    }

    public virtual void Initialize(UiPetPlaySelect inTray)
    {
        mPlayUI = inTray;
        mAIRoot = Owner.GetBelow<AIEvaluator>();
        if (mAIRoot != null)
            inTray.pPet?.pAIActor?.PushPetPlayGoal(mAIRoot);
    }

    public virtual void DropObject() => mPlayUI?.DropObject(true);

    public virtual void OnDropObject()
    {
        if (mAIRoot == null)
            return;
        mPlayUI?.pPet?.pAIActor?.RemovePetPlayGoal(mAIRoot);
        mAIRoot.Owner.SetParent(Owner);
        mAIRoot = null;
    }
}
