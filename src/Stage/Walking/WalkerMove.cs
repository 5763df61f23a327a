namespace Zidaz;

/// <summary>Performs a single move of a walker: up first, then sideways over slopes and steps, and finally down.</summary>
internal sealed class WalkerMove
{
    /// <summary>Gap that is kept between the capsule and obstacles (skin width).</summary>
    private const float SkinWidth = .01f;

    /// <summary>Maximum number of obstacles that the walker slides along in one move.</summary>
    private const int MaxSlides = 8;

    /// <summary>Tolerance for detecting the ground below the gap.</summary>
    private const float GroundTolerance = .001f;

    /// <summary>Margin around the move in which obstacles are collected.</summary>
    private const float ObstacleMargin = .05f;

    private readonly Obstacles mObstacles = new();
    private Walker mWalker = null!;
    private List<WalkerContact> mContacts = null!;
    private ConvexPart mLine;
    private Vector3 mGone;
    private float mMargin;
    private float mFlattest;
    private float mFeet;

    public WalkerSides Sides { get; private set; }

    /// <summary>Performs the move and returns the distance covered.</summary>
    public Vector3 Run(
        Walker walker,
        Vector3 low,
        Vector3 high,
        float radius,
        Vector3 way,
        List<WalkerContact> contacts
    )
    {
        mWalker = walker;
        mContacts = contacts;
        mGone = Vector3.Zero;
        Sides = WalkerSides.None;
        mMargin = radius + SkinWidth;
        mFeet = low.Y - radius;
        mFlattest = Math.Max(MathF.Cos(walker.SlopeLimit * Maths.DegreesToRadians), .02f);
        // Relative to the starting point, to avoid rounding errors far from the origin.
        mLine = new ConvexPart([low - low, high - low]);
        var side = way with { Y = 0 };
        var climb = side == Vector3.Zero ? 0 : walker.StepHeight;
        var room = new Vector3(
            mMargin + side.Length() + ObstacleMargin,
            mMargin + Math.Abs(way.Y) + climb + ObstacleMargin,
            mMargin + side.Length() + ObstacleMargin
        );
        mObstacles.Gather(walker, low, Bounds.FromCorners(low - room, high + room));

        for (var i = 0; i < MaxSlides && mObstacles.Depenetrate(mLine, mMargin - GroundTolerance, out var free); i++)
            Go(free);
        if (way.Y > 0)
            MoveUp(way.Y);
        if (side != Vector3.Zero)
            Walk(side, way.Y <= 0 ? climb : 0);
        if (way.Y < 0)
            MoveDown(-way.Y);
        return mGone;
    }

    private void Go(Vector3 way)
    {
        mGone += way;
        mLine = mLine.TranslatedBy(way);
    }

    private void MoveUp(float height)
    {
        var way = new Vector3(0, height, 0);
        for (var i = 0; i < MaxSlides && way.Y > 1e-6f; i++)
        {
            if (!mObstacles.Sweep(mLine, mMargin, way, out var touch))
            {
                Go(way);
                return;
            }
            MoveToContact(ref way, touch);
            ReportContact(touch, Vector3.UnitY, WalkerSides.Above);
            // The walker slides along a slanted ceiling, but a flat one stops it.
            if (touch.Normal.Y < -.7f)
                return;
            way -= touch.Normal * Vector3.Dot(way, touch.Normal);
        }
    }

    private void Walk(Vector3 way, float climb)
    {
        var wish = Vector3.Normalize(way);
        var left = way;
        for (var i = 0; i < MaxSlides && left.LengthSquared() > 1e-12f; i++)
        {
            if (!mObstacles.Sweep(mLine, mMargin, left, out var touch))
            {
                Go(left);
                return;
            }
            MoveToContact(ref left, touch);
            var flat = left with { Y = 0 };
            if (touch.Normal.Y >= mFlattest && touch.FacingUp - touch.Normal.Y < .01f)
            {
                ReportContact(touch, wish, WalkerSides.Below);
                left = AlongSlope(flat, touch.Normal);
                continue;
            }
            if (climb > 0 && Step(flat, climb))
                return;
            ReportContact(touch, wish, WalkerSides.Around);
            var wall = touch.Normal with { Y = 0 };
            if (wall.LengthSquared() < 1e-6f)
                return;
            wall = Vector3.Normalize(wall);
            left = flat - wall * Math.Min(Vector3.Dot(flat, wall), 0);
            // In a corner it stops, instead of jittering between the walls.
            if (Vector3.Dot(left, wish) <= 0)
                return;
        }
    }

    /// <summary>Projects the movement onto a slope. Keeps the horizontal speed unless the slope is very steep.</summary>
    private static Vector3 AlongSlope(Vector3 way, Vector3 normal)
    {
        var climbing = way with { Y = -(way.X * normal.X + way.Z * normal.Z) / normal.Y };
        var flat = way.Length();
        var full = climbing.Length();
        return full > 2 * flat ? climbing * (2 * flat / full) : climbing;
    }

    /// <summary>Tries to climb a step: up, forwards and down again. Succeeds if that ends on walkable ground.</summary>
    private bool Step(Vector3 way, float climb)
    {
        var length = way.Length();
        if (length < 1e-5f)
            return false;
        var line = mLine;
        var gone = mGone;
        var up = new Vector3(
            0,
            mObstacles.Sweep(mLine, mMargin, new Vector3(0, climb, 0), out var above) ? above.Distance : climb,
            0
        );
        Go(up);
        var ahead = mObstacles.Sweep(mLine, mMargin, way, out var wall) ? way / length * wall.Distance : way;
        if (ahead.LengthSquared() > 1e-10f)
        {
            Go(ahead);
            if (
                mObstacles.Sweep(mLine, mMargin, -up, out var ground)
                && ground.FacingUp >= mFlattest
                && ground.Point.Y <= mFeet + gone.Y + climb + SkinWidth
            )
            {
                Go(new Vector3(0, -ground.Distance, 0));
                ReportContact(ground, way / length, WalkerSides.Below);
                return true;
            }
        }
        mLine = line;
        mGone = gone;
        return false;
    }

    private void MoveDown(float depth)
    {
        var way = new Vector3(0, -depth, 0);
        var start = mGone.Y;
        for (var i = 0; i < MaxSlides && way.Y < -1e-6f; i++)
        {
            var length = way.Length();
            if (!mObstacles.Sweep(mLine, mMargin, way * (1 + GroundTolerance / length), out var touch))
            {
                Go(way);
                return;
            }
            MoveToContact(ref way, touch);
            var holds = touch.FacingUp >= mFlattest;
            ReportContact(touch, -Vector3.UnitY, holds ? WalkerSides.Below : WalkerSides.Around);
            if (holds)
                return;
            way -= touch.Normal * Math.Min(Vector3.Dot(way, touch.Normal), 0);
        }
        // Stuck between steep surfaces it counts as grounded, so that it can jump out.
        if (start - mGone.Y < depth * .2f)
            Sides |= WalkerSides.Below;
    }

    /// <summary>Moves up to the point of contact. The rest of the movement remains.</summary>
    private void MoveToContact(ref Vector3 way, in SweepHit touch)
    {
        var length = way.Length();
        var part = Math.Min(touch.Distance / length, 1);
        Go(way * part);
        way *= 1 - part;
    }

    private void ReportContact(in SweepHit touch, Vector3 direction, WalkerSides side)
    {
        Sides |= side;
        foreach (var known in mContacts)
            if (ReferenceEquals(known.Collider, touch.Collider) && Vector3.Dot(known.Normal, touch.Normal) > .99f)
                return;
        mContacts.Add(
            new WalkerContact(
                mWalker,
                touch.Collider,
                touch.Collider.Owner.GetAbove<Body>(),
                touch.Point,
                touch.Normal,
                direction
            )
        );
    }
}
