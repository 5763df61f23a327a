namespace ZVQMiniGames.Concentration;

/// <summary>What a card shows, and the number of its pair.</summary>
public sealed record ContentIdPair(Base _Content, int _Id);
