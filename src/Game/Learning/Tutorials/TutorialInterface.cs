namespace DEZidaz;

/// <summary>What a step does to a screen and to widgets on it.</summary>
[SceneRecord]
public class TutorialInterface
{
    /// <summary>The name of the screen's object, or "object/class" for one of several screens there.</summary>
    public string _Interface = "";

    /// <summary>The items are called by their numbers.</summary>
    public bool _MenuInterface;
    public TutorialItem[] _Items = [];
    public TutorialActions _Action;
}
