namespace DEZidaz;

/// <summary>Where to get a new version, by store.</summary>
public class ProductUpgradeURLData
{
    public string? ProductName;
    public string? IOSUpdateURL;
    public string? AmazonUpdateURL;
    public string? GoogleUpdateURL;
    public string? WSAUpdateURL;
}
