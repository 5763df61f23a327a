namespace Zidaz.Services;

/// <summary>What a game would pay; nobody has it yet.</summary>
public sealed class MissionService : OwnershipService
{
    public override string Path => "/ItemStoreMission/MissionWebService.asmx/";

    public override string[] Steps => Possessions.Steps;

    [Call]
    public object GetPayout(Call call) =>
        Goods.PayoutOf(call["ModuleName"], call.Int("points"), !Possessions.HasWon(Owner(call), call["ModuleName"]));
}
