namespace Zidaz.Services;

/// <summary>Marks an operation that answers a call, and says who may make it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CallAttribute : Attribute
{
    /// <summary>Anybody with the product's key, without a login.</summary>
    public bool Open { get; init; }

    /// <summary>The form fields that the signature covers, in order, joined by blanks; null for an unsigned call.</summary>
    public string? Signs { get; init; }

    /// <summary>It still counts when its sender has logged in anew since: the first try may not have come through.</summary>
    public bool MayBeLate { get; init; }

    /// <summary>The form field with the token that the call authenticates with.</summary>
    public string Token { get; init; } = "apiToken";

    /// <summary>The reply travels enciphered.</summary>
    public bool Enciphers { get; init; }
}
