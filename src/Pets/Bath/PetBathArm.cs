namespace DEZidaz.Pet.Activity;

/// <summary>Holds a tool of the bath; a tap on it takes the tool back.</summary>
public class PetBathArm : Component
{
    public BathManager _Bath;

    public void OnActivate() => _Bath.SelectArm(Owner);
}
