/*
 * Scores `_Priority` times the met share of the condition weights, which IsTrue decides one
 * condition at a time. The two apply switches come first and can force 0, while an empty list
 * gives the full `_Priority`.
 */
namespace DEZidaz.AI;

/// <summary>Scores the weighted share of its conditions that are met.</summary>
public class AIEvaluator_Conditions : AIEvaluator
{
    public AICondition[] _Conditions = [];
    public bool _ApplyWhenActive = true;
    public bool _ApplyWhenInactive = true;

    public override float OnGetDesirability(AIActor inActor, bool inIsActive, AIBehavior? inBehavior)
    {
        if (!(inIsActive ? _ApplyWhenActive : _ApplyWhenInactive))
            return 0;
        if (_Conditions.Length == 0)
            return _Priority;
        var met = 0;
        var all = 0;
        // With weights 1 and 3 and just the second condition met, met is 3 and all is 4, so the
        // score is 0.75 * `_Priority`.
        foreach (var condition in _Conditions)
        {
            all += condition.Priority;
            if (IsTrue(condition, inActor))
                met += condition.Priority;
        }
        return all == 0 ? 0 : _Priority * Math.Clamp(met / (float)all, 0, 1);
    }

    /// <summary>
    /// Distance returns 0 when there is no avatar, which would pass as near, so NEAR_OWNER checks
    /// for the avatar first.
    /// </summary>
    private static bool IsTrue(AICondition condition, AIActor actor) =>
        condition.Type switch
        {
            AIEvaluationType.FAR_FROM_OWNER => Distance(actor.GetAvatar(), actor.transform) >= condition.Value,
            AIEvaluationType.NEAR_OWNER => actor.GetAvatar() is { } owner
                && Distance(owner, actor.transform) <= condition.Value,
            AIEvaluationType.PET_ISNOT_ANGRY => AIBones.PetOf(actor) is { } pet && !pet.HasMood(Character_Mood.angry),
            _ => false,
        };
}
