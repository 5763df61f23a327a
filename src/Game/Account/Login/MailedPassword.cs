namespace DEZidaz;

using System.Security.Cryptography;

/// <summary>
/// What a parent who forgot the password is sent. It opens the account once, within an hour; then it is good for nothing but to choose
/// another in its place.
/// </summary>
public static class MailedPassword
{
    private const string Mark = "once-";

    public static readonly TimeSpan Validity = TimeSpan.FromHours(1);

    /// <summary>Short enough to type, without letters that look alike, and long enough not to be guessed in its time.</summary>
    public static string Invent() => Mark + RandomNumberGenerator.GetString("abcdefghkmnpqrstuvwxyz23456789", 10);

    public static bool IsOne(string password) => password.StartsWith(Mark, StringComparison.Ordinal);
}
