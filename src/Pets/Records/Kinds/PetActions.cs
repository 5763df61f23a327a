namespace DEZidaz.Pet;

/// <summary>What is done with a pet, or by it.</summary>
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
