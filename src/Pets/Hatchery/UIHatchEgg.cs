namespace DEZidaz.Pet.Hatching;

/// <summary>Start screen of the hatchery: begins with the egg, or leads back to the barn.</summary>
public class UIHatchEgg : UI
{
    public UIWidget m_BtnHatchEgg;
    public HatchManager m_HatchManager;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_BtnHatchEgg)
            m_HatchManager.OnStepComplete();
        else if (widget == _BackButton)
            m_HatchManager.OnStepBack();
    }
}
