namespace ZVQMiniGames.Sequence.Chest;

/// <summary>The chest's own screen.</summary>
public class UIMain : Sequence.UIMain;
