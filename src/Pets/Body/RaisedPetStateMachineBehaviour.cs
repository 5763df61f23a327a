namespace DEZidaz.Pet;

/// <summary>Animator behavior that plays the sound of each state's clip.</summary>
public class RaisedPetStateMachineBehaviour : StateBehaviour
{
    private RaisedPet? mRaisedPet;

    public override void OnGroupEnter(Animator animator) => mRaisedPet = animator.Get<RaisedPet>();

    public override void OnStateEnter(Animator animator, AnimatorState state, Clip? clip)
    {
        if (mRaisedPet != null && clip != null)
            mRaisedPet.PlayAnimSFX(clip.Name, state.Loops);
    }
}
