namespace DEZidaz.ParentCenter;

using DEZidaz.EndOfContent;

/// <summary>Tells parents what comes after the last lesson, once their child has finished the last land.</summary>
public class UIParentCenterHomePage : UI
{
    private UIWidget m_TextWidget;
    private UIButton m_ExternalLinkBtn;
    private EndContentData m_EndContentData;

    private string mExternalLinkURL = "";

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (
            UserProductMap.pProductMapData?.SubGroup?.LastOrDefault()?.IsCompleted() != true
            || m_EndContentData.GetCurrentGradeEndContent() is not { } content
        )
            return;
        m_TextWidget.pText = content._EndContentText;
        mExternalLinkURL = EndContentData.GetExternalLinkURL(content) ?? "";
        if (mExternalLinkURL.Length > 0)
            m_ExternalLinkBtn.pVisible = true;
        if (EndContentData.GetExternalLinkIcon(content) is { Length: > 0 } icon)
            new ExternalLinkButtonData(icon, m_ExternalLinkBtn).LoadResource();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_ExternalLinkBtn && mExternalLinkURL.Length > 0)
            Documents.Open(mExternalLinkURL);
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
