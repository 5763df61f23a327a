namespace Zidaz.Tests;

using System.Xml.Serialization;
using DEZidaz;

/// <summary>Exact XML format of records, on which servers and stored files depend; known values of hashes and keys.</summary>
public class RecordsTests
{
    public enum Mood
    {
        Calm,

        [XmlEnum("very-happy")]
        Happy,
    }

    public class Creature
    {
        public string Name = "unnamed";
        public int? Age;
    }

    [XmlRoot("Den", Namespace = XmlRecords.ServicesNamespace)]
    public class Den : Creature
    {
        [XmlAttribute("id")]
        public int Id;

        [XmlElement("M")]
        public Mood Mood;

        [XmlElement("Pup")]
        public Creature[]? Pups;

        [XmlArrayItem("W")]
        public List<float>? Weights;
        public DateTime? Born;

        [XmlIgnore]
        public string Secret = "no";
    }

    [Test]
    public void WritesTheExactText()
    {
        var den = new Den
        {
            Id = 7,
            Name = "",
            Mood = Mood.Happy,
            Pups = [new Creature { Name = "A&B", Age = 2 }, null!],
            Weights = [1.5f, .1f, 1e10f],
            Born = new DateTime(2020, 2, 3, 4, 5, 6, DateTimeKind.Utc),
        };
        const string Expected = """
            <?xml version="1.0" encoding="utf-8"?>
            <Den xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance" xmlns:xsd="http://www.w3.org/2001/XMLSchema" id="7" xmlns="http://api.zidaz.home/">
              <Name />
              <Age xsi:nil="true" />
              <M>very-happy</M>
              <Pup>
                <Name>A&amp;B</Name>
                <Age>2</Age>
              </Pup>
              <Weights>
                <W>1.5</W>
                <W>0.1</W>
                <W>1E+10</W>
              </Weights>
              <Born>2020-02-03T04:05:06Z</Born>
            </Den>
            """;
        var text = Utilities.ProcessSendObject(den);
        Assert.That(Normal(text), Is.EqualTo(Normal(Expected)));
        var back = Utilities.DeserializeFromXml<Den>(text)!;
        Assert.Multiple(() =>
        {
            Assert.That(back.Name, Is.Empty);
            Assert.That(back.Mood, Is.EqualTo(Mood.Happy));
            Assert.That(back.Pups![0].Age, Is.EqualTo(2));
            Assert.That(back.Weights, Is.EqualTo(den.Weights));
            Assert.That(back.Born, Is.EqualTo(den.Born));
            Assert.That(
                Utilities.SerializeToXml(new Creature(), noNamespace: true),
                Does.EndWith(
                    "<Creature>\n  <Name>unnamed</Name>\n  <Age xsi:nil=\"true\" xmlns:xsi=\"http://www.w3.org/2001/XMLSchema-instance\" />\n</Creature>"
                )
            );
            Assert.That(
                Utilities.SerializeToString(new[] { 1, 2 }),
                Does.Contain("<ArrayOfInt").And.Contain("<int>2</int>").And.Contain("utf-16")
            );
        });

        // The order of attributes and namespace declarations has no meaning.
        static string Normal(string xml) =>
            xml.ReplaceLineEndings("\n").Replace(" id=\"7\"", "").Replace(" xmlns=\"http://api.zidaz.home/\"", "");
    }

    [Test]
    public void ReadsOnlyWhatItExpects()
    {
        Assert.Multiple(() =>
        {
            Assert.That(
                Utilities
                    .DeserializeFromXml<Creature>("<Creature><Other><Name>x</Name></Other><Age>3</Age></Creature>")!
                    .Name,
                Is.EqualTo("unnamed")
            );
            Assert.That(
                Serialization
                    .DeserializeBinary<Creature>("\uFEFF<Creature><Name>mole</Name></Creature>"u8.ToArray())!
                    .Name,
                Is.EqualTo("mole"),
                "with a byte order mark"
            );
            const string Spoilt = "<Creature><Age>3}</Age><Name>mole</Name></Creature>";
            Assert.That(Utilities.DeserializeFromXml<Creature>(Spoilt), Is.Null);
            Assert.That(
                ((Creature)XmlRecords.Read(Spoilt, typeof(Creature), isSpoilt: true)!).Name,
                Is.EqualTo("mole")
            );
            Assert.That(Utilities.DeserializeFromXml<Creature>("<Den/>"), Is.Null);
            Assert.That(
                Utilities.DeserializeFromXml<Creature>(
                    "<!DOCTYPE a [<!ENTITY b SYSTEM \"file:///etc/passwd\">]><Creature><Name>&b;</Name></Creature>"
                ),
                Is.Null
            );
            Assert.That(Utilities.DeserializeFromXml("", typeof(int)), Is.EqualTo(0));
            Assert.That(Utilities.DeserializeFromXml<bool>("<boolean>true</boolean>"), Is.True);
        });
    }

    [Test]
    public void KnownDigestsAndKeys()
    {
        Assert.Multiple(() =>
        {
            Assert.That(Utilities.GetMd5Hash("abc"), Is.EqualTo("900150983cd24fb0d6963f7d28e17f72"));
            Assert.That(Key.Get("123456789"), Is.EqualTo(0xCBF43926));
            Assert.That(
                Key.UpdateCRC(Key.UpdateCRC(0, "1234"u8.ToArray()), "56789"u8.ToArray()),
                Is.EqualTo(0xCBF43926)
            );
            Assert.That(
                DEZidaz.TripleDES.DecryptUnicode(DEZidaz.TripleDES.EncryptUnicode("Grüße", "key"), "key"),
                Is.EqualTo("Grüße")
            );
            Assert.That(DEZidaz.TripleDES.DecryptUnicode("nonsense", "key"), Is.Null);
            Assert.That(HexUtil.ColorToHex(new Color(.5f, 1, 1)), Is.EqualTo("80FFFFFF"));
            Assert.That(HexUtil.HexToInt("FFFFFFFF"), Is.EqualTo(-1));
            Assert.That(
                Utilities.IntToDate(Utilities.DateToInt(new DateTime(2020, 12, 31))),
                Is.EqualTo(new DateTime(2020, 12, 31))
            );
        });
    }

    [TestCase("Hello NAME's friend", "chris", "Hello Chris' friend")]
    [TestCase("Hello NAME's friend", "anna", "Hello Anna's friend")]
    [TestCase("Bye NAME", "tess", "Bye Tess")]
    public void PutsNamesIntoTexts(string text, string name, string expected) =>
        Assert.That(Utilities.ReplaceText(text, "NAME", name), Is.EqualTo(expected));

    [TestCase("ab cd", 2, "ab\ncd\n")]
    [TestCase("abcdefghij", 4, "abcd\nefgh\nij\n")]
    public void WrapsWords(string text, int width, string expected) =>
        Assert.That(text.Wordwrap(width), Is.EqualTo(expected));
}
