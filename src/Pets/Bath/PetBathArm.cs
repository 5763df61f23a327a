namespace DEZidaz.Pet.Activity;

/// <summary>Holds a tool of the bath; a tap on it does nothing by itself.</summary>
public class PetBathArm : Component
{
    public void OnActivate() { }
}
