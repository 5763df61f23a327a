namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Question in the profile of a user, with the possible answers.</summary>
[XmlRoot("Qs")]
public class ProfileQuestion
{
    [XmlElement("CID")]
    public int CategoryID;

    [XmlElement("Img")]
    public string? ImageURL;

    [XmlElement("A")]
    public string? IsActive;

    [XmlElement("L")]
    public string? Locale;

    [XmlElement("Ord")]
    public int Ordinal;
    public int ID;

    [XmlElement("T")]
    public string? DisplayText;

    [XmlElement("Answers")]
    public ProfileAnswer[]? Answers;

    public ProfileAnswer? GetAnswer(int inAnswerID) => Answers?.FirstOrDefault(answer => answer.ID == inAnswerID);
}
