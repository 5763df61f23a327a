namespace Zidaz;

/// <summary>Asynchronous loading of a scene.</summary>
public sealed class SceneLoad : Operation
{
    private readonly ScenePreparation mPreparation;

    internal SceneLoad(string name, bool add, ScenePreparation preparation)
    {
        Name = name;
        IsAdded = add;
        mPreparation = preparation;
    }

    public string Name { get; }

    public bool IsAdded { get; }

    /// <summary>Continues loading. Returns true when the scene is ready or loading has failed.</summary>
    internal bool Advance()
    {
        mPreparation.Advance();
        Progress = mPreparation.Progress * .9f;
        if (!mPreparation.IsDone)
            return false;
        if (mPreparation.Error == null)
            return true;
        Error = mPreparation.Error;
        IsDone = true;
        Log.Error($"Scene {Name} can't be loaded: {Error}");
        return true;
    }

    internal SceneObject[] TakeRoots() => [.. mPreparation.Roots];

    internal void Finish()
    {
        Progress = 1;
        IsDone = true;
    }
}
