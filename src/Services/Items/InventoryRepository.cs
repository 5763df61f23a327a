namespace Zidaz.Services;

/// <summary>
/// Repository of coins, gems and items. Each child and each parent has a balance of its own, but a parent's gems include the children's:
/// after a purchase for the family, the game takes that number over.
/// </summary>
internal sealed class InventoryRepository(Database database, ItemCatalogue catalogue)
{
    public const int Coins = 1;
    public const int Gems = 2;

    /// <summary>Most units of an item that the game is told about: disk corruption can turn a few into millions.</summary>
    private const int MaxShown = 999;

    public static readonly string[] Migrations =
    [
        """
            CREATE TABLE IF NOT EXISTS purses (owner TEXT PRIMARY KEY, coins INTEGER NOT NULL DEFAULT 0, gems INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
            CREATE TABLE IF NOT EXISTS things (id INTEGER PRIMARY KEY AUTOINCREMENT, owner TEXT NOT NULL, container INTEGER NOT NULL, item INTEGER NOT NULL,
                quantity INTEGER NOT NULL, uses INTEGER NOT NULL, attributes TEXT);
            CREATE INDEX IF NOT EXISTS things_of_owner ON things (owner, container, item);
            CREATE TABLE IF NOT EXISTS wins (owner TEXT NOT NULL, module TEXT NOT NULL COLLATE NOCASE, PRIMARY KEY (owner, module)) WITHOUT ROWID;
            CREATE TRIGGER IF NOT EXISTS possessions_of_child AFTER DELETE ON children BEGIN
                DELETE FROM purses WHERE owner = old.guid;
                DELETE FROM things WHERE owner = old.guid;
                DELETE FROM wins WHERE owner = old.guid;
            END;
            CREATE TRIGGER IF NOT EXISTS possessions_of_family AFTER DELETE ON families BEGIN
                DELETE FROM purses WHERE owner = old.guid;
                DELETE FROM things WHERE owner = old.guid;
            END;
            """,
    ];

    private const string WithChildren =
        "SELECT @0 UNION SELECT guid FROM children WHERE family = (SELECT id FROM families WHERE guid = @0)";

    /// <summary>Returns the GUID of whoever is logged in, a child or a parent.</summary>
    public string OwnerOf(Session session) =>
        (
            session.ChildId is { } child
                ? database.Value<string>("SELECT guid FROM children WHERE id = @0", child)
                : database.Value<string>("SELECT guid FROM families WHERE id = @0", session.FamilyId)
        )!;

    public UserGameCurrency BalanceOf(string owner)
    {
        EnsureBalance(owner);
        return new UserGameCurrency
        {
            UserID = Guid.Parse(owner),
            GameCurrency = database.Value<int>("SELECT coins FROM purses WHERE owner = @0", owner),
            CashCurrency = Math.Max(
                database.Value<int>($"SELECT SUM(gems) FROM purses WHERE owner IN ({WithChildren})", owner),
                0
            ),
        };
    }

    /// <summary>Adds or removes coins, and returns the new balance, which never falls below zero.</summary>
    public int AddCoins(string owner, int amount)
    {
        EnsureBalance(owner);
        database.Execute("UPDATE purses SET coins = MAX(coins + @1, 0) WHERE owner = @0", owner, amount);
        return database.Value<int>("SELECT coins FROM purses WHERE owner = @0", owner);
    }

    public void AddGems(string owner, int amount)
    {
        EnsureBalance(owner);
        database.Execute("UPDATE purses SET gems = gems + @1 WHERE owner = @0", owner, amount);
    }

    /// <summary>Pays a price. Returns false if the balance is too low.</summary>
    public bool Pay(string owner, int currency, int price)
    {
        var purse = BalanceOf(owner);
        if (price > (currency == Gems ? purse.CashCurrency : purse.GameCurrency))
            return false;
        database.Execute(
            $"UPDATE purses SET {(currency == Gems ? "gems = gems" : "coins = coins")} - @1 WHERE owner = @0",
            owner,
            price
        );
        return true;
    }

    public bool HasWon(string owner, string module) =>
        database.Value<int>("SELECT COUNT(*) FROM wins WHERE owner = @0 AND module = @1", owner, module) > 0;

    /// <summary>Records a win, and returns true if it is the first one in this game.</summary>
    public bool RecordWin(string owner, string module) =>
        database.Execute("INSERT OR IGNORE INTO wins (owner, module) VALUES (@0, @1)", owner, module) > 0;

    /// <summary>True while the child has completed one lesson at most.</summary>
    public bool IsBeginner(string owner) =>
        database.Value<int>("SELECT COUNT(*) FROM wins WHERE owner = @0 AND module LIKE 'Lesson %'", owner) <= 1;

    public UserItemData[] ItemsOf(string owner, int container)
    {
        EnsureBalance(owner);
        return
        [
            .. database
                .Rows(
                    row => new UserItemData
                    {
                        UserInventoryID = row.GetInt32(0),
                        Item = catalogue.Find(row.GetInt32(1)),
                        Quantity = Math.Min(row.GetInt32(2), MaxShown),
                        Uses = row.GetInt32(3),
                        UserItemAttributes = row.IsDBNull(4)
                            ? null
                            : (PairData?)XmlRecords.Read(row.GetString(4), typeof(PairData), isSpoilt: true),
                    },
                    "SELECT id, item, quantity, uses, attributes FROM things WHERE owner = @0 AND container = @1 AND quantity > 0 ORDER BY id",
                    owner,
                    container
                )
                .Where(thing => thing.Item != null),
        ];
    }

    /// <summary>Number of units that a child and its parent have together.</summary>
    public int CountInFamily(string owner, int item) =>
        database.Value<int>(
            "SELECT SUM(quantity) FROM things WHERE item = @1 AND (owner = @0 OR owner = (SELECT f.guid FROM families f JOIN children c ON c.family = f.id WHERE c.guid = @0))",
            owner,
            item
        );

    /// <summary>Number of units that one person has.</summary>
    public int CountOwn(string owner, int item) =>
        database.Value<int>(
            "SELECT SUM(quantity) FROM things WHERE owner = @0 AND item = @1 AND quantity > 0",
            owner,
            item
        );

    /// <summary>Returns false if the units would exceed the item's limit.</summary>
    public bool HasRoomFor(string owner, ItemData item, int units = 1) =>
        item.InventoryMax <= 0 || CountInFamily(owner, item.ItemID) + units <= item.InventoryMax;

    /// <summary>Adds units and returns the id of their row. Items that are used up always get a new row; others are stacked.</summary>
    public int Add(string owner, int container, ItemData item, int quantity = 1)
    {
        var row =
            item.Uses > 0
                ? null
                : database.Value<int?>(
                    "SELECT id FROM things WHERE owner = @0 AND container = @1 AND item = @2",
                    owner,
                    container,
                    item.ItemID
                );
        if (row != null)
        {
            database.Execute("UPDATE things SET quantity = MAX(quantity, 0) + @1 WHERE id = @0", row, quantity);
            return row.Value;
        }
        database.Execute(
            "INSERT INTO things (owner, container, item, quantity, uses) VALUES (@0, @1, @2, @3, @4)",
            owner,
            container,
            item.ItemID,
            quantity,
            item.Uses
        );
        return (int)database.LastInsertId;
    }

    /// <summary>Removes units, from the given row first, then from others with the same item. Returns how many it has removed.</summary>
    public int Remove(string owner, int item, int quantity, int? row = null)
    {
        var taken = 0;
        var rows = database.Rows(
            found => (Id: found.GetInt32(0), Quantity: found.GetInt32(1)),
            "SELECT id, quantity FROM things WHERE owner = @0 AND item = @1 AND quantity > 0 ORDER BY id <> @2, id",
            owner,
            item,
            row ?? 0
        );
        foreach (var (id, held) in rows)
        {
            var part = Math.Min(held, quantity - taken);
            if (part <= 0)
                break;
            database.Execute("UPDATE things SET quantity = quantity - @1 WHERE id = @0", id, part);
            taken += part;
        }
        return taken;
    }

    /// <summary>Sells one unit from each row, for half its price.</summary>
    public void Sell(string owner, int[] rows)
    {
        foreach (var row in rows)
            if (FindItem(owner, row) is { } item && Remove(owner, item.ItemID, 1, row) > 0)
                AddCoins(owner, item.Cost / 2);
    }

    /// <summary>Returns the item in one of the owner's rows, or null if there is none.</summary>
    public ItemData? FindItem(string owner, int row) =>
        database.Value<int?>("SELECT item FROM things WHERE id = @1 AND owner = @0 AND quantity > 0", owner, row)
            is { } item
            ? catalogue.Find(item)
            : null;

    /// <summary>Creates the balance of a new owner. A child also gets its starting items.</summary>
    private void EnsureBalance(string owner)
    {
        if (database.Execute("INSERT OR IGNORE INTO purses (owner) VALUES (@0)", owner) == 0)
            return;
        if (database.Value<int>("SELECT COUNT(*) FROM children WHERE guid = @0", owner) == 0)
            return;
        foreach (var (item, quantity) in catalogue.StartingItems)
            Add(owner, 1, catalogue.Find(item)!, quantity);
    }
}
