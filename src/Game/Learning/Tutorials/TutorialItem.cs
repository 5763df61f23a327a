namespace DEZidaz;

/// <summary>Action of a tutorial step on a widget.</summary>
[SceneRecord]
public class TutorialItem
{
    /// <summary>Name of the widget, "parent/child", or its index in a menu.</summary>
    public string _Button = "";
    public TutorialActions _Action;
}
