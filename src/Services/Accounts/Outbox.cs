namespace Zidaz.Services;

using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

/// <summary>
/// Outgoing emails. Each is saved as a text file, with its picture beside it, and deleted once it has been sent. Without a mail server it
/// stays there, where a parent can open it. Sending is retried at each start. An email with a recovery password is deleted as soon as the
/// password has been used or has expired, and one about a child when the child is removed.
/// </summary>
internal static class Outbox
{
    private const string PasswordMarker = "-password-";
    private const string ChildMarker = "-child-";
    private const string ToLine = "To: ";
    private const string SubjectLine = "Subject: ";
    private const string TimeFormat = "yyyyMMdd-HHmmss-fff";

    /// <summary>Queues an email and starts to send it. Returns false if there is no mail server: the email then stays on disk.</summary>
    /// <param name="picture">A PNG to attach.</param>
    /// <param name="onFailed">Called with the file to open if the email can't be sent.</param>
    /// <param name="passwordOf">Id of the family whose recovery password is in the email.</param>
    /// <param name="about">Id of the child that the email is about.</param>
    public static bool Send(
        HomeServerOptions options,
        string to,
        string subject,
        string text,
        byte[]? picture = null,
        Action<string>? onFailed = null,
        long? passwordOf = null,
        long? about = null
    )
    {
        var now = options.Clock.GetUtcNow();
        var name = Format(now);
        if (passwordOf != null)
            name += PasswordMarker + passwordOf;
        if (about != null)
            name += ChildMarker + about;
        var files = Write(
            Path.Combine(Directory.CreateDirectory(FolderOf(options)).FullName, name),
            now,
            to,
            subject,
            text,
            picture
        );
        var hasServer = File.Exists(Path.Combine(options.DataFolder, MailServer.FileName));
        // In the background, since the game is waiting for the reply to its call.
        if (hasServer)
            _ = Task.Run(() => Deliver(options, files[0], onFailed));
        else
            onFailed?.Invoke(files[^1]);
        return hasServer;
    }

    /// <summary>Retries all emails that haven't been sent yet.</summary>
    public static async Task RetryAll(HomeServerOptions options)
    {
        DeleteRecoveryEmails(options);
        if (!File.Exists(Path.Combine(options.DataFolder, MailServer.FileName)) || !Directory.Exists(FolderOf(options)))
            return;
        foreach (var message in Directory.GetFiles(FolderOf(options), "*.txt").Order(StringComparer.Ordinal))
            await Deliver(options, message);
    }

    /// <summary>Deletes the saved emails with a family's recovery password; without a family, all those that have expired.</summary>
    public static void DeleteRecoveryEmails(HomeServerOptions options, long? family = null)
    {
        if (!Directory.Exists(FolderOf(options)))
            return;
        var limit = Format(options.Clock.GetUtcNow() - MailedPassword.Validity);
        foreach (
            var message in new DirectoryInfo(FolderOf(options)).GetFiles(
                $"*{PasswordMarker}{family?.ToString() ?? "*"}.txt"
            )
        )
        {
            if (family != null || string.CompareOrdinal(message.Name, limit) < 0)
                Delete(options, message);
        }
    }

    /// <summary>Deletes the saved emails about a child.</summary>
    public static void DeleteAbout(HomeServerOptions options, long child)
    {
        if (!Directory.Exists(FolderOf(options)))
            return;
        foreach (var file in new DirectoryInfo(FolderOf(options)).GetFiles($"*{ChildMarker}{child}.*"))
            Delete(options, file);
    }

    private static async Task Deliver(HomeServerOptions options, string message, Action<string>? onFailed = null)
    {
        var picture = Path.ChangeExtension(message, ".png");
        var hasPicture = File.Exists(picture);
        try
        {
            var parts = (await File.ReadAllTextAsync(message)).Split("\r\n", 5);
            await MailServer
                .Find(options.DataFolder)!
                .Send(
                    parts[0][ToLine.Length..],
                    parts[1][SubjectLine.Length..],
                    parts[4],
                    hasPicture ? await File.ReadAllBytesAsync(picture) : null
                );
            File.Delete(message);
            File.Delete(picture);
        }
        catch (Exception e)
        {
            // A mail server often repeats the address in its answer, and that isn't for the log.
            var reason = Regex.Replace(e.GetBaseException().Message, @"\S+@\S+", "…");
            options.Warn($"An email can't be sent: {reason}");
            onFailed?.Invoke(hasPicture ? picture : message);
        }
    }

    private static void Delete(HomeServerOptions options, FileInfo file)
    {
        try
        {
            file.Delete();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // On Windows the program that shows the file may have locked it.
            options.Log($"An email can't be deleted yet: {e.Message}");
        }
    }

    private static string FolderOf(HomeServerOptions options) => Path.Combine(options.DataFolder, "mail");

    private static string Format(DateTimeOffset time) => time.ToString(TimeFormat, CultureInfo.InvariantCulture);

    private static List<string> Write(
        string name,
        DateTimeOffset time,
        string to,
        string subject,
        string text,
        byte[]? picture
    )
    {
        var files = new List<string> { name + ".txt" };
        var head = $"{ToLine}{OneLine(to)}\r\n{SubjectLine}{OneLine(subject)}\r\nDate: {time:R}\r\n\r\n";
        WriteForOwner(files[0], Encoding.UTF8.GetBytes($"{head}{text}\r\n"));
        if (picture != null)
        {
            files.Add(name + ".png");
            WriteForOwner(files[1], picture);
        }
        return files;
    }

    // Created with owner-only permissions, so that nobody else can read the file at any time.
    private static void WriteForOwner(string path, byte[] content)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path, options);
        file.Write(content);
    }

    private static string OneLine(string text) => text.ReplaceLineEndings(" ");
}
