namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>All questions in the profile of a child, grouped in lists.</summary>
[XmlRoot("QuestionData")]
public class ProfileQuestionData
{
    public const int ANSWER_BOY = 227;
    public const int ANSWER_GIRL = 228;
    public const int ANSWER_UNKNOWN = 229;
    public const int ANSWER_TRUE = 32;
    public const int ANSWER_FALSE = 33;
    public const int GENDER_QUESTIONS = 32;
    public const int COUNTRY_QUESTIONS = 33;
    public const int LIST_ID_FAVORITES = 1;
    public const int LIST_ID_STATUS = 2;
    public const int LIST_ID_GROUPS = 3;
    internal const int MoodQuestion = 34;
    internal const int DefaultMood = 288;

    [XmlElement("QL")]
    public ProfileQuestionList[]? Lists;

    public static int ConvertGenderAnswerID(Gender inGender) =>
        inGender switch
        {
            Gender.Male => ANSWER_BOY,
            Gender.Female => ANSWER_GIRL,
            _ => ANSWER_UNKNOWN,
        };

    public void InitTestData() => Lists = [new(), new(), new()];
}
