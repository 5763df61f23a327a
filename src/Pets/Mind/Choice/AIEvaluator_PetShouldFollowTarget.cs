/*
 * Scores by one of two tests that `_FollowType` selects. Navmesh asks HasWay for a path longer
 * than the stopping distance; otherwise the inherited distance thresholds apply, widened by
 * GetRoom.
 */
namespace DEZidaz.AI;

/// <summary>Desirable when the pet has fallen behind its target, judged by path or by distance.</summary>
public class AIEvaluator_PetShouldFollowTarget : AIEvaluator_FartherThan
{
    public FollowType _FollowType = FollowType.Distance;
    public bool _UsePetFollowDistance = true;
    public string _FlyForwardAnim = "FlyForward";
    public string _FlyIdleAnim = "FlyIdle";
    public float _StoppingDistance = 3;

    private AIBehavior_PathTo? mPathTo;

    public override float OnGetDesirability(AIActor inActor, bool inIsActive, AIBehavior? inBehavior)
    {
        if (_FollowType == FollowType.Navmesh)
        {
            // The lookup repeats until a path behavior is found. Without one, the path may cross
            // all areas.
            if (mPathTo == null)
                mPathTo = Owner.GetBelow<AIBehavior_PathTo>();
            return AIEvaluator_NavPathAvailable.HasWay(
                inActor,
                _StoppingDistance,
                mPathTo == null ? Navigation.AllAreas : mPathTo.AreaMask
            )
                ? _Priority
                : 0;
        }
        return base.OnGetDesirability(inActor, inIsActive, inBehavior);
    }

    /// <summary>
    /// With a threshold of 5 and a follow distance of 2, the pet follows from 7 meters, but from 5
    /// while a fly clip plays.
    /// </summary>
    protected override float GetRoom(AIActor inActor) =>
        _UsePetFollowDistance
        && AIBones.PetOf(inActor) is { } pet
        && !inActor.Clips.IsPlaying(_FlyForwardAnim)
        && !inActor.Clips.IsPlaying(_FlyIdleAnim)
            ? pet._FollowFrontDistance
            : 0;
}
