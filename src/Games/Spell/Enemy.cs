namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Sits on its tile and waits for the hopper.</summary>
public abstract class Enemy : ZVBehaviour
{
    public abstract void OnCollisionWithPlayer(Character character);
}
