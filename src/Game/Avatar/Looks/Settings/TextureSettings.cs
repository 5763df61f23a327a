/*
 * Gives the keys that tell an item's textures apart, such as open and closed eyes, so a value has
 * to equal the type stored with the item.
 */
namespace DEZidaz;

/// <summary>Types under which items list their textures.</summary>
[SceneRecord]
public class TextureSettings
{
    public string TEXTURE_TYPE_EYES_OPEN = "EyesOpen";
    public string TEXTURE_TYPE_EYES_CLOSED = "EyesClosed";
    public string TEXTURE_TYPE_MOUTH_OPEN = "MouthOpen";
    public string TEXTURE_TYPE_MOUTH_CLOSED = "MouthClosed";
    /// <summary>
    /// Has the same text as AVATAR_PART_SKIN, but names a texture's type and not a part's.
    /// </summary>
    public string TEXTURE_TYPE_SKIN = "Skin";
    public string TEXTURE_TYPE_STYLE = "Style";
    public string TEXTURE_TYPE_STYLE_M = "StyleM";
    public string TEXTURE_TYPE_STYLE_F = "StyleF";
    public string TEXTURE_TYPE_STYLER = "StyleR";
    public string TEXTURE_TYPE_MASK = "Mask";
    public string TEXTURE_TYPE_HIGHLIGHT = "Highlight";
    public string TEXTURE_TYPE_NUMBER = "Numbers";
}
