namespace Zidaz.Services;

/// <summary>A family account: a registered parent's, or the guest account of one device.</summary>
internal sealed record Family(
    long Id,
    string Guid,
    string? Email,
    string? Hash,
    string? FirstName,
    string? LastName,
    string? Locale,
    string? GuestName,
    bool HasAcceptedTerms
);
