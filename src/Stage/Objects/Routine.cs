namespace Zidaz;

using System.Collections;

/// <summary>A running coroutine. It belongs to a component and ends when that component's object is deactivated or destroyed.</summary>
public sealed class Routine
{
    /// <summary>Tolerance of a hundredth of a tick, so that rounding errors in summed times don't delay a wait by a whole tick.</summary>
    private const double Tolerance = .01 / Clock.Rate;

    private readonly Stack<IEnumerator> mSteps = new();
    private object? mWait;
    private double mDue;
    private int mBegan;
    private bool mStepping;

    internal Routine(Component host, IEnumerator steps)
    {
        Host = host;
        mSteps.Push(steps);
    }

    public bool IsDone { get; private set; }

    internal Component Host { get; }

    internal bool AtEndOfFrame => mWait is Wait { For: Wait.Kind.EndOfFrame };

    /// <summary>Stops the coroutine. If it stops itself, it ends at its next wait.</summary>
    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        if (!mStepping)
            Dispose();
    }

    internal bool IsDue() =>
        mBegan < Clock.Serial
        && mWait switch
        {
            null => true,
            Wait { For: Wait.Kind.Seconds } => Clock.Game >= mDue,
            Wait { For: Wait.Kind.RealSeconds } => Clock.Real >= mDue,
            Wait { For: Wait.Kind.Condition } wait => wait.Condition!(),
            Routine other => other.IsDone,
            Operation operation => operation.IsDone,
            _ => false,
        };

    /// <summary>Resumes the coroutine and runs it up to its next wait.</summary>
    internal void Step()
    {
        mStepping = true;
        try
        {
            while (!IsDone)
            {
                if (!mSteps.Peek().MoveNext())
                {
                    (mSteps.Pop() as IDisposable)?.Dispose();
                    if (mSteps.Count == 0)
                        IsDone = true;
                    continue;
                }
                if (mSteps.Peek().Current is IEnumerator inner)
                {
                    mSteps.Push(inner);
                    continue;
                }
                Begin(mSteps.Peek().Current);
                break;
            }
        }
        catch (Exception e)
        {
            IsDone = true;
            Log.Exception(e, Host);
        }
        mStepping = false;
        if (IsDone)
            Dispose();
    }

    private void Begin(object? wait)
    {
        mWait = wait is Wait or Routine or Operation ? wait : null;
        mBegan = Clock.Serial;
        if (mWait is not Wait w)
            return;
        if (w.For == Wait.Kind.Seconds)
            mDue = Clock.Game + w.Length - Tolerance;
        else if (w.For == Wait.Kind.RealSeconds)
            mDue = Clock.Real + w.Length - Tolerance;
    }

    private void Dispose()
    {
        while (mSteps.TryPop(out var steps))
        {
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception e)
            {
                Log.Exception(e, Host);
            }
        }
    }
}
