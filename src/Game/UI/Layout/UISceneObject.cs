namespace DEZidaz;

/// <summary>An object that a layout changes.</summary>
public class UISceneObject
{
    public string Name = "";

    /// <summary>The path below the laid-out object; empty for that one itself.</summary>
    public string Hierarchy = "";

    /// <summary>Each the text of a <see cref="UIComponent"/>.</summary>
    public List<string> ComponentsJson = [];
}
