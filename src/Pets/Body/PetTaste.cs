namespace DEZidaz.Pet;

/// <summary>What a pet takes when it is given to it.</summary>
internal static class PetTaste
{
    /// <param name="isOfItsAge">Babies drink from bottles, all others eat from bowls.</param>
    /// <param name="isSated">It doesn't want to eat.</param>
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
