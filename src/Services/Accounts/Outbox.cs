namespace Zidaz.Services;

using System.Globalization;

/// <summary>Mail that the server sends: files in a folder, which the family's own program can pick up.</summary>
internal static class Outbox
{
    public static void Send(HomeServerOptions options, string to, string subject, string text)
    {
        var folder = Directory.CreateDirectory(Path.Combine(options.DataFolder, "mail")).FullName;
        var file = Path.Combine(folder, DateTime.UtcNow.ToString("yyyyMMdd-HHmmss-fff", CultureInfo.InvariantCulture) + ".eml");
        File.WriteAllText(file, $"To: {OneLine(to)}\r\nSubject: {OneLine(subject)}\r\nDate: {DateTime.UtcNow:R}\r\nContent-Type: text/plain; charset=utf-8\r\n\r\n{text}\r\n");
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    private static string OneLine(string text) => text.ReplaceLineEndings(" ");
}
