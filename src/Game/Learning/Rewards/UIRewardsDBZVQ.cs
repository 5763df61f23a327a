namespace DEZidaz;

using System.Collections;
using DEZidaz.Currency;

/// <summary>Reward dialog of the mini-games. The simple form has no replay button and continues by itself.</summary>
public class UIRewardsDBZVQ : UIRewardsDB
{
    private const float PollPause = .5f;

    /// <summary>Button to the shop, where the coins can be spent. The dialog stays open below that.</summary>
    public UIWidget? _BtnShopping;
    public string _StoreResourcePathKey = "Store";
    public UILoadOptions _UILoadOptions = UILoadOptions.CURRENT_SCENE;
    public StoreLoader.Selection _StoreToLoad = new();
    public Camera? _ParticleCamera;
    public UIWidget? _ParticleWidget;

    /// <summary>Time until the simple form continues, in seconds.</summary>
    public float _DelayToCallNext = 1;
    public bool _IsSimpleRewardDB;

    /// <summary>Key for the payout of games that were chosen freely or completed before.</summary>
    public string _UnlockedModuleName = "";
    public SceneObject? _TicketsParticleGO;
    public SceneObject? _OneTicketsParticleGO;
    public string _OneTicketAnim = "OneTicketAnim";

    /// <summary>Factor by which an assignment pays more than the same game at other times.</summary>
    public float m_AssignmentRewardMultiplier = 2;

    private bool mIsShopping;

    public override void Show(int score, Action? replayCallback, Action? nextCallback, bool isGameWin)
    {
        mIsShopping = false;
        base.Show(score, replayCallback, nextCallback, isGameWin);
        // A child who can't play again must be able to leave.
        if (_BtnNext != null)
            _BtnNext.pState = isGameWin || replayCallback == null ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (!isGameWin && _IsSimpleRewardDB)
            StartRoutine(OnNext());
    }

    /// <summary>Keeps the dialog open: the game closes it when it restarts.</summary>
    public override void Replay() => OnReplayCallback?.Invoke();

    /// <summary>The last game of a lesson pays for the whole lesson. The id of the map tells the grades apart.</summary>
    protected override string GetModuleName()
    {
        if (Map.pIsStepOfLesson && Map.IsLastGameOfCurrentDot())
            return $"Lesson {Map.pCurrentMap!.Id} {Map._ActivatedDotIndex}";
        var isNew = Map.pIsStepOfLesson || Map.pPlayedFrom == PlayedFrom.Assignment;
        return isNew || _UnlockedModuleName.Length == 0 ? base.GetModuleName() : _UnlockedModuleName;
    }

    /// <summary>Called when the child's coins change, once it has tapped the button to the shop.</summary>
    public void OnMoneyUpdated()
    {
        if (_TxtTotalTickets == null)
            return;
        if (_TxtTotalTickets._Text != null)
            Tween.Tween.Stop(_TxtTotalTickets._Text.Owner);
        _TxtTotalTickets.pText = $"{Money.pGameCurrency}";
    }

    public override void Exit()
    {
        Money.RemoveNotificationObject(Owner);
        base.Exit();
    }

    protected override void OnDestroy()
    {
        Money.RemoveNotificationObject(Owner);
        base.OnDestroy();
    }

    protected override float pPayoutFactor =>
        Map.pPlayedFrom == PlayedFrom.Assignment ? m_AssignmentRewardMultiplier : 1;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _BtnShopping)
            return;
        mIsShopping = true;
        Money.AddNotificationObject(Owner);
        if (Utilities.IsConnectedToWWW())
            StoreLoader.Load(_StoreResourcePathKey, _StoreToLoad, _UILoadOptions);
        else
            ConnectivityMonitor.ForceCheck();
    }

    /// <summary>Stays silent if the payout arrives when the child is already in the shop, where Bruno speaks.</summary>
    protected override void PlayRewardVO()
    {
        if (!mIsShopping)
            base.PlayRewardVO();
    }

    protected override void PlayTicketAnimation()
    {
        var isOne = mPayoutAmount <= 1;
        var effects = isOne ? _OneTicketsParticleGO : _TicketsParticleGO;
        if (effects != null)
            effects.Active = true;
        _Animator!.Trigger(isOne ? _OneTicketAnim : _TicketAnim);
    }

    protected override void OnTicketCounterAnimationDone(object? obj)
    {
        base.OnTicketCounterAnimationDone(obj);
        if (_IsSimpleRewardDB)
            StartRoutine(OnNext());
    }

    protected override void PlayParticles()
    {
        base.PlayParticles();
        ShowParticlePicture(true);
    }

    protected override void StopParticles()
    {
        base.StopParticles();
        if (_ParticleCamera != null && Owner.IsActive)
            StartRoutine(CheckForAliveParticles());
    }

    private IEnumerator OnNext()
    {
        yield return Wait.Seconds(_DelayToCallNext);
        Next();
    }

    private IEnumerator CheckForAliveParticles()
    {
        foreach (var particles in _Particles)
            while (particles != null && particles.IsAlive)
                yield return Wait.Seconds(PollPause);
        ShowParticlePicture(false);
    }

    private void ShowParticlePicture(bool isShown)
    {
        if (_ParticleCamera == null)
            return;
        _ParticleCamera.Enabled = isShown;
        if (_ParticleWidget != null)
            _ParticleWidget.pVisible = isShown;
    }
}
