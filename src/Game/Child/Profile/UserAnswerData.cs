namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>All answers in the profile of a user.</summary>
[XmlRoot("Answer")]
public class UserAnswerData
{
    [XmlElement("ID")]
    public string? UserID;

    [XmlElement("Answers")]
    public ProfileUserAnswer[]? Answers;
}
