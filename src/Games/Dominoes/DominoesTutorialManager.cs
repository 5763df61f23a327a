namespace ZVQMiniGames.Dominoes;

/// <summary>
/// Tutorial for the first domino of a child's first match: matching words blink until the child has picked the domino up and placed it.
/// </summary>
public class DominoesTutorialManager : TutorialManager
{
    public const string PickStep = "PickDomino";
    public const string DrawStep = "FlashDrawDomino";
    public const string PlaceStep = "PlaceDomino";

    public DominoesController m_DominoesController;
    public DominoSelector m_DominoSelector;

    /// <summary>The half in the child's hand that matches the chain.</summary>
    private Pips? mMatchingPips;

    protected override void Start()
    {
        base.Start();
        _StepStartedEvent += StepStartedEvent;
        _StepEndedEvent += OnStepEnded;
    }

    /// <summary>Called when a step starts, which also happens again whenever the child has waited for a while.</summary>
    private void StepStartedEvent(int stepIndex, string stepName)
    {
        StopListening();
        if (stepName == PickStep)
        {
            m_DominoSelector.Enabled = true;
            m_DominoSelector.OnDominoSelected += OnDominoSelected;
            ShowMatch();
        }
        else if (stepName == PlaceStep)
        {
            m_DominoesController.OnDominoPlaced += OnDominoPlaced;
        }
    }

    private void OnStepEnded(int stepIndex, string stepName, bool quit)
    {
        StopListening();
        if (stepName == PickStep)
        {
            FlashMatch(false);
            m_DominoSelector.Enabled = false;
        }
        else if (stepName == DrawStep)
        {
            m_DominoSelector.Enabled = true;
        }
    }

    /// <summary>However the tutorial ends, all of the child's dominoes are unlocked.</summary>
    public override void RestoreUI()
    {
        base.RestoreUI();
        StopListening();
        FlashMatch(false);
        foreach (var domino in m_DominoesController.pPlayers[0].pDominoInHand)
            domino.SetDisable(false);
    }

    private void StopListening()
    {
        m_DominoSelector.OnDominoSelected -= OnDominoSelected;
        m_DominoesController.OnDominoPlaced -= OnDominoPlaced;
    }

    private void ShowMatch()
    {
        var player = m_DominoesController.pPlayers[0];
        if (player.DominoToPlay(m_DominoesController.pBoard, m_DominoesController.pOpenEnds) is not { } fitting)
            return;
        foreach (var domino in player.pDominoInHand)
            domino.SetDisable(domino != fitting);
        mMatchingPips = m_DominoesController.pDefaultDominoOnBoard!.BelongsTo(fitting.pPips1)
            ? fitting.pPips1
            : fitting.pPips2;
        FlashMatch(true);
    }

    private void FlashMatch(bool isOn)
    {
        var first = m_DominoesController.pDefaultDominoOnBoard;
        foreach (var half in new[] { first.OrNull()?.pPips1, first.OrNull()?.pPips2, mMatchingPips })
            HighlightDominoWord(half, isOn);
    }

    private static void HighlightDominoWord(Pips? half, bool isOn)
    {
        if (half != null)
            half._Flash.Active = isOn;
    }

    private void OnDominoSelected(Domino domino) => TutorialManagerAsyncMessage(nameof(OnDominoSelected));

    private void OnDominoPlaced(Domino domino, Player player)
    {
        if (player.m_Id == 0)
            TutorialManagerAsyncMessage(nameof(OnDominoPlaced));
    }
}
