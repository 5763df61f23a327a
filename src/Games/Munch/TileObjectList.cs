namespace ZVQMiniGames.Chompel.Book;

/// <summary>The right answers on a board, and the obstacles to avoid.</summary>
public record struct TileObjectList(List<AnswerTile> _AnswerTiles, List<AnswerTile> _ObstacleTiles);
