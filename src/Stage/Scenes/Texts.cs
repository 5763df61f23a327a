namespace Zidaz;

using System.Text;

public static class Texts
{
    /// <summary>UTF-8, with or without the mark that some editors put before it.</summary>
    public static string Read(ReadOnlySpan<byte> file) =>
        Encoding.UTF8.GetString(file.StartsWith(Encoding.UTF8.Preamble) ? file[Encoding.UTF8.Preamble.Length..] : file);
}
