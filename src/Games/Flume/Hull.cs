namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>What floats: it bobs, and turns little by little where its way turns at once.</summary>
public class Hull : Component
{
    /// <summary>Parts of the turn in a second, and metres.</summary>
    private const float Turning = 9;
    private const float Wave = .012f;

    /// <summary>Degrees to each side, and swings a second.</summary>
    private const float Rocking = 14;
    private const float Swings = 4;

    private Quaternion mHeading;
    private float mRocking;

    /// <summary>The wrong direction: it doesn't want to go there.</summary>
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
