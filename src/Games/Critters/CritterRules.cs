namespace ZVQMiniGames.Correspond.Critter;

/// <summary>What each question asks for, where the critters stand, and where on them things sit.</summary>
public static class CritterRules
{
    public const int Kinds = 3;

    /// <summary>By question: 0 is a hat, 1 a bow, 2 are shoes. The other kinds are worn from the beginning.</summary>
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

    private static readonly Vector2[] Spots =
    [
        new(160, 40),
        new(320, 40),
        new(480, 40),
        new(100, 180),
        new(260, 180),
        new(420, 180),
        new(580, 180),
        new(170, 300),
        new(330, 300),
        new(490, 300),
        new(320, 200),
    ];

    /// <summary>By the number of critters.</summary>
    private static readonly int[][] Taken =
    [
        [10],
        [4, 5],
        [7, 8, 9],
        [1, 4, 5, 8],
        [1, 4, 5, 7, 9],
        [1, 4, 5, 7, 8, 9],
        [0, 1, 2, 4, 5, 7, 8],
        [0, 1, 2, 4, 5, 7, 8, 9],
        [0, 1, 2, 3, 4, 5, 6, 7, 8],
        [0, 1, 2, 3, 4, 5, 6, 7, 8, 9],
    ];

    private static readonly int[] HatX = [-3, -3, -4, -4, -1, -1, 0, 0, -5, -5];
    private static readonly int[] HatY = [64, 64, 60, 60, 67, 67, 64, 64, 66, 66];
    private static readonly int[] BowX = [-6, -6, -4, -4, -3, -3, -1, -6, -6, -6];
    private static readonly int[] BowY = [17, 17, 15, 15, 15, 15, 11, 16, 16, 16];
    private static readonly int[] ShoesX = [-2, -2, -1, -1, 2, 2, 0, 0, 0, 0];
    private static readonly int[] ShoesY = [-58, -58, -57, -57, -56, -56, -62, -57, -60, -60];

    public static int[] GetAsked(int question) => Asked[question];

    public static IEnumerable<Vector2> GetSpots(int critters) => Taken[critters - 1].Select(spot => Spots[spot]);

    /// <summary>From a critter's middle.</summary>
    public static Vector2 GetOffset(int kind, int critterType) =>
        kind switch
        {
            0 => new Vector2(HatX[critterType], HatY[critterType]),
            1 => new Vector2(BowX[critterType], BowY[critterType]),
            _ => new Vector2(ShoesX[critterType], ShoesY[critterType]),
        };

    /// <summary>One, two or all three kinds.</summary>
    public static int ChooseQuestion(int kinds) =>
        kinds switch
        {
            1 => Chance.Range(0, 3),
            2 => Chance.Range(3, 6),
            3 => 6,
            _ => 0,
        };
}
