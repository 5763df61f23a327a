namespace DEZidaz.Pet;

/// <summary>A pet that the child raises, as it lives in the world; grown up it can be ridden and flown.</summary>
public class RaisedPet : PetBase
{
    /// <summary>True at take-off, false at landing.</summary>
    public event Action<bool>? OnPetJump;

    public override void TriggerJumpEvent(bool inIsJump) => OnPetJump?.Invoke(inIsJump);
}
