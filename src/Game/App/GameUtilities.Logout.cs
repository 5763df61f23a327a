namespace DEZidaz;

using System.Collections;

/// <summary>The full logout: whoever keeps something of the child stands in this list.</summary>
public static partial class GameUtilities
{
    public static void ResetGuestAccountData()
    {
        LoginManager.pRewardForRegistering = 0;
        LoginManager.pShowRegistrationPage = false;
    }

    /// <summary>Logs out and goes to the login scene. A place that loads comes first: it needs the child, who is forgotten here.</summary>
    public static void LoadLoginLevel(bool showRegistration)
    {
        LoginManager.pShowRegistrationPage = showRegistration;
        if (ResourceManager.pLevelLoading)
            RoutineRunner.RunRoutine(LogOutAfterLoading());
        else
            LogOut();
    }

    /// <summary>Forgets everything about the user, the password in memory included.</summary>
    public static void Logout(bool fullReset)
    {
        if (!fullReset)
            return;
        ImageData.ImageData.Reset();
        LoginManager.pParentInfo = null;
        LoginManager.pPassword = "";
        ProductConfig.pToken = "";
        UserInfo.Reset();
        UserState.Reset();
        PairData.Reset();
        UserRankData.Reset();
        CommonInventoryData.Reset();
        Money.Reset();
        ParentData.Reset();
        UserProductMap.Reset();
        Map.ForgetGame();
        UserProfile.Reset();
        Belonging.ForgetAll();
        AchievementManager.ResetData();
        FUEManager.Reset();
        TokenMonitor.pCheckToken = false;
        AvatarData.Reset();
        DataCache.Clear();
        Avatar.AvatarPhotoManager.pInstance?.pPictureCache.Clear();
        AvAvatar.Destroy();
    }

    private static IEnumerator LogOutAfterLoading()
    {
        while (ResourceManager.pLevelLoading)
            yield return null;
        // Whoever asks twice has arrived already.
        if (!LoginManager.IsLoginScene(ResourceManager.pCurrentLevel))
            LogOut();
    }

    private static void LogOut()
    {
        LoginManager.RememberGuestName();
        // Whoever doesn't stay logged in needs the form. The first page would make another guest of a child of the family.
        if (
            LoginManager.pParentInfo != null
            && !LoginManager.pLoginAsGuest
            && !LoginManager.pIsRemembered
            && !StoredSettings.Has(LoginManager.GuestKey)
        )
            LoginManager.pShowLoginPage = true;
        Logout(true);
        ResourceManager.LoadLevel(GameConfig.GetKeyData("LoginGuest") ?? "LoginGuest");
    }
}
