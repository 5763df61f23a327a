namespace Zidaz.Tests;

/// <summary>Tests that scene and template files set the values of their objects, and that errors in them are reported with file and line.</summary>
public class SceneFileTests
{
    private string mFolder = "";

    [SceneRecord]
    private sealed class Prize
    {
        public string _Name = "nothing";
        public int _Stars = 3;

        public Prize() { }

        public Prize(string name) => _Name = name;
    }

    private sealed class Stall : Component
    {
        public string _Title = "Stall";
        public string _Empty;
        public float _Price = 2.5f;
        public Prize _Prize;
        public List<Prize> _Prizes;
        public int[] _Levels = [9];
        public Image? _Sign;
        public Stall? _Next;
        public SceneObject? _Template;

        [Usually("#Till")]
        public SceneObject? _Till;
        public CallList _OnOpen;
        public TextAlignment _Side;
        public Vector3 _Way;

        public int Sold { get; private set; }

        public void Sell(int count) => Sold += count;

        public void Close(string? reason = null) => Owner.Active = reason != null;
    }

    private sealed class Shelf : SettingsAsset
    {
        public string[] _Books;
        public Shelf? _Below;
        public int Enabled;

        protected override void OnEnable() => Enabled++;
    }

    private static class Fair
    {
        public sealed class Tent : Component;
    }

    private static class Market
    {
        /// <summary>Has the same name as an engine component, which must not be affected.</summary>
        public sealed class Image : Component;

        public sealed class Tent : Component;
    }

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mFolder = Directory.CreateTempSubdirectory("scenes").FullName;
    }

    [Test]
    public void ScenesStateObjectsValuesAndCalls()
    {
        Write(
            "fair/scene.xml",
            """
            <scene>
              <object name="Fair" at="1,2,3" turn="90" tag="Fair" layer="Water">
                <Stall _Title="Ducks" _Prize="Bear" _Levels="1; 2; 3" _Next="#Second" _Side="upper left" _Way="2">
                  <_Prizes _Name="Cat"/>
                  <_Prizes _Stars="5"/>
                  <_OnOpen>
                    <call do="Sell" with="2"/>
                    <call to="#Second" do="Close"/>
                    <call to="#Fair:Stall" do="Enabled" with="false"/>
                    <call to="#Fair" do="Tag" with="Open"/>
                  </_OnOpen>
                </Stall>
                <object name="Second" scale="2"><Stall _Sign="#Canvas/Sign"/></object>
              </object>
              <object name="Canvas"><Canvas/><object name="Sign" anchor="top left" at="20,-10" size="100,50"><Image Color="#FF8000"/></object></object>
            </scene>
            """
        );
        Open();
        Enter("fair");

        var stall = Stage.Find("Fair")!.Get<Stall>()!;
        Assert.Multiple(() =>
        {
            Assert.That(stall.Transform.Position, Is.EqualTo(new Vector3(1, 2, 3)));
            Assert.That(Vector3.Distance(stall.Transform.Forward, Vector3.UnitX), Is.LessThan(1e-5f));
            Assert.That((stall.Owner.Tag, stall.Owner.Layer), Is.EqualTo(("Fair", 4)));
            Assert.That(stall._Title, Is.EqualTo("Ducks"));
            Assert.That(stall._Empty, Is.EqualTo(""));
            Assert.That(stall._Price, Is.EqualTo(2.5f));
            Assert.That(stall._Side, Is.EqualTo(TextAlignment.UpperLeft));
            Assert.That(stall._Way, Is.EqualTo(new Vector3(2)));
            Assert.That((stall._Prize._Name, stall._Prize._Stars), Is.EqualTo(("Bear", 3)));
            Assert.That(
                stall._Prizes.Select(prize => (prize._Name, prize._Stars)),
                Is.EqualTo(new[] { ("Cat", 3), ("nothing", 5) })
            );
            Assert.That(stall._Levels, Is.EqualTo(new[] { 1, 2, 3 }));
            Assert.That(stall._Next, Is.SameAs(Stage.Find("Second")!.Get<Stall>()));
            Assert.That(stall._Next!._Sign!.Color.ToString(), Is.EqualTo("#FF8000FF"));
            Assert.That(stall._Next._Sign.Rect.OffsetMin, Is.EqualTo(new Vector2(20, -60)));
        });

        stall._OnOpen.Run();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(stall.Sold, Is.EqualTo(2));
            Assert.That(stall._Next!.Owner.Active, Is.False);
            Assert.That(stall.Enabled, Is.False);
            Assert.That(stall.Owner.Tag, Is.EqualTo("Open"));
        }
    }

    [Test]
    public void TemplatesAreChangedInPlace()
    {
        Write(
            "PfStall.xml",
            """
            <template>
              <Stall _Title="Stall" _Next="#Board" _Template="PfStall2#Roof"/>
              <object name="Board" at="5"><Stall _Price="1"/></object>
            </template>
            """
        );
        Write("PfStall2.xml", """<template><object name="Roof"/></template>""");
        Write(
            "Street.xml",
            """
            <scene>
              <object template="PfStall" name="First"/>
              <object template="pfstall" name="Second">
                <Stall _Title="Pears"/>
                <object name="Board"><Stall _Price="7"/></object>
                <object name="Flag"/>
              </object>
            </scene>
            """
        );
        Open();
        Enter("Street");

        var first = Stage.Find("First")!.Get<Stall>()!;
        var second = Stage.Find("Second")!.Get<Stall>()!;
        Assert.Multiple(() =>
        {
            Assert.That(first._Title, Is.EqualTo("Stall"));
            Assert.That(first._Next!._Price, Is.EqualTo(1));
            Assert.That(first.Owner.ChildCount, Is.EqualTo(1));
            Assert.That(second._Title, Is.EqualTo("Pears"));
            Assert.That(second._Next!._Price, Is.EqualTo(7));
            Assert.That(second.Owner.ChildCount, Is.EqualTo(2));
            Assert.That(second._Next.Owner.Parent, Is.SameAs(second.Owner));
            Assert.That(second._Next.Transform.LocalPosition, Is.EqualTo(new Vector3(5)));
            Assert.That(second._Template, Is.SameAs(Library.Load<Template>("PFSTALL2")!.Root.GetChild(0)));
            Assert.That(Library.Load<Template>("Nobody"), Is.Null);
        });
    }

    [Test]
    public void FilesSayWhoseComponentsTheyUse()
    {
        Write(
            "Street.xml",
            """
            <scene uses="Zidaz.Tests.SceneFileTests.Fair">
              <object name="Street"><Tent/><Stall/><object template="PfTent"/></object>
            </scene>
            """
        );
        Write("PfTent.xml", """<template uses="Zidaz.Tests.SceneFileTests.Market"><Tent/></template>""");
        Open();
        Enter("Street");
        var street = Stage.Find("Street")!;
        Assert.That(street.Get<Fair.Tent>() != null);
        Assert.That(street.GetChild(0).Get<Market.Tent>() != null);
    }

    [Test]
    public void SettingsAreSharedAndEnabledOnce()
    {
        Write("Low.xml", """<Shelf _Books="A; B"/>""");
        Write("High.xml", """<Shelf _Below="Low"><_Books>one, two</_Books></Shelf>""");
        Open();
        var high = Library.Load<SettingsAsset>("High") as Shelf;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(high!._Below, Is.SameAs(Library.Load<Shelf>("low")));
            Assert.That(high._Books, Is.EqualTo(new[] { "one, two" }));
            Assert.That(high._Below!._Books.Length, Is.EqualTo(2));
            Assert.That(high._Below.Enabled, Is.EqualTo(1));
        }
    }

    [TestCase("<object><Stll/></object>", "there is no component Stll; did you mean Stall?")]
    [TestCase("<object><Tent/></object>", "share the name Tent: say whose with <scene uses=")]
    [TestCase("<object><Stall Title='x'/></object>", "Stall has no Title; did you mean _Title?")]
    [TestCase("<object><Stall _Price='dear'/></object>", "\"dear\" is not a number")]
    [TestCase("<object><Stall _Sign='#Nowhere'/></object>", "there is no object #Nowhere")]
    [TestCase("<object name='A'><Stall _Sign='#A'/></object>", "#A has no Image")]
    [TestCase(
        "<object><Stall><_OnOpen><call do='Buy'/></_OnOpen></Stall></object>",
        "Stall has no public operation Buy"
    )]
    [TestCase("<object template='Broken'/>", "there is no Template Broken")]
    [TestCase("<object template='PfSelf'/>", "PfSelf.xml leads back to itself")]
    [TestCase("<object where='1'/>", "an object has no where")]
    [TestCase("<object></objekt>", "The 'object' start tag")]
    public void FaultsNameFileAndLine(string content, string fault)
    {
        Write("PfSelf.xml", "\n\n<template><object template='PfSelf'/></template>");
        Write("Bad.xml", $"<scene>\n\n{content}\n</scene>");
        Open();
        Library.IsChecking = true;
        var before = Stage.Scene;
        var load = Stage.LoadScene("Bad");
        Stage.Tick();
        Assert.That(load.Error, Does.Match(@"^\w+.xml\(3\): ").And.Contain(fault));
        Assert.That(Stage.Scene, Is.SameAs(before));
    }

    [Test]
    public void WhatASceneLeavesOutTheClassFindsByItself()
    {
        Write(
            "Row.xml",
            "<scene><object name='First'><Stall/><object name='Till'/></object><object name='Second'><Stall _Till='#Box'/></object><object name='Box'/></scene>"
        );
        Open();
        Enter("Row");
        Assert.That(
            Stage.FindAll<Stall>().Select(stall => stall._Till!.Name),
            Is.EquivalentTo(new[] { "Till", "Box" })
        );
    }

    private static void Enter(string scene)
    {
        var load = Stage.LoadScene(scene);
        Stage.Tick();
        Assert.That(load.Error, Is.Null);
    }

    private void Write(string path, string text)
    {
        var file = Path.Combine(mFolder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    private void Open() => Library.Use(new SourceFolder(mFolder));
}
