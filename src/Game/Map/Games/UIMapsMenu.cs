namespace DEZidaz;

using DEZidaz.Certificate;
using DEZidaz.Content;

/// <summary>Menu of all lands: the child can visit those that it has reached, and look at the certificates of completed ones.</summary>
public class UIMapsMenu : UIMenu
{
    private const string CertificateButton = "Certificate";

    private UIButton m_CloseButton;
    private CertificateConfig m_CertificateConfig;

    /// <summary>True if the lands after the one in which the child is learning are left out.</summary>
    private bool m_DisplayOnlyUnlockedMap;

    /// <summary>
    /// True if the avatar starts at the next lesson of the land in which the child is learning; otherwise at the first one.
    /// </summary>
    private bool m_PlaceAvatarToTheLastUnlockedDot;

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        m_CloseButton.pVisible = newVisible;
        if (newVisible)
        {
            // The lands may have been loaded after this screen.
            if (pChildWidgets.Count == 0)
                AddMaps();
            SetExclusive();
            return;
        }
        ResetScrollRect();
        RemoveExclusive();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_CloseButton.pEventTarget = pEventReceiver;
        // The button isn't a child of the row of lands and isn't hidden with it, so the back key would trigger it.
        m_CloseButton.pVisible = pVisible;
        AddMaps();
    }

    protected override void LoadWidget(UIWidget widget)
    {
        base.LoadWidget(widget);
        if (widget.pData is MapUserWidgetData data && data.IsNotLoaded())
            data.LoadResource();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        // The other hand has just opened a land. This tap would only change the stone at which the child arrives there.
        if (ResourceManager.pLevelLoading)
            return;
        if (widget == m_CloseButton)
        {
            pVisible = false;
        }
        else if (widget.Name == CertificateButton)
        {
            widget.pParentWidget!.ResetEffects();
            if (widget.pParentWidget.pData is MapUserWidgetData earned)
                UICertificate.Show(LoginManager.GetUserName(), earned.pProductMap.Name ?? "", null, null);
        }
        else if (widget.pData is MapUserWidgetData { pIsInProgress: true } current && m_PlaceAvatarToTheLastUnlockedDot)
        {
            // The child may be in this land already, at another lesson.
            Map._ActivatedDotIndex = -1;
            Map.GoOnIn(current.pProductMap);
        }
        else if (widget.pData is MapUserWidgetData chosen)
        {
            Map.LoadMap(chosen.pProductMap);
            Map._ActivatedDotIndex = 0;
        }
    }

    private void AddMaps()
    {
        var maps = UserProductMap.pProductMapData?.SubGroup ?? [];
        var completed = UserProductMap.pProductMapData?.GetNumSubProductCompleted() ?? 0;
        for (var i = 0; i < maps.Count && (i <= completed || !m_DisplayOnlyUnlockedMap); i++)
        {
            var item = AddWidget(maps[i].Name ?? "");
            item.pData = new MapUserWidgetData(
                m_CertificateConfig.GetMapsData(maps[i].Name ?? "")?._IconURL ?? "",
                maps[i],
                i > completed,
                i == completed
            )
            {
                pWidget = item,
            };
            item.pState = i > completed ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
            if (item.FindWidget(CertificateButton) is { } certificate)
                certificate.pVisible = i < completed;
            if (i == completed && item.Get<Animator>() is { } animator)
                animator.Trigger("Flash");
        }
    }

    /// <summary>Widget data of a land, with its picture.</summary>
    private sealed class MapUserWidgetData(string icon, UserProductMap map, bool isLocked, bool isInProgress)
        : BundleItemData(icon, "")
    {
        public UserProductMap pProductMap { get; } = map;
        public bool pIsInProgress { get; } = isInProgress;

        public override void OnAllDownloaded()
        {
            base.OnAllDownloaded();
            if (pWidget == null)
                return;
            pWidget.pState = isLocked ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
            pWidget.Name = pProductMap.Name ?? "";
        }

        public override void ShowLoadingItem(bool inShow)
        {
            if (pWidget != null && pWidget.FindWidget("Loading") is { } gear)
                gear.pVisible = inShow;
        }
    }
}
