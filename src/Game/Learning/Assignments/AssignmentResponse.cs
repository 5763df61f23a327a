namespace DEZidaz;

/// <summary>What became of one assignment.</summary>
public class AssignmentResponse
{
    public bool Success;
    public string? Id;
    public string? Name;
    public ResponseResult Reason;
}
