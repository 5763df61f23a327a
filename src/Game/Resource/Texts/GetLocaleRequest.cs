namespace DEZidaz;

/// <summary>Request for localization data.</summary>
public class GetLocaleRequest
{
    public string? Locale;
    public Guid UserID;
    public int ProductID;
    public int ProductGroupID;
}
