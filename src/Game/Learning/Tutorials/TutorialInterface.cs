namespace DEZidaz;

/// <summary>Actions of a tutorial step on a screen and its widgets.</summary>
[SceneRecord]
public class TutorialInterface
{
    /// <summary>Name of the screen's object, or "object/class" if that has several screens.</summary>
    public string _Interface = "";

    /// <summary>True if the items are identified by their index in a menu.</summary>
    public bool _MenuInterface;
    public TutorialItem[] _Items = [];
    public TutorialActions _Action;
}
