/*
 * Runs the dressing session for one pet. SetPet must supply the pet, then DoSetup moves it to the
 * marker and opens a tab; SelectCategory asks the menu for that tab's items, and OnMenuLoaded
 * reacts once their list has arrived. Selecting an item starts two asset loads and sets
 * mLoadingData, which Update polls until both are done and the item can be put on. mChanged
 * records a choice that is still to be saved, and both SelectCategory and OnExit save it through
 * SaveSelection. While pIsLed is true, the tutorial takes over parts of this flow.
 */
namespace DEZidaz.Pet;

using DEZidaz.CommonInventory;
using DEZidaz.Tween;

/// <summary>
/// Wardrobe screen, where the current pet tries on accessories. The choice is saved when the child switches tabs or
/// leaves.
/// </summary>
public partial class UIPetAccesorySelect : UIInventorySelect
{
    /// <summary>
    /// Asset name of the entry that takes accessories off. When it is chosen, the pet's data is
    /// saved with item ID 0.
    /// </summary>
    private const string Nothing = "NULL";

    public Camera? m_Camera;
    public Transform? m_PetMarker;

    /// <summary>Hides tabs for accessories that this kind of pet can't wear.</summary>
    public bool m_HideUnsupportedCategories;
    public UIMenu m_UIPetAccesoryCategoryMenu;
    public AccesoryTypeTabInfo[] m_MenuList;

    /// <summary>In degrees per second per pixel dragged.</summary>
    public float m_RotationSpeed = 1;
    public UIWidget m_BtnRotateLeft;
    public UIWidget m_BtnRotateRight;
    public UIWidget? m_TxtPetName;
    public UIWidget m_DragWidget;
    /// <summary>
    /// Shown when the pet can't wear the current type; a click on it makes the pet refuse.
    /// </summary>
    public UIWidget m_MenuBlocker;
    public UIWidget m_BtnStore;

    /// <summary>Shown instead of the items if there are none; opens the shop.</summary>
    public UIWidget _BtnFill;
    public SoundClip? m_UnsupportedAccVO;
    public TutorialManager? m_TutorialManager;
    /// <summary>
    /// GoToStore overwrites its category with the current tab's accessory type.
    /// </summary>
    public StoreLoader.Selection m_StoreToLoad = new();
    public UILoadOptions m_UILoadOptions = UILoadOptions.CURRENT_SCENE;
    public string m_StoreResourcePathKey = "Store";
    public SoundClip? m_IntroVO;
    public UIGameHUD? m_UIGameHUD;
    public UI? m_UINavigation;
    /// <summary>
    /// Tab to open first. It has no effect if m_HideUnsupportedCategories is set, as the first
    /// supported tab is opened then.
    /// </summary>
    public RaisedPetAccType m_DefaultAccesoryType = RaisedPetAccType.Hat;
    public float m_AccRotationSpeed = 500;
    public RectTransform? m_PetUIGroup;
    public Vector2 m_PetUIOffset;

    private readonly ItemPrefabResData mTemplateResourceData = new();
    private readonly ItemTextureResData mTextureResourceData = new();
    private readonly TurnButtons mTurnButtons = new();
    private AccesoryTypeTabInfo? mCurTabInfo;
    private UIWidget? mCurTab;
    private RaisedPet? mPet;
    private Camera? mOldCam;
    /// <summary>
    /// Place and rotation before the pet moved to the marker. They are stored and restored only if
    /// there is a marker.
    /// </summary>
    private Vector3 mPetPrevPosition;
    private Quaternion mPetPrevRotation;
    /// <summary>
    /// True from the selection of an item until both of its assets have loaded or one has failed;
    /// the screen is disabled meanwhile.
    /// </summary>
    private bool mLoadingData;
    /// <summary>
    /// Set when an accessory is put on or taken off, and cleared once it is saved. Without it Keep
    /// does nothing, so just looking through the tabs writes no data.
    /// </summary>
    private bool mChanged;

    public event Action? OnDressUpExit;

    /// <summary>
    /// The screen needs this kind of menu; the cast throws for another one.
    /// </summary>
    private UIPetAccesorySelectMenu Things => (UIPetAccesorySelectMenu)pMenu!;

    // Until the tutorial starts, the screen works as usual.
    private bool pIsLed =>
        m_TutorialManager is TutorialManagerDressUpZVQ { pIsPlayingTutorial: true }
        && !m_TutorialManager.TutorialComplete();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        Things.OnMenuItemsInfoLoaded += OnMenuLoaded;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // These two events are static and would otherwise keep calling a destroyed screen.
        // Removing a handler that was not added does nothing.
        StoreLoader.OnStoreLoaded -= OnStoreObjectLoaded;
        UIStore.OnStoreClosed -= OnStoreClosed;
    }

    protected override void Update()
    {
        // Without a pet, the base class isn't updated either.
        if (mPet == null)
            return;
        base.Update();
        if (mTurnButtons.pWay != 0)
            RotatePet(mTurnButtons.pWay);
        if (m_PetUIGroup != null && m_Camera != null)
        {
            var place = m_Camera.WorldToScreen(mPet.transform.Position);
            m_PetUIGroup.Position = new Vector3(new Vector2(place.X, place.Y) + m_PetUIOffset, 0);
        }
        if (!mLoadingData || !mTemplateResourceData.IsDataLoaded() || !mTextureResourceData.IsDataLoaded())
            return;
        // Ends the loading state first, so that the item is applied once and the screen is usable
        // again even if OnDataReady returns early.
        EndLoading();
        OnDataReady();
    }

    public void SetPet(RaisedPet inPet)
    {
        mPet = inPet;
        if (m_TxtPetName != null)
            m_TxtPetName.pText = inPet.pData?.Name ?? "";
        inPet.SetState(Character_State.idle);
    }

    public virtual void DoSetup()
    {
        if (mPet == null)
            return;
        // mCurTab may remain from an earlier visit, in which case SelectCategory below calls
        // SaveSelection. Clearing the flag keeps an old change from being written to this pet.
        mChanged = false;
        if (m_PetMarker != null)
        {
            // Must be read before TakePlaceOf moves the pet, since OnExit puts it back here.
            mPetPrevPosition = mPet.transform.Position;
            mPetPrevRotation = mPet.transform.Rotation;
            mPet.transform.TakePlaceOf(m_PetMarker);
            mPet.Owner.SetParent(m_PetMarker.Owner);
            mPet.SetFollowAvatar(false);
        }
        mOldCam = mPet.GetCamera();
        mPet.SetState(Character_State.idle);
        mPet.SetPlayScale();
        Show(true);
        // Falls back to the first tab if none has the default type. With an empty list the result
        // is null and no tab is selected.
        var first = Array.Find(m_MenuList, tab => tab._AccesoryType == m_DefaultAccesoryType)
            ?? m_MenuList.FirstOrDefault();
        if (m_HideUnsupportedCategories)
        {
            HideAllCatButtons();
            // Types without a tab give null, which OfType drops. The order is that of the pet's
            // own accessory list, not of m_MenuList.
            var supported = mPet.GetAccessoryInfo()
                .Select(info => FindTabInfo(info._Type))
                .OfType<AccesoryTypeTabInfo>()
                .ToArray();
            foreach (var tab in supported)
                tab._Item.pVisible = true;
            first = supported.FirstOrDefault();
        }
        if (first != null)
            SelectCategory(first._Item);
        // The tutorial asks the same.
        if (!pIsLed && !Speech.pIsSpeaking)
            OnSpeakerClick();
    }

    public void HideAllCatButtons()
    {
        foreach (var tab in m_MenuList)
            tab._Item.pVisible = false;
    }

    /// <summary>Finds the tab for an accessory type; logs an error and returns null if there is none.</summary>
    public AccesoryTypeTabInfo? FindTabInfo(RaisedPetAccType inType)
    {
        var tab = Array.Find(m_MenuList, tab => tab._AccesoryType == inType);
        if (tab == null)
            Log.Error($"Tabl for type not found = {inType}");
        return tab;
    }

    /// <summary>
    /// None until a tab has been selected.
    /// </summary>
    public RaisedPetAccType GetCurrentAccesoryType() => mCurTabInfo?._AccesoryType ?? RaisedPetAccType.None;

    public void SelectCategory(UIWidget inTab)
    {
        if (Array.Find(m_MenuList, tab => tab._Item == inTab) is not { } info || mPet == null)
            return;
        if (mCurTab != null)
        {
            // Must run while mCurTabInfo still names the former tab, because the accessory is
            // saved under that tab's type.
            SaveSelection();
            mCurTab.pState = WidgetState.INTERACTIVE;
        }
        mCurTab = inTab;
        mCurTabInfo = info;
        if (inTab is UIToggleButton toggle)
            toggle.pChecked = true;
        inTab.pState = WidgetState.DISABLED;
        // SaveSelection clears the selection only if it had something to save, so clear it here in
        // any case.
        ClearSelection();
        // Hidden so that ShowWayToShop speaks the prompt of the new tab. OnStoreClosed reloads the
        // items without hiding it, which keeps the prompt silent then.
        _BtnFill.pVisible = false;
        Things.SetCategory(info._CategoryIDs, false);
        // Scroll the new items back to the start.
        if (Things.pScrollRect is ScrollableRect list)
            list.SetScrollValue(1);
        // A turn begun for the former tab would otherwise go on alongside the new one.
        Tween.Stop(mPet.Owner);
        Tween.RotateLocalBy(
            mPet.Owner,
            mPet.transform.LocalEuler,
            info._Rotation,
            new TweenParam(m_AccRotationSpeed, EaseType.Linear)
        );
    }

    public void OnMenuLoaded(List<ItemInfo> inItems)
    {
        if (mPet == null || mPet.pData is not { } data || mCurTabInfo == null)
            return;
        if (pIsLed)
        {
            // Only step 1 waits for the items. In any step, a led child gets neither the shop
            // button nor a preselected item.
            if (m_TutorialManager is not TutorialManagerDressUpZVQ { pTutorialIndex: 1 } led)
                return;
            led.TutorialManagerAsyncMessage("AccessoryMenuLoaded");
            // Keeps the child in this tab; OnSelected unlocks the tabs when an item is chosen and
            // the tutorial no longer leads.
            m_UIPetAccesoryCategoryMenu.pState = WidgetState.NOT_INTERACTIVE;
            return;
        }
        // If unsupported tabs are hidden, an open tab counts as wearable without asking the pet.
        var canWear = m_HideUnsupportedCategories || mPet.FindAccCatID(mCurTabInfo._AccesoryType) > 0;
        foreach (var entry in Things.pChildWidgets)
            entry.pState = canWear ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        // TrueForAll is also true for an empty list, so the shop button appears then too.
        ShowWayToShop(inItems.TrueForAll(info => info._Item.AssetName == Nothing));
        // ID 0 means that nothing is worn, and then no entry is selected.
        if (data.GetAccessoryItemID(mCurTabInfo._AccesoryType) is > 0 and var worn && GetWidget(worn) is { } current)
        {
            // In this order, so that selecting the widget doesn't put the accessory on again, which might take it from
            // another pet.
            mSelectedItem = current;
            Things.pSelectedWidget = current;
        }
        m_MenuBlocker.pVisible = !canWear;
    }

    /// <summary>Rotates the pet about its vertical axis.</summary>
    public void RotatePet(float inDirection)
    {
        // The direction is a rate, not an angle: with speed 1 and direction 1, a frame of 0.02 s
        // turns the pet by 0.02 degrees.
        if (mPet != null)
            mPet.transform.Rotation *= Quaternion.CreateFromAxisAngle(
                Vector3.UnitY,
                m_RotationSpeed * inDirection * Clock.Delta * Maths.DegreesToRadians
            );
    }

    public void OnExit()
    {
        SoundChannel.StopPool(Speech.Pool);
        // Save before the pet walks back, since the game may be quit on the way.
        SaveSelection();
        if (mPet != null)
        {
            // Undoes what DoSetup changed: the camera, the parent and, if there is a marker, the
            // place.
            mPet.SetCamera(mOldCam);
            mPet.StopLookAtObject();
            mPet.Owner.SetParent(null);
            if (m_PetMarker != null)
            {
                mPet.transform.Position = mPetPrevPosition;
                mPet.transform.Rotation = mPetPrevRotation;
            }
        }
        Show(false);
        OnDressUpExit?.Invoke();
    }

    public void OnHelp()
    {
        if (m_UIGameHUD != null)
            m_UIGameHUD.PlayHelpVO();
    }

    public void OnSpeakerClick()
    {
        SoundChannel.Play(m_IntroVO, Speech.Pool, true, Owner);
        if (m_UIGameHUD != null)
            m_UIGameHUD.PlaySpeakerAnimation();
    }

    public void OnSnEvent(SoundEvent inEvent)
    {
        // The "or" alternatives all belong to the "is" pattern, so the null check covers the three
        // event types.
        if (
            m_UIGameHUD != null
            && inEvent.mType is SoundEventType.STOP or SoundEventType.END or SoundEventType.END_QUEUE
        )
            m_UIGameHUD.StopSpeakerAnimation();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        if (widget == m_MenuBlocker)
        {
            Speech.Say(m_UnsupportedAccVO);
            if (mPet != null)
                mPet.PlayAnim("Refuse");
        }
        else if (widget == m_BtnStore || widget == _BtnFill)
        {
            GoToStore();
        }
        else if (widget == _BackButton)
        {
            OnExit();
        }
        else if (widget == m_DragWidget)
        {
            if (mPet != null)
                mPet.PlayAnim("Trick360", 0, 1, 0);
        }
        else
        {
            // Any other widget ends up here; SelectCategory ignores those that are not tabs.
            SelectCategory(widget);
        }
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        // The sign is reversed: 10 pixels to the right give direction -10, which at speed 1 and a
        // frame of 0.02 s is -0.2 degrees.
        if (widget == m_DragWidget && eventData.Delta.X != 0)
            RotatePet(-eventData.Delta.X);
    }

    protected override void OnPressRepeated(UIWidget widget)
    {
        base.OnPressRepeated(widget);
        if (widget == m_BtnRotateLeft)
            mTurnButtons.Hold(1);
        else if (widget == m_BtnRotateRight)
            mTurnButtons.Hold(-1);
    }

    // If the child owns no items, shows the button to the shop instead of the entry "nothing".
    private void ShowWayToShop(bool isShown)
    {
        if (isShown)
            foreach (var entry in Things.pChildWidgets)
                entry.pVisible = false;
        // Don't repeat the voice-over when the child returns from the shop without a purchase.
        if (isShown && !_BtnFill.pVisible)
            Speech.Say(mCurTabInfo!._ShopVO);
        // Set last, because the check above needs the former visibility.
        _BtnFill.pVisible = isShown;
    }

    private void Show(bool isVisible)
    {
        pVisible = isVisible;
        if (m_UIGameHUD != null)
            m_UIGameHUD.pVisible = isVisible;
        if (m_UINavigation != null)
            m_UINavigation.pVisible = isVisible;
    }
}
