namespace Zidaz.Services;

using System.Collections.Concurrent;
using System.Globalization;

/// <summary>Item catalogue, loaded from the tables in content/goods; the README there describes their columns.</summary>
internal sealed class ItemCatalogue
{
    private static readonly ConcurrentDictionary<string, Lazy<ItemCatalogue>> Cache = new();

    private readonly Dictionary<int, ItemData> mItems = [];
    private readonly Dictionary<int, List<ItemData>> mStores = [];
    private readonly Dictionary<int, string> mNames = [];
    private readonly List<(string Module, int Score, int First, int Later)> mPayouts = [];

    private ItemCatalogue(string folder)
    {
        if (!Directory.Exists(folder))
            return;
        foreach (var row in Rows(Path.Combine(folder, "categories.tsv")))
            mNames[row.Int("id")] = row["name"];
        foreach (var row in Rows(Path.Combine(folder, "payouts.tsv")))
            mPayouts.Add((row["module"], row.Int("score"), row.Int("first"), row.Int("later")));
        foreach (var file in Directory.GetFiles(folder, "*.tsv").Order(StringComparer.Ordinal))
        foreach (var row in Rows(file))
            if (row.Has("categories"))
                Add(row);
    }

    /// <summary>Items that every new child starts with.</summary>
    public List<(int Item, int Quantity)> StartingItems { get; } = [];

    /// <summary>Items that a child gets when it furnishes its first house.</summary>
    public List<(int Item, int Quantity)> FirstHouseItems { get; } = [];

    public static ItemCatalogue Of(HomeServerOptions options) =>
        Cache
            .GetOrAdd(Path.Combine(options.ContentFolder, "data/goods"), folder => new Lazy<ItemCatalogue>(() =>
                new ItemCatalogue(folder)
            ))
            .Value;

    public ItemData? Find(int item) => mItems.GetValueOrDefault(item);

    /// <summary>Returns the items of a store; empty if there is no such store.</summary>
    public IReadOnlyList<ItemData> ItemsInStore(int store) => mStores.GetValueOrDefault(store) ?? [];

    /// <summary>
    /// Returns the coins for a won game, from the payout row with the highest score reached. Games without rows of their own use those of
    /// "*". Only the first word of a module such as "Lesson K-1 3" counts.
    /// </summary>
    public int PayoutOf(string module, int score, bool isFirst)
    {
        var rows = mPayouts.FindAll(row => row.Module.Equals(module.Split(' ')[0], StringComparison.OrdinalIgnoreCase));
        if (rows.Count == 0)
            rows = mPayouts.FindAll(row => row.Module == "*");
        var best = rows.Where(row => row.Score <= score).OrderByDescending(row => row.Score).FirstOrDefault();
        return isFirst ? best.First : best.Later;
    }

    private void Add(Row row)
    {
        var word = row["word"];
        var item = new ItemData
        {
            ItemID = row.Int("id"),
            ItemName = row["name"],
            ItemNamePlural = row["plural"],
            Cost = row.Int("coins"),
            CashCost = row.Int("gems"),
            InventoryMax = row.Has("max") ? row.Int("max") : 1,
            Uses = row.Int("uses"),
            SaleFactor = row.Int("order"),
            Stackable = true,
            AllowStacking = true,
            AssetName =
                row["model"] is { Length: > 0 } model ? model
                : word.Length > 0 ? "RS_DATA/models/" + word
                : "",
            IconName =
                row["picture"] is { Length: > 0 } picture ? picture
                : word.Length > 0 ? "RS_DATA/words/" + word
                : "",
            Geometry2 = row["geometry2"] is { Length: > 0 } second ? second : null,
            Rollover = row["voice"] is { Length: > 0 } voice
                ? new ItemDataRollover { Bundle = "RS_SOUND/" + voice, DialogName = voice }
                : null,
            Category =
            [
                .. row.Numbers("categories")
                    .Select(id => new ItemDataCategory
                    {
                        CategoryId = id,
                        CategoryName = mNames.GetValueOrDefault(id, ""),
                    }),
            ],
            Attribute =
            [
                .. row.Pairs("attributes").Select(pair => new ItemAttribute { Key = pair.Name, Value = pair.Value }),
            ],
            Texture =
            [
                .. row.Pairs("textures")
                    .Select(pair => new ItemDataTexture { TextureTypeName = pair.Name, TextureName = pair.Value }),
            ],
            Relationship = [.. row.Pairs("links").Select(ParseRelationship)],
        };
        if (!mItems.TryAdd(item.ItemID, item))
            throw new InvalidDataException($"Two goods have the id {item.ItemID}.");
        foreach (var store in row.Numbers("stores"))
        {
            if (!mStores.TryGetValue(store, out var sold))
                mStores[store] = sold = [];
            sold.Add(item);
        }
        if (row.Int("start") is > 0 and var quantity)
            StartingItems.Add((item.ItemID, quantity));
        if (row.Int("house") is > 0 and var present)
            FirstHouseItems.Add((item.ItemID, present));
    }

    // Parses "Bundle=3001" or, with a weight, "Prize=3001*4".
    private static ItemDataRelationship ParseRelationship((string Name, string Value) pair)
    {
        var parts = pair.Value.Split('*');
        return new ItemDataRelationship
        {
            Type = pair.Name,
            ItemId = int.Parse(parts[0], CultureInfo.InvariantCulture),
            Weight = parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : 1,
        };
    }

    private static IEnumerable<Row> Rows(string path)
    {
        if (!File.Exists(path))
            return [];
        var lines = File.ReadAllLines(path);
        var columns = lines[0].Split('\t');
        return lines
            .Skip(1)
            .Where(line => line.Length > 0)
            .Select(line => new Row(columns.Zip(line.Split('\t')).ToDictionary()));
    }

    /// <summary>A row of a table, with its cells by column name.</summary>
    private sealed class Row(Dictionary<string, string> cells)
    {
        public string this[string column] => cells.GetValueOrDefault(column, "");

        public bool Has(string column) => cells.ContainsKey(column);

        public int Int(string column) =>
            this[column] is { Length: > 0 } text ? int.Parse(text, CultureInfo.InvariantCulture) : 0;

        public IEnumerable<int> Numbers(string column) =>
            this[column]
                .Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(text => int.Parse(text, CultureInfo.InvariantCulture));

        public IEnumerable<(string Name, string Value)> Pairs(string column) =>
            this[column]
                .Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                .Select(text => text.Split('=', 2))
                .Select(pair => (pair[0], pair.Length > 1 ? pair[1] : ""));
    }
}
