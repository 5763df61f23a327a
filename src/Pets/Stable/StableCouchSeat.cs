/*
 * Keeps the link between a couch seat and a pet holder equal on both sides: attaching sets the
 * holder's _Seat, and detaching clears it before the seat forgets the holder.
 */
namespace DEZidaz.Pet;

/// <summary>A seat on the couch and the pet on it.</summary>
public class StableCouchSeat : Component
{
    private StablePetHolder? mPetHolder;

    [Living]
    public StablePetHolder? pPetHolder => mPetHolder.OrNull();

    public void AttachPetHolder(StablePetHolder inHolder)
    {
        mPetHolder = inHolder;
        inHolder._Seat = this;
        inHolder.MoveToMarker(Transform);
    }

    public void DetachPetHolder()
    {
        if (pPetHolder is { } holder)
            holder._Seat = null;
        mPetHolder = null;
    }

    public void DestroyPetHolder()
    {
        if (pPetHolder is not { } holder)
            return;
        // Unlinked first, so that neither side still points to the other when the holder's owner
        // is destroyed.
        DetachPetHolder();
        Destroy(holder.Owner);
    }
}
