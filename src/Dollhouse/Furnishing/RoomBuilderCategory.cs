namespace DEZidaz;

/// <summary>A drawer of the tray: what of the bag suits a room.</summary>
[SceneRecord]
public class RoomBuilderCategory
{
    public int _Id;

    /// <summary>Only what is of this category, too; 0 for all.</summary>
    public int _SubFilterId;
    public LocaleString _NameText = new();
    public Sprite? _sprite;
}
