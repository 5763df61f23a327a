/*
 * Works out the guide hand's path from the current state of BathManager, its tools and the foam,
 * with the checks ordered so that the tool in hand comes before the next one.
 */
namespace DEZidaz.Pet.Activity;

/// <summary>
/// Guide hand for the bath: points at the next tool, in the order soap, sponge, shower, polishing brush.
/// </summary>
public class BathGuide : GuideHand
{
    public BathManager _Bath;

    protected override (Vector2 From, Vector2 To)? FindWay()
    {
        var view = _Bath._BathCamera;
        if (
            !_Bath.pIsReady
            || _Bath.pRunningBathAnimSequence
            || _Bath.pPet is not { } pet
            || view == null
            || _Bath._BathSponge.OrNull() is not { pIsInUse: false } sponge
        )
            return null;
        var body = OnScreen(view, pet.transform.Position + Vector3.UnitY * .4f);
        // While the brush is held, shows a rubbing stroke across the body, 100 wide and 40 high.
        if (_Bath._BathBuffer.OrNull() is { pIsHeld: true })
            return (body + new Vector2(-50, 20), body + new Vector2(50, -20));
        // pCanPolish is true only if _Buffer exists, which the access below relies on.
        if (_Bath.pCanPolish && !_Bath.pIsSentToShop)
            return Tap(OnScreen(view, _Bath._Buffer!.Transform.Position));
        // No soap chosen yet: points at the tray, but stays away after a finished bath, when
        // another one is optional.
        if (!sponge.pCanStartBrushing)
            return _Bath.pIsBathCompleted ? null : TapFirst(_Bath.pUIInventorySelectMenu);
        return _Bath.pBubbleLayer.IsDone(_Bath._SpongeDonePercentage)
            ? Tap(_Bath._BathUI!.m_BtnShower)
            : (OnScreen(view, sponge.Transform.Position), body);
    }
}
