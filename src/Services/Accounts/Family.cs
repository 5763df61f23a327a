namespace Zidaz.Services;

/// <summary>An account: a parent's, or the guest of one device.</summary>
internal sealed record Family(
    long Id,
    string Guid,
    string? Email,
    string? Hash,
    string? FirstName,
    string? LastName,
    string? Locale,
    string? GuestName,
    bool HasAgreed
);
