/*
 * Moves an agent over a link by writing its position frame by frame. Start launches Run, which
 * polls the agent for as long as it exists. On a link, Run turns the character to the far end,
 * waits for the routine that Cross picks by m_Method, and then reports the link as completed.
 * Update does the turning meanwhile, through the Facing that Run and FaceEnd set.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>Moves an agent across navigation mesh links, such as doors and stairs, where it would otherwise stop.</summary>
public class NavMeshLinkNavigation : Component
{
    private const float HopHeight = 2;
    private const float HopLasts = .5f;

    public OffMeshLinkMoveMethod m_Method = OffMeshLinkMoveMethod.NormalSpeed;

    /// <summary>Height above the straight line over the course of a link, in meters.</summary>
    public Curve m_Curve = new();
    public bool _UseOffMeshLookAt = true;

    /// <summary>End of the link that the agent is crossing.</summary>
    protected Vector3? mOffMeshData;
    /// <summary>
    /// Request to break off, consumed by NormalSpeed. Run clears it at the start of a link, so an
    /// earlier request doesn't stop the next crossing.
    /// </summary>
    protected bool mStopNavmeshlinkMove;
    private readonly Facing mFacing = new();

    /// <summary>Navigation of the same character. While it is paused, the movement across a link pauses, too.</summary>
    public DollhouseNavigation? _DollhouseNavigation { get; set; }

    protected override void Start() => StartRoutine(Run());

    protected override void Update() => mFacing.Turn(Transform);

    public void StopOffLinkMovement() => mStopNavmeshlinkMove = true;

    public IEnumerator NormalSpeed(NavigationAgent agent)
    {
        var end = EndOf(agent);
        while (Vector3.DistanceSquared(agent.Transform.Position, end) >= 1e-10f)
        {
            // A pause comes before the check for a stop, so a stop requested meanwhile takes
            // effect once the pause is over.
            if (_DollhouseNavigation.OrNull()?.pIsPaused == true)
            {
                yield return null;
                continue;
            }
            if (mStopNavmeshlinkMove)
            {
                mStopNavmeshlinkMove = false;
                yield break;
            }
            var way = end - agent.Transform.Position;
            var step = agent.Speed * Clock.Delta;
            // Lands exactly on the end when the rest is no longer than a step, or the agent would
            // overshoot and swing around it. At speed 3 and a frame of .02 s, a step is .06 m.
            agent.Transform.Position =
                way.Length() <= step ? end : agent.Transform.Position + Vector3.Normalize(way) * step;
            yield return null;
        }
    }

    /// <summary>
    /// The height is 0 at both ends and greatest in the middle: for height 2, part .25 gives 4 * 2
    /// * .1875 = 1.5 and part .5 gives 2.
    /// </summary>
    public IEnumerator Parabola(NavigationAgent agent, float height, float duration) =>
        Hop(agent, duration, part => 4 * height * (part - part * part));

    public IEnumerator Curve(NavigationAgent agent, float duration) => Hop(agent, duration, m_Curve.At);

    private static Vector3 EndOf(NavigationAgent agent) => agent.LinkEnd + new Vector3(0, agent.BaseOffset, 0);

    private static IEnumerator Hop(NavigationAgent agent, float duration, Func<float, float> raise)
    {
        var start = agent.Transform.Position;
        var end = EndOf(agent);
        // Progress depends on time, not on distance: with a duration of .5 s and frames of .125 s,
        // the parts are 0, .25, .5 and .75.
        for (var part = 0f; part < 1; part += Clock.Delta / duration)
        {
            agent.Transform.Position = Vector3.Lerp(start, end, part) + new Vector3(0, raise(part), 0);
            yield return null;
        }
    }

    private IEnumerator Run()
    {
        if (Get<NavigationAgent>() is not { } agent)
            yield break;
        // Leaves the crossing to this routine; otherwise the agent would move over links itself.
        agent.CrossesLinks = false;
        while (agent != null)
        {
            if (agent.IsOnLink)
            {
                mStopNavmeshlinkMove = false;
                if (_UseOffMeshLookAt)
                    FaceEnd(agent);
                if (Cross(agent) is { } way)
                    yield return StartRoutine(way);
                mFacing.End();
                // The agent can be destroyed during the frames that the crossing took.
                if (agent != null)
                    agent.CompleteLink();
            }
            else
            {
                // Gives back the turning that FaceEnd took away.
                agent.TurnsByItself = true;
            }
            yield return null;
        }
    }

    private void FaceEnd(NavigationAgent agent)
    {
        mOffMeshData = agent.LinkEnd;
        agent.TurnsByItself = false;
        mFacing.Look(agent.LinkEnd - Transform.Position);
    }

    /// <summary>
    /// Returns null for Teleport, so Run completes the link without any movement before it.
    /// </summary>
    private IEnumerator? Cross(NavigationAgent agent) =>
        m_Method switch
        {
            OffMeshLinkMoveMethod.Curve => Curve(agent, HopLasts),
            OffMeshLinkMoveMethod.Parabola => Parabola(agent, HopHeight, HopLasts),
            OffMeshLinkMoveMethod.NormalSpeed => NormalSpeed(agent),
            _ => null,
        };
}
