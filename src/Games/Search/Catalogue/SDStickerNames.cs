namespace ZVQMiniGames.SearchMode;

using System.Xml.Serialization;

/// <summary>Names of the textures in an archive that can be used as stickers.</summary>
public class SDStickerNames
{
    [XmlElement("TextureName")]
    public List<string> mTextureNames = [];
}
