namespace DEZidaz;

/// <summary>Group of categories that the wardrobe shows together.</summary>
[SceneRecord]
public class PartSuperCategory
{
    public string _Name;
    public PartCategory[] _Categories;
}
