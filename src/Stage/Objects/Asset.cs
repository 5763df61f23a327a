namespace Zidaz;

/// <summary>What is loaded once and shared by all who refer to it: textures, sounds, models, templates, settings.</summary>
public abstract class Asset : StageObject
{
    /// <summary>Frees what the asset holds outside the managed heap.</summary>
    protected virtual void OnDestroy() { }

    private protected override void BeginDestruction(bool atOnce)
    {
        IsDestroyed = true;
        Picture.Change();
        Guard.Run(this, OnDestroy);
    }
}
