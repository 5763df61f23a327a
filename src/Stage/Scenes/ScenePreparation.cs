namespace Zidaz;

/// <summary>Reads a scene and what it uses, before any of it lives.</summary>
internal class ScenePreparation
{
    public bool IsDone { get; protected set; }

    public float Progress { get; protected set; }

    public string? Error { get; protected set; }

    /// <summary>Complete with all field values and references, once it is done.</summary>
    public List<SceneObject> Roots { get; } = [];

    /// <summary>Called between two ticks until it is done.</summary>
    public virtual void Advance() { }

    public static ScenePreparation Failed(string error) => new() { IsDone = true, Error = error };
}
