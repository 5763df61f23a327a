namespace DEZidaz.Content;

/// <summary>Why a node counts as completed.</summary>
public class CompletionDetails
{
    public string? Reason;
    public string? Description;
    public string? ReferenceId;
}
