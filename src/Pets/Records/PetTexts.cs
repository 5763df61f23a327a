namespace DEZidaz.Pet;

using System.Globalization;

/// <summary>How records of pets write times, flags and numbers, whatever the device's language.</summary>
internal static class PetTexts
{
    private const string TimeFormat = "M/d/yyyy h:mm:ss tt";

    public static string Write(DateTime time) => time.ToString(TimeFormat, CultureInfo.InvariantCulture);

    public static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);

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

    public static bool ReadFlag(string? text) => text?.ToLowerInvariant() is "t" or "1" or "true";
}
