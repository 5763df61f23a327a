namespace ZVQMiniGames.Sequence.ChompelSpelling;

[SceneRecord]
public class Board : Grid;
