namespace DEZidaz;

/// <summary>Identity of the device: its guest account, and the parent that it remembers.</summary>
public partial class LoginManager
{
    public const string UserNameKey = "REM_USER_NAME";
    public const string PasswordKey = "REM_PASSWORD";
    public const string GuestKey = "GUEST_ACCOUNT_CREATED";
    public const string InstallKey = "UNIQRE_ID";

    /// <summary>Number of times that the credentials were deleted, to recognize replies that come too late.</summary>
    private static int mForgotten;

    public static void RememberGuest()
    {
        if (!pLoginAsGuest || pParentInfo == null)
            return;
        pGuestName = GetUserName() is var name && name != Guest ? name : "";
        pGuestInfo = UserInfo.pInstance;
    }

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

    /// <summary>True if this device has no guest that an account could take over.</summary>
    public bool CheckGuestAccountSynchedStatus() => !StoredSettings.Has(GuestKey);

    /// <summary>Restores the last login on this computer from the home server, after the device's own settings were lost.</summary>
    public static void Restore(string? email, string? guestName)
    {
        // Called even before the product's configuration is loaded.
        if (ProductSettings.pInstance?.GetProductDetails() is not { } product)
            return;
        if (email != null)
        {
            // Only if no settings are left: after a logout there are some, and the device must not remember who it was.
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

    /// <summary>Loads the stored credentials of the parent. Returns false if there are none.</summary>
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

    /// <summary>True if the next start will log in the parent automatically.</summary>
    public static bool pIsRemembered => StoredSettings.Has(UserNameKey) && StoredSettings.Has(PasswordKey);

    /// <summary>Remembers the parent who is logged in. Only a password for this device is stored, never the one that was typed.</summary>
    public static void SaveUserCredentials()
    {
        if (DevicePassword.IsOne(pPassword))
            Store(pPassword);
        else if (pParentInfo?.ApiToken is { } token)
            RememberDevice(token, pUserName);
    }

    public void DeleteUserCredentials() => ForgetParent();

    /// <summary>Deletes the stored credentials of the parent, so that the next start doesn't log in automatically.</summary>
    public static void ForgetParent()
    {
        mForgotten++;
        if (ReadPassword() is { } password && DevicePassword.IsOne(password))
            LoginService.ForgetDevice(password);
        StoredSettings.Delete(UserNameKey);
        StoredSettings.Delete(PasswordKey);
        StoredSettings.Save();
    }

    /// <summary>Forgets the guest of this device; the next one will be new.</summary>
    public static void LogoutGuestAccount()
    {
        StoredSettings.Delete(InstallKey);
        StoredSettings.Delete(GuestKey);
        pLoginAsGuest = false;
        StoredSettings.Save();
    }

    /// <summary>Called when the guest has joined a parent's account. The address is remembered until that login is stored, too.</summary>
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

    // True for a staging build that runs on the live data of its own version.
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
