namespace Zidaz;

public enum ScrollMovement
{
    Free,
    Elastic,
    Clamped,
}
