namespace DEZidaz.Pet.Activity;

/// <summary>Holder of a bath tool; a tap on it puts the tool back.</summary>
public class PetBathArm : Component
{
    public BathManager _Bath;

    public void OnActivate() => _Bath.SelectArm(Owner);
}
