namespace DEZidaz;

/// <summary>Which scene plays a game of the curriculum; one for each grade, as "MiniGamesConfig_" and the grade.</summary>
public class MiniGamesConfig : SettingsAsset
{
    private static MiniGamesConfig? mInstance;
    private static Grade mGrade;

    public List<GameInfo> _MiniGamesInfo;

    private readonly Dictionary<string, GameData> mGames = [];

    static MiniGamesConfig() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static MiniGamesConfig? pInstance
    {
        get
        {
            if (mInstance != null && mGrade == ProductSettingsZVQ.pGrade)
                return mInstance;
            mGrade = ProductSettingsZVQ.pGrade;
            mInstance = ResourceManager.LoadAssetFromResources<MiniGamesConfig>("MiniGamesConfig_" + mGrade);
            if (mInstance != null && mInstance.mGames.Count == 0)
                foreach (var game in mInstance._MiniGamesInfo)
                    if (game._Name.Length > 0)
                        mInstance.mGames[game._Name] = game._GameData;
            return mInstance;
        }
    }

    /// <summary>Null, with a log line, for a game that isn't listed.</summary>
    public static GameData? GetGameData(string? gameName)
    {
        if (gameName == null)
            return null;
        var config = pInstance;
        if (config == null || config.mGames.Count == 0)
            ZVDebug.LogError("MiniGamesConfig: No keys defined. Please populate the necessary data.");
        else if (config.mGames.TryGetValue(gameName, out var data))
            return data;
        else
            ZVDebug.LogError("MiniGameConfig: Could not find key " + gameName);
        return null;
    }

    /// <summary>The game that a scene plays.</summary>
    public static string? FindName(string scene) =>
        pInstance?._MiniGamesInfo.Find(game => game._GameData._Scene == scene)?._Name;

    public static int GetAchievementID(string? gameName) => GetGameData(gameName)?._AchievementID ?? 0;

    [SceneRecord]
    public class GameInfo
    {
        /// <summary>As the curriculum names the game.</summary>
        public string _Name = "";
        public GameData _GameData = new();
    }

    [SceneRecord]
    public class GameData
    {
        public string _Scene = "";
        public string _Icon = "";

        /// <summary>A place in the lessons whose questions it gets when it is opened without the map.</summary>
        public string _GameID = "";
        public int _AchievementID;
    }
}
