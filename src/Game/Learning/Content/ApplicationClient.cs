namespace DEZidaz.Content;

/// <summary>Information about the client, sent with requests: the user, the locale and the product.</summary>
public class ApplicationClient
{
    public User? User;
    public string? Locale;
    public string? ProductId;
    public List<CustomParam>? CustomParams;
}
