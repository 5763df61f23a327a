namespace ZVQMiniGames.Dominoes;

using DEZidaz.Tween;

/// <summary>Creates dominoes from a list of words. The two words on a domino never match each other, as long as there are others.</summary>
public class DominoGenerator : Component
{
    /// <summary>Used for players without a template of their own, and for the domino that starts the chain.</summary>
    public Template m_DefaultDominoTemplate;

    /// <summary>Words that haven't been dealt yet.</summary>
    private readonly List<RhymData> mRhymesData = [];

    /// <summary>Words that have been dealt.</summary>
    private readonly List<RhymData> mRhymesDataDump = [];

    public bool pHasDominoToDraw => mRhymesData.Count > 1;

    public int pDominoToDrawCount => mRhymesData.Count / 2;

    /// <summary>Starts a match: each player gets a domino for every place in the hand.</summary>
    public void DoSetup(Player[] players, IEnumerable<RhymData> words)
    {
        mRhymesData.Clear();
        mRhymesDataDump.Clear();
        mRhymesData.AddRange(words);
        foreach (var player in players)
            CreateDomino(player);
    }

    public void CreateDomino(Player player)
    {
        foreach (var marker in player.m_DominoMarkers.Owner.Children)
            CreateDomino(player, marker.Transform, true, null);
    }

    /// <summary>Deals a domino to a player. Returns false if there are no words left.</summary>
    public bool CreateDomino(
        Player player,
        Transform marker,
        bool playStartAnim,
        OnAnimationCompleteCallback? onStarted
    )
    {
        if (GetDominoPipsData() is not { } words)
        {
            ZVDebug.Log("No domino available to draw");
            return false;
        }
        var domino = (player.m_DominoTemplate.OrNull() ?? m_DefaultDominoTemplate).Copy(marker.Owner).Get<Domino>()!;
        domino.Owner.Tag = player.m_Tag;
        domino.DoSetup(marker, player.m_Id, words.Left, words.Right, player.m_IsHidden, playStartAnim, onStarted);
        player.AddDominoInHand(domino);
        return true;
    }

    /// <summary>
    /// Chooses the words of the next domino: the left one matches one of the first halves, the right one one of the others, as far as such
    /// words are left.
    /// </summary>
    public void Favour(IEnumerable<Pips> first, IEnumerable<Pips> others)
    {
        if (!pHasDominoToDraw)
            return;
        BringForward(first.Select(half => half.pMatchID), 0);
        BringForward(others.Select(half => half.pMatchID).Where(id => id != mRhymesData[0].pMatchId), 1);
    }

    /// <summary>Creates the domino that starts the chain.</summary>
    public Domino? CreateDefaultDomino(Vector3 position, Vector3 angles)
    {
        if (GetDominoPipsData() is not { } words)
        {
            ZVDebug.Log("No domino available to draw");
            return null;
        }
        var domino = m_DefaultDominoTemplate.Copy().Get<Domino>()!;
        domino.Transform.LocalPosition = position;
        domino.Transform.LocalEuler = angles;
        domino.DoSetup(null, -1, words.Left, words.Right, false, false, null);
        return domino;
    }

    /// <summary>Returns the words of the next domino. When all have been dealt, they are used again.</summary>
    public (RhymData Left, RhymData Right)? GetDominoPipsData()
    {
        if (pHasDominoToDraw)
        {
            var left = mRhymesData[0];
            mRhymesData.RemoveAt(0);
            var right = FindOther(mRhymesData, left);
            mRhymesData.Remove(right);
            mRhymesDataDump.AddRange([left, right]);
            return (left, right);
        }
        if (mRhymesDataDump.Count < 2)
            return null;
        var again = mRhymesDataDump[Chance.Range(0, mRhymesDataDump.Count)];
        RhymData[] dealt = [.. mRhymesDataDump];
        Utilities.Shuffle(dealt);
        return (again, FindOther(dealt, again));
    }

    /// <summary>Swaps the first word that matches one of the IDs to the given place, if it comes later.</summary>
    private void BringForward(IEnumerable<string> ids, int place)
    {
        var found = ids.Select(id => mRhymesData.FindIndex(place, word => word.pMatchId == id))
            .FirstOrDefault(index => index >= 0);
        if (found > place)
            (mRhymesData[place], mRhymesData[found]) = (mRhymesData[found], mRhymesData[place]);
    }

    private static RhymData FindOther(IReadOnlyList<RhymData> words, RhymData left) =>
        words.FirstOrDefault(word => word.pMatchId != left.pMatchId) ?? words[0];
}
