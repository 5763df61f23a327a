namespace Zidaz;

/// <summary>Draws nothing and catches pointers over its rectangle. The game derives from it.</summary>
public class PointerArea : Graphic
{
    public PointerArea() => IsTarget = true;
}
