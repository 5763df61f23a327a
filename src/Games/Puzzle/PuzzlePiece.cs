namespace ZVQMiniGames.Puzzle;

using DEZidaz.Tween;

/// <summary>A piece that waits in a tray, small enough to fit, and belongs to one place on the board. The finger takes it at its full size.</summary>
public class PuzzlePiece : UIWidget
{
    /// <summary>As wide as a thumb, also where the piece itself is narrow.</summary>
    private const float Thumb = 84;

    private const float FlyTime = .35f;
    private const float SlipTime = .12f;

    /// <summary>What is seen; the widget around it is what fingers hit.</summary>
    public RectTransform _Face;

    private UIBase? mTray;
    private Vector3 mHome;
    private float mHomeScale = 1;
    private PuzzlePiece? mShadow;
    private PuzzlePiece? mHole;

    /// <summary>Where it belongs.</summary>
    public SceneObject? pPlace { get; set; }

    public PuzzleItemUserData pItem => (PuzzleItemUserData)pData!;
    public bool pIsPlaced => pItem.pTargetContainerAttachedItem != null;

    /// <param name="scale">Of what it measures on the board.</param>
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

    /// <summary>Whether it would lie in a place if it were let go at a point.</summary>
    public bool Fits(SceneObject place, Vector3 at)
    {
        var way = at - place.Transform.Position;
        return pItem.Fits(new Vector2(way.X, way.Y));
    }

    /// <summary>Out of the tray, above all others, and as large as it really is.</summary>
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

    /// <summary>It slips into its place, which gives way a little.</summary>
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

    /// <summary>A faint copy lies where it belongs.</summary>
    public void ShowShadow(UIWidget page)
    {
        if (mShadow != null || pIsPlaced)
            return;
        mShadow = LayCopy(page);
        mShadow.pAlpha = .4f;
    }

    /// <summary>Whether it hides the hole of another piece, such as the wall that of a door.</summary>
    public bool Hides(PuzzlePiece other)
    {
        var way = Vector3.Abs(other.pPlace!.Transform.Position - pPlace!.Transform.Position);
        var half = pItem._DraggableItemScale / 2;
        return way.X < half.X && way.Y < half.Y;
    }

    /// <summary>Its hole is to be seen again, on top of the piece that lies over it.</summary>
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

    /// <summary>Places keep their order, so a door stays in front of its wall.</summary>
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
