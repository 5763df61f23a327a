namespace DEZidaz.Pet;

/// <summary>Particle effects and materials of an accessory.</summary>
public class RaisedPetAccessoryFX : Component
{
    public FXTransform[] _SpecialFX;
    public Material[] _Materials;
}
