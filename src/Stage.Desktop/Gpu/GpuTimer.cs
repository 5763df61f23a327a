namespace Zidaz.Desktop;

using Silk.NET.OpenGL;

/// <summary>Measures the time that the GPU takes for a frame. Results arrive some frames later, so that the CPU doesn't have to wait.</summary>
internal sealed class GpuTimer(Gpu gpu)
{
    private readonly uint mQuery = gpu.Gl.GenQuery();
    private bool mIsRunning;
    private bool mIsAsked;
    private double mSeconds;

    /// <summary>Starts the measurement and returns the latest result in seconds.</summary>
    public double Begin()
    {
        if (gpu.IsSoftware)
            return 0;
        if (mIsAsked)
        {
            gpu.Gl.GetQueryObject(mQuery, QueryObjectParameterName.ResultAvailable, out int isReady);
            if (isReady == 0)
                return mSeconds;
            gpu.Gl.GetQueryObject(mQuery, QueryObjectParameterName.Result, out ulong nanoseconds);
            mSeconds = nanoseconds * 1e-9;
        }
        gpu.Gl.BeginQuery(QueryTarget.TimeElapsed, mQuery);
        mIsRunning = true;
        return mSeconds;
    }

    public void End()
    {
        if (mIsRunning)
            gpu.Gl.EndQuery(QueryTarget.TimeElapsed);
        mIsAsked |= mIsRunning;
        mIsRunning = false;
    }
}
