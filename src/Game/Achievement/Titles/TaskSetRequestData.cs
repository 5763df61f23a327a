namespace DEZidaz;

/// <summary>Number of steps to report for a task.</summary>
public record TaskSetRequestData(int _TaskID, int _Amount);
