namespace DEZidaz.NameSelection;

/// <summary>A word list of the name screen and the position in the name that it fills.</summary>
[SceneRecord]
public class NameSelectMenuData
{
    public UINameMenuBase _UINameMenu;

    /// <summary>True if the name can do without this word.</summary>
    public bool _CanBeNone;
    public int _Ordinal = 1;
}
