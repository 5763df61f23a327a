namespace ZVQMiniGames.Finder.Bug;

/// <summary>Rules of the bug game: chooses the bugs for a question, and checks those in the box.</summary>
public sealed class BugRules
{
    public const int NUM_COLORS = 5;
    public const int NUM_SHAPES = 5;
    public const int MAX_BUGS = 25;
    public const int MAX_BUGS_IN_BOX = 20;

    /// <summary>Attributes that a question asks for: 2 for color and shape, 1 for either of them.</summary>
    public int mNumberOfAttributes = 1;

    /// <summary>Number of lines in the notebook, at most 3.</summary>
    public int mNumberOfTypes = 1;
    public int mQuantityMin = 1;
    public int mQuantityMax = 4;

    /// <summary>Number of distractors: random bugs on top of those that are asked for.</summary>
    public int mDistracters;

    public List<BugTypeDescription> mBugTypeList { get; } = [];

    /// <summary>Color and shape of all bugs in the question.</summary>
    public List<(int Color, int Shape)> pBugs { get; } = [];

    public void ChooseBugs()
    {
        mBugTypeList.Clear();
        pBugs.Clear();
        if (mNumberOfAttributes == 2)
            ChooseColorShapes();
        else if (Chance.Range(0, 2) == 0)
            ChooseColors();
        else
            ChooseShapes();
        ChooseDistracters();
    }

    /// <summary>True if the box holds exactly the bugs that the notebook lists.</summary>
    public bool IsRight(IReadOnlyCollection<(int Color, int Shape)> box) =>
        mBugTypeList.TrueForAll(kind => box.Count(bug => kind.Fits(bug.Color, bug.Shape)) == kind.GetNumDesired())
        && box.Count == mBugTypeList.Sum(kind => kind.GetNumDesired());

    private void ChooseColorShapes()
    {
        foreach (var color in Draw(NUM_COLORS))
            Ask(color, Chance.Range(0, NUM_SHAPES));
    }

    private void ChooseColors()
    {
        foreach (var color in Draw(NUM_COLORS))
            Ask(color, BugTypeDescription.Any);
    }

    private void ChooseShapes()
    {
        foreach (var shape in Draw(NUM_SHAPES))
            Ask(BugTypeDescription.Any, shape);
    }

    private void ChooseDistracters()
    {
        var count = Math.Min(mDistracters, MAX_BUGS - pBugs.Count);
        for (var i = 0; i < count; i++)
            pBugs.Add((Chance.Range(0, NUM_COLORS), Chance.Range(0, NUM_SHAPES)));
    }

    private void Ask(int color, int shape)
    {
        var left = MAX_BUGS_IN_BOX - mBugTypeList.Sum(kind => kind.GetNumDesired());
        var count = Math.Min(
            mQuantityMin == mQuantityMax ? mQuantityMin : Chance.Range(mQuantityMin, mQuantityMax),
            left
        );
        mBugTypeList.Add(new BugTypeDescription(color, shape, count));
        for (var i = 0; i < count; i++)
            pBugs.Add(
                (
                    color == BugTypeDescription.Any ? Chance.Range(0, NUM_COLORS) : color,
                    shape == BugTypeDescription.Any ? Chance.Range(0, NUM_SHAPES) : shape
                )
            );
    }

    /// <summary>Picks as many different values as the notebook has lines.</summary>
    private IEnumerable<int> Draw(int count)
    {
        int[] all = [.. Enumerable.Range(0, count)];
        Utilities.Shuffle(all);
        return all.Take(mNumberOfTypes);
    }
}
