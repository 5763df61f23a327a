/*
 * Holds the texture names of an item and returns the one for a requested kind. The kinds are
 * compared with names from the settings, except for the literal "Decal"; both style kinds share
 * the main texture, and an unknown kind gives an empty name.
 */
namespace DEZidaz;

/// <summary>Textures of an item for one part.</summary>
public class CustomizationItemData
{
    public string _PartName = "";
    public string _MainTexture = "";
    public string _HighlightTexture = "";
    public string _MaskTexture = "";
    public string _EyeTexture = "";
    public string _DecalTexture = "";

    public string GetTextureName(string typeName)
    {
        var kind = AvatarData.pTextureSettings;
        if (typeName == kind.TEXTURE_TYPE_STYLE || typeName == kind.TEXTURE_TYPE_STYLER)
            return _MainTexture;
        if (typeName == kind.TEXTURE_TYPE_EYES_OPEN)
            return _EyeTexture;
        if (typeName == kind.TEXTURE_TYPE_HIGHLIGHT)
            return _HighlightTexture;
        if (typeName == kind.TEXTURE_TYPE_MASK)
            return _MaskTexture;
        return typeName == "Decal" ? _DecalTexture : "";
    }
}
