namespace DEZidaz.Pet;

/// <summary>Context of a pending request for pets of one type.</summary>
public class RaisedPetGetData
{
    public RaisedPetGetEventHandler? mCallback;
    public object? mUserData;
    public int mType;

    /// <summary>True for another user's pets, which aren't cached.</summary>
    public bool mIsMMOUser;
}
