namespace DEZidaz;

[SceneRecord]
public class LoadScreenGameCategoryMap
{
    public string _Category = "";
    public Sprite? _Background;
}
