/*
 * Looks up a component on the first read and keeps it in the property's own backing field, so
 * later reads cost little more than a null check.
 */
namespace DEZidaz;

/// <summary>Base class of many components. Caches other components of the same object until they are destroyed.</summary>
public abstract class ZVBehaviour : Component
{
    public Transform transform => field == null ? field = Transform : field;
    public SceneObject sceneObject => field == null ? field = Owner : field;
    public Body? rigidbody => Remember(ref field);
    public FlatBody? rigidbody2D => Remember(ref field);
    public Collider? collider
    {
        get => Remember(ref field);
        set;
    }
    public FlatCollider? collider2D => Remember(ref field);
    public Renderer? renderer => Remember(ref field);
    public Camera? camera => Remember(ref field);
    public Light? light => Remember(ref field);
    public SoundSource? audio => Remember(ref field);
    public ClipPlayer? animation => Remember(ref field);
    public Particles? particleSystem => Remember(ref field);

    private T? Remember<T>(ref T? slot)
        where T : Component
    {
        // A failed search leaves null in the slot, so the next read searches again and can find a
        // component added later.
        if (slot == null)
            slot = Get<T>();
        return slot;
    }
}
