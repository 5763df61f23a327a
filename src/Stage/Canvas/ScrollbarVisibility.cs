namespace Zidaz;

public enum ScrollbarVisibility
{
    Permanent,
    Hiding,
    HidingWiderView,
}
