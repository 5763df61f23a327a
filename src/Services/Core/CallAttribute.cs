namespace Zidaz.Services;

/// <summary>Marks a method as an endpoint for form posts, and says how callers must authenticate.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CallAttribute : Attribute
{
    /// <summary>True if the product's API key is enough, without a login.</summary>
    public bool AllowsAnonymous { get; init; }

    /// <summary>The form fields that the signature covers, in order, separated by spaces; null for an unsigned call.</summary>
    public string? SignedFields { get; init; }

    /// <summary>True to accept a token that a later login has replaced: the call may be a retry from before that login.</summary>
    public bool AcceptsReplacedToken { get; init; }

    /// <summary>Name of the form field with the session token.</summary>
    public string TokenField { get; init; } = "apiToken";

    /// <summary>True if the reply is encrypted.</summary>
    public bool EncryptsReply { get; init; }
}
