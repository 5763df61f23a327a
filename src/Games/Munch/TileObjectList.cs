namespace ZVQMiniGames.Chompel.Book;

/// <summary>What tastes good on a board, and what to keep away from.</summary>
public record struct TileObjectList(List<AnswerTile> _AnswerTiles, List<AnswerTile> _ObstacleTiles);
