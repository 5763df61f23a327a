namespace ZVQMiniGames.Measurement.BridgeBuilder;

using DEZidaz.Tween;

/// <summary>Pencils on the bridge: where they lie, whether they fit, and how they fall into the water.</summary>
public partial class Bridge
{
    /// <summary>Tolerance, in inches: how far before a section a pencil may begin and still belong to it.</summary>
    private const float Forgiven = .25f;

    /// <summary>
    /// Plank to which the pencil in the child's hand returns after a mere tap; null unless it was taken off a bridge that was right.
    /// </summary>
    public SceneObject? pOwnPlace { get; private set; }

    /// <summary>Puts a pencil on the nearest open section. Returns false if that is full.</summary>
    /// <param name="held">Distance from the pencil's blunt end to the finger, in meters.</param>
    public bool SnapObject(SceneObject thing, float held = 0) =>
        GetNearestEmptyBlock(thing, held) is { } block && AppendObjectToBlock(block, thing.Get<Measurable>()!);

    /// <summary>
    /// Returns the open section below the finger that holds the pencil, or below the pencil's middle if it is held near the tip. Compares
    /// planks rather than sections, or a long section would lose its first inches to a short neighbor.
    /// </summary>
    public BridgeBlock? GetNearestEmptyBlock(SceneObject thing, float held = 0)
    {
        var middle = (thing.Get<Measurable>()?.pLength ?? 0) * pPlankWidth / 2;
        var end = thing.Transform.Position.X - Math.Min(held, middle) - pPlankWidth * Forgiven;
        return pBlocks
            .Where(block => !block.pPreConstructed)
            .MinBy(block => block.pPlanks.Min(plank => MathF.Abs(plank.Transform.Position.X - end)));
    }

    public static int GetPlankCountForLength(float length) => (int)MathF.Round(length);

    public bool AppendObjectToBlock(BridgeBlock block, Measurable thing)
    {
        if (block.pFilledLength >= block.pLength)
            return false;
        var pencil = thing.Owner;
        var index = Math.Min(GetPlankCountForLength(block.pFilledLength), block.pPlanks.Count - 1);
        pencil.SetParent(null);
        Tween.Stop(pencil);
        var place = block.pPlanks[index].Transform.Position + new Vector3(pPlankWidth / 2, _PencilHeight, 0);
        Tween.MoveTo(pencil, pencil.Transform.Position, place, new TweenParam(.5f, EaseType.EaseOutElastic));
        block.pAttatchedObjects.Add(thing);
        pencil.Transform.LocalRotation = Quaternion.Identity;
        if (block.pFilledLength > block.pLength)
            Tween.RotateLocalTo(
                pencil,
                Vector3.Zero,
                new Vector3(0, 0, -CalculateAngleForExtraLength(index, block)),
                new TweenParam(.2f, EaseType.EaseOutElastic)
            );
        Effects.Play(m_PencilPlacedOnBridgeSFX);
        return true;
    }

    /// <summary>Builds each section whose pencils fit. Returns true if the bridge is complete.</summary>
    public bool TryBuildingBridge()
    {
        var isWhole = true;
        foreach (var block in pBlocks.Where(block => !block.pPreConstructed))
            if (block.pCanConstruct)
                StartRoutine(Construct(block, m_PlankConstructionDelay));
            else
                isWhole = false;
        if (isWhole)
            ShowPillars();
        Effects.Play(isWhole ? m_BridgeBuildingCompleteSFX : m_BridgeBuildingFailedSFX);
        return isWhole;
    }

    public void ShowPillars()
    {
        foreach (var pillar in m_BasePillarContainer.Children)
            Trigger(pillar, m_PillarAnimTriggerName);
    }

    /// <summary>Returns where the first section begins that can't be built, or the end of the bridge if there is none.</summary>
    public Vector3 GetEdgePosition() =>
        pBlocks.Find(block => !block.pPreConstructed && !block.pCanConstruct) is { } gap
            ? gap.pPlanks[0].Transform.Position + new Vector3(pPlankWidth / 2, 0, 0)
            : m_BridgeEndMarker.Transform.Position;

    /// <summary>Drops the pencils of sections that can't be built into the water.</summary>
    public void DropAttatchments()
    {
        foreach (var block in pBlocks.Where(block => !block.pPreConstructed && !block.pCanConstruct))
        {
            foreach (var pencil in block.pAttatchedObjects)
            {
                Tween.Stop(pencil.Owner);
                pencil.EnablePhysics();
            }
            block.pAttatchedObjects.Clear();
        }
        Effects.Play(m_ObjectsDroppedOnWaterSFX);
    }

    /// <summary>Tilt of a pencil that is too long and leans on the end of its section, in degrees.</summary>
    private float CalculateAngleForExtraLength(int index, BridgeBlock block)
    {
        var length = MathF.Abs(
            block.pPlanks[index].Transform.Position.X - (block.pPlanks[^1].Transform.Position.X - pPlankWidth / 2)
        );
        return MathF.Atan2(m_HeightOfPlacement, length) * Maths.RadiansToDegrees;
    }

    /// <summary>When a pencil is picked up, the others on its section close the gap.</summary>
    private void OnObjectPicked(SceneObject thing)
    {
        var pencil = thing.Get<Measurable>()!;
        pOwnPlace = null;
        if (pBlocks.Find(one => one.pAttatchedObjects.Contains(pencil)) is { } block)
        {
            var wasRight = pBlocks.TrueForAll(one => one.pPreConstructed || one.pCanConstruct);
            var others = block.pAttatchedObjects.Where(other => other != pencil).ToList();
            block.pAttatchedObjects.Clear();
            foreach (var other in others)
                AppendObjectToBlock(block, other);
            if (wasRight)
                pOwnPlace = block.pPlanks[GetPlankCountForLength(block.pFilledLength)];
        }
        m_Collider.Enabled = true;
    }

    private void OnObjectDropped(SceneObject thing, SceneObject? target) => m_Collider.Enabled = false;
}
