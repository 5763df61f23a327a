namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;
using DEZidaz.Tween;

/// <summary>Screen of the painting game: a painter's hut with a page on the easel, tools on the left and paint on the right.</summary>
public partial class UIMain : UI, IArtStudio
{
    private const string Custom = "Custom";
    private const float ToolSize = 96;

    /// <summary>Width of the page on weak devices, in pixels.</summary>
    private const int SmallPage = 512;

    /// <summary>Layers of the page from bottom to top: paint, printed lines, stickers.</summary>
    public UIWidget _CanvasItem;
    public UIWidget _TemplateLayerItem;
    public UIWidget _DecalLayerItem;

    /// <summary>The hut around the page.</summary>
    public UIWidget _BackgroundWidget;
    public UIWidget _NextButton;
    public UIWidget _EraserButton;
    public UIWidget _DrawingCanvasResetButton;
    public UIWidget _GalleryButton;
    public UIWidget _SaveButton;

    /// <summary>Highlight behind the button that was chosen last.</summary>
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

    /// <summary>Raised when the child says that its picture is finished.</summary>
    public event Action? OnNextClick;

    public PaintTool pTool { get; set; }

    /// <summary>Brush or fill of the current tool. Null while a sticker is chosen, or a pattern that hasn't been used yet.</summary>
    public Bitmap? pStamp { get; set; }

    /// <summary>Texture of the chosen pattern or sticker.</summary>
    public Texture? pStampTexture { get; set; }

    /// <summary>Pixels of a stroke that are skipped between two dabs.</summary>
    [NotInScene]
    public int _SkipDraws { get; set; }

    /// <summary>Number of changes that the child has made to the page.</summary>
    public int pChanges { get; private set; }
    public bool pIsFinished { get; private set; }
    public PaintPage? pPage { get; private set; }

    /// <summary>True while the buttons ignore taps: without an unfinished page, and while a finger paints or drags a sticker.</summary>
    public bool pIsBusy => pPage == null || pIsFinished || mIsDrawing || mHolder >= 0;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        UICursorManager.pVisibility = true;
        _GalleryUI.OnGalleryClosed = OnGalleryClosed;
        _GalleryUI.OnPictureTaken = slot => StartRoutine(TakeFromWall(slot));
        _ColorPicker.OnColorSelected += color => OnColorPicked?.Invoke(color);
        m_PopupMenus.OnClose += OnPopupMenuClose;
        // In a lesson the child paints the page that is asked for, so there is no gallery.
        _SaveButton.pVisible = _GalleryButton.pVisible = !Map.pIsLesson;
        ListenToFingers();
        InitPictures();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        UICursorManager.pIsForceCursorVisibility = false;
    }

    // When the window is closed, OnDestroy comes too late for a save.
    protected override void OnQuit()
    {
        PutBack();
        KeepLast();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        StopListeningToFingers();
        // A sticker that is picked up returns to its place.
        if (mHeld != null)
            pPage!.Undo();
        Leave();
    }

    /// <summary>Starts a white sheet with the printed lines of a page. The name of the texture is the page's address.</summary>
    public void SetUpContent(Texture page) => Show(MakePage(page));

    public void SelectDefaultColor() => _ColorPicker.Select(_DefaultColorIndex);

    public void SelectDefaultTool() => m_ColorMenu.SelectTool(m_ColorMenu.pChildWidgets[0]);

    /// <summary>Sets the cursor; a custom picture is held at the given pivot.</summary>
    public static void SetCursor(string name, Vector2 pivot)
    {
        UICursorManager.SetCursor(name, false);
        if (name != Custom || UICursorManager.GetCursorItem() is not { } cursor)
            return;
        Tween.Stop(cursor.Owner);
        cursor.pLocalScale = Vector3.One;
        cursor.pRectTransform!.Pivot = pivot;
    }

    /// <summary>Shows a tool as the cursor, with its tip at the pointer.</summary>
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

    /// <summary>Selects a tool, pattern or sticker, and highlights its button.</summary>
    public void Take(PaintTool tool, Bitmap? stamp, Texture? stampTexture, UIWidget place)
    {
        PutBack();
        pTool = tool;
        pStamp = stamp;
        pStampTexture = stampTexture;
        _Highlight.Active = true;
        _Highlight.Transform.Position = place.pPosition;
    }

    /// <summary>Selects an item of the open menu, whose button shows that item afterward.</summary>
    public void TakeChoice(PaintTool tool, Sprite choice)
    {
        if (mSelectedMenu == null)
            return;
        mSelectedMenu.pSprite = choice;
        Take(tool, null, choice.Texture, mSelectedMenu);
    }

    /// <summary>Deselects the tool; touches then pick up stickers.</summary>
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

    /// <summary>
    /// Returns what the child could touch next, for the hint's hand: the page, or after enough changes the button that leads on.
    /// </summary>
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
        // If a sticker was picked up, undo only has to put it back.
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

    /// <summary>If the child has picked nothing, it gets its last tool back.</summary>
    private void OnPopupMenuClose()
    {
        if (pTool == PaintTool.DECALPICKER)
            m_ColorMenu.SelectPreviousTool();
    }

    public void ConfirmCanvasReset() =>
        GameUtilities.Ask(this, _StartOverCofirmationText.GetLocalizedString(), ResetCanvas, voice: _StartOverVO);

    public void ResetCanvas()
    {
        // An empty page is never saved, so that no blank sheet hangs on the wall.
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

    /// <summary>Scales the page down for a weak GPU.</summary>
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
        // A page that was begun earlier can be finished straight away.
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
