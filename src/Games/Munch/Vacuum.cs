namespace ZVQMiniGames.Chompel.Book;

public class Vacuum : Enemy;
