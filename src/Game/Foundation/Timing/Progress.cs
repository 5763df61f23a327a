namespace DEZidaz;

/// <summary>Progress of several named tasks, each from 0 to 1, and their average.</summary>
public class Progress
{
    private readonly Dictionary<string, float> mTasks = [];

    public IReadOnlyDictionary<string, float> pTasks => mTasks;

    public float pProgress { get; private set; }

    /// <summary>True once all tasks are complete. Nothing changes after that.</summary>
    public bool pComplete { get; private set; }

    public void AddTask(string inTask, bool inRecalculate = true)
    {
        if (pComplete)
        {
            ZVDebug.LogError("ERROR: PROGRESS TASK ADD ATTEMPT AFTER COMPLETION!!");
            return;
        }
        if (!mTasks.TryAdd(inTask, 0))
            ZVDebug.LogError($"ERROR: PROGRESS TASK ADD: {inTask} is there already");
        if (inRecalculate)
            Recalculate();
    }

    /// <summary>Sets the progress of a task, which is added if it is new.</summary>
    public void UpdateTask(string inTask, float inProgress, bool inRecalculate = true)
    {
        if (pComplete)
            return;
        mTasks[inTask] = inProgress;
        if (inRecalculate)
            Recalculate();
    }

    public void Recalculate()
    {
        var sum = 0f;
        var done = 0;
        foreach (var fraction in mTasks.Values)
        {
            sum += 1f / mTasks.Count * fraction;
            if (fraction == 1)
                done++;
        }
        pProgress = sum;
        if (done == mTasks.Count)
            ForceCompletion();
    }

    public void ForceCompletion()
    {
        pProgress = 1;
        pComplete = true;
    }

    /// <summary>Progress of a single task.</summary>
    public class Status
    {
        public float pProgress { get; set; }

        public static implicit operator float(Status status) => status.pProgress;

        public static implicit operator bool(Status status) => status.pProgress == 1;
    }
}
