namespace DEZidaz;

using System.Globalization;
using System.Xml.Serialization;

/// <summary>Pair data: a record of key-value pairs that the server stores for a child. Nearly all progress is saved this way.</summary>
[XmlRoot("Pairs")]
public partial class PairData
{
    public const string VALUE_NOT_DEFINED = "___VALUE_NOT_FOUND___";
    public const string LIST_NOT_VALID = "LIST_NOT_VALID";

    /// <summary>The pairs in the form that is serialized.</summary>
    [XmlElement("Pair")]
    public Pair[]? Pairs;

    [XmlIgnore]
    public int _DataID = -1;

    /// <summary>True if there are changes that the server hasn't confirmed.</summary>
    [XmlIgnore]
    public bool _IsDirty => pPairList != null && pPairList.Exists(pair => pair.mChange != pair.mSaved);

    [XmlIgnore]
    public List<Pair>? pPairList { get; set; }

    /// <summary>Id of the user to whom the record belongs.</summary>
    internal string mOwner = "";

    public void Init() => pPairList = [.. Pairs ?? []];

    public void PrepareArray() => Pairs = pPairList?.ToArray();

    public Pair? FindByKey(string key) => pPairList?.Find(pair => pair.PairKey == key);

    public bool KeyExists(string key) => FindByKey(key) != null;

    public string? GetValue(string key) =>
        pPairList == null ? LIST_NOT_VALID
        : FindByKey(key) is { } pair ? pair.PairValue
        : VALUE_NOT_DEFINED;

    public int GetIntValue(string key, int defaultValue) =>
        Read(key, defaultValue, text => int.Parse(text, CultureInfo.InvariantCulture));

    public float GetFloatValue(string key, float defaultValue) =>
        Read(key, defaultValue, text => float.Parse(text, CultureInfo.InvariantCulture));

    public bool GetBoolValue(string key, bool defaultValue) => Read(key, defaultValue, bool.Parse);

    public string? GetStringValue(string key, string? defaultValue) =>
        FindByKey(key) is { } pair ? pair.PairValue : defaultValue;

    /// <summary>Changes a value, which is sent to the server with the next save.</summary>
    public void SetValue(string key, string? value)
    {
        if (pPairList == null)
            return;
        if (FindByKey(key) is not { } pair)
        {
            AddNewItem(key, value);
        }
        else if (pair.PairValue != value)
        {
            pair.PairValue = value;
            pair.mChange++;
        }
    }

    public void AddNewItem(string key, string? value) =>
        pPairList?.Add(
            new Pair
            {
                PairKey = key,
                PairValue = value,
                mChange = 1,
            }
        );

    /// <summary>Changes a value and sends it at once, together with those whose last save has failed.</summary>
    public void SetValueAndSave(string key, string? value, string? userID = null)
    {
        if (pPairList == null)
            return;
        SetValue(key, value);
        var changed = FindByKey(key)!;
        if (changed.mSent != changed.mChange)
            Send(userID, changed);
    }

    /// <summary>Removes a pair locally. The server keeps it until it is deleted there.</summary>
    public bool RemoveByKey(string key)
    {
        if (FindByKey(key) is not { } pair)
            return false;
        UnsentPairs.Forget(mOwner, _DataID, [(key, pair.PairValue)]);
        return pPairList!.Remove(pair);
    }

    /// <summary>Saves this record under another id, where it replaces the user's previous one.</summary>
    public void SaveAs(int id)
    {
        foreach (var pair in pPairList ?? [])
            pair.mChange++;
        mOwner = LoginManager.pChildID;
        _DataID = id;
        mPairData[(mOwner, id)] = new PairDataInstance(id, mOwner) { _Data = this, _DataReady = true };
        Save(null);
    }

    /// <summary>Sends all changes that the server hasn't confirmed.</summary>
    internal void Save(string? userID)
    {
        if (_IsDirty)
            Send(userID, [.. pPairList!.Where(pair => pair.mChange != pair.mSaved)]);
    }

    /// <summary>Restores changes that an earlier save didn't get to the server, and sends them again.</summary>
    internal void Recover(string? userID)
    {
        foreach (var pair in UnsentPairs.Take(mOwner, _DataID))
            SetValue(pair.PairKey!, pair.PairValue);
        Save(userID);
    }

    private T Read<T>(string key, T otherwise, Func<string, T> parse)
    {
        if (FindByKey(key) is not { PairValue: { } text })
            return otherwise;
        try
        {
            return parse(text);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            Log.Error($"The value of {key} in record {_DataID} isn't a valid {typeof(T).Name}.");
            return otherwise;
        }
    }
}
