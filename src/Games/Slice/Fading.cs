/*
 * Counts down the time given to Begin, which has to be called before the first update, or the
 * object is destroyed at once.
 */
namespace ZVQMiniGames.EduNinja;

using DEZidaz.Tween;

/// <summary>Fades out its object and then destroys it.</summary>
public class Fading : Component
{
    private float mTime;
    private float mLeft;

    public void Begin(float seconds) => mTime = mLeft = seconds;

    protected override void Update()
    {
        mLeft -= Clock.Delta;
        // Of 2 seconds, the first leaves alpha at 1; with .5 left it is .5.
        foreach (var renderer in Owner.GetAllBelow<Renderer>())
            if (renderer is FlatRenderer)
                renderer.SetAlpha(Math.Clamp(mLeft / mTime * 2, 0, 1));
        if (mLeft <= 0)
            Destroy(Owner);
    }
}
