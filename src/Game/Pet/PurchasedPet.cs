namespace DEZidaz;

/// <summary>A pet that accompanies an avatar and hears where that goes.</summary>
public class PurchasedPet : PetBase
{
    public virtual void OnAvatarSetPositionDone(Vector3 inPosition) { }
    public virtual void OnAvatarSlidingStateEnded(Vector3 inPosition) { }
    public virtual void OnAvatarSpringBoardStateEnded() { }
    public virtual void OnAvatarZiplineStateEnded() { }
}
