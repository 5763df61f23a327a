namespace DEZidaz.Avatar;

/// <summary>
/// Keeps the child's avatar near a straight line from its start to a goal, and makes its own object face along that line.
/// </summary>
public class AvatarTaxiController : Component
{
    private const float TurnShare = .1f;

    public SceneObject? _TargetObject;

    /// <summary>Greatest distance from the line in meters.</summary>
    public float _DistanceConstraint = 5;

    /// <summary>Angle in degrees, half of it to each side, within which the object may face elsewhere.</summary>
    public float _RotationConstraint = 90;

    private TaxiPath? mCurrTaxiPath;

    [Living]
    private static AvatarController? pAvatar =>
        AvAvatar.pObject == null ? null : AvAvatar.pObject.Get<AvatarController>();

    public void StartTaxi()
    {
        if (pAvatar is { } avatar && _TargetObject != null)
            mCurrTaxiPath = new TaxiPath(avatar.transform.Position, _TargetObject.Transform.Position);
    }

    protected override void Update()
    {
        if (mCurrTaxiPath == null)
            StartTaxi();
    }

    protected override void LateUpdate()
    {
        if (mCurrTaxiPath is not { } path || pAvatar is not { } avatar)
            return;
        var middle = path.GetNearestPos(true, Transform.Position);
        var away = avatar.transform.Position - middle;
        if (away.Length() > _DistanceConstraint)
            avatar.transform.Position = middle + away * (_DistanceConstraint / away.Length());
        if (
            Vector3.Dot(path.pDirection, Transform.Forward)
            < MathF.Cos(_RotationConstraint / 2 * Maths.DegreesToRadians)
        )
            Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Maths.Look(path.pDirection), TurnShare);
        DebugLines.Add(path.pStartPos, path.pEndPos, new Color(0, 1, 1));
        DebugLines.Add(middle, avatar.transform.Position, new Color(0, 1, 1));
    }

    /// <summary>Straight line from the start to the goal.</summary>
    public class TaxiPath(Vector3 inStart, Vector3 inEnd)
    {
        public Vector3 pStartPos => inStart;
        public Vector3 pEndPos => inEnd;
        public Vector3 pDirection { get; } = inStart == inEnd ? Vector3.UnitZ : Vector3.Normalize(inEnd - inStart);

        public Vector3 GetNearestPos(bool inClampToPath, Vector3 inPos)
        {
            var along = Along(inPos);
            if (inClampToPath)
                along = Math.Clamp(along, 0, Vector3.Distance(inStart, inEnd));
            return inStart + pDirection * along;
        }

        public bool ReachedEnd(Vector3 inPos) => Along(inPos) > Vector3.Distance(inStart, inEnd);

        private float Along(Vector3 point) => Vector3.Dot(point - inStart, pDirection);
    }
}
