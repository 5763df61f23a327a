namespace DEZidaz.ParentCenter;

using DEZidaz.Content;
using DEZidaz.EndOfContent;

/// <summary>Tells parents what comes after the last lesson, once a child has finished the last land.</summary>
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

    // Always about the child that the other pages show, and no more once its next year is chosen.
    private void Show(UserProductMap? lessons)
    {
        if (lessons == null)
            return;
        var content =
            lessons.SubGroup?.LastOrDefault()?.IsCompleted() == true
                ? m_EndContentData._EndContentData.Find(one => $"{one._Grade}" == lessons.Id)
                : null;
        m_TextWidget.pText = content?._EndContentText ?? "";
        mExternalLinkURL = content == null ? "" : EndContentData.GetExternalLinkURL(content) ?? "";
        m_ExternalLinkBtn.pVisible = mExternalLinkURL.Length > 0;
        if (content != null && EndContentData.GetExternalLinkIcon(content) is { Length: > 0 } icon)
            new ExternalLinkButtonData(icon, m_ExternalLinkBtn).LoadResource();
    }

    /// <summary>The button's picture on its way.</summary>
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
