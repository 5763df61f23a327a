namespace ZVQMiniGames.EduNinja;

/// <summary>Sleeping firework among the lanterns. Cutting it pauses the game until it has burnt down.</summary>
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
