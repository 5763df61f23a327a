namespace DEZidaz.AI;

/// <summary>An action's answer to a request to interrupt it.</summary>
public enum AIInterruptResult
{
    OK,
    DENIED,
}
