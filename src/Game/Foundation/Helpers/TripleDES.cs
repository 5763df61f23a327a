namespace DEZidaz;

using System.Security.Cryptography;
using System.Text;

/// <summary>
/// Encryption of texts as prescribed by the web services: Triple DES in Base64, with an MD5 hash as the key. It only keeps them from being
/// read at a glance, so don't use it for anything new. What protects a family's data is that only its own game and user can reach it.
/// </summary>
public static class TripleDES
{
    private static readonly Encoding Utf8 = new UTF8Encoding(false);

    /// <summary>Encrypts data for the web services and remembered credentials. Returns null for an empty text.</summary>
    public static string? EncryptUnicode(string? plain, string key) =>
        Encrypt(plain, CreateProviderUnicode, key, Encoding.Unicode);

    /// <summary>Returns null, and logs a warning, if the text can't be decrypted.</summary>
    public static string? DecryptUnicode(string? cipher, string key) =>
        Decrypt(cipher, CreateProviderUnicode, key, Encoding.Unicode, "DecryptUnicode");

    /// <summary>Encrypts values of the product configuration.</summary>
    public static string? EncryptASCII(string? plain, string key) => Encrypt(plain, CreateProviderASCII, key, Utf8);

    public static string? DecryptASCII(string? cipher, string key) =>
        Decrypt(cipher, CreateProviderASCII, key, Utf8, "DecryptASCII");

    public static SymmetricAlgorithm CreateProviderUnicode(string key) =>
        CreateProvider(Encoding.Unicode.GetBytes(key));

    public static SymmetricAlgorithm CreateProviderASCII(string key) => CreateProvider(Utf8.GetBytes(key));

    public static void NotEmpty(string? text, string parameter, string? message = null)
    {
        if (string.IsNullOrWhiteSpace(text))
            throw new ArgumentException(message ?? "A text is needed.", parameter);
    }

    private static SymmetricAlgorithm CreateProvider(byte[] key)
    {
        var provider = System.Security.Cryptography.TripleDES.Create();
        provider.Mode = CipherMode.ECB;
        provider.Padding = PaddingMode.PKCS7;
        // Two-key Triple DES: the first key is also used as the third.
        var digest = MD5.HashData(key);
        provider.Key = [.. digest, .. digest[..8]];
        return provider;
    }

    private static string? Encrypt(
        string? plain,
        Func<string, SymmetricAlgorithm> create,
        string key,
        Encoding encoding
    )
    {
        NotEmpty(key, nameof(key));
        if (string.IsNullOrEmpty(plain))
            return null;
        using var provider = create(key);
        return Convert.ToBase64String(provider.EncryptEcb(encoding.GetBytes(plain), PaddingMode.PKCS7));
    }

    private static string? Decrypt(
        string? cipher,
        Func<string, SymmetricAlgorithm> create,
        string key,
        Encoding encoding,
        string operation
    )
    {
        NotEmpty(key, nameof(key));
        if (string.IsNullOrEmpty(cipher))
            return null;
        try
        {
            using var provider = create(key);
            return encoding.GetString(provider.DecryptEcb(Convert.FromBase64String(cipher), PaddingMode.PKCS7));
        }
        catch (Exception e) when (e is FormatException or CryptographicException)
        {
            ZVDebug.LogWarning($"TripleDES {operation} exception caught. Possible key mismatch.", 0);
            return null;
        }
    }
}
