namespace DEZidaz.Pet;

using System.Collections;

/// <summary>
/// The couch in the barn: seats all pets except the one on the pedestal, in pages, in the order in which they were
/// obtained.
/// </summary>
public class StableCouchManager : Component
{
    private const float SettlingTime = .5f;

    public Transform[] _PetSeatMarkers;
    public Transform _EgglingMarker;

    private readonly Dictionary<RaisedPetData, StablePetHolder> mPetHolderMap = [];
    private StableCouchSeat[] mSeatsList = [];
    private List<RaisedPetData> mPetsDataList = [];
    private StablePetHolder? mEgglingHolder;

    /// <summary>True while any pet is still loading.</summary>
    public bool pWaitingToLoadPets { get; private set; }

    /// <summary>True if any seat is taken, or its pet is still loading.</summary>
    public bool pHasGuests => mPetHolderMap.Count > 0;

    public int pPetDisplayStartIndex { get; private set; }

    public int pSeatCount => mSeatsList.Length;

    public int pPageCount => pSeatCount == 0 ? 0 : (mPetsDataList.Count + pSeatCount - 1) / pSeatCount;

    protected override void OnCreate() =>
        mSeatsList = Array.ConvertAll(_PetSeatMarkers, marker => marker.Owner.Add<StableCouchSeat>());

    public void SetPetsData(List<RaisedPetData> inPets)
    {
        ClearPetsData();
        var pets = inPets.Order(new PetObtainDateSort()).ToList();
        if (pets.Find(pet => pet.pStage == RaisedPetStage.EGGINHAND) is { } egg)
        {
            pets.Remove(egg);
            if (!IsOnPedestal(egg) && StableManager.pInstance is { } stable)
            {
                pWaitingToLoadPets = true;
                mEgglingHolder = stable.CreatePetHolder(egg, _EgglingMarker, OnPetCreated);
                mEgglingHolder.SetClickable(true);
            }
        }
        mPetsDataList = pets;
        PositionPetsOnCouch(0);
    }

    public void PositionPetsOnCouch(int inStart)
    {
        pPetDisplayStartIndex = inStart;
        // Free all seats first, since a pet may move to another one.
        foreach (var seat in mSeatsList)
            seat.DetachPetHolder();
        for (var i = 0; i < mPetsDataList.Count; i++)
        {
            var data = mPetsDataList[i];
            var holder = mPetHolderMap.GetValueOrDefault(data);
            if (i < inStart || i >= inStart + pSeatCount)
            {
                if (mPetHolderMap.Remove(data))
                    DestroyPet(holder!);
                continue;
            }
            var seat = mSeatsList[i - inStart];
            if (holder == null && !IsOnPedestal(data) && data.pStage > RaisedPetStage.EGGINHAND)
                holder = Invite(data, seat);
            if (holder != null)
                seat.AttachPetHolder(holder);
        }
    }

    /// <summary>Scrolls by a number of seats; negative values scroll to the left.</summary>
    public void ScrollPets(int inPositions)
    {
        var start = pPetDisplayStartIndex + inPositions;
        if (mPetsDataList.Count >= pSeatCount && start >= 0 && start < mPetsDataList.Count)
            PositionPetsOnCouch(start);
    }

    public bool CanScrollPageLeft() => pPetDisplayStartIndex > 0;

    public bool CanScrollPageRight() =>
        mPetsDataList.Skip(pPetDisplayStartIndex + pSeatCount).Any(pet => !IsOnPedestal(pet));

    /// <param name="inToCouch">The pet that leaves the pedestal.</param>
    /// <param name="inFromCouch">The pet that the child has tapped.</param>
    public void SwapPets(StablePetHolder? inToCouch, StablePetHolder? inFromCouch, bool inSamePlace)
    {
        if (
            inSamePlace
            && inToCouch != null
            && inFromCouch != null
            && inToCouch.pPetData is { } leaving
            && inFromCouch.pPetData is { } tapped
        )
            ExchangePlaces(leaving, tapped);
        if (inToCouch != null)
            SitDown(inToCouch);
        if (inFromCouch != null && inFromCouch.pPetData is { pStage: RaisedPetStage.EGGINHAND })
        {
            mEgglingHolder = null;
        }
        else if (inFromCouch != null)
        {
            if (inFromCouch._Seat != null)
                inFromCouch._Seat.DetachPetHolder();
            mPetHolderMap.Remove(inFromCouch.pPetData!);
        }
        // If the last pet of this page has left, go back a page instead of showing an empty couch.
        var isEmpty = mPetsDataList.Skip(pPetDisplayStartIndex).Take(pSeatCount).All(IsOnPedestal);
        PositionPetsOnCouch(isEmpty ? Math.Max(0, pPetDisplayStartIndex - pSeatCount) : pPetDisplayStartIndex);
    }

    public StablePetHolder? GetEgglingHolder() => mEgglingHolder.OrNull();

    public void ClearPetsData()
    {
        foreach (var holder in mPetHolderMap.Values)
            DestroyPet(holder);
        if (mEgglingHolder != null)
            Destroy(mEgglingHolder.Owner);
        mEgglingHolder = null;
        mPetsDataList = [];
        mPetHolderMap.Clear();
    }

    public static void DestroyPet(StablePetHolder inHolder)
    {
        if (inHolder == null)
            return;
        if (inHolder._Seat != null)
            inHolder._Seat.DestroyPetHolder();
        else
            Destroy(inHolder.Owner);
    }

    public void OnPetCreated()
    {
        if (!IsAnybodyComing())
            StartRoutine(Settle());
    }

    private static bool IsOnPedestal(RaisedPetData pet) =>
        StableManager.pInstance is { } stable
        && stable.pPedestalPetHolder is { } holder
        && holder.pPetData is { } shown
        && shown.RaisedPetID == pet.RaisedPetID;

    private StablePetHolder? Invite(RaisedPetData pet, StableCouchSeat seat)
    {
        if (StableManager.pInstance is not { } stable)
            return null;
        pWaitingToLoadPets = true;
        var holder = mPetHolderMap[pet] = stable.CreatePetHolder(pet, seat.Transform, OnPetCreated);
        holder.SetClickable(true);
        holder.SetForceShowAwake(true);
        return holder;
    }

    private void ExchangePlaces(RaisedPetData leaving, RaisedPetData tapped)
    {
        var from = mPetsDataList.IndexOf(leaving);
        var to = mPetsDataList.IndexOf(tapped);
        if (to >= 0)
            mPetsDataList[to] = leaving;
        if (from >= 0)
            mPetsDataList[from] = tapped;
    }

    private void SitDown(StablePetHolder holder)
    {
        if (holder.pPetData is not { } pet)
            return;
        if (pet.pStage == RaisedPetStage.EGGINHAND)
        {
            mEgglingHolder = holder;
            holder.MoveToMarker(_EgglingMarker);
            return;
        }
        mPetHolderMap[pet] = holder;
        holder.SetForceShowAwake(true);
        // It sleeps, and so regains energy, while another pet is out.
        holder.PutPetToSleep();
        holder.SavePetState();
        if (holder.pPet is { } live)
            live.pMeterPaused = true;
    }

    private bool IsAnybodyComing() =>
        mPetHolderMap.Values.Append(mEgglingHolder).Any(holder => holder != null && holder.pIsLoading);

    private IEnumerator Settle()
    {
        yield return Wait.Seconds(SettlingTime);
        // The child may have scrolled in the meantime.
        if (!IsAnybodyComing())
            pWaitingToLoadPets = false;
    }

    /// <summary>
    /// Sorts pets by picture slot, which follows the order in which they were obtained. Pets without a slot keep their
    /// position.
    /// </summary>
    public sealed class PetObtainDateSort : IComparer<RaisedPetData>
    {
        public int Compare(RaisedPetData? x, RaisedPetData? y) =>
            x?.ImagePosition is { } first && y?.ImagePosition is { } second ? first.CompareTo(second) : 0;
    }
}
