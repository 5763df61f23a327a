namespace DEZidaz.Pet;

using DEZidaz.Tween;

/// <summary>
/// Transition between barn and wardrobe: the current pet walks behind the curtain and back, and the other pets are
/// hidden in between.
/// </summary>
public class DressUpTransition : Component
{
    /// <summary>
    /// Framing: share of the picture's height that the pet fills and the viewport position of its feet, left of the
    /// item menu and with room for a tall hat.
    /// </summary>
    private const float Share = .48f;
    private static readonly Vector2 mFeet = new(.34f, .17f);

    public UIStableZVQ m_UIStable;
    public UIPetAccesorySelect m_UIPetAccessorySelect;
    public UIPetAccesorySelectMenu m_UIPetAccessorySelectMenu;
    public Transform m_DressUpMarker;
    public Transform? m_CameraMarker;
    public Transform m_StablesMarker;
    public Camera m_StablesCamera;
    public Camera m_DressUpCamera;
    public UI? m_UIStableNavigation;

    private List<StablePetHolder> mStablePetHolders = [];
    private CameraFollow? mCameraFollow;
    private Transform? mActivePetHolder;
    private Vector3 mWholeView;

    protected override void Start()
    {
        m_UIPetAccessorySelect.OnDressUpExit += OnDressUpExit;
        mCameraFollow = m_DressUpCamera.Get<CameraFollow>();
        mWholeView = m_DressUpCamera.Transform.Position;
    }

    // Jump to a small pet that hops out of the close-up: the smooth camera would never catch up with it.
    protected override void LateUpdate()
    {
        if (mCameraFollow == null || !mCameraFollow.pCanFollowTarget || mCameraFollow._Target == null)
            return;
        if (m_DressUpCamera.WorldToViewport(mCameraFollow._Target.Position) is not { X: > 0 and < 1, Y: > 0 and < 1 })
            mCameraFollow.GotoTarget(true);
    }

    protected override void OnDestroy() => m_UIPetAccessorySelect.OnDressUpExit -= OnDressUpExit;

    public void GoToDressUp()
    {
        if (RaisedPetManager.pCurPetInstance is not { } pet || mActivePetHolder != null)
            return;
        pet._ActionDoneMessageObject = Owner;
        // Use the final camera distance on the way already, so that the item menu doesn't appear in front of the pet.
        if (mCameraFollow != null)
            mCameraFollow._CameraDistanceFromTarget = FindView(pet) - m_DressUpMarker.Position;
        Follow(pet.transform);
        if (mCameraFollow != null)
            mCameraFollow.GotoTarget(true);
        mStablePetHolders = Stage.FindAll<StablePetHolder>();
        m_UIPetAccessorySelectMenu.SetRaisedPetArray([.. mStablePetHolders.Select(holder => holder.pPet)]);
        mActivePetHolder =
            mStablePetHolders.Find(holder => holder.pPet == pet) is { } place && place != null ? place.Transform : null;
        pet.Owner.SetParent(null);
        StartDressUp(true);
        Run(pet, m_DressUpMarker);
    }

    public void StartDressUp(bool inOn)
    {
        m_StablesCamera.Enabled = !inOn;
        m_DressUpCamera.Enabled = inOn;
        m_UIStable.pVisible = !inOn;
        if (m_UIStableNavigation != null)
            m_UIStableNavigation.pVisible = !inOn;
        if (RaisedPetManager.pInstance is { } manager && manager.pPetMeter is { } meter)
            meter.Owner.Active = !inOn;
        EnableUnselectedPets(!inOn);
    }

    public void EnableUnselectedPets(bool inOn)
    {
        foreach (var holder in mStablePetHolders)
        {
            if (
                holder == null
                || holder.pPet == RaisedPetManager.pCurPetInstance
                || holder.Transform == mActivePetHolder
            )
                continue;
            holder.Owner.Active = inOn;
            if (inOn && holder.pPet is { } pet)
                pet.SetState(Character_State.idle);
        }
    }

    /// <summary>Called when the pet has reached the wardrobe or its place in the barn.</summary>
    public void MoveToDone(SceneObject inTarget)
    {
        if (inTarget == m_DressUpMarker.Owner)
            OnMoveToDressUpDone();
        else
            OnMoveToStablesDone();
    }

    public void OnDressUpExit()
    {
        if (RaisedPetManager.pCurPetInstance is not { } pet)
            return;
        Follow(pet.transform);
        pet.Owner.SetParent(null);
        m_UIPetAccessorySelect.pVisible = false;
        if (mCameraFollow == null)
            MoveCamera(mWholeView);
        Run(pet, m_StablesMarker);
    }

    private void OnMoveToDressUpDone()
    {
        if (RaisedPetManager.pCurPetInstance is not { } pet)
            return;
        Follow(null);
        pet.Owner.SetParent(m_DressUpMarker.Owner);
        pet.StandStill();
        m_UIPetAccessorySelect.SetPet(pet);
        m_UIPetAccessorySelect.DoSetup();
        if (m_CameraMarker != null)
            m_DressUpCamera.Transform.TakePlaceOf(m_CameraMarker);
        else
            MoveCamera(FindView(pet));
    }

    /// <summary>
    /// Camera position in the wardrobe; closer for small pets, so that their accessories can be seen.
    /// </summary>
    private Vector3 FindView(RaisedPet pet)
    {
        var place = m_DressUpMarker.Position;
        var farthest = Vector3.Dot(place - mWholeView, m_DressUpCamera.Transform.Forward);
        var away = Math.Min(PetFrame.FindDistance(m_DressUpCamera, PetFrame.HeightOf(pet), Share), farthest);
        return PetFrame.FindPlace(m_DressUpCamera, place, away, mFeet);
    }

    private void MoveCamera(Vector3 place) =>
        Tween.MoveTo(
            m_DressUpCamera.Owner,
            m_DressUpCamera.Transform.Position,
            place,
            new TweenParam(.6f, EaseType.EaseInOutSine)
        );

    private void OnMoveToStablesDone()
    {
        StartDressUp(false);
        if (RaisedPetManager.pCurPetInstance is { } pet)
        {
            if (mActivePetHolder != null)
                pet.Owner.SetParent(mActivePetHolder.Owner);
            pet.StandStill();
            pet.SetState(Character_State.idle);
        }
        mActivePetHolder = null;
        Follow(null);
    }

    private void Follow(Transform? target)
    {
        if (mCameraFollow == null)
            return;
        mCameraFollow._Target = target;
        if (target != null)
            mCameraFollow.StartFollow();
        else
            mCameraFollow.StopFollow();
    }

    // Pets always run here, so that the child doesn't have to wait.
    private static void Run(RaisedPet pet, Transform target)
    {
        pet.SetMoveSpeed(pet._RunSpeed);
        pet.DoMoveTo(target, true, false);
    }
}
