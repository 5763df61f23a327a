namespace ZVQMiniGames.SearchMode;

using System.Xml.Serialization;

/// <summary>How much hides in a picture.</summary>
public class BackgroundData
{
    [XmlElement("StickersToFind")]
    public int mNumStickersToFind = 5;

    [XmlElement("TotalStickers")]
    public int mTotalStickers = 10;

    [XmlElement("AssetBundleName")]
    public string mAssetBundleName = SearchModeData.Archive;
}
