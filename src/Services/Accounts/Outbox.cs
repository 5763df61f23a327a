namespace Zidaz.Services;

using System.Globalization;

/// <summary>Mail that the server sends: files in a folder, which the family's own program can pick up.</summary>
internal static class Outbox
{
    /// <param name="picture">A PNG that goes with it.</param>
    public static void Send(HomeServerOptions options, string to, string subject, string text, byte[]? picture = null)
    {
        var folder = Directory.CreateDirectory(Path.Combine(options.DataFolder, "mail")).FullName;
        var file = Path.Combine(folder, DateTime.UtcNow.ToString("yyyyMMdd-HHmmss-fff", CultureInfo.InvariantCulture) + ".eml");
        const string Plain = "Content-Type: text/plain; charset=utf-8\r\n\r\n";
        var body = picture == null ? $"{Plain}{text}\r\n" : $"""
            MIME-Version: 1.0
            Content-Type: multipart/mixed; boundary="part"

            --part
            {Plain}{text}
            --part
            Content-Type: image/png; name="certificate.png"
            Content-Disposition: attachment; filename="certificate.png"
            Content-Transfer-Encoding: base64

            {Convert.ToBase64String(picture, Base64FormattingOptions.InsertLineBreaks)}
            --part--

            """.ReplaceLineEndings("\r\n");
        File.WriteAllText(file, $"To: {OneLine(to)}\r\nSubject: {OneLine(subject)}\r\nDate: {DateTime.UtcNow:R}\r\n{body}");
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    private static string OneLine(string text) => text.ReplaceLineEndings(" ");
}
