namespace Zidaz.Services;

using System.Globalization;

/// <summary>Mail that the server sends. A letter lies in a folder until it is on its way, for good where the family has entered no mail server.</summary>
internal static class Outbox
{
    /// <param name="picture">A PNG that goes with it.</param>
    /// <param name="onKept">Hears where the letter lies if it can't be sent.</param>
    public static void Send(HomeServerOptions options, string to, string subject, string text, byte[]? picture = null, Action<string>? onKept = null)
    {
        var file = Write(options, to, subject, text, picture);
        _ = Deliver();

        async Task Deliver()
        {
            try
            {
                if (MailServer.Find(options.DataFolder) is { } server)
                {
                    await server.Send(to, OneLine(subject), text, picture);
                    File.Delete(file);
                    return;
                }
            }
            catch (Exception e) { options.Log($"A mail can't be sent: {e.GetBaseException().Message}"); }
            onKept?.Invoke(file);
        }
    }

    private static string Write(HomeServerOptions options, string to, string subject, string text, byte[]? picture)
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
        return file;
    }

    private static string OneLine(string text) => text.ReplaceLineEndings(" ");
}
