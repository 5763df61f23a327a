/*
 * Adds, removes, finds and copies the rows of a container's table, and walks through them with a
 * cursor. The methods reach the table through Use, which takes this tree for a null container.
 * Those that change rows ask IsLocked first, which stores the reason for a refusal in mLastStatus.
 * The nested Record keeps just a tree, a container and an index and asks Data anew, so it sees
 * rows that were added or removed after its creation.
 */
namespace DEZidaz.Content.Util;

/// <summary>Access to the records of containers.</summary>
public partial class Data
{
    /// <summary>
    /// Without a table, Fail returns the default 0 and sets ERROR_NOT_FOUND. Success leaves
    /// mLastStatus as it was.
    /// </summary>
    public virtual int GetRecordCount(Container? inContainer) =>
        Use(inContainer).pTable is { } table ? table.pRecordCount : Fail<int>(Status.ERROR_NOT_FOUND);

    /// <summary>Adds a record. Returns its index, or -1 if there is no table.</summary>
    public virtual int AddRecord(Container? inContainer)
    {
        if (IsLocked())
            return Invalid.INDEX;
        if (Use(inContainer).pTable is { } table)
            return table.AddRecord();
        mLastStatus = Status.ERROR_NOT_FOUND;
        return Invalid.INDEX;
    }

    public virtual Status RemoveRecord(Container? inContainer, int inRecordIdx)
    {
        if (IsLocked())
            return mLastStatus;
        return mLastStatus = Use(inContainer).pTable?.RemoveRecord(inRecordIdx) ?? Status.ERROR_NOT_FOUND;
    }

    public virtual int FindRecord<T>(Container? inContainer, int inStartRecordIdx, string inKey, T inMatchValue)
    {
        // The pattern doesn't match null, so a start outside the table, an unknown column and a
        // column of another type than T all end as not found.
        var found =
            FindCell(inContainer, inKey, inStartRecordIdx) is var (table, field)
            && table.pFieldList[field] is Table.TypedArray<T>
                ? table.FindRecord(inStartRecordIdx, field, inMatchValue)
                : Invalid.INDEX;
        mLastStatus = found >= 0 ? Status.NO_ERROR : Status.ERROR_NOT_FOUND;
        return found;
    }

    /// <summary>Copies a record, even to another tree. Fields that are missing there are added.</summary>
    public virtual Status CopyRecord(
        Container? inSrcContainer,
        int inSrcRecordIdx,
        Data inDestData,
        Container? inDestContainer,
        int inDestRecordIdx
    ) =>
        IsLocked()
            ? mLastStatus
            : mLastStatus = Copy(
                Use(inSrcContainer),
                inSrcRecordIdx,
                inDestData,
                inDestContainer ?? inDestData,
                inDestRecordIdx
            );

    private static Status Copy(Container source, int from, Data data, Container target, int to)
    {
        if (source.pTable is not { } table)
            return Status.ERROR_NOT_FOUND;
        // No parent is passed, which leaves an existing parent reference in place. The new table
        // remains even if the range check below fails.
        if (target.pTable == null)
            data.InitContainer(null, target, "Root");
        if (from < 0 || from >= table.pRecordCount || to < 0)
            return Status.ERROR_OUT_OF_RANGE;
        var hasNames = source.ContainsKey(STRINGS_KEY);
        var wantsNames = target.ContainsKey(STRINGS_KEY);
        // A name can be turned into a key but not back, so columns known by key can't go to a
        // target that stores names.
        if (!hasNames && wantsNames)
            return Status.ERROR_PARAMS;
        var copy = target.pTable!;
        for (var i = 0; i < table.pFieldList.Count; i++)
        {
            var name = table.pDataList[i];
            // A string is converted by Key.Get, a uint is the key already, and anything else
            // becomes Invalid.ID.
            var code = name is string text ? Key.Get(text) : name as uint? ?? Invalid.ID;
            var field = copy.GetFieldIndex(wantsNames ? name : code);
            if (field < 0)
            {
                field = copy.AddColumn(table.pFieldList[i].CloneEmpty());
                NameField(target, field, code, wantsNames ? name as string : null);
            }
            // The destination may lie beyond the end: with 3 records and an index of 5, three are
            // added.
            while (copy.pRecordCount <= to)
                copy.AddRecord();
            copy.pFieldList[field].CopyElement(table.pFieldList[i], from, to);
        }
        return Status.NO_ERROR;
    }

    /// <summary>Cursor that points to a record of a container. By default, it starts before the first one.</summary>
    public class Record(Data inData, Container? inContainer, int inRecordIdx = Invalid.INDEX)
    {
        public Record(Record inRecord)
            : this(inRecord.pData, inRecord.pContainer, inRecord.pIndex) { }

        public Data pData { get; } = inData;
        public Container? pContainer { get; } = inContainer;
        public int pIndex { get; private set; } = inRecordIdx;

        public object? this[string inKey] => GetValue(inKey);

        /// <summary>
        /// The cursor itself moves and is returned, so even the postfix form yields the moved
        /// cursor.
        /// </summary>
        public static Record operator ++(Record inRecord)
        {
            inRecord.Next();
            return inRecord;
        }

        public static Record operator --(Record inRecord)
        {
            inRecord.Previous();
            return inRecord;
        }

        public bool Exists() => pIndex != Invalid.INDEX && pIndex < pData.GetRecordCount(pContainer);

        /// <summary>
        /// Stops one past the last record: with 2 records the index goes -1, 0, 1, 2 and stays
        /// there. Previous likewise stops at -1.
        /// </summary>
        public bool Next()
        {
            if (pIndex < pData.GetRecordCount(pContainer))
                pIndex++;
            return Exists();
        }

        public bool Previous()
        {
            if (pIndex >= 0)
                pIndex--;
            return Exists();
        }

        /// <summary>
        /// At Invalid.INDEX this fails with ERROR_OUT_OF_RANGE, whereas the generic overload reads
        /// the container's own value.
        /// </summary>
        public object? GetValue(string inKey) => pData.GetValue(pContainer, inKey, pIndex);

        public T? GetValue<T>(string inKey) => pData.GetValue<T>(pContainer, inKey, pIndex);

        public T? GetArrayElementValue<T>(string inKey, int inArrayIdx) =>
            pData.GetArrayElementValue<T>(pContainer, inKey, pIndex, inArrayIdx);

        public bool HasKey(string inKey) => pData.HasKey(pContainer, inKey);

        public int GetArraySize(string inKey) => pData.GetArrayElementCount(pContainer, inKey, pIndex);
    }
}
