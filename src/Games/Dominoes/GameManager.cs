namespace ZVQMiniGames.Dominoes;

using System.Collections;

/// <summary>
/// Dominoes with words, against Bruno: what belongs together lies side by side. It deals the words of a round, reports what the child lays,
/// and leads from the end of the match to the reward or to another try.
/// </summary>
public class GameManager : MiniGameManager
{
    /// <summary>Seconds for the board, which is part of the program.</summary>
    private const float BoardPatience = 5;

    [Usually("#")]
    public DominoesController m_DominoesController;

    [Usually("#")]
    public DominoSelector m_DominoSelector;
    public UIDominoes m_UIDominoes;

    /// <summary>Bruno greets with "Load", ponders with "Think" and cheers with "Celebration".</summary>
    public ZVAnimator? m_BoardAnimator;

    /// <summary>The halves that were compared last.</summary>
    private Pips[] mCompared = [];
    private int mNotices;

    /// <summary>The child has won at least one match.</summary>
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
            foreach (var end in ends)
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
        // One has to be turned first.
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

    /// <summary>A hand shows at once what the guide speaks of.</summary>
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

    /// <summary>Another match.</summary>
    public override void StartNextRound()
    {
        CreateDominoes(_ContentManager.pQuestionResponse!);
        Animate("Load");
        m_UIDominoes.ShowNotification("ChildTurn");
        EnableHint(true);
        StartIdle();
    }

    public override void EndRound() => SetResult(mHasWon);

    /// <summary>The whole scene anew.</summary>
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

    protected override object? FindState() =>
        FindMove(true) is { } move ? (move, mNotices, m_DominoSelector.pTurns) : null;

    /// <summary>Repeated useless taps are helped like mistakes; in the end the game makes the move.</summary>
    protected override void HelpBusyHands()
    {
        base.HelpBusyHands();
        AddMistake(null);
    }

    /// <summary>What fits nowhere can't be taken any more.</summary>
    protected override void FadeWrong()
    {
        foreach (var domino in Child.pDominoInHand)
            domino.SetDisable(
                !Player.IsValidOpenEndFound(domino, m_DominoesController.pBoard, m_DominoesController.pOpenEnds)
            );
    }

    /// <summary>The domino goes before the child's eyes as Bruno's do.</summary>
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

    /// <summary>Words of the same question belong together.</summary>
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
        yield return Admire(null);
        _ContentManager.OnRoundComplete();
    }

    /// <summary>It says its words.</summary>
    private void OnDominoSelected(Domino domino)
    {
        ResetIdle();
        Speech.Say(domino.pPips1.pClip, domino.pPips2.pClip);
    }

    /// <summary>The question of the word at the chain's end is answered with the word beside it.</summary>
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

    /// <summary>A refused domino compares its halves several times, but is one mistake.</summary>
    private void OnNotify(string id)
    {
        mNotices++;
        if (id is "RotateAndPlace" or "PlaceOtherBone")
            AddMistake(id);
        if (!m_DominoesController.pGoToToNextPlayer)
            return;
        m_DominoSelector.PutBack();
        if (m_DominoesController.pNextPlayer != 0)
            Animate("Think");
    }

    /// <summary>Says what the two halves show that lie side by side now.</summary>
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
