namespace ZVQMiniGames.Measurement.BridgeBuilder;

using DEZidaz.Tween;

/// <summary>The pencils on the bridge, and what becomes of them.</summary>
public partial class Bridge
{
    /// <summary>Inches by which a pencil may begin before its part.</summary>
    private const float Forgiven = .25f;

    /// <summary>Lays it on the nearest open part; false if that is full.</summary>
    public bool SnapObject(SceneObject thing) =>
        GetNearestEmptyBlock(thing) is { } block && AppendObjectToBlock(block, thing.Get<Measurable>()!);

    /// <summary>The open part on which its blunt end lies. A long one doesn't lose its first inch to a short neighbour.</summary>
    public BridgeBlock? GetNearestEmptyBlock(SceneObject thing)
    {
        var end = thing.Transform.Position.X - pPlankWidth * Forgiven;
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

    /// <summary>Builds what fits. True if nothing is missing.</summary>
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

    /// <summary>Where the first part begins that can't be built.</summary>
    public Vector3 GetEdgePosition() =>
        pBlocks.Find(block => !block.pPreConstructed && !block.pCanConstruct) is { } gap
            ? gap.pPlanks[0].Transform.Position + new Vector3(pPlankWidth / 2, 0, 0)
            : m_BridgeEndMarker.Transform.Position;

    /// <summary>The pencils of what can't be built fall into the water.</summary>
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

    /// <summary>Degrees by which a pencil that is too long leans on the end of its part.</summary>
    private float CalculateAngleForExtraLength(int index, BridgeBlock block)
    {
        var length = MathF.Abs(
            block.pPlanks[index].Transform.Position.X - (block.pPlanks[^1].Transform.Position.X - pPlankWidth / 2)
        );
        return MathF.Atan2(m_HeightOfPlacement, length) * Maths.RadiansToDegrees;
    }

    /// <summary>The others on its part close up.</summary>
    private void OnObjectPicked(SceneObject thing)
    {
        var pencil = thing.Get<Measurable>()!;
        if (pBlocks.Find(one => one.pAttatchedObjects.Contains(pencil)) is { } block)
        {
            var others = block.pAttatchedObjects.Where(other => other != pencil).ToList();
            block.pAttatchedObjects.Clear();
            foreach (var other in others)
                AppendObjectToBlock(block, other);
        }
        m_Collider.Enabled = true;
    }

    private void OnObjectDropped(SceneObject thing, SceneObject? target) => m_Collider.Enabled = false;
}
