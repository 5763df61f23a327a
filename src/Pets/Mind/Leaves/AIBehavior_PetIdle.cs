/*
 * Decides how far a pet's idling may go and shows or hides its sleep particles. The timing and
 * choice of clips stay in AIBehavior_Idle, whose OnStart and Think call GotoNextIdleState here.
 */
namespace DEZidaz.AI;

using DEZidaz.Pet;

/// <summary>Idle animations of a pet. Only the child's current pet may fall asleep.</summary>
public class AIBehavior_PetIdle : AIBehavior_Idle
{
    public bool _AllowGoToSleep = true;
    public bool _AllowPetFallToGround;

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (_AllowPetFallToGround)
            AIBones.PetOf(inActor)?.FallToGround();
        return base.Think(inActor);
    }

    public override void GotoNextIdleState(AIActor inActor)
    {
        // Kept before the base call changes the stage, since the steps below compare old and new.
        var former = mIdleState;
        var pet = AIBones.PetOf(inActor);
        base.GotoNextIdleState(inActor);
        // A pet that may not sleep drops back to Sitting, so it goes 0, 1, 1 and so on.
        if (mIdleState == Sleeping && (!_AllowGoToSleep || pet == null || pet != RaisedPetManager.pCurPetInstance))
            mIdleState = Sitting;
        if (_AllowGoToSleep && Platform.IsLowMemoryDevice())
            mIdleState = 0;
        mNumAnimsRemaining = Chance.Range(4, 7);
        if (former == Sleeping && mIdleState != Sleeping)
            ShowSleep(pet, false);
        // If the stage didn't rise, no clip starts here: the time is still used up and the count
        // is filled again, so the next Think plays one.
        if (mIdleState > former)
        {
            PlayNext(inActor);
            if (mIdleState == Sleeping)
                ShowSleep(pet, true);
        }
        if (_LookAtToDisable != null && mIdleState > Sitting)
            _LookAtToDisable.Enabled = false;
    }

    public override void OnTerminate(AIActor inActor)
    {
        ShowSleep(AIBones.PetOf(inActor), false);
        base.OnTerminate(inActor);
    }

    private static void ShowSleep(RaisedPet? pet, bool isOn)
    {
        if (pet != null)
            RaisedPetManager.pInstance?.HandleZzzParticles(isOn, pet);
    }
}
