namespace DEZidaz;

using System.Globalization;

/// <summary>Device information, the installation ID, and a check whether a screen fits into memory along with the scene.</summary>
public static class MobileUtilities
{
    public const double mOneGigaByte = 1073741824;
    public const double mOneMegaByte = 1048576;
    public const double mOneKiloByte = 1024;

    private const string InstallIdKey = "UNIQRE_ID";

    private static readonly List<Component> mPersistentScript = [];

    static MobileUtilities() => Stage.Resetting += mPersistentScript.Clear;

    /// <summary>Only writes a log message, since device information needs no initialization.</summary>
    public static void InitAndroid() => ZVDebug.Log("Initialized Android Utility.");

    public static long GetDeviceTotalMemory() => Device.Facts.TotalMemory;

    public static long GetAvailableExternalMemory() => Device.Facts.FreeStorage;

    public static long GetAvailableInternalMemory() => Device.Facts.FreeStorage;

    public static long GetDeviceMemoryInUse() => Device.Facts.UsedMemory;

    public static long GetDeviceFreeMemory() => Device.Facts.FreeMemory;

    public static long GetMemoryInUse() => GetDeviceMemoryInUse();

    public static long GetPhysicalMemory() => GetDeviceTotalMemory();

    public static long GetSystemMemory() => GetDeviceTotalMemory();

    public static long GetFreeMemory() => GetDeviceFreeMemory();

    public static string GetLocale() => Device.Facts.Language;

    public static string GetDeviceOSVersion() => Device.Facts.System;

    public static string GetOSVersion() => GetDeviceOSVersion();

    public static bool IsMultiTouch() => true;

    public static bool IsKeyboardVisible() => false;

    public static bool IsChartBoostSupported() => !Platform.IsEditor();

    /// <summary>Always false: no installed app opens such an address.</summary>
    public static bool IsValidCustomURL(string url) => false;

    // Not available, or not needed, on this device.
    public static float GetCPUUsage() => 0;

    public static float GetCPUTime() => 0;

    public static string getIPAddress() => "";

    public static string getMacAddress() => "";

    public static void Alert(string title, string message) { }

    public static void PauseEngineGame(bool pause) { }

    public static void PauseGame(bool pause) { }

    public static void RegisterKeyboardHandler() { }

    public static void TrackLog(string message) { }

    /// <summary>Memory of the managed heap, in bytes.</summary>
    public static long GetGCMemory() => GC.GetTotalMemory(false);

    /// <summary>System and graphics memory in MB.</summary>
    public static long GetEngineTotalDeviceMemory()
    {
        var sum = (long)Device.Facts.SystemMemoryMB + Device.Facts.GraphicsMemoryMB;
        return sum < 0 ? 3072 : sum;
    }

    /// <summary>Returns the installation ID. It is saved to disk as soon as it is created, since a guest's account depends on it.</summary>
    public static string GetUniqueID()
    {
        var id = StoredSettings.GetText(InstallIdKey);
        if (id.Length > 0)
            return id;
        id = Guid.NewGuid().ToString();
        StoredSettings.Set(InstallIdKey, id);
        StoredSettings.Save();
        return id;
    }

    public static bool CanLoadInCurrentScene(UiType type, UILoadOptions options) =>
        options switch
        {
            UILoadOptions.NEW_SCENE => false,
            UILoadOptions.CURRENT_SCENE => true,
            _ => GameDataConfig.pIsReady
                && (GetPhysicalMemory() - GetMemoryInUse()) / (long)mOneMegaByte > GameDataConfig.GetMinMemory(type),
        };

    /// <summary>Protects a component from <see cref="DisableAllScripts"/>.</summary>
    public static void AddToPersistentScriptList(Component script)
    {
        if (!mPersistentScript.Contains(script))
            mPersistentScript.Add(script);
    }

    public static void RemoveFromPersistentScriptList(Component? script)
    {
        if (script != null)
            mPersistentScript.Remove(script);
    }

    /// <summary>Disables all components except those on the list; with <paramref name="all"/>, those as well.</summary>
    public static void DisableAllScripts(bool all)
    {
        foreach (var script in Stage.FindAll<Component>(inactive: true))
        {
            if (!all && mPersistentScript.Contains(script))
                continue;
            script.Enabled = false;
            script.StopRoutines();
            ZVDebug.Log($" Disableing script : {script.Name} Type: {script.GetType().Name}");
        }
    }

    /// <summary>True if somebody with this date of birth has reached the minimum age.</summary>
    public static bool IsValidDOB(DateTime birthDate, int minimumAge) =>
        birthDate.Date.AddYears(minimumAge) <= DateTime.Today;

    /// <summary>Returns the number between capital letters: 12 for "AB12C".</summary>
    public static int ExtractNumber(string text) =>
        int.Parse(text.Trim([.. "ABCDEFGHIJKLMNOPQRSTUVWXYZ"]), CultureInfo.InvariantCulture);

    /// <summary>Formats a size with one decimal place: "1.5 KB".</summary>
    public static string FormatBytes(long bytes)
    {
        var (amount, unit) = bytes switch
        {
            >= (long)mOneGigaByte => (bytes / mOneGigaByte, "GB"),
            >= (long)mOneMegaByte => (bytes / mOneMegaByte, "MB"),
            >= (long)mOneKiloByte => (bytes / mOneKiloByte, "KB"),
            _ => (bytes, "Bytes"),
        };
        return string.Create(CultureInfo.InvariantCulture, $"{amount:F1} {unit}");
    }

    public static void SaveToFile(string filePath, Texture texture) => Files.Write(filePath, texture.EncodePng());

    /// <summary>Returns null if the file doesn't exist or isn't an image.</summary>
    public static Texture? LoadFromFile(string filePath) =>
        Files.Exists(filePath) ? Texture.Decode(filePath, Files.ReadBytes(filePath)) : null;

    /// <summary>Returns the size in bytes, or -1 without a texture.</summary>
    public static int GetTextureMemoryInt(Texture? texture) => texture == null ? -1 : (int)SizeOf(texture);

    public static string GetTextureMemory(Texture? texture) => texture == null ? "NA" : FormatBytes(SizeOf(texture));

    /// <summary>Returns the bytes per pixel of a texture format.</summary>
    public static float GetBpp(string format) =>
        format switch
        {
            "RGB24" => 3,
            "RGBA32" or "ARGB32" or "ETC_RGB4" => 4,
            "DXT1" or "PVRTC_RGB4" or "PVRTC_RGBA4" => .5f,
            "PVRTC_RGB2" or "PVRTC_RGBA2" => .25f,
            "ETC2_RGBA8" => 8,
            _ => 1,
        };

    private static long SizeOf(Texture texture) => (long)(GetBpp(texture.Format) * texture.Width * texture.Height);
}
