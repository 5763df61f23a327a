namespace ZVQMiniGames.SearchMode;

using System.Xml.Serialization;

/// <summary>Pictures of an archive that can hide as stickers.</summary>
public class SDStickerNames
{
    [XmlElement("TextureName")]
    public List<string> mTextureNames = [];
}
