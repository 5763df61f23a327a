namespace Zidaz;

/// <summary>
/// An upright capsule that code moves about: it slides along what it meets, climbs steps and slopes, and tells every contact
/// to the components of its object (<see cref="Component.OnWalkerContact"/>). It always begins where the object stands.
/// </summary>
public sealed class Walker : Capsule
{
    private readonly WalkerMove mMove = new();
    private List<WalkerContact> mContacts = [];
    private List<WalkerContact>? mSpare;

    public Walker() => Center = Vector3.UnitY;

    /// <summary>The steepest ground that it climbs, in degrees.</summary>
    public float SlopeLimit { get; set; } = 45;

    /// <summary>In metres, whatever the object's scale.</summary>
    public float StepHeight { get; set; } = .3f;

    /// <summary>Off, no trigger, body or other walker notices it; it still stops at walls.</summary>
    public bool DetectsCollisions
    {
        get;
        set => Change(ref field, value);
    } = true;

    /// <summary>Where the last move was stopped.</summary>
    public WalkerSides Sides { get; private set; }

    /// <summary>The last move ended on the ground.</summary>
    public bool IsGrounded => (Sides & WalkerSides.Below) != 0;

    /// <summary>Metres a second of the last move, as it came out.</summary>
    public Vector3 Velocity { get; private set; }

    internal override bool IsNoticed => DetectsCollisions;

    private protected override Vector3 Axis => Vector3.UnitY;

    /// <summary>Goes as much of a way as there is room for. Contacts are told before it returns; their handlers may put the walker elsewhere.</summary>
    public WalkerSides Move(Vector3 way)
    {
        Sides = WalkerSides.None;
        if (!IsActive || !ColliderWorld.Reaches(way) || !ColliderWorld.Reaches(Transform.Position))
            return Sides;
        var (low, high, radius) = Measure();
        mContacts.Clear();
        var gone = mMove.Run(this, low, high, radius, way, mContacts);
        Sides = mMove.Sides;
        if (gone != Vector3.Zero)
            Transform.Position += gone;
        Velocity = Clock.Delta > 0 ? gone / Clock.Delta : Vector3.Zero;
        var sides = Sides;
        if (mContacts.Count > 0)
            Tell();
        return sides;
    }

    private void Tell()
    {
        // A handler may move the walker again, which has contacts of its own.
        var contacts = mContacts;
        mContacts = mSpare ?? [];
        mSpare = null;
        foreach (var contact in contacts)
        {
            foreach (var component in Owner.Components)
            {
                if (component.IsDestroyed || !component.Created || contact.Collider.IsDestroyed)
                    continue;
                try
                {
                    component.CallWalkerContact(contact);
                }
                catch (Exception e)
                {
                    Log.Exception(e, component);
                }
            }
        }
        contacts.Clear();
        mSpare = contacts;
    }
}
