namespace DEZidaz.Pet.Activity;

using DEZidaz.CommonInventory;

/// <summary>
/// Screen of the bath: the soap menu and the shower button, which lights up once there is enough foam.
/// </summary>
public class UISelectPetBath : UIInventorySelect
{
    /// <summary>Item attribute with the address of the soap's foam template.</summary>
    private const string FoamAttribute = "Foam";

    public UIButton? m_BtnShower;
    public PetBathShower? m_PetBathShower;
    public PetBathSponge? m_PetBathSponge;
    public Image? m_ShowerButtonHighlightBackground;
    public Color m_ShowerButtonActiveColor = Color.White;

    /// <summary>Voice-over that asks the child to use the sponge, unless there is enough foam already.</summary>
    public SoundClip? _ScrubVO;

    /// <summary>Default foam, for soaps that don't name one.</summary>
    public Template? _Foam;

    private Color mShowerButtonDefaultColor;

    public BathBubbleLayer3D _BubbleLayer { get; } = new();

    /// <summary>Highlights the shower button.</summary>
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

    // Loads an asset of the selected soap; passes null if it has none.
    private void Load<T>(string? address, Action<T?> use)
        where T : Zidaz.Asset
    {
        var soap = mSelectedItem;
        if (string.IsNullOrEmpty(address))
            use(null);
        else
            ResourceManager.LoadAssetFromBundle(address, Loaded<T>.Then(this, asset =>
                {
                    // Ignore the asset if another soap has been selected in the meantime.
                    if (mSelectedItem == soap)
                        use(asset);
                }), typeof(T));
    }
}
