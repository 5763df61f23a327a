namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;
using DEZidaz.Tween;

/// <summary>The painter's hut: a page on the easel, tools at the left, paint at the right.</summary>
public partial class UIMain : UI, IArtStudio
{
    private const string Custom = "Custom";
    private const float ToolSize = 96;

    /// <summary>Pixels from side to side.</summary>
    private const int SmallPage = 512;

    /// <summary>The page: paint, printed lines and stickers, from below.</summary>
    public UIWidget _CanvasItem;
    public UIWidget _TemplateLayerItem;
    public UIWidget _DecalLayerItem;

    /// <summary>The hut around it.</summary>
    public UIWidget _BackgroundWidget;
    public UIWidget _NextButton;
    public UIWidget _EraserButton;
    public UIWidget _DrawingCanvasResetButton;
    public UIWidget _GalleryButton;
    public UIWidget _SaveButton;

    /// <summary>Lies behind what was chosen last.</summary>
    public SceneObject _Highlight;
    public ColorToolData[] _Tools;
    public int _DefaultColorIndex = 4;
    public ToggleMenuData[] _ToggleMenuList;
    public ColorPickerUI _ColorPicker;
    public ColorMenu m_ColorMenu;
    public PopupMenus m_PopupMenus;
    public ArtStudioGallery _GalleryUI;
    public LocaleString _StartOverCofirmationText = new("Do you want a clean page?");
    public SoundClip? _StartOverVO;

    private UIToggleButton? mSelectedMenu;

    public event Action<Color>? OnColorPicked;

    /// <summary>The child says that its picture is ready.</summary>
    public event Action? OnNextClick;

    public PaintTool pTool { get; set; }

    /// <summary>What the tool leaves. None while a pattern that wasn't used yet, or a sticker, is chosen.</summary>
    public Bitmap? pStamp { get; set; }

    /// <summary>The pattern or the sticker.</summary>
    public Texture? pStampTexture { get; set; }

    /// <summary>Points of a stroke that are left out after each one that is painted.</summary>
    [NotInScene]
    public int _SkipDraws { get; set; }

    /// <summary>How often the child has changed the page.</summary>
    public int pChanges { get; private set; }
    public bool pIsFinished { get; private set; }
    public PaintPage? pPage { get; private set; }

    /// <summary>Nothing else happens while a finger paints or carries a sticker.</summary>
    public bool pIsBusy => pPage == null || pIsFinished || mIsDrawing || mHolder >= 0;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        UICursorManager.pVisibility = true;
        _GalleryUI.OnGalleryClosed = OnGalleryClosed;
        _GalleryUI.OnPictureTaken = slot => StartRoutine(TakeFromWall(slot));
        _ColorPicker.OnColorSelected += color => OnColorPicked?.Invoke(color);
        m_PopupMenus.OnClose += OnPopupMenuClose;
        // A lesson asks for its own page.
        _SaveButton.pVisible = _GalleryButton.pVisible = !Map.pIsLesson;
        ListenToFingers();
        InitPictures();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        UICursorManager.pIsForceCursorVisibility = false;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        StopListeningToFingers();
        // A sticker in the hand goes back to its place, and a stroke is kept as far as it has come.
        if (mHeld != null)
            pPage!.Undo();
        if (mIsDrawing)
            KeepLater(pPage!, 0);
        Leave();
    }

    /// <summary>White paper with the lines of a page, whose name is its address.</summary>
    public void SetUpContent(Texture page) => Show(MakePage(page));

    public void SelectDefaultColor() => _ColorPicker.Select(_DefaultColorIndex);

    public void SelectDefaultTool() => m_ColorMenu.SelectTool(m_ColorMenu.pChildWidgets[0]);

    /// <summary>The picture under the pointer, held at a point of it.</summary>
    public static void SetCursor(string name, Vector2 pivot)
    {
        UICursorManager.SetCursor(name, false);
        if (name != Custom || UICursorManager.GetCursorItem() is not { } cursor)
            return;
        Tween.Stop(cursor.Owner);
        cursor.pLocalScale = Vector3.One;
        cursor.pRectTransform!.Pivot = pivot;
    }

    /// <summary>The tool under the pointer, with its tip there.</summary>
    public void ShowTool(ColorToolData tool)
    {
        SetCursor(Custom, tool._CursorPivot);
        var cursor = UICursorManager.GetCursorItem();
        tool.SetCursor(cursor);
        if (cursor != null)
        {
            cursor.pSize = new Vector2(ToolSize);
            cursor.pAlpha = 1;
        }
        ShowCursor();
    }

    /// <summary>Something of the shelf is in the hand now.</summary>
    public void Take(PaintTool tool, Bitmap? stamp, Texture? stampTexture, UIWidget place)
    {
        PutBack();
        pTool = tool;
        pStamp = stamp;
        pStampTexture = stampTexture;
        _Highlight.Active = true;
        _Highlight.Transform.Position = place.pPosition;
    }

    /// <summary>From the menu that is open; its button shows it from now on.</summary>
    public void TakeChoice(PaintTool tool, Sprite choice)
    {
        if (mSelectedMenu == null)
            return;
        mSelectedMenu.pSprite = choice;
        Take(tool, null, choice.Texture, mSelectedMenu);
    }

    /// <summary>An empty hand.</summary>
    public void ResetTool()
    {
        PutBack();
        pTool = PaintTool.DECALPICKER;
        pStamp = null;
        pStampTexture = null;
        _Highlight.Active = false;
        SetCursor(UICursorManager.DefaultCursor, default);
    }

    public void DeselectPopupMenu()
    {
        if (mSelectedMenu != null)
            mSelectedMenu.pChecked = false;
    }

    /// <summary>What could be touched now: the page, and when there is some paint on it, the way on.</summary>
    public SceneObject? FindNext(int enough)
    {
        if (_GalleryUI.Owner.Active)
            return _GalleryUI.FindWayOut();
        if (pPage == null || pIsFinished || pState != WidgetState.INTERACTIVE)
            return null;
        if (m_PopupMenus.pCurrentMenu.OrNull() is { } menu)
            return menu.pChildWidgets.FirstOrDefault()?.Owner;
        return pChanges < enough ? _CanvasItem.Owner : _NextButton.Owner;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (pIsBusy || widget == _CanvasItem || widget == _BackgroundWidget)
            return;
        // A sticker that was only tapped lies again where it was, which is all that undoing means then.
        if (PutBack() && widget == _EraserButton)
            return;
        if (widget == _EraserButton)
            Undo();
        else if (widget == _DrawingCanvasResetButton)
            ConfirmCanvasReset();
        else if (widget == _GalleryButton)
            EnableGallery();
        else if (widget == _NextButton)
            OnNextClick?.Invoke();
        else if (widget == _SaveButton)
        {
            EnableGallery();
            _GalleryUI.GetSavingSlot(OnSaveSlotSelected);
        }
    }

    protected override void OnCheckedChanged(UIToggleButton toggleButton, bool isChecked)
    {
        base.OnCheckedChanged(toggleButton, isChecked);
        if (!isChecked)
            return;
        if (pIsBusy)
        {
            toggleButton.pChecked = false;
            return;
        }
        ResetTool();
        mSelectedMenu = toggleButton;
        if (Array.Find(_ToggleMenuList, one => one._ToggleButton == toggleButton) is { } entry)
            m_PopupMenus.ShowMenu(entry._Menu);
    }

    /// <summary>If the child chose nothing, it has the last tool again.</summary>
    private void OnPopupMenuClose()
    {
        if (pTool == PaintTool.DECALPICKER)
            m_ColorMenu.SelectPreviousTool();
    }

    public void ConfirmCanvasReset() =>
        GameUtilities.Ask(this, _StartOverCofirmationText.GetLocalizedString(), ResetCanvas, voice: _StartOverVO);

    public void ResetCanvas()
    {
        // Nobody has painted on it: it needn't be kept, and no empty sheet hangs on the wall.
        if (pPage!.pIsClean)
            return;
        if (mIsHung)
        {
            LeaveOnWall();
            return;
        }
        pPage.Clear();
        Note();
    }

    public void EnableGallery()
    {
        KeepAll();
        ResetTool();
        pState = WidgetState.NOT_INTERACTIVE;
        _GalleryUI.Open(pPage!.pSlot);
    }

    private void OnGalleryClosed()
    {
        pState = WidgetState.INTERACTIVE;
        m_ColorMenu.SelectPreviousTool();
    }

    private PaintPage MakePage(Texture page)
    {
        var apt = FitToDevice(page);
        return new PaintPage(apt, _UndoBufferCount, apt.Width / (float)page.Width);
    }

    /// <summary>A weak graphics chip gets a smaller page.</summary>
    private static Texture FitToDevice(Texture page) =>
        Platform.IsLowEndGPUDevice() && page.Width > SmallPage ? Utilities.ScaleTextureByWidth(page, SmallPage) : page;

    private void Show(PaintPage page)
    {
        PutOnEasel(page);
        SelectDefaultColor();
        SelectDefaultTool();
    }

    private void PutOnEasel(PaintPage page)
    {
        pPage = page;
        mIsHung = page.pSlot >= 0;
        _CanvasItem.pTexture = page.mMainDrawingBitmap.GetTexture();
        _TemplateLayerItem.pTexture = page.mTemplateLayer;
        ShowSteps();
        pChanges = 0;
        pIsFinished = false;
        // What was begun before may be ready.
        _NextButton.pState = _SaveButton.pState = page.pSlot < 0 ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
    }

    /// <summary>A button, and the menu that it opens.</summary>
    [SceneRecord]
    public class ToggleMenuData
    {
        public UIToggleButton _ToggleButton;
        public MenuBase _Menu;
    }
}
