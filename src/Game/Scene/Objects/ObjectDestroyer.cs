namespace DEZidaz;

/// <summary>Destroys every object that touches it in a 2D scene.</summary>
public class ObjectDestroyer : Component
{
    protected override void OnFlatContact(FlatCollider other) => Destroy(other.Owner);
}
