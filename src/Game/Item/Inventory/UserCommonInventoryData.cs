namespace DEZidaz;

/// <summary>Inventory in another container of the child who plays.</summary>
public class UserCommonInventoryData
{
    private object? mLoad;

    /// <summary>Null until it is loaded.</summary>
    public CommonInventoryData? pInstance { get; private set; }

    public bool pIsReady => pInstance != null;

    public void Init(int containerid)
    {
        var load = mLoad = new object();
        CommonInventoryData.Load(
            (container, reply) => CommonInventoryService.GetCommonInventoryData(container, reply, null),
            containerid,
            WebService.pUserToken,
            () => ReferenceEquals(load, mLoad),
            inventory => pInstance = inventory
        );
    }
}
