namespace DEZidaz.Pet;

/// <summary>What came of an action.</summary>
public enum Character_Action_Result
{
    repeat,
    done,
    failed,
}
