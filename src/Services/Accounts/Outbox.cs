namespace Zidaz.Services;

using System.Globalization;

/// <summary>
/// Mail that the server sends. A letter lies in a folder until it is on its way, for good where the family has entered no mail
/// server: as plain text and a picture, which every computer can open.
/// </summary>
internal static class Outbox
{
    /// <summary>False if there is no mail server: the letter stays here.</summary>
    /// <param name="picture">A PNG that goes with it.</param>
    /// <param name="onKept">Hears what to open if the letter can't be sent.</param>
    public static bool Send(
        HomeServerOptions options,
        string to,
        string subject,
        string text,
        byte[]? picture = null,
        Action<string>? onKept = null
    )
    {
        var files = Write(options, to, subject, text, picture);
        var hasServer = File.Exists(Path.Combine(options.DataFolder, MailServer.FileName));
        _ = Deliver();
        return hasServer;

        async Task Deliver()
        {
            try
            {
                if (MailServer.Find(options.DataFolder) is { } server)
                {
                    await server.Send(to, OneLine(subject), text, picture);
                    files.ForEach(File.Delete);
                    return;
                }
            }
            catch (Exception e)
            {
                options.Log($"A mail can't be sent: {e.GetBaseException().Message}");
            }
            onKept?.Invoke(files[^1]);
        }
    }

    private static List<string> Write(
        HomeServerOptions options,
        string to,
        string subject,
        string text,
        byte[]? picture
    )
    {
        var folder = Directory.CreateDirectory(Path.Combine(options.DataFolder, "mail")).FullName;
        var name = Path.Combine(folder, DateTime.UtcNow.ToString("yyyyMMdd-HHmmss-fff", CultureInfo.InvariantCulture));
        var files = new List<string> { name + ".txt" };
        File.WriteAllText(
            files[0],
            $"To: {OneLine(to)}\r\nSubject: {OneLine(subject)}\r\nDate: {DateTime.UtcNow:R}\r\n\r\n{text}\r\n"
        );
        if (picture != null)
        {
            files.Add(name + ".png");
            File.WriteAllBytes(files[1], picture);
        }
        if (OperatingSystem.IsWindows())
            return files;
        foreach (var file in files)
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        return files;
    }

    private static string OneLine(string text) => text.ReplaceLineEndings(" ");
}
