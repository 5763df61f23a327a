namespace DEZidaz;

/// <summary>The inventory of one account.</summary>
public class CommonInventoryDataInstance
{
    public CommonInventoryData? pData { get; private init; }

    public bool pIsReady => pData != null;

    /// <summary>No account owns anything yet, so there is nothing to wait for.</summary>
    public static CommonInventoryDataInstance LoadByToken(string inToken) => new() { pData = inToken.Length > 0 ? new CommonInventoryData() : null };
}
