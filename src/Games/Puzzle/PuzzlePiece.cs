namespace ZVQMiniGames.Puzzle;

using DEZidaz.Tween;

/// <summary>
/// Puzzle piece that waits in a tray, scaled to fit, and belongs to one place on the board. It has its full size while it is dragged.
/// </summary>
public class PuzzlePiece : UIWidget
{
    /// <summary>Smallest width and height of the touch area in pixels, as a thumb needs it.</summary>
    private const float Thumb = 84;

    private const float FlyTime = .35f;
    private const float SlipTime = .12f;

    /// <summary>The visible part. The widget around it is the touch area.</summary>
    public RectTransform _Face;

    private UIBase? mTray;
    private Vector3 mHome;
    private float mHomeScale = 1;
    private PuzzlePiece? mShadow;
    private PuzzlePiece? mHole;

    /// <summary>Place on the board where the piece belongs.</summary>
    public SceneObject? pPlace { get; set; }

    public PuzzleItemUserData pItem => (PuzzleItemUserData)pData!;
    public bool pIsPlaced => pItem.pTargetContainerAttachedItem != null;

    /// <param name="scale">Relative to the size on the board.</param>
    public void Wait(UIBase tray, Vector2 home, float scale)
    {
        mTray = tray;
        mHome = new Vector3(home, 0);
        mHomeScale = scale;
        Enter(tray);
        _Face.SizeDelta = pItem._DraggableItemScale;
        pSize = Vector2.Max(_Face.SizeDelta, new Vector2(Thumb / scale));
        pLocalPosition = mHome;
        Owner.PopIn(0, scale);
    }

    /// <summary>Returns true if the piece would snap into a place when dropped at a point.</summary>
    public bool Fits(SceneObject place, Vector3 at)
    {
        var way = at - place.Transform.Position;
        return pItem.Fits(new Vector2(way.X, way.Y));
    }

    /// <summary>Takes the piece out of the tray, in front of all others and at full size.</summary>
    public void Lift(UI board)
    {
        Tween.Stop(Owner);
        Enter(board);
        Owner.MoveToFront();
        Tween.ScaleTo(Owner, pLocalScale, Vector3.One, new TweenParam(SlipTime, EaseType.EaseOutQuad));
        if (pItem._ScaleOnSelection)
            _Face.SizeDelta = pItem._DraggableItemScaleOnSelection;
    }

    public void GoHome()
    {
        Tween.Stop(Owner);
        Enter(mTray!);
        _Face.SizeDelta = pItem._DraggableItemScale;
        Tween.MoveLocalTo(Owner, pLocalPosition, mHome, new TweenParam(FlyTime, EaseType.EaseOutBack));
        Tween.ScaleTo(Owner, pLocalScale, new Vector3(mHomeScale), new TweenParam(FlyTime, EaseType.EaseOutQuad));
    }

    /// <summary>Swaps places with a piece that looks the same. The copies that lie there go with them.</summary>
    public void SwapPlaces(PuzzlePiece twin)
    {
        (pPlace, twin.pPlace) = (twin.pPlace, pPlace);
        (mShadow, twin.mShadow) = (twin.mShadow, mShadow);
        (mHole, twin.mHole) = (twin.mHole, mHole);
    }

    /// <summary>Snaps the piece into its place.</summary>
    public void ClickIn(UIWidget page)
    {
        pItem.pTargetContainerAttachedItem = this;
        _Face.SizeDelta = pItem._DraggableItemScale;
        HideCopies();
        var from = Transform.Position;
        Lay(this, page);
        Owner.GlideFrom(from, SlipTime);
        Tween.ScaleTo(Owner, new Vector3(1.08f), Vector3.One, new TweenParam(.25f, EaseType.EaseOutBounce));
    }

    /// <summary>Shows a faint copy of the piece in its place.</summary>
    public void ShowShadow(UIWidget page)
    {
        if (mShadow != null || pIsPlaced)
            return;
        mShadow = LayCopy(page);
        mShadow.pAlpha = .4f;
    }

    /// <summary>Returns true if this piece covers the place of another one, as a wall does that of a door.</summary>
    public bool Hides(PuzzlePiece other)
    {
        var way = Vector3.Abs(other.pPlace!.Transform.Position - pPlace!.Transform.Position);
        var half = pItem._DraggableItemScale / 2;
        return way.X < half.X && way.Y < half.Y;
    }

    /// <summary>Shows the silhouette of the missing piece in its place, on top of the piece that covers it.</summary>
    public void ShowHole(UIWidget page, Color32 color)
    {
        if (mHole != null || pIsPlaced)
            return;
        var shape = pSprite!.Texture!;
        var hole = new Texture(shape.Width, shape.Height);
        for (var i = 0; i < hole.Pixels.Length; i++)
            hole.Pixels[i] = color with { A = shape.Pixels[i].A };
        hole.Apply();
        mHole = LayCopy(page);
        mHole.pSprite = hole.ToSprite(new Vector2(.5f));
    }

    public void Remove()
    {
        pItem.pTargetContainerAttachedItem = null;
        HideCopies();
        if (pPlace != null)
            Destroy(pPlace);
        if (pParentWidget != null)
            pParentWidget.RemoveWidget(this, true);
        else
            pParentUI!.RemoveWidget(this, true);
    }

    /// <summary>Attaches a piece to its place. The order of the places keeps a door in front of its wall.</summary>
    private static void Lay(PuzzlePiece piece, UIWidget page)
    {
        Tween.Stop(piece.Owner);
        page.AddWidget(piece);
        piece.Owner.SetParent(piece.pPlace, keepWorld: false);
        piece.pLocalPosition = Vector3.Zero;
        piece.pLocalScale = Vector3.One;
        piece.Owner.Tag = "";
        piece.pCanReceiveInput = false;
        piece.pState = WidgetState.NOT_INTERACTIVE;
    }

    private PuzzlePiece LayCopy(UIWidget page)
    {
        var copy = (PuzzlePiece)Duplicate();
        copy.pPlace = pPlace;
        Lay(copy, page);
        return copy;
    }

    private void HideCopies()
    {
        if (mShadow != null)
            Destroy(mShadow.Owner);
        if (mHole != null)
            Destroy(mHole.Owner);
        mShadow = null;
        mHole = null;
    }

    private void Enter(UIBase parent)
    {
        var place = Transform.Position;
        var scale = Transform.LocalScale;
        if (parent is UI screen)
            screen.AddWidget(this);
        else
            ((UIWidget)parent).AddWidget(this);
        Transform.Position = place;
        Transform.LocalScale = scale;
    }
}
