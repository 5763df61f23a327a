namespace DEZidaz;

/// <summary>Manager of the stack of modal screens. Also tracks which widget each pointer is over.</summary>
[Needs(typeof(PointerSystem))]
public class UIManager : Singleton<UIManager>
{
    private const int BaseSortOrder = 20000;

    /// <summary>Modal screen, with the sorting order to restore when it closes.</summary>
    private sealed record ExclusiveData(UI _UI, int _PreviousSortingOrder, bool _PreviousOverrideSorting);

    // Static, since dialogs may survive scene changes.
    private static readonly List<ExclusiveData> mExclusiveList = [];

    /// <summary>True if the drag threshold still has to be scaled to the screen's pixel density.</summary>
    public bool _UpdatePixelDragThresold = true;
    public float _ReferenceDPI = 115;

    private readonly Dictionary<int, UIWidget> mGlobalMouseOverItem = [];

    static UIManager() => Stage.Resetting += mExclusiveList.Clear;

    public static int GetHighestSortOrder()
    {
        var top = mExclusiveList.FindLast(entry => entry._UI != null);
        return top == null ? BaseSortOrder : top._UI.pCanvas!.Order;
    }

    protected override void Start()
    {
        base.Start();
        UpdateThreshold();
        mExclusiveList.RemoveAll(entry => entry._UI == null);
    }

    public void UpdateThreshold()
    {
        if (!_UpdatePixelDragThresold || Get<PointerSystem>() is not { } system)
            return;
        _UpdatePixelDragThresold = false;
        system.DragThreshold = (int)(system.DragThreshold / _ReferenceDPI * Screen.Dpi);
    }

    public UIWidget? GetGlobalMouseOverItem(int fingerID) => mGlobalMouseOverItem.GetValueOrDefault(fingerID);

    public void SetGlobalMouseOverItem(int pointerID, UIWidget? widget)
    {
        if (widget == null)
            mGlobalMouseOverItem.Remove(pointerID);
        else
            mGlobalMouseOverItem[pointerID] = widget;
    }

    public static void AddToExclusiveListOnTop(UI ui)
    {
        if (pInstance == null || ui.pCanvas == null)
            return;
        var top = GetHighestSortOrder();
        // A screen that is raised again keeps the sorting order that it had before it first became modal.
        var entry = mExclusiveList.Find(other => other._UI == ui)
            ?? new ExclusiveData(ui, ui.pCanvas.Order, ui.pCanvas.HasOwnOrder);
        mExclusiveList.Remove(entry);
        mExclusiveList.Add(entry);
        ui.pCanvas.HasOwnOrder = true;
        ui.pCanvas.Order = top + 1;
        UI._GlobalExclusiveUI = ui;
    }

    public static void RemoveFromExclusiveList(UI ui)
    {
        var entry = mExclusiveList.Find(other => ReferenceEquals(other._UI, ui));
        // Tests the reference, since a screen must leave the list even if its canvas has been destroyed along with it.
        if (entry == null || ReferenceEquals(ui.pCanvas, null))
            return;
        ui.pCanvas.HasOwnOrder = entry._PreviousOverrideSorting;
        ui.pCanvas.Order = entry._PreviousSortingOrder;
        mExclusiveList.Remove(entry);
        UI._GlobalExclusiveUI = mExclusiveList.FindLast(other => other._UI != null)?._UI;
    }
}
