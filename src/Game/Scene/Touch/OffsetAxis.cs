namespace DEZidaz;

/// <summary>Coordinate of a picked object from which its depth during the drag is calculated.</summary>
public enum OffsetAxis
{
    X,
    Y,
    Z,
}
