namespace Zidaz;

/// <summary>Asset: data that is loaded once and shared, such as textures, sounds, models, templates and settings.</summary>
public abstract class Asset : StageObject
{
    /// <summary>Called when the asset is destroyed. Frees unmanaged memory and other resources outside the managed heap.</summary>
    protected virtual void OnDestroy() { }

    private protected override void BeginDestruction(bool atOnce)
    {
        IsDestroyed = true;
        FramePainter.Invalidate();
        ExceptionGuard.Run(this, static asset => asset.OnDestroy());
    }
}
