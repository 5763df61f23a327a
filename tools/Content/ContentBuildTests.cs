namespace Zidaz.Tests;

using Zidaz.Content;

/// <summary>Tests which archives files go into, how archives depend on each other, and which errors are reported.</summary>
public class ContentBuildTests
{
    private const string Circle =
        """<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><circle r="4"/></svg>""";

    private string mRoot = "";

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mRoot = Directory.CreateTempSubdirectory("content").FullName;
        Write("src/Game/Start/scene.xml", "<scene/>");
        Write("src/Games/Count/scene.xml", "<scene/>");
        Write("content/pets/delivery.xml", "<archive name='data/pets'/>");
        Write("content/pets/PfCat.xml", "<template><Image Sprite='fur'/></template>");
        Write("content/shared/delivery.xml", "<archive name='data/shared.en-us'/>");
        Write("content/shared/fur.svg", Circle);
    }

    [TearDown]
    public void End()
    {
        Stage.Reset();
        SourceFolder.Packers.Clear();
    }

    [Test]
    public void FilesGoWhereTheirFoldersSay()
    {
        Write("content/voices/delivery.xml", "<program archive='sound/*'/>");
        Write("content/voices/Hello.txt", "Hello");
        Write("content/files/delivery.xml", "<files folder='data'/>");
        Write("content/files/quiz.xml", "<Quiz/>");
        Assert.That(Build(), Is.Empty);

        var manifest = (Manifest)Open("assets/zidaz").Find("Manifest")[0].Load(typeof(Manifest))!;
        Assert.Multiple(() =>
        {
            Assert.That(manifest.Archives, Is.EqualTo(new[] { "data/pets", "data/shared.en-us", "sound/hello" }));
            Assert.That(manifest.Variants, Is.EqualTo(new[] { "data/shared.en-us" }));
            Assert.That(manifest.DependenciesOf("data/pets"), Is.EqualTo(new[] { "data/shared.en-us" }));
            Assert.That(
                manifest.HashOf("data/pets"),
                Is.EqualTo(Hash128.Of(File.ReadAllBytes(Built("assets/data/pets.korvane"))))
            );
            Assert.That(
                Open("program").Files.Select(file => file.Name),
                Is.EquivalentTo(new[] { "Start", "Count", "Hello", "kinds" })
            );
            Assert.That(File.ReadAllText(Built("assets/data/quiz.xml")), Is.EqualTo("<Quiz/>"));
        });

        File.Delete(Path.Combine(mRoot, "content/files/quiz.xml"));
        Build();
        Assert.That(File.Exists(Built("assets/data/quiz.xml")), Is.False);
    }

    [TestCase(
        "content/curriculum/groups.tsv",
        "skill\tgroup\tmembers\nP.WD.1\tpets\t=cat ?rhyme=at 3*unicornn",
        "content/curriculum/groups.tsv(2): there is no picture unicornn"
    )]
    [TestCase(
        "content/PfHome.xml",
        "<template><Image Sprite='fur'/></template>",
        "content/PfHome.xml(1): it comes with the program and can't use content/shared/fur.svg"
    )]
    [TestCase("content/shared/PfFriend.xml", "<template><object template='PfCat'/></template>", "already needs data/")]
    [TestCase(
        "content/pets/pfcat2.xml",
        "<template><Image Sprite='skin'/></template>",
        "content/pets/pfcat2.xml(1): there is no Sprite skin"
    )]
    [TestCase("content/pets/more/PFCAT.xml", "<template/>", "has the same name")]
    [TestCase("content/pets/dog.png", "no picture", "content/pets/dog.png(1): it can't be read")]
    [TestCase("content/data.xml", "<Data>\n</Date>", "content/data.xml(2): ")]
    [TestCase("content/goods.tsv", "id\tvoice\n1\t\n2\tshop-yarn", "content/goods.tsv(3): ")]
    public void FaultsAreToldWithTheirPlace(string path, string content, string fault)
    {
        Write(path, content);
        Assert.That(Build(), Has.Count.EqualTo(1).And.Some.Contains(fault));
        Assert.That(File.Exists(Built("program.korvane")), Is.False);
    }

    [TestCase("content/pets/PfCat.xml")]
    [TestCase("content/pets/New.txt")]
    [TestCase(ContentFolder.Built + "/program.korvane")]
    public void ContentIsBuiltAgainOnlyAfterAChange(string changed)
    {
        Build();
        new LastBuild(mRoot).Save();
        Write("src/Game/Start/Start.cs", "// checked by the compiler");
        Assert.That(new LastBuild(mRoot).IsCurrent);
        Write(changed, "changed");
        Assert.That(new LastBuild(mRoot).IsCurrent, Is.False);
    }

    [Test]
    public void FilesOfAnUnknownTypeAreReported()
    {
        foreach (var name in new[] { "purr.flac", "Cat.cs", "notes.md", ".hidden" })
            Write("content/pets/" + name, "");
        var build = new ContentBuild(mRoot);
        build.Run(isTolerant: false);
        Assert.That(build.Unreadable, Is.EqualTo(new[] { "content/pets/purr.flac" }));
        Assert.That(build.Faults, Is.Empty);
    }

    [Test]
    public void TheTablesSayWhichSceneAGameHasAndWhatItLacks()
    {
        Write("content/curriculum/delivery.xml", "<files folder='data'/>");
        Write("content/curriculum/categories.tsv", "name\nCounting");
        Write(
            "content/curriculum/games.tsv",
            "game\tkind\tgrades\tcategory\ticon\trounds\tquestions\tright\twrong\tscene\nApples\tnone\tPK\tCounting\tapple\t1\t2/2/3/3\t0\t0\tCount\nLater\t\tP"
        );
        Write("content/voices/lines.tsv", "key\ttext\ngame-name-apples\tApples");
        Write("content/curriculum/lessons.tsv", "grade\tgame\nP\tApples\nP\tLater");
        Assert.That(Build(), Is.Empty);
        Assert.That(
            Open("program")
                .Find("MiniGamesConfig_Preschool")[0]
                .ReadXml()
                .Descendants("_GameData")
                .Select(game => game.Attribute("_Scene")!.Value),
            Is.EqualTo(new[] { "Count", "Later" })
        );

        Write("content/curriculum/lessons.tsv", "grade\tgame\nP\tApples\n1\tApples\nP\tPears");
        Write("content/voices/lines.tsv", "key\ttext\nyes\tYes\nyes\tYes!");
        Write("content/levels.tsv", "game\tgrade\tsetting\tvalue\nA\tP\ttiles\t3\nA\tK\ttiles\t4\nA\tP\ttiles\t5");
        Assert.That(
            Build().Select(fault => fault[..(fault.IndexOf(')') + 1)]),
            Is.EqualTo(
                new[]
                {
                    "content/levels.tsv(4)",
                    "content/voices/lines.tsv(3)",
                    "content/curriculum/lessons.tsv(3)",
                    "content/curriculum/lessons.tsv(4)",
                    "content/curriculum/games.tsv(2)",
                }
            )
        );
    }

    [Test]
    public void PartsLeaveWhatIsNeededToThoseWhoUseThem()
    {
        Write("content/PfBar.xml", "<template><UIProgressBar/></template>");
        Assert.That(Build(), Is.EqualTo(new[] { "content/PfBar.xml(1): UIProgressBar in PfBar needs _FillImage" }));
        Write("src/Game/Start/scene.xml", "<scene>\n<object name='Bar' template='PfBar'/></scene>");
        Assert.That(
            Build(),
            Is.EqualTo(new[] { "src/Game/Start/scene.xml(2): UIProgressBar in Bar needs _FillImage" })
        );
    }

    private List<string> Build()
    {
        var build = new ContentBuild(mRoot);
        build.Run(isTolerant: false);
        Stage.Reset();
        return [.. build.Faults.Select(known => known.Message)];
    }

    private ArchiveFile Open(string name) => new(File.ReadAllBytes(Built(name + ".korvane")));

    private string Built(string path) => Path.Combine(mRoot, ContentFolder.Built, path);

    private void Write(string path, string text)
    {
        var file = Path.Combine(mRoot, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
