namespace ZVQMiniGames.Chompel.Book;

/// <summary>Bee on the Munch board.</summary>
public class Bug : Enemy;
