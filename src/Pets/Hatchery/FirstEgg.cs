namespace DEZidaz.Pet.Hatching;

/// <summary>
/// Puts an egg into an empty nest: one that the child owns, or, for a child without any pet, a present. It is used up in the same call
/// that makes the pet's record, so nobody gets two for one.
/// </summary>
public class FirstEgg : Component
{
    public int _EggCategory = 34;

    /// <summary>Hears "OnActivate" when the egg lies there.</summary>
    public SceneObject _Hatchery;

    /// <summary>Key of the scene to go to when there is none.</summary>
    public string _ExitSceneNameKey = "WumbleStable";

    /// <summary>The level is ready: pets and things are known.</summary>
    public void OnLevelReady()
    {
        if (RaisedPetManager.pCurPetData is { pStage: < RaisedPetStage.BABY } egg)
        {
            // The program ended before the egg was warm.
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
