namespace DEZidaz.Pet;

/// <summary>Growth stages of a pet, from the egg on. Records store both names and numbers.</summary>
public enum RaisedPetStage
{
    NONE,
    POWERUP,
    FIND,
    EGGINHAND,
    HATCHING,
    BABY,
    CHILD,
    TEEN,
    ADULT,
    TITAN,
}
