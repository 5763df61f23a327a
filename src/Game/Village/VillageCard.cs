namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>A picture on the board that says its first sound.</summary>
public class VillageCard : Component, ITextureClickable
{
    private const float HopTime = .16f;

    public VillageBoard? _Board;
    public SoundClip? _Voice;

    public void OnClick()
    {
        // The finger may also have pulled the board or the whole village.
        if (_Board == null || _Board.pIsPulled || !ObjectClickable.pGlobalActive)
            return;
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
