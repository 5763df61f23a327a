namespace DEZidaz;

public class GetLocaleRequest
{
    public string? Locale;
    public Guid UserID;
    public int ProductID;
    public int ProductGroupID;
}
