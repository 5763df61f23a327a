namespace ZVQMiniGames.Measurement.BridgeBuilder;

using System.Globalization;

/// <summary>Level data for one round: a bridge, and the pencils for it.</summary>
[SceneRecord]
public class RoundInfo
{
    /// <summary>Sections of the bridge, starting at the bank where the pets wait.</summary>
    public List<BlockInfo> _BlockInfo = [];

    /// <summary>Lengths of the pencils, in inches.</summary>
    public List<int> _PencilMeasures = [4, 5, 2];

    /// <summary>
    /// Parses a row of the level table: "3* 4 / 2* 5 3" are two bridges whose first sections are already built, and "4 2 3 / 5 3 2 4" are
    /// their pencils.
    /// </summary>
    public static List<RoundInfo> Read(string blocks, string pencils) =>
        [
            .. blocks
                .Split('/')
                .Zip(pencils.Split('/'), (parts, measures) =>
                    new RoundInfo
                    {
                        _BlockInfo =
                        [
                            .. Words(parts)
                                .Select(part => new BlockInfo
                                {
                                    _BlockLength = Number(part.TrimEnd('*')),
                                    _PreConstructed = part.EndsWith('*'),
                                }),
                        ],
                        _PencilMeasures = [.. Words(measures).Select(Number)],
                    }
                ),
        ];

    /// <summary>Backtracking search for the pencils that fill each open section; null if there is no solution.</summary>
    public static List<List<int>>? Solve(IReadOnlyList<int> lengths, List<int> pencils)
    {
        if (lengths.Count == 0)
            return [];
        foreach (var chosen in Choose(lengths[0], [.. pencils.OrderDescending()], 0))
        {
            List<int> left = [.. pencils];
            chosen.ForEach(pencil => left.Remove(pencil));
            if (Solve([.. lengths.Skip(1)], left) is { } rest)
                return [chosen, .. rest];
        }
        return null;
    }

    /// <summary>All combinations of pencils that add up to a length.</summary>
    private static IEnumerable<List<int>> Choose(int length, List<int> pencils, int from)
    {
        if (length == 0)
            yield return [];
        for (var i = from; length > 0 && i < pencils.Count; i++)
        {
            if (pencils[i] > length)
                continue;
            foreach (var rest in Choose(length - pencils[i], pencils, i + 1))
                yield return [pencils[i], .. rest];
        }
    }

    private static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
