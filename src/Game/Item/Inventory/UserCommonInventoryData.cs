namespace DEZidaz;

/// <summary>What the child that plays holds in another of its containers.</summary>
public class UserCommonInventoryData
{
    private object? mLoad;

    /// <summary>None until it is loaded.</summary>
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
