namespace DEZidaz.Pet.Activity;

using DEZidaz.AI;

/// <summary>A toy that gives the pet something to do by a tree of its own.</summary>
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
