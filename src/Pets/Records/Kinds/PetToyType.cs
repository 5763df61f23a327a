namespace DEZidaz.Pet;

/// <summary>Types of items that pets can use: food, toys and a brush.</summary>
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
