namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Picture card on the board; when tapped, it hops and says the sound of its first letter.</summary>
public class VillageCard : Component, ITextureClickable
{
    private const float HopTime = .16f;

    public VillageBoard? _Board;
    public SoundClip? _Voice;

    public void OnClick()
    {
        // Not a tap if the finger has dragged the board or the whole village.
        if (_Board == null || _Board.pIsPulled || !ObjectClickable.pGlobalActive)
            return;
        // The second half of a double tap doesn't begin the sentence again.
        if (!Speech.IsSaying(_Voice))
            Speech.Say(_Voice);
        Tween.Tween.Stop(Owner);
        Tween.Tween.ScaleTo(
            Owner,
            Vector3.One,
            new Vector3(1.15f),
            new TweenParam(HopTime, true, EaseType.EaseOutQuad)
        );
        _Board.ShowFor(HopTime * 2);
    }
}
