namespace Zidaz;

/// <summary>What happens at the end of scrolled content: it moves on freely, springs back, or stops.</summary>
public enum ScrollMovement
{
    Free,
    Elastic,
    Clamped,
}
