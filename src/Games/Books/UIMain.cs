namespace ZVQMiniGames.Sequence.Book;

/// <summary>Screen of the book game.</summary>
public class UIMain : Sequence.UIMain;
