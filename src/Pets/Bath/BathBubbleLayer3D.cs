/*
 * Keeps one foam object per soap and measures the progress of the bath by the one in use.
 * AddBubble3D must come first, since it creates the container that SetBubbleParticle needs to make
 * foam. A chosen soap takes effect at the next StampBubble, which also adds foam.
 * GetPercentCovered and IsDone read the result, WashOut dissolves it, and ClearBubble discards
 * everything, after which AddBubble3D is needed again.
 */
namespace DEZidaz.Pet.Activity;

using System.Collections;

/// <summary>Tracks the foam on the pet and how much of it is covered. Switching to another soap starts over.</summary>
public class BathBubbleLayer3D
{
    private const string ContainerName = "ParticleContainer";

    /// <summary>
    /// Keyed by template name, so a soap chosen twice reuses its foam.
    /// </summary>
    private readonly Dictionary<string, Bubble3D> mBubbles3D = [];
    private SceneObject? mBubble3DContainer;
    /// <summary>
    /// The foam being measured; it differs from the selected one between the choice of a soap and
    /// the first stroke with it.
    /// </summary>
    private Bubble3D? mLastAppliedBubble;
    private Bubble3D? mCurrentSelectedBubble;
    private float mEmissionRate;

    public UISelectPetBath? pUI { get; set; }

    public void Initialize() => DoReset(false);

    /// <summary>Resets the progress; the foam objects are kept for reuse. inAll has no effect.</summary>
    public void DoReset(bool inAll)
    {
        if (mLastAppliedBubble != null)
            mLastAppliedBubble.DoReset();
        mLastAppliedBubble = null;
        mCurrentSelectedBubble = null;
    }

    /// <summary>Creates the container for the foam at a bone's position.</summary>
    public void AddBubble3D(Transform? inBone, float inRate)
    {
        mBubble3DContainer = new SceneObject(ContainerName);
        if (inBone != null)
            mBubble3DContainer.Transform.Position = inBone.Position;
        // Applies to foam made from now on; Find hands it to each new object once.
        mEmissionRate = inRate;
    }

    public void SetBubbleParticle(Template? inTemplate)
    {
        if (inTemplate != null && Find(inTemplate) is { } found)
            mCurrentSelectedBubble = found;
    }

    public void StampBubble()
    {
        // True for the first stroke and after a change of soap. Going from soap A to B resets both
        // foams, so the coverage starts at zero again; choosing A again while it is in use keeps
        // its progress.
        if (
            mLastAppliedBubble == null
            || mCurrentSelectedBubble != null && mLastAppliedBubble.Name != mCurrentSelectedBubble.Name
        )
        {
            foreach (var bubble in mBubbles3D.Values)
                bubble.DoReset();
            if (pUI != null)
                pUI.ApplyEffect(false);
            mLastAppliedBubble = mCurrentSelectedBubble;
        }
        if (mLastAppliedBubble != null)
            mLastAppliedBubble.Stamp();
    }

    public float GetPercentCovered() => mLastAppliedBubble == null ? 0 : mLastAppliedBubble.pPercentageCovered;

    /// <summary>
    /// Reaching the threshold is enough: .4 covered passes for .4. Before the first stroke the
    /// answer is false, even for a threshold of 0.
    /// </summary>
    public bool IsDone(float inThreshold) =>
        mLastAppliedBubble != null && inThreshold <= mLastAppliedBubble.pPercentageCovered;

    public IEnumerator WashOut(float inSeconds)
    {
        for (var washed = 0f; washed < 1; )
        {
            // Advances by the tick's share of the duration: with 4 seconds and ticks of .02
            // seconds, that is .005 per tick, or about 200 ticks.
            washed = Maths.MoveTowards(washed, 1, Clock.Delta / inSeconds);
            if (mLastAppliedBubble != null)
                mLastAppliedBubble.WashOut(washed);
            yield return null;
        }
        DoReset(false);
    }

    public void ClearBubble()
    {
        // The foam belongs to the container that is destroyed below, so the dictionary must not
        // keep it for Find to return.
        mBubbles3D.Clear();
        mLastAppliedBubble = null;
        mCurrentSelectedBubble = null;
        StageObject.Destroy(mBubble3DContainer);
        mBubble3DContainer = null;
    }

    private Bubble3D? Find(Template template)
    {
        // Without a container, an unknown soap gives null, and SetBubbleParticle then keeps the
        // previous selection.
        if (mBubbles3D.TryGetValue(template.Name, out var known) || mBubble3DContainer == null)
            return known;
        var made = template.Root.Copy(mBubble3DContainer);
        made.Name = template.Name;
        // A template without a Bubble3D can't be used: its copy is removed again and nothing is
        // stored.
        if (made.Get<Bubble3D>() is not { } bubble)
        {
            StageObject.Destroy(made);
            return null;
        }
        mBubbles3D[template.Name] = bubble;
        bubble.BubbleSetup(mEmissionRate);
        return bubble;
    }
}
