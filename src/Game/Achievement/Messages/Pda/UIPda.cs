namespace DEZidaz;

/// <summary>A small screen out of the child's pocket: large pictures lead to what the child has won and likes.</summary>
public class UIPda : UI
{
    /// <summary>Says what it is.</summary>
    public SoundClip? _HelloVo;

    protected override void Start()
    {
        base.Start();
        SetExclusive();
        Speech.Say(_HelloVo);
    }

    protected override void OnDestroy()
    {
        RemoveExclusive();
        base.OnDestroy();
    }

    /// <summary>A button is named by the place where it leads.</summary>
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _BackButton && GameConfig.GetKeyData(widget.Name) is { Length: > 0 } place)
            ObjectTemplateLoader.Load(place, null, true);
        Destroy(Owner);
    }
}
