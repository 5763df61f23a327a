namespace DEZidaz;

/// <summary>The result of a login, registration or recovery; the message is what the user shall read.</summary>
public class LoginServiceResponse(bool status, string? message, object? responseObject)
{
    public bool _Status = status;
    public string? _Message = message;
    public object? _ResponseObject = responseObject;
}
