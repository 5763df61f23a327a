namespace Zidaz;

/// <summary>Loads a scene and all that it uses, without starting it. Images, sounds and models are read on background threads.</summary>
internal sealed class ScenePreparation(AssetFile? scene)
{
    private AssetDependencies? mUsed;

    public bool IsDone { get; private set; }

    public float Progress { get; private set; }

    public string? Error { get; private set; }

    /// <summary>Root objects with all their values and references set. Available once loading is done.</summary>
    public List<SceneObject> Roots { get; private set; } = [];

    public static ScenePreparation Failed(string error) => new(null) { IsDone = true, Error = error };

    /// <summary>Called between two ticks until it is done.</summary>
    public void Advance()
    {
        if (IsDone)
            return;
        try
        {
            mUsed ??= new AssetDependencies(scene!);
            Progress = mUsed.Progress;
            if (Progress < 1)
                return;
            Roots = SceneReader.ReadScene(scene!);
        }
        catch (Exception e)
        {
            Error = e is SceneFileException ? e.Message : $"{scene!.Path}: {e.GetBaseException().Message}";
        }
        IsDone = true;
        Progress = 1;
    }
}
