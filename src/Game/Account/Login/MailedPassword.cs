namespace DEZidaz;

using System.Security.Cryptography;

/// <summary>
/// One-time recovery password for a parent who forgot the account's own. It logs in once, within an hour; after that it can only be used
/// to set a new password.
/// </summary>
public static class MailedPassword
{
    private const string Mark = "once-";

    public static readonly TimeSpan Validity = TimeSpan.FromHours(1);

    /// <summary>Creates a random one: short enough to type, without characters that look alike, and too long to guess within an hour.</summary>
    public static string Invent() => Mark + RandomNumberGenerator.GetString("abcdefghkmnpqrstuvwxyz23456789", 10);

    public static bool IsOne(string password) => password.StartsWith(Mark, StringComparison.Ordinal);
}
