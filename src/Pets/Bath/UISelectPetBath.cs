namespace DEZidaz.Pet.Activity;

using DEZidaz.CommonInventory;

/// <summary>The screen of the bath: its soaps, and the button of the shower, which lights up when there is foam enough.</summary>
public class UISelectPetBath : UIInventorySelect
{
    /// <summary>Attribute of a soap that holds the address of its foam.</summary>
    private const string FoamAttribute = "Foam";

    public UIButton? m_BtnShower;
    public PetBathShower? m_PetBathShower;
    public PetBathSponge? m_PetBathSponge;
    public Image? m_ShowerButtonHighlightBackground;
    public Color m_ShowerButtonActiveColor = Color.White;

    /// <summary>What comes after the soap, unless there is foam enough already.</summary>
    public SoundClip? _ScrubVO;

    /// <summary>The foam of soaps that name none.</summary>
    public Template? _Foam;

    private Color mShowerButtonDefaultColor;

    public BathBubbleLayer3D _BubbleLayer { get; } = new();

    /// <summary>Lights the button of the shower.</summary>
    public void ApplyEffect(bool inOn)
    {
        if (m_ShowerButtonHighlightBackground == null)
            return;
        m_ShowerButtonHighlightBackground.Color = inOn ? m_ShowerButtonActiveColor : mShowerButtonDefaultColor;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (m_ShowerButtonHighlightBackground != null)
            mShowerButtonDefaultColor = m_ShowerButtonHighlightBackground.Color;
        _BubbleLayer.pUI = this;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_BtnShower && m_PetBathShower != null)
            m_PetBathShower.OnActivate();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        if (widget == null || widget == mSelectedItem)
            return;
        base.OnSelected(widget, fromUI);
        if (m_PetBathSponge == null || widget.pData is not InventorySelectItemData entry)
            return;
        m_PetBathSponge.pCanStartBrushing = true;
        Speech.Say(m_PetBathSponge.mBathManager.OrNull()?.FindNextStep(_ScrubVO) ?? _ScrubVO);
        Load<Texture>(entry.pTextResName, m_PetBathSponge.SetIconTexture);
        Load<Template>(entry.pItemData.GetAttribute(FoamAttribute, ""), foam =>
            _BubbleLayer.SetBubbleParticle(foam == null ? _Foam : foam)
        );
    }

    // Null where there is none.
    private void Load<T>(string? address, Action<T?> use)
        where T : Zidaz.Asset
    {
        var soap = mSelectedItem;
        if (string.IsNullOrEmpty(address))
            use(null);
        else
            ResourceManager.LoadAssetFromBundle(address, Loaded<T>.Then(this, asset =>
                {
                    // Another one may have been chosen meanwhile.
                    if (mSelectedItem == soap)
                        use(asset);
                }), typeof(T));
    }
}
