namespace MyFriends;

using DEZidaz;

/// <summary>The friends' place: beside the friends themselves it has their books. Who comes back from a book finds the shelf open.</summary>
public class UIMyFriends : UI
{
    private UIWidget m_BtnStoryBooks;
    private UI m_UIStorybook;
    private string m_StorybookScene = "RtlStorybookZVQ";

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_UIStorybook.pVisible = false;
        if (FUEManager.pInstance != null && !FUEManager.pIsComplete) pVisible = false;
        else if (ResourceManager.pLastLevel == m_StorybookScene) m_UIStorybook.pVisible = true;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_BtnStoryBooks) m_UIStorybook.pVisible = true;
    }
}
