namespace DEZidaz.Content;

/// <summary>A child's progress with a node of the product map.</summary>
public enum Status
{
    InProgress,
    Completed,
    Remedial,
    Approaching,
    NotStarted,
}
