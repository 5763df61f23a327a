namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Gallery page with pictures that are dragged to the letters with which they begin.</summary>
public class UIGalleryTiles : UI
{
    public TileBoard _Board;
    public string[] _Words;

    protected override void Start()
    {
        base.Start();
        _Board.Fits = (tile, target) => target.Name == $"{LetterOf(tile)}";
        _Board.Placed += Rest;
        _Board.Deal([.. PictureWord.All.Where(word => _Words.Contains(word.Name))], word => word.Picture);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _Board.Placed -= Rest;
    }

    private static char LetterOf(UIWidget tile) => ((PictureWord)tile.pData!).Letter;

    private void Rest(UIWidget tile, UIWidget letter) =>
        Tween.Tween.MoveLocalTo(
            tile.Owner,
            tile.pLocalPosition,
            new Vector3(0, 36, 0),
            new TweenParam(.35f, EaseType.EaseOutBack)
        );
}
