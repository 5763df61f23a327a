namespace DEZidaz.Pet.Activity;

/// <summary>
/// Guide hand that demonstrates how to use the item in the child's hand. On the first visit, and for a newborn, it also
/// points at an item to take.
/// </summary>
public class PlayGuide : GuideHand
{
    // Positions and offsets of the gestures, in screen points.
    private static readonly Vector2 mGrass = new(640, 190);
    private static readonly Vector2 mChase = new(260, 40);
    private static readonly Vector2 mPull = new(130, -60);
    private static readonly Vector2 mOverThePet = new(-60, 170);
    private static readonly Vector2 mStrokeFrom = new(-60, 30);
    private static readonly Vector2 mStrokeTo = new(60, -20);

    public UiPetPlaySelect _Tray;

    private PetSkills mLesson =>
        _Tray._PetPlayManager.pActivityMenuWidgetData is { pIsConsumableItemsMenu: true }
            ? PetSkills.EAT
            : PetSkills.PLAY;

    protected override (Vector2 From, Vector2 To)? FindWay()
    {
        if (!_Tray.pIsReady || _Tray.pPet is not { } pet)
            return null;
        var rest = UiPetPlaySelect.mRest;
        var place = OnScreen(_Tray._Camera, _Tray.pPetsMiddle);
        var type = _Tray.pObjectinHandType;
        if (type == PetToyType.TOW)
            return (rest, rest + mPull);
        if (_Tray.pObjectInHand == null)
            return
                mLesson == PetSkills.PLAY && TutorialManagerPetPlay.pInstance is { pIsTutorialPaused: false }
                || FirstCare.HasYetTo(mLesson, pet.pData)
                ? TapFirst(_Tray.pMenu)
                : null;
        if (!_Tray.mObjectAttachToMouse)
            return null;
        return type switch
        {
            PetToyType.BALL => (rest, place + mOverThePet),
            PetToyType.LASER => (mGrass, mGrass + mChase),
            PetToyType.BRUSH => (place + mStrokeFrom, place + mStrokeTo),
            _ => (rest, place),
        };
    }
}
