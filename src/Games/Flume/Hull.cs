namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Makes a hull bob on the water, and smooths its turns where the path has sharp bends.</summary>
public class Hull : Component
{
    /// <summary>Rate at which the hull follows a turn (exponential smoothing), per second.</summary>
    private const float Turning = 9;

    /// <summary>Height of the bobbing, in meters.</summary>
    private const float Wave = .012f;

    /// <summary>Angle to each side while the boat rocks, in degrees.</summary>
    private const float Rocking = 14;

    /// <summary>Swings per second.</summary>
    private const float Swings = 4;

    private Quaternion mHeading;
    private float mRocking;

    /// <summary>Rocks the boat to show that it refuses a wrong sign.</summary>
    public void Rock() => mRocking = 1;

    protected override void OnEnable() => mHeading = Transform.Parent!.Rotation;

    protected override void LateUpdate()
    {
        mHeading = Quaternion.Slerp(mHeading, Transform.Parent!.Rotation, Math.Min(Turning * Clock.Delta, 1));
        mRocking = Math.Max(0, mRocking - Clock.Delta);
        Transform.Rotation =
            mHeading * Maths.Turn(new Vector3(0, 0, MathF.Sin(mRocking * Swings * MathF.Tau) * Rocking * mRocking));
        Transform.LocalPosition = Transform.LocalPosition with { Y = MathF.Sin(Clock.Scene * 3) * Wave };
    }
}
