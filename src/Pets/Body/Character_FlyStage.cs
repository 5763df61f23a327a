namespace DEZidaz.Pet;

/// <summary>Phases of a flight, in order.</summary>
public enum Character_FlyStage
{
    jump,
    flutter,
    fly,
    landing,
}
