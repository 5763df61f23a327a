namespace DEZidaz.Pet;

/// <summary>States of a character.</summary>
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
