namespace Zidaz.Services;

using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>
/// Copies of the database from before a child was removed, so that a parent can undo it for a week. After that the copy is deleted, and with
/// it all older copies and damaged files, in which the child could still be found.
/// </summary>
internal static partial class RemovalBackup
{
    private const string Suffix = ".removed-";
    private const string TimeFormat = "yyyyMMdd-HHmmss";

    private static readonly TimeSpan Period = TimeSpan.FromDays(7);

    public static void Make(Database database, TimeProvider clock) =>
        database.CopyTo(Suffix + Format(clock.GetUtcNow()));

    /// <summary>Deletes what is due. Only call this with an intact database and a backup from today: nothing else is needed then.</summary>
    public static void DeleteExpired(string path, TimeProvider clock, Action<string> log)
    {
        var copies = Directory.GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + ".*");
        var limit = Format(clock.GetUtcNow() - Period);
        var expired = copies
            .Where(copy => copy.StartsWith(path + Suffix, StringComparison.Ordinal) && IsFromBefore(limit, copy))
            .Max(StringComparer.Ordinal);
        if (expired == null)
            return;
        var older = copies.Where(file => IsFromBefore(TimeOf(expired), file));
        try
        {
            // The copy itself comes last: if a file can't be deleted yet, the next start tries again.
            foreach (var file in older.Append(expired))
                File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log($"An old copy can't be deleted yet: {e.Message}");
        }
    }

    private static string Format(DateTimeOffset time) => time.ToString(TimeFormat, CultureInfo.InvariantCulture);

    private static bool IsFromBefore(string time, string file) =>
        TimeOf(file) is { Length: > 0 } own && string.CompareOrdinal(own, time) < 0;

    // All these files have the date in their names, and most of them the time.
    private static string TimeOf(string file) => Time().Match(Path.GetFileName(file)).Value;

    [GeneratedRegex(@"\d{8}(-\d{6})?")]
    private static partial Regex Time();
}
