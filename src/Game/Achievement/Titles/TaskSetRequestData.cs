namespace DEZidaz;

/// <summary>A task, and how many steps were made.</summary>
public record TaskSetRequestData(int _TaskID, int _Amount);
