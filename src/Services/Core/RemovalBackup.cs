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
        var now = clock.GetUtcNow();
        try
        {
            DateBack(path, now);
            var limit = Format(now - Period);
            if (NewestFirst(path).FirstOrDefault(copy => IsFromBefore(limit, copy)) is not { } expired)
                return;
            // Others from the future are of unknown age, since the clock was wrong. They could contain the child, too.
            var older = Directory
                .GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + ".*")
                .Where(file => IsFromBefore(TimeOf(expired), file) || IsFromFuture(now, file));
            // The copy itself comes last: if a file can't be deleted yet, the next start tries again.
            foreach (var file in older.Append(expired))
                File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log($"An old copy can't be deleted yet: {e.Message}");
        }
    }

    public static IEnumerable<string> NewestFirst(string path) =>
        Directory
            .GetFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + Suffix + "*")
            .OrderDescending(StringComparer.Ordinal);

    // A copy from the future was made while the clock was wrong. Its week begins today.
    private static void DateBack(string path, DateTimeOffset now)
    {
        foreach (var (seconds, copy) in NewestFirst(path).Where(copy => IsFromFuture(now, copy)).ToArray().Index())
            File.Move(copy, path + Suffix + Format(now.AddSeconds(-seconds)));
    }

    private static string Format(DateTimeOffset time) => time.ToString(TimeFormat, CultureInfo.InvariantCulture);

    private static bool IsFromBefore(string time, string file) =>
        TimeOf(file) is { Length: > 0 } own && string.CompareOrdinal(own, time) < 0;

    private static bool IsFromFuture(DateTimeOffset now, string file) =>
        string.CompareOrdinal(TimeOf(file), Format(now)) > 0;

    // All these files have the date in their names, and most of them the time.
    private static string TimeOf(string file) => Time().Match(Path.GetFileName(file)).Value;

    [GeneratedRegex(@"\d{8}(-\d{6})?")]
    private static partial Regex Time();
}
