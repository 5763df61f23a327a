namespace ZVQMiniGames.Sequence.Chest;

/// <summary>Screen of the chest game.</summary>
public class UIMain : Sequence.UIMain;
