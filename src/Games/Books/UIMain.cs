namespace ZVQMiniGames.Sequence.Book;

/// <summary>The book stall's own screen.</summary>
public class UIMain : Sequence.UIMain;
