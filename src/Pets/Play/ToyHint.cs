namespace DEZidaz.Pet.Activity;

/// <summary>Says what one does with a kind of toy.</summary>
[SceneRecord]
public class ToyHint
{
    public PetToyType _Type;
    public AudioSequencer _Voice = new();
}
