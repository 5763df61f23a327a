namespace DEZidaz;

/// <summary>The record of a raised pet: there is none yet.</summary>
public class RaisedPetData
{
    public static void Reset() { }

    /// <summary>0 for nothing.</summary>
    public int GetAccessoryItemID(RaisedPetAccType inType) => 0;
}
