namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>Base class of objects with a length that can be measured and laid on the bridge.</summary>
public class Measurable : Component
{
    /// <summary>Layer of the water. An object that has sunk through it stops falling.</summary>
    public string m_FloorLayerName = "Floor";

    private Body? mRigidbody;

    /// <summary>In inches.</summary>
    [NotInScene]
    public float pLength { get; set; }

    [NotInScene]
    public virtual bool pIsMeasured { get; set; }

    protected override void Start()
    {
        base.Start();
        mRigidbody = Get<Body>();
    }

    public void EnablePhysics()
    {
        if (mRigidbody == null)
            mRigidbody = Owner.Add<Body>();
        mRigidbody.IsKinematic = false;
        mRigidbody.UsesGravity = true;
    }

    public void DisablePhysics()
    {
        if (mRigidbody != null)
            mRigidbody.IsKinematic = true;
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (other.Owner.Layer == Layers.Number(m_FloorLayerName))
            DisablePhysics();
    }
}
