/*
 * Selects a leaderboard page by point type, group of users and period; unless changed, it compares
 * all users over all time.
 */
namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Request for a page of a leaderboard.</summary>
[XmlRoot("AREQ")]
public class UserAchievementInfoRequest
{
    [XmlElement("PID")]
    public int ProductGroupID;

    [XmlElement("UID")]
    public Guid UserID;

    [XmlElement("PTID")]
    public int PointTypeID;

    [XmlElement("T")]
    public RequestType Type = RequestType.All;

    [XmlElement("M")]
    public ModeType Mode = ModeType.AllTime;

    [XmlElement("P")]
    public int Page;

    [XmlElement("Q")]
    public int Quantity;

    /// <summary>
    /// Each id is written as an FBIDS element of its own, and an empty list writes none.
    /// </summary>
    [XmlElement("FBIDS")]
    public List<long> FacebookUserIDs = [];
}
