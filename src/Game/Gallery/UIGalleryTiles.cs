namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Pictures to drag to the letters with which they begin.</summary>
public class UIGalleryTiles : UI
{
    public UIWidgetDragDropController _Controller;

    protected override void Start()
    {
        base.Start();
        _Controller.OnWidgetDropped += OnDropped;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _Controller.OnWidgetDropped -= OnDropped;
    }

    /// <summary>A tile rests on its letter; from anywhere else it glides home.</summary>
    private void OnDropped(UIWidget? tile, UIWidget? target, Vector3 home)
    {
        if (tile == null) return;
        var fits = target != null && target.Owner.Tag == _Controller._PlaceHolderTag && target.Name == tile.Name;
        if (fits) tile.pState = WidgetState.NOT_INTERACTIVE;
        var place = fits ? target!.pLocalPosition + new Vector3(0, 36, 0) : home;
        Tween.Tween.MoveLocalTo(tile.Owner, tile.pLocalPosition, place, new TweenParam(.35f, EaseType.EaseOutBack));
    }
}
