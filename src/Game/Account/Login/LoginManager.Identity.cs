namespace DEZidaz;

/// <summary>Who this device is: its guest, and the parent that it remembers.</summary>
public partial class LoginManager
{
    public const string UserNameKey = "REM_USER_NAME";
    public const string PasswordKey = "REM_PASSWORD";
    public const string GuestKey = "GUEST_ACCOUNT_CREATED";
    private const string InstallKey = "UNIQRE_ID";
    private const string Guest = "Guest";

    /// <summary>The name in the child's record; "Guest" while it is the generated one.</summary>
    public static string GetUserName()
    {
        var name = pParentInfo == null ? null : UserInfo.pInstance?.Username;
        return name == null || name == pMacAddress + TripleDES.EncryptUnicode("child", ProductConfig.pSecret) ? Guest : name;
    }

    public static string GetCurrentActiveChildName() => pParentInfo?.ChildList?.Find(child => child.UserID == pChildID)?.UserName ?? "User";

    public string GetUserID() => (pParentInfo == null ? null : UserInfo.pInstance?.UserID) ?? Guest;

    public string GetUniqueId() => TripleDES.EncryptUnicode(ProductConfig.pApiKey + MobileUtilities.GetUniqueID(), ProductConfig.pSecret) ?? "";

    public string GetValidGuestUserName()
    {
        pMacAddress = GetUniqueId();
        var (prefix, suffix) = (ProductConfig.pInstance?.StagingUsernamePrefix ?? "", ProductConfig.pInstance?.StagingUsernameSuffix ?? "");
        return prefix + suffix != "" && TestsWithLiveData() ? prefix + pMacAddress + suffix : pMacAddress;
    }

    public bool IsGuestAccountCreated() => StoredSettings.GetInt(GuestKey) == 1;

    /// <summary>No guest waits on this device to be taken over.</summary>
    public bool CheckGuestAccountSynchedStatus() => !StoredSettings.Has(GuestKey);

    /// <summary>Loads the remembered parent's credentials.</summary>
    public bool IsUserInfoSaved()
    {
        if (!StoredSettings.Has(UserNameKey)) return false;
        try
        {
            pUserName = TripleDES.DecryptUnicode(StoredSettings.GetText(UserNameKey), ProductConfig.pSecret) ?? "";
            pPassword = TripleDES.DecryptUnicode(StoredSettings.GetText(PasswordKey), ProductConfig.pSecret) ?? "";
            return true;
        }
        catch (Exception e) when (e is ArgumentException or FormatException or System.Security.Cryptography.CryptographicException)
        {
            Log.Info("exception = " + e.Message);
            DeleteUserCredentials();
            return false;
        }
    }

    public void SaveUserCredentials()
    {
        StoredSettings.Set(UserNameKey, TripleDES.EncryptUnicode(pUserName, ProductConfig.pSecret) ?? "");
        StoredSettings.Set(PasswordKey, TripleDES.EncryptUnicode(pPassword, ProductConfig.pSecret) ?? "");
        StoredSettings.Save();
    }

    public void DeleteUserCredentials()
    {
        StoredSettings.Delete(UserNameKey);
        StoredSettings.Delete(PasswordKey);
        StoredSettings.Save();
    }

    /// <summary>The next guest of this device will be a new one.</summary>
    public void LogoutGuestAccount()
    {
        StoredSettings.Delete(InstallKey);
        StoredSettings.Delete(GuestKey);
        pLoginAsGuest = false;
        StoredSettings.Save();
    }

    // A staging build that plays with the live data of its own version.
    private static bool TestsWithLiveData()
    {
        if (ProductSettings.pInstance is not { } settings || ProductConfig.pInstance is not { } config) return false;
        var parts = config.GetDataURL("").Split('/');
        var folder = Array.FindIndex(parts, part => part.Equals(Platform.GetCurrentPlatformFolder(), StringComparison.OrdinalIgnoreCase));
        var dataVersion = folder >= 0 && folder + 1 < parts.Length ? parts[folder + 1] : "";
        return dataVersion.Length > 0 && dataVersion == settings.GetProductDetails()?._ProductVersion
            && config.GetEnvironmentForBundles() == Environment.LIVE && ProductSettings.GetEnvironment() == Environment.STAGING;
    }
}
