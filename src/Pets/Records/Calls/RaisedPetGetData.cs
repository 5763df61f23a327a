namespace DEZidaz.Pet;

/// <summary>What a question about pets of one kind was asked for.</summary>
public class RaisedPetGetData
{
    public RaisedPetGetEventHandler? mCallback;
    public object? mUserData;
    public int mType;

    /// <summary>True for another user's pets, which aren't kept.</summary>
    public bool mIsMMOUser;
}
