namespace DEZidaz;

/// <summary>Who is logged in: it outlives all scenes.</summary>
public partial class LoginManager
{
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
        };

    /// <summary>The login scene opens on the registration page.</summary>
    public static bool pShowRegistrationPage { get; set; }
    public static bool pShowLoginPage { get; set; }
    public static bool pLoginAsGuest { get; set; }
    public static string pLocale { get; set; } = "en-US";
    public static string pUserName { get; set; } = "";
    public static string pPassword { get; set; } = "";
    public static string pChildID { get; set; } = "";

    /// <summary>The last parent's or guest's login; null when nobody is logged in.</summary>
    public static ParentLoginInfo? pParentInfo { get; set; }
    public static ChildLoginInfo? pChildInfo { get; set; }
    public static int pRewardForRegistering { get; set; }

    /// <summary>This device's identity as a guest.</summary>
    public static string pMacAddress { get; set; } = "";
    public static string pProductName { get; set; } = "";

    /// <summary>Name of the guest who played last; empty without one. The grown-ups' pages need it when nobody is logged in any more.</summary>
    public static string pGuestName { get; private set; } = "";

    /// <summary>The device's guest that joins the family with the next parent's login; else empty.</summary>
    public static string pGuestToTakeAlong { get; set; } = "";

    /// <summary>The school year of a child of the family; none if nobody has told it.</summary>
    public static Grade? GetGrade(string childID) =>
        pParentInfo?.ChildList?.Find(child => child.UserID == childID)?.Grade;

    /// <summary>For tests by hand: every login is answered as if the terms were not accepted.</summary>
    public static bool pTestUserPolicy { get; set; }
}
