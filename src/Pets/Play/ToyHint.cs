namespace DEZidaz.Pet.Activity;

/// <summary>Spoken hint on how to use a type of toy.</summary>
[SceneRecord]
public class ToyHint
{
    public PetToyType _Type;
    public AudioSequencer _Voice = new();
}
