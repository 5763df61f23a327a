namespace Zidaz;

/// <summary>Capsule collider, upright along the local y axis.</summary>
public sealed class CapsuleCollider : Capsule
{
    private protected override Vector3 Axis => Transform.Up;
}
