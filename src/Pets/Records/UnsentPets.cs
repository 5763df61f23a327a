namespace DEZidaz.Pet;

/// <summary>
/// Local copies of pet records that the server hasn't confirmed yet. After a connection failure or a crash they are
/// merged into the records as these load, and sent again.
/// </summary>
internal static class UnsentPets
{
    public static void Keep(RaisedPetData pet)
    {
        if (pet.RaisedPetID > 0)
            StoredSettings.Set(Name(pet), Utilities.ProcessSendObject(pet));
    }

    public static void Forget(RaisedPetData pet) => StoredSettings.Delete(Name(pet));

    public static void PutBack(RaisedPetData pet)
    {
        if (
            !StoredSettings.Has(Name(pet))
            || Utilities.DeserializeFromXml<RaisedPetData>(StoredSettings.GetText(Name(pet))) is not { } kept
            || kept.EntityID != pet.EntityID
        )
            return;
        pet.Name = kept.Name;
        pet.PetTypeID = kept.PetTypeID;
        pet.GrowthState = kept.GrowthState;
        pet.ImagePosition = kept.ImagePosition;
        pet.Geometry = kept.Geometry;
        pet.Texture = kept.Texture;
        pet.Gender = kept.Gender;
        pet.Accessories = kept.Accessories;
        pet.Colors = kept.Colors;
        pet.Skills = kept.Skills;
        pet.States = kept.States;
        foreach (var attribute in kept.Attributes ?? [])
            pet.SetAttrData(attribute.Key!, attribute.Value, attribute.Type);
        pet.SaveData();
    }

    private static string Name(RaisedPetData pet) => "Unsent pet " + PetTexts.Write(pet.RaisedPetID);
}
