namespace DEZidaz.Pet.Hatching;

/// <summary>
/// Puts an egg into the empty nest: one that the child owns or, for a child without pets, a free one. The server
/// consumes the egg in the request that creates the pet, so it can't be used twice.
/// </summary>
public class FirstEgg : Component
{
    public int _EggCategory = 34;

    /// <summary>Receives "OnActivate" once the egg is in the nest.</summary>
    public SceneObject _Hatchery;

    /// <summary>Key of the scene to load if there is no egg.</summary>
    public string _ExitSceneNameKey = "WumbleStable";

    /// <summary>Called when the level has loaded, and with it the child's pets and items.</summary>
    public void OnLevelReady()
    {
        if (RaisedPetManager.pCurPetData is { pStage: < RaisedPetStage.BABY } egg)
        {
            // The game was quit before the egg was in the nest.
            if (egg.pStage is not (RaisedPetStage.HATCHING or RaisedPetStage.EGGINHAND))
                egg.SetState(RaisedPetStage.HATCHING, true);
            _Hatchery.Send("OnActivate");
            return;
        }
        var owned = CommonInventoryData.pInstance?.GetItems(_EggCategory)?.FirstOrDefault(item => item.Quantity > 0);
        if (owned == null && RaisedPetData.GetActiveWyrmlings().Count > 0)
        {
            Ways.Go(_ExitSceneNameKey);
            return;
        }
        var kinds = RaisedPetManager.GetPetTypeIds();
        var type =
            owned?.Item is { } item ? item.GetAttribute("PetTypeID", 1)
            : kinds.Length == 0 ? 1
            : kinds[Chance.Range(0, kinds.Length)];
        CommonInventoryRequest[]? used =
            owned == null
                ? null
                :
                [
                    new CommonInventoryRequest
                    {
                        ItemID = owned.Item!.ItemID,
                        CommonInventoryID = owned.UserInventoryID,
                        Quantity = -1,
                    },
                ];
        RaisedPetData.CreateNewPet(type, true, true, null, used, OnCreated, owned);
    }

    private void OnCreated(int inTypeID, RaisedPetData? inPet, object? inUserData)
    {
        if (inPet == null)
        {
            Ways.Go(_ExitSceneNameKey);
            return;
        }
        if (inUserData is UserItemData egg)
            CommonInventoryData.pInstance?.RemoveItem(egg, 1);
        Nest.Tend(inPet);
        if (this != null)
            _Hatchery.Send("OnActivate");
    }
}
