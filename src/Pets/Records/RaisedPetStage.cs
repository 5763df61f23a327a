namespace DEZidaz.Pet;

/// <summary>How far a pet has come, from an egg on. Its record has the numbers, too.</summary>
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
