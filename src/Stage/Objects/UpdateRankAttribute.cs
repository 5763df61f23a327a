namespace Zidaz;

/// <summary>Sets the update order of a component type within a tick. The default is <see cref="Rank.Game"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateRankAttribute(Rank rank) : Attribute
{
    public Rank Rank => rank;
}
