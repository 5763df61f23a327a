namespace DEZidaz.Pet;

/// <summary>What sparkles at something that a pet wears.</summary>
public class RaisedPetAccessoryFX : Component
{
    public FXTransform[] _SpecialFX;
    public Material[] _Materials;
}
