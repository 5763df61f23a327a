namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Scares the hopper like a bug; only the looks differ. Not used by any board.</summary>
public class EnemyVaccum : EnemyBug;
