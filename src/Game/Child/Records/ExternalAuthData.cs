namespace DEZidaz;

/// <summary>Token from an external login provider.</summary>
public class ExternalAuthData
{
    public string? AccessToken;
}
