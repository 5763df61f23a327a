namespace DEZidaz;

/// <summary>Menu on the child's pocket device: large pictures open the screens with what the child has won and likes.</summary>
public class UIPda : UI
{
    /// <summary>Voice-over that introduces the menu.</summary>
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
        Speech.Stop(_HelloVo);
        base.OnDestroy();
    }

    /// <summary>Opens the screen whose key in the game's configuration is the button's name.</summary>
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _BackButton && GameConfig.GetKeyData(widget.Name) is { Length: > 0 } place)
            ObjectTemplateLoader.Load(place, null, true);
        Destroy(Owner);
    }
}
