namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>Hints: finds the next useful move, hides pencils that aren't needed, and finishes the bridge for the child.</summary>
public partial class GameManager
{
    private bool mHasFaded;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        m_UIMain._BtnBuild.pInteractableInHierarchy ? Find(isRight) : null;

    /// <summary>Once the bridge is right, a mere tap on a pencil leaves it there: many children tap it again before the hammer.</summary>
    public override SceneObject? FindPlaceFor(SceneObject thing) => base.FindPlaceFor(thing) ?? m_Bridge.pOwnPlace;

    /// <summary>Includes the pencil on the ruler: a child that measures one after another is making progress and needs no help.</summary>
    protected override object? FindState() => base.FindState() is { } state ? (state, m_Ruler.pSnapedObj) : null;

    private (SceneObject What, SceneObject? Where)? Find(bool isRight)
    {
        var hand = m_PencilManager.m_DragDropController;
        if (!hand.Owner.IsActive)
            return null;
        var open = m_Bridge.pBlocks.FindAll(block => !block.pPreConstructed);
        var isReady = open.TrueForAll(block => block.pCanConstruct);
        if (!isRight)
            return isReady
                ? (open[0].pAttatchedObjects[0].Owner, m_PencilManager.m_PencilStack)
                : (m_UIMain._BtnBuild.Owner, null);
        if (isReady)
            return (m_UIMain._BtnBuild.Owner, null);
        if (
            RoundInfo.Solve(open.ConvertAll(block => block.pLength), pCurrentRoundInfo._PencilMeasures)
            is not { } solution
        )
            return null;
        for (var i = 0; i < open.Count; i++)
        {
            List<int> missing = [.. solution[i]];
            if (open[i].pAttatchedObjects.Find(pencil => !missing.Remove((int)pencil.pLength)) is { } wrong)
                return (wrong.Owner, m_PencilManager.m_PencilStack);
            if (missing.Count == 0)
                continue;
            var place = open[i].pPlanks[open[i].pPlanks.Count / 2];
            var free = m_PencilManager.pPencils.Find(pencil =>
                pencil.pLength == missing[0] && !open.Exists(block => block.pAttatchedObjects.Contains(pencil))
            );
            // A tap on the right pencil also puts back the one in the hand.
            if (hand.pSelectedObject is var held && held != null)
                return (
                    missing.Contains((int)held.Get<Pencil>()!.pLength) ? place
                    : free != null ? free.Owner
                    : m_PencilManager.m_PencilStack,
                    null
                );
            if (free != null)
                return (free.Owner, place);
        }
        return null;
    }

    /// <summary>Hides the pencils that the solution doesn't need.</summary>
    protected override void FadeWrong()
    {
        mHasFaded = true;
        HideOthers();
    }

    /// <summary>Finishes the bridge for the child, pencil by pencil, then the button, which is disabled for the child until then.</summary>
    protected override void Make((SceneObject What, SceneObject? Where) move)
    {
        if (mIsMakingAll)
            return;
        m_UIMain._BtnBuild.pState = WidgetState.DISABLED;
        StartRoutine(MakeAll(() => Find(true)));
    }

    private void HideOthers()
    {
        var lengths = m_Bridge.pBlocks.Where(block => !block.pPreConstructed).Select(block => block.pLength).ToList();
        if (RoundInfo.Solve(lengths, pCurrentRoundInfo._PencilMeasures) is not { } solution)
            return;
        var needed = solution.SelectMany(part => part).ToList();
        foreach (var pencil in m_PencilManager.pPencils)
            pencil.Owner.Active = needed.Remove((int)pencil.pLength);
    }
}
