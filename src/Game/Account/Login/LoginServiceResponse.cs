namespace DEZidaz;

/// <summary>Result of a login, registration or password recovery, with a message for the user.</summary>
public class LoginServiceResponse(bool status, string? message, object? responseObject)
{
    public bool _Status = status;
    public string? _Message = message;
    public object? _ResponseObject = responseObject;
}
