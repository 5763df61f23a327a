namespace DEZidaz;

using System.Xml.Serialization;

[XmlRoot("Answer")]
public class UserAnswerData
{
    [XmlElement("ID")]
    public string? UserID;

    [XmlElement("Answers")]
    public ProfileUserAnswer[]? Answers;
}
