namespace DEZidaz;

/// <summary>
/// Platform on which the game runs. It behaves like the tablet build for the Android store, on which addresses, keys and folders depend,
/// whatever the actual machine is (see <see cref="Device.Facts"/>).
/// </summary>
public static class Platform
{
    public enum PlatformType
    {
        Unknown,
        Web,
        iOS,
        Android,
        WSA,
        Standalone,
        Steam,
    }

    public enum DeviceType
    {
        Unknown,
        iPhone,
        iPad,
    }

    /// <summary>Overrides the limit for avatars if it is 0 or more.</summary>
    public static int ForcedAvatarLimit = -1;

    /// <summary>Overrides the limit for fully displayed avatars if it is above 0.</summary>
    public static int MaxFullMMO = -1;

    static Platform() =>
        Stage.Resetting += () =>
        {
            ForcedAvatarLimit = -1;
            MaxFullMMO = -1;
        };

    public static PlatformType pPlatformID => PlatformType.Android;
    public static DeviceType pDeviceTypeID => DeviceType.Unknown;

    public static PlatformType GetPlatformType() => pPlatformID;

    public static DeviceType GetDeviceType() => pDeviceTypeID;

    public static bool IsMobile() => Device.Facts.IsMobile;

    public static bool IsAndroid() => true;

    public static bool IsiOS() => false;

    public static bool IsWSA() => false;

    public static bool IsWebGL() => false;

    public static bool IsStandAlone() => !IsMobile();

    public static bool IsStandaloneOSX() => false;

    public static bool IsStandaloneWindows() => false;

    public static bool IsSteam() => false;

    public static bool IsAmazon() => false;

    public static bool IsEditor() => false;

    public static bool IsHandheldDevice() => Device.Facts.IsHandheld;

    public static string GetDeviceModel() => Device.Facts.Model;

    public static string GetCurrentPlatformFolder() => GetPlatformFolder(pPlatformID);

    public static string GetPlatformFolder(PlatformType type) =>
        type switch
        {
            PlatformType.iOS => "iOS",
            PlatformType.Android => "Android",
            PlatformType.WSA => "WSA",
            PlatformType.Standalone => "StandaloneUnknown",
            PlatformType.Web => "WebGL",
            _ => "Unknown",
        };

    /// <summary>True if the screen's diagonal is more than 6 inches.</summary>
    public static bool IsTablet() =>
        MathF.Sqrt(Screen.Width * Screen.Width + Screen.Height * Screen.Height) / Screen.Dpi > 6;

    /// <summary>Returns the memory class, by which the platform settings are chosen.</summary>
    public static string GetPlatformName() =>
        MobileUtilities.GetEngineTotalDeviceMemory() switch
        {
            < 1024 => "ANDROID_LOW",
            < 2048 => "ANDROID_1Gb",
            < 3072 => "ANDROID_2Gb",
            < 4096 => "ANDROID_3Gb",
            _ => "ANDROID_4Gb",
        };

    /// <summary>True if the class name contains one of the names, or if there are no names.</summary>
    public static bool PlatformCanBeUsed(IReadOnlyCollection<string>? names, string className) =>
        names is null or { Count: 0 }
        || names.Any(name => !string.IsNullOrEmpty(name) && className.Contains(name, StringComparison.Ordinal));

    public static bool IsLowMemoryDevice() => ProductConfig.GetPlatformSettings()?.IsLowMemory ?? true;

    public static bool IsLowPerformanceDevice() => ProductConfig.GetPlatformSettings()?.IsLowPerformance ?? true;

    public static bool IsRealTimeShadowEnabled() => ProductConfig.GetPlatformSettings()?.IsRealTimeShadow ?? true;

    public static bool GetMMODefaultState() => ProductConfig.GetPlatformSettings()?.MMODefaultState ?? true;

    public static bool IsLowEndGPUDevice() =>
        ProductConfig.GetPlatformSettings()?.LowEndGPU?.Contains(Device.Facts.Graphics) ?? true;

    public static int GetDeviceAvatarLimit()
    {
        if (ForcedAvatarLimit >= 0)
            return ForcedAvatarLimit;
        var limits = ProductConfig.GetPlatformSettings()?.MaxMMOData;
        return limits == null ? 5 : limits.FindScene(ResourceManager.pCurrentLevel)?.MaxMMO ?? limits.DefaultMaxMMO;
    }

    public static int GetDeviceMaxFullMMO()
    {
        if (MaxFullMMO > 0)
            return MaxFullMMO;
        var limits = ProductConfig.GetPlatformSettings()?.MaxMMOData;
        return limits == null
            ? 0
            : limits.FindScene(ResourceManager.pCurrentLevel)?.MaxFullMMO ?? limits.DefaultMaxFullMMO;
    }
}
