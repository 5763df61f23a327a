/*
 * Distributes the pets over the house. Update waits for both OnLevelReady and the first house
 * update that isn't a new pets' room, then calls InitWumbles once. That sets the active pet
 * walking and hands the others out to free rooms, one after another. mUnselectedWumbleList holds
 * the pets without a room: GivePet takes one out, and OnWumbleRoomDeleted puts it back for the
 * next house update to place.
 */
namespace DEZidaz;

using System.Collections;
using DEZidaz.Pet;

/// <summary>Manager of the pets in the house: the active pet walks about, the others get a pets' room each while there are any.</summary>
public class DollhouseWumblesManager : Component
{
    /// <summary>Scale of pets in the house, to match the furniture.</summary>
    private const float Size = 1.5f;

    /// <summary>Seconds in which a pet that grows up here reaches its new size.</summary>
    private const float GrowingTime = 1.6f;

    public DollhouseManager m_DollhouseManager;

    /// <summary>Home of the active pet. A pets' room at this position is reserved for it.</summary>
    public Transform m_FirstWumbleRoomMarker;
    public string m_WumbleRoomName = "pets-room";
    public float m_Speed = 1.2f;
    public float m_AngularSpeed = 360;
    public float m_Acceleration = 8;
    public float m_Radius = .2f;
    public float m_Height = .6f;

    /// <summary>Waiting time of the active pet at each destination, in seconds.</summary>
    public MinMax m_WaitTime = new(3, 9);

    /// <summary>
    /// Pets' rooms for the inactive pets; the home of the active pet is taken out at the first
    /// house update.
    /// </summary>
    protected readonly List<SceneObject> mWumbleRoomList = [];
    protected readonly List<RaisedPetData> mUnselectedWumbleList = [];
    protected SceneObject? mFirstWumbleRoom;
    protected RaisedPet? mActivePet;
    protected int mSavedMood;
    protected bool mInitCalled;
    protected bool mDollhouseFirstUpdate;
    /// <summary>
    /// Set when a room with a pet is deleted; the next house update then looks for another room for
    /// that pet.
    /// </summary>
    protected bool mRemovedRoomWumbleUpdate;

    private bool mIsLevelReady;

    protected override void OnCreate()
    {
        base.OnCreate();
        m_DollhouseManager.OnDollhouseUpdated += DollhouseUpdated;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // LetWalk makes the pet happy for its stay, so its own mood is given back here.
        if (mActivePet != null)
            mActivePet.SetMood((Character_Mood)mSavedMood, true);
        m_DollhouseManager.OnDollhouseUpdated -= DollhouseUpdated;
    }

    protected override void Update()
    {
        if (!mIsLevelReady || !mDollhouseFirstUpdate)
            return;
        if (!mInitCalled)
        {
            mInitCalled = true;
            InitWumbles();
        }
        // A pet that grows up is replaced by a new object. A sleeping one stays in its bed in the village.
        else if (
            RaisedPetManager.pCurPetInstance is { mPetLoadDone: true, pData.pIsSleeping: false } grown
            && grown != mActivePet
        )
        {
            // Remembered at once, or the next tick would take the same pet for a new one and add a
            // second navigation.
            mActivePet = grown;
            // Read before LetWalk, which sets the final size. The tween then runs from this scale
            // to the new one.
            var small = grown.Transform.LocalScale;
            LetWalk(grown);
            // Its growth would end at the size that it has outdoors.
            Tween.Tween.Stop(grown.Owner);
            Tween.Tween.ScaleTo(
                grown.Owner,
                small,
                grown.Transform.LocalScale,
                new Tween.TweenParam(GrowingTime, Tween.EaseType.EaseInOutBack)
            );
        }
    }

    public void OnLevelReady()
    {
        mIsLevelReady = true;
        // Appends without clearing the list, so it is called once per level, before Update may
        // hand out pets.
        UpdateUnselectedWumbleList();
        mActivePet = RaisedPetManager.pCurPetInstance;
    }

    public void UpdateUnselectedWumbleList() =>
        mUnselectedWumbleList.AddRange(RaisedPetData.pInactivePets.Where(RaisedPetManager.IsPetHatched));

    public void OnWumbleRoomDeleted(SceneObject room, RaisedPetData? pet)
    {
        mWumbleRoomList.Remove(room);
        if (pet == null)
            return;
        mUnselectedWumbleList.Add(pet);
        mRemovedRoomWumbleUpdate = true;
    }

    internal static void FitToHouse(RaisedPet pet)
    {
        pet.SetPlayScale();
        // Multiplies the scale that SetPlayScale leaves, for example 1 to 1.5, so that call has to
        // come first.
        pet.Transform.LocalScale *= Size;
    }

    internal static void ShadeSoftly(SceneObject pet)
    {
        if (pet.GetBelow<ActivateShadow>() is { } shadow)
            shadow.pQualitySettingsBasedShadow = true;
        if (pet.GetBelow<Projector>() is { } spot)
            spot.Ignored |= LayerMask.Of("Default");
    }

    private void DollhouseUpdated(SceneObject? room, int floor)
    {
        // A new pets' room gets its pet directly and returns, so it doesn't count as the first
        // update of the house.
        if (room != null && room.Name.Contains(m_WumbleRoomName, StringComparison.Ordinal))
        {
            mWumbleRoomList.Add(room);
            OnNewWumbleRoomAdded(room);
            return;
        }
        if (!mDollhouseFirstUpdate)
        {
            mDollhouseFirstUpdate = true;
            mWumbleRoomList.AddRange(
                m_DollhouseManager
                    .pRoomDict.Values.SelectMany(rooms => rooms)
                    .Select(one => one._Object)
                    .Where(one => one.Name.Contains(m_WumbleRoomName, StringComparison.Ordinal))
            );
            // The limit applies to the squared distance, so the room may be up to .01 away from
            // the marker.
            mFirstWumbleRoom = mWumbleRoomList.Find(one =>
                Vector3.DistanceSquared(one.Transform.Position, m_FirstWumbleRoomMarker.Position) < 1e-4f
            );
            // Taken out so that no other pet is put into the active pet's home.
            if (mFirstWumbleRoom != null)
                mWumbleRoomList.Remove(mFirstWumbleRoom);
        }
        if (!mRemovedRoomWumbleUpdate)
            return;
        mRemovedRoomWumbleUpdate = false;
        StartRoutine(LoadInactiveWumblesWithDelay(1));
    }

    private void OnNewWumbleRoomAdded(SceneObject room)
    {
        // Without a homeless pet the room stays empty, but it is already listed and can get one
        // later.
        if (mUnselectedWumbleList.Count > 0 && room.Get<DollhouseWumbleRoomHandler>() is { } handler)
            GivePet(handler);
    }

    private void InitWumbles()
    {
        if (mActivePet.OrNull() is { } pet)
            LetWalk(pet);
        StartRoutine(LoadInactiveWumblesWithDelay(.2f));
    }

    private void LetWalk(RaisedPet pet)
    {
        var start = mFirstWumbleRoom.OrNull()?.Get<DollhouseWumbleRoomHandler>() is { } home
            ? home._SpawnTransform
            : m_FirstWumbleRoomMarker;
        pet.SetFollowAvatar(false);
        pet.Transform.Position = start.Position;
        FitToHouse(pet);
        // Has to be read before the next line overwrites it, since OnDestroy restores this value.
        mSavedMood = pet.GetMoodValue();
        pet.SetMood(Character_Mood.happy, true);
        var walker = pet.Owner.Add<DollhouseWumbleNavigation>();
        ShadeSoftly(pet.Owner);
        // Has to be set before InitWumbleNavigation, which reads the rooms from this manager.
        walker._DollhouseManager = m_DollhouseManager;
        walker.InitWumbleNavigation(
            m_Speed,
            m_AngularSpeed,
            m_Acceleration,
            m_Radius,
            m_Height,
            m_WaitTime.Min,
            m_WaitTime.Max,
            start.Position
        );
    }

    private IEnumerator LoadInactiveWumblesWithDelay(float delay)
    {
        // With fewer pets than rooms, chance decides which rooms stay empty.
        Utilities.Shuffle(mWumbleRoomList);
        // Loops over a copy, because rooms can be added or deleted during the waits, and changing
        // a list ends its enumeration with an exception.
        foreach (var room in mWumbleRoomList.ToArray())
        {
            // Checked for each room, since a new room may have taken the last pet during the wait.
            if (mUnselectedWumbleList.Count == 0)
                yield break;
            // Skips rooms destroyed in the meantime and those that already have a pet.
            if (room == null || room.Get<DollhouseWumbleRoomHandler>() is not { _HasPetData: false } handler)
                continue;
            GivePet(handler);
            yield return Wait.Seconds(delay);
        }
    }

    private void GivePet(DollhouseWumbleRoomHandler handler)
    {
        // The list must not be empty here; both callers check that first. Taking the pet out keeps
        // it from getting two rooms.
        var pet = mUnselectedWumbleList[Chance.Range(0, mUnselectedWumbleList.Count)];
        mUnselectedWumbleList.Remove(pet);
        handler.CreateWumble(pet);
    }
}
