namespace ZVQMiniGames.SoundBox.Alphabet;

/// <summary>The tiles, one a letter.</summary>
public class LettersMenu : UIMenu;
