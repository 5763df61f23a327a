namespace DEZidaz;

using System.Security.Cryptography;

/// <summary>Device token: a random password, stored instead of the parent's own, that logs in this parent on this device only.</summary>
public static class DevicePassword
{
    private const string Mark = "device:";

    public static string Invent() => Mark + RandomNumberGenerator.GetHexString(48, lowercase: true);

    public static bool IsOne(string password) => password.StartsWith(Mark, StringComparison.Ordinal);
}
