namespace Zidaz;

/// <summary>Values that a file states, shared by all who use them; whoever writes to them copies them first.</summary>
public abstract class SettingsAsset : Asset
{
    /// <summary>Runs once after loading, before the creation hooks of the scene that uses it.</summary>
    protected virtual void OnEnable() { }

    internal void Enable() => Guard.Run(this, OnEnable);
}
