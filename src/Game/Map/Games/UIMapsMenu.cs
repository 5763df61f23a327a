namespace DEZidaz;

using DEZidaz.Certificate;
using DEZidaz.Content;

/// <summary>All lands: the child goes to any that it has reached, and sees the certificates of those that are done.</summary>
public class UIMapsMenu : UIMenu
{
    private const string CertificateButton = "Certificate";

    private UIButton m_CloseButton;
    private CertificateConfig m_CertificateConfig;

    /// <summary>Leaves out what lies beyond the land that the child is learning in.</summary>
    private bool m_DisplayOnlyUnlockedMap;

    /// <summary>Puts the avatar to the last open lesson of a land; otherwise to the first one.</summary>
    private bool m_PlaceAvatarToTheLastUnlockedDot;

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        m_CloseButton.pVisible = newVisible;
        if (newVisible)
        {
            // The lands may have been loaded after the screen.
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
        // It lies beside the row of lands and isn't hidden with it; the back key would find it.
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

    /// <summary>A land and its picture.</summary>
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
