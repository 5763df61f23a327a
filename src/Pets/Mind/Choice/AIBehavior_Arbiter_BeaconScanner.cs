/*
 * Extends the arbiter's list with goals borrowed from beacons. Before arbitrating, Think scans at
 * intervals: goals of beacons that are no longer registered are given up, then newly perceived
 * ones are pushed. As a push forces a comparison, a new goal can win in the same call.
 */
namespace DEZidaz.AI;

/// <summary>Arbiter that also considers the goals offered by nearby beacons.</summary>
public class AIBehavior_Arbiter_BeaconScanner : AIBehavior_Arbiter
{
    /// <summary>In seconds.</summary>
    public float _TimeBetweenScans = 1;

    private readonly Dictionary<AIBeacon, AIEvaluator> mBeacons = [];
    private double TimeOfNextScan;

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (TimeOfNextScan <= Clock.Real)
            Scan(inActor);
        return base.Think(inActor);
    }

    public virtual bool CanPerceive(AIBeacon inBeacon, AIActor inActor) => true;

    private void Scan(AIActor actor)
    {
        TimeOfNextScan = Clock.Real + _TimeBetweenScans;
        // Copied with ToArray because the loop removes entries from mBeacons.
        foreach (var (beacon, evaluator) in mBeacons.Where(known => !AIBeacon.Beacons.Contains(known.Key)).ToArray())
        {
            mBeacons.Remove(beacon);
            if (evaluator == null)
                continue;
            RemoveEvaluator(evaluator, actor);
            // Pushing moved the goal below this arbiter, so it goes back to its beacon or, if that
            // is gone, is destroyed.
            if (beacon != null)
                evaluator.Owner.SetParent(beacon.Owner);
            else
                Destroy(evaluator.Owner);
        }
        foreach (var beacon in AIBeacon.Beacons.ToArray())
        {
            // Perception is tested only for unknown beacons; a known one keeps its goal here until
            // it leaves the list.
            if (
                beacon == null
                || mBeacons.ContainsKey(beacon)
                || !CanPerceive(beacon, actor)
                || !beacon.CanBePerceivedBy(actor, this)
            )
                continue;
            mBeacons[beacon] = beacon.GetEvaluator()!;
            PushEvaluator(mBeacons[beacon]);
        }
    }
}
