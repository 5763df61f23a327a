namespace DEZidaz;

using System.Collections;
using DEZidaz.Currency;

/// <summary>The end of every mini-game. The simple form has no way back into the game and goes on by itself.</summary>
public class UIRewardsDBZVQ : UIRewardsDB
{
    private const float PollPause = .5f;

    /// <summary>The way to where the coins can be spent; the dialog waits below.</summary>
    public UIWidget? _BtnShopping;
    public string _StoreResourcePathKey = "Store";
    public UILoadOptions _UILoadOptions = UILoadOptions.CURRENT_SCENE;
    public StoreLoader.Selection _StoreToLoad = new();
    public Camera? _ParticleCamera;
    public UIWidget? _ParticleWidget;

    /// <summary>Seconds until the simple form goes on.</summary>
    public float _DelayToCallNext = 1;
    public bool _IsSimpleRewardDB;

    /// <summary>For what the server pays when the game was chosen freely, or completed before.</summary>
    public string _UnlockedModuleName = "";
    public SceneObject? _TicketsParticleGO;
    public SceneObject? _OneTicketsParticleGO;
    public string _OneTicketAnim = "OneTicketAnim";

    /// <summary>What a lesson's task is worth, compared with the same game at other times.</summary>
    public float m_AssignmentRewardMultiplier = 2;

    // The child may be elsewhere when the server has paid.
    private bool mIsAssignment;
    private bool mIsShopping;

    public override void Show(int score, Action? replayCallback, Action? nextCallback, bool isGameWin)
    {
        mIsShopping = false;
        mIsAssignment = Map.pPlayedFrom == PlayedFrom.Assignment;
        base.Show(score, replayCallback, nextCallback, isGameWin);
        // A child that can't play again must be able to leave.
        if (_BtnNext != null)
            _BtnNext.pState = isGameWin || replayCallback == null ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (!isGameWin && _IsSimpleRewardDB)
            StartRoutine(OnNext());
    }

    /// <summary>The game closes the dialog when it begins anew.</summary>
    public override void Replay() => OnReplayCallback?.Invoke();

    /// <summary>The last game of a lesson pays for the whole lesson, in each school year.</summary>
    protected override string GetModuleName()
    {
        if (Map.pIsStepOfLesson && Map.IsLastGameOfCurrentDot())
            return $"Lesson {Map.pCurrentMap!.Id} {Map._ActivatedDotIndex}";
        var isNew = Map.pIsStepOfLesson || Map.pPlayedFrom == PlayedFrom.Assignment;
        return isNew || _UnlockedModuleName.Length == 0 ? base.GetModuleName() : _UnlockedModuleName;
    }

    /// <summary>Heard from the way to the shop on: what is spent there is gone here, too.</summary>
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

    protected override int GetPayoutAmount(int paid) =>
        mIsAssignment ? (int)MathF.Round(paid * m_AssignmentRewardMultiplier) : paid;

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

    /// <summary>Whose coins come only when the child is in the shop already leaves the word to Bruno.</summary>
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
