namespace ZVQMiniGames.Dominoes;

/// <summary>Who has which dominoes, each at its place of the hand.</summary>
public sealed class Player(int places)
{
    private readonly Bone?[] mInHandDominoes = new Bone?[places];

    public IEnumerable<Bone> pDominoInHand => mInHandDominoes.OfType<Bone>();

    public int pDominoInHandCount => pDominoInHand.Count();

    public bool IsSlotFilled => !mInHandDominoes.Contains(null);

    public int IndexOf(Bone bone) => Array.IndexOf(mInHandDominoes, bone);

    /// <summary>On the first free place, which is returned.</summary>
    public int AddDominoInHand(Bone bone)
    {
        var place = Array.IndexOf(mInHandDominoes, null);
        mInHandDominoes[place] = bone;
        return place;
    }

    public void RemoveDominoInHand(Bone bone) => mInHandDominoes[IndexOf(bone)] = null;

    public bool HasDominoToPlay(Board board) => DominoToPlay(board) != null;

    public Placement? DominoToPlay(Board board) => pDominoInHand.Select(board.Fit).FirstOrDefault(placement => placement != null);
}
