namespace Zidaz;

/// <summary>Base class of settings assets: configuration values from XML, shared by all users. Copy one before changing its values.</summary>
public abstract class SettingsAsset : Asset
{
    /// <summary>Runs once after loading, before the creation hooks of the scene that uses it.</summary>
    protected virtual void OnEnable() { }

    internal void Enable() => ExceptionGuard.Run(this, static settings => settings.OnEnable());
}
