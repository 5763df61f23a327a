namespace ZVQMiniGames.EduNinja;

/// <summary>A firework that sleeps. Who wakes it has to wait until it has burnt down.</summary>
public class BombObject : SliceableObject
{
    public Template _BombCollider;

    public override void PostSplit(SceneObject[] pieces)
    {
        pGameManager.pIsGamePaused = true;
        var explosion = _BombCollider.Copy().Get<BombCollider>()!;
        explosion.Transform.Position = Transform.Position;
        explosion.pGameManager = pGameManager;
    }
}
