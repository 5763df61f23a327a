namespace Zidaz.Services;

/// <summary>Thrown to reject a call with an HTTP status code.</summary>
public sealed class CallException(int status, string reason) : Exception(reason)
{
    public int Status => status;
}
