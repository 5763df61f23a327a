namespace DEZidaz;

/// <summary>Boat that rocks on the water and, when tapped, sails once round the bay.</summary>
public class VillageBoat : VillageGreeter
{
    /// <summary>Parent of the waypoints of the trip, which starts and ends at the mooring.</summary>
    public Transform? _Way;
    public VillageManager? _Village;
    public float _Speed = 2.2f;
    public float _Roll = 3;
    public float _Bob = .05f;

    private Spline? mWay;
    private Vector3 mMooring;
    private Quaternion mHeading;

    /// <summary>Distance sailed in meters, or -1 while moored.</summary>
    private float mSailed = -1;
    private float mPhase;

    protected bool pIsSailing => mSailed >= 0;

    /// <summary>Direction of the bow, without the rocking.</summary>
    protected Quaternion pHeading { get; private set; }

    protected override void Start()
    {
        base.Start();
        mMooring = transform.Position;
        mHeading = transform.Rotation;
        mPhase = Chance.Value * MathF.Tau;
        if (_Way == null)
            return;
        Vector3[] nodes = [mMooring, .. _Way.Owner.Children.Select(node => node.Transform.Position)];
        mWay = new Spline(nodes, null, null, true, true, true);
    }

    protected override void Update()
    {
        base.Update();
        var place = mMooring;
        var heading = mHeading;
        if (mSailed >= 0)
            Sail(ref place, ref heading);
        var wave = Clock.Scene * 1.3f + mPhase;
        transform.Position = place + new Vector3(0, MathF.Sin(wave) * _Bob, 0);
        transform.Rotation =
            heading * Maths.Turn(MathF.Cos(wave * .7f) * _Roll, 0, MathF.Sin(wave * .9f) * _Roll * .5f);
    }

    public override void OnActivate()
    {
        base.OnActivate();
        if (mSailed >= 0 || mWay is null)
            return;
        mSailed = 0;
        if (_Village != null)
            _Village.Watch(transform);
    }

    protected virtual void Moor()
    {
        mSailed = -1;
        if (_Village != null)
            _Village.Watch(null);
    }

    private void Sail(ref Vector3 place, ref Quaternion heading)
    {
        var length = mWay!.mLinearLength;
        mSailed += _Speed * Clock.Delta;
        if (mSailed >= length)
        {
            Moor();
            return;
        }
        mWay.GetPosQuatByDist(mSailed, out place, out var ahead);
        pHeading = ahead;
        // The models of the boats face sideways, hence the 90 degrees. Near the mooring, the turn is blended in and out.
        ahead *= Maths.Turn(0, 90, 0);
        heading = Quaternion.Slerp(mHeading, ahead, Math.Clamp(Math.Min(mSailed, length - mSailed) / 2, 0, 1));
    }
}
