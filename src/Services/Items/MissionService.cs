namespace Zidaz.Services;

/// <summary>Web service that tells what a game would pay, without paying it.</summary>
public sealed class MissionService : OwnershipService
{
    public override string Path => "/ItemStoreMission/MissionWebService.asmx/";

    public override string[] Migrations => InventoryRepository.Migrations;

    [Call]
    public object GetPayout(Call call) =>
        Catalogue.PayoutOf(call["ModuleName"], call.Int("points"), !Inventory.HasWon(Owner(call), call["ModuleName"]));
}
