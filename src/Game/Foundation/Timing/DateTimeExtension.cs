namespace DEZidaz;

public static class DateTimeExtension
{
    /// <summary>
    /// Converts a time shift to seconds. It consists of years, months, days, hours, minutes and seconds, separated by spaces, commas, full
    /// stops, colons or tabs.
    /// </summary>
    public static double GetOffsetTime(this DateTime time, string? shift)
    {
        if (string.IsNullOrEmpty(shift))
            return 0;
        var shifted = time;
        var pieces = shift.Split(' ', ',', '.', ':', '\t');
        for (var i = 0; i < pieces.Length; i++)
            if (int.TryParse(pieces[i], out var amount))
                shifted = Move(shifted, i, amount);
        return (shifted - time).TotalSeconds;
    }

    public static double GetOffsetTime(this DateTime time, int[] shift)
    {
        var shifted = time;
        for (var i = 0; i < shift.Length; i++)
            shifted = Move(shifted, i, shift[i]);
        return (shifted - time).TotalSeconds;
    }

    private static DateTime Move(DateTime time, int unit, int amount) =>
        unit switch
        {
            0 => time.AddYears(amount),
            1 => time.AddMonths(amount),
            2 => time.AddDays(amount),
            3 => time.AddHours(amount),
            4 => time.AddMinutes(amount),
            5 => time.AddSeconds(amount),
            _ => time,
        };
}
