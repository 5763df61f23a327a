namespace DEZidaz;

using System.Collections;

/// <summary>Logout. Every class that caches data of the child must be reset here.</summary>
public static partial class GameUtilities
{
    public static void ResetGuestAccountData()
    {
        LoginManager.pRewardForRegistering = 0;
        LoginManager.pShowRegistrationPage = false;
    }

    /// <summary>
    /// Logs out and loads the login scene. If a level is still loading, it waits for that, since the level needs the child's data.
    /// </summary>
    public static void LoadLoginLevel(bool showRegistration)
    {
        LoginManager.pShowRegistrationPage = showRegistration;
        if (ResourceManager.pLevelLoading)
            RoutineRunner.RunRoutine(LogOutAfterLoading());
        else
            LogOut();
    }

    /// <summary>Clears all data of the user, including the password in memory.</summary>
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
        // The next child mustn't come out of the house where this one was.
        AvAvatar.pStartLocation = null;
    }

    /// <summary>Deletes what the device has stored about a child that has been removed from the family.</summary>
    public static void ForgetChild(string child)
    {
        ImageData.ImageData.ForgetChild(child);
        StoredSettings.DeleteAbout(child);
    }

    private static IEnumerator LogOutAfterLoading()
    {
        while (ResourceManager.pLevelLoading)
            yield return null;
        // After a second request, the login scene may already be open.
        if (!LoginManager.IsLoginScene(ResourceManager.pCurrentLevel))
            LogOut();
    }

    private static void LogOut()
    {
        LoginManager.RememberGuest();
        // A parent who doesn't stay logged in needs the login form. The first page would create another guest for a child of the family.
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
