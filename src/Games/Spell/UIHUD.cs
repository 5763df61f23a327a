namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>The word as cards that turn over one by one.</summary>
public class UIHUD : Chompel.Book.UIHUD;
