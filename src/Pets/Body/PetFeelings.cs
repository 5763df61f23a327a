namespace DEZidaz.Pet;

/// <summary>How a pet feels by what it has: of happy, angry and sad the one that is named last holds; in between the old one stays.</summary>
public static class PetFeelings
{
    private const float Happy = .75f;
    private const float Sad = .5f;
    private const float Angry = .3f;
    private const float Full = .95f;
    private const float Starving = .05f;
    private const float Tired = .1f;

    /// <summary>The moods to switch, in this order.</summary>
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
