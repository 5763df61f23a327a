namespace DEZidaz;

/// <summary>Who this device is: its guest, and the parent that it remembers.</summary>
public partial class LoginManager
{
    public const string UserNameKey = "REM_USER_NAME";
    public const string PasswordKey = "REM_PASSWORD";
    public const string GuestKey = "GUEST_ACCOUNT_CREATED";
    public const string InstallKey = "UNIQRE_ID";
    private const string Guest = "Guest";

    /// <summary>How often the device was told to forget its parent.</summary>
    private static int mForgotten;

    /// <summary>The name in the child's record; "Guest" while it is the generated one.</summary>
    public static string GetUserName()
    {
        var name = pParentInfo == null ? null : UserInfo.pInstance?.Username;
        return name == null || name == pMacAddress + TripleDES.EncryptUnicode("child", ProductConfig.pSecret)
            ? Guest
            : name;
    }

    public static void RememberGuestName()
    {
        if (pLoginAsGuest && pParentInfo != null)
            pGuestName = GetUserName() is var name && name != Guest ? name : "";
    }

    public static string GetCurrentActiveChildName() =>
        pParentInfo?.ChildList?.Find(child => child.UserID == pChildID)?.UserName ?? "User";

    public string GetUserID() => (pParentInfo == null ? null : UserInfo.pInstance?.UserID) ?? Guest;

    public string GetUniqueId() =>
        TripleDES.EncryptUnicode(ProductConfig.pApiKey + MobileUtilities.GetUniqueID(), ProductConfig.pSecret) ?? "";

    public string GetValidGuestUserName()
    {
        pMacAddress = GetUniqueId();
        var prefix = ProductConfig.pInstance?.StagingUsernamePrefix ?? "";
        var suffix = ProductConfig.pInstance?.StagingUsernameSuffix ?? "";
        return prefix + suffix != "" && TestsWithLiveData() ? prefix + pMacAddress + suffix : pMacAddress;
    }

    public bool IsGuestAccountCreated() => StoredSettings.GetInt(GuestKey) == 1;

    /// <summary>No guest waits on this device to be taken over.</summary>
    public bool CheckGuestAccountSynchedStatus() => !StoredSettings.Has(GuestKey);

    /// <summary>Takes over from the home server who logged in last on this computer, after the device's own settings were lost.</summary>
    public static void Restore(string? email, string? guestName)
    {
        // It may be asked before the product's configuration is there.
        if (ProductSettings.pInstance?.GetProductDetails() is not { } product)
            return;
        if (email != null)
        {
            // Only if all settings are lost: after a logout there are some, and the device must not remember who it was.
            if (StoredSettings.IsEmpty)
                StoredSettings.Set(UserNameKey, TripleDES.EncryptUnicode(email, product._Secret) ?? "");
        }
        else if (
            guestName != null
            && TripleDES.DecryptUnicode(guestName, product._Secret) is { } identity
            && identity.StartsWith(product._ApiKey, StringComparison.Ordinal)
        )
        {
            StoredSettings.Set(InstallKey, identity[product._ApiKey.Length..]);
            StoredSettings.Set(GuestKey, 1);
        }
        StoredSettings.Save();
    }

    /// <summary>Loads the remembered parent's credentials.</summary>
    public bool IsUserInfoSaved()
    {
        if (!StoredSettings.Has(UserNameKey) || !StoredSettings.Has(PasswordKey))
            return false;
        try
        {
            pUserName = TripleDES.DecryptUnicode(StoredSettings.GetText(UserNameKey), ProductConfig.pSecret) ?? "";
            pPassword = TripleDES.DecryptUnicode(StoredSettings.GetText(PasswordKey), ProductConfig.pSecret) ?? "";
            return true;
        }
        catch (Exception e)
            when (e is ArgumentException or FormatException or System.Security.Cryptography.CryptographicException)
        {
            Log.Info("exception = " + e.Message);
            DeleteUserCredentials();
            return false;
        }
    }

    /// <summary>The next start logs the parent in by itself.</summary>
    public static bool pIsRemembered => StoredSettings.Has(UserNameKey) && StoredSettings.Has(PasswordKey);

    /// <summary>Remembers the parent who is logged in. What is kept is a password of this device's own, never the one that was typed.</summary>
    public static void SaveUserCredentials()
    {
        if (DevicePassword.IsOne(pPassword))
            Store(pPassword);
        else if (pParentInfo?.ApiToken is { } token)
            RememberDevice(token, pUserName);
    }

    public void DeleteUserCredentials()
    {
        mForgotten++;
        if (ReadPassword() is { } password && DevicePassword.IsOne(password))
            LoginService.ForgetDevice(password);
        StoredSettings.Delete(UserNameKey);
        StoredSettings.Delete(PasswordKey);
        StoredSettings.Save();
    }

    /// <summary>The next guest of this device will be a new one.</summary>
    public static void LogoutGuestAccount()
    {
        StoredSettings.Delete(InstallKey);
        StoredSettings.Delete(GuestKey);
        pLoginAsGuest = false;
        StoredSettings.Save();
    }

    /// <summary>The guest is a parent's child now. Until that login is kept, too, the next start has to know whom to ask for it.</summary>
    internal static void HandOverGuest(string? email)
    {
        if (!StoredSettings.Has(PasswordKey))
            StoredSettings.Set(UserNameKey, TripleDES.EncryptUnicode(email ?? "", ProductConfig.pSecret) ?? "");
        LogoutGuestAccount();
    }

    private static void RememberDevice(string token, string user)
    {
        var forgotten = mForgotten;
        LoginService.RememberDevice(
            token,
            Reply<string>.Then(password =>
            {
                if (password == null || !DevicePassword.IsOne(password))
                    return;
                if (user == pUserName && forgotten == mForgotten)
                    Store(password);
                else
                    LoginService.ForgetDevice(password);
            }),
            null
        );
    }

    private static void Store(string password)
    {
        StoredSettings.Set(UserNameKey, TripleDES.EncryptUnicode(pUserName, ProductConfig.pSecret) ?? "");
        StoredSettings.Set(PasswordKey, TripleDES.EncryptUnicode(password, ProductConfig.pSecret) ?? "");
        StoredSettings.Save();
    }

    private static string? ReadPassword()
    {
        try
        {
            return StoredSettings.Has(PasswordKey)
                ? TripleDES.DecryptUnicode(StoredSettings.GetText(PasswordKey), ProductConfig.pSecret)
                : null;
        }
        catch (Exception e)
            when (e is ArgumentException or FormatException or System.Security.Cryptography.CryptographicException)
        {
            return null;
        }
    }

    // A staging build that plays with the live data of its own version.
    private static bool TestsWithLiveData()
    {
        if (ProductSettings.pInstance is not { } settings || ProductConfig.pInstance is not { } config)
            return false;
        var parts = config.GetDataURL("").Split('/');
        var folder = Array.FindIndex(parts, part =>
            part.Equals(Platform.GetCurrentPlatformFolder(), StringComparison.OrdinalIgnoreCase)
        );
        var dataVersion = folder >= 0 && folder + 1 < parts.Length ? parts[folder + 1] : "";
        return dataVersion.Length > 0
            && dataVersion == settings.GetProductDetails()?._ProductVersion
            && config.GetEnvironmentForBundles() == Environment.LIVE
            && ProductSettings.GetEnvironment() == Environment.STAGING;
    }
}
