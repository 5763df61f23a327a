namespace DEZidaz.Content.Util;

/// <summary>
/// Binary serialization of dictionaries, trees of containers and tables. The format consists of a header with the byte order, and of
/// entries with their type and length.
/// </summary>
public static partial class DataIO
{
    /// <summary>Serializer for columns of one element type.</summary>
    private abstract class FieldKind
    {
        private static readonly FieldKind[] Kinds =
        [
            new Of<uint>(),
            new Of<int>(),
            new Of<float>(),
            new Of<string>(),
            new Of<Vector3>(),
            new Of<Dict>(),
            new Of<Table>(),
            new Of<Data>(),
        ];

        /// <summary>Returns the serializer for a type, or null if columns don't support it. The odd codes stand for array types.</summary>
        public static FieldKind? Find(DataType type) => Kinds.ElementAtOrDefault((int)type / 2 - 1);

        public abstract void Fill(Table.IArrayUntyped array, ref TableArrayResEntry header, ResourceWriteStream stream);

        public abstract Table.IArrayUntyped Read(ResourceReadStream stream, TableArrayResEntry header);

        private sealed class Of<T> : FieldKind
        {
            public override void Fill(
                Table.IArrayUntyped array,
                ref TableArrayResEntry header,
                ResourceWriteStream stream
            )
            {
                if (array is Table.TypedArray<Table.TypedArray<T>> cells)
                    TableNArrayResFillElements(cells, ref header, stream);
                else
                    TableArrayResFillElements((Table.TypedArray<T>)array, ref header, stream);
            }

            public override Table.IArrayUntyped Read(ResourceReadStream stream, TableArrayResEntry header)
            {
                if (((int)header.mType & 1) != 0)
                {
                    var cells = new Table.TypedArray<Table.TypedArray<T>>(new Table.TypedArray<T>());
                    TableNArrayResAssignElements(stream, header, cells);
                    return cells;
                }
                var column = new Table.TypedArray<T>();
                TableArrayResAssignElements(stream, header, column);
                return column;
            }
        }
    }
}
