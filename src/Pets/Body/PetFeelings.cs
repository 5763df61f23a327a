namespace DEZidaz.Pet;

/// <summary>
/// Rules that derive a pet's moods from its needs. Of happy, angry and sad the last one set wins; between the
/// thresholds the previous one stays.
/// </summary>
public static class PetFeelings
{
    private const float Happy = .75f;
    private const float Sad = .5f;
    private const float Angry = .3f;
    private const float Full = .95f;
    private const float Starving = .05f;
    private const float Tired = .1f;

    private const Character_Mood Tempers = Character_Mood.happy | Character_Mood.sad | Character_Mood.angry;

    /// <summary>Moods that the pet's debug text lists, in this order.</summary>
    public static readonly Character_Mood[] Told =
    [
        Character_Mood.happy,
        Character_Mood.sad,
        Character_Mood.angry,
        Character_Mood.hungry,
        Character_Mood.full,
        Character_Mood.tired,
    ];

    /// <summary>Adds or removes a mood. Happy, sad and angry replace one another.</summary>
    public static int Change(int inMoods, Character_Mood inMood, bool inOn)
    {
        if (!inOn)
            return inMoods & ~(int)inMood;
        if (inMood is Character_Mood.happy or Character_Mood.sad or Character_Mood.angry)
            inMoods &= ~(int)Tempers;
        return inMoods | (int)inMood;
    }

    /// <summary>Returns the moods to switch on or off, in this order.</summary>
    public static IEnumerable<(Character_Mood Mood, bool On)> Of(float inHappiness, float inFullness, float inEnergy)
    {
        if (inHappiness > Happy)
            yield return (Character_Mood.happy, true);
        else if (inHappiness < Angry)
            yield return (Character_Mood.angry, true);
        else if (inHappiness < Sad)
            yield return (Character_Mood.sad, true);
        yield return (Character_Mood.full, inFullness > Full);
        if (inFullness < Starving)
            yield return (Character_Mood.sad, true);
        yield return (Character_Mood.tired, inEnergy < Tired);
        if (inEnergy < Tired)
            yield return (Character_Mood.sad, true);
    }
}
