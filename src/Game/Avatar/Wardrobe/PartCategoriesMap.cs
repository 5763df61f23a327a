namespace DEZidaz.Avatar;

/// <summary>Maps a tapped part of the figure to the category to select and the panels to show.</summary>
[SceneRecord]
public class PartCategoriesMap
{
    /// <summary>Changes of a panel or widget.</summary>
    public enum Actions
    {
        NONE,
        ENABLE,
        DISABLE,
        VISIBLE,
        INVISIBLE,
    }

    /// <summary>Name of the part, or "FullView".</summary>
    public string _Part;

    /// <summary>Category to select if the part isn't one itself.</summary>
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
