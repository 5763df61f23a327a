namespace ZVQMiniGames.SearchMode;

using System.Xml.Serialization;

/// <summary>Catalogue entry of a picture: how many stickers hide in it, and how many of them are to be found.</summary>
public class BackgroundData
{
    [XmlElement("StickersToFind")]
    public int mNumStickersToFind = 5;

    [XmlElement("TotalStickers")]
    public int mTotalStickers = 10;

    [XmlElement("AssetBundleName")]
    public string mAssetBundleName = SearchModeData.Archive;
}
