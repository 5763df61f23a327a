namespace Zidaz;

/// <summary>Stands upright along the own y axis.</summary>
public sealed class CapsuleCollider : Capsule
{
    private protected override Vector3 Axis => Transform.Up;
}
