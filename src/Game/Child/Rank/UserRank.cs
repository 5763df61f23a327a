namespace DEZidaz;

public class UserRank
{
    /// <summary>The place among the ranks of its kind, from 1.</summary>
    public int RankID;
    public string? Name;
    public string? Description;
    public string? Image;
    public string? Audio;

    /// <summary>Points that it takes.</summary>
    public int Value;
    public int PointTypeID;

    /// <summary>Unique among all kinds; those of one kind follow each other.</summary>
    public int GlobalRankID;
}
