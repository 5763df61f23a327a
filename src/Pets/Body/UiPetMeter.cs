namespace DEZidaz.Pet;

/// <summary>Display of the pet's name and needs (as progress bars), usually part of the avatar's toolbar.</summary>
public class UiPetMeter : UI
{
    /// <summary>Each need refers to its bar by index.</summary>
    public UIProgressBar[] m_Meters;
    public UIWidget? m_PetAgeMeterBtn;
    public Text? m_PetNameText;

    public override void Initialize(UI? parentUI)
    {
        base.Initialize(parentUI);
        if (RaisedPetManager.pCurPetData is { pStage: RaisedPetStage.EGGINHAND } && m_PetAgeMeterBtn != null)
            m_PetAgeMeterBtn.pVisible = false;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != m_PetAgeMeterBtn)
            return;
        ZVInput.ResetInputAxes();
        // Closed by the child: stay hidden when the parent panel is shown again.
        _Visible = false;
    }

    public void SetPetName(string? inName)
    {
        if (m_PetNameText != null)
            m_PetNameText.Content = inName ?? "";
    }

    public void SetMeter(int inIndex, float inValue)
    {
        if (inIndex < m_Meters.Length)
            m_Meters[inIndex].pProgress = inValue;
    }

    public void AttachToToolbar()
    {
        if (AvAvatar.pToolbar != null)
            Owner.SetParent(AvAvatar.pToolbar);
        Owner.Active = true;
    }

    /// <summary>Detaches the display, which keeps its position until it is moved.</summary>
    public void DetachFromToolbar()
    {
        Owner.SetParent(null);
        Owner.Active = true;
    }

    public void RefreshAll() => SetPetName(null);
}
