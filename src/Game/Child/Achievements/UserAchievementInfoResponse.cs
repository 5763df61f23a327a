namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A page of a table of points, and the days for which it holds.</summary>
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
