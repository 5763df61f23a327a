namespace DEZidaz;

/// <summary>Raises or lowers a scrolling camera while it passes through tagged trigger zones.</summary>
public class CameraLift : Component
{
    private string m_CameraUpColliderTag = "";
    private string m_CameraDownColliderTag = "";
    private ObjectScroller? m_ObjectScroller;
    private float m_LowestYBound;
    private float m_HeighestYBound;

    private Vector2 mMovementDirection;

    // 1 while the camera rises, -1 while it sinks, otherwise 0.
    private int mDoLift;

    // Positive while the camera scrolls in the direction in which it looks.
    private float pAhead => Vector3.Dot(Transform.Forward, new Vector3(mMovementDirection, 0));

    protected override void OnTriggerEnter(Collider other)
    {
        var tag = other.Owner.Tag;
        if (tag.Length == 0)
            return;
        if (tag == m_CameraUpColliderTag && pAhead > 0)
            mDoLift = 1;
        if (tag == m_CameraDownColliderTag && pAhead <= 0)
            mDoLift = -1;
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (mDoLift * pAhead < 0)
            mDoLift = 0;
    }

    public void OnObjectScroll(Vector2 direction)
    {
        mMovementDirection = direction;
        if (mDoLift * pAhead <= 0 || m_ObjectScroller == null)
            return;
        var place = Transform.Position;
        place.Y += m_ObjectScroller.pVelocity.Y * m_ObjectScroller._Senstivity * Clock.Delta * mDoLift;
        Transform.Position = place with { Y = Math.Clamp(place.Y, m_LowestYBound, m_HeighestYBound) };
    }
}
