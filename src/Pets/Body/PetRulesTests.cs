namespace DEZidaz.Pet;

/// <summary>What pets feel, learn and need, without a scene.</summary>
public class PetRulesTests
{
    private static readonly PetAgeData Teen = new()
    {
        _SkillsRequired = [Requires(PetSkills.PLAY, 3), Requires(PetSkills.CARE, 2)],
        _MinTotalSkillLevelToNextAge = 6,
        _MaxTotalSkillLevelToNextAge = 5,
        _MinHours = 24,
        _MaxHours = 72,
    };

    // Happiness that lies between two moods keeps the one that was.
    [TestCase(.76f, 1f, 1f, Character_Mood.angry, "happy full ")]
    [TestCase(.6f, .9f, 1f, Character_Mood.angry, "angry ")]
    [TestCase(.45f, .95f, 1f, Character_Mood.happy, "sad ")]
    [TestCase(.29f, .96f, 1f, Character_Mood.happy, "angry full ")]
    [TestCase(1f, .04f, 1f, Character_Mood.angry, "sad ")]
    [TestCase(1f, .5f, .09f, Character_Mood.angry, "sad tired ")]
    public void FeelsByItsNeeds(float happiness, float fullness, float energy, Character_Mood before, string expected)
    {
        var pet = new SceneObject("Pet").Add<Character>();
        pet.SetMood(before, true);
        foreach (var (mood, on) in PetFeelings.Of(happiness, fullness, energy))
            pet.SetMood(mood, on);
        Assert.That(pet.GetMoodString(pet.mMood), Is.EqualTo(expected));
    }

    [TestCase(4, 2, 10, false, 6)]
    [TestCase(4, 2, 30, true, 6)]
    [TestCase(3, 2, 30, false, 5)]
    [TestCase(3, 2, 80, true, 5)]
    [TestCase(5, 1, 30, false, 5)]
    public void GrowsWhenItHasLearnedEnough(float play, float care, double hours, bool isDue, float total)
    {
        var grows = PetGrowth.IsDue(
            Teen,
            required => required._Skill.SkillInfo == PetSkills.PLAY ? play : care,
            hours,
            out var learned
        );
        Assert.That((grows, learned), Is.EqualTo((isDue, total)));
    }

    [Test]
    public void EachActionTeachesOneThing()
    {
        Assert.That(PetGrowth.GetSkill(PetActions.EATCUP), Is.Null);
        Assert.That(PetGrowth.GetTaskSkill(PetActions.EATCUP), Is.EqualTo(PetSkills.EAT));
        Assert.That(PetGrowth.GetSkill(PetActions.FOLLOWLASER), Is.EqualTo(PetSkills.PLAY));
        Assert.That(PetGrowth.GetTaskSkill(PetActions.FOLLOWLASER), Is.Null);
    }

    [Test]
    public void DirtComesAtEachQuarter() =>
        Assert.That(
            new[] { 1, .76f, .75f, .5f, .26f, .25f, .01f, 0 }.Select(RaisedPet.GetDirtIndex),
            Is.EqualTo(new[] { -1, -1, 0, 1, 1, 2, 2, 3 })
        );

    private static PetSkillRequirements Requires(PetSkills skill, float level) =>
        new()
        {
            _Skill = new() { SkillInfo = skill },
            _Level = level,
        };

    /// <summary>Two sheets that touch on the body lie apart in the texture.</summary>
    [Test]
    public void MarksOnACoatAreWholeAtItsSeams()
    {
        var coat = new Color32(255, 255, 255, 32);
        var body = new Mesh
        {
            Positions =
            [
                new(-1, 0, 0),
                new(0, 0, 0),
                new(-1, 1, 0),
                new(0, 1, 0),
                new(0, 0, 0),
                new(1, 0, 0),
                new(0, 1, 0),
                new(1, 1, 0),
            ],
            TextureCoordinates =
            [
                new(.1f, .1f),
                new(.4f, .1f),
                new(.1f, .4f),
                new(.4f, .4f),
                new(.6f, .6f),
                new(.9f, .6f),
                new(.6f, .9f),
                new(.9f, .9f),
            ],
            Normals = [.. Enumerable.Repeat(-Vector3.UnitZ, 8)],
            Colors = [.. Enumerable.Repeat(coat, 8)],
            Triangles = [0, 2, 1, 1, 2, 3, 4, 6, 5, 5, 6, 7],
            Box = new Bounds(new(0, .5f, 0), new(2, 1, 0)),
        };
        var mark = new Texture(8, 8);
        mark.Pixels.Fill(Color.Red);
        var sewn = CoatTailor.Sew(body, mark);
        var edge = Enumerable
            .Range(0, 100)
            .Select(i => .001f + i * .003f)
            .Select(way =>
                (
                    Left: sewn.GetPixel((int)(.4f * 512) - 1, (int)((.1f + way) * 512)).A > .5f,
                    Right: sewn.GetPixel((int)(.6f * 512) + 1, (int)((.6f + way) * 512)).A > .5f
                )
            )
            .ToList();
        Assert.That(edge.Count(place => place.Left), Is.InRange(5, 95), "a mark lies across");
        Assert.That(edge.Count(place => place.Left != place.Right), Is.LessThan(12));
    }
}
