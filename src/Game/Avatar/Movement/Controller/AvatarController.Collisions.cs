namespace DEZidaz.Avatar;

/// <summary>What happens when a flight runs into something.</summary>
public partial class AvatarController
{
    private const float Sight = 10;

    /// <summary>Told by what the pet notices; true if the hit counted.</summary>
    public bool CheckCollision(Collider inOwn, Collider inOther)
    {
        if (mFlyingState != FlyingState.Normal || mFlyingData == null)
            return false;
        if (!DidCollide(inOwn.Transform.Position, out var point, out var side))
            return false;
        var way = Vector3.Clamp(point, inOther.WorldBox.Min, inOther.WorldBox.Max) - transform.Position;
        var angle = Maths.Angle(Flat(transform.Forward), Flat(way));
        mFlightSpeed *= MathF.Sin(angle * Maths.DegreesToRadians) * mFlyingData._SpeedModifierOnCollision;
        var most = mFlyingData._MaxRoll / FullTurn;
        mRoll = Math.Clamp(mFlyingData._BounceOnCollision * side * Clock.Delta, -most, most);
        return true;
    }

    /// <summary>Looks ahead and to both sides: -1 for something at the left, 1 at the right, 0 straight ahead.</summary>
    public bool DidCollide(Vector3 inPosition, out Vector3 outPoint, out int outSide)
    {
        outPoint = default;
        outSide = 255;
        var nearest = float.PositiveInfinity;
        foreach (var side in (ReadOnlySpan<int>)[0, 1, -1])
        {
            if (!PhysicsWorld.Ray(new Ray(inPosition, transform.Forward + transform.Right * side), out var hit, Sight))
                continue;
            outSide = side;
            if (hit.Distance >= nearest)
                continue;
            nearest = hit.Distance;
            outPoint = hit.Point;
        }
        return outSide != 255;
    }
}
