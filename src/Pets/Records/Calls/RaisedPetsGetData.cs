namespace DEZidaz.Pet;

/// <summary>What a question about pets of several kinds was asked for.</summary>
public class RaisedPetsGetData
{
    public RaisedPetsGetEventHandler? mCallback;
    public object? mUserData;
    public int[] mTypes = [];

    /// <summary>True for another user's pets, which aren't kept.</summary>
    public bool mIsMMOUser;
}
