namespace DEZidaz;

using System.Globalization;
using System.Xml.Serialization;

/// <summary>Planned downtime, in the time zone of the services.</summary>
public class ServerDownScheduled
{
    /// <summary>Summer time of the services: offset from UTC in hours.</summary>
    private const int SummerTime = -7;

    /// <summary>Standard time of the services: offset from UTC in hours.</summary>
    private const int WinterTime = -8;

    /// <summary>Separates the date of a plan from the number of times that a user has seen it.</summary>
    private const char Separator = '#';

    public string StartTime = "";
    public string EndTime = "";
    public string ModifiedTime = "";

    [XmlElement("Message")]
    public ServerDownMessage[]? Message;
    public int NoticeBeforeInDays;

    /// <summary>Number of times that a user sees the message about one plan; negative for no limit.</summary>
    public int DisplayCount;

    /// <summary>True if the message is due. Calling this counts as showing it.</summary>
    public bool ShouldShowMessage(string inUserID)
    {
        if (
            !ServerTime.pIsReady
            || EndTime.Length == 0
            || ModifiedTime.Length == 0
            || Parse(StartTime) is not { } start
        )
            return false;
        var now = ServerTime.pCurrentTime.AddHours(SummerTime);
        if (!TimeZoneInfo.Local.IsDaylightSavingTime(now))
            now = ServerTime.pCurrentTime.AddHours(WinterTime);
        var days = (start - now).TotalDays;
        if (days < 0 || days > NoticeBeforeInDays)
            return false;
        if (DisplayCount < 0)
            return true;

        var key = $"{ServerDown.SERVER_DOWN}_{inUserID}";
        var count = 1;
        if (
            StoredSettings.GetText(key).Split(Separator) is [{ Length: > 0 } plan, var shown]
            && Parse(plan) == Parse(ModifiedTime)
        )
        {
            _ = int.TryParse(shown, CultureInfo.InvariantCulture, out count);
            if (count >= DisplayCount)
                return false;
            count++;
        }
        StoredSettings.Set(key, $"{ModifiedTime}{Separator}{count}");
        return true;
    }

    /// <summary>Returns the message, and converts the times in this object to its format.</summary>
    public ServerDownMessage? GetMessage()
    {
        var message = ServerDown.GetMessage(Message);
        StartTime = Write(StartTime, message?.TimeFormat);
        EndTime = Write(EndTime, message?.TimeFormat);
        return message;
    }

    private static string Write(string time, string? format) =>
        !string.IsNullOrEmpty(format) && Parse(time) is { } known
            ? known.ToString(format, CultureInfo.InvariantCulture)
            : time;

    private static DateTime? Parse(string text) =>
        DateTime.TryParseExact(
            text.Trim(),
            ServerDown.SERVER_DOWN_TIME_FORMAT,
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var time
        )
            ? time
            : null;
}
