namespace DEZidaz;

using System.Globalization;
using System.Xml.Serialization;

/// <summary>A planned rest. Its times are those of the services' home, eight hours behind UTC and seven in summer.</summary>
public class ServerDownScheduled
{
    public string StartTime = "";
    public string EndTime = "";
    public string ModifiedTime = "";
    [XmlElement("Message")] public ServerDownMessage[]? Message;
    public int NoticeBeforeInDays;

    /// <summary>How often a user sees one plan; negative for always.</summary>
    public int DisplayCount;

    /// <summary>Counts each showing.</summary>
    public bool ShouldShowMessage(string inUserID)
    {
        if (!ServerTime.pIsReady || EndTime.Length == 0 || ModifiedTime.Length == 0 || Parse(StartTime) is not { } start) return false;
        var now = ServerTime.pCurrentTime.AddHours(-7);
        if (!TimeZoneInfo.Local.IsDaylightSavingTime(now)) now = now.AddHours(-1);
        var days = (start - now).TotalDays;
        if (days < 0 || days > NoticeBeforeInDays) return false;
        if (DisplayCount < 0) return true;

        var key = $"{ServerDown.SERVER_DOWN}_{inUserID}";
        var count = 1;
        if (StoredSettings.GetText(key).Split('#') is [{ Length: > 0 } plan, var shown] && Parse(plan) == Parse(ModifiedTime))
        {
            _ = int.TryParse(shown, CultureInfo.InvariantCulture, out count);
            if (count >= DisplayCount) return false;
            count++;
        }
        StoredSettings.Set(key, $"{ModifiedTime}#{count}");
        return true;
    }

    /// <summary>The text, and the two times as it wants them written.</summary>
    public ServerDownMessage? GetMessage()
    {
        var message = ServerDown.GetMessage(Message);
        if (string.IsNullOrEmpty(message?.TimeFormat)) return message;
        if (Parse(StartTime) is { } start) StartTime = start.ToString(message.TimeFormat, CultureInfo.InvariantCulture);
        if (Parse(EndTime) is { } end) EndTime = end.ToString(message.TimeFormat, CultureInfo.InvariantCulture);
        return message;
    }

    private static DateTime? Parse(string text) =>
        DateTime.TryParseExact(text.Trim(), ServerDown.SERVER_DOWN_TIME_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time) ? time : null;
}
