namespace DEZidaz.Pet;

/// <summary>Context of a pending request for pets of several types.</summary>
public class RaisedPetsGetData
{
    public RaisedPetsGetEventHandler? mCallback;
    public object? mUserData;
    public int[] mTypes = [];

    /// <summary>True for another user's pets, which aren't cached.</summary>
    public bool mIsMMOUser;
}
