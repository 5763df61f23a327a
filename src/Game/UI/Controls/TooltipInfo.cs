namespace DEZidaz;

[SceneRecord]
public class TooltipInfo
{
    public LocaleString _Text = new();
}
