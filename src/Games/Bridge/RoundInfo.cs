namespace ZVQMiniGames.Measurement.BridgeBuilder;

using System.Globalization;

/// <summary>A bridge, and the pencils with which it can be measured.</summary>
[SceneRecord]
public class RoundInfo
{
    /// <summary>From the bank where the pets wait.</summary>
    public List<BlockInfo> _BlockInfo = [];

    /// <summary>Inches.</summary>
    public List<int> _PencilMeasures = [4, 5, 2];

    /// <summary>As in the table of levels: "3* 4 / 2* 5 3" are two bridges, whose first parts stand already, and "4 2 3 / 5 3 2 4" their pencils.</summary>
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

    /// <summary>Which pencils make each open part; null if they can't.</summary>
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
