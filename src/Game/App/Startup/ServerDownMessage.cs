namespace DEZidaz;

/// <summary>A notice for one language, and maybe for one product only.</summary>
public class ServerDownMessage
{
    public int? ProductGroupID;
    public int? ProductID;
    public string Locale = "";
    public string Title = "";
    public string Text = "";

    /// <summary>How the times of a planned rest are written.</summary>
    public string? TimeFormat;
}
