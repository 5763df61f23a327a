namespace DEZidaz;

/// <summary>Drawer of the furniture tray: a category of inventory items that suit a room.</summary>
[SceneRecord]
public class RoomBuilderCategory
{
    public int _Id;

    /// <summary>Second category to which the items must belong, or 0 for no filter.</summary>
    public int _SubFilterId;
    public LocaleString _NameText = new();
    public Sprite? _sprite;
}
