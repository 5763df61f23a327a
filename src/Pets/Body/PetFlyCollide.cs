/*
 * Passes trigger contacts of the current pet's collider to the avatar controller's CheckCollision
 * and sends the result on to _OnHitMsgObject.
 */
namespace DEZidaz.Pet;

/// <summary>Collision sensor of a ridden pet: lets the rider bounce off obstacles in flight.</summary>
public class PetFlyCollide : Component
{
    private const string IgnoredTag = "IgnoreFlyCollider";

    public SceneObject? _OnHitMsgObject;

    private AvatarController? mController;

    protected override void Start()
    {
        base.Start();
        if (Owner.Layer == Layers.Number("IgnoreGroundRay"))
            Owner.Layer = Layers.IgnoreRaycast;
        var pet = Owner.Parent is { } parent ? parent.Get<RaisedPet>() : null;
        // Only the current pet's sensor stays on; without a parent, pet is null and matches only
        // while there is no current pet.
        if (pet != RaisedPetManager.pCurPetInstance)
            Owner.Active = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (
            other.Owner.Tag == IgnoredTag
            || other.Name == Name
            || Layers.Name(other.Owner.Layer) is "Avatar" or "MMOAvatar"
        )
            return;
        // Looked up on contact and then kept; while no avatar exists, the contact is dropped and
        // the next one tries again.
        if (mController == null && AvAvatar.pObject != null)
            mController = AvAvatar.pObject.Get<AvatarController>();
        if (mController == null || Get<Collider>() is not { } own)
            return;
        var hit = mController.CheckCollision(own, other);
        if (_OnHitMsgObject != null)
            _OnHitMsgObject.Send("OnWyrmlingHit", hit);
    }
}
