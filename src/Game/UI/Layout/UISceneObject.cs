namespace DEZidaz;

/// <summary>Saved component values of an object in a UI layout.</summary>
public class UISceneObject
{
    public string Name = "";

    /// <summary>Path of the object below the root of the layout; empty for the root itself.</summary>
    public string Hierarchy = "";

    /// <summary>Saved values in JSON, one <see cref="UIComponent"/> each.</summary>
    public List<string> ComponentsJson = [];
}
