namespace DEZidaz.AI;

public enum AIInterruptResult
{
    OK,
    DENIED,
}
