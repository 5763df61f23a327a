namespace DEZidaz;

using System.Globalization;

/// <summary>The buttons beside the house: one more room, one less, or leave all as it is.</summary>
public class UIAddRoom : UI
{
    public const int RoomCategory = 35;
    private const int CheapestRoom = 300;

    public DollhouseManager _DollhouseManager;
    public AddRoomTutorialManager? _AddRoomTutorial;
    public UIWidget _CancelBtn;
    public UIWidget _RemoveRoomBtn;
    public UIWidget _AddRoomBtn;
    public string _AddRoomStoreKey = "RoomStore";
    public StoreLoader.Selection _StoreToLoad = new();

    /// <summary>The visit from which on adding a room is explained.</summary>
    public int m_AddRoomTutorialStartCount = 2;
    public string m_AddRoomPairName = "DollhouseEntryCount";
    public string m_AddRoomPairKey = "Count";

    protected PairData? mPairData;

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

    /// <summary>Counts this visit, and explains on a later one how to add a room.</summary>
    public void CheckAddRoomTutorial()
    {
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
            _DollhouseManager.OnAddRoomSelected(room);
        }
    }

    // The sign that leads to the rooms' shop appears only when the child can pay for one, or has one in its bag.
    private static bool CanHaveRoom() =>
        Money.pGameCurrency >= CheapestRoom || CommonInventoryData.pInstance?.GetItems(RoomCategory) is { Length: > 0 };

    private void OpenStore()
    {
        if (pIsTutorialOver)
        {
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
        if (pairData.Pairs is { Length: > 0 } && visits >= m_AddRoomTutorialStartCount - 1)
            _AddRoomTutorial.OrNull()?.PlayTutorial();
        else
            pairData.SetValueAndSave(m_AddRoomPairKey, (visits + 1).ToString(CultureInfo.InvariantCulture));
    }
}
