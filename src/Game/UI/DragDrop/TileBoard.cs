namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Board of tiles that the child drags to their targets. The game decides which ones fit; all others return to the tray.</summary>
[Needs(typeof(UIWidgetDragDropController))]
public class TileBoard : Component
{
    private const string Tag = "Tile";

    /// <summary>Tray of waiting tiles, which are arranged in rows around its center. Tiles that leave it leave a gap behind.</summary>
    public UIWidget _Tray;
    public Template _Tile;
    public int _Columns = 2;

    /// <summary>Distance between the centers of neighboring tiles.</summary>
    public float _Step = 170;

    private readonly Dictionary<UIWidget, Vector3> mHomes = [];
    private UIWidgetDragDropController mFingers = null!;

    /// <summary>Callback that returns true if a tile may stay on the target below it.</summary>
    public Func<UIWidget, UIWidget, bool> Fits { get; set; } = (_, _) => false;

    public event Action<UIWidget>? Picked;
    public event Action<UIWidget, UIWidget>? Placed;
    public event Action<UIWidget, UIWidget>? Refused;

    /// <summary>Replaces all tiles with new ones, one for each item, which becomes the tile's data.</summary>
    public void Deal<T>(IReadOnlyList<T> items, Func<T, Sprite?> picture)
    {
        _Tray.ClearChildren();
        mHomes.Clear();
        var rows = (items.Count + _Columns - 1) / _Columns;
        for (var i = 0; i < items.Count; i++)
        {
            var tile = _Tile.Copy().Get<UIButton>()!;
            tile.pData = items[i];
            tile.Owner.Tag = Tag;
            _Tray.AddWidget(tile);
            tile.pLocalPosition = mHomes[tile] =
                new Vector3(i % _Columns - (_Columns - 1) / 2f, (rows - 1) / 2f - i / _Columns, 0) * _Step;
            tile.pIconSprite = picture(items[i]);
        }
    }

    protected override void OnCreate()
    {
        mFingers = Get<UIWidgetDragDropController>()!;
        mFingers._DragableObjectTag = Tag;
        mFingers._UpdateSiblingIndex = true;
    }

    protected override void OnEnable()
    {
        mFingers.OnWidgetSelected += OnPicked;
        mFingers.OnWidgetDropped += OnDropped;
    }

    protected override void OnDisable()
    {
        mFingers.OnWidgetSelected -= OnPicked;
        mFingers.OnWidgetDropped -= OnDropped;
    }

    private void OnPicked(UIWidget tile)
    {
        // The tile may still be returning to the tray.
        Tween.Tween.Stop(tile.Owner);
        Picked?.Invoke(tile);
    }

    private void OnDropped(UIWidget? tile, UIWidget? target, Vector3 from)
    {
        if (tile == null)
            return;
        if (target != null && Fits(tile, target))
        {
            var place = tile.pPosition;
            target.AddWidget(tile);
            tile.pPosition = place;
            tile.pState = WidgetState.NOT_INTERACTIVE;
            tile.pCanReceiveInput = false;
            Placed?.Invoke(tile, target);
            return;
        }
        Tween.Tween.MoveLocalTo(
            tile.Owner,
            tile.pLocalPosition,
            mHomes.GetValueOrDefault(tile, from),
            new TweenParam(.35f, EaseType.EaseOutBack)
        );
        if (target != null)
            Refused?.Invoke(tile, target);
    }
}
