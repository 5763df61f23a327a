namespace Zidaz.Services;

/// <summary>What a won game pays. The game books it by itself.</summary>
public sealed class MissionService : OwnershipService
{
    public override string Path => "/ItemStoreMission/MissionWebService.asmx/";

    public override string[] Steps => Possessions.Steps;

    [Call]
    public object GetPayout(Call call) => Goods.PayoutOf(call["ModuleName"], call.Int("points"), Possessions.IsFirstWin(Owner(call), call["ModuleName"]));
}
