namespace Zidaz;

using System.Text;

/// <summary>Text decoding helpers.</summary>
public static class Texts
{
    /// <summary>Decodes UTF-8 text, with or without a byte order mark.</summary>
    public static string Read(ReadOnlySpan<byte> file) =>
        Encoding.UTF8.GetString(file.StartsWith(Encoding.UTF8.Preamble) ? file[Encoding.UTF8.Preamble.Length..] : file);
}
