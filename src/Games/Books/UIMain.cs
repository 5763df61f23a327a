namespace ZVQMiniGames.Sequence.Book;

/// <summary>The books' own screen.</summary>
public class UIMain : Sequence.UIMain;
