namespace DEZidaz.Pet.Activity;

/// <summary>Shows what one does with the thing in the child's hand; at the first visit and to a newborn also which thing to take.</summary>
public class PlayGuide : GuideHand
{
    private static readonly Vector2 mGrass = new(640, 190);

    public UiPetPlaySelect _Tray;

    protected override (Vector2 From, Vector2 To)? FindWay()
    {
        if (!_Tray.pIsReady || _Tray.pPet is not { } pet)
            return null;
        var rest = UiPetPlaySelect.mRest;
        var place = OnScreen(_Tray._Camera, pet.transform.Position + Vector3.UnitY * .25f);
        var type = _Tray.pObjectinHandType;
        if (type == PetToyType.TOW)
            return (rest, rest + new Vector2(130, -60));
        if (_Tray.pObjectInHand == null)
            return TutorialManagerPetPlay.pInstance is { pIsTutorialPaused: false } || FirstCare.IsDue(pet.pData)
                ? TapFirst(_Tray.pMenu)
                : null;
        if (!_Tray.mObjectAttachToMouse)
            return null;
        return type switch
        {
            PetToyType.BALL => (rest, place + new Vector2(-60, 170)),
            PetToyType.LASER => (mGrass, mGrass + new Vector2(260, 40)),
            PetToyType.BRUSH => (place + new Vector2(-60, 30), place + new Vector2(60, -20)),
            _ => (rest, place),
        };
    }
}
