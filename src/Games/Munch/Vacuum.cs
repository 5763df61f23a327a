namespace ZVQMiniGames.Chompel.Book;

/// <summary>Vacuum cleaner as an enemy. Not used by any board.</summary>
public class Vacuum : Enemy;
