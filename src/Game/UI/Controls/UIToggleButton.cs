namespace DEZidaz;

/// <summary>Toggle button. Within a group of its screen, only one can be checked at a time, like radio buttons.</summary>
public class UIToggleButton : UIButton
{
    public bool _Checked;
    public bool _Grouped;
    public string _GroupName;
    public Image? _Checkmark;
    public UIEffects _CheckedEffects;
    public UIEffects _CheckedDisabledEffects;

    public bool pChecked
    {
        get;
        set
        {
            _Checked = value;
            if (field == value)
                return;
            field = value;
            if (_Checkmark != null)
                _Checkmark.Owner.Active = value;
            SelectEffect();
            if (_Grouped && value && pParentUI != null)
                pParentUI.UncheckOtherToggleButtonsInGroup(_GroupName, this);
            pEventTarget?.TriggerOnCheckedChanged(this, value);
        }
    }

    public override void Initialize(UI? parentUI, UIWidget? parentWidget)
    {
        var previous = pParentUI;
        base.Initialize(parentUI, parentWidget);
        if (!_Grouped)
            return;
        if (previous != null)
            previous.UnregisterToggleButtonInGroup(_GroupName, this);
        if (parentUI != null)
            parentUI.RegisterToggleButtonInGroup(_GroupName, this);
    }

    public override void SetParamsFromPublicVariables()
    {
        base.SetParamsFromPublicVariables();
        pChecked = _Checked;
    }

    /// <summary>Toggles the button. In a group, a click never unchecks it, so that there is always a selection.</summary>
    public override void OnPointerClick(PointerEvent eventData)
    {
        if (!IsPointerValid(eventData))
            return;
        if (pInteractableInHierarchy && !mIsDragging)
            pChecked = _Grouped || !pChecked;
        base.OnPointerClick(eventData);
    }

    public override void FillAllEffectReferences()
    {
        base.FillAllEffectReferences();
        FillEffectReferences(_CheckedEffects);
        FillEffectReferences(_CheckedDisabledEffects);
    }

    protected override void SelectEffect()
    {
        if (pChecked)
            ApplyEffect(mStateInHierarchy == WidgetState.DISABLED ? _CheckedDisabledEffects : _CheckedEffects);
        else
            base.SelectEffect();
    }
}
