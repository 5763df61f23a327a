namespace DEZidaz;

/// <summary>Message about downtime in one language, optionally for a single product or group.</summary>
public class ServerDownMessage
{
    public int? ProductGroupID;
    public int? ProductID;
    public string Locale = "";
    public string Title = "";
    public string Text = "";

    /// <summary>Format for the times of planned downtime.</summary>
    public string? TimeFormat;
}
