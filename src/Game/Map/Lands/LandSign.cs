namespace DEZidaz;

/// <summary>The look of a sign at an end of the path: pale while its land is closed, and beckoning once that is the way on.</summary>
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
