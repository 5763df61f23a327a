/*
 * Plays the effects of a hint in groups: those with equal _Order run together, and the next group
 * begins once all of them have reported their end. Init sorts the effects, claims the static
 * HintSubStep.OnComplete and selects a group, which PlaySubStep starts. Each ended effect calls
 * OnSubStepCompletion, which counts the ends and goes on through PlayNextSubStep until the last
 * group is done and OnComplete is raised. The callback is shared by all steps and Init takes it
 * only if it is free, so Reset must release it before another step is initialised.
 */
namespace ZVQMiniGames;

using DEZidaz.Tween;

/// <summary>Step of a hint: a short demonstration with groups of effects that play one after another.</summary>
[SceneRecord]
public class HintStep
{
    public string _Name = "";
    public AudioSequencer m_VO = new();
    public List<HintSubStep> _HintSubSteps = [];

    private readonly List<List<HintSubStep>> mSortedSubStepList = [];
    private List<HintSubStep> mCurrentSubStep = [];
    private int mCurrentSubStepIndex;
    private int mCurrentSubStepCompleteCounter;

    static HintStep() => Stage.Resetting += () => OnComplete = null;

    /// <summary>Called when a step has played to its end. Set by the scene's hint manager.</summary>
    public static Action? OnComplete { get; set; }

    public int pCurrentSubStepIndex
    {
        get => mCurrentSubStepIndex;
        set
        {
            mCurrentSubStepIndex = value;
            // An index past the end keeps the previous group, so PlayNextSubStep can step beyond
            // the last one and recognise the end by the index alone.
            if (value < mSortedSubStepList.Count)
                mCurrentSubStep = mSortedSubStepList[value];
        }
    }

    public HintSubStep? GetSubStep(string name)
    {
        var found = _HintSubSteps.Find(step => step._Name == name);
        if (found == null)
            ZVDebug.Log($"Sub Step not found of ID :{name} for the step {_Name}");
        return found;
    }

    /// <summary>Sets the values of a prepared effect, for positions that are only known at run time.</summary>
    public void SetSubStep(string name, SceneObject? effectObject, Vector3 startValue, Vector3 endValue) =>
        GetSubStep(name)?.UpdateData(effectObject, startValue, endValue);

    public void SetSubStep(HintSubStep? subStep, Vector3 startValue, Vector3 endValue) =>
        subStep?.UpdateData(null, startValue, endValue);

    /// <summary>Adds a copy of an effect under another name. Returns null if that is taken.</summary>
    public HintSubStep? DuplicateStep(HintSubStep source, string name, int order)
    {
        if (GetSubStep(name) != null)
            return null;
        // The copy shares the TweenParam object of its source, so a change to that object affects
        // both.
        var copy = new HintSubStep(source, name, order);
        _HintSubSteps.Add(copy);
        return copy;
    }

    public void AddSubStep(
        SceneObject? effectObject,
        HintEffect effect,
        Vector3 startValue,
        Vector3 endValue,
        TweenParam? tweenParam,
        int order,
        bool makeInstance,
        AnimatorInfo? animatorInfo,
        Animator? animator
    ) =>
        _HintSubSteps.Add(
            new HintSubStep(
                effectObject,
                effect,
                startValue,
                endValue,
                tweenParam,
                order,
                makeInstance,
                animatorInfo,
                animator
            )
        );

    public void AddSubStep(
        SceneObject? effectObject,
        HintEffect effect,
        int order,
        float blinkDuration,
        float blinkFrequency
    ) => _HintSubSteps.Add(new HintSubStep(effectObject, effect, order, blinkDuration, blinkFrequency));

    public void Clear()
    {
        _HintSubSteps.Clear();
        // Init sorts only while this list is empty, so clearing it lets effects that are added
        // later be grouped.
        mSortedSubStepList.Clear();
    }

    public void Init()
    {
        HintSubStep.OnComplete ??= OnSubStepCompletion;
        if (mSortedSubStepList.Count == 0)
            SortSubStepList();
        // The setter below ignores an index that has no group, so the old group is dropped first.
        mCurrentSubStep = [];
        pCurrentSubStepIndex = mCurrentSubStepIndex;
        m_VO.Play(null);
    }

    public void SortSubStepList()
    {
        _HintSubSteps = [.. _HintSubSteps.OrderBy(step => step._Order)];
        mSortedSubStepList.Clear();
        // GroupBy keeps the sorted order: effects added with the orders 2, 0, 2 become the group
        // of 0, then the pair of 2 in the order in which they were added.
        mSortedSubStepList.AddRange(_HintSubSteps.GroupBy(step => step._Order).Select(group => group.ToList()));
    }

    public bool IsCurrentStepDragHint() => mCurrentSubStep is [var first, ..] && first.IsDragHint();

    public void PlaySubStep()
    {
        if (mCurrentSubStep.Count == 0)
            PlayNextSubStep();
        else
            mCurrentSubStep.ForEach(step => step.Play());
    }

    public void PlayNextSubStep()
    {
        // In a step without effects the index goes from 0 to 1, past its zero groups, and the step
        // ends at once.
        pCurrentSubStepIndex++;
        if (mCurrentSubStepIndex < mSortedSubStepList.Count)
        {
            PlaySubStep();
            return;
        }
        OnComplete?.Invoke();
        pCurrentSubStepIndex = 0;
    }

    public void OnSubStepCompletion()
    {
        // Activate and Deactivate end within Play, so this may run while PlaySubStep is still
        // looping. In a pair, such an end only raises the counter to 1, and the group waits for
        // the other.
        if (++mCurrentSubStepCompleteCounter < mCurrentSubStep.Count)
            return;
        mCurrentSubStepCompleteCounter = 0;
        PlayNextSubStep();
    }

    public void Stop()
    {
        foreach (var step in mSortedSubStepList.SelectMany(group => group))
            step.Stop();
    }

    public void Reset()
    {
        pCurrentSubStepIndex = 0;
        mCurrentSubStepCompleteCounter = 0;
        HintSubStep.OnComplete = null;
    }
}
