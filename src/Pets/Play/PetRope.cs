namespace DEZidaz.Pet.Activity;

/// <summary>
/// Rope for a tug of war, stretched from the pet's mouth to the pointer. The pet pulls while a finger holds the rope,
/// and wins in the end.
/// </summary>
public class PetRope : PetToy
{
    /// <summary>In meters: how far the pet is dragged toward the hand, and the amplitude of its tugging.</summary>
    private const float Pulled = .12f;
    private const float Tug = .08f;
    private const float Shortest = .1f;
    private const float Longest = 1.5f;
    private const float DegreesPerSecond = 180;
    private const float TugSpeed = 9;

    /// <summary>The rope's model extends along its X axis.</summary>
    private static readonly Quaternion AlongX = Maths.Turn(0, 90, 0);

    /// <summary>Seconds of pulling until the pet wins.</summary>
    public float _FightTime = 5.1f;

    /// <summary>The rope's model, one meter long along its X axis.</summary>
    public SceneObject _Rope;
    public SoundClip? _WonSFX;

    private Vector3 mStand;
    private float mGiven;

    public override void Initialize(UiPetPlaySelect inTray)
    {
        base.Initialize(inTray);
        mStand = inTray.pPet!.transform.Position;
    }

    protected override void Start()
    {
        base.Start();
        // Detached, since the scale of the pet's bones would distort it.
        _Rope.SetParent(null);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Destroy(_Rope);
    }

    protected override void Update()
    {
        if (mPlayUI is not { } tray || tray.pPet is not { } pet || pet.mTOWObj != Transform)
            return;
        var isPulling = pet.GetState() == Character_State.action;
        var way = tray.GetHandPlace(isPulling) - mStand;
        mGiven = Maths.MoveTowards(
            mGiven,
            isPulling ? Pulled + Tug * MathF.Sin(Clock.Scene * TugSpeed) : 0,
            Clock.Delta
        );
        pet.transform.Position = mStand + Vector3.Normalize(way with { Y = 0 }) * mGiven;
        pet.transform.Rotation = Maths.TurnTowards(
            pet.transform.Rotation,
            Maths.Look(way with { Y = 0 }),
            DegreesPerSecond * Clock.Delta
        );
        if (pet.mTOWPlayTime < _FightTime)
            return;
        Effects.Play(_WonSFX);
        pet.SetTOW(null);
        tray._PetPlayManager.OnActionDone(PetActions.TOW);
        pet.PlayAnim("TrickDance", 0, 1, 0);
    }

    protected override void LateUpdate()
    {
        if (mPlayUI is not { } tray || tray.pPet is not { } pet)
            return;
        var mouth = Transform.Position;
        var way = tray.GetHandPlace(pet.GetState() == Character_State.action) - mouth;
        var length = Math.Clamp(way.Length(), Shortest, Longest);
        way = Vector3.Normalize(way);
        var rope = _Rope.Transform;
        rope.Position = mouth;
        rope.Rotation = Maths.Look(way) * AlongX;
        rope.LocalScale = new Vector3(length, 1, 1);
        // Keep the touch collider at the rope's free end.
        if (Get<SphereCollider>() is { } grip)
            grip.Center = Transform.ToLocal(mouth + way * length);
    }
}
