namespace DEZidaz.Pet;

/// <summary>A place in the chooser: its picture and its voice come by themselves.</summary>
public class PetPlayEnvironmentItem(PetPlayEnvironmentData inPlace) : BundleItemData(inPlace._IconURL, inPlace._VO)
{
    public PetPlayEnvironmentData pPlace => inPlace;
}
