namespace DEZidaz.Pet;

/// <summary>The stages of a flight, in their order.</summary>
public enum Character_FlyStage
{
    jump,
    flutter,
    fly,
    landing,
}
