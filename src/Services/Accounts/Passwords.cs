namespace Zidaz.Services;

using System.Security.Cryptography;

/// <summary>Salted hashes in place of passwords.</summary>
internal static class Passwords
{
    private const int Shortest = 8;
    private const int Longest = 64;
    private const int Rounds = 220_000;
    private const int Bytes = 32;

    public static bool HasGoodLength(string password) => password.Length is >= Shortest and <= Longest;

    public static string Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return $"{Rounds}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(Derive(password, salt, Rounds))}";
    }

    public static bool Fits(string password, string? hash)
    {
        if (hash?.Split('.') is not [var rounds, var salt, var expected])
            return false;
        try
        {
            return CryptographicOperations.FixedTimeEquals(
                Derive(password, Convert.FromBase64String(salt), int.Parse(rounds)),
                Convert.FromBase64String(expected)
            );
        }
        catch (FormatException)
        {
            // A damaged disk has spoilt it; another can be mailed.
            return false;
        }
    }

    /// <summary>Made with fewer rounds than today's.</summary>
    public static bool IsOld(string? hash) => hash != null && !hash.StartsWith($"{Rounds}.", StringComparison.Ordinal);

    /// <summary>For a password of chance alone, which nobody can guess: it is found by its hash.</summary>
    public static string HashOfChance(string password) =>
        Convert.ToHexString(SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(password)));

    private static byte[] Derive(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, Bytes);
}
