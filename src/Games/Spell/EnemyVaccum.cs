namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Startles like a bug; only its looks differ.</summary>
public class EnemyVaccum : EnemyBug;
