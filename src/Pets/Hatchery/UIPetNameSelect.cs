/*
 * Lets a child choose a pet's name and reports the result to _MsgObject. Confirming sends
 * OnNameSelected with the name, and the back button sends OnStepBack; either way the screen then
 * destroys itself. The OK button starts out disabled.
 */
namespace DEZidaz.Pet;

using DEZidaz.NameSelection;

/// <summary>Screen for naming a pet.</summary>
public class UIPetNameSelect : UINameSelect
{
    public UIWidget m_TxtItsABoy;
    public UIWidget m_TxtItsAGirl;
    public SoundClip? _BoyVO;
    public SoundClip? _GirlVO;

    public void SetGender(Gender inGender)
    {
        m_TxtItsABoy.pVisible = inGender == Gender.Male;
        m_TxtItsAGirl.pVisible = inGender != Gender.Male;
    }

    public override void OnNamesLoaded()
    {
        base.OnNamesLoaded();
        if (m_BtnOk != null && m_BtnOk.pAnim2D != null)
            m_BtnOk.pAnim2D.Play("AnimFlash");
    }

    public override void SelectNameDone()
    {
        base.SelectNameDone();
        // The name is read from this screen, so it has to be sent before the screen is destroyed.
        if (_MsgObject != null)
            _MsgObject.Send("OnNameSelected", GetNameSelected());
        Destroy(Owner);
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (m_BtnOk != null)
            m_BtnOk.pState = WidgetState.DISABLED;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        // Remember this first: confirming a name destroys the screen and its buttons.
        var isBack = widget == _BackButton;
        base.OnClick(widget, eventData);
        // The gender texts can be tapped to hear them, for children who can't read.
        if (widget == m_TxtItsABoy || widget == m_TxtItsAGirl)
            Speech.Say(widget == m_TxtItsABoy ? _BoyVO : _GirlVO);
        if (!isBack)
            return;
        if (_MsgObject != null)
            _MsgObject.Send("OnStepBack");
        Destroy(Owner);
        // Stops speech that is still playing, which would otherwise outlast the screen.
        SoundChannel.StopPool(Speech.Pool);
    }
}
