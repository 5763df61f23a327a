/*
 * Turns times, numbers and flags into text and back independently of the device's culture, so that
 * a record reads the same wherever it was written. The writers give one fixed form. The readers of
 * single values take null or malformed text and answer with null, a default or false instead of
 * throwing.
 */
namespace DEZidaz.Pet;

using System.Globalization;

/// <summary>Culture-invariant text formats of the pets' records.</summary>
internal static class PetTexts
{
    private const string TimeFormat = "M/d/yyyy h:mm:ss tt";

    /// <summary>
    /// Writes the time as it stands, without conversion; ReadTime takes such text as UTC. Fractions
    /// of a second are lost.
    /// </summary>
    public static string Write(DateTime time) => time.ToString(TimeFormat, CultureInfo.InvariantCulture);

    public static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Formats expiry times by item ID, such as "3201=3/4/2026 1:05:06 PM|...".</summary>
    public static string Write(Dictionary<int, DateTime> times, string between = "|", string mark = "=") =>
        string.Join(between, times.Select(time => Write(time.Key) + mark + Write(time.Value)));

    /// <summary>
    /// Text without an offset counts as UTC, and a time with one is converted: 1:05:06 PM +02:00
    /// becomes 11:05:06 AM.
    /// </summary>
    public static DateTime? ReadTime(string? text) =>
        DateTime.TryParse(
            text,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out var time
        )
            ? time
            : null;

    public static int ReadNumber(string? text, int otherwise = 0) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : otherwise;

    /// <summary>Parses expiry times into the dictionary; invalid entries are skipped.</summary>
    public static void Read(string text, Dictionary<int, DateTime> times, string between = "|", string mark = "=")
    {
        // Entries already in the dictionary stay unless the text names their ID again; the last
        // valid duplicate wins.
        foreach (var entry in text.Split(between))
            if (
                entry.Split(mark) is [var key, var time, ..]
                && int.TryParse(key, CultureInfo.InvariantCulture, out var number)
                && ReadTime(time) is { } until
            )
                times[number] = until;
    }

    public static bool ReadFlag(string? text) => text?.ToLowerInvariant() is "t" or "1" or "true";
}
