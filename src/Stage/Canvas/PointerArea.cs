namespace Zidaz;

/// <summary>Invisible rectangle that receives pointer events.</summary>
public class PointerArea : Graphic
{
    public PointerArea() => IsTarget = true;
}
