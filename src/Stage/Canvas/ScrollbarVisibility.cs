namespace Zidaz;

/// <summary>When a scroll bar is shown: always, or only if the content doesn't fit, optionally giving its room to the view.</summary>
public enum ScrollbarVisibility
{
    Permanent,
    Hiding,
    HidingWiderView,
}
