namespace Zidaz.Services;

/// <summary>A call that is refused.</summary>
public sealed class CallException(int status, string reason) : Exception(reason)
{
    public int Status => status;
}
