namespace DEZidaz.Pet.Activity;

using DEZidaz.CommonInventory;

public partial class UiPetPlaySelect : UIInventorySelect
{
    public static UiPetPlaySelect? pInstance { get; private set; }

    public SceneObject? GetHomeObject() => null;
}
