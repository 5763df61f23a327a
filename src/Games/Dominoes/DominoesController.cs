namespace ZVQMiniGames.Dominoes;

/// <summary>
/// The rules of a match between the child, who is player 0, and Bruno. Who has laid all dominoes wins; if nobody can go on, whoever has
/// fewer left.
/// </summary>
public sealed class DominoesController
{
    private const int Players = 2, MostDeals = 50;

    public DominoesController(IReadOnlyList<RhymData> words, IReadOnlyList<DominoTile> slots, int hand)
    {
        // The child can always begin, unless the words don't allow it.
        for (var deal = 0; deal == 0 || deal < MostDeals && !pPlayers[0].HasDominoToPlay(pBoard); deal++)
        {
            RhymData[] shuffled = [.. words];
            Utilities.Shuffle(shuffled);
            (pBoard, pGenerator, pPlayers) = (new Board(slots), new DominoGenerator(shuffled), [.. Enumerable.Range(0, Players).Select(_ => new Player(hand))]);
            pFirst = pBoard.DrawFirstDomino(pGenerator.GetDominoPipsData() ?? throw new ArgumentException("no words"));
            for (var i = 0; i < hand * Players; i++)
                if (pGenerator.GetDominoPipsData() is { } bone) pPlayers[i % Players].AddDominoInHand(bone);
        }
    }

    public Board pBoard { get; private set; } = null!;

    public DominoGenerator pGenerator { get; private set; } = null!;

    public Player[] pPlayers { get; private set; } = [];

    /// <summary>With which the chain began.</summary>
    public Placement pFirst { get; private set; }

    public int pCurrentPlayer { get; private set; }

    /// <summary>Null while the match goes on.</summary>
    public GameResult? pResult { get; private set; }

    public Player pPlayer => pPlayers[pCurrentPlayer];

    /// <summary>The one who moves now can lay nothing, but take another domino.</summary>
    public bool pMustDraw => pResult == null && !pPlayer.HasDominoToPlay(pBoard);

    public void Place(Placement placement)
    {
        pBoard.Place(placement);
        pPlayer.RemoveDominoInHand(placement.pBone);
        if (pPlayer.pDominoInHandCount == 0) pResult = pCurrentPlayer == 0 ? GameResult.Win : GameResult.Loss;
        else SwitchPlayer();
    }

    /// <summary>Takes another domino; the turn stays unless that doesn't help.</summary>
    public Bone? DrawDomino()
    {
        if (!pMustDraw || pPlayer.IsSlotFilled || pGenerator.GetDominoPipsData() is not { } bone) return null;
        pPlayer.AddDominoInHand(bone);
        if (IsPlayerBlocked(pPlayer)) SwitchPlayer();
        return bone;
    }

    public bool IsPlayerBlocked(Player player) => !player.HasDominoToPlay(pBoard) && (player.IsSlotFilled || !pGenerator.pHasDominoToDraw);

    /// <summary>To the other one, or again to the same if the other can't go on.</summary>
    private void SwitchPlayer()
    {
        var other = (pCurrentPlayer + 1) % Players;
        if (!IsPlayerBlocked(pPlayers[other])) pCurrentPlayer = other;
        else if (IsPlayerBlocked(pPlayer)) pResult = FindResult(pPlayers[0].pDominoInHandCount, pPlayers[1].pDominoInHandCount);
    }

    internal static GameResult FindResult(int child, int other) => child < other ? GameResult.Win : child == other ? GameResult.Tie : GameResult.Loss;
}
