namespace DEZidaz.ParentCenter;

/// <summary>A picture beside a text; others are not shown.</summary>
public class Content
{
    public string? Type;

    /// <summary>Below the content location.</summary>
    public string? Url;
}
