namespace DEZidaz.Pet;

/// <summary>The pet's name and its needs as bars, mostly below the avatar's own buttons.</summary>
public class UiPetMeter : UI
{
    /// <summary>Each need names its bar by number.</summary>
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
        // Closed by the child: the bars stay hidden when the panel opens again.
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

    /// <summary>It stays where it is until somebody moves it.</summary>
    public void DetachFromToolbar()
    {
        Owner.SetParent(null);
        Owner.Active = true;
    }

    public void RefreshAll() => SetPetName(null);
}
