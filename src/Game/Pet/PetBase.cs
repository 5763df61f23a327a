namespace DEZidaz;

/// <summary>What all pets in the world have in common.</summary>
public class PetBase : ZVBehaviour
{
    public bool pIsFlying { get; set; }

    /// <summary>The avatar sits on it.</summary>
    public bool pIsMounted { get; set; }

    /// <summary>Tells it of water that it may have come into.</summary>
    public virtual void CheckSwim(Collider inCollider) { }
}
