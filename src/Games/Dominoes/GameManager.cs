namespace ZVQMiniGames.Dominoes;

using System.Collections;

/// <summary>
/// Manager of the dominoes game: the child plays against Bruno, with words that match when they lie side by side. Deals the words of a
/// round, reports the child's moves, and leads from the end of a match to the reward or to another try.
/// </summary>
public class GameManager : MiniGameManager
{
    /// <summary>Timeout for loading the board, in seconds.</summary>
    private const float BoardPatience = 5;

    [Usually("#")]
    public DominoesController m_DominoesController;

    [Usually("#")]
    public DominoSelector m_DominoSelector;
    public UIDominoes m_UIDominoes;

    /// <summary>Bruno's animations: he greets with "Load", ponders with "Think" and cheers with "Celebration".</summary>
    public ZVAnimator? m_BoardAnimator;

    /// <summary>The halves that were compared last.</summary>
    private Pips[] mCompared = [];
    private int mNotices;

    /// <summary>True if the child has won at least one match.</summary>
    private bool mHasWon;

    private Player Child => m_DominoesController.pPlayers[0];

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight)
    {
        if (!m_DominoSelector.Enabled || m_DominoSelector.pIsTurning || !m_DominoesController.pIsChildsTurn)
            return null;
        var board = m_DominoesController.pBoard;
        var ends = m_DominoesController.pOpenEnds;
        var lifted = m_DominoSelector.pSelectedDomino;
        if (Child.DominoToPlay(board, ends) is not { } fitting)
            return isRight ? (m_UIDominoes.m_DrawButton.Owner, null) : null;
        foreach (var domino in Child.pDominoInHand.Where(domino => domino.pCollider.Enabled))
        {
            // If both halves fit, the hand leads to the word that matches the left one, since the tutorial lights that up.
            foreach (var end in ends.OrderBy(end => board.GetPips(end).pMatchID != domino.pPips1.pMatchID))
            {
                if (board.GetValidNeighbourTile(end) is not { } cell)
                    continue;
                var fits = domino.BelongsTo(board.GetPips(end));
                if (
                    isRight
                        ? fits && domino.Faces(domino.GetRotationToBePlacedNearTheOpenEnd(board, end, cell.pIndex))
                        : !fits
                )
                    return (domino.Owner, cell.pSceneObject);
            }
        }
        if (!isRight)
            return null;
        // A matching domino may have to be turned first.
        if (lifted != null && Player.IsValidOpenEndFound(lifted, board, ends))
            return (m_DominoSelector.m_RotateButton.Owner, null);
        return (fitting.Owner, null);
    }

    public override void OnContentLoaded(UserQuestionResponse inQuestionResponse) =>
        StartRoutine(Deal(inQuestionResponse));

    public override void PlayTutorial()
    {
        base.PlayTutorial();
        ShowSpeaking(false);
    }

    /// <summary>The hint's hand appears at once and shows what the tutorial is talking about.</summary>
    public override void OnTutorialStepStart(int inStepIndex, string inStepName)
    {
        base.OnTutorialStepStart(inStepIndex, inStepName);
        if (_HintManager == null)
            return;
        EnableHint(true);
        _HintManager.HintSoon();
    }

    public override void PlayHint()
    {
        if (_TutorialManager != null && _TutorialManager.GetStepName() == DominoesTutorialManager.DrawStep)
            PointAt(OnScreen(m_UIDominoes.m_DrawButton.Owner));
        else
            base.PlayHint();
    }

    public override void OnTutorialComplete()
    {
        base.OnTutorialComplete();
        m_DominoSelector.Enabled = true;
        StartIdle();
    }

    /// <summary>Starts another match.</summary>
    public override void StartNextRound()
    {
        EnableUiWidgets(true);
        CreateDominoes(_ContentManager.pQuestionResponse!);
        Animate("Load");
        m_UIDominoes.ShowNotification("ChildTurn");
        EnableHint(true);
        StartIdle();
    }

    public override void EndRound() => SetResult(mHasWon);

    /// <summary>Reloads the whole scene.</summary>
    public override void OnPlayAgain() => ResourceManager.LoadLevel(ResourceManager.pCurrentLevel);

    protected override void OnCreate()
    {
        base.OnCreate();
        m_DominoSelector.Enabled = false;
        m_DominoSelector.OnDominoSelected += OnDominoSelected;
        m_DominoesController.OnDominoPlacementAttempt += OnDominoPlacementAttempt;
        m_DominoesController.OnDominoPlaced += OnDominoPlaced;
        m_DominoesController.DoNotify += OnNotify;
        m_UIDominoes.OnRoundComplete += () => StartRoutine(RoundComplete());
    }

    protected override SoundClip? pNextStep =>
        FindMove(true) is { What: var thing } && thing == m_UIDominoes.m_DrawButton.Owner
            ? Library.Load<SoundClip>("dominoes-draw")
            : null;

    /// <summary>True during the friend's turn: the words on its domino are read out.</summary>
    protected override bool pIsBetweenTasks => FindMove(true) == null;

    protected override object? FindState() =>
        FindMove(true) is { } move ? (move, mNotices, m_DominoSelector.pTurns) : null;

    /// <summary>Repeated useless taps are helped like mistakes; in the end the game makes the move.</summary>
    protected override void HelpBusyHands()
    {
        base.HelpBusyHands();
        AddMistake(null);
    }

    /// <summary>Locks the dominoes that fit nowhere.</summary>
    protected override void FadeWrong()
    {
        foreach (var domino in Child.pDominoInHand)
            domino.SetDisable(
                !Player.IsValidOpenEndFound(domino, m_DominoesController.pBoard, m_DominoesController.pOpenEnds)
            );
    }

    /// <summary>Moves the domino in front of the child's eyes, as in Bruno's turns.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move)
    {
        m_DominoSelector.PutBack();
        if (Child.PlaceDominoToAnOpneEnd(m_DominoesController.pBoard, m_DominoesController.pOpenEnds))
            m_DominoSelector.Enabled = false;
        else
            base.Make(move);
    }

    private IEnumerator Deal(UserQuestionResponse response)
    {
        var latest = Clock.Game + BoardPatience;
        while (!m_DominoesController.pIsReady && Clock.Game < latest)
            yield return null;
        if (!m_DominoesController.pIsReady)
        {
            _ContentManager.ShowQustionLoadError();
            yield break;
        }
        CreateDominoes(response);
        Animate("Load");
        base.OnContentLoaded(response);
    }

    /// <summary>Deals the words of a round. Words of the same question match.</summary>
    private void CreateDominoes(UserQuestionResponse response)
    {
        var questions = response.Rounds![_ContentManager.pRoundIndex].Questions!;
        string[] all = [.. questions.SelectMany(question => question.Answers!).Select(answer => answer.Description!)];
        RhymData[] words =
        [
            .. from question in questions
            from answer in question.Answers!
            select new RhymData(
                answer.Description!,
                question.Description!,
                question,
                answer.FindPart(AssetType.Sound)?.pVO,
                all
            ),
        ];
        Utilities.Shuffle(words);
        m_DominoesController.CreateDominoes(words);
        m_DominoesController.pBoard.ShowOpenEnds(m_DominoesController.pOpenEnds);
    }

    private void Animate(string trigger)
    {
        if (m_BoardAnimator != null)
            m_BoardAnimator.SetTrigger(trigger);
    }

    private IEnumerator RoundComplete()
    {
        StopIdle();
        EnableHint(false);
        mHasWon |= Child.pResult == GameResult.Win;
        if (Child.pResult == GameResult.Win)
            Animate("Celebration");
        if (!_ContentManager.IsRoundValid(_ContentManager.pRoundIndex + 1))
            BeginPraise();
        yield return Admire(null);
        _ContentManager.OnRoundComplete();
    }

    /// <summary>Speaks the words of a domino when the child picks it up.</summary>
    private void OnDominoSelected(Domino domino)
    {
        ResetIdle();
        Speech.Say(domino.pPips1.pClip, domino.pPips2.pClip);
    }

    /// <summary>
    /// Reports a comparison as an answer: the word next to the end of the chain answers the question of the word at that end.
    /// </summary>
    private void OnDominoPlacementAttempt(Pips[] halves, Player player)
    {
        mCompared = halves;
        if (player.m_IsAI || halves[0].pData is not { } question)
            return;
        question.StartAttempt();
        _ContentManager.SetQuestionAnswer(question);
        question.SetAnswer(
            halves[1].pData?.Answers?.Find(answer => answer.Description == halves[1].pText)?.Id,
            null,
            true
        );
    }

    /// <summary>Counts mistakes by notices rather than comparisons, since a refused domino compares its halves several times.</summary>
    private void OnNotify(string id)
    {
        if (m_DominoesController.pGameState == GameState.End)
            EnableUiWidgets(false);
        mNotices++;
        if (id is "RotateAndPlace" or "PlaceOtherBone")
            AddMistake(id);
        if (!m_DominoesController.pGoToToNextPlayer)
            return;
        m_DominoSelector.PutBack();
        if (m_DominoesController.pNextPlayer != 0)
            Animate("Think");
    }

    /// <summary>Speaks the two words that now lie side by side.</summary>
    private void OnDominoPlaced(Domino domino, Player player)
    {
        Speech.Say(mCompared[0].pClip, mCompared[1].pClip);
        m_DominoesController.pBoard.ShowOpenEnds(m_DominoesController.pOpenEnds);
        if (player.m_IsAI)
            return;
        ForgetMistakes();
        m_DominoSelector.Enabled = true;
        foreach (var other in player.pDominoInHand)
            other.SetDisable(false);
    }
}
