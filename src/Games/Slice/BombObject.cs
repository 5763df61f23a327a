namespace ZVQMiniGames.EduNinja;

/// <summary>A firework that sleeps. Who wakes it has to wait until it has burnt down.</summary>
public class BombObject : SliceableObject
{
    public Template _BombCollider;

    protected override void PostSplit()
    {
        pGameManager.pIsGamePaused = true;
        var explosion = _BombCollider.Copy().Get<BombCollider>()!;
        explosion.Transform.Position = Transform.Position;
        explosion.pGameManager = pGameManager;
    }
}
