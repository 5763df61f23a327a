namespace DEZidaz.Pet;

/// <summary>What a character is about.</summary>
public enum Character_State
{
    unknown,
    idle,
    move,
    action,
    sleep,
    petting,
    attached,
}
