namespace DEZidaz;

/// <summary>Server response about one assignment that was created, updated or removed.</summary>
public class AssignmentResponse
{
    public bool Success;
    public string? Id;
    public string? Name;
    public ResponseResult Reason;
}
