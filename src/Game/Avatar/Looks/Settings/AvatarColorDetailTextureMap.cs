namespace DEZidaz;

/// <summary>Face texture that goes with a skin color.</summary>
[SceneRecord]
public class AvatarColorDetailTextureMap
{
    public Color _AvatarSkinColor;
    public string _TexturePath = "";
}
