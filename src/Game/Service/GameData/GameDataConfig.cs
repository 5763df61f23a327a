namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Remote configuration, independent of the program's version: quality limits, memory needs, server errors.</summary>
public class GameDataConfig
{
    private const int UnknownScreen = 9999;

    public MMOLevelData? MMOLevelData;
    public OptimizationData? OptimizationData;

    [XmlElement("DeviceQualityLimit")]
    public List<DeviceQualityLimit>? DeviceQualityLimit;

    [XmlElement("TerrainSettings")]
    public List<TerrainSettings>? TerrainSettings;
    public bool GuestEnabled;

    [XmlElement("UiMemoryData")]
    public List<UiMemoryData>? UiMemoryData;
    public bool ShowLowMemoryWarning;
    public ServerErrorMessages? ServerErrorMessages;
    public ReloadOnMinimizeScenes? ReloadOnMinimizeScenes = new();
    public bool SupportProceduralTextures;

    /// <summary>Number of curriculum maps that the game offers; all of them if null.</summary>
    public int? SupportedUserProductMapCount;

    /// <summary>Highest quality level for this device; -1 for no limit.</summary>
    public static int MaxQualityLevel = -1;

    static GameDataConfig() =>
        Stage.Resetting += () =>
        {
            pInstance = null;
            MaxQualityLevel = -1;
        };

    public static GameDataConfig? pInstance { get; private set; }

    /// <summary>True once loading has ended, even with a failure, so that nobody waits for a missing file.</summary>
    public static bool pIsReady => pInstance != null;

    public static void Init()
    {
        if (pInstance == null)
            ResourceManager.Load(GameConfig.GetKeyData("GameDataConfigFile"), Loaded<string>.Then(XmlLoadEventHandler));
    }

    public static void XmlLoadEventHandler(string? text)
    {
        if (text == null)
        {
            Log.Error("Failed to load file : " + GameConfig.GetKeyData("GameDataConfigFile"));
            pInstance = new GameDataConfig();
            return;
        }
        try
        {
            pInstance = (GameDataConfig)XmlRecords.Read(text, typeof(GameDataConfig))!;
            pInstance.SetQualityLevel();
        }
        catch (Exception e)
        {
            Log.Error("XML error : " + e.Message);
            pInstance = new GameDataConfig();
        }
    }

    /// <summary>Returns the free memory that a screen needs, in MB. A screen without an entry never fits.</summary>
    public static int GetMinMemory(UiType type) =>
        pInstance?.UiMemoryData?.Find(data => data.UiType == type)?.MinMemory ?? UnknownScreen;

    public static LevelData? GetLevelData(string sceneName)
    {
        var data = pInstance?.OptimizationData;
        return data?.SpecificLevelData?.Find(level =>
            string.Equals(level.SceneName, sceneName, StringComparison.OrdinalIgnoreCase)
        )
            ?? data?.GlobalLevelData;
    }

    /// <summary>True if the current scene is reloaded after a long time in the background.</summary>
    public static bool CanReloadOnMinimize() =>
        pInstance?.ReloadOnMinimizeScenes?.SceneNames?.Contains(Stage.Scene.Name) ?? false;

    public static void OptimizeTerrain(int qualityLevel)
    {
        if (qualityLevel < 0 || qualityLevel >= Quality.Names.Length)
            return;
        var device = Platform.GetPlatformName();
        var settings = pInstance?.TerrainSettings?.Find(entry =>
            entry.Name == Quality.Names[qualityLevel] && Platform.PlatformCanBeUsed(entry.Platform, device)
        );
        if (settings != null)
            foreach (var terrain in Stage.FindAll<Terrain>())
                settings.ApplyTo(terrain);
    }

    /// <summary>Applies the highest of the limits that match the device.</summary>
    public void SetQualityLevel()
    {
        var best = -1;
        foreach (var limit in DeviceQualityLimit ?? [])
            if (limit.Fits(Device.Facts))
                best = Math.Max(best, Array.IndexOf(Quality.Names, limit.MaxQualityLevel));
        if (best >= 0)
            MaxQualityLevel = Quality.Level = best;
    }
}
