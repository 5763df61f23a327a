namespace DEZidaz.Content;

/// <summary>Who asks the service.</summary>
public class ApplicationClient
{
    public User? User;
    public string? Locale;
    public string? ProductId;
    public List<CustomParam>? CustomParams;
}
