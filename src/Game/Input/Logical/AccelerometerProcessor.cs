/*
 * Turns tilt into an input value by comparing each acceleration reading with a reference, taken on
 * construction and replaced by Calibrate or SetCalibration. Update offers three axis values, from
 * which GameInput picks by the source's axis.
 */
namespace DEZidaz;

/// <summary>Input source: tilt of the device, relative to its calibrated orientation.</summary>
public class AccelerometerProcessor : InputProcessor
{
    private readonly InputInfo mInfo;
    private Vector3 mInitialAccl;

    public AccelerometerProcessor(InputInfo info)
    {
        mInfo = info;
        Calibrate();
    }

    public void Calibrate() => mInitialAccl = Inputs.Acceleration;

    public void SetCalibration(float x, float y, float z) => mInitialAccl = new Vector3(x, y, z);

    public bool Update(GameInput input)
    {
        var now = Inputs.Acceleration;
        // Sine of the rotation about the device's x axis.
        var turn = Vector3.Cross(Upright(mInitialAccl), Upright(now));
        if (turn.LengthSquared() > 1)
            turn = Vector3.Normalize(turn);
        // Both vectors lack x, so turn lies along the x axis and its sign gives the direction:
        // from (0, -1, 0) to (0, 0, -1) tilt is 1.
        var tilt = turn.X < 0 ? -turn.Length() : turn.Length();
        input.SetValueFromAxis(new Vector3(now.X - mInitialAccl.X, tilt, now.Z - mInitialAccl.Z), mInfo);
        return Math.Abs(input._Value) > .01f;
    }

    private static Vector3 Upright(Vector3 acceleration)
    {
        acceleration.X = 0;
        // Normalizing a zero vector would give NaN; zero yields no tilt instead.
        return acceleration == default ? default : Vector3.Normalize(acceleration);
    }
}
