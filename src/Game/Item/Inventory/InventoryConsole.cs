/*
 * Lets a developer change the loaded inventory by typing commands, and show item ids on the menu.
 * Inventory picks its action by matching the shape of the arguments from top to bottom, so the
 * order of the cases matters. It works on CommonInventoryData.pInstance, and additions are
 * reported through Tell when AddItem calls back.
 */
namespace DEZidaz;

/// <summary>Developer console commands that show and change the child's inventory.</summary>
public class InventoryConsole() : ConsoleCommands(new Inventory(), new ItemID())
{
    private sealed class Inventory() : ZVConsole.Command("Inventory")
    {
        private const string Quantity = "quantity";

        public override string Help() => "Inventory <clear | save | objectid | remove objectid>";

        public override void Execute(string[] inArguments)
        {
            // Returns silently if no inventory is loaded, or if the first word is a beginning of
            // "parent" in any case, such as "p" or "PAR".
            if (
                inArguments is [{ Length: > 0 } word, ..]
                    && "parent".StartsWith(word, StringComparison.OrdinalIgnoreCase)
                || CommonInventoryData.pInstance is not { } things
            )
                return;
            switch (inArguments)
            {
                case ["clear", ..]:
                    things.Clear();
                    WriteLine("- inventory cleared.");
                    break;
                case ["save", ..]:
                    things.Save(
                        (success, _, _) =>
                            WriteLine(success ? "CommonInventory Save successful" : "CommonInventory Save failed"),
                        null
                    );
                    break;
                case ["remove", var item, ..]:
                    WriteLine(
                        $"--- Item = {item.Parse(0)} removed quantity = {things.RemoveItem(item.Parse(0), false)}"
                    );
                    break;
                // Without this case, "remove" with no id would end in the failure message below.
                case ["remove"]:
                    break;
                // The number follows the keyword without a space: "3002 quantity5" adds five units
                // of item 3002. This has to precede the next case, which would read the second
                // word as the end of a range.
                case [var item, var amount, ..] when amount.StartsWith(Quantity, StringComparison.Ordinal):
                    things.AddItem(item.Parse(0), false, Tell, null, amount[Quantity.Length..].Parse(0));
                    break;
                // One id adds that item; two are a range including both ends, so "3001 3003" adds
                // 3001, 3002 and 3003. If the second is smaller, the loop adds nothing.
                case [var first, .. var others] when first.Parse(0) > 0:
                    var last = others.Length > 0 ? others[0].Parse(1) : first.Parse(0);
                    WriteLine($"--- Added item = {first.Parse(0)} thru = {last}");
                    for (var id = first.Parse(0); id <= last; id++)
                        things.AddItem(id, false, Tell);
                    break;
                default:
                    WriteLine("- inventory failed.");
                    break;
            }
        }

        private void Tell(UserItemData row, object? userData)
        {
            // The item is null for an id that doesn't exist, and then nothing is reported.
            if (row.Item != null)
                WriteLine($"Item [{row.Item.ItemName}] added quantity = {row.Quantity}");
        }
    }

    private sealed class ItemID() : ZVConsole.Command("ItemID")
    {
        public override string Help() => "ItemID < 0 | 1 >  Show/Hide Item Ids on the menu.";

        public override void Execute(string[] inArguments)
        {
            // Without an argument the ids are hidden, as with 0.
            CommonInventoryData.pShowItemID = inArguments is [var state, ..] && state.Parse(0) != 0;
            WriteLine($"--- Show ItemID = {CommonInventoryData.pShowItemID}");
        }
    }
}
