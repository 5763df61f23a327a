namespace DEZidaz.Room;

/// <summary>Something that a child has put into its house: a room, a piece of furniture, a wallpaper.</summary>
public class RoomObject : ZVBehaviour
{
    /// <summary>The row of what was never in a bag, since it came with its room.</summary>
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

    /// <summary>A surface that takes papers or floors.</summary>
    [SceneRecord]
    public class CustomizableTextureObject
    {
        /// <summary>The category of papers that fit this surface.</summary>
        public int _Category;
        public List<Renderer> _Renderers = [];

        /// <summary>A part of the names of the materials that change.</summary>
        public string _MaterialName = "";

        /// <summary>Shows where to tap; a wall that only shines says too little.</summary>
        public ObjectClickable? _Spot;

        public List<ObjectClickable> pObjectClickables { get; } = [];

        /// <summary>The wallpaper or floor that covers it now.</summary>
        public RoomObject? pTextureRoomObject { get; set; }
    }
}
