namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;

/// <summary>The painter's hut: a page on the easel, tools at the left, paint at the right.</summary>
public partial class UIMain : UI
{
    private const int PatternColumns = 4, DecalColumns = 6;

    /// <summary>The page: paint, printed lines and stickers, from below.</summary>
    public UIWidget _CanvasItem, _TemplateLayerItem, _DecalLayerItem;
    public UIWidget _NextButton, _EraserButton, _DrawingCanvasResetButton, _GalleryButton, _PatternButton, _DecalButton;

    /// <summary>Lies behind what was chosen last.</summary>
    public SceneObject _Highlight;
    public ColorToolData[] _Tools;
    public int _DefaultTool = 2, _DefaultColorIndex = 1;
    public ColorPickerUI _ColorPicker;
    public PopupMenus m_PopupMenus;
    public ArtStudioGallery _GalleryUI;
    public Sprite[] _Patterns, _Decals;
    public LocaleString _StartOverCofirmationText = new("Do you want a clean page?");
    public SoundClip? _PaintRollSFX, _FillSFX, _StickerStampSFX, _DiscardDecalSFX, _UndoSFX;
    public SoundClip? _PatternVO, _DecalVO, _StartOverVO, _GalleryVO;

    private ColorToolData? mTool;
    private Bitmap? mStamp;
    private Color mColor = Color.Red;
    private Sprite? mDecal;

    public PaintTool pTool { get; private set; }

    /// <summary>How often the child has changed the page.</summary>
    public int pChanges { get; private set; }

    /// <summary>The child has said that its picture is ready.</summary>
    public bool pIsFinished { get; private set; }

    public PaintPage? pPage { get; private set; }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _ColorPicker.OnColorSelected += GenerateColorStamp;
        _GalleryUI.OnGalleryClosed = () => pState = WidgetState.INTERACTIVE;
        InitPictures();
    }

    /// <summary>White paper with the lines of a page.</summary>
    public void SetUpContent(Texture page, string name)
    {
        page.Name = name;
        pPage = new PaintPage(page, _UndoBufferCount);
        (_CanvasItem.pTexture, _TemplateLayerItem.pTexture) = (pPage.pCanvas.GetTexture(), pPage.pLines);
        ShowDecals();
        (pChanges, pIsFinished) = (0, false);
        (_NextButton.pState, _EraserButton.pState) = (WidgetState.DISABLED, WidgetState.DISABLED);
        _ColorPicker.Select(_DefaultColorIndex);
        SelectTool(_Tools[_DefaultTool]);
    }

    public void SelectTool(ColorToolData tool)
    {
        (mTool, pTool) = (tool, tool.pTool);
        Choose(tool._Button);
        GenerateColorStamp(mColor);
    }

    /// <summary>Another colour for the tool in the hand. Who held a pattern or a sticker takes up the last tool again.</summary>
    public void GenerateColorStamp(Color color)
    {
        mColor = color;
        foreach (var tool in _Tools) ((UIButton)tool._Button).pColor = color;
        if (mTool == null) return;
        (mStamp, pTool) = (mTool.MakeStamp(color), mTool.pTool);
        Choose(mTool._Button);
    }

    /// <summary>What could be touched now: the page, and when there is some paint on it, the way on.</summary>
    public SceneObject? FindNext(int enough)
    {
        if (_GalleryUI.Owner.Active) return _GalleryUI.FindWayOut();
        if (pPage == null || pIsFinished || pState != WidgetState.INTERACTIVE) return null;
        if (m_PopupMenus.pVisible) return m_PopupMenus.pItems.Count > 0 ? m_PopupMenus.pItems[0].Owner : null;
        return pChanges < enough ? _CanvasItem.Owner : _NextButton.Owner;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        // Nothing else happens while a finger paints or holds a sticker.
        if (pPage == null || pIsFinished || mStrokes.Count > 0 || mHeld != null) return;
        if (Array.Find(_Tools, tool => tool._Button == widget) is { } tool)
        {
            Speech.Say(tool._NameVO);
            SelectTool(tool);
        }
        else if (widget == _PatternButton)
        {
            Speech.Say(_PatternVO);
            m_PopupMenus.ShowMenu(_Patterns, PatternColumns, TakePattern);
        }
        else if (widget == _DecalButton)
        {
            Speech.Say(_DecalVO);
            m_PopupMenus.ShowMenu(_Decals, DecalColumns, TakeDecal);
        }
        else if (widget == _EraserButton) Undo();
        else if (widget == _DrawingCanvasResetButton) ConfirmCanvasReset();
        else if (widget == _GalleryButton) EnableGallery();
        else if (widget == _NextButton) StartRoutine(Finish());
    }

    public void ConfirmCanvasReset()
    {
        GameUtilities.DisplayGenericDB("PfUIGenericDB", _StartOverCofirmationText.GetLocalizedString(), "", Owner, "", nameof(ResetCanvas), nameof(OnResetDenied), "", true);
        Speech.Say(_StartOverVO);
    }

    public void ResetCanvas()
    {
        pPage!.Clear();
        _EraserButton.pState = WidgetState.DISABLED;
        Note();
    }

    public void OnResetDenied() { }

    public void EnableGallery()
    {
        Keep();
        pState = WidgetState.NOT_INTERACTIVE;
        _GalleryUI.Open(_GalleryVO);
    }

    private void TakePattern(Sprite pattern)
    {
        (pTool, mStamp) = (PaintTool.FLOODFILL, new Bitmap(pattern.Texture));
        _PatternButton.pSprite = pattern;
        Choose(_PatternButton);
    }

    private void TakeDecal(Sprite decal)
    {
        (pTool, mDecal) = (PaintTool.STAMP, decal);
        _DecalButton.pSprite = decal;
        Choose(_DecalButton);
    }

    private void Choose(UIWidget button) => _Highlight.Transform.Position = button.pPosition;
}
