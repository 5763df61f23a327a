namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Gives a fright that costs a life, and flies off.</summary>
public class EnemyBug : Enemy
{
    public override void OnCollisionWithPlayer(Character character)
    {
        Owner.Active = false;
        character.UpdateHealth(false, true);
    }
}
