namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Group of questions in the profile of a user.</summary>
[XmlRoot("QL")]
public class ProfileQuestionList
{
    public int ID;

    [XmlElement("Qs")]
    public ProfileQuestion[]? Questions;
    public string? Name;
    public string? ImageURL;

    public ProfileQuestion? GetQuestion(int inQuestionID) =>
        Questions?.FirstOrDefault(question => question.ID == inQuestionID);

    public ProfileQuestion? GetQuestion(string inText) =>
        Questions?.FirstOrDefault(question => question.DisplayText == inText);
}
