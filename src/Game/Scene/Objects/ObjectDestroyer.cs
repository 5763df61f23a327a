namespace DEZidaz;

/// <summary>Destroys whatever touches it in a flat scene.</summary>
public class ObjectDestroyer : Component
{
    protected override void OnFlatContact(FlatCollider other) => Destroy(other.Owner);
}
