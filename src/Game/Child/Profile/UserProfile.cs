namespace DEZidaz;

/// <summary>
/// Profile of a user. When the child's own one arrives, its parts are passed on to the ranks, the user record and the avatar.
/// </summary>
public class UserProfile
{
    // Incremented when a child leaves, to ignore responses for an earlier one.
    private static int mChild;

    private readonly int mAskedFor = mChild;
    private UserProfileData? mProfileData;

    static UserProfile() =>
        Stage.Resetting += () =>
        {
            pQuestionData = null;
            pProfileData = null;
        };

    public static ProfileQuestionData? pQuestionData { get; set; }

    /// <summary>Profile of the child who is playing.</summary>
    public static UserProfileData? pProfileData { get; set; }

    public string UserID { get; private set; } = "";
    public AvatarDisplayData? AvatarInfo => mProfileData?.AvatarInfo;
    public int WumbleCount => mProfileData?.WumbleCount ?? 0;
    public int BuddyCount => mProfileData?.BuddyCount ?? 0;
    public UserAnswerData? AnswerData => mProfileData?.AnswerData;
    public int RoomVisitCount => mProfileData?.ActivityCount ?? 0;
    public int GameCurrency => mProfileData?.GameCurrency ?? 0;
    public bool pIsReady => mProfileData != null;
    public bool pIsError { get; private set; }

    public static void Init() =>
        ProfileService.GetUserProfile(Reply<UserProfileData>.Then(new UserProfile().OnOwnProfile), null);

    public static void Init(UserProfileData inProfile)
    {
        pProfileData = inProfile;
        HandOn(inProfile);
    }

    public static void InitDefault() =>
        pProfileData = new UserProfileData
        {
            AvatarInfo = new AvatarDisplayData
            {
                UserInfo = new UserInfo(),
                Achievements = [new UserAchievementInfo()],
            },
        };

    public static void Reset()
    {
        pProfileData = null;
        mChild++;
    }

    /// <summary>Returns a profile that is filled in when the response arrives.</summary>
    public static UserProfile LoadUserProfile(string inUserID)
    {
        var profile = new UserProfile();
        profile.Init(inUserID);
        return profile;
    }

    public static ProfileQuestionList? GetQuestionList(int inListID)
    {
        if (pQuestionData?.Lists == null)
            ZVDebug.Log("List is Empty");
        return pQuestionData?.Lists?.FirstOrDefault(list => list.ID == inListID);
    }

    public static ProfileAnswer? GetAnswer(int inListID, int inQuestionID, int inAnswerID) =>
        GetQuestionList(inListID)?.GetQuestion(inQuestionID)?.GetAnswer(inAnswerID);

    public static string GetMoodURL(int inAnswerID) =>
        GetAnswer(ProfileQuestionData.LIST_ID_STATUS, ProfileQuestionData.MoodQuestion, inAnswerID)?.ImageURL ?? "";

    public static string GetCountryURL(SceneObject? inAvatar, int inAnswerID) =>
        GetAnswer(ProfileQuestionData.LIST_ID_STATUS, ProfileQuestionData.COUNTRY_QUESTIONS, inAnswerID)?.ImageURL
        ?? UserProfileData.Look(inAvatar)?._DefaultCountryURL
        ?? "";

    public void Init(string inUserID)
    {
        UserID = inUserID;
        if (pProfileData?.ID == inUserID)
            mProfileData = pProfileData;
        else
            ProfileService.GetUserProfileByUserID(inUserID, Reply<UserProfileData>.Then(OnProfile), null);
    }

    public void Init(string inUserID, UserProfileData inProfile)
    {
        UserID = inUserID;
        mProfileData = inProfile;
    }

    public ProfileUserAnswer? FindQuestionAnswer(int inQuestionID) => mProfileData?.FindQuestionAnswer(inQuestionID);

    public void SetQuestionAnswer(ProfileUserAnswer inAnswer) =>
        mProfileData?.SetQuestionAnswer(inAnswer, Reply<object>.Then((_, hasFailed) => pIsError = hasFailed), null);

    public void AnswerQuestion(ProfileUserAnswer inAnswer) => SetQuestionAnswer(inAnswer);

    public Gender GetGender() => mProfileData?.AvatarInfo?.UserInfo?.GenderID ?? Gender.Unknown;

    public string GetGenderURL(SceneObject? inAvatar) => mProfileData?.GetGenderURL(inAvatar) ?? "";

    public string GetCountryURL(SceneObject? inAvatar) => mProfileData?.GetCountryURL(inAvatar) ?? "";

    public bool HasGroup() => mProfileData?.Groups is { Length: > 0 };

    public UserProfileGroupData[]? GetGroups() => mProfileData?.Groups;

    // Passes on only what the profile contains, since the user record may have been loaded separately.
    private static void HandOn(UserProfileData profile)
    {
        var avatar = profile.AvatarInfo;
        if (avatar?.Achievements != null)
            UserRankData.Init(avatar.Achievements);
        else
            UserRankData.Init();
        if (avatar?.UserInfo != null)
            UserInfo.Init(avatar.UserInfo);
        if (avatar?.AvatarData != null)
            AvatarData.Init(avatar.AvatarData, profile.GetCountryURL(AvAvatar.pObject), profile.GetMoodURL());
    }

    private void OnOwnProfile(UserProfileData? profile, bool hasFailed)
    {
        if (hasFailed)
            ZVDebug.LogError("WEB SERVICE CALL GetUserProfile FAILED!!!");
        // Another child may be playing now.
        if (hasFailed || mAskedFor != mChild)
            return;
        if (profile != null)
            pProfileData = profile;
        else
            ZVDebug.LogError("WEB SERVICE CALL GetUserProfile RETURNED NO DATA!!!");
        if (pProfileData != null)
            HandOn(pProfileData);
    }

    private void OnProfile(UserProfileData? profile, bool hasFailed)
    {
        if (!hasFailed && mAskedFor != mChild)
            return;
        pIsError = profile == null;
        if (profile != null)
        {
            mProfileData = profile;
            if (profile.ID == UserInfo.pInstance?.UserID)
                pProfileData = profile;
        }
        else if (!hasFailed)
        {
            Log.Info("Get profile data failed");
        }
    }
}
