namespace DEZidaz.ParentCenter;

using DEZidaz.Content;
using DEZidaz.EndOfContent;

/// <summary>Screen that tells parents what follows the last lesson, once a child has completed the last land.</summary>
public class UIParentCenterHomePage : UI
{
    private UIWidget m_TextWidget;
    private UIButton m_ExternalLinkBtn;
    private EndContentData m_EndContentData;

    private string mExternalLinkURL = "";

    protected override void OnInitialize()
    {
        base.OnInitialize();
        Show(UserProductMap.pProductMapData);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (ParentCenterManager.pInstance is { } manager)
            manager.OnUserProductMapLoaded += Show;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (ParentCenterManager.pInstance is { } manager)
            manager.OnUserProductMapLoaded -= Show;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_ExternalLinkBtn && mExternalLinkURL.Length > 0)
            Documents.Open(mExternalLinkURL);
    }

    // Follows the child that the other pages show. The text disappears once the child's next school year is selected.
    private void Show(UserProductMap? lessons)
    {
        if (lessons == null)
            return;
        var content =
            lessons.SubGroup?.LastOrDefault()?.IsCompleted() == true
                ? m_EndContentData._EndContentData.Find(one => $"{one._Grade}" == lessons.Id)
                : null;
        m_TextWidget.pText = string.Format(
            System.Globalization.CultureInfo.CurrentCulture,
            content?._EndContentText ?? "",
            ParentCenterManager.pInstance?.pCurrentChildName
        );
        mExternalLinkURL = content == null ? "" : EndContentData.GetExternalLinkURL(content) ?? "";
        m_ExternalLinkBtn.pVisible = mExternalLinkURL.Length > 0;
        if (content != null && EndContentData.GetExternalLinkIcon(content) is { Length: > 0 } icon)
            new ExternalLinkButtonData(icon, m_ExternalLinkBtn).LoadResource();
    }

    /// <summary>Loads the icon of the button.</summary>
    private sealed class ExternalLinkButtonData : BundleItemData
    {
        public ExternalLinkButtonData(string icon, UIButton button)
            : base(icon, "")
        {
            pWidget = button;
            ShowLoadingItem(true);
        }

        public override void OnAllDownloaded()
        {
            base.OnAllDownloaded();
            ShowLoadingItem(false);
        }

        public override void ShowLoadingItem(bool inShow)
        {
            if (pWidget != null && pWidget.FindWidget("Loading") is { } gear)
                gear.pVisible = inShow;
        }
    }
}
