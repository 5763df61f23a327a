namespace DEZidaz.Pet;

/// <summary>What lies, hangs or stands beside a pet that is cared for.</summary>
public enum PetToyType
{
    UNKNOWN,
    FOODBOWL,
    FOODBOTTLE,
    FOODFIREBERRY,
    TOW,
    BRUSH,
    BALL,
    CHEWTOY,
    FOODCUP,
    LASER,
}
