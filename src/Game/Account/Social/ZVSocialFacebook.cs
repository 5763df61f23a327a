namespace DEZidaz;

using System.Collections;

/// <summary>The only social network that the game supports.</summary>
public partial class ZVSocialFacebook : ZVSocial
{
    /// <summary>Timeout for a login, in seconds.</summary>
    public static int _LoginTimeOut = 5;

    public override void PostInit()
    {
        mProvider = ExternalAuthProvider.Facebook;
        StartRoutine(InitWhenConfigured());
    }

    public override bool IsReady() => Facebook.pIsReady;

    public override bool LoggedIn() => SocialClient.IsLoggedIn && Facebook.pHasProfile;

    public override void Login(List<string> permissions)
    {
        if (!SocialClient.IsLoggedIn)
            Facebook.Login(permissions);
    }

    public override void Logout()
    {
        if (SocialClient.IsLoggedIn)
            Facebook.Logout();
    }

    public override string GetUserID() => Facebook.pUserID;

    public override string GetUserKey() => Facebook.pAccessToken;

    protected override void OnPause(bool paused)
    {
        if (!paused && IsReady())
            SocialClient.ReportActivation();
    }

    private static IEnumerator InitWhenConfigured()
    {
        while (!ProductConfig.pIsReady)
            yield return Wait.Seconds(1);
        Facebook.Init(false, null);
    }
}
