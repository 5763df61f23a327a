namespace DEZidaz;

/// <summary>Face texture that goes with a skin colour.</summary>
[SceneRecord]
public class AvatarColorDetailTextureMap
{
    public Color _AvatarSkinColor;
    public string _TexturePath = "";
}
