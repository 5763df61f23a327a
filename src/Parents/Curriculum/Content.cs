namespace DEZidaz.ParentCenter;

/// <summary>Media file of a topic. Only pictures are shown, beside the text.</summary>
public class Content
{
    public string? Type;

    /// <summary>URL below the content location.</summary>
    public string? Url;
}
