namespace Zidaz;

/// <summary>Math helpers for angles (in degrees), rotations, interpolation and easing. Euler angles are applied in the order z, x, y.</summary>
public static class Maths
{
    public const float DegreesToRadians = MathF.PI / 180;
    public const float RadiansToDegrees = 180 / MathF.PI;

    /// <summary>Converts Euler angles in degrees to a rotation.</summary>
    public static Quaternion Turn(Vector3 euler) =>
        Quaternion.CreateFromYawPitchRoll(
            euler.Y * DegreesToRadians,
            euler.X * DegreesToRadians,
            euler.Z * DegreesToRadians
        );

    public static Quaternion Turn(float x, float y, float z) => Turn(new Vector3(x, y, z));

    /// <summary>Converts a rotation to Euler angles from 0 to 360 degrees.</summary>
    public static Vector3 Euler(Quaternion q)
    {
        var sin = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        float x;
        float y;
        float z;
        if (MathF.Abs(sin) > .99999f)
        {
            x = MathF.CopySign(MathF.PI / 2, sin);
            y = 2 * MathF.Atan2(q.Y, q.W);
            z = 0;
        }
        else
        {
            x = MathF.Asin(sin);
            y = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            z = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(Full(x), Full(y), Full(z));

        static float Full(float radians)
        {
            var degrees = Repeat(radians * RadiansToDegrees, 360);
            return degrees > 359.9999f ? 0 : degrees;
        }
    }

    /// <summary>Returns the rotation whose forward axis (z) points in a direction.</summary>
    public static Quaternion Look(Vector3 forward, Vector3? up = null)
    {
        if (forward.LengthSquared() < 1e-12f)
            return Quaternion.Identity;
        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up ?? Vector3.UnitY, z);
        // The given "up" may be parallel to the direction.
        if (x.LengthSquared() < 1e-10f)
            x = Vector3.Cross(Vector3.UnitY, z);
        x = x.LengthSquared() < 1e-10f ? Vector3.UnitX : Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.Normalize(
            Quaternion.CreateFromRotationMatrix(
                new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1)
            )
        );
    }

    /// <summary>The angle between two directions, 0 to 180.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * RadiansToDegrees;
    }

    /// <summary>Angle between two rotations, from 0 to 180 degrees.</summary>
    public static float Angle(Quaternion a, Quaternion b) =>
        2 * MathF.Acos(Math.Min(MathF.Abs(Quaternion.Dot(a, b)), 1)) * RadiansToDegrees;

    public static float Lerp(float a, float b, float fraction) => a + (b - a) * Math.Clamp(fraction, 0, 1);

    /// <summary>Inverse linear interpolation: the position of a value between two others, clamped to 0..1.</summary>
    public static float InverseLerp(float a, float b, float value) =>
        a == b ? 0 : Math.Clamp((value - a) / (b - a), 0, 1);

    /// <summary>Wraps a value into the range from 0 to length, also if it is negative (floored modulo).</summary>
    public static float Repeat(float value, float length) =>
        Math.Clamp(value - MathF.Floor(value / length) * length, 0, length);

    public static float PingPong(float value, float length) => length - MathF.Abs(Repeat(value, length * 2) - length);

    /// <summary>Shortest signed rotation from one angle to another, from -180 to 180 degrees.</summary>
    public static float AngleBetween(float from, float to)
    {
        var turn = Repeat(to - from, 360);
        return turn > 180 ? turn - 360 : turn;
    }

    public static float LerpAngle(float a, float b, float fraction) =>
        a + AngleBetween(a, b) * Math.Clamp(fraction, 0, 1);

    /// <summary>Moves a value toward a target by at most a given step, without overshooting.</summary>
    public static float MoveTowards(float from, float to, float most) =>
        MathF.Abs(to - from) <= most ? to : from + MathF.CopySign(most, to - from);

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float most)
    {
        var way = to - from;
        var length = way.Length();
        return length <= most || length == 0 ? to : from + way / length * most;
    }

    public static Quaternion TurnTowards(Quaternion from, Quaternion to, float mostDegrees)
    {
        var angle = Angle(from, to);
        return angle <= mostDegrees || angle == 0 ? to : Quaternion.Slerp(from, to, mostDegrees / angle);
    }

    /// <summary>
    /// Smooth damping: moves a value toward a target like a critically damped spring, without overshooting. The caller
    /// stores the speed between calls. Snaps to the target once distance and speed are below 0.001.
    /// </summary>
    public static float SmoothDamp(
        float from,
        float to,
        ref float speed,
        float time,
        float seconds,
        float mostSpeed = float.PositiveInfinity
    )
    {
        const float Rest = .001f;
        if (seconds <= 0)
            return from;
        time = Math.Max(.0001f, time);
        var omega = 2 / time;
        var x = omega * seconds;
        var decay = 1 / (1 + x + .48f * x * x + .235f * x * x * x);
        var most = mostSpeed * time;
        var change = Math.Clamp(from - to, -most, most);
        var goal = from - change;
        var pull = (speed + omega * change) * seconds;
        speed = (speed - omega * pull) * decay;
        var result = goal + (change + pull) * decay;
        if (to - from > 0 != result > to && (MathF.Abs(to - result) > Rest || MathF.Abs(speed) > Rest))
            return result;
        speed = 0;
        return to;
    }

    public static Vector3 SmoothDamp(
        Vector3 from,
        Vector3 to,
        ref Vector3 speed,
        float time,
        float seconds,
        float mostSpeed = float.PositiveInfinity
    )
    {
        var result = new Vector3(
            SmoothDamp(from.X, to.X, ref speed.X, time, seconds, mostSpeed),
            SmoothDamp(from.Y, to.Y, ref speed.Y, time, seconds, mostSpeed),
            SmoothDamp(from.Z, to.Z, ref speed.Z, time, seconds, mostSpeed)
        );
        return result;
    }
}
