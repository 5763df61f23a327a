namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Page of a leaderboard, with the period for which it is valid.</summary>
[XmlRoot("UAIR")]
public class UserAchievementInfoResponse
{
    [XmlElement("UAI")]
    public UserAchievementInfo[]? AchievementInfo;

    [XmlElement("DR")]
    public Range? DateRange;

    [XmlRoot("R")]
    public class Range
    {
        [XmlElement("SD")]
        public DateTime? StartDate;

        [XmlElement("ED")]
        public DateTime? EndDate;
    }
}
