namespace DEZidaz;

public class ExternalAuthData
{
    public string? AccessToken;
}
