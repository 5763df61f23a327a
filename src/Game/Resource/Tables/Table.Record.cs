namespace DEZidaz.Content.Util;

using System.Collections;

public partial class Table
{
    /// <summary>Cursor that points to a record of a table. By default, it starts before the first one.</summary>
    public class Record(Table inTable, int inRecordIdx = -1)
    {
        public Record(Record inRecord)
            : this(inRecord.pTable, inRecord.pIndex) { }

        public Table pTable { get; } = inTable;

        public int pIndex { get; private set; } = inRecordIdx;

        public object? this[string inField] => this[pTable.GetFieldIndex(inField)];

        public object? this[int inFieldIdx] =>
            pTable.HasField(inFieldIdx) ? pTable.pFieldList[inFieldIdx].GetElementAt(pIndex) : null;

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

        public bool Exists() => pTable.HasRecord(pIndex);

        public bool Next()
        {
            if (pIndex < pTable.pRecordCount)
                pIndex++;
            return Exists();
        }

        public bool Previous()
        {
            if (pIndex >= 0)
                pIndex--;
            return Exists();
        }

        public Status Remove() => pTable.RemoveRecord(pIndex);

        public Status Copy(Record inRecord) => pTable.CopyRecord(inRecord, pIndex);

        public int GetFieldCount() => pTable.GetFieldCount();

        public DataType GetFieldType(int inFieldIdx) => pTable.GetFieldType(inFieldIdx);

        public int GetArraySize(int inFieldIdx) => pTable.GetArraySize(inFieldIdx, pIndex);

        public T? GetValue<T>(int inFieldIdx) => pTable.GetValue<T>(inFieldIdx, pIndex);

        public Status SetValue<T>(int inFieldIdx, T? inValue) => pTable.SetValue(inFieldIdx, pIndex, inValue);

        public T?[]? GetArray<T>(int inFieldIdx) => pTable.GetArray<T>(inFieldIdx, pIndex);

        public T? GetArrayElementValue<T>(int inFieldIdx, int inArrayIdx) =>
            pTable.GetArrayElementValue<T>(inFieldIdx, pIndex, inArrayIdx);

        public Status SetArrayElementValue<T>(int inFieldIdx, int inArrayIdx, T? inValue) =>
            pTable.SetArrayElementValue(inFieldIdx, pIndex, inArrayIdx, inValue);

        public override string ToString() =>
            $"rec:{pIndex}[{string.Join(',', pTable.pFieldList.Select(field => field.GetElementAt(pIndex) ?? "null"))}]";
    }

    /// <summary>Uses a single cursor for all records, so code that stores a record must copy it.</summary>
    public sealed class Enumerator(Table inTable) : IEnumerator<Record>
    {
        public Record Current { get; private set; } = new(inTable);

        object IEnumerator.Current => Current;

        public bool MoveNext() => Current.Next();

        public void Reset() => Current = new Record(inTable);

        public void Dispose() { }
    }
}
