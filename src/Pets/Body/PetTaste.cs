namespace DEZidaz.Pet;

/// <summary>Rules for which items a pet accepts.</summary>
internal static class PetTaste
{
    /// <param name="isOfItsAge">
    /// True if the item suits its age: babies drink from bottles, all others eat from bowls.
    /// </param>
    /// <param name="isSated">True if it doesn't want any food.</param>
    public static bool Takes(PetToyType thing, Character_Mood moods, bool isOfItsAge, bool isSated) =>
        thing switch
        {
            PetToyType.FOODBOTTLE or PetToyType.FOODBOWL => isOfItsAge && !isSated,
            PetToyType.FOODCUP => !moods.HasFlag(Character_Mood.full),
            PetToyType.FOODFIREBERRY => !moods.HasFlag(Character_Mood.angry) && !moods.HasFlag(Character_Mood.tired),
            PetToyType.CHEWTOY or PetToyType.TOW => !moods.HasFlag(Character_Mood.angry),
            _ => true,
        };
}
