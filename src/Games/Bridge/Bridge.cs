namespace ZVQMiniGames.Measurement.BridgeBuilder;

using System.Collections;

/// <summary>
/// The bridge: sections between pillars, made of planks one inch long. A section can be built when the pencils on it add up to exactly its
/// length.
/// </summary>
public partial class Bridge : Component
{
    public SceneObject m_PlanksContainer;

    /// <summary>
    /// Templates for one inch of the bridge, a meter wide and scaled to fit: a plank, a missing plank (<c>_Open</c>) and a rail.
    /// </summary>
    public Template m_PlankTemplate;
    public Template _Open;
    public Template _Rail;
    public Template _Pillar;

    /// <summary>Delay before each plank, in seconds.</summary>
    public float m_PlankConstructionDelay = .5f;

    /// <summary>Drop target for pencils. Enabled only while one is being dragged.</summary>
    public Collider m_Collider;

    /// <summary>Start of the bridge, which extends toward smaller x.</summary>
    public SceneObject m_BridgeStartMarker;
    public SceneObject m_BridgeEndMarker;
    public SceneObject m_SideRailContainer;
    public SceneObject m_BasePillarContainer;

    /// <summary>Rise of a pencil that is too long, from its blunt end to the end of its section.</summary>
    public float m_HeightOfPlacement = .1f;

    /// <summary>Height at which all pencils lie.</summary>
    public float _PencilHeight = .46f;
    public TextMesh m_TextMesh;
    public string m_PillarAnimTriggerName = "Build";
    public string m_PlankAnimTriggerName = "Build";
    public string m_RailingAnimTriggerName = "Build";
    public SoundClip? m_PlankPlacedSFX;
    public SoundClip? m_BridgeBuildingCompleteSFX;
    public SoundClip? m_BridgeBuildingFailedSFX;
    public SoundClip? m_PencilPlacedOnBridgeSFX;
    public SoundClip? m_ObjectsDroppedOnWaterSFX;

    private readonly Dictionary<SceneObject, SceneObject> mOpen = [];
    private int mBuilding;
    private int mVersion;

    public List<BridgeBlock> pBlocks { get; private set; } = [];

    public bool pIsBuilding => mBuilding > 0;

    public float pBridgeWidthInWorld =>
        Vector3.Distance(m_BridgeStartMarker.Transform.Position, m_BridgeEndMarker.Transform.Position);

    /// <summary>Length of the bridge, in inches.</summary>
    [NotInScene]
    public float pBridgeMeasure
    {
        get;
        set
        {
            field = value;
            m_TextMesh.Content = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{value} in");
        }
    } = 1;

    public float pPlankWidth => pBridgeWidthInWorld / pBridgeMeasure;

    protected override void Start()
    {
        base.Start();
        m_Collider.Enabled = false;
        PencilManager.OnPencilPicked += OnObjectPicked;
        PencilManager.OnPencilDropped += OnObjectDropped;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        PencilManager.OnPencilPicked -= OnObjectPicked;
        PencilManager.OnPencilDropped -= OnObjectDropped;
    }

    public void ConstructBridge(List<BridgeBlock> blocks)
    {
        Clear();
        StartConstruction(blocks);
    }

    /// <summary>Removes the bridge and cancels sections that are still being built.</summary>
    public void Clear()
    {
        mBuilding = 0;
        mVersion++;
        mOpen.Clear();
        foreach (var container in new[] { m_PlanksContainer, m_SideRailContainer, m_BasePillarContainer })
        foreach (var part in container.Children)
            Destroy(part);
    }

    private void StartConstruction(List<BridgeBlock> blocks)
    {
        pBlocks = blocks;
        var start = m_BridgeStartMarker.Transform.Position;
        var inch = 0;
        foreach (var block in blocks)
        {
            if (inch > 0)
                Put(_Pillar, m_BasePillarContainer, start - new Vector3(pPlankWidth * inch, 0, 0));
            for (var i = 0; i < block.pLength; i++, inch++)
            {
                var place = start - new Vector3(pPlankWidth * (inch + .5f), 0, 0);
                var plank = Put(m_PlankTemplate, m_PlanksContainer, place, pPlankWidth);
                plank.Active = false;
                block.pPlanks.Add(plank);
                mOpen[plank] = Put(_Open, m_PlanksContainer, place, pPlankWidth);
            }
            if (block.pPreConstructed)
                StartRoutine(Construct(block, 0));
        }
    }

    /// <summary>Routine (a coroutine) that builds a section plank by plank, then its rails.</summary>
    private IEnumerator Construct(BridgeBlock block, float delay)
    {
        var version = mVersion;
        mBuilding++;
        foreach (var pencil in block.pAttatchedObjects)
            pencil.Owner.Active = false;
        foreach (var plank in block.pPlanks)
        {
            if (delay > 0)
                yield return Wait.Seconds(delay);
            // The bridge has been cleared in the meantime.
            if (version != mVersion)
                yield break;
            plank.Active = true;
            mOpen[plank].Active = false;
            Trigger(plank, m_PlankAnimTriggerName);
            if (delay > 0)
                Effects.Play(m_PlankPlacedSFX);
        }
        foreach (var plank in block.pPlanks)
            Trigger(Put(_Rail, m_SideRailContainer, plank.Transform.Position, pPlankWidth), m_RailingAnimTriggerName);
        mBuilding--;
    }

    private static SceneObject Put(Template part, SceneObject container, Vector3 place, float width = 1)
    {
        var one = part.Copy(container);
        one.Transform.Position = place;
        one.Transform.LocalScale = new Vector3(width, 1, 1);
        return one;
    }

    private static void Trigger(SceneObject part, string name)
    {
        if (part.Get<ZVAnimator>() is { } animator)
            animator.SetTrigger(name);
    }
}
