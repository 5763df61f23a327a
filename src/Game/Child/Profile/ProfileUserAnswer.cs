namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A user's answer to a question in the profile.</summary>
[XmlRoot("Answers")]
public class ProfileUserAnswer
{
    [XmlElement("AID")]
    public int AnswerID;

    [XmlElement("QID")]
    public int QuestionID;

    public ProfileUserAnswer() { }

    public ProfileUserAnswer(int questionID, int answerID)
    {
        QuestionID = questionID;
        AnswerID = answerID;
    }

    public ProfileUserAnswer(ProfileUserAnswer other)
        : this(other.QuestionID, other.AnswerID) { }
}
