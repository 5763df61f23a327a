namespace Zidaz;

/// <summary>Gives a kind of component its place in the tick; without it, it is <see cref="Rank.Game"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateRankAttribute(Rank rank) : Attribute
{
    public Rank Rank => rank;
}
