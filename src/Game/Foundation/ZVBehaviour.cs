namespace DEZidaz;

/// <summary>Base of many of the game's components: remembers what stands beside it, and looks again once that was destroyed.</summary>
public abstract class ZVBehaviour : Component
{
    private Transform? mTransform;
    private SceneObject? mSceneObject;
    private Body? mBody;
    private FlatBody? mFlatBody;
    private Collider? mCollider;
    private FlatCollider? mFlatCollider;
    private Renderer? mRenderer;
    private Camera? mCamera;
    private Light? mLight;
    private SoundSource? mAudio;
    private ClipPlayer? mAnimation;
    private Particles? mParticles;

    public Transform transform => mTransform == null ? mTransform = Transform : mTransform;
    public SceneObject sceneObject => mSceneObject == null ? mSceneObject = Owner : mSceneObject;
    public Body? rigidbody => Remember(ref mBody);
    public FlatBody? rigidbody2D => Remember(ref mFlatBody);
    public Collider? collider
    {
        get => Remember(ref mCollider);
        set => mCollider = value;
    }
    public FlatCollider? collider2D => Remember(ref mFlatCollider);
    public Renderer? renderer => Remember(ref mRenderer);
    public Camera? camera => Remember(ref mCamera);
    public Light? light => Remember(ref mLight);
    public SoundSource? audio => Remember(ref mAudio);
    public ClipPlayer? animation => Remember(ref mAnimation);
    public Particles? particleSystem => Remember(ref mParticles);

    private T? Remember<T>(ref T? slot)
        where T : Component
    {
        if (slot == null)
            slot = Get<T>();
        return slot;
    }
}
