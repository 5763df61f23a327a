namespace DEZidaz.Pet;

/// <summary>Menu entry for a place to play; loads its picture and voice-over on demand.</summary>
public class PetPlayEnvironmentItem(PetPlayEnvironmentData inPlace) : BundleItemData(inPlace._IconURL, inPlace._VO)
{
    public PetPlayEnvironmentData pPlace => inPlace;
}
