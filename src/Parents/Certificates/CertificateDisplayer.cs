namespace DEZidaz.ParentCenter;

using DEZidaz.Certificate;

/// <summary>The certificates of each child, land by land.</summary>
public class CertificateDisplayer : UI
{
    private const string Record = "Global";

    private UIDropDown m_ChildSelection;
    private UIMenu m_MapSelection;
    private CertificateConfig m_CertificateData;
    private string m_LoadingWidgetName = "LoadingWidget";

    private string mPreviousSelectedChildWidgetName = "";

    /// <summary>Name of the chosen child.</summary>
    private string ChildName => m_ChildSelection.pSelectedWidget == null ? "" : m_ChildSelection.pSelectedWidget.pText;

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(true);
        m_MapSelection.ResetScrollRect();
        // Choosing the child asks for its lands.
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
            // The page goes on showing the child from before.
            ParentCenterManager.PopulateChildSelection(m_ChildSelection, mPreviousSelectedChildWidgetName);
            return;
        }
        RememberChild();
        m_MapSelection.ClearChildren();
        foreach (var map in root.SubGroup ?? [])
        {
            var item = m_MapSelection.AddWidget(map.Name ?? "");
            item.pText = item.Name;
            item.pState = map.IsCompleted() ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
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
        else if (
            m_ChildSelection.pSelectedWidget.OrNull() is { } child
            && child.Name != mPreviousSelectedChildWidgetName
        )
        {
            if (ParentCenterManager.pInstance is { } manager)
                manager.GetChildUserProductMap(child.pData as string ?? "");
        }
    }

    public void DisplayCertificate(UIWidget map)
    {
        m_MapSelection.pState = WidgetState.NOT_INTERACTIVE;
        var child =
            m_ChildSelection.pSelectedWidget == null ? "" : m_ChildSelection.pSelectedWidget.pData as string ?? "";
        if (child.Length == 0 || child == UserInfo.pInstance?.UserID)
        {
            UICertificate.Show(
                ChildName,
                map.Name,
                UserInfo.pInstance?.UserID ?? "",
                UserState.pPairData,
                CertificateClosed,
                CertificateClosed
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

    /// <summary>The next one can be chosen.</summary>
    public void CertificateClosed()
    {
        if (m_MapSelection != null)
            m_MapSelection.pState = WidgetState.INTERACTIVE;
    }

    private void OnUserPairDataLoded(PairData? record, string child, string map)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (this == null)
            return;
        if (record != null)
        {
            UICertificate.Show(ChildName, map, child, record, CertificateClosed, CertificateClosed);
            return;
        }
        ZVDebug.LogError("-----WEB SERVICE CALL GetPairData FAILED!!!");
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
        manager.OnUserProductMapLoaded -= OnUserProductMapLoaded;
        if (isOn)
            manager.OnUserProductMapLoaded += OnUserProductMapLoaded;
    }
}
