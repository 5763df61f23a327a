namespace DEZidaz;

/// <summary>Download addresses of a new version, by app store.</summary>
public class ProductUpgradeURLData
{
    public string? ProductName;
    public string? IOSUpdateURL;
    public string? AmazonUpdateURL;
    public string? GoogleUpdateURL;
    public string? WSAUpdateURL;
}
