namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>First page for the child alone: its name, a friend's voice, and one big button with a guide hand. No reading needed.</summary>
public class UIFUEHello : LoginPage
{
    public UIWidget? _TxtName;
    public UIButton? _BtnGo;

    /// <summary>Voice-over for schoolchildren, who know what a button is.</summary>
    public SoundClip[] _SchoolVO;

    /// <summary>Guide hand that taps the button.</summary>
    public SceneObject? _Hand;

    /// <summary>Seconds until the first reminder; each further interval is longer by this time.</summary>
    public float _RemindAfter = 12;

    private double mNextReminder;
    private int mReminders;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (ProductSettingsZVQ.pGrade >= Grade.First && _SchoolVO.Length > 0)
        {
            _PageVO = _SchoolVO;
            if (_Hand != null)
                _Hand.Active = false;
        }
        // Hides the login page from which the child may have come.
        ShowPage(_ => null, false);
        if (_TxtName == null)
            return;
        _TxtName.pText = LoginManager.GetCurrentActiveChildName();
        _TxtName.pVisible = UserInfo.pInstance != null && LoginManager.GetUserName() != "Guest";
    }

    protected override void Start()
    {
        base.Start();
        mNextReminder = Clock.Real + _RemindAfter;
        if (_Hand != null)
        {
            var place = _Hand.Transform.LocalPosition;
            Tween.Tween.MoveLocalTo(
                _Hand,
                place,
                place + new Vector3(-26, 30, 0),
                new TweenParam(.45f, -1, true, EaseType.EaseInOutSine)
            );
        }
        if (_BtnGo != null)
            Tween.Tween.ScaleTo(
                _BtnGo.Owner,
                Vector3.One,
                new Vector3(1.06f, 1.06f, 1),
                new TweenParam(.9f, -1, true, EaseType.EaseInOutSine)
            );
    }

    protected override void Update()
    {
        base.Update();
        if (Clock.Real < mNextReminder)
            return;
        mNextReminder = Clock.Real + _RemindAfter * (++mReminders + 1);
        Remind();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _BtnGo)
            return;
        pState = WidgetState.NOT_INTERACTIVE;
        Destroy(Owner);
        FUEManager.OnStepComplete();
    }
}
