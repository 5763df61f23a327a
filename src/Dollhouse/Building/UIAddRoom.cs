/*
 * Passes clicks on the room buttons to DollhouseManager, opens the room store, and shows or hides
 * the add and remove buttons as the camera zooms. CheckAddRoomTutorial loads a stored visit count,
 * and OnPairDataReady then either raises it or plays the tutorial. Until that tutorial is
 * completed, a click on the add button starts it too, unless it is already playing, and the store
 * opens along with it.
 */
namespace DEZidaz;

using System.Globalization;

/// <summary>Screen with the buttons beside the house: add a room, remove one, or cancel.</summary>
public class UIAddRoom : UI
{
    public const int RoomCategory = 35;
    /// <summary>
    /// In game currency: with 300, CanHaveRoom is true even if the inventory holds no room, while
    /// with 299 it takes an item of RoomCategory.
    /// </summary>
    private const int CheapestRoom = 300;

    public DollhouseManager _DollhouseManager;
    public AddRoomTutorialManager? _AddRoomTutorial;
    public UIWidget _CancelBtn;
    public UIWidget _RemoveRoomBtn;
    public UIWidget _AddRoomBtn;
    public string _AddRoomStoreKey = "RoomStore";
    public StoreLoader.Selection _StoreToLoad = new();

    /// <summary>Number of the visit on which the tutorial for adding a room plays.</summary>
    public int m_AddRoomTutorialStartCount = 2;
    public string m_AddRoomPairName = "DollhouseEntryCount";
    public string m_AddRoomPairKey = "Count";

    protected PairData? mPairData;

    /// <summary>
    /// Also true if no tutorial is assigned, so a false result guarantees that _AddRoomTutorial is
    /// set. OpenStore relies on this.
    /// </summary>
    private bool pIsTutorialOver => _AddRoomTutorial == null || _AddRoomTutorial.pIsTutCompleted;

    protected override void OnCreate()
    {
        base.OnCreate();
        _DollhouseManager.OnDollhouseCameraUpdated += DollhouseCameraUpdated;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _DollhouseManager.OnDollhouseCameraUpdated -= DollhouseCameraUpdated;
    }

    public void ShowAddRoomMenu(bool show)
    {
        _AddRoomBtn.pVisible = show;
        _RemoveRoomBtn.pVisible = show && !_DollhouseManager.IsDefaultDollhouse();
    }

    public void ShowCancelButton(bool show)
    {
        _CancelBtn.pVisible = show;
        if (AddRoomTutorialManager.pIsTutorialPlaying)
            _CancelBtn.pState = WidgetState.DISABLED;
    }

    public void DollhouseCameraUpdated(bool zoomed) => ShowAddRoomMenu(!zoomed);

    /// <summary>Counts this visit, or plays the tutorial for adding a room if there have been enough visits.</summary>
    public void CheckAddRoomTutorial()
    {
        // A visit on which the child couldn't get a room isn't counted either, since the count is
        // only raised after this load.
        if (!pIsTutorialOver && CanHaveRoom())
            PairDataConfig.pInstance?.Load(m_AddRoomPairName, OnPairDataReady, null);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _RemoveRoomBtn)
        {
            if (CommonInventoryData.pInstance != null)
                _DollhouseManager.OnRemoveRoomSelected();
        }
        else if (widget == _AddRoomBtn)
        {
            if (CommonInventoryData.pInstance != null && !_DollhouseManager.TellIfFull())
                OpenStore();
        }
        else if (widget == _CancelBtn)
        {
            _DollhouseManager.OnCancelSelected();
        }
        else if (int.TryParse(widget.Name, NumberStyles.None, CultureInfo.InvariantCulture, out var room))
        {
            // The widget's name is the item ID of the room. NumberStyles.None accepts digits only,
            // so "120" selects room 120, while "-120" or " 120" does nothing.
            _DollhouseManager.OnAddRoomSelected(room);
        }
    }

    // True if the child can afford the cheapest room or has one in the inventory. Without either, the tutorial would lead nowhere.
    private static bool CanHaveRoom() =>
        Money.pGameCurrency >= CheapestRoom || CommonInventoryData.pInstance?.GetItems(RoomCategory) is { Length: > 0 };

    private void OpenStore()
    {
        if (pIsTutorialOver)
        {
            // Checked before DollhouseInputs is called, so that an attempt without a connection
            // leaves the input of the house as it was.
            if (!Utilities.IsConnectedToWWW())
            {
                ConnectivityMonitor.ForceCheck();
                return;
            }
            _DollhouseManager.DollhouseInputs(false, true);
        }
        else if (!AddRoomTutorialManager.pIsTutorialPlaying)
        {
            _AddRoomTutorial!.PlayTutorial();
        }
        StoreLoader.Load(_AddRoomStoreKey, _StoreToLoad, UILoadOptions.CURRENT_SCENE);
    }

    private void OnPairDataReady(PairData? pairData, object? userData)
    {
        if (this == null || pairData == null)
            return;
        mPairData = pairData;
        var visits = pairData.GetIntValue(m_AddRoomPairKey, 0);
        // With a start count of 2, the first visit turns 0 into 1, and the second finds 1 and
        // plays the tutorial. Playing leaves the count as it is, so later visits play it again
        // until it is completed. Data without any pairs is counted first, even with a start count
        // of 1.
        if (pairData.Pairs is { Length: > 0 } && visits >= m_AddRoomTutorialStartCount - 1)
            _AddRoomTutorial.OrNull()?.PlayTutorial();
        else
            pairData.SetValueAndSave(m_AddRoomPairKey, (visits + 1).ToString(CultureInfo.InvariantCulture));
    }
}
