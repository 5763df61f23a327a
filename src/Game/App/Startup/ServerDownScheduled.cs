namespace DEZidaz;

using System.Globalization;
using System.Xml.Serialization;

/// <summary>A planned rest. Its times are those of the services' home, eight hours behind UTC and seven in summer.</summary>
public class ServerDownScheduled
{
    public string StartTime = "";
    public string EndTime = "";
    public string ModifiedTime = "";

    [XmlElement("Message")]
    public ServerDownMessage[]? Message;
    public int NoticeBeforeInDays;

    /// <summary>How often a user sees one plan; negative for always.</summary>
    public int DisplayCount;

    /// <summary>As the chosen message wants them written.</summary>
    [XmlIgnore]
    public string pStartText { get; private set; } = "";

    [XmlIgnore]
    public string pEndText { get; private set; } = "";

    /// <summary>Counts each showing.</summary>
    public bool ShouldShowMessage(string inUserID)
    {
        if (
            !ServerTime.pIsReady
            || EndTime.Length == 0
            || ModifiedTime.Length == 0
            || Parse(StartTime) is not { } start
        )
            return false;
        var now = ServerTime.pCurrentTime.AddHours(-7);
        if (!TimeZoneInfo.Local.IsDaylightSavingTime(now))
            now = now.AddHours(-1);
        var days = (start - now).TotalDays;
        if (days < 0 || days > NoticeBeforeInDays)
            return false;
        if (DisplayCount < 0)
            return true;

        var key = $"{ServerDown.SERVER_DOWN}_{inUserID}";
        var count = 1;
        if (
            StoredSettings.GetText(key).Split('#') is [{ Length: > 0 } plan, var shown]
            && Parse(plan) == Parse(ModifiedTime)
        )
        {
            _ = int.TryParse(shown, CultureInfo.InvariantCulture, out count);
            if (count >= DisplayCount)
                return false;
            count++;
        }
        StoredSettings.Set(key, $"{ModifiedTime}#{count}");
        return true;
    }

    public ServerDownMessage? GetMessage()
    {
        var message = ServerDown.GetMessage(Message);
        (pStartText, pEndText) = (Write(StartTime, message?.TimeFormat), Write(EndTime, message?.TimeFormat));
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
