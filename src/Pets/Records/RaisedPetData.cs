namespace DEZidaz.Pet;

/// <summary>The record of a raised pet: there is none yet.</summary>
public class RaisedPetData : ICompanionRecord
{
    public int pSaddleID => GetAccessoryItemID(RaisedPetAccType.Saddle);

    /// <summary>0 for nothing.</summary>
    public int GetAccessoryItemID(RaisedPetAccType inType) => 0;
}
