namespace ZVQMiniGames.Puzzle;

public delegate void GameStateChanged(GameState state);
