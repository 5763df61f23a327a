namespace DEZidaz.Content.Util;

/// <summary>Dictionary of named values, optionally with a table of records.</summary>
public class Container : Dict
{
    public static readonly uint PARENT_KEY = Key.Get("__parent");
    public static readonly uint NAME_KEY = Key.Get("__name");
    public static readonly uint TABLE_KEY = Key.Get("__table");

    public Data? pParent => this[PARENT_KEY] as Data;
    public string? pName => this[NAME_KEY] as string;
    public Table? pTable => this[TABLE_KEY] as Table;

    /// <summary>True once the fields of the table know their names.</summary>
    public bool pResolved { get; set; }

    public Data? this[string inName] => this[Key.Get(inName)] as Data;
}
