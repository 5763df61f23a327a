namespace Zidaz;

public enum ImageKind
{
    Plain,
    Sliced,
    Tiled,
    Filled,
}
