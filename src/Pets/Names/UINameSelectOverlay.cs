/*
 * Swaps the loading widgets for the name widget when UINameSelect has filled its lists. Loading
 * widgets may be missing, but m_NameSelected must be set.
 */
namespace DEZidaz.NameSelection;

/// <summary>Loading overlay, shown until the word lists have arrived.</summary>
public class UINameSelectOverlay : UI
{
    public UIWidget? m_Loading1;
    public UIWidget? m_Loading2;
    public UIWidget? m_Loading3;
    public UIWidget m_NameSelected;

    public void NameListReady()
    {
        foreach (var wheel in new[] { m_Loading1, m_Loading2, m_Loading3 })
            if (wheel != null)
                wheel.pVisible = false;
        m_NameSelected.pVisible = true;
    }
}
