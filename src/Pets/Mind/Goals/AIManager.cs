/*
 * Holds the static list of emitters that AIEntity maintains and GatherStimulus reads. The list
 * works without an instance of this component.
 */
namespace DEZidaz.AI;

/// <summary>Global registry of the entities that emit stimuli.</summary>
public class AIManager : Component
{
    /// <summary>
    /// Static state outlives a stage, so it is emptied on reset to drop entities of the old one.
    /// </summary>
    static AIManager() =>
        Stage.Resetting += () =>
        {
            pInstance = null;
            pStimulusList.Clear();
        };

    [Living]
    public static AIManager? pInstance
    {
        get => field.OrNull();
        private set;
    }

    public static List<AIEntity> pStimulusList { get; } = [];

    public static void AddStimulus(AIEntity inEntity)
    {
        if (!pStimulusList.Contains(inEntity))
            pStimulusList.Add(inEntity);
    }

    public static void RemoveStimulus(AIEntity inEntity) => pStimulusList.Remove(inEntity);

    protected override void OnCreate()
    {
        base.OnCreate();
        // The first manager stays; a later one destroys its own object.
        if (pInstance != null)
        {
            Destroy(Owner);
            return;
        }
        pInstance = this;
        Owner.Keep();
    }
}
