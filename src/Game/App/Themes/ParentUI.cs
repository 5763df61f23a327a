namespace DEZidaz;

/// <summary>The colours of one screen, which is found by its object's name.</summary>
[SceneRecord]
public class ParentUI
{
    public string _Name = "";
    public WidgetColorData[] _WidgetColorData = [];
    public ImageColorData[] _ImageColorData = [];
}
