namespace Zidaz.Services;

using System.Security.Cryptography;

/// <summary>Password hashing: salted PBKDF2, stored as "iterations.salt.hash".</summary>
internal static class PasswordHasher
{
    private const int MaxLength = 64;
    private const int Iterations = 220_000;
    private const int HashSize = 32;

    public static bool IsValidLength(string password) =>
        password.Length is >= LoginManager.MinPasswordLength and <= MaxLength;

    public static string Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return $"{Iterations}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(Derive(password, salt, Iterations))}";
    }

    public static bool Verify(string password, string? hash)
    {
        if (hash?.Split('.') is not [var iterations, var salt, var expected])
            return false;
        try
        {
            return CryptographicOperations.FixedTimeEquals(
                Derive(password, Convert.FromBase64String(salt), int.Parse(iterations)),
                Convert.FromBase64String(expected)
            );
        }
        catch (FormatException)
        {
            // The stored hash is corrupted. The parent can still ask for a recovery password.
            return false;
        }
    }

    /// <summary>True if the hash was made with a different number of iterations than today's.</summary>
    public static bool NeedsRehash(string? hash) =>
        hash != null && !hash.StartsWith($"{Iterations}.", StringComparison.Ordinal);

    /// <summary>Unsalted hash of a random device password, used as a lookup key. Such passwords can't be guessed.</summary>
    public static string HashDevicePassword(string password) =>
        Convert.ToHexString(SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(password)));

    private static byte[] Derive(string password, byte[] salt, int iterations) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, iterations, HashAlgorithmName.SHA512, HashSize);
}
