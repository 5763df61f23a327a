/*
 * Builds archives in memory from short texts and opens them through the same asynchronous path as
 * real ones, ticking the stage to complete each load. The tests cover references between archives,
 * links to program files, scenes, damaged content and unloading. Many assertions rely on two
 * rules: a loaded asset is shared by identity, and a destroyed object equals null although the
 * variable still refers to it.
 */
namespace Zidaz.Tests;

using System.Text;

/// <summary>Tests that archives share loaded assets, resolve references to each other and destroy their assets when they are unloaded.</summary>
public class ArchiveTests
{
    /// <summary>
    /// The XML in the tests names these classes as elements and their fields as attributes, so both
    /// must be renamed together.
    /// </summary>
    private sealed class Toy : SettingsAsset
    {
        public Texture? _Picture;
        public Toy? _Friend;
    }

    private sealed class Box : Component
    {
        public Toy? _Toy;
    }

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        Library.Use();
    }

    [Test]
    public void AssetsAreSharedAcrossArchives()
    {
        var bears = Open("data/bears", ("toys/Bear.xml", "<Toy _Picture='fur'/>"), ("toys/fur.png", ""));
        var dolls = Open("data/dolls", ("toys/Doll.xml", "<Toy _Friend='Bear' _Picture='data/bears/fur.png'/>"));
        // The lower-case name finds "Doll", since assets are looked up regardless of case, unlike
        // scenes.
        var doll = dolls.Load<Toy>("doll")!;
        Assert.Multiple(() =>
        {
            Assert.That(dolls.Names, Is.EqualTo(new[] { "Doll" }));
            Assert.That(doll._Friend, Is.SameAs(bears.Load<Toy>("Bear")));
            Assert.That(doll._Picture, Is.SameAs(bears.Load<Texture>("fur")).And.SameAs(doll._Friend!._Picture));
            // Load searches only its own archive, even though references inside the XML reach into
            // other open ones.
            Assert.That(dolls.Load<Toy>("Bear"), Is.Null);
            Assert.That(bears.LoadAll(), Has.Count.EqualTo(2));
        });

        // The doll is already loaded, yet the operation still isn't done before the next tick.
        var later = dolls.LoadLater("Doll", typeof(Asset));
        var missing = dolls.LoadLater("Nobody");
        Assert.That(later.IsDone, Is.False);
        Stage.Tick();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(later.Asset, Is.EqualTo(doll));
            Assert.That(missing.IsDone);
            Assert.That(missing.Asset, Is.Null);
        }

        dolls.Unload(withAssets: false);
        // Unloading destroys the archive, so it equals null, but the variable can still be called
        // and Load then returns null.
        Assert.That(dolls == null && doll != null && dolls!.Load("Doll") is null);
        bears.Unload(withAssets: true);
        // The doll survives, but what it refers to was destroyed with the other archive.
        Assert.That(doll!._Friend == null && doll._Picture == null);
    }

    [Test]
    public void ArchivesLinkToWhatComesWithTheProgram()
    {
        Library.Use(new ArchiveFile(Make("program", ("voices/Hello.txt", "Hello"))));
        // A null text writes a link, which resolves to the program's own AssetFile; its cache is
        // shared, hence the same object.
        var archive = Open("sound/hello", ("voices/Hello.txt", null));
        var hello = Library.Load<TextAsset>("hello")!;
        Assert.That(archive.Load<TextAsset>("Hello"), Is.SameAs(hello));
        archive.Unload(withAssets: true);
        // Unload destroys only assets of files that belong to the archive's own set, and a linked
        // file belongs to the program's.
        Assert.That(hello != null && hello.Text == "Hello");
    }

    [Test]
    public void ScenesComeFromOpenArchives()
    {
        var archive = Open(
            "scene/attic",
            ("Attic.xml", "<scene><object name='Box'><Box _Toy='Top'/></object></scene>"),
            ("Top.xml", "<Toy/>")
        );
        Stage.LoadScene("attic");
        Stage.Tick();
        Assert.That(Stage.Scene.Name, Is.Empty, "names of scenes are exact");
        Stage.LoadScene("Attic");
        Stage.Tick();
        archive.Unload(withAssets: false);
        // The toy outlives its closed archive because its assets weren't unloaded with it.
        Assert.That(Stage.Find("Box")!.Get<Box>()!._Toy!.Name, Is.EqualTo("Top"));
    }

    [Test]
    public void BrokenFilesLeaveSomethingToSee()
    {
        var archive = Open(
            "data/broken",
            ("a.png", "no picture"),
            ("PfA.xml", "<template><Nothing/></template>"),
            ("b.glb", "no model")
        );
        using (Assert.EnterMultipleScope())
        {
            // An unreadable picture still yields a sprite, 64 pixels in each direction.
            Assert.That(archive.Load<Sprite>("a")!.Size, Is.EqualTo(new Vector2(64)));
            Assert.That(archive.Load<Template>("PfA")!.Copy().Get<Image>(), Is.Not.Null);
            Assert.That(archive.Load<Template>("b"), Is.Not.Null);
        }

        // The whole archive has 36 bytes: 8 for the head, 24 for the index and 4 of text. After
        // the cut, only 22 bytes follow the head, so reading the index already fails.
        var cut = Make("data/cut", ("a.txt", "text"))[..30];
        var load = Archive.Open("data/cut", cut);
        Stage.Tick();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(load.IsDone);
            Assert.That(load.Archive, Is.Null);
            Assert.That(load.Error, Is.EqualTo("it is cut short"));
        }
    }

    [Test]
    public void WhatCannotBeReadHoldsUpNobody()
    {
        var archive = Open("data/odd", ("a.odd", "?"), ("b.txt", "text"));
        // The unreadable asset is requested first, to show that the one behind it still finishes
        // in the same tick.
        var odd = archive.LoadLater("a");
        var text = archive.LoadLater("b");
        Stage.Tick();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(odd.IsDone);
            Assert.That(odd.Asset, Is.Null);
            Assert.That((text.Asset as TextAsset)?.Text, Is.EqualTo("text"));
        }
    }

    private static Archive Open(string name, params (string Path, string? Text)[] files)
    {
        var load = Archive.Open(name, Make(name, files));
        Stage.Tick();
        return load.Archive!;
    }

    private static byte[] Make(string name, params (string Path, string? Text)[] files)
    {
        var stream = new MemoryStream();
        ArchiveFile.Write(
            stream,
            name,
            [.. files.Select(file => (file.Path, RootOf(file.Text ?? ""), Content(file.Text)))]
        );
        return stream.ToArray();
    }

    /// <summary>An empty text stands for an image, null for a link.</summary>
    private static byte[]? Content(string? text) =>
        text == null ? null
        : text.Length > 0 ? Encoding.UTF8.GetBytes(text)
        : new Texture(2, 2).EncodePng();

    /// <summary>
    /// Gives "Toy" for "&lt;Toy/&gt;". AssetFile takes the root from the index and doesn't read it
    /// from the XML again, so it must be right here.
    /// </summary>
    private static string RootOf(string text) => text.StartsWith('<') ? text[1..text.IndexOfAny([' ', '>', '/'])] : "";
}
