namespace ZVQMiniGames.SearchMode;

using System.Xml.Serialization;

/// <summary>The catalogue of stickers: their names, and their pictures once its archive is loaded.</summary>
[XmlRoot("SearchModeData")]
public class SearchModeData
{
    internal const string Archive = "RS_DATA/SearchModeData";

    private static string mFileName = "RS_DATA/SearchModeDataZVQ.xml";
    private static SearchModeData? mInstance;

    [XmlElement("AssetBundleName")]
    public string mAssetBundleName = Archive;

    [XmlElement("Stickers")]
    public SDStickerNames? mStickerNames;

    [XmlElement("Backgrounds")]
    public List<BackgroundData> mBackgroundsData = [];

    private Archive? mAssetBundle;

    static SearchModeData() => Stage.Resetting += () => mInstance = null;

    public static SearchModeData? pInstance => mInstance;

    public static bool pIsReady => mInstance?.mAssetBundle != null;

    public static void Init()
    {
        UnInit();
        ResourceManager.Load(mFileName, Loaded<string>.Then(OnFileLoaded));
    }

    public static void UnInit()
    {
        if (pIsReady)
            ResourceManager.Unload(mInstance!.mAssetBundleName);
        mInstance = null;
    }

    public static List<string>? GetTextureNames() => mInstance?.mStickerNames?.mTextureNames;

    public static int GetNumStickers() => GetTextureNames()?.Count ?? 0;

    public static string? GetTextureName(int index) => pIsReady ? GetTextureNames()?.ElementAtOrDefault(index) : null;

    public static Texture? GetTexture(string name) => pIsReady ? mInstance!.mAssetBundle!.Load<Texture>(name) : null;

    public static Sprite? GetSprite(string name) => pIsReady ? mInstance!.mAssetBundle!.Load<Sprite>(name) : null;

    public static void Dump()
    {
        if (mInstance == null)
            return;
        ZVDebug.Log("Sticker Asset Bundle Name : " + mInstance.mAssetBundleName);
        foreach (var name in GetTextureNames() ?? [])
            ZVDebug.Log("Sticker Name : " + name);
        foreach (var background in mInstance.mBackgroundsData)
        {
            ZVDebug.Log("Background  Asset Bundle Name : " + background.mAssetBundleName);
            ZVDebug.Log($"Num Stickers to find : {background.mNumStickersToFind}");
            ZVDebug.Log($"Total stickers : {background.mTotalStickers}");
        }
    }

    private static void OnFileLoaded(string? text)
    {
        if (Utilities.DeserializeFromXml<SearchModeData>(text) is { } catalogue)
        {
            mInstance = catalogue;
            catalogue.LoadBundle();
        }
        else
        {
            mInstance = new SearchModeData();
            ZVDebug.LogError("Sticker Data missing!!!");
        }
    }

    private void LoadBundle()
    {
        if (mAssetBundleName.Length == 0)
            ZVDebug.LogError("Bundle name not specified in the xml file.");
        else
            ResourceManager.Load(mAssetBundleName, Loaded<Archive>.Then(archive => mAssetBundle = archive));
    }
}
