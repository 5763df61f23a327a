namespace DEZidaz.Pet;

/// <summary>How far a pet has come, from an egg on; others count with these numbers.</summary>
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
