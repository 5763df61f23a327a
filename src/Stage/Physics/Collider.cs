namespace Zidaz;

/// <summary>A shape in space that rays and contacts meet.</summary>
public abstract class Collider : ColliderBase
{
    internal sealed override ColliderWorld World => ColliderWorld.Space;

    /// <summary>Where the last ray met it; only meshes know.</summary>
    internal virtual Vector2 TextureCoordinate => default;
}
