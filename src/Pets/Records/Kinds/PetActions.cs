namespace DEZidaz.Pet;

/// <summary>Actions of a pet or with a pet.</summary>
public enum PetActions
{
    EATBOTTLE,
    EATBOWL,
    CHEWTOY,
    FETCHBALL,
    BRUSH,
    TOW,
    BREATHEFIRE,
    TRAINTOFLY,
    BATH,
    REFUSE,
    SLEEP,
    BREATHEICE,
    SONICBLAST,
    TICKLE,
    DANCE,
    GRYPHONACTION,
    BREATHACTION,
    EATCUP,
    FOLLOWLASER,
    UNKNOWN,
}
