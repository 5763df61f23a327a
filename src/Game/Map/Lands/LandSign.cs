namespace DEZidaz;

/// <summary>Signpost at an end of the path: pale while its land is locked, and animated once that is the way to go.</summary>
public class LandSign : Component
{
    private static readonly Color Pale = new(1, 1, 1, .4f);

    public List<SpriteRenderer> _Pictures;
    public SceneObject _Glow;
    public ClipPlayer _Beckon;

    public void Show(bool isOpen, bool beckons)
    {
        foreach (var picture in _Pictures)
            picture.Color = isOpen ? Color.White : Pale;
        _Glow.Active = beckons;
        if (beckons)
            _Beckon.Play("SignBeckon");
        else
            _Beckon.Stop();
    }
}
