namespace DEZidaz.Content;

/// <summary>Reason why a node of the product map counts as completed.</summary>
public class CompletionDetails
{
    public string? Reason;
    public string? Description;
    public string? ReferenceId;
}
