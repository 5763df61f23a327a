/*
 * Finds ranks by number, standing or points in mRanks, and their attributes in mRankAttributeData.
 * The overloads without a type use UserRankType.UserRank, and lookups by number or standing end in
 * GetUserRankByType(int, int), which checks the range. Rank numbers start at 1 within a kind,
 * while attributes are stored under global ids, so GetAttribute converts between the two. Nothing
 * here loads data or changes the tables.
 */
namespace DEZidaz;

using System.Globalization;

/// <summary>Lookup of ranks and their attributes. If the ranks aren't loaded, it returns a first rank.</summary>
public partial class UserRankData
{
    public static int GetNumRanks() => GetNumRanksByType(UserRankType.UserRank);

    public static int GetNumRanksByType(int inType) => Table(inType).Length;

    public static UserRank GetUserRank(int inRank) => GetUserRankByType(UserRankType.UserRank, inRank);

    /// <summary>
    /// Rank n is at index n - 1. A number outside the table, such as 0 or 6 of 5, gives a new first
    /// rank with only its type and number set, rather than null.
    /// </summary>
    public static UserRank GetUserRankByType(int inType, int inRank) =>
        Table(inType) is var table && inRank >= 1 && inRank <= table.Length
            ? table[inRank - 1]
            : new UserRank { PointTypeID = inType, RankID = 1 };

    public static UserRank GetUserRankByType(int inType) => GetUserRankByType(inType, mInstance);

    public static UserRank GetUserRankByType(int inType, ArrayOfUserAchievementInfo? inStanding) =>
        GetUserRankByType(inType, inStanding?.UserAchievementInfo);

    /// <summary>
    /// A user without a standing of this type counts as rank 1.
    /// </summary>
    public static UserRank GetUserRankByType(int inType, UserAchievementInfo[]? inStanding) =>
        GetUserRankByType(inType, GetUserAchievementInfoByType(inStanding, inType)?.RankID ?? 1);

    public static UserRank GetUserRankByValue(int inPoints) =>
        GetUserRankByTypeAndValue(UserRankType.UserRank, inPoints);

    /// <summary>Returns the highest rank whose required points have been reached.</summary>
    public static UserRank GetUserRankByTypeAndValue(int inType, int inPoints)
    {
        var table = Table(inType);
        if (table.Length == 0)
            return GetUserRankByType(inType, 1);
        // The search starts at index 1, so too few points for the first rank still give that one.
        // It needs Value to ascend: with 0, 100 and 250, 120 points stop at index 2 and return
        // index 1, while 300 points find nothing and return the last rank.
        var next = Array.FindIndex(table, 1, rank => inPoints < rank.Value);
        return next < 0 ? table[^1] : table[next - 1];
    }

    public static UserRank GetNextRank(int inRank) => GetNextRankByType(UserRankType.UserRank, inRank);

    /// <summary>
    /// At the highest rank the result is that rank itself, because the number is capped at the
    /// count.
    /// </summary>
    public static UserRank GetNextRankByType(int inType, int inRank) =>
        GetUserRankByType(inType, Math.Min(inRank + 1, GetNumRanksByType(inType)));

    public static T GetAttribute<T>(int inRank, string inName, T inDefault, bool inOrLower) =>
        GetAttribute(UserRankType.UserRank, inRank, inName, inDefault, inOrLower);

    /// <summary>
    /// Returns an attribute of a rank as an int, float, bool, string or color. On request, the nearest lower rank with that attribute
    /// counts as well.
    /// </summary>
    public static T GetAttribute<T>(int inType, int inRank, string inName, T inDefault, bool inOrLower)
    {
        if (mRankAttributeData == null)
            return inDefault;
        // The ids of a kind are consecutive, so the first one gives the offset: if it is 51, the
        // offset is 50 and the attributes of rank 3 are under 53.
        var offset = GetUserRankByType(inType, 1).GlobalRankID - 1;
        // Without inOrLower, the step sets rank to 0, which ends the loop after one pass.
        for (var rank = inRank; rank >= 1; rank = inOrLower ? rank - 1 : 0)
            foreach (var attribute in mRankAttributeData.GetValueOrDefault(rank + offset, []))
                if (
                    attribute.Key == inName
                    && attribute.Value != null
                    && Convert(attribute.Value, inDefault) is T value
                )
                    return value;
        return inDefault;
    }

    /// <summary>Parses "red,green,blue". The alpha value is that of the default.</summary>
    public static Color GetColorFromAttribute(string? inText, Color inDefault)
    {
        if (inText?.Split(',') is not { Length: 3 } parts)
            return inDefault;
        // A part that isn't a number becomes 1, and the other parts still count.
        var values = Array.ConvertAll(parts, part =>
            float.TryParse(part, CultureInfo.InvariantCulture, out var value) ? value : 1
        );
        return new Color(values[0], values[1], values[2], inDefault.A);
    }

    private static UserRank[] Table(int type) => mRanks?.GetValueOrDefault(type) ?? [];

    // An attribute with an invalid number counts as missing.
    private static object? Convert(string text, object? otherwise) =>
        otherwise switch
        {
            int => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : Unreadable(text),
            float => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : Unreadable(text),
            bool => text.ToLowerInvariant() switch
            {
                "t" or "1" or "true" => true,
                "f" or "0" or "false" => false,
                _ => null,
            },
            Color color => GetColorFromAttribute(text, color),
            _ => text,
        };

    /// <summary>
    /// The null fails the type test in GetAttribute, which then searches on.
    /// </summary>
    private static object? Unreadable(string text)
    {
        Log.Error($"A rank's attribute holds \"{text}\" instead of a number.");
        return null;
    }
}
