namespace DEZidaz.Pet.Activity;

using DEZidaz.CommonInventory;

public partial class UiPetPlaySelect : UIInventorySelect
{
    [Living] public static UiPetPlaySelect? pInstance { get => field.OrNull(); private set; }

    public SceneObject? GetHomeObject() => null;
}
