namespace DEZidaz;

/// <summary>Background of the loading screen for a category of games.</summary>
[SceneRecord]
public class LoadScreenGameCategoryMap
{
    public string _Category = "";
    public Sprite? _Background;
}
