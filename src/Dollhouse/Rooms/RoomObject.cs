namespace DEZidaz.Room;

/// <summary>Component of everything that a child has placed in its house: rooms, furniture and wallpapers.</summary>
public class RoomObject : ZVBehaviour
{
    /// <summary>Inventory row of default items, which have never been in the inventory.</summary>
    public const int ComesAlong = 0;

    public List<DefaultObjectData> _DefaultObjectsData;
    public List<CustomizableTextureObject> _CustomizableTextureObjects;

    public UserItemData? pUserItemData { get; set; }

    protected override void Start()
    {
        foreach (var surface in _CustomizableTextureObjects)
        foreach (var renderer in surface._Renderers)
            if (
                renderer.Owner.Get<ObjectClickable>() is { } clickable
                && !surface.pObjectClickables.Contains(clickable)
            )
                surface.pObjectClickables.Add(clickable);
    }

    /// <summary>Surface of a room that can be covered with a wallpaper or a floor.</summary>
    [SceneRecord]
    public class CustomizableTextureObject
    {
        /// <summary>Category of the wallpapers or floors that fit the surface.</summary>
        public int _Category;
        public List<Renderer> _Renderers = [];

        /// <summary>Part of the names of the materials whose texture changes.</summary>
        public string _MaterialName = "";

        /// <summary>Spot that shows where to tap, since a highlighted wall alone isn't clear enough.</summary>
        public ObjectClickable? _Spot;

        public List<ObjectClickable> pObjectClickables { get; } = [];

        /// <summary>Wallpaper or floor that covers the surface at the moment.</summary>
        public RoomObject? pTextureRoomObject { get; set; }
    }
}
