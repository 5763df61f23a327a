namespace DEZidaz;

/// <summary>Colors of one screen, which is identified by the name of its object.</summary>
[SceneRecord]
public class ParentUI
{
    public string _Name = "";
    public WidgetColorData[] _WidgetColorData = [];
    public ImageColorData[] _ImageColorData = [];
}
