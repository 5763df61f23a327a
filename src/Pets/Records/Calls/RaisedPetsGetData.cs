namespace DEZidaz.Pet;

/// <summary>What a question about pets of several kinds was asked for.</summary>
public class RaisedPetsGetData
{
    public RaisedPetsGetEventHandler? mCallback;
    public object? mUserData;
    public int[] mTypes = [];

    /// <summary>Somebody else's pets, which aren't kept.</summary>
    public bool mIsMMOUser;
}
