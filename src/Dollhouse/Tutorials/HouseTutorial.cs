namespace DEZidaz;

using ZVQMiniGames;

/// <summary>Base class of the tutorials in the house, with a guide hand and steps in the shop.</summary>
public abstract class HouseTutorial : TutorialManager
{
    public HintManager _HintManager;

    public bool pIsTutCompleted => TutorialComplete() || IsTutorialRewarded();

    /// <summary>True if the child has already seen the tutorial.</summary>
    public abstract bool IsTutorialRewarded();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _HintManager.OnHintPlay -= ShowHint;
        _StepEndedEvent -= OnTutStepEnded;
    }

    public override void PlayTutorial()
    {
        _HintManager.OnHintPlay += ShowHint;
        _StepEndedEvent += OnTutStepEnded;
        base.PlayTutorial();
    }

    /// <summary>Called to show the guide hand for the current step. A touch hides it until the child hesitates again.</summary>
    protected abstract void ShowHint();

    protected void PointSoon()
    {
        _HintManager.Stop();
        _HintManager.EnableHint(true);
        _HintManager.HintSoon();
    }

    /// <summary>Advances the tutorial by the shop's events, and disables the shop's menu of categories.</summary>
    protected void Follow(UIStore store)
    {
        store._UIStoreCategoryMenu.pState = WidgetState.NOT_INTERACTIVE;
        store._SyncPopup.OnPopUpSyncUIClosed += (success, _) =>
        {
            if (success)
                TutorialManagerAsyncMessage("PurchaseDone");
        };
        store.OnStoreLoadedEvent += (_, _, _) => TutorialManagerAsyncMessage("StoreLoaded");
    }

    protected virtual void EndPlaying()
    {
        _HintManager.OnHintPlay -= ShowHint;
        _HintManager.Stop();
    }

    private void OnTutStepEnded(int index, string name, bool hasQuit)
    {
        if (index >= _TutSteps.Length - 1)
            EndPlaying();
    }
}
