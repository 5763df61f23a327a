namespace DEZidaz;

/// <summary>Session of the logged-in users, which survives scene changes.</summary>
public partial class LoginManager
{
    private const string Guest = "Guest";

    static LoginManager() =>
        Stage.Resetting += () =>
        {
            pShowRegistrationPage = false;
            pShowLoginPage = false;
            pLoginAsGuest = false;
            pTestUserPolicy = false;
            pLocale = "en-US";
            pUserName = "";
            pPassword = "";
            pChildID = "";
            pMacAddress = "";
            pProductName = "";
            pParentInfo = null;
            pChildInfo = null;
            pRewardForRegistering = 0;
            pGuestToTakeAlong = "";
            pGuestName = "";
            pGuestInfo = null;
        };

    /// <summary>True if the login scene opens with the registration page.</summary>
    public static bool pShowRegistrationPage { get; set; }
    public static bool pShowLoginPage { get; set; }
    public static bool pLoginAsGuest { get; set; }
    public static string pLocale { get; set; } = "en-US";
    public static string pUserName { get; set; } = "";
    public static string pPassword { get; set; } = "";
    public static string pChildID { get; set; } = "";

    /// <summary>Login of the parent or guest; null if nobody is logged in.</summary>
    public static ParentLoginInfo? pParentInfo { get; set; }
    public static ChildLoginInfo? pChildInfo { get; set; }
    public static int pRewardForRegistering { get; set; }

    /// <summary>Identifies this device's guest.</summary>
    public static string pMacAddress { get; set; } = "";
    public static string pProductName { get; set; } = "";

    /// <summary>Name of the guest who played last, or an empty string. The parents' pages need it even if nobody is logged in.</summary>
    public static string pGuestName { get; private set; } = "";

    /// <summary>User record of the same guest, or null.</summary>
    public static UserInfo? pGuestInfo { get; private set; }

    /// <summary>This device's guest, if it is to join the family at the next login of a parent; otherwise empty.</summary>
    public static string pGuestToTakeAlong { get; set; } = "";

    /// <summary>Returns the name in the child's record, or "Guest" while that is a generated one.</summary>
    public static string GetUserName()
    {
        var name = pParentInfo == null ? null : UserInfo.pInstance?.Username;
        return name == null || name == pMacAddress + TripleDES.EncryptUnicode("child", ProductConfig.pSecret)
            ? Guest
            : name;
    }

    public static string GetCurrentActiveChildName() =>
        pParentInfo?.ChildList?.Find(child => child.UserID == pChildID)?.UserName ?? "User";

    /// <summary>Returns the grade of a child in the family, or null if it is unknown.</summary>
    public static Grade? GetGrade(string childID) =>
        pParentInfo?.ChildList?.Find(child => child.UserID == childID)?.Grade;

    /// <summary>For manual tests: every login is answered as if the terms hadn't been accepted.</summary>
    public static bool pTestUserPolicy { get; set; }
}
