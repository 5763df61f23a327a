namespace DEZidaz;

/// <summary>Decryption of records with the product's secret.</summary>
public static partial class Utilities
{
    public static T? DecryptDeserializeFromXml<T>(string? cipher) =>
        DeserializeFromXml<T>(TripleDES.DecryptUnicode(cipher, WebService.pSecret));
}
