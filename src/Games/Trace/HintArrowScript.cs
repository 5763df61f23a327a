namespace ZVQMiniGames.TraceMode;

/// <summary>An arrow that flies along a stroke and vanishes at its end.</summary>
public class HintArrowScript : Component
{
    /// <summary>Points a second.</summary>
    public float _ArrowSpeed = 4;

    /// <summary>Seconds until the next one.</summary>
    public float _SpawnDelay = .6f;

    private List<Vector3> mPath = [];
    private float mAlong;

    public void GenerateAnimPath(List<Vector3> points)
    {
        mPath = points;
        Transform.LocalPosition = points[0];
    }

    protected override void Update()
    {
        mAlong += Clock.Delta * _ArrowSpeed;
        if (mAlong >= mPath.Count - 1)
        {
            Destroy(Owner);
            return;
        }
        var (from, to) = (mPath[(int)mAlong], mPath[(int)mAlong + 1]);
        Transform.LocalPosition = Vector3.Lerp(from, to, mAlong % 1);
        // The picture points upwards.
        Transform.LocalEuler = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X)) - 90);
    }
}
