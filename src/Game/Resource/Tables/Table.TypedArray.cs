namespace DEZidaz.Content.Util;

public partial class Table
{
    /// <summary>Column of a table, or array in a cell, with any type of elements.</summary>
    public interface IArrayUntyped : ICloneable
    {
        int SizeOf();

        DataType ElementType();

        int AddElement();

        void CopyElement(IArrayUntyped inArray, int inSrcIdx, int inDestIdx);

        object? GetElementAt(int inIdx);

        void RemoveElementAt(int inIdx);

        IArrayUntyped CloneEmpty();

        void Clear();
    }

    /// <summary>List whose new elements are copies of a default value.</summary>
    public class TypedArray<T>(T? inDefault) : List<T?>, IArrayUntyped
    {
        public TypedArray()
            : this(default) { }

        public T? pDefault { get; set; } = inDefault;

        public int SizeOf() => Count;

        public DataType ElementType() => TypeConvert.GetType(typeof(T));

        public int AddElement()
        {
            Add(CloneElement(pDefault));
            return Count - 1;
        }

        /// <summary>Copies an element from an array of the same type. Ignores any other array.</summary>
        public void CopyElement(IArrayUntyped inArray, int inSrcIdx, int inDestIdx)
        {
            if (inArray is TypedArray<T> other && inSrcIdx < other.Count && inDestIdx < Count)
                this[inDestIdx] = CloneElement(other[inSrcIdx]);
        }

        public object? GetElementAt(int inIdx) => inIdx >= 0 && inIdx < Count ? this[inIdx] : null;

        public void RemoveElementAt(int inIdx) => RemoveAt(inIdx);

        public IArrayUntyped CloneEmpty() => new TypedArray<T>(pDefault);

        public object Clone()
        {
            var copy = new TypedArray<T>(pDefault);
            copy.AddRange(this.Select(CloneElement));
            return copy;
        }

        public override string ToString() =>
            $"[{string.Join(',', this.Select(element => element?.ToString() ?? "null"))}]";

        private static T? CloneElement(T? element) =>
            element is null or ValueType or string ? element : (T)((ICloneable)element).Clone();
    }
}
