namespace DEZidaz.Content;

/// <summary>How far a child has come with a node of the curriculum.</summary>
public enum Status
{
    InProgress,
    Completed,
    Remedial,
    Approaching,
    NotStarted,
}
