namespace DEZidaz.AI;

/// <summary>Moves a pet over the floor: walks to near targets, runs to far ones.</summary>
public class AIBehavior_PetMoveTo_OnFloor : AIBehavior_MoveTo
{
    public float _WalkWhenCloserThan = 7;
    public float _RunWhenFartherThan = 10;

    /// <summary>Animator parameter for the speed, from 0 (standing) to 1 (running).</summary>
    public string _MoveAnimParam = "fSpeed";
    public float _WalkSpeed = 3;
    public float _RunSpeed = 5;

    [NotInScene]
    public bool m_OverridePetSpeed;

    public override AIBehaviorState Think(AIActor inActor)
    {
        var walk = _WalkSpeed;
        var run = _RunSpeed;
        if (!m_OverridePetSpeed && AIBones.PetOf(inActor)?.pCurAgeData is { } age)
        {
            walk = age._WalkSpeed;
            run = age._RunSpeed;
        }
        _Speed = Maths.Lerp(
            walk,
            run,
            ShareOf(
                Vector3.Distance(inActor.Position, GetTargetLocation(inActor)),
                _WalkWhenCloserThan,
                _RunWhenFartherThan
            )
        );
        inActor.Get<ZVAnimator>()?.SetFloat(_MoveAnimParam, _Speed / run);
        return base.Think(inActor);
    }

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        inActor.Get<ZVAnimator>()?.SetFloat(_MoveAnimParam, 0);
    }

    /// <summary>Blend from walking (0) to running (1) for a distance.</summary>
    internal static float ShareOf(float distance, float near, float far) =>
        distance <= near ? 0
        : far <= near ? 1
        : Math.Clamp((distance - near) / (far - near), 0, 1);
}
