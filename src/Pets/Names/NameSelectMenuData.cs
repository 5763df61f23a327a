namespace DEZidaz.NameSelection;

/// <summary>One list of the name screen, and which word of the name is chosen there.</summary>
[SceneRecord]
public class NameSelectMenuData
{
    public UINameMenuBase _UINameMenu;

    /// <summary>The name may do without this word.</summary>
    public bool _CanBeNone;
    public int _Ordinal = 1;
}
