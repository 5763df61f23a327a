namespace DEZidaz;

public enum OffsetAxis
{
    X,
    Y,
    Z,
}
