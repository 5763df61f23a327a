namespace DEZidaz.Pet;

/// <summary>Result of an action.</summary>
public enum Character_Action_Result
{
    repeat,
    done,
    failed,
}
