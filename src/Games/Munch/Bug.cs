namespace ZVQMiniGames.Chompel.Book;

public class Bug : Enemy;
