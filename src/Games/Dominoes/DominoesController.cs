namespace ZVQMiniGames.Dominoes;

/// <summary>
/// Rules of a match: where dominoes may go, whose turn it is, and who wins. The winner is the first to place all dominoes or, when nobody
/// can go on, whoever has the fewest left.
/// </summary>
public class DominoesController : Component
{
    /// <summary>The child, then its friend Bruno, who is played by the computer.</summary>
    public Player[] m_Players;
    public int m_StartPlayer;

    [Usually("#")]
    public BoardCreator m_BoardCreator;

    [Usually("#")]
    public DominoGenerator m_DominoGenerator;

    [Usually("#")]
    public DominoSelector m_DominoSelector;

    /// <summary>Cell where the chain begins.</summary>
    public TileIndex m_DefaultDominoIndex = new(0, 6);

    private readonly List<TileIndex> mOpenEnds = [];
    private Board? mBoard;

    /// <summary>Raised when two halves are compared: the one at the end of the chain, and the one placed next to it.</summary>
    public event Action<Pips[], Player>? OnDominoPlacementAttempt;
    public event Action<Domino, Player>? OnDominoPlaced;

    /// <summary>Raised with the ID of a notice for the child.</summary>
    public event Action<string>? DoNotify;

    public bool pIsReady => mBoard != null;

    /// <summary>Only valid once <see cref="pIsReady"/> is true.</summary>
    public Board pBoard => mBoard!;

    /// <summary>The two cells at the ends of the chain.</summary>
    public IReadOnlyList<TileIndex> pOpenEnds => mOpenEnds;

    /// <summary>The domino that started the chain.</summary>
    public Domino? pDefaultDominoOnBoard { get; private set; }

    public Player[] pPlayers => m_Players;

    public Player pPlayer => m_Players[pCurrentPlayer];

    public GameState pGameState { get; private set; }

    public int pCurrentPlayer { get; private set; }

    /// <summary>The player whose turn comes after all notices, if <see cref="pGoToToNextPlayer"/> is set.</summary>
    public int pNextPlayer { get; private set; }
    public bool pGoToToNextPlayer { get; private set; }

    /// <summary>Number of notices that haven't ended yet. The match waits for them.</summary>
    public int pEffectPlayingCount { get; set; }

    public bool pIsPlayingEffects => pEffectPlayingCount > 0;

    /// <summary>True while the child can play.</summary>
    public bool pIsChildsTurn =>
        pGameState == GameState.InProgress && !pIsPlayingEffects && !pGoToToNextPlayer && !pPlayer.m_IsAI;

    protected override void Start() => Initialize();

    protected override void Update()
    {
        if (pIsPlayingEffects || pGameState != GameState.InProgress)
            return;
        if (pGoToToNextPlayer)
            NextPlayerTurn(pNextPlayer);
        if (pPlayer.m_IsAI)
            pPlayer.DoAI(pBoard, mOpenEnds);
    }

    public void Initialize()
    {
        foreach (var player in m_Players)
        {
            player.OnDominoToBePlacedIsFound += OnDominoDropped;
            player.OnDrawButtonClicked += DrawDomino;
        }
        m_BoardCreator.LoadShapeData(OnBoardCreated);
        m_DominoSelector.pObjectDroppedEvent += OnDominoDropped;
    }

    /// <summary>Starts a match: clears the table, deals the words and begins the chain.</summary>
    public void CreateDominoes(IEnumerable<RhymData> words)
    {
        foreach (var old in Stage.FindAll<Domino>())
            Destroy(old.Owner);
        foreach (var player in m_Players)
            player.Clear();
        pBoard.Clear();
        mOpenEnds.Clear();
        pCurrentPlayer = m_StartPlayer;
        pGameState = GameState.InProgress;
        m_DominoGenerator.DoSetup(m_Players, words);
        DrawFirstDominoOnTheBoardAt(m_DefaultDominoIndex);
    }

    /// <summary>Called when a domino is dropped, over an object or beside the board.</summary>
    public void OnDominoDropped(SceneObject inDropped, SceneObject? inTarget)
    {
        var domino = inDropped.Get<Domino>()!;
        // With multi-touch, another finger may have drawn a domino, which ended the turn.
        if (pGameState != GameState.InProgress || pGoToToNextPlayer || domino.pPlayerID != pPlayer.m_Id)
        {
            domino.SnapBack();
            return;
        }
        var target = inTarget == null ? Board.Nowhere : pBoard.NameToIndex(inTarget.Name);
        if (!CanBePlacedOnBoard(domino, target, out var closest))
        {
            Notify(FindFault(domino, closest));
            domino.SnapBack();
            return;
        }
        // The domino must have left the hand before this event, whose listeners unlock all that are still in it.
        pPlayer.RemoveDominoInHand(domino);
        OnDominoPlaced?.Invoke(domino, pPlayer);
        domino.PlayPlacedEffects();
        if (pPlayer.pDominoInHandCount == 0)
        {
            pGameState = GameState.End;
            pPlayer.pResult = GameResult.Win;
            Notify(pPlayer.m_Name + "FinishedFirst");
        }
        else if (pBoard.IsFilled || IsAllPlayerBlocked(out var next))
        {
            SetGameResult();
        }
        else
        {
            SwitchPlayer(next);
        }
    }

    /// <summary>The current player draws another domino. The turn ends only if that doesn't help.</summary>
    public void DrawDomino()
    {
        // Luck is on the child's side: the new domino fits, and lets another one from the child's hand follow.
        if (!pPlayer.m_IsAI)
            m_DominoGenerator.Favour(mOpenEnds.Select(pBoard.GetPips), pPlayer.pHalves);
        if (!pPlayer.DrawDomino(m_DominoGenerator, pBoard, mOpenEnds))
            Notify(pPlayer.m_Name + "AlreadyHasDomino");
        if (!IsPlayerBlocked(pPlayer))
            return;
        if (IsAllPlayerBlocked(out var next))
            SetGameResult();
        else
            SwitchPlayer(next);
    }

    /// <summary>Places the domino if it fits.</summary>
    /// <param name="closest">The end of the chain next to the domino, whether it fits or not.</param>
    public bool CanBePlacedOnBoard(Domino domino, TileIndex target, out TileIndex closest)
    {
        closest = Board.Nowhere;
        if (pBoard.GetTile(target) is not { } tile || !pBoard.pOpenTiles.Contains(tile))
            return false;
        domino.UpdatePipsInfo(pBoard, target);
        closest = FindClosestEnd(domino);
        if (domino.pIsUpright != pBoard.IsUpright(tile) || !IsNeighbourToOpenEndAndContentMatch(domino, closest))
            return false;
        Cover(domino, tile);
        return true;
    }

    /// <summary>Extends the chain if the half next to its open end matches; the other half becomes the new end.</summary>
    public bool IsNeighbourToOpenEndAndContentMatch(Domino domino, TileIndex openEnd)
    {
        if (
            FindTouching(domino, openEnd) is not { } touching
            || !IsTilesContentsRhymes(openEnd, touching.pRelatedTileIndex)
        )
            return false;
        mOpenEnds[mOpenEnds.IndexOf(openEnd)] = (
            touching == domino.pPips1 ? domino.pPips2 : domino.pPips1
        ).pRelatedTileIndex;
        ZVDebug.Log($"Available Opnen End are: {mOpenEnds[0]}and {mOpenEnds[1]}");
        return true;
    }

    public bool IsTilesContentsRhymes(TileIndex openEnd, TileIndex neighbour)
    {
        var end = pBoard.GetPips(openEnd);
        var other = pBoard.GetPips(neighbour);
        OnDominoPlacementAttempt?.Invoke([end, other], pPlayer);
        return end.pMatchID == other.pMatchID;
    }

    /// <summary>True if either half matches the end of the chain, whichever way the domino is turned.</summary>
    public bool IsDominoContentMatchesWithOpneEndContent(Domino domino, TileIndex openEnd)
    {
        var isLeft = IsTilesContentsRhymes(openEnd, domino.pPips1.pRelatedTileIndex);
        return IsTilesContentsRhymes(openEnd, domino.pPips2.pRelatedTileIndex) || isLeft;
    }

    /// <summary>True if a player has nothing to place, and drawing wouldn't help.</summary>
    public bool IsPlayerBlocked(Player player) =>
        !player.HasDominoToPlay(pBoard, mOpenEnds)
        && (player.IsSlotFilled || !m_DominoGenerator.pHasDominoToDraw || !player.m_CanUseBoneyard);

    /// <summary>
    /// True if nobody can go on. Otherwise returns the next player who can. The current one is asked last, and goes on if the others are
    /// blocked.
    /// </summary>
    public bool IsAllPlayerBlocked(out int next)
    {
        next = NextPlayer(pCurrentPlayer);
        for (var asked = 0; asked < m_Players.Length; asked++, next = NextPlayer(next))
            if (!IsPlayerBlocked(m_Players[next]))
                return false;
        return true;
    }

    public int NextPlayer(int index) => (index + 1) % m_Players.Length;

    public void SwitchPlayer(int next)
    {
        pNextPlayer = next;
        pGoToToNextPlayer = true;
        m_Players[next].ResetAIState();
        Notify(
            next == pCurrentPlayer
                ? m_Players[NextPlayer(pCurrentPlayer)].m_Name + "Blocked"
                : m_Players[next].m_Name + "Turn"
        );
        if (!m_Players[next].m_IsAI && !m_Players[next].HasDominoToPlay(pBoard, mOpenEnds))
            Notify(m_Players[next].m_Name + "MustDraw");
    }

    /// <summary>Returns the player with the fewest dominoes; of several, the first.</summary>
    public Player GetPlayerWithLowestDominoInHand() => m_Players.MinBy(player => player.pDominoInHandCount)!;

    /// <summary>Ends the match when no player can go on. A tie counts as a win for the child.</summary>
    public void SetGameResult()
    {
        var winner = GetPlayerWithLowestDominoInHand();
        var equals = Array.FindAll(m_Players, player => player.pDominoInHandCount == winner.pDominoInHandCount);
        if (equals.Length > 1)
            foreach (var player in equals)
                player.pResult = GameResult.Tie;
        winner.pResult = GameResult.Win;
        pGameState = GameState.End;
        Notify(
            equals.Length > 1 ? "Tie"
            : winner.m_IsAI ? "Loss"
            : "Win"
        );
        ZVDebug.Log($"Match has been finished! {winner.m_Name} has won the match! Please restart the game!!!");
    }

    private void NextPlayerTurn(int index)
    {
        pCurrentPlayer = index;
        pGoToToNextPlayer = false;
        if (pPlayer.m_IsAI)
            pPlayer.Prefer(LeavesSomethingToPlay);
    }

    /// <summary>True if the child can go on after this domino.</summary>
    private bool LeavesSomethingToPlay(Domino domino)
    {
        var end = Player.GetValidOpenEnd(domino, pBoard, mOpenEnds);
        if (end == Board.Nowhere)
            return false;
        var next = domino.pPips1.pMatchID == pBoard.GetPips(end).pMatchID ? domino.pPips2 : domino.pPips1;
        Pips[] ends = [next, .. mOpenEnds.Where(other => other != end).Select(pBoard.GetPips)];
        return m_Players[0].pDominoInHand.Any(one => Array.Exists(ends, one.BelongsTo));
    }

    private void OnBoardCreated() => mBoard = m_BoardCreator.pBoard;

    private void DrawFirstDominoOnTheBoardAt(TileIndex index)
    {
        var tile = pBoard.GetTile(index)!;
        var linked = pBoard.GetTile(pBoard.GetTile(index)!.pLinkedTileIndex)!;
        // Choose it so that the first player has a domino that fits without being turned.
        var beginner = m_Players[m_StartPlayer];
        m_DominoGenerator.Favour(beginner.pDominoInHand.Select(domino => domino.pPips2), beginner.pHalves);
        pDefaultDominoOnBoard = m_DominoGenerator.CreateDefaultDomino(
            tile.pPosition,
            new Vector3(0, pBoard.IsUpright(tile) ? 90 : 0, 0)
        );
        if (pDefaultDominoOnBoard == null)
            return;
        pDefaultDominoOnBoard.UpdatePipsInfo(pBoard, index);
        Cover(pDefaultDominoOnBoard, tile);
        mOpenEnds.AddRange([index, linked.pIndex]);
        ZVDebug.Log($"Available Opnen Ends: {mOpenEnds[0]}, {mOpenEnds[1]}");
    }

    /// <summary>Puts a domino on a slot, which is then taken.</summary>
    private void Cover(Domino domino, Tile tile)
    {
        var linked = pBoard.GetTile(tile.pLinkedTileIndex)!;
        domino.Settle((tile.pPosition + linked.pPosition) / 2);
        pBoard.Remove(tile);
        pBoard.Remove(linked);
    }

    /// <summary>
    /// Returns the end of the chain next to a domino. Between both ends, one where it fits or would fit after a turn comes first; otherwise
    /// it might never be accepted.
    /// </summary>
    private TileIndex FindClosestEnd(Domino domino)
    {
        var touched = mOpenEnds.FindAll(end => FindTouching(domino, end) != null);
        return touched.Count == 0
            ? Board.Nowhere
            : touched.MaxBy(end =>
                (
                    FindTouching(domino, end)!.pMatchID == pBoard.GetPips(end).pMatchID,
                    domino.BelongsTo(pBoard.GetPips(end))
                )
            );
    }

    /// <summary>Returns the half of a domino that lies next to an open end, or null.</summary>
    private static Pips? FindTouching(Domino domino, TileIndex openEnd) =>
        Array.Find([domino.pPips1, domino.pPips2], half => (half.pRelatedTileIndex - openEnd).pSqrMagnitude == 1);

    /// <summary>Returns the notice that says what the child should try instead.</summary>
    private string FindFault(Domino domino, TileIndex closest)
    {
        if (closest == Board.Nowhere)
            return "PlaceCloseToOpenEnds";
        if (IsDominoContentMatchesWithOpneEndContent(domino, closest))
            return "RotateAndPlace";
        return pPlayer.HasDominoToPlay(pBoard, mOpenEnds) ? "PlaceOtherBone" : "PlaceCloseToOpenEnds";
    }

    private void Notify(string id)
    {
        ZVDebug.Log(id);
        DoNotify?.Invoke(id);
    }
}
