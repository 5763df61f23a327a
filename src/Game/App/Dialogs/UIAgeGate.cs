namespace DEZidaz;

/// <summary>Keeps children out of the grown-ups' places.</summary>
public class UIAgeGate : UI
{
    private Action<bool>? mOnSubmit;
    private Action? mOnClose;

    /// <summary>Tells whether each answer was right; the gate closes with the right one.</summary>
    public static void Init(Action<bool>? onSubmit, Action? onClose)
    {
        var template = ResourceManager.LoadAssetFromResources<Template>("PfUIAgeGate");
        if (template == null || template.Copy().Get<UIAgeGate>() is not { } gate) return;
        (gate.mOnSubmit, gate.mOnClose) = (onSubmit, onClose);
        gate.SetExclusive();
    }
}
