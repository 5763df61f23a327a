namespace Zidaz;

/// <summary>Hears the wheel.</summary>
public interface IScroll
{
    void OnScroll(PointerEvent e);
}
