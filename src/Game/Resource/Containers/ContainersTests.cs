/*
 * Writes containers and tables to bytes, reads them back in both byte orders and compares the
 * contents. Other tests cut the bytes short, alter them or nest them too deeply, and expect a
 * status instead of an exception. MakeTree builds a new sample tree at each call, so a test can
 * change its own without touching another's. The rest covers the rules of the structures
 * themselves: default values, copied records, locked data and several entries under one key.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content.Util;

/// <summary>Containers and tables in their binary format, including corrupted data.</summary>
public class ContainersTests
{
    /// <summary>
    /// Mixes what the format has to carry: plain values, a table of two records, an array and a
    /// child container. The tests rely on these names and numbers.
    /// </summary>
    private static Data MakeTree()
    {
        var data = new Data();
        data.Resolve();
        data.SetValue(null, "title", "Harbour");
        data.SetValue(null, "place", new Vector3(1, 2, 3));
        data.SetValue(null, "raw", new byte[] { 1, 2, 3 });
        data.SetValue(null, "word", "cat", 0);
        data.SetValue(null, "word", "dog", 1);
        // Set in record 1 alone, so record 0 has no value of its own in this field.
        data.SetValue(null, "points", 2.5f, 1);
        data.SetArrayElementValue(null, "sounds", "woof", 1, 1);
        var child = new Data();
        child.Resolve();
        // AppendContainer takes no name, so the child gets it as a value under the key of
        // Container.NAME_KEY; GetContainer finds it by that.
        child.SetValue(null, "__name", "house");
        child.SetValue(null, "doors", -4);
        data.AppendContainer(null, child);
        return data;
    }

    [TestCase(Endian.BIG)]
    [TestCase(Endian.LITTLE)]
    public void ATreeComesBackAsItWas(byte order)
    {
        var data = new Data();
        using (Assert.EnterMultipleScope())
        {
            // The reader is not told the byte order and has to recognise it from the bytes.
            Assert.That(
                DataIO.DataResAssign(DataIO.DictResCreate(MakeTree(), Endian.Get(order)!), data),
                Is.EqualTo(Status.NO_ERROR)
            );
            Assert.That(data.GetValue<string>(null, "title"), Is.EqualTo("Harbour"));
            Assert.That(data.GetValue<Vector3>(null, "place"), Is.EqualTo(new Vector3(1, 2, 3)));
            Assert.That(data.GetValue<byte[]>(null, "raw")!.Length, Is.EqualTo(3));
        }
        var house = data.GetContainer("house");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(data.GetValue<int>(house, "doors"), Is.EqualTo(-4));
            Assert.That(house!.pParent == data);
            Assert.That(data.GetContainerPath(house), Is.EqualTo("house"));
        }
        var record = new Data.Record(data, null);
        using (Assert.EnterMultipleScope())
        {
            // A new record stands before the first row, so Next has to be called before reading.
            // With two rows, the third call returns false.
            Assert.That(record.Next());
            Assert.That(record["word"], Is.EqualTo("cat"));
            Assert.That(record.Next());
            Assert.That(record["word"], Is.EqualTo("dog"));
            Assert.That(record.GetValue<float>("points"), Is.EqualTo(2.5f));
            Assert.That(record.GetArrayElementValue<string>("sounds", 1), Is.EqualTo("woof"));
            Assert.That(record.Next(), Is.False);
            Assert.That(data.FindRecord(null, 0, "word", "dog"), Is.EqualTo(1));
            // Asking for a text as a number gives the default 0 and no exception. The status alone
            // tells this from a stored 0, so it is read directly afterwards.
            Assert.That(data.GetValue<int>(null, "title"), Is.EqualTo(0));
            Assert.That(data.pLastStatus, Is.EqualTo(Status.ERROR_TYPE_MISMATCH));
        }

        Files.Write("/data/tree", DataIO.DictResCreate(MakeTree(), Endian.Get(order)!));
        // Reads into the tree that was filled above, so a target that is already in use has to be
        // accepted.
        Assert.That(DataIO.DataFileRead("/data/tree", data), Is.EqualTo(Status.NO_ERROR));
    }

    [Test]
    public void BytesAreThoseOfTheFormat()
    {
        // The expected bytes are written out by hand. A change that alters writer and reader alike
        // would pass a round trip but fails here.
        var dict = new Dict { [7] = 5 };
        Assert.That(
            Convert.ToHexString(DataIO.DictResCreate(dict, Endian.Get(Endian.BIG)!)),
            Is.EqualTo("000000010000000001000000" + "00000007000000040000000000000004" + "00000005")
        );
        // Puts a text under the same key and writes it in the other byte order, so the two checks
        // together cover two types and both orders.
        dict[7] = "abc";
        Assert.That(
            Convert.ToHexString(DataIO.DictResCreate(dict, Endian.Get(Endian.LITTLE)!)),
            Is.EqualTo(
                "010000000000000002000000" + "0700000008000000030000000C000000" + "06000000" + "6100620063000000"
            )
        );
    }

    [Test]
    public void DamagedResourcesAreRefusedWithoutHarm()
    {
        var whole = DataIO.DictResCreate(MakeTree(), Endian.Get(Endian.BIG)!);
        // Cuts the resource at each length from 0 to one byte short of the whole. The reader has
        // to refuse them all, and not accept the part that it could read.
        for (var length = 0; length < whole.Length; length++)
            Assert.That(
                new Data(whole[..length], false).pLastStatus,
                Is.EqualTo(Status.ERROR_UNKNOWN),
                $"{length} bytes"
            );
        // Inverts one byte at a time, on a fresh copy. No error status is demanded, since a
        // changed byte inside a text or number can still give a valid tree; reading must merely
        // not throw.
        for (var at = 0; at < whole.Length; at++)
        {
            var damaged = (byte[])whole.Clone();
            damaged[at] ^= 0xFF;
            Assert.DoesNotThrow(() => new Data(damaged, false).GetValue<string>(null, "word", 1), $"byte {at}");
        }
        const string Inner = "000000010000000C000000000000000000000001";
        // Repeats the piece 1000 times. The reader has to answer with a status, because a stack
        // overflow from unlimited recursion would end the whole test process.
        var deep = "000000010000000001000000" + string.Concat(Enumerable.Repeat(Inner, 1000));
        Assert.That(DataIO.DictResAssign(Convert.FromHexString(deep), new Dict()), Is.EqualTo(Status.ERROR_UNKNOWN));
        var circle = new Data();
        // The tree contains itself, so a writer that followed its children without a limit would
        // never come to an end.
        circle.SetValue(null, "self", circle);
        Assert.That(circle.WriteToResource(out _), Is.EqualTo(Status.ERROR_UNKNOWN));

        var table = new Table();
        // Puts the value 6 into row 5. Rows count from 0, so the table now has 6 records, the
        // number expected below.
        table.SetValue(table.AddField(1), 5, 6);
        table.AddField("text");
        var columns = DataIO.TableResCreate(table, Endian.Get(Endian.BIG)!);
        for (var length = 0; length < columns.Length; length++)
        {
            using (Assert.EnterMultipleScope())
            {
                Assert.That(DataIO.TableResAssign(columns[..length], table), Is.EqualTo(Status.ERROR_UNKNOWN));
                // The same table is the target in each round. After a refused read it must still
                // be consistent: no records if it has no fields, otherwise the 6 from before, and
                // each can be turned into text.
                Assert.That(
                    table.Select(record => record.ToString()).Count(),
                    Is.EqualTo(table.GetFieldCount() == 0 ? 0 : 6),
                    $"{length} bytes"
                );
                Assert.That(table.GetFieldUserData(0), Is.Null.Or.EqualTo(""));
            }
        }
        // Text in place of the binary format counts as a wrong argument, hence a different status
        // from that of damaged data.
        Assert.That(
            DataIO.TableCollectionResAssign("<?xml version=\"1.0\"?><a/>"u8.ToArray(), []),
            Is.EqualTo(Status.ERROR_PARAMS)
        );
    }

    [Test]
    public void NothingIsLostFromATree()
    {
        var data = new Data();
        var shed = data.AddContainer(null, "shed");
        data.SetValue(shed, "tool", "rake", 1);
        // An empty container has no values that could bring it back, so it has to be written for
        // its own sake.
        data.AddContainer(shed, "box");
        // Two entries under one key. The newer one must win after reading as well, so their order
        // has to survive the writing.
        data.AddEntry(Key.Get("tide"), "low");
        data.AddEntry(Key.Get("tide"), "high");
        data.SetValue(null, "word", "cat", 0);
        data.SetValue(null, "raw", new byte[] { 1 }, 0);
        Assert.That(data.WriteToResource(out var bytes), Is.EqualTo(Status.NO_ERROR));
        var copy = new Data(bytes, false);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(copy.pLastStatus, Is.EqualTo(Status.NO_ERROR));
            Assert.That(copy.GetValue<string>(null, "tide"), Is.EqualTo("high"));
            Assert.That(copy.GetValue<string>(null, "word", 0), Is.EqualTo("cat"));
            Assert.That(copy.GetValue<string>(copy.GetContainer("shed"), "tool", 1), Is.EqualTo("rake"));
            Assert.That(copy.GetContainerPath(copy.GetContainer("shed:box")), Is.EqualTo("shed:box"));
        }
    }

    [Test]
    public void TablesKeepTheirNamesAndRecordsMoveBetweenTrees()
    {
        var table = new Table();
        // The argument of AddField is the value of rows that were never set, and the user data
        // serves as the name of the field.
        table.SetFieldUserData(table.AddField("none"), "word");
        // Stores null in row 1, which must stay different from an unset row: below, row 0 gives
        // "none" and row 1 gives null.
        table.SetValue<string>(0, 1, null);
        var tables = new Dictionary<string, Table>();
        // Passes the table twice, once without a name. The dictionary needs a name as its key, so
        // one table comes back.
        DataIO.TableCollectionResAssign(
            DataIO.TableCollectionResCreate([new("first", table), new(null, table)], Endian.Get(Endian.BIG)!),
            tables
        );
        using (Assert.EnterMultipleScope())
        {
            Assert.That(tables, Has.Count.EqualTo(1));
            Assert.That(tables["first"].GetValue<string>(tables["first"].GetFieldIndex("word"), 0), Is.EqualTo("none"));
            Assert.That(tables["first"].GetValue<string>(0, 1), Is.Null);
        }

        var source = MakeTree();
        var target = new Data();
        using (Assert.EnterMultipleScope())
        {
            // Copies into row 2 of an empty target, which grows to 3 records; rows 0 and 1 stay
            // without values.
            Assert.That(source.CopyRecord(null, 1, target, null, 2), Is.EqualTo(Status.NO_ERROR));
            // The source has the records 0 and 1, so 2 is refused. The checks below show that row
            // 0 of the target is left alone.
            Assert.That(source.CopyRecord(null, 2, target, null, 0), Is.EqualTo(Status.ERROR_OUT_OF_RANGE));
            Assert.That(target.GetRecordCount(null), Is.EqualTo(3));
            Assert.That(target.GetValue<string>(null, "word", 2), Is.EqualTo("dog"));
            Assert.That(target.GetValue<string>(null, "word", 0), Is.Null);
        }
        source.WriteToResource(out var bytes);
        // The second argument locks the tree: changes are refused with a status or -1, while
        // reading goes on as before.
        var locked = new Data(bytes, true);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(locked.SetValue(null, "title", "Beach"), Is.EqualTo(Status.ERROR_INVALID_OPERATION));
            Assert.That(locked.AddRecord(null), Is.EqualTo(-1));
            Assert.That(locked.GetValue<string>(null, "title"), Is.EqualTo("Harbour"));
        }
    }

    [Test]
    public void NewerEntriesHideOlderOnes()
    {
        var dict = new Dict { [1] = "old" };
        dict.AddEntry(1, "new");
        dict[2] = "other";
        using (Assert.EnterMultipleScope())
        {
            Assert.That(dict[1], Is.EqualTo("new"));
            // Takes away the newest entry alone, so the older one under the same key shows again.
            // The second call removes that, the third finds nothing, and the entry under key 2 is
            // the one left to count.
            Assert.That(dict.Remove(1));
            Assert.That(dict[1], Is.EqualTo("old"));
            Assert.That(dict.Remove(1));
            Assert.That(dict.Remove(1), Is.False);
            Assert.That(dict.Count(), Is.EqualTo(1));
        }
    }
}
