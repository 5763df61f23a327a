namespace DEZidaz.Avatar;

/// <summary>What a touch on a part of the figure chooses and shows.</summary>
[SceneRecord]
public class PartCategoriesMap
{
    public enum Actions
    {
        NONE,
        ENABLE,
        DISABLE,
        VISIBLE,
        INVISIBLE,
    }

    /// <summary>The part's name, or "FullView".</summary>
    public string _Part;

    /// <summary>Chosen if the part is no category itself.</summary>
    public string _DefaultCategory;
    public List<UIActionConfig> _Interface;

    internal static void Apply(Actions action, UIBase element)
    {
        if (action is Actions.ENABLE or Actions.DISABLE)
            element.Owner.Active = action == Actions.ENABLE;
        if (action is Actions.VISIBLE or Actions.INVISIBLE)
            element.pVisible = action == Actions.VISIBLE;
    }
}
