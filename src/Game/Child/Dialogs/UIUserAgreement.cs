namespace UserAgreement;

using DEZidaz;

/// <summary>Dialog for accepting the terms and the privacy policy. The OK button is enabled by ticking the box.</summary>
public class UIUserAgreement : UIPopup
{
    public string _TermsAndConditionsURL = Documents.TermsAndConditions;
    public string _PrivacyPolicyURL = Documents.PrivacyPolicy;
    public UIToggleButton? _BtnAgreeTerms;
    public UIButton? _OkBtn;
    public UIButton? _BtnAniTermsConditions;
    public UIButton? _BtnPrivacyPolicy;

    public Action? OnUserPolicyAccepted { get; set; }

    public void OnTermsAndConditionsAnswerSubmitted(bool isCorrectAnswer) =>
        Documents.OpenIfRight(_TermsAndConditionsURL, isCorrectAnswer);

    public void OnPrivacyPolicyAnswerSubmitted(bool isCorrectAnswer) =>
        Documents.OpenIfRight(_PrivacyPolicyURL, isCorrectAnswer);

    protected override void Start()
    {
        base.Start();
        SetOk(false);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _OkBtn)
        {
            OnUserPolicyAccepted?.Invoke();
            pVisible = false;
        }
        else if (widget == _BtnAgreeTerms)
            SetOk(_BtnAgreeTerms.pChecked);
        else if (widget == _BtnAniTermsConditions)
            Documents.Open(_TermsAndConditionsURL);
        else if (widget == _BtnPrivacyPolicy)
            Documents.Open(_PrivacyPolicyURL);
    }

    private void SetOk(bool enabled)
    {
        if (_OkBtn != null)
            _OkBtn.pState = enabled ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }
}
