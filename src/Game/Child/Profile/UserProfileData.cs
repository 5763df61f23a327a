namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Profile data: what others see of a user, and the user's own answers.</summary>
[XmlRoot("UserProfileDisplayData")]
public class UserProfileData
{
    public string? ID;

    [XmlElement("Avatar")]
    public AvatarDisplayData? AvatarInfo;

    [XmlElement("Ach")]
    public int AchievementCount;

    /// <summary>Number of pets.</summary>
    [XmlElement("Wmb")]
    public int WumbleCount;

    [XmlElement("Answer")]
    public UserAnswerData? AnswerData;

    [XmlElement("gc")]
    public int? GameCurrency;

    [XmlElement("cc")]
    public int? CashCurrency;
    public int BuddyCount;
    public int? ActivityCount;

    [XmlElement("Groups")]
    public UserProfileGroupData[]? Groups;

    [XmlElement("UPT")]
    public UserProfileTag? UserProfileTag;

    public ProfileUserAnswer? FindQuestionAnswer(int inQuestionID) =>
        AnswerData?.Answers?.FirstOrDefault(answer => answer?.QuestionID == inQuestionID);

    /// <summary>Changes an answer here and on the server. Does nothing if it is the same as before.</summary>
    public void SetQuestionAnswer(ProfileUserAnswer inAnswer, ServiceEventHandler? inCallback, object? inUserData)
    {
        var known = FindQuestionAnswer(inAnswer.QuestionID);
        if (known?.AnswerID == inAnswer.AnswerID)
            return;
        if (known != null)
        {
            known.AnswerID = inAnswer.AnswerID;
        }
        else
        {
            AnswerData ??= new UserAnswerData { UserID = ID };
            AnswerData.Answers = [.. AnswerData.Answers ?? [], new ProfileUserAnswer(inAnswer)];
        }
        ProfileService.SetUserProfileAnswers([inAnswer.AnswerID], inCallback, inUserData);
    }

    public string GetGenderURL(SceneObject? inAvatar) =>
        ChosenPicture(ProfileQuestionData.GENDER_QUESTIONS) ?? Look(inAvatar)?._DefaultGenderURL ?? "";

    public string GetCountryURL(SceneObject? inAvatar) =>
        ChosenPicture(ProfileQuestionData.COUNTRY_QUESTIONS) ?? Look(inAvatar)?._DefaultCountryURL ?? "";

    public string GetMoodURL() => UserProfile.GetMoodURL(GetMoodAnswerID());

    public int GetCountryAnswerID() => FindQuestionAnswer(ProfileQuestionData.COUNTRY_QUESTIONS)?.AnswerID ?? -1;

    public int GetMoodAnswerID() =>
        FindQuestionAnswer(ProfileQuestionData.MoodQuestion)?.AnswerID ?? ProfileQuestionData.DefaultMood;

    internal static AvatarProperties? Look(SceneObject? avatar) =>
        avatar == null ? null : avatar.Get<AvatarProperties>();

    private string? ChosenPicture(int question) =>
        FindQuestionAnswer(question) is { } answer
            ? UserProfile.GetAnswer(ProfileQuestionData.LIST_ID_STATUS, question, answer.AnswerID)?.ImageURL
            : null;
}
