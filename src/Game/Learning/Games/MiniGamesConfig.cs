namespace DEZidaz;

/// <summary>
/// Configuration of the mini-games: which scene plays which game of the curriculum. Each grade has an asset of its own, "MiniGamesConfig_"
/// + grade.
/// </summary>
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

    /// <summary>Returns the data of a game; logs an error and returns null if it isn't listed.</summary>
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

    /// <summary>Returns the name of the game that is played in a scene, or null.</summary>
    public static string? FindName(string scene) =>
        pInstance?._MiniGamesInfo.Find(game => game._GameData._Scene == scene)?._Name;

    public static int GetAchievementID(string? gameName) => GetGameData(gameName)?._AchievementID ?? 0;

    /// <summary>Entry for one game.</summary>
    [SceneRecord]
    public class GameInfo
    {
        /// <summary>Name of the game in the curriculum.</summary>
        public string _Name = "";
        public GameData _GameData = new();
    }

    /// <summary>Scene, icon and achievement of a game.</summary>
    [SceneRecord]
    public class GameData
    {
        public string _Scene = "";
        public string _Icon = "";

        /// <summary>Id of the game in the curriculum whose questions are used if the scene is opened without the map.</summary>
        public string _GameID = "";
        public int _AchievementID;
    }
}
