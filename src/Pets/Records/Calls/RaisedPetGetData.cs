namespace DEZidaz.Pet;

/// <summary>What a question about pets of one kind was asked for.</summary>
public class RaisedPetGetData
{
    public RaisedPetGetEventHandler? mCallback;
    public object? mUserData;
    public int mType;

    /// <summary>Somebody else's pets, which aren't kept.</summary>
    public bool mIsMMOUser;
}
