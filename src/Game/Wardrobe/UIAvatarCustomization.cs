/*
 * Lets the child dress a preview avatar and keeps the result. OnInitialize builds the category
 * buttons; Update then waits for the avatar data, loads the preview and lets OnPreviewReady open
 * the screen for input. Selections arrive in OnSelected, which passes categories to
 * OnCategorySelected and items to OnItemSelected, while colors come from the picker through
 * OnColorSelected. Items and colors change pCustomAvatar and call MarkModified, which drives both
 * the delayed note in Update and the choice made in SaveAvatarCustomization.
 */
namespace DEZidaz.Avatar;

/// <summary>
/// Wardrobe screen: categories, their items, colors, and an avatar that shows every choice. The child's own avatar changes only when the
/// screen closes. If the game ends before that, the choices are restored at the next start.
/// </summary>
public partial class UIAvatarCustomization : UI
{
    public const string TEXTURE_TYPE_DECAL = "Decal";
    public const string AVATAR_TORSO_WARPAINT = "Torso_Decal";
    public const string AVATAR_LEGS_WARPAINT = "Legs_Decal";
    public const string AVATAR_EYE_LINER = "EyeLiner";

    /// <summary>
    /// Delay between the last change and the note on the device. A change at tick 100 is due at
    /// 120; another at 110 moves that to 130.
    /// </summary>
    protected const int TicksOfOneStroke = 20;

    private const string PreviewName = "PfAvatarSubstance";
    private static readonly Vector3 PreviewPlace = new(0, 5000, 0);
    private static readonly Vector3 PreviewScale = new(.8f);

    public UIAvatarDisplay _UIAvatarDisplay;
    public UIAvatarItemsMenu _ItemsMenu;
    public UIMenu _PartCategoriesMenu;
    public UIButton? _ColorPickerButton;
    public UIToggleButton _HairColorButton;
    public UIToggleButton _EyeColorButton;
    public UIToggleButton _SkinColorButton;
    public UIMenu? _ColorPaletteMenu;
    public UIColorPicker _ColorPickerUI;
    public PartSuperCategory[] _PartSuperCategories;

    /// <summary>One for each part of the avatar that can be changed.</summary>
    public AvatarPartTab[] _PartTabs;
    public bool _ShowNameOnCategories;

    /// <summary>Scene, or its key in the game's configuration.</summary>
    public string _LevelToLoadOnClose;
    public string _DefaultSuperCategory;
    public string _DefaultPartName;
    public SoundClip? _BackgroundMusic;
    public TutorialManager? _TutorialManager;
    public AudioSequencer _ShortIntroVO;

    protected bool mModified;

    /// <summary>Tick at which the changed look is stored on the device. Every further change postpones it (debouncing).</summary>
    private int mNotedAt;
    private AvatarCustomization? mAvatarCustomization;
    private PartSuperCategory? mSelectedPartSuperCategory;
    private AvatarPartTab? mCurrentTab;
    private UIWidget? mSelectedColorButton;
    /// <summary>
    /// True if ApplyItems reported so for the last selected item; SelectItem then restores the
    /// avatar before applying the next.
    /// </summary>
    private bool mUpdatedManyParts;
    private bool mIsInitDone;
    /// <summary>
    /// Request for a preview, made by CheckAvatarBundlesReady and met by LoadPreview in a later
    /// step of Update.
    /// </summary>
    private bool mCheckAvatarBundles;
    /// <summary>
    /// Set after the first preview. Later previews skip OnPreviewReady, so the event, the tutorial
    /// and the intro aren't started again.
    /// </summary>
    private bool mIsPreviewReady;

    /// <summary>
    /// A static event outlives the screens, so its handlers are dropped whenever the stage is
    /// reset.
    /// </summary>
    static UIAvatarCustomization() => Stage.Resetting += () => OnAvatarCustomizationLoaded = null;

    /// <summary>Raised when the avatar is ready to be dressed.</summary>
    public static event Action<UIAvatarCustomization>? OnAvatarCustomizationLoaded;

    public event Action<AvatarItemData>? OnAvatarItemSelected;

    /// <summary>
    /// Created at first use, so it can be read before Update has handed over the avatar data.
    /// </summary>
    public AvatarCustomization pAvatarCustomization => mAvatarCustomization ??= new AvatarCustomization();

    /// <summary>Look that is being edited.</summary>
    public CustomAvatarState? pCustomAvatar => pAvatarCustomization.pCustomAvatar;

    protected UIWidget? pSelectedColorTab => mSelectedColorButton;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        // Must be matched by the removal in OnDestroy, or a destroyed screen would still react to
        // level changes.
        ResourceManager.LoadLevelStarted += OnLevelLeft;
        _ColorPickerUI.OnColorSelected += OnColorSelected;
        // Gives the picker a tab to color from the start; OnColorSelected ignores colors while
        // there is none.
        mSelectedColorButton = _EyeColorButton;
        _ColorPickerUI.SetSkinColorPickersVisibility(false);
        // Comes before Select, which needs the buttons created here. An empty or unknown default
        // name falls back to the first group, so there must be at least one.
        ShowSuperCategory(
            Array.Find(_PartSuperCategories, group =>
                _DefaultSuperCategory.Length > 0 && group._Name == _DefaultSuperCategory
            ) ?? _PartSuperCategories[0]
        );
        // The part is searched only in the group just shown. A default part from another group
        // gives null, and the first category is selected instead.
        var first = _DefaultPartName.Length > 0 ? GetPartCategory(_DefaultPartName) : null;
        Select(first ?? mSelectedPartSuperCategory!._Categories[0]);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ResourceManager.LoadLevelStarted -= OnLevelLeft;
    }

    protected override void Update()
    {
        base.Update();
        // Init is called on each update until the data is ready, and nothing below runs before
        // that.
        if (!AvatarData.pIsReady)
        {
            // The look may not be loaded yet if this is the first scene.
            AvatarData.Init();
            return;
        }
        if (!mIsInitDone)
        {
            mIsInitDone = true;
            pAvatarCustomization.SetAvatarData(AvatarData.pInstance);
            CheckAvatarBundlesReady();
        }
        // The first pass through here also serves the request made just above, so the preview is
        // loaded before DoUpdate in the same update.
        if (mCheckAvatarBundles)
            LoadPreview();
        pAvatarCustomization.DoUpdate();
        if (!mModified || Clock.Tick < mNotedAt)
            return;
        // Prevents a new note on every update. The next MarkModified sets a real tick again, while
        // mModified stays true because the look still has to be saved on closing.
        mNotedAt = int.MaxValue;
        if (CurrentLook() is { } look)
            UnsentLook.Keep(OwnLook.Child, look);
    }

    /// <summary>Message of the level when everything is loaded.</summary>
    public void OnLevelReady()
    {
        var music = SoundChannel.Play(_BackgroundMusic, SoundChannel.MusicPool, true);
        if (music != null)
            music.pLoop = true;
    }

    public void SetupAvatar()
    {
        pAvatarCustomization.SetAvatarData(AvatarData.pInstance);
        AvAvatar.SetActive(true);
        AvAvatar.SetUIActive(false);
        AvAvatar.SetDisplayNameVisible(false);
        AvAvatar.pState = AvatarState.NONE;
        AvAvatar.pSubState = AvatarSubState.NORMAL;
    }

    /// <summary>Prepares the avatar again; until then nothing can be selected.</summary>
    public void CheckAvatarBundlesReady()
    {
        mCheckAvatarBundles = true;
        // LoadPreview makes the screen interactive again, directly or through OnPreviewReady.
        pState = WidgetState.NOT_INTERACTIVE;
    }

    /// <summary>Replaces the color picker.</summary>
    internal void UseColorPicker(UIColorPicker picker)
    {
        // Removing first keeps the handler from being added twice if this picker already has it.
        picker.OnColorSelected -= OnColorSelected;
        picker.OnColorSelected += OnColorSelected;
        _ColorPickerUI = picker;
    }

    public void OnTutorialComplete() { }

    public void ShowPartCategory(PartCategory category) { }

    public PartCategory? GetPartCategory(string partName) =>
        Array.Find(mSelectedPartSuperCategory?._Categories ?? [], category => category._PartName == partName);

    public void SetColorPickerTab(UIWidget? widget)
    {
        // OnClick passes on any widget except the back button. One that isn't a color tab, or
        // null, leaves the selected tab as it was, which is then checked and announced again.
        if (widget != null && (widget == _EyeColorButton || widget == _HairColorButton || widget == _SkinColorButton))
        {
            mSelectedColorButton = widget;
            _ColorPickerUI.SetSkinColorPickersVisibility(widget == _SkinColorButton);
        }
        if (mSelectedColorButton is UIToggleButton tab)
            tab.pChecked = true;
        if (mSelectedColorButton != null)
            OnColorPickerTabSelected(mSelectedColorButton);
    }

    /// <summary>Shows the current colors on their tabs.</summary>
    public virtual void SetupColorPickerTabsColor()
    {
        if (pCustomAvatar is not { } look)
            return;
        // A screen may lack some of these tabs, hence the null check despite the type.
        foreach (var tab in (UIToggleButton[])[_EyeColorButton, _SkinColorButton, _HairColorButton])
            if (tab != null)
                tab.pColor = look.mColors[ColorIndexOf(tab)];
    }

    public virtual void OnColorPickerTabSelected(UIWidget widget) { }

    public virtual void OnClose()
    {
        SaveAvatarCustomization();
        LoadLevelOnClose();
    }

    /// <summary>Saves the look if it was changed; otherwise only removes the avatar of the wardrobe.</summary>
    public void SaveAvatarCustomization()
    {
        AvatarData.SetDontDestroyOnBundles(true);
        if (mModified)
            pAvatarCustomization.SaveCustomAvatar();
        else
            pAvatarCustomization.SwapAvatars();
        // Also cancels a note that is still pending in Update. A second call without changes in
        // between takes the SwapAvatars branch.
        mModified = false;
    }

    /// <summary>Saves the look if a banner or an error leads to another scene, so that the child's avatar comes along as dressed.</summary>
    private void OnLevelLeft(string level)
    {
        if (pAvatarCustomization.pPrevAvatar != null)
            SaveAvatarCustomization();
    }

    internal void LoadLevelOnClose()
    {
        // The text is first looked up as a key; if there is no entry, it is taken as the scene's
        // name. An empty text loads nothing.
        if (_LevelToLoadOnClose.Length > 0)
            ResourceManager.LoadLevel(GameConfig.GetKeyData(_LevelToLoadOnClose) ?? _LevelToLoadOnClose);
    }

    protected static int ColorIndexOf(UIWidget tab, UIWidget hair, UIWidget skin)
    {
        var own = CustomAvatarState.pCustomAvatarSettings;
        // Anything that is neither the hair nor the skin tab counts as the eye tab.
        return tab == hair ? own.HAIRCOLOR_INDEX
            : tab == skin ? own.SKINCOLOR_INDEX
            : own.EYECOLOR_INDEX;
    }

    protected int ColorIndexOf(UIWidget tab) => ColorIndexOf(tab, _HairColorButton, _SkinColorButton);

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            OnClose();
        else
            SetColorPickerTab(widget);
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null)
            return;
        // The sender is checked along with the data, so a category counts only from the category
        // menu and an item only from the item menu.
        if (fromUI == _PartCategoriesMenu && widget.pData is PartCategory category)
            OnCategorySelected(category);
        if (fromUI == _ItemsMenu && widget.pData is AvatarItemData item)
            OnItemSelected(item);
    }

    protected virtual void OnCategorySelected(PartCategory category)
    {
        var part = AvatarData.pPartSettings;
        // Null if no tab has this part's name. OnItemSelected then ignores items until another
        // category is chosen.
        mCurrentTab = Array.Find(_PartTabs, tab => tab._PrtTypeName == category._PartName);
        _ItemsMenu._CurrentSelectedTab = mCurrentTab;
        _ItemsMenu.SetCategoryFromPart(category._PartName);
        _UIAvatarDisplay.OnCategorySelected(category);
        // Hair and eyes open their own color tab, and other parts, such as feet, the skin tab.
        SetColorPickerTab(
            category._PartName == part.AVATAR_PART_HAIR ? _HairColorButton
            : category._PartName == part.AVATAR_PART_EYES ? _EyeColorButton
            : _SkinColorButton
        );
    }

    protected virtual void OnItemSelected(AvatarItemData item)
    {
        if (mCurrentTab == null)
            return;
        MarkModified();
        SelectItem(mCurrentTab._PrtTypeName, item);
        _UIAvatarDisplay.PreviewSelectedItem(item);
    }

    /// <summary>Applies a color from the picker to the part whose tab is selected.</summary>
    protected virtual void OnColorSelected(Color color)
    {
        if (pCustomAvatar is not { } look || mSelectedColorButton == null)
            return;
        mSelectedColorButton.pColor = color;
        look.SetColor(ColorIndexOf(mSelectedColorButton), color);
        _ItemsMenu.FollowColors();
        MarkModified();
    }

    protected void MarkModified()
    {
        mModified = true;
        mNotedAt = Clock.Tick + TicksOfOneStroke;
    }

    /// <summary>Returns a copy of the look on the screen, including its colors.</summary>
    protected AvatarData? CurrentLook()
    {
        if (AvatarData.pInstanceInfo.mInstance is not { } own)
            return null;
        // The edits are written into a clone, because the child's own data must not change before
        // the look is saved. Without an edited look, the clone is returned as it is.
        var copy = new AvatarData.InstanceInfo { mInstance = own.Clone() };
        pCustomAvatar?.ToAvatarData(copy);
        return copy.mInstance;
    }

    protected void Select(PartCategory category)
    {
        // The button is set by ShowSuperCategory, so the category must belong to the group shown
        // last.
        _PartCategoriesMenu.pSelectedWidget = category._Button;
        if (category._Button is UIToggleButton button)
            button.pChecked = true;
    }

    private void ShowSuperCategory(PartSuperCategory group)
    {
        mSelectedPartSuperCategory = group;
        _PartCategoriesMenu.ClearChildren();
        foreach (var category in group._Categories)
        {
            // The link goes both ways: the category keeps its button for Select, and the button's
            // pData gives OnSelected the category back.
            var button = category._Button = (UIButton)_PartCategoriesMenu.AddWidget(category._PartName);
            button.Owner.Active = true;
            button.pIconSprite = category._Icon;
            if (_ShowNameOnCategories)
                button.pText = category._PartName;
            button.pData = category;
        }
    }

    protected void LoadPreview()
    {
        // Cleared first, so one request leads to one load.
        mCheckAvatarBundles = false;
        // The position is noted only while no previous avatar is held. When the preview is loaded
        // again, the place noted the first time is kept.
        if (AvAvatar.pObject != null && pAvatarCustomization.pPrevAvatar == null)
            pAvatarCustomization.pPrevPosition = AvAvatar.pObject.Transform.Position;
        pAvatarCustomization.LoadAvatarForPreview(
            AvatarData.GetGender() == Gender.Male,
            PreviewName,
            PreviewPlace,
            PreviewScale,
            out _
        );
        // Points the shared current instance at the look being edited, which is then marked dirty
        // just ahead of the DoUpdate call in Update.
        CustomAvatarState.mCurrentInstance = pCustomAvatar;
        if (pCustomAvatar is { } look)
            look.mIsDirty = true;
        // The list may still show what the previous avatar was wearing.
        _ItemsMenu.MarkWorn();
        _ItemsMenu.FollowColors();
        if (mIsPreviewReady)
        {
            pState = WidgetState.INTERACTIVE;
            return;
        }
        mIsPreviewReady = true;
        OnPreviewReady();
    }

    protected virtual void OnPreviewReady()
    {
        _UIAvatarDisplay.PositionAvatar();
        SetupColorPickerTabsColor();
        // Input is enabled before the event is raised, so a listener finds the screen ready for
        // selections.
        pState = WidgetState.INTERACTIVE;
        OnAvatarCustomizationLoaded?.Invoke(this);
        // The spoken intro plays only if there is no tutorial left to show, so the two don't
        // overlap.
        if (_TutorialManager != null && !_TutorialManager.TutorialComplete())
            _TutorialManager.PlayTutorial();
        else
            _ShortIntroVO.Play(Owner);
    }
}
