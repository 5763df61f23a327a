namespace ZVQMiniGames.Correspond.Critter;

/// <summary>
/// Layout tables of the critter game: what each question asks for, where the critters stand, and where they wear each item.
/// </summary>
public static class CritterRules
{
    public const int Kinds = 3;

    /// <summary>
    /// Kinds that each question asks for: 0 is a hat, 1 a bow, 2 a pair of shoes. The critters wear the other kinds from the start.
    /// </summary>
    private static readonly int[][] Asked =
    [
        [0],
        [1],
        [2],
        [0, 1],
        [0, 2],
        [1, 2],
        [0, 1, 2],
    ];

    /// <summary>Height of critters on the front step.</summary>
    private const float Front = 62;

    /// <summary>Height of critters on the back step.</summary>
    private const float Back = 221;

    /// <summary>Up to this number, all critters stand on the front step.</summary>
    private const int Few = 4;
    private const float Middle = 300;

    /// <summary>Greatest distance between two critters in a row.</summary>
    private const float Pitch = 132;

    /// <summary>Width of a full row.</summary>
    private const float Width = 600;

    /// <summary>Offsets of worn items from a critter's middle, indexed by the type of critter.</summary>
    private static readonly int[] HatX = [-3, -3, -4, -4, -1, -1, 0, 0, -5, -5];
    private static readonly int[] HatY = [64, 64, 60, 60, 67, 67, 64, 64, 66, 66];
    private static readonly int[] BowX = [-6, -6, -4, -4, -3, -3, -1, -6, -6, -6];
    private static readonly int[] BowY = [17, 17, 15, 15, 15, 15, 11, 16, 16, 16];
    private static readonly int[] ShoesX = [-2, -2, -1, -1, 2, 2, 0, 0, 0, 0];
    private static readonly int[] ShoesY = [-58, -58, -57, -57, -56, -56, -62, -57, -60, -60];

    public static int[] GetAsked(int question) => Asked[question];

    /// <summary>Positions for a group of up to ten critters.</summary>
    public static IEnumerable<Vector2> GetSpots(int critters)
    {
        var front = critters <= Few ? critters : (critters + 1) / 2;
        return GetRow(front, Front).Concat(GetRow(critters - front, Back));
    }

    /// <summary>Offset of a worn item from the critter's middle.</summary>
    public static Vector2 GetOffset(int kind, int critterType) =>
        kind switch
        {
            0 => new Vector2(HatX[critterType], HatY[critterType]),
            1 => new Vector2(BowX[critterType], BowY[critterType]),
            _ => new Vector2(ShoesX[critterType], ShoesY[critterType]),
        };

    private static IEnumerable<Vector2> GetRow(int critters, float height) =>
        Enumerable
            .Range(0, critters)
            .Select(i => new Vector2(Middle + (i - (critters - 1) / 2f) * Math.Min(Pitch, Width / critters), height));

    /// <summary>Returns a random question that asks for one, two or all three kinds.</summary>
    public static int ChooseQuestion(int kinds) =>
        kinds switch
        {
            1 => Chance.Range(0, 3),
            2 => Chance.Range(3, 6),
            3 => 6,
            _ => 0,
        };
}
