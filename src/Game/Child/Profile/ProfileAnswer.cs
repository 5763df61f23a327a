namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>One of the possible answers to a question in the profile.</summary>
[XmlRoot("Answers")]
public class ProfileAnswer
{
    public int ID;

    [XmlElement("T")]
    public string? DisplayText;

    [XmlElement("Img")]
    public string? ImageURL;

    [XmlElement("L")]
    public string? Locale;

    [XmlElement("O")]
    public int Ordinal;

    [XmlElement("QID")]
    public int QuestionID;

    public ProfileAnswer() { }

    public ProfileAnswer(int id, int ordinal, string displayText, string imageURL)
    {
        ID = id;
        Ordinal = ordinal;
        DisplayText = displayText;
        ImageURL = imageURL;
    }
}
