namespace DEZidaz;

using ZVQMiniGames;

/// <summary>What both guides through the house have in common: a hand, and a way through the shop.</summary>
public abstract class HouseTutorial : TutorialManager
{
    public HintManager _HintManager;

    public bool pIsTutCompleted => TutorialComplete() || IsTutorialRewarded();

    /// <summary>The child has been led here before.</summary>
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

    /// <summary>A touch ends the hand's show; it comes again when the child waits.</summary>
    protected abstract void ShowHint();

    protected void PointSoon()
    {
        _HintManager.Stop();
        _HintManager.EnableHint(true);
        _HintManager.HintSoon();
    }

    /// <summary>The shop tells how far the child is, and has only the shelf that it needs.</summary>
    protected void Follow(UIStore store)
    {
        store._UIStoreCategoryMenu.pState = WidgetState.NOT_INTERACTIVE;
        store._SyncPopup.OnPopUpSyncUIClosed += (_, _) => TutorialManagerAsyncMessage("PurchaseDone");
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
