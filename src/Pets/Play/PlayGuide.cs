namespace DEZidaz.Pet.Activity;

using DEZidaz.CommonInventory;

/// <summary>A hand that shows what one does with the thing in the child's hand, as long as nothing happens; at the first visit also which thing to take.</summary>
public class PlayGuide : Component
{
    private const float Round = 2, Still = .4f, Way = 1;

    /// <summary>Of its finger, from the middle of the picture.</summary>
    private static readonly Vector2 mFinger = new(-34, 46);
    private static readonly Vector2 mGrass = new(640, 190);

    public UiPetPlaySelect _Tray;
    public RectTransform _Hand;

    /// <summary>Seconds without a touch.</summary>
    public float _Delay = 2.5f;

    private float mIdle;

    protected override void Update()
    {
        if (Inputs.AnyHeld || FindWay() is not { } way)
        {
            (mIdle, _Hand.Owner.Active) = (0, false);
            return;
        }
        mIdle += Clock.Delta;
        _Hand.Owner.Active = mIdle > _Delay;
        var share = Math.Clamp(((mIdle - _Delay) % Round - Still) / Way, 0, 1);
        _Hand.Position = new Vector3(Vector2.Lerp(way.From, way.To, share * share * (3 - 2 * share)) - mFinger, 0);
    }

    private (Vector2 From, Vector2 To)? FindWay()
    {
        if (!_Tray.pIsReady || _Tray.pPet is not { } pet) return null;
        var rest = UiPetPlaySelect.mRest;
        var (pet2D, type) = (OnScreen(pet.transform.Position + Vector3.UnitY * .25f), _Tray.pObjectinHandType);
        if (type == PetToyType.TOW) return (rest, rest + new Vector2(130, -60));
        if (_Tray.pObjectInHand == null) return TutorialManagerPetPlay.pInstance is { pIsTutorialPaused: false } ? FindThing() : null;
        if (!_Tray.mObjectAttachToMouse) return null;
        return type switch
        {
            PetToyType.BALL => (rest, pet2D + new Vector2(-60, 170)),
            PetToyType.LASER => (mGrass, mGrass + new Vector2(260, 40)),
            PetToyType.BRUSH => (pet2D + new Vector2(-60, 30), pet2D + new Vector2(60, -20)),
            _ => (rest, pet2D),
        };
    }

    private (Vector2, Vector2)? FindThing()
    {
        if (_Tray.pMenu.OrNull() is not { pVisible: true } menu || menu.pChildWidgets.Find(entry => entry.pData is InventorySelectItemData) is not { } first) return null;
        var place = first.Owner.Rect!.Position;
        // It slides in from the left.
        return place.X < 0 ? null : (new Vector2(place.X, place.Y) + new Vector2(10, -16), new Vector2(place.X, place.Y));
    }

    private Vector2 OnScreen(Vector3 place)
    {
        var point = _Tray._Camera.WorldToScreen(place);
        return new Vector2(point.X, point.Y);
    }
}
