namespace DEZidaz;

/// <summary>The background for those who came through a partner.</summary>
[SceneRecord]
public class PartnerLoadingSprite
{
    public string _Partner = "";
    public Sprite? _Sprite;
}
