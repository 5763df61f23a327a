namespace Zidaz.Services;

/// <summary>
/// What everyone owns. Coins and gems belong to one child, or to the parent, whose purse also counts its children's gems: after a
/// purchase for the family the game takes that number over.
/// </summary>
internal sealed class Possessions(Database database, Goods goods)
{
    public const int Coins = 1;
    public const int Gems = 2;

    /// <summary>Of one thing, as far as the game is told: it lays some out one by one, and a damaged disk can make millions of a few.</summary>
    private const int MostShown = 999;

    public static readonly string[] Steps =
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

    /// <summary>The child's or the parent's own id: whoever is logged in.</summary>
    public string OwnerOf(Session session) =>
        (
            session.ChildId is { } child
                ? database.Value<string>("SELECT guid FROM children WHERE id = @0", child)
                : database.Value<string>("SELECT guid FROM families WHERE id = @0", session.FamilyId)
        )!;

    public UserGameCurrency PurseOf(string owner)
    {
        Welcome(owner);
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

    /// <summary>Gives the new number of coins, which never falls below none.</summary>
    public int AddCoins(string owner, int amount)
    {
        Welcome(owner);
        database.Execute("UPDATE purses SET coins = MAX(coins + @1, 0) WHERE owner = @0", owner, amount);
        return database.Value<int>("SELECT coins FROM purses WHERE owner = @0", owner);
    }

    public void AddGems(string owner, int amount)
    {
        Welcome(owner);
        database.Execute("UPDATE purses SET gems = gems + @1 WHERE owner = @0", owner, amount);
    }

    /// <summary>False if there isn't enough.</summary>
    public bool Pay(string owner, int currency, int price)
    {
        var purse = PurseOf(owner);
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

    /// <summary>True once for each game.</summary>
    public bool IsFirstWin(string owner, string module) =>
        database.Execute("INSERT OR IGNORE INTO wins VALUES (@0, @1)", owner, module) > 0;

    /// <summary>It has come through one lesson at most.</summary>
    public bool IsBeginner(string owner) =>
        database.Value<int>("SELECT COUNT(*) FROM wins WHERE owner = @0 AND module LIKE 'Lesson %'", owner) <= 1;

    public UserItemData[] ThingsOf(string owner, int container)
    {
        Welcome(owner);
        return
        [
            .. database
                .Rows(
                    row => new UserItemData
                    {
                        UserInventoryID = row.GetInt32(0),
                        Item = goods.Find(row.GetInt32(1)),
                        Quantity = Math.Min(row.GetInt32(2), MostShown),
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

    /// <summary>How many the child and its parent have together.</summary>
    public int Count(string owner, int item) =>
        database.Value<int>(
            "SELECT SUM(quantity) FROM things WHERE item = @1 AND (owner = @0 OR owner = (SELECT f.guid FROM families f JOIN children c ON c.family = f.id WHERE c.guid = @0))",
            owner,
            item
        );

    /// <summary>How many somebody has alone.</summary>
    public int Held(string owner, int item) =>
        database.Value<int>(
            "SELECT SUM(quantity) FROM things WHERE owner = @0 AND item = @1 AND quantity > 0",
            owner,
            item
        );

    /// <summary>False for more of them than can be held.</summary>
    public bool HasRoomFor(string owner, ItemData item, int units = 1) =>
        item.InventoryMax <= 0 || Count(owner, item.ItemID) + units <= item.InventoryMax;

    /// <summary>Gives the row: things that are used up have one for each unit, all others lie together.</summary>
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
        return (int)database.LastId;
    }

    /// <summary>From this row first, then from others with the same item. Gives what could be taken.</summary>
    public int Take(string owner, int item, int quantity, int? row = null)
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

    /// <summary>One unit for each entry; half of its price comes back.</summary>
    public void Sell(string owner, int[] rows)
    {
        foreach (var row in rows)
            if (ItemIn(owner, row) is { } item && Take(owner, item.ItemID, 1, row) > 0)
                AddCoins(owner, item.Cost / 2);
    }

    /// <summary>The item in a row of this owner; null if there is none.</summary>
    public ItemData? ItemIn(string owner, int row) =>
        database.Value<int?>("SELECT item FROM things WHERE id = @1 AND owner = @0 AND quantity > 0", owner, row)
            is { } item
            ? goods.Find(item)
            : null;

    /// <summary>A new purse, and the presents for the first day.</summary>
    private void Welcome(string owner)
    {
        if (database.Execute("INSERT OR IGNORE INTO purses (owner) VALUES (@0)", owner) == 0)
            return;
        if (database.Value<int>("SELECT COUNT(*) FROM children WHERE guid = @0", owner) == 0)
            return;
        foreach (var (item, quantity) in goods.Presents)
            Add(owner, 1, goods.Find(item)!, quantity);
    }
}
