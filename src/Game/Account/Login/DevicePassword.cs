namespace DEZidaz;

using System.Security.Cryptography;

/// <summary>What a device keeps instead of a parent's password: words of chance that log in this parent here and nowhere else.</summary>
public static class DevicePassword
{
    private const string Mark = "device:";

    public static string Invent() => Mark + RandomNumberGenerator.GetHexString(48, lowercase: true);

    public static bool IsOne(string password) => password.StartsWith(Mark, StringComparison.Ordinal);
}
