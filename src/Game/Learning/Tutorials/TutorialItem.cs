namespace DEZidaz;

[SceneRecord]
public class TutorialItem
{
    /// <summary>A widget's name, "parent/child", or its number in a menu.</summary>
    public string _Button = "";
    public TutorialActions _Action;
}
