namespace Zidaz;

/// <summary>
/// Character controller: an upright capsule moved by code, which slides along obstacles and climbs steps and slopes.
/// Each contact is reported to the components of its object (<see cref="Component.OnWalkerContact"/>). A move always
/// starts from the object's current position.
/// </summary>
public sealed class Walker : Capsule
{
    private readonly WalkerMove mMove = new();
    private List<WalkerContact> mContacts = [];
    private List<WalkerContact>? mSpare;

    public Walker() => Center = Vector3.UnitY;

    /// <summary>Steepest slope that it can climb, in degrees.</summary>
    public float SlopeLimit { get; set; } = 45;

    /// <summary>Maximum height of a step in meters, regardless of the object's scale.</summary>
    public float StepHeight { get; set; } = .3f;

    /// <summary>If false, triggers, rigid bodies and other walkers ignore it. It is still stopped by obstacles.</summary>
    public bool DetectsCollisions
    {
        get;
        set => Change(ref field, value);
    } = true;

    /// <summary>Sides on which the last move was blocked.</summary>
    public WalkerSides Sides { get; private set; }

    /// <summary>True if the last move ended on the ground.</summary>
    public bool IsGrounded => (Sides & WalkerSides.Below) != 0;

    /// <summary>Actual velocity of the last move in meters per second.</summary>
    public Vector3 Velocity { get; private set; }

    internal override bool IsNoticed => DetectsCollisions;

    private protected override Vector3 Axis => Vector3.UnitY;

    /// <summary>Moves as far as obstacles allow. Contacts are reported before this returns; handlers may move the walker elsewhere.</summary>
    public WalkerSides Move(Vector3 way)
    {
        Sides = WalkerSides.None;
        if (!IsActive || !CollisionWorld.Reaches(way) || !CollisionWorld.Reaches(Transform.Position))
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
            ReportContacts();
        return sides;
    }

    private void ReportContacts()
    {
        // A handler may move the walker again, which needs a contact list of its own.
        var contacts = mContacts;
        mContacts = mSpare ?? [];
        mSpare = null;
        foreach (var contact in contacts)
            Owner.CallHooks(contact, static (component, contact) =>
            {
                if (!contact.Collider.IsDestroyed)
                    component.CallWalkerContact(contact);
            });
        contacts.Clear();
        mSpare = contacts;
    }
}
