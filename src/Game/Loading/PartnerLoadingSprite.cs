namespace DEZidaz;

/// <summary>Background of the loading screen for users who came through a partner.</summary>
[SceneRecord]
public class PartnerLoadingSprite
{
    public string _Partner = "";
    public Sprite? _Sprite;
}
