namespace DEZidaz.Pet.Activity;

/// <summary>The item in the child's hand and the finger that drags it.</summary>
public partial class UiPetPlaySelect
{
    /// <summary>Share of the remaining distance to its rest position that a released item covers per tick.</summary>
    private const float WayBack = .2f;

    /// <summary>Easing of the item toward the finger; null while no finger drags it.</summary>
    private WayToFinger? mWay;

    public void HoldObject(SceneObject inThing, PetToyType inType, bool inAttach)
    {
        mDragObjectFingerID = -1;
        pObjectInHand = inThing;
        pObjectinHandType = inType;
        mObjectAttachToMouse = inAttach;
        Carry(inThing);
        LookAtHand();
    }

    public void DropObject(bool inLookAtCamera)
    {
        _PetPlayManager.OfferThings();
        _PetPlayManager.mPetBall?.OnDropObject();
        _PetPlayManager.mPetLaser?.OnDropObject();
        _PetPlayManager.mPetBall = null;
        _PetPlayManager.mPetLaser = null;
        if (pGivenObject?.Get<PetToy>() is { } toy)
            toy.OnDropObject();
        Destroy(pObjectInHand);
        Destroy(pGivenObject);
        pObjectInHand = null;
        pGivenObject = null;
        pSelectedItem = null;
        pObjectinHandType = PetToyType.UNKNOWN;
        mObjectAttachToMouse = false;
        mDragObjectFingerID = -1;
        pPet?.SetCanBePetted(true);
        if (!inLookAtCamera)
            return;
        LookAtHand();
        // Deselect a toy, or refilling the tray would pick it up again. Food stays selected until it has been consumed.
        if (pMenu.OrNull() is { m_IsConsumableItemsMenu: false })
            ClearSelection();
    }

    /// <summary>Lets the child play another round if the pet can; otherwise puts the toy away.</summary>
    public void ReAttachToy(PetActions inAction)
    {
        mObjectAttachToMouse = true;
        if (pPet?.IsActionAllowed(inAction) != true)
            DropObject(true);
    }

    public void OnTOWStarted()
    {
        pObjectinHandType = PetToyType.TOW;
        mDragObjectFingerID = -1;
    }

    public void SetTemporaryDragFinger() => mDragObjectFingerID = -1;

    public void SetDragFinger(int inFinger)
    {
        mDragObjectFingerID = inFinger;
        mWay = null;
        if (pSelectedItem is { pIsAttachedToPointer: true } item)
            item.AttachToPointer(inFinger);
    }

    /// <summary>Makes the pet look at the item in the child's hand, or at the camera.</summary>
    public void LookAtHand() =>
        pPet?.SetLookAtObject(pObjectInHand is { } thing ? thing.Transform : _Camera.Transform, true, Vector3.Zero);

    /// <summary>
    /// World position of the hand, at arm's length from the camera: under the pointer, or at the rest position.
    /// </summary>
    public Vector3 GetHandPlace(bool inLed) =>
        _Camera.ScreenToWorld(new Vector3(inLed ? Inputs.PointerPosition : mRest, Reach));

    private void OnFingerDown(int finger, Vector2 point)
    {
        // A hand that merely rests on the screen doesn't keep the item: the current pointer takes it over. Only the brush
        // stays with the finger that brushes, however little that moves.
        if (
            mDragObjectFingerID >= 0 && (finger != Inputs.PointerNumber || pPet is { pIsPetting: true })
            || pObjectInHand == null && pObjectinHandType != PetToyType.TOW
            || IsOnScreen(finger)
            || IsOnTray(FindFinger(finger) ?? Inputs.PointerPosition)
        )
            return;
        SetDragFinger(finger);
    }

    private void OnFingerUp(int finger, Vector2 point)
    {
        if (finger != mDragObjectFingerID || IsOnScreen(finger))
            return;
        mDragObjectFingerID = -1;
        if (pObjectInHand == null || pObjectinHandType is PetToyType.LASER or PetToyType.TOW)
            return;
        if (pObjectinHandType == PetToyType.BRUSH)
        {
            pObjectInHand.Get<VuduvavivPetBrush>()?.StopBrushing(true);
            pPet?.SetBrush(null);
            DropObject(true);
            pPet?.SetState(Character_State.idle);
            return;
        }
        _PetPlayManager.ActivateToy(FindFinger(finger) ?? Inputs.PointerPosition);
    }

    private static bool IsOnScreen(int finger) =>
        TouchManager.pInstance is { } touches && touches.TouchStartedOnUI(finger);

    /// <summary>Includes the gaps between items, so that scrolling the tray doesn't throw a ball.</summary>
    private bool IsOnTray(Vector2 point)
    {
        if (pMenu.OrNull() is not { pVisible: true } tray || tray._ViewPortRectTransform == null)
            return false;
        var place = tray._ViewPortRectTransform.ToLocal(new Vector3(point, 0));
        return tray._ViewPortRectTransform.Rect.Contains(new Vector2(place.X, place.Y));
    }

    private static Vector2? FindFinger(int finger) =>
        ZVInput.GetFingerOrMousePos(finger) is { } place ? new Vector2(place.X, place.Y) : null;

    private void Carry(SceneObject thing)
    {
        // The torch stays at its rest position: the finger moves its light.
        var isLed = mDragObjectFingerID >= 0 && pObjectinHandType != PetToyType.LASER;
        var point = isLed && FindFinger(mDragObjectFingerID) is { } finger ? finger : mRest;
        var goal = _Camera.ScreenToWorld(new Vector3(point, Reach));
        var place = thing.Transform.Position;
        mWay = isLed ? mWay ?? new WayToFinger(place - goal) : null;
        thing.Transform.Position = mWay is { } way
            ? goal + way.pLeft
            : Vector3.Lerp(place, goal, place == default ? 1 : WayBack);
    }
}
