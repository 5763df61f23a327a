namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Scares the hopper, which costs a life, and flies off.</summary>
public class EnemyBug : Enemy
{
    public override void OnCollisionWithPlayer(SceneObject character)
    {
        character.Send("TakeHit", Owner);
        mBoardManager.ClearTileContent(_Position, false);
    }
}
