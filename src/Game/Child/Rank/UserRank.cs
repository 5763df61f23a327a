namespace DEZidaz;

/// <summary>Rank that is reached with a number of points.</summary>
public class UserRank
{
    /// <summary>Number of the rank among those of its kind, from 1.</summary>
    public int RankID;
    public string? Name;
    public string? Description;
    public string? Image;
    public string? Audio;

    /// <summary>Points that are required for it.</summary>
    public int Value;
    public int PointTypeID;

    /// <summary>Unique among all kinds of rank. The ids of one kind are consecutive.</summary>
    public int GlobalRankID;
}
