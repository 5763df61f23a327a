/*
 * Lets a parent pick a child, a school year and a land, and opens the certificate for them.
 * Selecting a child makes OnSelected request its lands, and the answer reaches
 * OnUserProductMapLoaded through an event of ParentCenterManager. The lands are drawn at once,
 * then OfferYears enables more of them and fills the year menu when the child's record is there.
 * HasEarned decides from mRecord and mOwnYear which lands can be selected, so these fields and
 * mLands must belong to the same child.
 */
namespace DEZidaz.ParentCenter;

using DEZidaz.Certificate;

/// <summary>Screen of the children's certificates: one for each land, also from other school years.</summary>
public class CertificateDisplayer : UI
{
    private const string Record = "Global";

    private UIDropDown m_ChildSelection;
    private UIDropDown m_YearSelection;
    private UIMenu m_MapSelection;
    private CertificateConfig m_CertificateData;
    private string m_LoadingWidgetName = "LoadingWidget";

    /// <summary>Names of the school years.</summary>
    private string[] m_Years = [];

    /// <summary>
    /// Changes only when lands have arrived, so it names the child on the page, not one whose
    /// request is still running. Empty makes OnSelected treat any named child as new.
    /// </summary>
    private string mPreviousSelectedChildWidgetName = "";
    private List<UserProductMap> mLands = [];
    /// <summary>
    /// Null until the child's record is there; HasEarned then goes by completed lands of the
    /// child's own year alone.
    /// </summary>
    private PairData? mRecord;
    private Grade mOwnYear;
    /// <summary>
    /// Year on display, which may differ from mOwnYear after a choice in the year menu.
    /// </summary>
    private Grade mYear;

    /// <summary>ID of the selected child.</summary>
    private string Child =>
        m_ChildSelection.pSelectedWidget == null ? "" : m_ChildSelection.pSelectedWidget.pData as string ?? "";

    /// <summary>Name of the selected child.</summary>
    private string ChildName => m_ChildSelection.pSelectedWidget == null ? "" : m_ChildSelection.pSelectedWidget.pText;

    protected override void OnEnable()
    {
        base.OnEnable();
        // Must come before the children are filled in, since selecting one sends a request whose
        // answer arrives through this event.
        Listen(true);
        m_MapSelection.ResetScrollRect();
        // Selecting a child also requests its lands.
        mPreviousSelectedChildWidgetName = "";
        ParentCenterManager.PopulateChildSelection(m_ChildSelection);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Listen(false);
    }

    public virtual void OnUserProductMapLoaded(UserProductMap? root)
    {
        if (root == null)
        {
            // The page still shows the previous child.
            ParentCenterManager.PopulateChildSelection(m_ChildSelection, mPreviousSelectedChildWidgetName);
            return;
        }
        // Only done after a successful answer, because the failure branch above needs the earlier
        // name.
        RememberChild();
        mLands = root.SubGroup ?? [];
        // Dropped before ShowLands, or the previous child's certificates would enable lands of
        // this one.
        mRecord = null;
        mYear = mOwnYear = LoginManager.GetGrade(Child) ?? ProductSettingsZVQ.pGrade;
        ShowLands();
        // Hidden until OfferYears knows whether there is more than one year to choose from.
        m_YearSelection.pVisible = false;
        var child = Child;
        if (IsPlaying(child))
            OfferYears(UserState.pPairData);
        else
            PairDataConfig.pInstance?.Load(
                Record,
                (record, _) =>
                {
                    // A late answer is dropped if another child has been selected meanwhile, as
                    // mLands may no longer match the record.
                    if (this != null && child == Child)
                        OfferYears(record);
                },
                null,
                false,
                child
            );
    }

    /// <summary>
    /// Called with the child's record, which contains its certificates: enables their lands, and fills the menu of school years with the
    /// child's own and others in which it has earned some.
    /// </summary>
    private void OfferYears(PairData? record)
    {
        mRecord = record;
        // Only enables: ShowLands has already disabled the rest. It also named each entry after
        // its land, so the search finds one for every land in mLands.
        foreach (var land in mLands.Where(land => HasEarned(land, mYear)))
            m_MapSelection.FindWidget(land.Name ?? "")!.pState = WidgetState.INTERACTIVE;
        m_YearSelection._Menu.ClearChildren();
        // The position in m_Years is cast to Grade, so the names must be in the order of that
        // enum.
        foreach (var (index, name) in m_Years.Index())
        {
            var year = (Grade)index;
            // The own year is offered even without a certificate, so that the parent can return to
            // it.
            if (year != mOwnYear && !mLands.Exists(land => HasEarned(land, year)))
                continue;
            var entry = m_YearSelection._Menu.AddWidget(name);
            entry.pText = name;
            entry.pData = year;
            // Selecting this entry reloads nothing, since OnSelected ignores the year that is
            // already shown.
            if (year == mYear)
                m_YearSelection.pSelectedWidget = entry;
        }
        // With the own year alone there is one entry and the menu stays hidden; one more year with
        // a certificate makes two, and it appears.
        m_YearSelection.pVisible = m_YearSelection._Menu.pChildWidgets.Count > 1;
    }

    /// <summary>True for a completed land. Its certificate stays, even if a new version has added a game to the land since.</summary>
    private bool HasEarned(UserProductMap land, Grade year) =>
        year == mOwnYear && land.IsCompleted() || mRecord?.GetStringValue(land.Name + year, "") is { Length: > 0 };

    private void ShowLands()
    {
        m_MapSelection.ClearChildren();
        foreach (var map in mLands)
        {
            var item = m_MapSelection.AddWidget(map.Name ?? "");
            item.pText = m_CertificateData.GetDisplayName(item.Name);
            item.pState = HasEarned(map, mYear) ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
            if (m_CertificateData.GetMapsData(item.Name) is { } data)
                ResourceManager.LoadAssetFromBundle(
                    data._IconURL,
                    Loaded<Texture>.Then(item, icon => OnIconLoaded(item, icon)),
                    typeof(Texture)
                );
        }
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null)
            return;
        if (fromUI == m_MapSelection)
        {
            DisplayCertificate(widget);
        }
        else if (fromUI == m_YearSelection)
        {
            if (widget.pData is not Grade year || year == mYear)
                return;
            mYear = year;
            // Needs no request, because mRecord holds the certificates of all years.
            ShowLands();
        }
        else if (
            m_ChildSelection.pSelectedWidget.OrNull() is { } child
            && child.Name != mPreviousSelectedChildWidgetName
        )
        {
            // The page keeps the old child's lands until the answer arrives in
            // OnUserProductMapLoaded.
            if (ParentCenterManager.pInstance is { } manager)
                manager.GetChildUserProductMap(child.pData as string ?? "");
        }
    }

    public void DisplayCertificate(UIWidget map)
    {
        // Blocks a second selection until CertificateClosed runs, so every way out of this method
        // has to lead there.
        m_MapSelection.pState = WidgetState.NOT_INTERACTIVE;
        var child = Child;
        // The active child's record is already in memory; for another child it has to be loaded
        // first.
        if (IsPlaying(child))
        {
            UICertificate.Show(
                ChildName,
                map.Name,
                UserInfo.pInstance?.UserID ?? "",
                UserState.pPairData,
                CertificateClosed,
                CertificateClosed,
                mYear
            );
            return;
        }
        UICursorManager.ShowExclusiveLoadingGear(true);
        PairDataConfig.pInstance?.Load(
            Record,
            (record, _) => OnUserPairDataLoded(record, child, map.Name),
            null,
            false,
            child
        );
    }

    /// <summary>Called when a certificate has been closed, so that another one can be selected.</summary>
    public void CertificateClosed()
    {
        if (m_MapSelection != null)
            m_MapSelection.pState = WidgetState.INTERACTIVE;
    }

    /// <summary>
    /// No selected child counts as the active one, as Child is empty then.
    /// </summary>
    private static bool IsPlaying(string child) => child.Length == 0 || child == UserInfo.pInstance?.UserID;

    private void OnUserPairDataLoded(PairData? record, string child, string map)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (this == null)
            return;
        if (record != null)
        {
            UICertificate.Show(ChildName, map, child, record, CertificateClosed, CertificateClosed, mYear);
            return;
        }
        ZVDebug.LogError("-----WEB SERVICE CALL GetPairData FAILED!!!");
        // No certificate was opened that could be closed, so the list is released here.
        CertificateClosed();
    }

    private void OnIconLoaded(UIWidget item, Texture? icon)
    {
        if (icon == null)
            return;
        if (item.FindWidget(m_LoadingWidgetName, recursive: false) is { } gear)
            gear.pVisible = false;
        item.pTexture = icon;
    }

    private void RememberChild()
    {
        if (m_ChildSelection.pSelectedWidget.OrNull() is { } child)
            mPreviousSelectedChildWidgetName = child.Name;
    }

    private void Listen(bool isOn)
    {
        if (ParentCenterManager.pInstance is not { } manager || manager == null)
            return;
        // Removing first keeps a repeated call from subscribing twice; removing a handler that
        // isn't there does nothing.
        manager.OnUserProductMapLoaded -= OnUserProductMapLoaded;
        if (isOn)
            manager.OnUserProductMapLoaded += OnUserProductMapLoaded;
    }
}
